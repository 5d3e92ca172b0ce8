/*
 * Declares the part of a gift box that takes a paper and remembers which one it was.
 */
#pragma once

#include "game/core/records/SavableComponent.h"
#include "game/items/actions/FlagActions.h"
#include "game/shops/packing/PackingPaperDataSO.h"

#include <string>

namespace VidorudIvode {

// Holds the id alone. Colour and pattern are read from the paper again on Restore, so changes to
// the paper also reach boxes saved earlier.
struct PaperSaveData {
    std::string packingPaperID;
    void Fields(engine::FieldVisitor& f) { f("packingPaperID", packingPaperID); }
};

/// A gift box that wears a wrapping paper, and saves its id.
class ActionPackingPaperReceive final : public FlagAction, public SavableComponent<PaperSaveData> {
public:
    PackingPaperDataSO::Size BoxSize() const { return boxSize; }
    PackingPaperDataSO* PackingPaperData() const { return packingPaperData.Get(); }
    /// Does nothing for null.
    void ApplyPackingPaper(PackingPaperDataSO* paper);

    PaperSaveData State() const override;
    void Restore(const PaperSaveData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    // Selects the pattern here, and the drop-off clip and sound in GiftPackingController.
    PackingPaperDataSO::Size boxSize = PackingPaperDataSO::Size::Small;
    engine::Ref<PackingPaperDataContainerSO> packingPaperDataContainer;
    engine::Ref<engine::SpriteRenderer> boxSr;
    engine::Ref<engine::Object> patternContainer;

    // Null until a paper has been applied; State then saves an empty id.
    engine::Ref<PackingPaperDataSO> packingPaperData;
};

} // namespace VidorudIvode
