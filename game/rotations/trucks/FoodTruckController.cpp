/*
 * Keeps one truck's occupants and contents in step with the saved records. Seat events maintain a
 * stored list of avatar ids, which is read back when the trucks change, to clear the seats. Load
 * and Unload deal with live objects in the room, while SendAvatarsHome, ReturnLeftBehind and
 * ResetTruckData rewrite records. Those three run in that order: the restock at the end must not
 * come before the player's things have been taken out.
 */
#include "game/rotations/trucks/FoodTruckController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/map/reset/ResetDataController.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AvatarDataController.h"
#include "game/people/bar/AvatarsDataController.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/rotations/DropArea.h"
#include "game/rotations/Restock.h"
#include "game/rotations/trucks/LeftBehind.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SceneSavableItemsData.h"

#include <fmt/format.h>

#include <algorithm>
#include <sstream>

using engine::Ref;

namespace VidorudIvode {

namespace {

std::string Park() { return std::string(engine::NameOf(SceneNames::ParkAreaMain)); }

std::vector<std::string> AvatarsInsideTruck()
{
    std::vector<std::string> ids;
    std::istringstream stored(RecordFiles::Value(FoodTruckController::AVATAR_ID_INSIDE_TRUCK));
    // Empty parts are dropped, so an empty value gives no ids and "a,,b" gives a and b.
    for (std::string id; std::getline(stored, id, ',');)
        if (!id.empty())
            ids.push_back(id);
    return ids;
}

void StoreAvatarsInsideTruck(const std::vector<std::string>& ids)
{
    // An empty list is stored as an empty string, which AvatarsInsideTruck reads back as no ids.
    // An id must not contain a comma, or it would come back as two.
    RecordFiles::SetValue(FoodTruckController::AVATAR_ID_INSIDE_TRUCK, fmt::format("{}", fmt::join(ids, ",")));
}

/// Removes the avatar from the records of the park's fixed containers. False if none held it.
bool ReleaseFromSeat(const std::string& avatarID)
{
    bool wasSeated = false;
    auto records = DataManager::LoadAllData<SavableStaticContainerData>(Park());
    // Every record is searched to the end, even after a match, so an id that is listed twice is
    // removed from both places.
    for (SavableStaticContainerData& record : records.value_or(std::vector<SavableStaticContainerData>()))
        for (auto& ids : record.containersData.list)
            if (std::erase(ids.list, avatarID) > 0) {
                DataManager::SaveData(record.id, record, Park());
                wasSeated = true;
            }
    return wasSeated;
}

void SendToBar(const std::string& avatarID)
{
    ResetDataController::SaveAvatarToAvatarSelection(avatarID);
    // Looks one level deep, at what the avatar itself holds. Held ids that are not avatars stay in
    // its record, and without a record only the avatar itself is sent.
    if (const auto record = DataManager::LoadData<SavableItemData>(avatarID, SaveFolders::AVATARS_SLOTS_DATA))
        for (const auto& held : record->containersData.list)
            for (const std::string& id : held.list)
                if (PrefabNameExtensions::IsAvatarID(id)) { // a toddler stays in the carrier's arms
                    ResetDataController::SaveAvatarToAvatarSelection(id);
                    AvatarsDataController::OfferAvatar(id); // the player's is listed beside a townsperson
                }
    AvatarsDataController::OfferAvatar(avatarID);
}

} // namespace

void FoodTruckController::Fields(engine::FieldVisitor& f)
{
    f("avatarPlacement", avatarPlacement);
    f("savableStaticContainer", savableStaticContainer);
    f("truckAvatarID", truckAvatarID);
}

// Occupants

void FoodTruckController::Created()
{
    for (const Ref<PlacementBase>& seat : avatarPlacement) {
        // From the start of the flight, since a save may come before the landing.
        seat->OnPlacementCoroutineStart.Add(this, &FoodTruckController::OnAvatarPlaced);
        // Placement is watched on the seat, but removal on its container; together they keep the
        // stored list current.
        seat->GetItemsContainer()->OnItemRemoved.Add(this, &FoodTruckController::OnAvatarRemoved);
    }
}

void FoodTruckController::OnAvatarPlaced(ItemBase& item)
{
    std::vector<std::string> ids = AvatarsInsideTruck();
    // Items without a savable part are ignored, and an id that is already listed is not added
    // again.
    if (!item.GetSavableItem() || std::ranges::find(ids, item.InstanceID()) != ids.end())
        return;
    ids.push_back(item.InstanceID());
    StoreAvatarsInsideTruck(ids);
}

void FoodTruckController::OnAvatarRemoved(ItemBase& item)
{
    if (std::vector<std::string> ids = AvatarsInsideTruck(); std::erase(ids, item.InstanceID()) > 0)
        StoreAvatarsInsideTruck(ids);
}

void FoodTruckController::SendAvatarsHome() const
{
    // Stays in scope to the end, so that the record writes below wait for the room's save.
    const SaveWithNext waiting;
    // The list is stale for those who were fetched from another room's bar, or moved by a reset.
    for (const std::string& id : AvatarsInsideTruck())
        if (id != truckAvatarID && !AvatarsSceneDataManager::IsAvatarInOtherScene(id) &&
            !SavableItemLoader::GetItemByID(id) && ReleaseFromSeat(id))
            SendToBar(id);
    // Empties the list for all trucks, including the ids skipped above. An avatar is listed again
    // when OnAvatarPlaced next runs for it.
    StoreAvatarsInsideTruck({});
}

// Arriving and leaving

void FoodTruckController::Load() const
{
    // Runs as a routine, so the contents may still be arriving after this returns.
    engine::StartRoutine(SavableItemLoader::LoadStaticContainer(savableStaticContainer->InstanceID(), Park()));
}

void FoodTruckController::Unload()
{
    const SaveWithNext waiting;
    // Copied before anything is destroyed, because removing a seated avatar runs OnAvatarRemoved,
    // which strikes its id from the stored list.
    const std::vector<std::string> seated = AvatarsInsideTruck();
    // The records must be written while the items still exist, since Load brings the contents back
    // from them.
    savableStaticContainer->SaveData();
    for (const ContainerData& place : savableStaticContainer->Containers())
        for (std::vector<ItemBase*> items = place.container->GetAllItemsInside(false); !items.empty();
             items.pop_back()) {
            // The avatar's component is needed here, so this has to come before its object is
            // destroyed.
            if (auto* avatar = items.back()->Get<SavableAvatar>())
                SavableItemLoader::RemoveAvatarFromList(*avatar);
            items.back()->DestroyItem(false, false);
        }
    StoreAvatarsInsideTruck(seated); // their records still place them inside
    GetObject().SetActive(false);    // keeps the room's save from writing it as empty
}

void FoodTruckController::ReturnLeftBehind(const DropArea& area, bool isRoomRestored) const
{
    const SaveWithNext waiting;
    // This already cuts the returned ids out of the container's record, so from here on they must
    // be given another place or they would be in none.
    LeftBehind left = LeftBehind::TakeFrom(Park(), savableStaticContainer->InstanceID(), truckAvatarID);
    for (const std::string& id : left.avatars)
        SendToBar(id);
    for (SavableItemData& record : left.items) {
        // The record still describes a thing inside a container. Both the flag and the position
        // have to change for it to lie on the ground.
        record.isInsideOtherObject = false;
        record.position = {area.RandomPoint(), 0};
        SavableItem::SaveData(record);
        SceneSavableItemsData::UpdateData({record.id}, Park());
        // Before the room is restored the rewritten record is enough. Afterwards the item has to
        // be brought in by hand to appear during this visit.
        if (isRoomRestored)
            SavableItemLoader::LoadItemNow(record, nullptr, false);
    }
}

std::vector<DressUpItemData> FoodTruckController::ResetTruckData(bool keepVendorInPlay) const
{
    const SaveWithNext waiting;
    std::vector<DressUpItemData> takenOff;
    // A vendor who is in play is skipped only if the caller asks for it; the result is then empty,
    // while the restock below happens either way.
    if (!keepVendorInPlay || !IsVendorInPlay()) {
        ResetDataController::SavaAvatarToScene(truckAvatarID, Park());
        // He may be listed in any of the park's fixed containers. That entry has to go before the
        // restock, or two records could hold him.
        ReleaseFromSeat(truckAvatarID);
        ResetVendorRecord();
        // The clothes must be read before the next line deletes the changes that name them. If
        // there are none, the list stays empty.
        takenOff = AvatarStylingDataManager::TryGetStylingItemsData(truckAvatarID).value_or(takenOff);
        DataManager::DeleteAvatarStylingItemChanges(truckAvatarID);
    }
    RestockRecord(Park(), *savableStaticContainer);
    return takenOff;
}

bool FoodTruckController::IsVendorInPlay() const
{
    return SavableItemLoader::GetItemByID(truckAvatarID) ||
           AvatarsDataController::IsAvatarInsideAvatarSelection(truckAvatarID);
}

void FoodTruckController::ResetVendorRecord() const
{
    auto record = DataManager::LoadData<SavableItemData>(truckAvatarID, SaveFolders::AVATARS_SLOTS_DATA);
    if (!record)
        return engine::LogWarning("Truck avatar data not found for ID: {}", truckAvatarID);
    // Back inside the truck, with the position cleared because the container now places him.
    record->isInsideOtherObject = true;
    record->position = {};
    // The idle animation replaces an existing component entry but is never added as a new one. If
    // the entry is absent, the placement above is still saved.
    if (record->componentsData.Contains(AvatarDataController::COMPONENT_KEY))
        record->SetComponentJSON(
            AvatarDataController::COMPONENT_KEY,
            AvatarDataController::GetCustomData({AnimationName::FoodTruckIdle}, {TrackName::Item}));
    else
        engine::LogError("Avatar data does not contain avatar_data_controller key.");
    SavableItem::SaveData(*record);
}

} // namespace VidorudIvode
