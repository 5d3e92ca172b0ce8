#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "engine/skeleton/Forward.h"
#include "game/mannequins/MannequinConfiguration.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <memory>
#include <set>
#include <string>
#include <vector>

namespace engine {
class Material;
}

namespace VidorudIvode {

class ActionMannequinDressUpBrushReceive;
class ActionMannequinDressUpItemColorReceive;
class ActionMannequinDressUpItemReceive;
class ActionMannequinStylingItemReceiver;

struct CustomColorPaletteData {
    engine::Ref<ColorPalette> colorPalette;
    float sliderValue = 0;

    void Fields(engine::FieldVisitor& f);
};

struct MannequinDefaultItemEntry {
    engine::Ref<ItemBaseSO> Item;
    std::vector<CustomColorPaletteData> ColorPalettes; // empty: the item's own colours
    bool ForceEquip = false;                           // put on at every start, and its category is never saved

    void Fields(engine::FieldVisitor& f);
};

/// A display figure that wears catalogue items over a body skin. See docs/mannequins.md.
class MannequinController final : public engine::Component {
public:
    AttachmentsHandler* GetAttachmentsHandler() const { return attachmentsHandler.Get(); }
    const std::string& MannequinID() const { return mannequinID; }

    // Default items
    void LoadDefaultItems();
    void LoadForcedItems();
    void ResetDefaultItemsLoadedState() { defaultItemsLoaded = false; }
    std::set<Category> GetForcedCategories() const;
    bool IsDefaultItem(std::string_view itemID) const; // forced items are not
    /// LoadDefaultItems skips a removed item. Not saved.
    void RemoveDefaultItem(const std::string& itemID);
    void RestoreDefaultItem(const std::string& itemID) { removedDefaultItemIds.erase(itemID); }
    std::vector<std::string> GetRemovedDefaultItemIDs() const;
    void SetRemovedDefaultItemIDs(const std::vector<std::string>& itemIDs);

    /// Hides the figure while it loads. Does nothing without `hideWhileLoading`.
    void SetLoadingState(bool isLoading);
    bool IsLoading() const { return isCurrentlyLoading; }
    engine::Event<> OnMannequinLoaded;

    /// Puts on a copy of the item, in the saved colours if there are any. Call Refresh afterwards.
    void AddItem(ItemBaseSO* item, const DressUpItemData* colors = nullptr);
    /// Takes a category off, with its saved colours. Call Refresh afterwards.
    void RemoveItem(Category category);
    /// Rebuilds the outfit's skin and lays it over the body.
    void Refresh();
    /// Needed after every rebuild by the outfit engine, which knows nothing of the body.
    void RefreshCombinedSkin();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    void SetReceiversID();
    void Initialize();
    void ApplyMannequinSkin();
    void ApplyBodySprite(const std::string& slotName);
    void ApplyDefaultEntry(const MannequinDefaultItemEntry& entry);
    void Show(std::shared_ptr<const engine::Skin> skin);

    engine::Ref<engine::Skeleton> skeletonAnimation;
    MannequinType mannequinType = MannequinType::FullBody;
    engine::Ref<MannequinConfiguration> mannequinConfiguration;
    engine::Ref<engine::Material> sourceMaterial; // of the body's sprites; optional
    engine::Ref<AttachmentsHandler> attachmentsHandler;
    std::string mannequinID = "mannequin_default"; // the owner of its saved colours: give each its own
    std::vector<engine::Ref<ActionMannequinStylingItemReceiver>> receivers;
    std::vector<engine::Ref<ActionMannequinDressUpItemReceive>> dressupItemReceivers;
    std::vector<engine::Ref<ActionMannequinDressUpBrushReceive>> brushReceivers;
    std::vector<engine::Ref<ActionMannequinDressUpItemColorReceive>> colorReceivers;
    std::vector<MannequinDefaultItemEntry> defaultItems;
    bool hideWhileLoading = true;

    std::shared_ptr<engine::Skin> mannequinBaseSkin;
    bool defaultItemsLoaded = false;
    bool isCurrentlyLoading = false;
    std::set<std::string> removedDefaultItemIds;
};

} // namespace VidorudIvode
