#pragma once

#include "game/core/records/ISavableComponent.h"
#include "game/items/actions/FlagActions.h"
#include "game/shops/packing/PackingPaperDataSO.h"

#include <string>

namespace VidorudIvode {

/// A gift box that wears a wrapping paper, and saves its id.
class ActionPackingPaperReceive final : public FlagAction, public ISavableComponent {
public:
    PackingPaperDataSO::Size BoxSize() const { return boxSize; }
    PackingPaperDataSO* PackingPaperData() const { return packingPaperData.Get(); }
    /// Does nothing for null.
    void ApplyPackingPaper(PackingPaperDataSO* paper);

    void LoadComponentDataFromJSON(const std::string& json) override;
    std::string GetComponentDataJSON() const override;
    ComponentState IsModified() const override { return ComponentState::Unknown; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    PackingPaperDataSO::Size boxSize = PackingPaperDataSO::Size::Small;
    engine::Ref<PackingPaperDataContainerSO> packingPaperDataContainer;
    engine::Ref<engine::SpriteRenderer> boxSr;
    engine::Ref<engine::Object> patternContainer;

    engine::Ref<PackingPaperDataSO> packingPaperData;
};

} // namespace VidorudIvode
