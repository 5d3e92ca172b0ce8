/*
 * Turns saved records into live objects, and keeps the lists of items and avatars that a save of
 * the scene reads. LoadItemNow finds the template by name, takes a copy from SavableItemsFactory,
 * applies the record with OnLoaded, puts the item into its container and then loads its own
 * contents. The coroutine methods await the items bundle first and then use the synchronous ones.
 * Lists and template cache share one state per run, while lookups by id go through SavableIDs and
 * not through the lists.
 */
#include "game/saving/SavableItemLoader.h"

#include "engine/core/PerRun.h"
#include "engine/scene/Template.h"
#include "game/core/CollectionExtensions.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/items/ItemDraggable.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/SavableAvatar.h"
#include "game/people/clothes/StylingItemController.h"
#include "game/people/clothes/StylingItemDataComponent.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/ICloneListener.h"
#include "game/saving/SavableIDs.h"
#include "game/saving/SavableItemsFactory.h"
#include "game/saving/SavableItemsManager.h"
#include "game/saving/SceneSavableItemsData.h"
#include "game/saving/shipped/DefaultItemsLoader.h"
#include "game/scenes/AssetsBundleWrapper.h"

#include <algorithm>
#include <map>

using engine::Ref;
using engine::Task;
using engine::Template;
using VidorudIvode::AssetBundles::AssetsBundleWrapper;

namespace VidorudIvode {

namespace {

// The references do not keep an object alive. A destroyed one leaves an empty entry, which stays
// until ValidateItemsLists removes it.
struct LoaderState {
    std::vector<Ref<SavableItem>> loadedItems;
    std::vector<Ref<SavableAvatar>> loadedAvatars;
    std::map<std::string, Ref<SavableItem>> loadedPrefabs; // by path
};
engine::PerRun<LoaderState> loaderState;

const AssetBundleController* ItemsBundle() { return AssetsBundleWrapper::Controller(AssetBundleNames::Items); }

} // namespace

// Templates

std::string SavableItemLoader::GetPrefabPath(std::string_view prefabName, bool isPreset)
{
    return PrefabNameExtensions::IsAvatarPrefab(prefabName)
               ? std::string(prefabName)
               : AssetBundleController::DraggableItemPath(prefabName, isPreset);
}

Task<bool> SavableItemLoader::WaitForItems()
{
    const AssetBundleController* bundle = ItemsBundle();
    // Without a bundle controller this gives false and does not wait. The callers in this class
    // ignore the result: a failed wait shows up afterwards as a template that is not found.
    co_return bundle&& co_await bundle->WaitUntilLoaded();
}

SavableItem* SavableItemLoader::FindPrefabObject(const std::string& prefabName, bool isPreset)
{
    // The subscript adds an empty entry for a new path, and the reference lets the result be
    // stored in place. An empty entry is searched for again at the next call, so a lookup that
    // came before the bundle was open can still succeed later.
    Ref<SavableItem>& known = loaderState->loadedPrefabs[GetPrefabPath(prefabName, isPreset)];
    if (known)
        return known.Get();
    const Template* found = nullptr;
    if (PrefabNameExtensions::IsAvatarPrefab(prefabName))
        found = engine::Assets::Find<Template>(prefabName);
    else if (const AssetBundleController* bundle = ItemsBundle())
        found = bundle->FindDraggableItem(prefabName, isPreset);
    known = found ? found->Get<SavableItem>() : nullptr;
    return known.Get();
}

Task<Ref<SavableItem>> SavableItemLoader::GetPrefabObject(std::string prefabName, bool isPreset)
{
    co_await WaitForItems();
    co_return FindPrefabObject(prefabName, isPreset);
}

// Items

Task<Ref<SavableItem>> SavableItemLoader::LoadItem(SavableItemData record, Ref<ItemsContainer> parentContainer,
                                                   bool onSceneStart)
{
    // Noted before the wait, because a null container is a valid request for a loose item.
    // Afterwards, a container that was destroyed would look just like none, and the item would
    // appear loose in the room.
    const bool hasParent = static_cast<bool>(parentContainer);
    co_await WaitForItems();
    if (hasParent && !parentContainer)
        co_return nullptr; // destroyed while waiting
    co_return LoadItemNow(record, parentContainer.Get(), onSceneStart);
}

SavableItem* SavableItemLoader::LoadItemNow(const SavableItemData& record, ItemsContainer* parentContainer,
                                            bool onSceneStart)
{
    if (record.prefabName.empty()) {
        engine::LogError("Item data is not valid: {} ", record.id);
        return nullptr;
    }
    // A second object with the same id must not appear. An object that has the id but is not
    // loaded yet does not stop the load. This null is silent, unlike the two failures that are
    // logged.
    if (const SavableItem* known = GetItemByID(record.id); known && known->IsLoaded())
        return nullptr;
    const SavableItem* prefab = FindPrefabObject(record.prefabName);
    if (!prefab) {
        engine::LogWarning("Prefab not found:{}, item id: {}", record.prefabName, record.id);
        return nullptr;
    }
    SavableItem& item = SavableItemsFactory::GetSavableItem(*prefab);
    // Must come before the item is put into the container, since the position used there is the
    // one that the record has just set.
    item.OnLoaded(record);
    // At scene start the container gets no position. Later, the local position is turned into
    // world space first: with an unrotated, unscaled container at x = 5 and a record at x = 2, the
    // item is added at x = 7.
    if (parentContainer && onSceneStart)
        parentContainer->AddItem(*item.GetItemBase(), true);
    else if (parentContainer) // at the local position from its record
        parentContainer->AddItem(*item.GetItemBase(),
                                 parentContainer->GetTransform().ToWorld(item.GetTransform().LocalPosition()));
    // Last, so that the item is in its own place before its contents are loaded into it.
    item.LoadContainerItems(record);
    return &item;
}

engine::Routine SavableItemLoader::LoadStaticContainer(std::string containerID, std::string sceneName)
{
    co_await WaitForItems();
    const auto record = DataManager::LoadData<SavableStaticContainerData>(containerID, sceneName);
    // The record comes from the folder of sceneName, but the container is looked up by id in the
    // scene that is active after the wait. That scene may have no manager, hence the check.
    if (auto* manager = SavableItemsManager::Instance(); manager && record)
        manager->LoadSavableStaticItemContainer(*record, nullptr, false, false);
}

Task<Ref<SavableItem>> SavableItemLoader::CloneSavableItem(Ref<SavableItem> item)
{
    co_await WaitForItems();
    // The source may have been destroyed during the wait.
    co_return item ? CloneItemNow(*item) : nullptr;
}

SavableItem* SavableItemLoader::CloneItemNow(SavableItem& item)
{
    SavableItemData record = item.GetSavableItemData();
    // The id is the key of the record and of the lookup in SavableIDs, so a copied item needs its
    // own. An avatar's record keeps the id it had.
    if (!item.IsAvatarPrefab())
        record.ResetID(item.Name());
    // Otherwise the copy's record would name the same contents as the source, and one item would
    // belong to two containers.
    record.containersData.list.clear();
    const SavableItem* prefab = FindPrefabObject(record.prefabName);
    if (!prefab) {
        engine::LogWarning("Item data is null: {} {}", record.id, record.prefabName);
        return nullptr;
    }
    SavableItem& copy = SavableItemsFactory::GetSavableItem(*prefab);
    copy.OnLoaded(record);
    // The listeners run after OnLoaded, so the record does not overwrite what they take over from
    // the live source.
    for (ICloneListener* part : copy.GetAllInChildren<ICloneListener>(true))
        part->OnClonedFrom(item);
    return &copy;
}

bool SavableItemLoader::SaveItemToOtherScene(const std::string& sceneName, engine::Vec3 position, SavableItem& item)
{
    DefaultItemsLoader::TryCopyDefaultData(sceneName); // after a reset it has no records until it is entered
    const SaveWithNext waiting;
    // Comes before the item is touched: on failure it stays in its container, active and listed,
    // as the caller is promised.
    if (!SceneSavableItemsData::UpdateData({item.InstanceID()}, sceneName)) {
        engine::LogError("{} has no item index, so {} cannot be moved there", sceneName, item.Name());
        return false;
    }
    SavableItemData record = item.GetSavableItemData();
    record.position = position;
    // The item arrives loose. LoadAvatars skips a record that has this flag set, so an avatar that
    // was sitting in something would not appear in the other scene.
    record.isInsideOtherObject = false;
    if (ItemsContainer* container = item.GetItemBase()->GetParentContainer())
        container->RemoveItemSilently(*item.GetItemBase());
    item.GetObject().SetActive(false);
    SavableItem::SaveData(record);
    AvatarsSceneDataManager::SendPeople(*item.GetItemBase(), sceneName);
    // Without this, the next save here would put a moved item into this scene's index too and
    // write its record again from the hidden object.
    RemoveItemFromList(item);
    return true;
}

// Garments

std::string SavableItemLoader::GetGarmentPrefabName(const ItemBaseSO& item)
{
    if (const auto& data = item.Data().stylingDraggableData; data && !data->assetName.empty())
        return data->assetName;
    return std::string(item.IsToddlerItem() ? TODDLER_ITEM_PREFAB_NAME : STYLING_ITEM_PREFAB_NAME);
}

ItemDraggable* SavableItemLoader::SpawnItemDraggable(engine::Vec3 position, const ItemBaseSO& item)
{
    const std::string name = GetGarmentPrefabName(item);
    const SavableItem* prefab = FindPrefabObject(name); // no waiting: a room is shown only once the bundle is open
    if (!prefab || !prefab->Get<ItemDraggable>())
        return nullptr;
    // A plain copy, not one from the factory's pool. OnLoaded is not called, as there is no record
    // to apply.
    engine::Object& garment = engine::Copy(prefab->GetObject(), position);
    const bool isGeneric = name == STYLING_ITEM_PREFAB_NAME || name == TODDLER_ITEM_PREFAB_NAME;
    const auto* data = dynamic_cast<StylingItemDataComponent*>(
        garment.Get<SavableItem>()->GetSavableComponent(std::string(STYLING_ITEM_DATA_COMPONENT_NAME)));
    // A generic template stands for many catalogue items, so its copy must be told which one to
    // show. A garment with its own template is left as it is.
    if (isGeneric && data) {
        data->GetStylingItemController()->ReplaceItem(item);
        data->GetStylingItemController()->UpdatePosition();
    }
    return garment.Get<ItemDraggable>();
}

// Loaded items

const std::vector<Ref<SavableItem>>& SavableItemLoader::LoadedItems() { return loaderState->loadedItems; }
const std::vector<Ref<SavableAvatar>>& SavableItemLoader::LoadedAvatars() { return loaderState->loadedAvatars; }

SavableItem* SavableItemLoader::GetItemByID(const std::string& id)
{
    // The id table covers fixed objects too, so the id of a piece of furniture gives null here.
    SavableStaticItem* owner = SavableIDs::Find(id);
    return owner ? owner->As<SavableItem>() : nullptr;
}

void SavableItemLoader::AddNewItem(SavableItem& item)
{
    // Avatars have their own list, filled by AddLoadedAvatar.
    if (!item.IsAvatarPrefab())
        loaderState->loadedItems.emplace_back(item);
}

void SavableItemLoader::AddLoadedItemToList(SavableItem& item, bool addAllChilds)
{
    // Compares addresses, so adding the same object again makes no second entry.
    if (std::ranges::find(loaderState->loadedItems, &item, &Ref<SavableItem>::Get) == loaderState->loadedItems.end())
        AddNewItem(item);
    // An item without an id is still listed, but GetItemByID cannot find it.
    if (item.HasItemID())
        SavableIDs::Add(item);
    if (!addAllChilds)
        return;
    // The inner call leaves addAllChilds at false, so this goes one level deep: for a bag in a
    // box, a call for the box adds the box and the bag, but not what is in the bag.
    for (const ContainerData& data : item.Containers())
        for (const Ref<ItemBase>& child :
             data.container ? data.container->GetItemsCopy() : std::vector<Ref<ItemBase>>())
            if (child && child->GetSavableItem())
                AddLoadedItemToList(*child->GetSavableItem());
}

void SavableItemLoader::RemoveItemFromList(SavableItem& item)
{
    std::erase(loaderState->loadedItems, &item);
    SavableIDs::Remove(item);
}

void SavableItemLoader::AddLoadedAvatar(SavableAvatar& avatar) { loaderState->loadedAvatars.emplace_back(avatar); }

void SavableItemLoader::RemoveAvatarFromList(SavableAvatar& avatar)
{
    std::erase(loaderState->loadedAvatars, &avatar);
    SavableIDs::Remove(avatar);
}

// The manager calls this in Started but Reset in Created. Items that were listed between the two
// are dropped, while avatars listed in that time stay.
void SavableItemLoader::ResetLoadedItems() { loaderState->loadedItems.clear(); }

void SavableItemLoader::ValidateItemsLists()
{
    ListExtensions::RemoveEmptyValues(loaderState->loadedItems, true, "LoadedItems");
    ListExtensions::RemoveEmptyValues(loaderState->loadedAvatars, true, "LoadedAvatars");
}

void SavableItemLoader::Reset()
{
    loaderState->loadedAvatars.clear();
    AvatarsSceneDataManager::ForgetDepartures();
    loaderState->loadedPrefabs.clear();
}

} // namespace VidorudIvode
