#include "game/saving/shipped/AreaReset.h"

#include "engine/core/Log.h"
#include "engine/reflection/Records.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/core/records/UnusedPictures.h"
#include "game/people/AvatarsSceneData.h"
#include "game/saving/PackedItemData.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SceneData.h"
#include "game/saving/SceneSavableItemsData.h"
#include "game/saving/shipped/DefaultItemsLoader.h"
#include "game/saving/shipped/GuestThings.h"
#include "game/scenes/SceneNamesExtensions.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace VidorudIvode {

namespace {

std::string NameOf(SceneNames scene) { return std::string(engine::NameOf(scene)); }

void SendToAvatarBar(AvatarSceneInfo& place)
{
    place.sceneName = AvatarsSceneData::SLOTS_CONTAINER;
    if (auto record = place.GetAvatarData()) {
        record->isInsideOtherObject = true;
        DataManager::SaveData(record->id, *record, SaveFolders::AVATARS_SLOTS_DATA);
    }
}

/// Sends home who lives in the room that is being reset, and its guests home or into the avatar bar.
class PeopleReset {
public:
    explicit PeopleReset(const std::string& room) : room(room) {}

    /// Returns the items that people bring into the room.
    std::vector<std::string> Run()
    {
        const auto stored = DataManager::LoadDataFromResources<AvatarsSceneData>(AvatarsSceneData::AVATAR_LOCATIONS,
                                                                                 SaveFolders::AVATARS_SLOTS_DATA);
        if (!stored)
            return {};
        homes = *stored;
        places = AvatarsSceneDataManager::LoadData();
        for (AvatarSceneInfo& place : places.avatarSceneInfo) {
            if (GoesHome(place)) {
                LeaveHeldThings(place);
                place.sceneName = homes.Find(place.avatarID)->sceneName;
                DataManager::DeleteAvatarStylingItemChanges(place.avatarID);
            } else if (place.sceneName == room) {
                SendToAvatarBar(place);
            }
        }
        AvatarsSceneDataManager::SaveSceneInfoData(places);
        return std::move(brought);
    }

private:
    /// A guest whose own room is about to be reset does not wait in the bar for that.
    bool GoesHome(const AvatarSceneInfo& place) const
    {
        const AvatarSceneInfo* home = homes.Find(place.avatarID);
        return home && (home->sceneName == room ||
                        (place.sceneName == room && DefaultItemsLoader::IsResetPending(home->sceneName)));
    }

    /// Whoever returns home gets the shipped record, so this saves what their hands hold now. In another room it stays
    /// there, toddlers included; from the avatar bar it comes along. Only what is in this room is lost with it.
    void LeaveHeldThings(const AvatarSceneInfo& avatar)
    {
        const auto record = avatar.GetAvatarData();
        if (!record)
            return;
        if (avatar.sceneName == room)
            return SceneSavableItemsData::SaveDeletedGiftFromContainers(record->containersData);
        const bool isInBar = avatar.sceneName == AvatarsSceneData::SLOTS_CONTAINER;
        const FloorPlace floor =
            isInBar ? FloorPlace{{}, avatar.avatarID, -1} : FloorPlace::Of(*record, avatar.sceneName);
        std::vector<std::string> items;
        for (const auto& container : record->containersData.list)
            for (const std::string& id : container.list)
                if (const AvatarSceneInfo* toddler = places.Find(id)) {
                    if (!isInBar && toddler->sceneName == avatar.sceneName && !GoesHome(*toddler))
                        GuestThings::Leave(id, SaveFolders::AVATARS_SLOTS_DATA, floor);
                } else if (isInBar && IsShippedHere(id)) {
                    SceneSavableItemsData::SaveDeletedGiftFromContainers({{{{id}}}});
                } else if (GuestThings::Leave(id, SaveFolders::DRAGGABLE_ITEMS, floor)) {
                    items.push_back(id);
                }
        if (isInBar)
            std::ranges::move(items, std::back_inserter(brought));
        else
            SceneSavableItemsData::UpdateData(items, avatar.sceneName);
    }

    /// If so, the room is about to get another one.
    bool IsShippedHere(const std::string& id) const
    {
        const SceneData shipped = SceneData::Load(room).value_or(SceneData());
        return std::ranges::any_of(shipped.sceneDataObjects.list, [&](const SavableItemData& item) {
            return id == item.id || id.starts_with(item.id + "_"); // as GetIdWithNewVersion names it
        });
    }

    const std::string& room;
    AvatarsSceneData homes;
    AvatarsSceneData places;
    std::vector<std::string> brought;
};

void ResetSceneUniqueData(const std::string& sceneName)
{
    // Flags of one-time rewards that the reset deletes. Left set, they would keep a lock shut for good.
    constexpr std::pair<SceneNames, const char*> kRewardKeys[] = {
        {SceneNames::HospitalRooftop, "rooftop_ferret_spawned_count"},
        {SceneNames::HospitalRooftop, "rooftop_key_spawned"},
        {SceneNames::GlamMainArea, "spawned_card_from_mannequin"},
        {SceneNames::DizerovEzavFirstFloor, "spawned_school_secret_code"},
    };
    for (const auto& [scene, key] : kRewardKeys)
        if (sceneName == NameOf(scene))
            RecordFiles::SetValue(key, "0");
}

bool IsReset(SceneNames scene) { return !SceneNamesExtensions::IsHomeAreaScene(scene); }

/// What survives the reset: the items in homes, on avatars and in the bar, and what came from there.
std::vector<SavableItemData> ItemsThatAreLeft()
{
    std::vector<SavableItemData> left;
    const auto add = [&](const std::vector<SavableItemData>& records) {
        std::ranges::copy(records, std::back_inserter(left));
        for (const std::string& id : PackedItemData::IdsIn(records)) {
            left.push_back(
                DataManager::LoadData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS).value_or(SavableItemData()));
            left.back().id = id;
        }
    };
    for (const SceneNames scene : SceneNamesExtensions::GetAllAreasList())
        add(SavableItemsHelper::GetCurrentSavableItemsDataFromScene(NameOf(scene)));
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

std::vector<std::string> AreaReset::Clear(const std::string& sceneName)
{
    std::vector<std::string> brought = PeopleReset(sceneName).Run();
    SceneSavableItemsData::DeleteDraggableItems(sceneName, true);
    SceneSavableItemsData::SaveDeletedGiftFromContainers(sceneName);
    DataManager::DeleteAllData("Data/" + sceneName);
    ResetSceneUniqueData(sceneName);
    return brought;
}

void AreaReset::DeleteAreaData(const std::string& sceneName) { DeleteAreas({sceneName}); }

void AreaReset::DeleteAreas(const std::vector<std::string>& sceneNames)
{
    std::ranges::for_each(sceneNames, DefaultItemsLoader::BeginReset);
    std::ranges::for_each(sceneNames, DefaultItemsLoader::TryCopyDefaultData);
}

void AreaReset::DeleteAllData()
{
    const SaveScene together; // a killed game finds all of it done, or nothing
    for (const SceneNames scene : SceneNamesExtensions::GetAllAreasList())
        if (IsReset(scene))
            DefaultItemsLoader::BeginReset(NameOf(scene));
    PersistentItemsData::SaveAllItemsToDeletedList();
    DataManager::DeleteAllData(DataManager::GLAM_CHANGES_ROOT_FOLDER);
    for (const SceneNames scene : SceneNamesExtensions::GetAllAreasList())
        DefaultItemsLoader::TryCopyDefaultData(NameOf(scene));
    const std::string home = NameOf(SceneNames::HomeAreaMain);
    SceneSavableItemsData::RemoveGiftsFromScene(home);
    SceneSavableItemsData::RemoveGiftsFromContainers(home);
    KeepWhatIsLeft();
}

} // namespace VidorudIvode
