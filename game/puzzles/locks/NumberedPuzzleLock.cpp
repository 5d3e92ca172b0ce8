/*
 * Unlocks a door once every listed container holds its own item. Placements arrive at
 * OnItemPlaced, which has UpdateLock compare the items as soon as no container is empty.
 * UpdateLock can set the unlocked flag but does not clear it, so taking an item away later has no
 * effect. Restored and player placements share this path, and a flag passed along keeps the
 * shaking, the door opening and the reports to the player's own.
 */
#include "game/puzzles/locks/NumberedPuzzleLock.h"

#include "engine/reflection/Fields.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/Stats.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/items/ItemID.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

constexpr int kOpen = 1;

} // namespace

void NumberedPuzzleLock::ItemContainerPair::Fields(engine::FieldVisitor& f)
{
    f("Container", Container);
    f("ItemReference", ItemReference);
}

// Only the front item counts; further items in the same container are not looked at.
ItemBase* NumberedPuzzleLock::ItemContainerPair::FirstItem() const
{
    return Container->HasItemsInside() ? Container->GetItems().front().Get() : nullptr;
}

bool NumberedPuzzleLock::ItemContainerPair::HasCorrectItem() const
{
    // The null check comes first, so an empty container simply counts as not correct.
    return FirstItem() && ItemReference.IsMatchingID(FirstItem()->GetItemID());
}

void NumberedPuzzleLock::Fields(engine::FieldVisitor& f)
{
    f("puzzleItemContainerPairs", puzzleItemContainerPairs);
    f("doorStateChanger", doorStateChanger);
    f("clickHandler", clickHandler);
    f("lockedContainer", lockedContainer);
    f("doorShakeEffect", doorShakeEffect);
    f("padlock", padlock);
    f("lockedAudioClip", lockedAudioClip);
    f("analyticsLabel", analyticsLabel);
    f("sendIndividualItemsPlacedAnalytics", sendIndividualItemsPlacedAnalytics);
    f.Getter("IsUnlocked", this, &NumberedPuzzleLock::IsUnlocked);
}

void NumberedPuzzleLock::Created()
{
    for (const ItemContainerPair& pair : puzzleItemContainerPairs)
        pair.Container->OnItemPlacedViaSave.Add(this, &NumberedPuzzleLock::OnItemPlaced);
    clickHandler->OnClick.Add(this, &NumberedPuzzleLock::OnDoorClicked);
    // Sets the door's block and the padlock from the start, without opening anything.
    UpdateLock(false);
}

// playerClicked is true when the player has just placed an item, and false from Created, Restore
// and restored placements.
void NumberedPuzzleLock::UpdateLock(bool playerClicked)
{
    // The test also holds for an empty list, so a lock without pairs is unlocked from Created on.
    if (std::ranges::all_of(puzzleItemContainerPairs, &ItemContainerPair::HasCorrectItem))
        unlockedStateData.isUnlocked = true;
    doorStateChanger->BlockInteraction = !IsUnlocked();
    if (padlock)
        padlock->SetActive(!IsUnlocked());
    // A solution that comes from a save only lifts the block and hides the padlock; the door is
    // not opened and nothing is reported.
    if (IsUnlocked() && playerClicked)
        OpenDoor();
}

void NumberedPuzzleLock::OpenDoor() const
{
    doorStateChanger->SetClickState(kOpen, true);
    if (!analyticsLabel.empty())
        RuvuDiverAnalytics::ReportSecret(analyticsLabel);
    SoundSystem::PlayAt(SoundSystem::AudioClipName::SFX_LockOpen, *lockedContainer);
}

void NumberedPuzzleLock::Shake() const
{
    if (doorShakeEffect)
        doorShakeEffect->PlayShakeEffect();
}

void NumberedPuzzleLock::OnDoorClicked()
{
    if (IsUnlocked())
        return;
    Shake();
    SoundSystem::PlayAt(lockedAudioClip, *this);
}

void NumberedPuzzleLock::OnItemPlaced(ItemBase& item, bool isRestored)
{
    // The items are compared only when all containers are filled. With three of them, the player's
    // first two placements shake the door and the third one is checked.
    if (!IsUnlocked()) {
        if (std::ranges::all_of(puzzleItemContainerPairs, &ItemContainerPair::FirstItem))
            UpdateLock(!isRestored);
        else if (!isRestored)
            Shake();
    }
    // Stands outside the check above, so correct placements are still reported after the door is
    // unlocked, including the one that unlocks it.
    if (sendIndividualItemsPlacedAnalytics && !isRestored)
        TrackCorrectPlacement(item);
}

void NumberedPuzzleLock::TrackCorrectPlacement(ItemBase& item) const
{
    for (int number = 0; const ItemContainerPair& pair : puzzleItemContainerPairs) {
        // Containers are numbered from 1 in list order, so the third pair is reported with the
        // prefix followed by "3".
        ++number;
        // HasCorrectItem has to be asked first, since it guarantees that FirstItem is not null.
        if (pair.HasCorrectItem() && pair.FirstItem()->GetItemID().IsMatchingVariationID(item.GetItemID()))
            RuvuDiverAnalytics::ReportSecret(RuvuDiverAnalytics::Stats::SECOND_FLOOR_PLACED_BOOK_ON_PREFIX +
                                             std::to_string(number));
    }
}

void NumberedPuzzleLock::Restore(const UnlockedStateData& record)
{
    unlockedStateData = record;
    // The containers are checked again after the record is taken over, so a locked record still
    // turns unlocked if the right items are already in place.
    UpdateLock(false);
}

UnlockedStateData NumberedPuzzleLock::State() const { return unlockedStateData; }

ComponentState NumberedPuzzleLock::IsModified() const
{
    // Derived from the state itself, so a restored unlocked door counts as modified too.
    return IsUnlocked() ? ComponentState::Modified : ComponentState::Unmodified;
}

} // namespace VidorudIvode
