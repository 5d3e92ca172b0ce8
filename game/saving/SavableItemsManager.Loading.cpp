/*
 * Rebuilds the scene from its records. LoadSceneItems runs the steps in a fixed order: loose
 * items, fixed objects, containers, portals, avatars and the selection bar. They look up the
 * objects that Started has collected, and hand each its record by id. If records turn out to be
 * missing or damaged, or an avatar is lost, RoomRescue steps in before isRestored opens the scene
 * for saving. Position corrections follow a frame later, after the listeners of OnItemsLoaded.
 */
#include "game/saving/SavableItemsManager.h"

#include "engine/core/Log.h"
#include "game/core/TransformExtensions.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/home/items/HomeAreaItemLoader.h"
#include "game/home/items/ItemHomeArea.h"
#include "game/items/ItemDraggable.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/bar/AvatarParentDataSavableComponent.h"
#include "game/people/bar/AvatarSelectionSpawner.h"
#include "game/people/bar/Suitcase.h"
#include "game/people/body/AvatarPhysicsManager.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementSelf.h"
#include "game/saving/LoadAll.h"
#include "game/saving/SavableIDs.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SceneSavableItemsData.h"
#include "game/saving/recovery/RoomRescue.h"
#include "game/saving/shipped/DefaultItemsLoader.h"
#include "game/scenes/SceneNamesExtensions.h"

#include <algorithm>

using engine::Ref;
using VidorudIvode::HomeCustomization::HomeAreaItemLoader;
using VidorudIvode::HomeCustomization::ItemHomeArea;

namespace VidorudIvode {

namespace {

constexpr std::string_view kBareTemplate = "Draggable"; // has no visuals; never restored

// Gives the first match or null. Entries are dereferenced without a check, so the list must hold
// no empty references; Started validates the lists before the loading begins.
template <class List>
auto* FindByID(const List& list, const std::string& id)
{
    const auto found = std::ranges::find_if(list, [&](const auto& object) { return object->InstanceID() == id; });
    return found == list.end() ? nullptr : found->Get();
}

/// True if most of the containers that cannot be thrown away have no record.
bool HasLostFurniture(const std::vector<Ref<SavableStaticContainer>>& containers, const std::string& sceneName)
{
    int kept = 0;
    int lost = 0;
    for (const Ref<SavableStaticContainer>& container : containers)
        if (container && !container->Get<ItemHomeArea>())
            ++(DataManager::HasData<SavableStaticContainerData>(container->InstanceID(), sceneName) ? kept : lost);
    // A tie does not count as a loss: 2 kept and 2 lost give false, 1 kept and 2 lost give true. A
    // scene without such containers has 0 of each and gives false.
    return lost > kept;
}

/// A reset leaves what a seated guest held above the middle of the room: only the open room knows where the seat is.
void MoveToSeats()
{
    for (const Ref<SavableItem>& item : SavableItemLoader::LoadedItems()) {
        // An item in a container, or one without held-item data, has no seat and stays where it
        // is.
        const auto seat = item && !item->IsInsideOtherObject() && item->HeldItemData()
                              ? AvatarParentData::Of(*item->HeldItemData())
                              : std::nullopt;
        // Only x is taken from the furniture; the other coordinates stay as they were loaded.
        if (const SavableStaticItem* furniture = seat ? SavableIDs::Find(seat->parentID) : nullptr)
            TransformExtensions::SetXPosition(item->GetTransform(), furniture->GetTransform().Position().x);
    }
}

} // namespace

/// Restores the items synchronously if the item bundle is already loaded.
engine::Routine SavableItemsManager::LoadSceneItems()
{
    // The steps below create items synchronously, so the templates have to be there first.
    co_await SavableItemLoader::WaitForItems();
    if (SceneNamesExtensions::IsHomeAreaScene(GetScene().Name()))
        co_await HomeAreaItemLoader::WaitForDecor();
    // The shipped records are copied before the first read, so that a scene without records of its
    // own is restored by the same steps.
    DefaultItemsLoader::TryCopyDefaultData(GetScene().Name());
    DefaultItemsLoader::TryCopyAvatarsData();
    // Taken before the steps below read their records, so that the later comparison sees only the
    // damage met during this load.
    const int damageBefore = RecordFiles::DamageCount();
    LoadLooseItems();
    LoadStaticItems();
    LoadStaticContainerItems();
    LoadPortals();
    LoadAvatars();
    if (const auto* bar = AvatarSelectionSpawner::Instance())
        ItemsSelectionBarData::LoadData(bar->SavableItemsSlots());
    AvatarPhysicsManager::DisablePhysicsForAvatars(SavableItemLoader::LoadedAvatars());
    // Called on a line of its own, because inside the condition below a missing container record
    // would end the evaluation early and skip the rescue of the avatars.
    const bool isAvatarLost = RoomRescue::RescueAvatars(GetScene().Name());
    if (IsContainerRecordMissing() || isAvatarLost || RecordFiles::DamageCount() > damageBefore)
        RoomRescue::RescueItems(GetScene().Name(), HasLostFurniture(savableStaticContainers, GetScene().Name()));
    // Both kinds of save return at once until this is set. It follows the rescue, so a
    // half-restored room is not written over its records, and precedes the wait, so a pause in the
    // next frame can already save.
    isRestored = true;
    co_await engine::NextFrame();
    OnItemsLoaded().Invoke();
    for (const std::string& id : AvatarsSceneDataManager::TakeArrivals()) // a door sends everybody to one point
        if (const SavableItem* person = SavableItemLoader::GetItemByID(id))
            PlacementSelf::StepAside(*person->Get<ItemDraggable>());
    // Before the search for hidden items, so that the search sees held things at their corrected
    // positions.
    MoveToSeats();
    for (const Ref<ItemDraggable>& hidden : PlacementSelf::FindHidden(GetScene())) {
        co_await engine::NextFrame(); // one a frame: after older versions, many can lie behind the furniture
        // Frames have passed since the list was made, so the item may be gone.
        if (hidden)
            PlacementSelf::PlaceInView(*hidden);
    }
}

void SavableItemsManager::LoadLooseItems()
{
    const std::string& scene = GetScene().Name();
    const auto index = SceneSavableItemsData::Load(scene);
    // An empty index is a room without loose items and is taken as it is; only a missing one is
    // rebuilt by Recover. The ids are copied because the index may be a temporary.
    const std::vector<std::string> ids = (index ? *index : SceneSavableItemsData::Recover(scene)).savableItems.list;
    // Each id is expected until its item has loaded, and SaveSceneItems adds the rest back to the
    // index. If A and C load but the record of B cannot be read, the next save still lists B, and
    // a later visit can try again.
    unrestored.Expect(ids);
    for (const std::string& id : ids) {
        const auto record = DataManager::LoadData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS);
        if (!record)
            engine::LogWarning("{}: {}",
                               PrefabNameExtensions::IsAvatarID(id) ? "Trying to load avatar from wrong path"
                                                                    : "SavableItemData is null",
                               id);
        else if (record->prefabName == kBareTemplate)
            continue;
        else if (SavableItemLoader::LoadItemNow(*record, nullptr, false))
            unrestored.Settle(id);
        else
            engine::LogWarning("Loaded Item is null: {} {}", record->prefabName, id);
    }
}

void SavableItemsManager::LoadStaticItems()
{
    const auto records = DataManager::LoadAllData<SavableStaticItemData>(GetScene().Name());
    if (!records)
        return;
    if (SceneNamesExtensions::IsHomeAreaScene(GetScene().Name()))
        return HomeAreaItemLoader::LoadHomeAreaStaticItems(*records, savableStaticItems);
    // Containers keep their records in the same folder, so the list can include theirs. Their ids
    // are not in savableStaticItems, and the loop passes over them.
    for (const SavableStaticItemData& record : *records)
        if (SavableStaticItem* object = FindByID(savableStaticItems, record.id))
            object->OnLoaded(record);
}

// Registers the fixed objects below the root and applies the record of each, if there is one. A
// second call for the same root registers nothing twice, but applies the records again.
void SavableItemsManager::RestoreAddedObjects(const engine::Object& root)
{
    for (SavableStaticItem* object : root.GetAllInChildren<SavableStaticItem>(true)) {
        if (!object->HasItemID())
            continue;
        AddSavableStaticItemToSavableList(object);
        if (const auto record = DataManager::LoadData<SavableStaticItemData>(object->OriginalID(), GetScene().Name()))
            object->OnLoaded(*record);
    }
}

/// In a home, only furniture that has a record (that the player kept) stays active, unless those records are lost.
void SavableItemsManager::LoadStaticContainerItems()
{
    const auto records = LoadAll<SavableStaticContainerData>(GetScene().Name());
    const bool isHome = SceneNamesExtensions::IsHomeAreaScene(GetScene().Name());
    // Decided before anything is switched off. If most of the other containers have lost their
    // records, a missing furniture record no longer shows that the player threw the piece away, so
    // the furniture keeps its present state.
    const bool isFurnished = isHome && !HasLostFurniture(savableStaticContainers, GetScene().Name());
    for (const Ref<SavableStaticContainer>& container : savableStaticContainers)
        if (isFurnished && container->Get<ItemHomeArea>()) // a damaged record counts too
            container->GetObject().SetActive(
                DataManager::HasData<SavableStaticContainerData>(container->InstanceID(), GetScene().Name()));
    // In a home, a record without an object is furniture that has to be created; if that gives
    // null, the registration ignores it. Elsewhere, a record without an object belongs to a
    // container that is not in the room, and RoomRescue deals with it.
    for (const SavableStaticContainerData& record : records)
        if (isHome && !FindByID(savableStaticContainers, record.id))
            AddSavableStaticItemToSavableList(HomeAreaItemLoader::LoadHomeAreaSavableStaticItemContainer(record));
        else if (!FindByID(savableStaticContainers, record.id))
            RoomRescue::EmptyRemoved(record, GetScene().Name());
        else
            LoadSavableStaticItemContainer(record, nullptr, false, !isHome);
}

void SavableItemsManager::LoadSavableStaticItemContainer(const SavableStaticContainerData& record,
                                                         SavableStaticContainer* object, bool isPortal,
                                                         bool onSceneStart)
{
    // A caller that has the object passes it, as LoadPortals does. Otherwise isPortal selects the
    // list that is searched for the record's id.
    if (!object && isPortal)
        object = FindByID(savableStaticContainerPortals, record.id);
    else if (!object)
        object = FindByID(savableStaticContainers, record.id);
    if (!object)
        return engine::LogWarning("container '{}' not exist in scene {}", record.id, GetScene().Name());
    if (object->AutoLoad())
        return object->OnLoaded(record, isPortal, onSceneStart);
    // The container is told about its record but does not load it. As it is then inactive,
    // TrySaveSceneData passes over it, and the stored record stays unchanged.
    object->OnLeftOut(record);
    object->GetObject().SetActive(false);
}

/// Home furniture without a record has been thrown away.
bool SavableItemsManager::IsContainerRecordMissing() const
{
    const std::string& scene = GetScene().Name();
    const auto isMissing = [&](const Ref<SavableStaticContainer>& container) {
        return container && !container->Get<ItemHomeArea>() &&
               !DataManager::HasData<SavableStaticContainerData>(container->InstanceID(), scene);
    };
    // One missing record is enough for a rescue, so the search stops at the first, whereas
    // HasLostFurniture needs a majority.
    const auto missing = std::ranges::find_if(savableStaticContainers, isMissing);
    if (missing == savableStaticContainers.end())
        return false;
    engine::LogWarning("The record of {} in {} is missing", (*missing)->InstanceID(), scene);
    return true;
}

void SavableItemsManager::LoadPortals()
{
    // A listed portal comes from another scene, so its record is read from the folder that it
    // names itself and not from that of the active scene.
    for (const Ref<SavableStaticContainerPortal>& portal : savableStaticContainerPortals)
        if (const auto record =
                DataManager::LoadData<SavableStaticContainerData>(portal->InstanceID(), portal->RecordFolder()))
            LoadSavableStaticItemContainer(*record, portal.Get(), true, false);
}

/// Avatars inside other items are loaded with those items.
void SavableItemsManager::LoadAvatars()
{
    // Goes through a copy, so that a load that changes the shared list cannot break the loop.
    for (const AvatarSceneInfo& place : std::vector(AvatarsSceneDataManager::GetAvatarSceneInfo()))
        if (place.sceneName == GetScene().Name())
            if (const auto record = place.GetAvatarData(); record && !record->isInsideOtherObject)
                SavableItemLoader::LoadItemNow(*record, nullptr, false);
}

} // namespace VidorudIvode
