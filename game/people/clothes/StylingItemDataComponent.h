#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/ISavableComponent.h"
#include "game/people/outfits/records/DressUpItemData.h"

namespace VidorudIvode {

class StylingItemController;

/// The record of a loose garment.
struct StylingItemData {
    DressUpItemData dressUpItemData;
    bool isStackable = false;

    void Fields(engine::FieldVisitor& f);
};

/// Saves which catalogue item a loose garment is, and its colours.
class StylingItemDataComponent final : public engine::Component, public ISavableComponent {
public:
    StylingItemController* GetStylingItemController() const { return stylingItem.Get(); }

    /// A record of an unknown item leaves the template's look, and stays on disk as it is.
    void LoadComponentDataFromJSON(const std::string& json) override;
    std::string GetComponentDataJSON() const override;
    ComponentState IsModified() const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    ItemBaseSO* ShownItem() const;

    engine::Ref<StylingItemController> stylingItem;
    std::string itemID;        // of what was shown after loading
    std::string unknownRecord; // empty unless its item is missing from the catalogue
};

} // namespace VidorudIvode
