/*
 * Returns rooms to their shipped contents while saving what players keep elsewhere. A reset first
 * runs EmptyHands, as long as the saved locations still tell where everybody is. BeginReset then
 * raises the room's reset version and clears its "filled" mark, on which TryCopyDefaultData calls
 * back into Clear and copies the shipped records. Avatar locations are changed in one loaded list,
 * which ResetAvatars writes back at its end. A reset of all rooms also puts the items on the
 * deleted list, and finally takes off it what is still owned somewhere.
 */
#include "game/saving/shipped/AreaReset.h"

#include "engine/core/Log.h"
#include "engine/reflection/Records.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/core/records/UnusedPictures.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/bar/AvatarParentDataSavableComponent.h"
#include "game/puzzles/painting/DrawingFiles.h"
#include "game/saving/PackedItemData.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SceneSavableItemsData.h"
#include "game/saving/shipped/DefaultItemsLoader.h"
#include "game/scenes/SceneNamesExtensions.h"

#include <algorithm>
#include <iterator>

namespace VidorudIvode {

namespace {

std::string NameOf(SceneNames scene) { return std::string(engine::NameOf(scene)); }

// The shipped list of where avatars belong, as opposed to AvatarsSceneDataManager, which knows
// where they are now.
std::optional<AvatarsSceneData> LoadHomes()
{
    return DataManager::LoadDataFromResources<AvatarsSceneData>(AvatarsSceneData::AVATAR_LOCATIONS,
                                                                SaveFolders::AVATARS_SLOTS_DATA);
}

/// The record that tells where somebody is: that of whoever carries them, or else their own.
SavableItemData WhoStands(const SavableItemData& person)
{
    const auto parent = person.isInsideOtherObject ? AvatarParentData::Of(person) : std::nullopt;
    if (!parent || parent->parentID.empty())
        return person;
    // If no avatar record bears the parent's id, the person's own is returned. It is still marked
    // as inside something, so IsDropped treats the person as seated.
    return DataManager::LoadData<SavableItemData>(parent->parentID, SaveFolders::AVATARS_SLOTS_DATA).value_or(person);
}

/// Makes what somebody held a loose item of the room, above its floor. Nothing rests there, so the next visit puts it
/// down. False for toddlers.
bool IsDropped(const std::string& id, const SavableItemData& person, const std::string& room)
{
    constexpr float kInMidAir = 2;
    // Without a record among the draggable items the id is left alone, so it stays in the hand
    // that lists it.
    auto held = DataManager::LoadData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS);
    if (!held)
        return false;
    // The saved position of somebody seated is not used as a place in the room. The item gets x =
    // 0 and the data of the seat instead.
    const bool isSeated = person.isInsideOtherObject;
    held->isInsideOtherObject = false;
    held->position = {isSeated ? 0 : person.position.x, kInMidAir, 0};
    if (const auto seat = isSeated ? AvatarParentData::Of(person) : std::nullopt)
        seat->AddTo(*held); // only the open room knows where that is
    // The item needs both: its own record, now marked as loose, and an entry in the list of the
    // room.
    SavableItem::SaveData(*held);
    SceneSavableItemsData::UpdateData({id}, room);
    return true;
}

/// Whoever returns home gets the shipped record, with empty hands. So what they hold in a room that is not reset stays
/// there. Those in the avatar bar are in no room: what they hold goes to a home that is not reset.
void EmptyHands(const std::vector<std::string>& resetRooms)
{
    const AvatarsSceneData homes = LoadHomes().value_or(AvatarsSceneData());
    const auto isReset = [&](const std::string& room) {
        return std::ranges::find(resetRooms, room) != resetRooms.end();
    };
    // A home that is itself being reset can't take the items, hence the second choice. If both are
    // reset, the check in the loop skips those in the bar.
    std::string roomForBar = NameOf(SceneNames::HomeAreaMain);
    if (isReset(roomForBar))
        roomForBar = NameOf(SceneNames::RiversideCottageFirstFloor);
    for (const AvatarSceneInfo& place : AvatarsSceneDataManager::GetAvatarSceneInfo()) {
        const bool isInBar = place.sceneName == AvatarsSceneData::SLOTS_CONTAINER;
        const std::string room = isInBar ? roomForBar : place.sceneName;
        const AvatarSceneInfo* home = homes.Find(place.avatarID);
        auto person = place.GetAvatarData();
        // Hands are emptied only if the home is reset and the present room is not. Somebody from a
        // reset hospital who stands in a cottage drops things there. If the cottage is reset too,
        // the items go with it, and if only the cottage is, the avatar keeps its record and what
        // it holds.
        if (!person || !home || !isReset(home->sceneName) || isReset(room))
            continue;
        // Those in the bar are saved as inside another object, so their own record would make
        // IsDropped look for a seat. A blank one avoids that.
        const SavableItemData whoStands = isInBar ? SavableItemData() : WhoStands(*person);
        // The predicate does the work: IsDropped saves the item to the room, and its true result
        // takes the id off the hand, so that it is not listed twice. From a hand with a toy and a
        // toddler, the toy goes and the toddler stays.
        for (auto& hand : person->containersData.list)
            std::erase_if(hand.list, [&](const std::string& id) { return IsDropped(id, whoStands, room); });
        SavableItem::SaveData(*person);
    }
}

// Changes the location in the caller's list only, which the caller must save. The record is saved
// here, and keeps what the avatar holds.
void SendToAvatarBar(AvatarSceneInfo& place)
{
    place.sceneName = AvatarsSceneData::SLOTS_CONTAINER;
    if (auto record = place.GetAvatarData()) {
        record->isInsideOtherObject = true;
        DataManager::SaveData(record->id, *record, SaveFolders::AVATARS_SLOTS_DATA);
    }
}

// Leaves the avatar's record as it is, so that the gifts in it can be noted here and
// ReleaseCarried can still read whom it carries.
void ReturnHome(AvatarSceneInfo& place, const std::string& home)
{
    place.sceneName = home;
    DataManager::DeleteAvatarStylingItemChanges(place.avatarID);
    if (const auto record = place.GetAvatarData())
        SceneSavableItemsData::SaveDeletedGiftFromContainers(record->containersData);
}

/// An avatar returns home empty-handed, so move the avatars it carried to the bar instead of losing them.
void ReleaseCarried(const AvatarSceneInfo& carrier, AvatarsSceneData& places, const AvatarsSceneData& homes)
{
    const auto record = carrier.GetAvatarData();
    if (!record)
        return;
    // The contents are searched as well as the hands, so an avatar inside something that the
    // carrier holds is found too.
    std::vector<SavableItemData> holders = SavableItemsHelper::GetContents(*record);
    holders.push_back(*record);
    for (const SavableItemData& holder : holders)
        for (const auto& container : holder.containersData.list)
            for (const std::string& id : container.list) {
                // Null for ordinary items, which have no location of their own.
                AvatarSceneInfo* carried = places.Find(id);
                const AvatarSceneInfo* home = homes.Find(id);
                // Avatars with the same home as the carrier are left to the loop in ResetAvatars,
                // which returns them itself. This relies on ReturnHome having set the carrier's
                // scene to its home already.
                if (carried && (!home || home->sceneName != carrier.sceneName))
                    SendToAvatarBar(*carried);
            }
}

void ResetAvatars(const std::string& sceneName)
{
    // Without the shipped homes, residents would look like visitors and land in the bar, so nobody
    // is moved.
    const auto homes = LoadHomes();
    if (!homes)
        return;
    AvatarsSceneData places = AvatarsSceneDataManager::LoadData();
    // ReleaseCarried changes other entries of this same list during the loop. It adds and removes
    // none, so the reference stays valid.
    for (AvatarSceneInfo& place : places.avatarSceneInfo) {
        const AvatarSceneInfo* home = homes->Find(place.avatarID);
        if (home && home->sceneName == sceneName) {
            ReturnHome(place, sceneName);
            ReleaseCarried(place, places, *homes);
        } else if (place.sceneName == sceneName) {
            // A visitor: its home is another scene, or it has none in the shipped list.
            SendToAvatarBar(place);
        }
    }
    AvatarsSceneDataManager::SaveSceneInfoData(places);
}

void ResetSceneUniqueData(const std::string& sceneName)
{
    // Flags of one-time rewards that the reset deletes. Left set, they would keep a lock shut for good.
    constexpr std::pair<SceneNames, const char*> kRewardKeys[] = {
        {SceneNames::HospitalRooftop, "rooftop_ferret_spawned_count"},
        {SceneNames::HospitalRooftop, "rooftop_key_spawned"},
        {SceneNames::GlamMainArea, "spawned_card_from_mannequin"},
        {SceneNames::DizerovEzavFirstFloor, "spawned_school_secret_code"},
    };
    // The loop goes on after a match, as a scene can have several keys: the rooftop has two.
    for (const auto& [scene, key] : kRewardKeys)
        if (sceneName == NameOf(scene))
            RecordFiles::SetValue(key, "0");
}

// Holds for DeleteAllData only. DeleteAreas resets whatever scenes it is given, homes included.
bool IsReset(SceneNames scene) { return !SceneNamesExtensions::IsHomeAreaScene(scene); }

/// What survives the reset: the items in homes, on avatars and in the bar.
std::vector<SavableItemData> ItemsThatAreLeft()
{
    std::vector<SavableItemData> left;
    const auto add = [&](const std::vector<SavableItemData>& records) {
        std::ranges::copy(records, std::back_inserter(left));
        for (const std::string& id : PackedItemData::IdsIn(records)) {
            // A packed item whose record can't be loaded is still added, blank but for its id.
            // That is enough to take it off the deleted list.
            left.push_back(
                DataManager::LoadData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS).value_or(SavableItemData()));
            left.back().id = id;
        }
    };
    for (const SceneNames scene : SceneNamesExtensions::GetAllAreasList())
        if (!IsReset(scene))
            add(SavableItemsHelper::GetCurrentSavableItemsDataFromScene(NameOf(scene)));
    // Both folders are read twice, once for each kind of record. A folder that yields none counts
    // as empty.
    for (const std::string_view folder : {SaveFolders::AVATARS_SLOTS_DATA, SaveFolders::ITEMS_BAR_DATA}) {
        const auto people = DataManager::LoadAllData<SavableItemData>(folder);
        for (const SavableItemData& person : people.value_or(std::vector<SavableItemData>()))
            add(SavableItemsHelper::GetContents(person));
        const auto slots = DataManager::LoadAllData<SavableStaticContainerData>(folder);
        for (const auto& slot : slots.value_or(std::vector<SavableStaticContainerData>()))
            add(SavableItemsHelper::GetContents(slot));
    }
    return left;
}

/// Takes the gifts that are left off the deleted list, and deletes the photos and drawings of all that is gone.
void KeepWhatIsLeft()
{
    // Each item that is left has to be passed to Keep before the first Delete, or pictures still
    // in use would go.
    UnusedPictures photos(DataManager::PHOTOS_ROOT_FOLDER_NAME), drawings(DataManager::FREE_DRAWINGS_FOLDER_NAME);
    std::vector<std::string> ids;
    for (const SavableItemData& item : ItemsThatAreLeft()) {
        const std::string record = engine::ToJson(item);
        photos.Keep(record);
        drawings.Keep(record);
        ids.push_back(item.id);
    }
    photos.Delete();
    drawings.Delete();
    DrawingFiles::DeleteUnwritten(ids);
    PersistentItemsData::ClearDeletedIds(ids);
}

} // namespace

void AreaReset::Report(const std::string& what)
{
    using namespace RuvuDiverAnalytics;
    RuvuDiverWrapper::SendIntervalEvent(
        {EventNames::PLAYER_BEHAVIOUR, Categories::AREAS_RESETTING, SubCategories::RESET_TIMES, what + "_reset"},
        Intervals::INTERVAL_5, Limits::LIMIT_25);
}

// Reading comes before deleting: ResetAvatars needs the records of carried items, and the gifts in
// containers are noted before the scene's folder is removed.
void AreaReset::Clear(const std::string& sceneName)
{
    ResetAvatars(sceneName);
    SceneSavableItemsData::DeleteDraggableItems(sceneName, true);
    SceneSavableItemsData::SaveDeletedGiftFromContainers(sceneName);
    DataManager::DeleteAllData("Data/" + sceneName);
    ResetSceneUniqueData(sceneName);
}

void AreaReset::DeleteAreaData(const std::string& sceneName) { DeleteAreas({sceneName}); }

void AreaReset::DeleteAreas(const std::vector<std::string>& sceneNames)
{
    // Needs the whole list at once. Going room by room, it could drop items in a room that is
    // reset a moment later.
    EmptyHands(sceneNames);
    for (const std::string& name : sceneNames) {
        // Raising the version gives the shipped items new ids, so they can't clash with older
        // copies that were taken elsewhere: at version 2, "lamp" returns as "lamp_2". Avatars keep
        // their ids.
        DefaultItemsLoader::BeginReset(name);
        DefaultItemsLoader::TryCopyDefaultData(name);
    }
}

void AreaReset::DeleteAllData()
{
    const SaveScene together; // a killed game finds all of it done, or nothing
    std::vector<std::string> rooms;
    for (const SceneNames scene : SceneNamesExtensions::GetAllAreasList())
        if (IsReset(scene))
            rooms.push_back(NameOf(scene));
    EmptyHands(rooms);
    std::ranges::for_each(rooms, DefaultItemsLoader::BeginReset);
    // Puts everything on the list first. KeepWhatIsLeft corrects that at the end, so it has to run
    // after this.
    PersistentItemsData::SaveAllItemsToDeletedList();
    DataManager::DeleteAllData(DataManager::GLAM_CHANGES_ROOT_FOLDER);
    // Homes are included, but BeginReset was not called for them. With records in place and a mark
    // of the current version, they are left as they are.
    for (const SceneNames scene : SceneNamesExtensions::GetAllAreasList())
        DefaultItemsLoader::TryCopyDefaultData(NameOf(scene));
    const std::string home = NameOf(SceneNames::HomeAreaMain);
    // The gifts have to leave the home before KeepWhatIsLeft, which would otherwise count them as
    // left.
    SceneSavableItemsData::RemoveGiftsFromScene(home);
    SceneSavableItemsData::RemoveGiftsFromContainers(home);
    KeepWhatIsLeft();
}

} // namespace VidorudIvode
