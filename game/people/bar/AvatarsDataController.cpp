/*
 * Keeps the saved records of the avatars the bar can offer, in one list for player-created avatars
 * and one for the rest, and keeps them in step with the row. The constructor fills the lists from
 * the scene data, drops toddlers that a listed avatar already carries, and then subscribes to the
 * pool, the row and the bar. GetNextAvatarData hands out records for the open page. An avatar that
 * lands is inserted at its place on that page, and one that leaves is taken out with those it
 * carries. Carried items are written back when an avatar returns to the pool or the bar closes.
 */
#include "game/people/bar/AvatarsDataController.h"

#include "engine/scene/Object.h"
#include "game/core/log/Log.h"
#include "game/core/log/LogArea.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/items/ItemBase.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/SavableAvatar.h"
#include "game/people/StringExtensions.h"
#include "game/people/animation/AvatarDataController.h"
#include "game/people/bar/AvatarParentDataSavableComponent.h"
#include "game/people/bar/AvatarPoolController.h"
#include "game/people/bar/AvatarSelectionManager.h"
#include "game/people/bar/PagesController.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/people/body/CharacterDragAnimationsController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemData.h"
#include "game/saving/SavableItemLoader.h"
#include "game/scenes/SceneNamesExtensions.h"

#include <fmt/format.h>

#include <algorithm>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace VidorudIvode {

namespace {

// Null while there is no manager or it has no data yet. The static queries then answer false and
// OfferAvatar does nothing.
AvatarsDataController* Current()
{
    const AvatarSelectionManager* manager = AvatarSelectionManager::Instance();
    return manager ? manager->Data() : nullptr;
}

bool Carries(const SavableStaticContainerData& holder, const std::string& id)
{
    return std::ranges::any_of(holder.containersData.list,
                               [&](const auto& ids) { return std::ranges::find(ids.list, id) != ids.list.end(); });
}

/// Removes the id from the holder's container lists. False if it was in none.
bool Release(SavableStaticContainerData& holder, const std::string& id)
{
    size_t removed = 0;
    for (auto& ids : holder.containersData.list)
        removed += std::erase(ids.list, id);
    return removed > 0;
}

// The record is written back only if it was found and did hold the id, so a wrong guess at the
// folder changes nothing.
void ReleaseFromItem(const std::string& holderID, std::string_view folder, const std::string& id)
{
    if (auto holder = DataManager::LoadData<SavableItemData>(holderID, folder); holder && Release(*holder, id))
        SavableItem::SaveData(*holder);
}

/// An avatar that is fetched from another room leaves the seat or the arms that held it there.
void ReleaseFromHolder(const SavableItemData& avatar)
{
    const auto parent = AvatarParentData::Of(avatar);
    if (!parent || parent->parentID.empty())
        return;
    // Must stay a named local: it lives to the end of the function and so spans all the saves
    // below, while a temporary would end on this line.
    const SaveWithNext waiting;
    // The parent's id does not tell what kind of holder it is, so avatars, draggable items and the
    // furniture of each area are tried in turn.
    ReleaseFromItem(parent->parentID, SaveFolders::AVATARS_SLOTS_DATA, avatar.id);
    ReleaseFromItem(parent->parentID, SaveFolders::DRAGGABLE_ITEMS, avatar.id);
    for (const SceneNames scene : SceneNamesExtensions::GetAllAreasList()) { // a lift's record is that of another floor
        const std::string folder(engine::NameOf(scene));
        auto furniture = DataManager::LoadData<SavableStaticContainerData>(parent->parentID, folder);
        if (furniture && Release(*furniture, avatar.id))
            DataManager::SaveData(furniture->id, *furniture, folder);
    }
}

// The toddler's own record names a parent, but that can be out of date, so the parent's record has
// to list the toddler too. A parent that is not an avatar, such as a seat, gives false.
bool CheckIfToddlerStillExistInParentContainers(const std::string& parentID, const std::string& toddlerID)
{
    if (!StringExtensions::IsAvatar(parentID))
        return false;
    const auto parent = DataManager::LoadData<SavableItemData>(parentID, SaveFolders::AVATARS_SLOTS_DATA);
    return parent && Carries(*parent, toddlerID);
}

bool IsToddler(const SavableItemData& record) { return record.prefabName == PrefabNameExtensions::AVATAR_TODDLER_NAME; }

/// The player's toddler stays within reach on the player's own pages while a townsperson carries it.
bool IsListedBeside(const std::string& carrierID, const std::string& toddlerID)
{
    return StringExtensions::IsNPCCharacter(carrierID) && StringExtensions::IsPlayerCreatedCharacter(toddlerID);
}

/// The log line that tells why a record that has a parent is not listed; empty when it is.
std::string_view WhySkipped(const SavableItemData& record, const AvatarParentData& parent, bool isPlacedHere)
{
    const bool isCarried = IsToddler(record) && CheckIfToddlerStillExistInParentContainers(parent.parentID, record.id);
    if (isCarried && StringExtensions::IsPlayerCreatedCharacter(parent.parentID)) // the parent is listed in every room
        return "Parent is player created character, skipping avatar: ";
    // A player's toddler in the arms of a townsperson gets past both tests for carried ones, which
    // is what keeps it on the player's pages.
    if (isCarried && StringExtensions::IsNPCCharacter(record.id))
        return "Toddler exist in parent container, no need to load it twice: ";
    // Applies to avatars that sit or are held in this very room outside the bar. The same record
    // read from another room is listed.
    return isPlacedHere && !parent.isInAvatarSelection ? "Parent is not inside avatar selection, skipping avatar: "
                                                       : "";
}

void SaveAvatarData(const SavableItemData& record)
{
    const SaveWithNext waiting;
    SavableItem::SaveData(record);
}

std::vector<SavableAvatar*> CarriedBy(ItemBase& carrier)
{
    std::vector<SavableAvatar*> carried;
    // The connected items can include the carrier itself, which must not count as its own load.
    for (ItemBase* item : carrier.GetAllConnectedItemsHashSet())
        if (auto* avatar = item->Get<SavableAvatar>(); avatar && item != &carrier)
            carried.push_back(avatar);
    return carried;
}

} // namespace

AvatarsDataController::AvatarsDataController(AvatarPoolController& pool, ItemsContainer& row)
    : avatarPoolController(pool), currentSceneName(pool.GetScene().Name())
{
    // All places are read before UnlistCarriedToddlers runs, since a carrier may come after its
    // toddler. The order of the scene data becomes the order on the pages.
    for (const AvatarSceneInfo& place : AvatarsSceneDataManager::GetAvatarSceneInfo())
        ParseAvatarsSelectionData(place);
    UnlistCarriedToddlers();
    pool.OnAvatarAdded.Add(this, &AvatarsDataController::OnAvatarAdded);
    pool.OnAvatarReturnToPool.Add(this, &AvatarsDataController::UpdateContainerData);
    row.OnItemRemoved.Add(this, &AvatarsDataController::OnAvatarRemoved);
    SelectionBarController::OnSelectionBarStateChanged().Add(this, &AvatarsDataController::OnSelectionBarStateChanged);
}

void AvatarsDataController::ParseAvatarsSelectionData(const AvatarSceneInfo& place)
{
    // Avatars of the player are offered wherever they are; others only while the scene data puts
    // them in the slots container.
    const bool isOffered = StringExtensions::IsPlayerCreatedCharacter(place.avatarID) ||
                           place.sceneName == AvatarsSceneData::SLOTS_CONTAINER;
    // An avatar that is already loaded in the room or already listed is left out, so calling this
    // again for the same id adds no duplicate.
    if (!isOffered || SavableItemLoader::GetItemByID(place.avatarID) || Find(place.avatarID))
        return;
    std::optional<SavableItemData> record = place.GetAvatarData();
    if (!record || record->id != place.avatarID || !PrefabNameExtensions::IsAvatarPrefab(record->prefabName))
        return;

    // Without a parent, a record is listed unless the avatar belongs to the current room, and then
    // it is passed over without a log line. With a parent, WhySkipped decides.
    const bool isPlacedHere = place.sceneName == currentSceneName;
    const auto parent = AvatarParentData::Of(*record);
    if (const std::string_view why = parent ? WhySkipped(*record, *parent, isPlacedHere) : ""; !why.empty())
        Log::Message(fmt::format("{}{}", why, record->id), LogArea::SavingSystem);
    else if (parent || !isPlacedHere)
        ListFor(place.avatarID).push_back(std::move(*record));
}

/// Older versions could save a toddler without its parent, although the parent's record still names it.
void AvatarsDataController::UnlistCarriedToddlers()
{
    // Works on a copy, because Unlist erases from the real lists during the loop and would pull
    // the records and ids away from under it.
    Records all = createdAvatarsData;
    all.insert(all.end(), npcData.begin(), npcData.end());
    for (const SavableItemData& toddler : all)
        if (IsToddler(toddler) && std::ranges::any_of(all, [&](const SavableItemData& carrier) {
                return !IsToddler(carrier) && Carries(carrier, toddler.id) && !IsListedBeside(carrier.id, toddler.id);
            }))
            Unlist(toddler.id);
}

void AvatarsDataController::OfferAvatar(const std::string& avatarID)
{
    if (AvatarsDataController* lists = Current()) {
        // Naming the slots container as the place lets an avatar through that is not the player's.
        // The page is reloaded last, when the lists are up to date.
        lists->ParseAvatarsSelectionData({avatarID, AvatarsSceneData::SLOTS_CONTAINER});
        lists->OnAvatarsDataUpdated();
        AvatarSelectionManager::Instance()->Pages().ReloadPage();
    }
}

// The lists

AvatarsDataController::Records& AvatarsDataController::ListFor(const std::string& avatarID)
{
    // The id alone decides, so a record must be looked up, inserted and erased under the same id.
    return StringExtensions::IsPlayerCreatedCharacter(avatarID) ? createdAvatarsData : npcData;
}

// The pointer leads into the vector. Inserting into or erasing from that list can make it invalid,
// so finish with the record before calling Unlist or adding one.
SavableItemData* AvatarsDataController::Find(const std::string& avatarID)
{
    Records& list = ListFor(avatarID);
    const auto record = std::ranges::find(list, avatarID, &SavableItemData::id);
    return record == list.end() ? nullptr : &*record;
}

// Do not pass the id held by a listed record itself: erasing moves the records while the id is
// still being compared.
bool AvatarsDataController::Unlist(const std::string& avatarID)
{
    return std::erase_if(ListFor(avatarID), [&](const SavableItemData& record) { return record.id == avatarID; }) > 0;
}

bool AvatarsDataController::IsAvatarInsideAvatarSelection(const std::string& avatarID)
{
    return Current() && Current()->Find(avatarID);
}

bool AvatarsDataController::IsInsideAnyAvatarInAvatarSelection(const std::string& avatarID)
{
    if (!Current())
        return false;
    // Asks whether a listed avatar carries this one, unlike IsAvatarInsideAvatarSelection, which
    // asks whether it has a record of its own in the lists.
    for (const Records* list : {&Current()->createdAvatarsData, &Current()->npcData})
        for (const SavableItemData& record : *list)
            if (Carries(record, avatarID)) {
                Log::MessageFormat(LogArea::SavingSystem, "Avatar {0} found inside avatar {1} container", avatarID,
                                   record.id);
                return true;
            }
    return false;
}

void AvatarsDataController::OnPageOpened(int pageIndex)
{
    // With five avatars to a page, page 2 starts at index 10.
    firstAvatarIndex = pageIndex * PagesController::AvatarsPerPage();
}

std::optional<SavableItemData> AvatarsDataController::GetNextAvatarData() const
{
    const Records& list = AvatarSelectionManager::Instance()->PlayerAvatarsPageOpened() ? createdAvatarsData : npcData;
    // A page that starts at or beyond the end has nothing to give. The test also keeps the
    // iterator below within the list.
    if (firstAvatarIndex < 0 || firstAvatarIndex >= std::ssize(list))
        return {};
    // Each call starts again at the page's first record and gets further only because avatars
    // already loaded are skipped. The search runs to the end of the list, not of the page, so the
    // caller has to stop when the page is full.
    const auto next = std::find_if(list.begin() + firstAvatarIndex, list.end(), [](const SavableItemData& record) {
        return !SavableItemLoader::GetItemByID(record.id);
    });
    return next == list.end() ? std::nullopt : std::optional(*next);
}

// Coming and going

void AvatarsDataController::OnAvatarAdded(int placementIndex, SavableAvatar& avatar)
{
    const SaveWithNext waiting; // also for the records of what it carries
    // Comes before NoteCarriedAvatars, which reads the scene name stored for this avatar.
    AvatarsSceneDataManager::AddAvatarToSlotsContainer(*avatar.GetItemBase());
    avatar.GetCharacterDragAnimationsController()->PlayDragAnimation(DragAnimationName::DragDrop, false);

    const std::string& id = avatar.InstanceID();
    // An older record of the same avatar goes first, so that it is not listed twice and the
    // position is worked out on the shortened list.
    Unlist(id);
    Records& list = ListFor(id);
    // With a page that starts at 10 and a placement index of 2, the record goes to 12. If the list
    // holds just 11 records, it is clamped to 11, the end.
    const int position = std::clamp(firstAvatarIndex + placementIndex, 0, static_cast<int>(list.size()));
    SaveAvatarData(*list.insert(list.begin() + position, avatar.GetSavableItemData()));
    NoteCarriedAvatars(avatar);
    OnAvatarsDataUpdated();
}

void AvatarsDataController::OnAvatarRemoved(ItemBase& item)
{
    const std::string id = item.InstanceID();
    const SavableItemData* record = Find(id);
    if (!record)
        return Log::WarningFormat("Avatar {0} not found in both created and NPC data lists during removal.", id);

    // Needs the record, so it must run before Unlist erases it.
    ReleaseFromHolder(*record);
    Unlist(id);
    AvatarsSceneDataManager::SetAvatarsSceneName(id, currentSceneName);
    // Those it carries leave with it: they lose any record of their own here and now belong to the
    // current room.
    for (SavableAvatar* carried : CarriedBy(item)) {
        Unlist(carried->InstanceID());
        AvatarsSceneDataManager::SetAvatarsSceneName(carried->InstanceID(), currentSceneName);
    }
    ReleaseFromCarriers(id); // the player's toddler is listed beside the townsperson who carries it
    OnAvatarsDataUpdated();
}

// A toddler with a record of its own goes through the full removal. One that is known only from
// its carrier's containers is just taken out of those.
void AvatarsDataController::TryRemoveAvatarData(ItemBase& toddler)
{
    const std::string id = toddler.InstanceID();
    if (Find(id))
        return OnAvatarRemoved(toddler);
    ReleaseFromCarriers(id);
}

void AvatarsDataController::ReleaseFromCarriers(const std::string& avatarID)
{
    for (Records* list : {&createdAvatarsData, &npcData})
        for (SavableItemData& record : *list)
            if (Release(record, avatarID))
                SaveAvatarData(record);
}

// Items carried by listed avatars

void AvatarsDataController::UpdateContainerData(SavableAvatar& avatar)
{
    SavableItemData* record = Find(avatar.InstanceID());
    if (!record)
        return;
    const SaveWithNext waiting;
    const auto* animations = AvatarDataController::Of(avatar);
    // Computed before the condition below, so that both updates take place; inside the || it could
    // be skipped once the containers had changed.
    const bool hasOtherUses = animations && animations->UpdateUses(*record);
    if (record->UpdateContainerData(avatar.GetContainersData()) || hasOtherUses)
        SaveAvatarData(*record);
    // Comes last, as it may add to the created list and so invalidate the record pointer. It also
    // runs when nothing had to be saved.
    NoteCarriedAvatars(avatar);
}

/// They are wherever their carrier is.
void AvatarsDataController::NoteCarriedAvatars(SavableAvatar& carrier)
{
    // The carrier must already have an entry in the scene data, because the result is used without
    // a test.
    const std::string sceneName = AvatarsSceneDataManager::LoadData().Find(carrier.InstanceID())->sceneName;
    for (SavableAvatar* carried : CarriedBy(*carrier.GetItemBase())) {
        const std::string& id = carried->InstanceID();
        AvatarsSceneDataManager::SetAvatarsSceneName(id, sceneName);
        // Others that are carried need no record of their own in the lists; the carrier's record
        // names them.
        if (!IsListedBeside(carrier.InstanceID(), id))
            continue;
        // Saved first, so that the record read on the next line has the toddler's present state.
        carried->SaveData();
        const std::optional<SavableItemData>& record = carried->HeldItemData();
        if (!record)
            continue; // it could not be saved
        // A toddler that is already listed keeps its place on the pages. A new one goes to the end
        // of the created list, the right one because IsListedBeside accepts player-created
        // toddlers only, and listeners are told since the list has grown.
        if (SavableItemData* listed = Find(id)) {
            *listed = *record;
        } else {
            createdAvatarsData.push_back(*record);
            OnAvatarsDataUpdated();
        }
    }
}

void AvatarsDataController::UpdateShownAvatars()
{
    for (const engine::Ref<SavableAvatar>& avatar : avatarPoolController->UsedAvatars())
        UpdateContainerData(*avatar);
}

void AvatarsDataController::OnSelectionBarStateChanged(bool open)
{
    // Covers the avatars still in the row when the bar closes; those that went back to the pool
    // earlier were updated at that point.
    if (!open)
        UpdateShownAvatars();
}

} // namespace VidorudIvode
