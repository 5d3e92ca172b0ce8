/*
 * Brings avatars and items back into the open room when they have lost their place or, for
 * avatars, their record. RescueAvatars looks after the people, RescueItems after items that
 * nothing claims, and EmptyRemoved after the contents of furniture that is gone; what has no
 * container to return to is put down in view by LoadOntoFloor. Run RescueAvatars before
 * RescueItems: a replaced avatar record has empty hands, so what they held is unclaimed and can
 * then be found as a stray.
 */
#include "game/saving/recovery/RoomRescue.h"

#include "engine/core/Log.h"
#include "engine/render/Camera.h"
#include "game/core/TransformExtensions.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/items/ItemDraggable.h"
#include "game/people/AvatarRoster.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/StringExtensions.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementSelf.h"
#include "game/saving/LoadAll.h"
#include "game/saving/PackedItemData.h"
#include "game/saving/SavableIDs.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableItemsManager.h"
#include "game/saving/SceneData.h"
#include "game/saving/recovery/OwnedIds.h"
#include "game/saving/shipped/DefaultItemsLoader.h"
#include "game/scenes/SceneNamesExtensions.h"

#include <algorithm>
#include <optional>
#include <set>

namespace VidorudIvode {

namespace {

// An item whose record says that it is inside something, while no list of an owner names it.
// shippedIn is null for an item of another room, for one that was not shipped and for one whose
// container is absent; it then goes to the floor.
struct Stray {
    SavableItemData record;
    engine::Ref<ItemsContainer> shippedIn;
};

bool Lists(const SerializableList<std::string>& ids, const std::string& id)
{
    return std::ranges::find(ids.list, id) != ids.list.end();
}

ItemsContainer* ShippedContainerOf(const std::string& shippedId, const SceneData& shipped)
{
    for (const SavableStaticContainerData& record : shipped.sceneContainerData.list) {
        SavableStaticItem* object = SavableIDs::Find(record.id);
        const auto* holder = object && object->IsOn() ? object->As<SavableStaticContainer>() : nullptr;
        const auto& lists = record.containersData.list;
        // List i of the record belongs to container i of the object. With 3 lists and 2 containers
        // only the first 2 are compared, and an item of the third yields null.
        for (size_t i = 0; holder && i < std::min(lists.size(), holder->Containers().size()); ++i)
            if (Lists(lists[i], shippedId))
                return holder->Containers()[i].container.Get();
    }
    return nullptr;
}

/// The record of what an older game left behind may still list things that are elsewhere now.
void DropOwnedContents(SavableItemData& record, const OwnedIds& owned)
{
    size_t dropped = 0;
    for (auto& container : record.containersData.list)
        dropped += std::erase_if(container.list, [&](const std::string& id) { return owned.Contains(id); });
    if (dropped > 0)
        SavableItem::SaveData(record);
}

/// Whether the id is that of a shipped item, also of one that a reset has replaced.
bool IsCopyOf(const std::set<std::string>& shippedIds, const std::string& id)
{
    // Cuts at the last underscore, so lamp_12_7 also matches a shipped lamp_12. Without an
    // underscore, rfind gives npos and substr the whole id.
    return shippedIds.contains(id) || shippedIds.contains(id.substr(0, id.rfind('_')));
}

std::vector<Stray> FindStrays(const std::string& here, bool alsoOthers)
{
    OwnedIds owned;
    if (owned.IsIndexLost())
        owned.AddLoose(); // else what lies on a trolley of that room would come here too
    std::vector<Stray> strays;
    std::set<std::string> shippedIds;
    for (const SceneNames scene : SceneNamesExtensions::GetAllAreasList()) {
        const std::string name(engine::NameOf(scene));
        const SceneData shipped = SceneData::Load(name).value_or(SceneData());
        for (const SavableItemData& original : shipped.sceneDataObjects.list) {
            shippedIds.insert(original.id);
            auto record = DefaultItemsLoader::LatestCopy(original.id, name);
            // Skips an item without a record, one that lies loose and so belongs to a room's
            // index, and one that already has an owner. The check uses the copy's id, which may
            // differ from the shipped one.
            if (!record || !record->isInsideOtherObject || owned.Contains(record->id))
                continue;
            DropOwnedContents(*record, owned);
            // Only LoadInto uses this position; LoadOntoFloor sets its own.
            record->position = original.position;
            strays.push_back({std::move(*record), name == here ? ShippedContainerOf(original.id, shipped) : nullptr});
        }
    }
    if (!alsoOthers)
        return strays;
    // Shipped items were judged above by their latest copy, so other copies of them are passed
    // over here; otherwise the player could get the same item twice.
    for (SavableItemData& record : LoadAll<SavableItemData>(SaveFolders::DRAGGABLE_ITEMS))
        if (record.isInsideOtherObject && !owned.Contains(record.id) && !IsCopyOf(shippedIds, record.id)) {
            DropOwnedContents(record, owned);
            strays.push_back({std::move(record), nullptr});
        }
    return strays;
}

/// Such as the vendor of a food truck that is away.
bool IsInLeftOutContainer(const std::string& id, const std::string& sceneName)
{
    return std::ranges::any_of(SavableItemsManager::Instance()->SavableContainers(), [&](const auto& container) {
        // A container that loads its contents by itself is no reason for an absence. Only for the
        // others does the stored list have to be read.
        if (container->AutoLoad())
            return false;
        const auto record = DataManager::LoadData<SavableStaticContainerData>(container->InstanceID(), sceneName);
        return record && std::ranges::any_of(record->containersData.list, [&](auto& ids) { return Lists(ids, id); });
    });
}

/// At the record's position, except that a container that orders its items has set z.
void LoadInto(ItemsContainer& container, const SavableItemData& record)
{
    SavableItem* item = SavableItemLoader::LoadItemNow(record, &container, false);
    if (!item)
        return;
    engine::Transform& transform = item->GetTransform();
    // With a record at z 5 and a container that has set z 3, the item stays at 3; in a container
    // without such an order it goes to 5.
    const float z = container.ImplementsOrderOverrides() ? transform.LocalPosition().z : record.position.z;
    TransformExtensions::SetLocalPosition(transform, record.position.WithZ(z));
}

/// Puts it down in the middle of the view, where the player will see it and nobody takes or eats it.
void LoadOntoFloor(SavableItemData record)
{
    // The flag must go, since a record that says it is inside something is not taken for a loose
    // one, as in OwnedIds::AddLoose. The camera's own z is replaced by 0.
    record.isInsideOtherObject = false;
    record.position = engine::Camera::Main()->GetTransform().Position().WithZ(0);
    const SavableItem* item = SavableItemLoader::LoadItemNow(record, nullptr, false);
    if (auto* draggable = item ? item->GetItemBase()->As<ItemDraggable>() : nullptr)
        PlacementSelf::PlaceInView(*draggable);
}

/// As shipped, or as the dress-up screen makes one, but with empty hands: what they held is a stray now.
std::optional<SavableItemData> ReplaceLostRecord(const std::string& avatarID)
{
    auto record = StringExtensions::IsPlayerCreatedCharacter(avatarID) ? AvatarRoster::ReplaceLostRecord(avatarID)
                                                                       : DefaultItemsLoader::ShippedAvatar(avatarID);
    if (!record)
        return {};
    engine::LogWarning("The record of {} is lost: restoring the first one", avatarID);
    record->containersData.list.clear();
    return record;
}

/// Those whom the avatar bar of this room would list: whoever is in it, and the player's own from other rooms.
bool IsOffered(const AvatarSceneInfo& place, const std::string& sceneName)
{
    // A player's character who is placed in this very room is left out, because RescueAvatars
    // looks after those itself.
    return place.sceneName == AvatarsSceneData::SLOTS_CONTAINER ||
           (place.sceneName != sceneName && StringExtensions::IsPlayerCreatedCharacter(place.avatarID));
}

/// The bar would show somebody twice who is also in somebody's arms.
void TakeOutOfArms(const std::string& avatarID)
{
    for (SavableItemData& carrier : LoadAll<SavableItemData>(SaveFolders::AVATARS_SLOTS_DATA)) {
        size_t taken = 0;
        for (auto& container : carrier.containersData.list)
            taken += std::erase(container.list, avatarID);
        if (taken > 0)
            SavableItem::SaveData(carrier);
    }
}

/// True if anybody whom the bar offers had lost the record.
bool RescueOffered(const std::string& sceneName)
{
    const SaveWithNext waiting;
    bool wasRecordLost = false;
    for (const AvatarSceneInfo& place : AvatarsSceneDataManager::GetAvatarSceneInfo())
        if (IsOffered(place, sceneName) && !place.GetAvatarData())
            if (auto record = ReplaceLostRecord(place.avatarID)) {
                // With this flag set and no list naming the avatar, RescueAvatars can put a
                // character from another room on the floor when it runs for that room.
                record->isInsideOtherObject = true; // on no floor yet
                TakeOutOfArms(place.avatarID);
                SavableItem::SaveData(*record);
                wasRecordLost = true;
            }
    return wasRecordLost;
}

} // namespace

void RoomRescue::RescueItems(const std::string& sceneName, bool alsoOthers)
{
    const std::vector<Stray> strays = FindStrays(sceneName, alsoOthers);
    // If a stray bag lists a stray ball, loading the bag brings the ball along, so the ball must
    // not be loaded by itself too.
    const auto isInAnotherStray = [&](const std::string& id) {
        return std::ranges::any_of(strays, [&](const Stray& other) {
            return PackedItemData::IdIn(other.record) == id ||
                   std::ranges::any_of(other.record.containersData.list, [&](auto& ids) { return Lists(ids, id); });
        });
    };
    for (const Stray& stray : strays) {
        if (isInAnotherStray(stray.record.id))
            continue; // it is restored with its container
        if (stray.shippedIn)
            LoadInto(*stray.shippedIn, stray.record);
        else
            LoadOntoFloor(stray.record);
    }
}

void RoomRescue::EmptyRemoved(const SavableStaticContainerData& furniture, const std::string& sceneName)
{
    engine::LogWarning("{} is no longer in {}: its contents go to the floor", furniture.id, sceneName);
    for (const auto& ids : furniture.containersData.list)
        for (const std::string& id : ids.list) {
            // What is already in the room, or an avatar placed in another one, must not be loaded
            // a second time.
            const bool isElsewhere =
                SavableItemLoader::GetItemByID(id) || AvatarsSceneDataManager::IsAvatarInOtherScene(id);
            const auto folder =
                PrefabNameExtensions::IsAvatarID(id) ? SaveFolders::AVATARS_SLOTS_DATA : SaveFolders::DRAGGABLE_ITEMS;
            if (const auto record = DataManager::LoadData<SavableItemData>(id, folder); record && !isElsewhere)
                LoadOntoFloor(*record);
        }
    const SaveWithNext waiting;
    // Comes last, as this record may be the only list that names the contents.
    DataManager::DeleteDataFile<SavableStaticContainerData>(furniture.id, sceneName);
}

bool RoomRescue::RescueAvatars(const std::string& sceneName)
{
    const auto isMissing = [&](const AvatarSceneInfo& place) {
        return place.sceneName == sceneName && !SavableItemLoader::GetItemByID(place.avatarID) &&
               !IsInLeftOutContainer(place.avatarID, sceneName);
    };
    const std::vector<AvatarSceneInfo> places = AvatarsSceneDataManager::GetAvatarSceneInfo();
    // Runs before the early return, so that those in the avatar bar get their records back even if
    // nobody is missing here.
    bool wasRecordLost = RescueOffered(sceneName);
    if (std::ranges::none_of(places, isMissing))
        return wasRecordLost;
    // Built only when somebody is missing, as it reads so many records, and after RescueOffered,
    // which may have changed who is in whose arms.
    const OwnedIds owned;
    for (const AvatarSceneInfo& place : places) {
        // Asked again because an avatar loaded a moment ago may have brought this one along.
        if (!isMissing(place))
            continue;
        if (const auto record = place.GetAvatarData()) {
            // An avatar with an owner is left to that container, and one marked as loose is no
            // stray; neither is touched.
            if (record->isInsideOtherObject && !owned.Contains(record->id))
                LoadOntoFloor(*record);
        } else if (const auto replaced = ReplaceLostRecord(place.avatarID)) {
            LoadOntoFloor(*replaced);
            wasRecordLost = true;
        }
    }
    return wasRecordLost;
}

} // namespace VidorudIvode
