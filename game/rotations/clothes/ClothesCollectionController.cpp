/*
 * Keeps one collection on the boutique's stage and swaps it when the calendar moves on. Created
 * shows the stored collection, OnItemsLoaded puts up a first one if none is stored, and the
 * arrival of server time runs UpdateCollection, which swaps if needed and starts the countdown
 * whose end calls it again. The stored id ties this together: GetPrevCollection reads it to find
 * the outgoing collection, EnableCollection uses it to choose the visible one, and SetupCollection
 * overwrites it.
 */
#include "game/rotations/clothes/ClothesCollectionController.h"

#include "engine/core/Log.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/text/Text.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/ServerTimeWrapper.h"
#include "game/core/records/RecordFiles.h"
#include "game/core/records/SavedStats.h"
#include "game/rotations/DropArea.h"
#include "game/rotations/clothes/ClothesCollectionRotationController.h"
#include "game/rotations/clothes/ClothesCollectionSettings.h"
#include "game/rotations/clothes/MannequinItemsChangeData.h"
#include "game/rotations/clothes/PlacementItemsChangeData.h"
#include "game/saving/SavableItemsManager.h"
#include "game/saving/SavableStaticContainer.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace VidorudIvode {

namespace {

constexpr float kMinute = 60;

} // namespace

void ClothesCollectionController::Fields(engine::FieldVisitor& f)
{
    f("collectionSettings", collectionSettings);
    f("collections", collections);
    f("timeText", timeText);
    f("changeCollectionParticles", changeCollectionParticles);
    f("dropAreaFrom", dropAreaFrom);
    f("dropAreaTo", dropAreaTo);
    f.Shown("timeLeft", timeLeft);
    f.Shown("isInitialized", isInitialized);
}

void ClothesCollectionController::Validate()
{
    for (CollectionPreset& preset : collections)
        preset.FindParts();
    if (!collectionSettings)
        return;
    collectionSettings->Validate();
    if (collectionSettings->CollectionsCount() != std::ssize(collections))
        engine::LogError("The calendar has {} collections, but the room has {}", collectionSettings->CollectionsCount(),
                         collections.size());
}

// The later steps divide by the number of collections and use the settings without asking again,
// so Started subscribes to nothing unless both are there.
bool ClothesCollectionController::CheckSetup() const
{
    if (collections.empty())
        engine::LogError("No clothes collections available.");
    else if (!collectionSettings)
        engine::LogError("Collection settings not assigned!");
    return !collections.empty() && collectionSettings;
}

/// Only the stored collection's contents are restored with the room.
void ClothesCollectionController::Created()
{
    MonoSingleton::Created();
    EnableCollection();
    if (const CollectionPreset* stored = GetPrevCollection())
        for (const engine::Ref<SavableStaticContainer>& container : stored->SaveContainers)
            if (container)
                container->EnableAutoLoad();
}

void ClothesCollectionController::Started()
{
    if (CheckSetup())
        SavableItemsManager::OnItemsLoaded().Subscribe(this, &ClothesCollectionController::OnItemsLoaded);
}

void ClothesCollectionController::OnItemsLoaded()
{
    if (!GetPrevCollection())
        InitializeCollection(false); // without server time that is the first one: the stage is never empty
    // Subscribed to only now, so that a change finds the player's things loaded and can hand them
    // back.
    ServerTimeWrapper::OnServerTimeReady().Subscribe(this, &ClothesCollectionController::OnServerTimeReady);
}

// Changing

int ClothesCollectionController::GetCurrentCollectionIndex() const
{
    return collectionSettings ? collectionSettings->CurrentCollectionIndex() : 0;
}

const CollectionPreset& ClothesCollectionController::GetCurrentCollection() const
{
    // The remainder keeps the index inside the list when the calendar counts more collections than
    // the room has: with 3 against 2, the indices 0, 1, 2 show presets 0, 1, 0.
    return collections[static_cast<size_t>(GetCurrentCollectionIndex()) % collections.size()];
}

/// The id is stored twice: without it the stage would be refilled over what the player has put there.
const CollectionPreset* ClothesCollectionController::GetPrevCollection() const
{
    // The first copy that names a known collection wins, so a missing or unknown id in the stats
    // falls back on the record files. The result points into `collections`, which lets callers
    // compare presets by address.
    for (const std::string& id :
         {SavedStats::GetString(CURRENT_COLLECTION_KEY), RecordFiles::Value(CURRENT_COLLECTION_KEY)})
        if (const auto stored = std::ranges::find(collections, id, &CollectionPreset::CollectionID);
            stored != collections.end())
            return &*stored;
    return nullptr;
}

void ClothesCollectionController::UpdateCollection(bool animate)
{
    isInitialized = false;
    InitializeCollection(animate);
    if (animate && changeCollectionParticles)
        changeCollectionParticles->Play();
    InitializeLeftTimer();
    isInitialized = true;
}

void ClothesCollectionController::InitializeCollection(bool animate)
{
    const CollectionPreset& incoming = GetCurrentCollection();
    const CollectionPreset* outgoing = GetPrevCollection();
    // The same collection stays as it is, with the player's changes and the report flag, so
    // another visit within the period refills nothing.
    if (outgoing == &incoming)
        return;
    // Goes first, while the outgoing object is still active: SetupCollection switches it off.
    if (outgoing)
        RemoveClothes(*outgoing, animate);
    SetupCollection(incoming);
    SavedStats::SetInt(CURR_COLLECTION_CHECKED_KEY, 0);

    const SaveWithNext waiting; // the stored collection must agree with the room's records
    SavedStats::SaveStats();
}

void ClothesCollectionController::RemoveClothes(const CollectionPreset& outgoing, bool animate) const
{
    const DropArea area = DropArea::Between(*dropAreaFrom, *dropAreaTo);
    outgoing.BlockOverlaps(true);
    for (const engine::Ref<MannequinItemsChangeData>& mannequin : outgoing.MannequinItemsData)
        mannequin->DropItems(area, animate);
    for (const engine::Ref<PlacementItemsChangeData>& spot : outgoing.PlacementItemsData)
        spot->DropItems(area, animate);
    outgoing.BlockOverlaps(false);
}

void ClothesCollectionController::SetupCollection(const CollectionPreset& incoming) const
{
    // Both copies are written before EnableCollection, which looks the stored id up again; in the
    // other order it would leave the outgoing collection on stage.
    SavedStats::SetString(CURRENT_COLLECTION_KEY, incoming.CollectionID);
    RecordFiles::SetValue(CURRENT_COLLECTION_KEY, incoming.CollectionID);
    EnableCollection(); // containers take items only once they are active
    ClothesCollectionRotationController::SetupCollection(incoming.SaveContainers);
    // The resets follow the refill because a spot's reset lists whatever lies in its container as
    // shipped; an earlier one would miss the new stock.
    for (const engine::Ref<MannequinItemsChangeData>& mannequin : incoming.MannequinItemsData)
        mannequin->ResetData();
    for (const engine::Ref<PlacementItemsChangeData>& spot : incoming.PlacementItemsData)
        spot->ResetData();
}

void ClothesCollectionController::EnableCollection() const
{
    // Null before the first collection is stored; no preset matches it then, and all of them are
    // switched off.
    const CollectionPreset* stored = GetPrevCollection();
    for (const CollectionPreset& preset : collections)
        preset.Prefab->SetActive(&preset == stored);
}

void ClothesCollectionController::TrySendAnalytic()
{
    using namespace RuvuDiverAnalytics;
    if (!isInitialized || SavedStats::GetInt(CURR_COLLECTION_CHECKED_KEY) == 1 || !CheckSetup())
        return;
    // Counts collections, not pieces: with a stored total of 4, the event's name ends in 5 and the
    // total becomes 5. The flag set below blocks further reports until InitializeCollection clears
    // it for another collection.
    const int count = SavedStats::GetInt(TOTAL_COLLECTIONS_CHEKCED_KEY) + 1;
    RuvuDiverWrapper::SendCustomEvent(PlayTimeEventInfo(EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME,
                                                        SubCategories::COLLECTIONS,
                                                        fmt::format("removed_any_clothes_from_collection_{}", count)));
    SavedStats::SetInt(TOTAL_COLLECTIONS_CHEKCED_KEY, count);
    SavedStats::SetInt(CURR_COLLECTION_CHECKED_KEY, 1);
}

// The countdown

void ClothesCollectionController::InitializeLeftTimer()
{
    timeLeft = collectionSettings->TimeLeftInSeconds();
    ShowTimeLeft();
    // Keeps a single countdown running. When the call comes from CountDown the id is already 0, so
    // the running routine is not asked to stop itself.
    StopRoutine(countdown);
    countdown = StartRoutine(CountDown());
}

engine::Routine ClothesCollectionController::CountDown()
{
    // With 150 seconds left the first wait is 31 and leaves 119, so the sign goes from 3 minutes
    // to 2. Waits of 60 then leave 59 and -1, which ends the loop.
    float wait = std::fmod(timeLeft, kMinute) + 1; // until the minutes on the sign change
    do {
        co_await engine::Seconds(wait);
        timeLeft -= wait;
        ShowTimeLeft();
        wait = kMinute;
    } while (timeLeft > 0);
    countdown = 0; // this routine ends by itself
    UpdateCollection(true);
}

std::string ClothesCollectionController::GetCurrentFormattedTime() const
{
    const auto [days, hours, minutes] = CountdownTime::FromSeconds(timeLeft);
    return fmt::format("{}d:{:02}h:{:02}m", days, hours, minutes);
}

void ClothesCollectionController::ShowTimeLeft() const
{
    if (timeText)
        timeText->SetText(GetCurrentFormattedTime());
}

} // namespace VidorudIvode
