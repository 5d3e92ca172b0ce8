/*
 * Tracks which scene each avatar is in and saves the avatars along with the scene. The places live
 * in a shared in-memory list, filled from disk on first use; the setters change that list, and
 * SaveSceneInfoData writes it. An avatar dropped at a door is queued as a departure until
 * SaveData, which detaches the queued avatars, saves the loaded ones under the active scene, then
 * gives the departing ones their destination. Their IDs are left for TakeArrivals, and
 * ForgetDepartures empties the queue.
 */
#include "game/people/AvatarsSceneData.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Scenes.h"
#include "game/core/records/DataManager.h"
#include "game/items/ItemBase.h"
#include "game/people/SavableAvatar.h"
#include "game/people/StringExtensions.h"
#include "game/people/bar/AvatarSelectionManager.h"
#include "game/people/bar/AvatarsDataController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/records/DressUpItemData.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemLoader.h"

#include <algorithm>
#include <tuple>
#include <utility>

namespace VidorudIvode {

namespace {

engine::PerRun<std::optional<AvatarsSceneData>> avatarsSceneData; // empty until loaded

/// An avatar dropped at a door. Other fingers can still change what it holds until the scene is saved.
struct Departure {
    // May be gone by the time of saving, so each use checks it first.
    engine::Ref<SavableAvatar> avatar;
    std::string sceneName;
    engine::Vec3 position;
};
engine::PerRun<std::vector<Departure>> departures;
engine::PerRun<std::vector<std::string>> arrivals; // of the last saved departures

const std::string& ActiveScene() { return engine::Scenes::Active().Name(); }

// The reference points into the list's vector and may become invalid once another place is added.
// A new place has an empty scene name until the caller sets it.
AvatarSceneInfo& FindOrAddPlace(const std::string& avatarID)
{
    AvatarsSceneData& places = AvatarsSceneDataManager::LoadData();
    AvatarSceneInfo* place = places.Find(avatarID);
    return place ? *place : places.avatarSceneInfo.emplace_back(AvatarSceneInfo{avatarID, {}});
}

void SetScene(const std::string& avatarID, const std::string& sceneName)
{
    FindOrAddPlace(avatarID).sceneName = sceneName;
}

/// The outfit of somebody whom the player made is written as it changes, and once more if its files were deleted.
void SaveLostOutfit(const SavableAvatar& avatar)
{
    const std::string& id = avatar.OriginalID();
    if (!StringExtensions::IsPlayerCreatedCharacter(id) || DataManager::GetAllFiles<DressUpItemData>(id))
        return;
    // Stored under the avatar's ID, where AvatarRoster::ReplaceLostRecord looks for the outfit.
    for (const DressUpItemData& record : avatar.GetAttachmentsHandler()->GetItems())
        if (record.category != Category::Hair_Full)
            DataManager::SaveData(record.itemID, record, id);
}

} // namespace

// Records

std::optional<SavableItemData> AvatarSceneInfo::GetAvatarData() const
{
    return DataManager::LoadData<SavableItemData>(avatarID, SaveFolders::AVATARS_SLOTS_DATA);
}

// Updates the place in memory and saves the avatar's record: the whole live record, or the stored
// one with new container contents, in either case with a new position if one is given. The place
// itself reaches the disk later, through SaveSceneInfoData.
void AvatarSceneInfo::TrySaveAvatarData(SavableItem& avatar, const std::string& newSceneName,
                                        const AvatarSaveOptions& options)
{
    if (!newSceneName.empty())
        sceneName = newSceneName;
    if (!options.updateOnlyItemsInContainer && !options.forceSave && !options.position)
        return avatar.SaveData(); // compares the whole record, components included
    // The scene name above is already updated, even when an unchanged avatar is not written.
    if (!options.forceSave && !avatar.IsObjectHasChanges())
        return;

    // For a container update the stored record is the base, so other live changes to the avatar
    // are not saved with it.
    std::optional<SavableItemData> record =
        options.updateOnlyItemsInContainer ? GetAvatarData() : avatar.GetSavableItemData();
    if (!record)
        return engine::LogError("No avatar data found for avatarID: {} when trying to update container data.",
                                avatarID);
    if (options.updateOnlyItemsInContainer)
        record->UpdateContainerData(avatar.GetContainersData());
    // A given position means that the avatar stands free there, no longer in a seat or carrier.
    if (options.position) {
        record->position = *options.position;
        record->isInsideOtherObject = false;
    }
    SavableItem::SaveData(*record);
}

void AvatarSceneInfo::Fields(engine::FieldVisitor& f)
{
    f("avatarID", avatarID);
    f("sceneName", sceneName);
}

const AvatarSceneInfo* AvatarsSceneData::Find(const std::string& avatarID) const
{
    const auto place = std::ranges::find(avatarSceneInfo, avatarID, &AvatarSceneInfo::avatarID);
    return place == avatarSceneInfo.end() ? nullptr : &*place;
}

AvatarSceneInfo* AvatarsSceneData::Find(const std::string& avatarID)
{
    return const_cast<AvatarSceneInfo*>(std::as_const(*this).Find(avatarID));
}

bool AvatarsSceneData::IsAvatarExistInSameScene(const std::string& avatarID) const
{
    const AvatarSceneInfo* place = Find(avatarID);
    return place && place->sceneName == ActiveScene();
}

std::string AvatarsSceneData::GetRandomAvatarID(bool removeFromList)
{
    if (avatarSceneInfo.empty())
        return {};
    const auto picked = avatarSceneInfo.begin() + engine::Random::Whole(0, static_cast<int>(avatarSceneInfo.size()));
    // Copied first, since erase invalidates the iterator.
    std::string avatarID = picked->avatarID;
    if (removeFromList)
        avatarSceneInfo.erase(picked);
    return avatarID;
}

void AvatarsSceneData::SortBySceneNameAndAvatarID()
{
    // Scene names decide first, then IDs, both as text, so an ID ending in 10 sorts before the
    // same ID ending in 2.
    std::ranges::sort(avatarSceneInfo, {},
                      [](const AvatarSceneInfo& place) { return std::tie(place.sceneName, place.avatarID); });
}

void AvatarsSceneData::RemoveDuplicateAvatars()
{
    // The first entry of an avatar wins. The list is emptied before the loop, so the check sees
    // just the entries kept so far: A in Town, B, A in School becomes A in Town, B.
    for (AvatarSceneInfo& place : std::exchange(avatarSceneInfo, {}))
        if (!IsAvatarExist(place.avatarID))
            avatarSceneInfo.push_back(std::move(place));
}

void AvatarsSceneData::Fields(engine::FieldVisitor& f) { f("avatarSceneInfo", avatarSceneInfo); }

// Locations

AvatarsSceneData& AvatarsSceneDataManager::LoadData()
{
    // A missing file gives an empty list, which is cached too, so callers get a usable reference
    // either way.
    if (!*avatarsSceneData)
        *avatarsSceneData = DataManager::LoadData<AvatarsSceneData>(AvatarsSceneData::AVATAR_SCENE_INFO,
                                                                    SaveFolders::AVATARS_SLOTS_DATA)
                                .value_or(AvatarsSceneData());
    return **avatarsSceneData;
}

// Drops unsaved changes in memory. With no file it returns null and leaves the cache empty, so the
// next LoadData tries the disk again.
const AvatarsSceneData* AvatarsSceneDataManager::LoadLatestAvatarsSceneData()
{
    *avatarsSceneData =
        DataManager::LoadData<AvatarsSceneData>(AvatarsSceneData::AVATAR_SCENE_INFO, SaveFolders::AVATARS_SLOTS_DATA);
    return *avatarsSceneData ? &**avatarsSceneData : nullptr;
}

void AvatarsSceneDataManager::SaveSceneInfoData(const AvatarsSceneData& record)
{
    DataManager::SaveData(AvatarsSceneData::AVATAR_SCENE_INFO, record, SaveFolders::AVATARS_SLOTS_DATA);
    *avatarsSceneData = record;
}

bool AvatarsSceneDataManager::IsAvatarExistInSameScene(const std::string& avatarID)
{
    return LoadData().IsAvatarExistInSameScene(avatarID);
}

bool AvatarsSceneDataManager::IsAvatarInOtherScene(const std::string& id)
{
    const AvatarSceneInfo* place = LoadData().Find(id);
    // An avatar without a recorded place is neither in the same scene nor in another one: both
    // checks give false.
    return place && place->sceneName != ActiveScene();
}

void AvatarsSceneDataManager::SetAvatarsSceneName(const ItemBase& avatar, const std::string& sceneName)
{
    SetScene(avatar.InstanceID(), sceneName);
}

void AvatarsSceneDataManager::SetAvatarsSceneName(const std::string& avatarID, const std::string& sceneName)
{
    SetScene(avatarID, sceneName);
}

void AvatarsSceneDataManager::AddAvatarToSlotsContainer(const ItemBase& avatar)
{
    SetAvatarsSceneName(avatar, AvatarsSceneData::SLOTS_CONTAINER);
}

void AvatarsSceneDataManager::UpdateAvatarScene(const ItemBase& item)
{
    // An avatar without a place is skipped here, not added.
    if (AvatarSceneInfo* place = item.IsAvatar() ? LoadData().Find(item.InstanceID()) : nullptr)
        place->sceneName = ActiveScene();
}

void AvatarsSceneDataManager::MoveAvatarToOtherScene(ItemBase& avatar, const std::string& sceneName,
                                                     engine::Vec3 desiredPosition)
{
    if (auto* savable = avatar.Get<SavableAvatar>())
        departures->push_back({savable, sceneName, desiredPosition});
}

void AvatarsSceneDataManager::ForgetDepartures() { departures->clear(); }

std::vector<std::string> AvatarsSceneDataManager::TakeArrivals() { return std::exchange(*arrivals, {}); }

void AvatarsSceneDataManager::SaveDepartures()
{
    for (const Departure& departure : *departures) {
        if (!departure.avatar)
            continue;
        // Forced, because the avatar may have no changes of its own while its scene and position
        // do change.
        FindOrAddPlace(departure.avatar->InstanceID())
            .TrySaveAvatarData(*departure.avatar, departure.sceneName,
                               {.forceSave = true, .position = departure.position});
        arrivals->push_back(departure.avatar->InstanceID());
        // Avatars connected to it go to the same scene, but get no position or arrival entry here.
        for (ItemBase* sent : departure.avatar->GetItemBase()->GetAllConnectedItemsHashSet())
            if (sent->IsAvatar())
                SetScene(sent->InstanceID(), departure.sceneName);
    }
}

void AvatarsSceneDataManager::SendPeople(ItemBase& item, const std::string& sceneName)
{
    for (ItemBase* sent : item.GetAllConnectedItemsHashSet())
        if (auto* person = sent->Get<SavableAvatar>()) {
            SetScene(person->InstanceID(), sceneName);
            // Otherwise SaveLoadedAvatars would put the person back into the active scene.
            SavableItemLoader::RemoveAvatarFromList(*person);
        }
}

/// Also true if it is carried by an avatar in the bar.
bool AvatarsSceneDataManager::IsInAvatarBar(const ItemBase& avatar)
{
    return AvatarsDataController::IsAvatarInsideAvatarSelection(avatar.InstanceID()) ||
           AvatarsDataController::IsInsideAnyAvatarInAvatarSelection(avatar.InstanceID());
}

void AvatarsSceneDataManager::SaveLoadedAvatars()
{
    // Loops over a copy, so a change to the loader's list during saving cannot break the loop.
    for (const engine::Ref<SavableAvatar>& avatar : std::vector(SavableItemLoader::LoadedAvatars())) {
        if (!avatar || avatar->IsBeingDestroyed())
            continue;
        SaveLostOutfit(*avatar);
        // People in the bar keep the place they already have instead of getting the active scene.
        if (!IsInAvatarBar(*avatar->GetItemBase()))
            FindOrAddPlace(avatar->InstanceID()).TrySaveAvatarData(*avatar, ActiveScene());
    }
}

void AvatarsSceneDataManager::SaveData()
{
    if (auto* bar = AvatarSelectionManager::Instance())
        bar->PreSave();
    for (const Departure& departure : *departures) // take them off seats and carriers that stay behind
        if (ItemsContainer* container =
                departure.avatar ? departure.avatar->GetItemBase()->GetParentContainer() : nullptr)
            container->RemoveItemSilently(*departure.avatar->GetItemBase());
    SaveLoadedAvatars();
    // Must follow SaveLoadedAvatars, which sets the active scene for departing avatars that are
    // still loaded. For one going from Town to School, the place becomes Town, then School.
    SaveDepartures();
    // Passes a copy, because SaveSceneInfoData assigns its argument to the same cache that
    // LoadData refers to.
    SaveSceneInfoData(AvatarsSceneData(LoadData()));
}

} // namespace VidorudIvode
