#pragma once

#include "engine/core/Vec.h"
#include "engine/time/Routine.h"
#include "game/saving/SavableItemData.h"

#include <string>
#include <string_view>
#include <vector>

namespace VidorudIvode {

class ItemBaseSO;
class ItemDraggable;
class ItemsContainer;

/// Makes things out of their records, and knows which ones are saved with the scene that is on.
class SavableItemLoader {
public:
    /// Where templates lie. People have theirs among the resources, by name.
    static std::string GetPrefabPath(std::string_view prefabName, bool isPreset = false);
    static engine::Task<engine::Ref<SavableItem>> GetPrefabObject(std::string prefabName, bool isPreset = false);
    /// The thing with all that it holds; none when it is here already, or cannot be made.
    static engine::Task<engine::Ref<SavableItem>>
    LoadItem(SavableItemData record, engine::Ref<ItemsContainer> parentContainer, bool onSceneStart);
    /// Fills a fixed container of this scene as a scene's records tell.
    static engine::Routine LoadStaticContainer(std::string containerID, std::string sceneName);
    /// Another of its kind, in the same state and empty.
    static engine::Task<engine::Ref<SavableItem>> CloneSavableItem(engine::Ref<SavableItem> item);

    // The same within the call, for when the bundle of items is there.
    static engine::Task<bool> WaitForItems();
    static SavableItem* FindPrefabObject(const std::string& prefabName, bool isPreset = false);
    static SavableItem* CloneItemNow(SavableItem& item);
    static SavableItem* LoadItemNow(const SavableItemData& record, ItemsContainer* parentContainer, bool onSceneStart);

    static constexpr std::string_view STYLING_ITEM_PREFAB_NAME = "StylingItem";
    static constexpr std::string_view TODDLER_ITEM_PREFAB_NAME = "StylingItem_ToddlerVariant";
    static constexpr std::string_view STYLING_ITEM_DATA_COMPONENT_NAME = "StylingItemDataComponent";
    /// The item's own template, else the generic one for its age.
    static std::string GetGarmentPrefabName(const ItemBaseSO& item);
    /// A loose garment of a catalogue item, in the item's present colours. It is saved with the scene, but has looked
    /// for no placement yet. Null when its template is missing.
    static ItemDraggable* SpawnItemDraggable(engine::Vec3 position, const ItemBaseSO& item);

    /// With the next save the thing lies in another scene, and no longer here. False, with the thing
    /// untouched, when that scene cannot take it.
    static bool SaveItemToOtherScene(const std::string& sceneName, engine::Vec3 position, SavableItem& item);

    // What is saved with the scene: things, and people.
    static const std::vector<engine::Ref<SavableItem>>& LoadedItems();
    static const std::vector<engine::Ref<SavableAvatar>>& LoadedAvatars();
    static std::vector<engine::Ref<SavableItem>> GetLoadedItemsCopy() { return LoadedItems(); }
    static SavableItem* GetItemByID(const std::string& id);
    static SavableItem* TryGetLoadedItem(const SavableItemData& record) { return GetItemByID(record.id); }
    static void AddNewItem(SavableItem& item); // that cannot be listed yet
    static void AddLoadedItemToList(SavableItem& item, bool addAllChilds = false);
    static void RemoveItemFromList(SavableItem& item);
    static void AddLoadedAvatar(SavableAvatar& avatar);
    static void RemoveAvatarFromList(SavableAvatar& avatar);
    static void ResetLoadedItems();
    static void ValidateItemsLists();

private:
    friend class SavableItemsManager;
    /// A new scene: its people come, and its templates may be others.
    static void Reset();
};

} // namespace VidorudIvode
