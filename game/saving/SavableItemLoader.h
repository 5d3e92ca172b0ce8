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

/// Creates items from their records, and tracks which items are saved with the active scene.
class SavableItemLoader {
public:
    /// A template's asset path. Avatar templates are in the resources, under their bare name.
    static std::string GetPrefabPath(std::string_view prefabName, bool isPreset = false);
    static engine::Task<engine::Ref<SavableItem>> GetPrefabObject(std::string prefabName, bool isPreset = false);
    /// Loads an item with its contents. Null if it is already loaded or cannot be created.
    static engine::Task<engine::Ref<SavableItem>>
    LoadItem(SavableItemData record, engine::Ref<ItemsContainer> parentContainer, bool onSceneStart);
    /// Fills a fixed container of the active scene from the record saved for `sceneName`.
    static engine::Routine LoadStaticContainer(std::string containerID, std::string sceneName);
    /// A copy with the same saved state, but with empty containers.
    static engine::Task<engine::Ref<SavableItem>> CloneSavableItem(engine::Ref<SavableItem> item);

    // Await WaitForItems once; the synchronous variants below need the items bundle to be loaded.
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

    /// Moves the item to another scene with the next save. Returns false and leaves the item untouched if that scene
    /// cannot take it.
    static bool SaveItemToOtherScene(const std::string& sceneName, engine::Vec3 position, SavableItem& item);

    // The items and avatars that are saved with the scene.
    static const std::vector<engine::Ref<SavableItem>>& LoadedItems();
    static const std::vector<engine::Ref<SavableAvatar>>& LoadedAvatars();
    static std::vector<engine::Ref<SavableItem>> GetLoadedItemsCopy() { return LoadedItems(); }
    static SavableItem* GetItemByID(const std::string& id);
    static SavableItem* TryGetLoadedItem(const SavableItemData& record) { return GetItemByID(record.id); }
    static void AddNewItem(SavableItem& item); // skips the duplicate check
    static void AddLoadedItemToList(SavableItem& item, bool addAllChilds = false);
    static void RemoveItemFromList(SavableItem& item);
    static void AddLoadedAvatar(SavableAvatar& avatar);
    static void RemoveAvatarFromList(SavableAvatar& avatar);
    static void ResetLoadedItems();
    static void ValidateItemsLists();

private:
    friend class SavableItemsManager;
    /// For a new scene: clears the avatar list and the template cache.
    static void Reset();
};

} // namespace VidorudIvode
