/*
 * Names the moments that trackers can wait for, so that a tracker can say Placed or Unlocked
 * instead of spelling out a component and its event. Each When alias pairs a component type with
 * one of its events, and some add a predicate on the event's arguments that decides which raises
 * count. Where the event belongs to a helper object, a small function stands in for the member
 * pointer and fetches it. Several aliases share an event and differ only in the predicate, as
 * Entering and DroppedIn do, so swapping one for the other changes whether restored items count.
 */
#pragma once

#include "engine/ui/Control.h"
#include "game/food/ActionIngredientReceive.h"
#include "game/food/toppings/ActionToppingReceiveBase.h"
#include "game/items/ItemDraggable.h"
#include "game/items/actions/contact/ActionObjectLock.h"
#include "game/items/actions/contact/ActionRepairReceiver.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/spawning/ClickActionSpawn.h"
#include "game/photos/ClickPrintPhotoCopy.h"
#include "game/placement/addons/TrashBinController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/puzzles/locks/CardKeyDoorLockController.h"
#include "game/puzzles/locks/LockController.h"
#include "game/shops/packing/PlacementPackingPaperRack.h"
#include "game/trackers/TableTracker.h"

/// What trackers wait for.
namespace VidorudIvode::Triggers {

inline bool IsAvatar(const ItemBase& item) { return item.IsAvatar(); }
// Rejects items that are put back while the scene starts, so that loading a save doesn't count as
// the player's work.
inline bool IsNotRestored(const ItemBase&, bool onSceneStart) { return !onSceneStart; }
// Both conditions must hold: a change to state 1 without a click fails, and so does a click that
// leads to state 0 or 2.
inline bool IsFirstStateByPlayer(int state, bool playerClicked) { return state == 1 && playerClicked; }
// The event reports the new locked flag for both directions; only a change to false passes.
inline bool IsUnlocked(bool locked) { return !locked; }

// Returns a reference to the controller's own event, so subscribers reach the real one. The item
// must already have its drag controller.
inline auto& DragStartOf(ItemDraggable& item) { return item.GetDragController()->OnDraggingStarted; }
inline auto& PlacementStartOf(PlacementBase& placement) { return placement.GetItemsContainer()->OnItemPlacementStart; }

// Touches
using Pressed = When<engine::Button, &engine::Button::OnClick>;
using Tapped = When<ClickHandler, &ClickHandler::OnClick>;
using Activated = When<ClickActionStateChanger, &ClickActionStateChanger::OnClickStateChanged, IsFirstStateByPlayer>;
using Dragged = When<DragControllerBase, &DragControllerBase::OnDraggingStarted>;
using ItemDragged = When<ItemDraggable, DragStartOf>;

// Containers and placements
using Entering = When<ItemsContainer, &ItemsContainer::OnItemPlacementStart>; // restored items too
using DroppedIn = When<ItemsContainer, &ItemsContainer::OnItemPlacementStart, IsNotRestored>;
using Placed = When<ItemsContainer, &ItemsContainer::OnItemPlaced>; // restored items too
using PlacedByPlayer = When<ItemsContainer, &ItemsContainer::OnItemPlacedViaSave, IsNotRestored>;
using PlacedOrRemoved = Either<Placed, When<ItemsContainer, &ItemsContainer::OnItemRemoved>>;
using AvatarSeated = When<PlacementBase, &PlacementBase::OnItemPlaced, IsAvatar>;
using PaperChanged = When<PlacementPackingPaperRack, PlacementStartOf, IsNotRestored>;
using Emptied = When<TrashBinController, &TrashBinController::OnItemsRemoved>;

// Locks
using Unlocked = When<LockController, &LockController::OnLockStateChange, IsUnlocked>;
using CardAccepted = When<CardKeyDoorLockController, &CardKeyDoorLockController::OnUnlock>;
using KeyInserted = When<ActionObjectLock, &ActionObjectLock::OnItemPlaced>;

// Machines and food
using Spawned = When<ClickActionSpawn, &ClickActionSpawn::ActionsAfterSpawn>;
using Printed = When<ClickPrintPhotoCopy, &ClickPrintPhotoCopy::OnPhotoPrintFinish>;
using Repaired = When<ActionRepairReceiver, &ActionRepairReceiver::OnRepairFinished>;
using Filled = When<ActionIngredientReceive, &ActionIngredientReceive::OnIngredientReceived>;
using Topped = When<ActionToppingReceiveBase, &ActionToppingReceiveBase::OnToppingReceived>;

} // namespace VidorudIvode::Triggers
