/*
 * Keeps a door or box shut until a matching key lies in the keyhole. The keyhole's container
 * raises events as a key comes and goes, and the handlers pass the result to SetLocked, which
 * blocks or frees the door and the box. While a key is in, taps on it are handed to the door;
 * while none is, a tap on the door shakes it and plays a sound. ActionObjectLockKey, found on the
 * key itself, switches the key's position and tile size between two forms.
 */
#include "game/items/actions/contact/ActionObjectLock.h"

#include "engine/reflection/Fields.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/TileSizeRecorder.h"
#include "game/effects/motion/PositionRecorder.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemIDMapper.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickClosableContainerBase.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

void ActionObjectLock::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("allowedItems", allowedItems);
    f("placePos", placePos);
    f("doorStateChanger", doorStateChanger);
    f("closableContainer", closableContainer);
    f("clickHandler", clickHandler);
    f("doorShakeEffect", doorShakeEffect);
    f("lockedAudioClip", lockedAudioClip);
    f.Getter("IsLocked", this, &ActionObjectLock::IsLocked);
}

void ActionObjectLock::Created()
{
    PlacementBase::Created();
    ItemsContainer& keyhole = *GetItemsContainer();
    // The subscriptions are made further down, so a key that is already inside is handled by a
    // direct call.
    if (keyhole.HasItemsInside())
        OnKeyPlaced(*keyhole.GetItems().front());
    else
        SetLocked(true);
    keyhole.OnItemPlacementStart.Add(this, &ActionObjectLock::OnKeyPlacementStart);
    keyhole.OnItemPlaced.Add(this, &ActionObjectLock::OnKeyPlaced);
    keyhole.OnItemRemoved.Add(this, &ActionObjectLock::OnKeyRemoved);
    if (clickHandler)
        clickHandler->OnClick.Add(this, &ActionObjectLock::OnClick);
}

bool ActionObjectLock::CanInteractWith(ItemBase& item) const
{
    // Takes one key at a time, and without an allowedItems list it takes none.
    return PlacementBase::CanInteractWith(item) && !GetItemsContainer()->HasItemsInside() && allowedItems &&
           allowedItems->IsMatchingID(item);
}

engine::Vec2 ActionObjectLock::GetPlacePos(ItemBase&) const { return placePos->GetTransform().Position().XY(); }

void ActionObjectLock::OnKeyPlacementStart(ItemBase& key, bool)
{
    // The state is registered under this object, so OnKeyRemoved has to pass the same object to
    // lift it.
    key.AddDisableState(ItemDisableType::DisableInteractions, GetObject());
    key.DropStackedItems();
    if (auto* item = key.As<ItemDraggable>())
        item->OnClick.Add(this, &ActionObjectLock::OnKeyTapped);
}

void ActionObjectLock::OnKeyPlaced(ItemBase& key)
{
    if (auto* form = key.GetActionOfType<ActionObjectLockKey>())
        form->SetToTargetForm();
    SetLocked(false);
}

/// The key covers the middle of its door, so a tap on it is one on the door.
void ActionObjectLock::OnKeyTapped()
{
    if (doorStateChanger)
        doorStateChanger->HandleClick();
    if (closableContainer)
        closableContainer->HandleClick();
}

void ActionObjectLock::OnKeyRemoved(ItemBase& key)
{
    if (auto* form = key.GetActionOfType<ActionObjectLockKey>())
        form->SetToInitialForm();
    SetLocked(true);
    key.RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
    // Ends the subscription made in OnKeyPlacementStart, so that taps on the key no longer reach
    // this door once it is out.
    if (auto* item = key.As<ItemDraggable>())
        item->OnClick.RemoveAll(this);
}

void ActionObjectLock::SetLocked(bool locked)
{
    isLocked = locked;
    // Both references are optional, and one lock can hold a door and a box at the same time.
    if (doorStateChanger)
        doorStateChanger->BlockInteraction = locked;
    if (closableContainer)
        closableContainer->BlockInteraction = locked;
}

void ActionObjectLock::OnClick()
{
    // With a key inside, BlockInteraction is off and the tap is left to the door.
    if (!isLocked)
        return;
    if (doorShakeEffect)
        doorShakeEffect->PlayShakeEffect();
    SoundSystem::PlayOn(lockedAudioClip, *this);
}

// ActionObjectLockKey

void ActionObjectLockKey::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("adjustPosition", adjustPosition);
    f("positionRecorder", positionRecorder);
    f("adjustTileSize", adjustTileSize);
    f("tileSizeRecorder", tileSizeRecorder);
}

void ActionObjectLockKey::SetToTargetForm()
{
    // A change needs both its flag and its recorder, so a key can move, resize, do both or do
    // neither.
    if (adjustPosition && positionRecorder)
        positionRecorder->SetToTarget();
    if (adjustTileSize && tileSizeRecorder)
        tileSizeRecorder->SetToTargetTileSize();
}

void ActionObjectLockKey::SetToInitialForm()
{
    if (adjustPosition && positionRecorder)
        positionRecorder->SetToInitial();
    if (adjustTileSize && tileSizeRecorder)
        tileSizeRecorder->SetToInitialTileSize();
}

} // namespace VidorudIvode
