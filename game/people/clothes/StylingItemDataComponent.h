#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/people/outfits/records/DressUpItemData.h"

#include <optional>

namespace VidorudIvode {

class StylingItemController;

/// The record of a loose garment.
struct StylingItemData {
    DressUpItemData dressUpItemData;
    bool isStackable = false;

    void Fields(engine::FieldVisitor& f);
};

/// Saves which catalogue item a loose garment is, and its colours.
class StylingItemDataComponent final : public engine::Component, public SavableComponent<StylingItemData> {
public:
    StylingItemController* GetStylingItemController() const { return stylingItem.Get(); }

    StylingItemData State() const override;
    /// A record of an unknown item leaves the template's look, and is saved again as it was.
    void Restore(const StylingItemData& record) override;
    StylingItemData Defaults() const override { return {}; } // a record without colours takes the catalogue's
    std::string GetComponentDataJSON() const override;       // empty without a garment
    ComponentState IsModified() const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    ItemBaseSO* ShownItem() const;

    engine::Ref<StylingItemController> stylingItem;
    std::string itemID;                           // of what was shown after loading
    std::optional<StylingItemData> unknownRecord; // its item is missing from the catalogue
};

} // namespace VidorudIvode
