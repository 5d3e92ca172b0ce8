/*
 * Runs the manor's hidden puzzles. Two of them wait for an item on a key spot, lock it there and
 * send a reward out of its hiding place, and they share WatchKeySpot for subscribing and for a
 * restored room. The spider cross lets its item go at a click, and the candle switch keeps a door
 * in the same state as itself. Rewards are looked up when they are needed, so one that has already
 * left its spot is passed over.
 */
#include "game/locations/manor/ManorSecrets.h"

#include "engine/reflection/Fields.h"
#include "game/analytics/Discoveries.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickActionBounce.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/Contents.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

namespace {

// Only the first item counts. Null stands both for an empty spot and for an item that cannot be
// dragged, so callers need a single test.
ItemDraggable* ItemIn(const PlacementBase& spot)
{
    ItemBase* item = FirstItemIn(*spot.GetItemsContainer());
    return item ? item->As<ItemDraggable>() : nullptr;
}

/// A room that was left while the key item flew in is restored with that in place and the reward still
/// hidden. The secret is solved then, or the reward would be out of reach for good.
template <class Secret>
void WatchKeySpot(Secret& secret, void (Secret::*solve)(ItemBase&), PlacementBase& keySpot,
                  const PlacementBase& rewardSpot)
{
    keySpot.OnItemPlaced.Add(&secret, solve);
    ItemDraggable* key = ItemIn(keySpot);
    // If the reward has already left, the secret was solved earlier. Then only the lock on the key
    // item is put back, without the sound or another report. With no key item the subscription
    // simply waits.
    if (key && ItemIn(rewardSpot))
        (secret.*solve)(*key);
    else if (key)
        key->AddDisableState(ItemDisableType::DisableBoth, secret.GetObject());
}

} // namespace

void MoonlitManorGemGravestone::Fields(engine::FieldVisitor& f)
{
    f("gemPlacement", gemPlacement);
    f("rewardChestPlacement", rewardChestPlacement);
    f("chestSpawnPoint", chestSpawnPoint);
    f("chestSpawnAudioClip", chestSpawnAudioClip);
}

void MoonlitManorGemGravestone::Started()
{
    WatchKeySpot(*this, &MoonlitManorGemGravestone::OnGemPlaced, *gemPlacement, *rewardChestPlacement);
}

void MoonlitManorGemGravestone::OnGemPlaced(ItemBase& gem)
{
    // The lock is held in the name of this object, just as WatchKeySpot does it for a secret
    // solved earlier.
    gem.AddDisableState(ItemDisableType::DisableBoth, GetObject());
    if (ItemDraggable* rewardChest = ItemIn(*rewardChestPlacement)) {
        // The chest is sent to a chosen point, so chestSpawnPoint must be set whenever there is a
        // chest to move.
        const engine::Vec2 point = chestSpawnPoint->GetTransform().Position().XY();
        rewardChest->FindPlacementAtTargetPos(point, point);
    }
    SoundSystem::PlayAt(chestSpawnAudioClip, *this);
    RuvuDiverAnalytics::ReportSecret("solved_grave_secret");
}

void MoonlitManorWindowSecret::Fields(engine::FieldVisitor& f)
{
    f("targetPlacement", targetPlacement);
    f("rewardPlacement", rewardPlacement);
}

void MoonlitManorWindowSecret::Started()
{
    WatchKeySpot(*this, &MoonlitManorWindowSecret::OnItemPlaced, *targetPlacement, *rewardPlacement);
}

void MoonlitManorWindowSecret::OnItemPlaced(ItemBase& item)
{
    item.AddDisableState(ItemDisableType::DisableBoth, GetObject());
    // Unlike the chest of the gravestone, this reward is given no point and has to find a place
    // itself.
    if (ItemDraggable* reward = ItemIn(*rewardPlacement))
        reward->FindNewPlacement();
    RuvuDiverAnalytics::ReportSecret("solved_mirror_puzzle");
}

void MoonlitMansionSpiderCross::Fields(engine::FieldVisitor& f)
{
    f("dropItemPlacement", dropItemPlacement);
    f("clickActionBounce", clickActionBounce);
}

void MoonlitMansionSpiderCross::Started()
{
    clickActionBounce->OnHandleClick.Add(this, &MoonlitMansionSpiderCross::DropItem);
}

void MoonlitMansionSpiderCross::DropItem()
{
    // Removed before anything else, so only the first click after a start has an effect, even if
    // the spot turns out to be empty.
    clickActionBounce->OnHandleClick.Remove(this, &MoonlitMansionSpiderCross::DropItem);
    if (ItemDraggable* itemToDrop = ItemIn(*dropItemPlacement))
        itemToDrop->FindNewPlacement();
}

void MoonlitManorCandleSwitch::Fields(engine::FieldVisitor& f)
{
    f("positionChanger", positionChanger);
    f("mirrorDoorStateChanger", mirrorDoorStateChanger);
}

void MoonlitManorCandleSwitch::Created()
{
    // Subscribed in Created, so a change before Started already moves the door. Started then sets
    // it once more from the current state, in case no change was raised.
    positionChanger->OnClickStateChanged.Add(this, &MoonlitManorCandleSwitch::MoveDoor);
}

void MoonlitManorCandleSwitch::Started() { MoveDoor(positionChanger->CurrentState(), false); }
// The state number is handed on unchanged, so both changers have to number their states alike. The
// flag is ignored, and the door follows changes by the player and by code.
void MoonlitManorCandleSwitch::MoveDoor(int state, bool) { mirrorDoorStateChanger->SetClickState(state, false); }

} // namespace VidorudIvode
