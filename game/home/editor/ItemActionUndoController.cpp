/*
 * Keeps a newest-first list of what was done to items and reverses it one step at a time. The
 * Record methods push to the front. UndoLastMove drops entries at the front that no longer apply,
 * takes the first usable one and lets Undo choose the reversal by its type. Entries refer to live
 * items, so whether one is usable is decided at the time of the undo and not when it is recorded.
 */
#include "game/home/editor/ItemActionUndoController.h"

#include "engine/core/Log.h"
#include "engine/time/Tween.h"
#include "engine/ui/Control.h"
#include "game/core/TransformExtensions.h"
#include "game/home/HomeAnalytics.h"
#include "game/home/editor/HomeAreaItemDiscardController.h"
#include "game/home/editor/HomeAreaItemSpawnController.h"
#include "game/home/editor/ItemsSelectionController.h"
#include "game/home/items/ItemFlipController.h"
#include "game/home/items/ItemHomeArea.h"
#include "game/home/layers/HomeAreaItemPlacementCurtains.h"
#include "game/home/paint/ActionPaintReceive.h"
#include "game/items/drag/ScrollController.h"
#include "game/items/looks/OrderController.h"
#include "game/widgets/panels/CollapsableSidebar.h"

#include <algorithm>

using engine::Ref;
using engine::Vec3;

namespace VidorudIvode::HomeCustomization {

namespace {

// Stops a placement still under way before moving the item, so that the two do not compete. The
// item keeps its own z: from (3, -2, 7), going back to (1, -4, 0) gives (1, -4, 7), and the order
// controller then sorts it for the new place. The automatic flip comes last, when the position is
// final.
void PutBack(ItemHomeArea& item, Vec3 position)
{
    item.PlacementController()->StopPlacement(false);
    item.ResetObstacleColliders();
    TransformExtensions::SetPosition(item.GetTransform(), position.WithZ(item.GetTransform().Position().z));
    item.GetOrderController()->SetCorrectOrder(position.XY());
    if (auto* curtains = item.Get<HomeAreaItemPlacementCurtains>())
        curtains->TryToPerformPlacement(position.XY());
    item.OnPlaced();
    if (auto* flip = item.GetActionOfType<ItemFlipController>())
        flip->HandleAutomaticFlip();
}

} // namespace

void ItemActionUndoController::Fields(engine::FieldVisitor& f)
{
    f("undoButton", undoButton);
    f.Method("UndoLastMove", this, &ItemActionUndoController::UndoLastMove);
}

void ItemActionUndoController::Started() { undoButton->OnClick.Add(this, &ItemActionUndoController::UndoLastMove); }

// Recording

void ItemActionUndoController::RecordWithinLimit(LastActionData action)
{
    // The oldest entry makes room: with 20 entries the last is dropped and the new one makes 20
    // again.
    if (undoDeque.size() >= MAX_UNDO_STACK_SIZE)
        undoDeque.pop_back();
    undoDeque.push_front(action);
}

void ItemActionUndoController::RecordItemSpawn(ItemBase& item)
{
    if (item.As<ItemHomeArea>())
        RecordWithinLimit({item, ActionType::Spawn});
}

void ItemActionUndoController::TryToRecordItemPlacement(ItemBase& item)
{
    const auto* furniture = item.As<ItemHomeArea>();
    // An item still over the catalogue panel is being dragged too, but it has no earlier place in
    // the room to return to.
    if (!furniture || !furniture->IsDragging() ||
        HomeAreaItemSpawnController::Instance()->IsCurrentDraggedItemSpawned())
        return;
    const Vec3 position = furniture->LastValidPosition()->position;
    // Picking an item up twice in a row from (2, -5) leaves one entry, so one undo is enough. The
    // z value is ignored.
    if (!undoDeque.empty() && undoDeque.front().Item == &item && undoDeque.front().LastPosition.XY() == position.XY())
        return;
    RecordWithinLimit(
        {item, item.Get<HomeAreaItemPlacementCurtains>() ? ActionType::CurtainsPlacement : ActionType::Move, position});
}

// No earlier state is stored, because undo simply flips the item once more.
void ItemActionUndoController::RecordItemRotation(ItemBase& item)
{
    undoDeque.push_front({item, ActionType::Rotation});
}

// A null previousLook is accepted here, but undoing such an entry just logs an error.
void ItemActionUndoController::RecordPaintApplyAction(ItemBase& surface, RoomSurfaceProperties* previousLook)
{
    undoDeque.push_front({surface, ActionType::Paint, {}, previousLook});
}

void ItemActionUndoController::RecordItemDiscardAction(ItemBase& item)
{
    // Must come before the push: ForgetLastPlacement looks at the item's newest entry, which would
    // otherwise be the discard itself.
    ForgetLastPlacement(item); // undo takes it back to where it was lifted
    undoDeque.push_front({item, ActionType::Discard});
}

void ItemActionUndoController::ForgetLastPlacement(ItemBase& item)
{
    // The item's newest entry need not be at the front, since other items may have been handled
    // after it.
    const auto newest =
        std::ranges::find_if(undoDeque, [&](const LastActionData& action) { return action.Item == &item; });
    if (newest == undoDeque.end() ||
        (newest->Type != ActionType::Move && newest->Type != ActionType::CurtainsPlacement))
        return;
    // Lifted from (2, -5), the item has an entry for (2, -5) and that one goes. If its newest
    // entry says (0, -5), it is kept.
    if (item.As<ItemHomeArea>()->PlaceBeforeDrag() == newest->LastPosition.XY()) // else it is of an earlier drag
        undoDeque.erase(newest);
}

void ItemActionUndoController::RemoveSpecificItemFromUndoDeque(const ItemBase& item)
{
    std::erase_if(undoDeque, [&](const LastActionData& action) { return action.Item == &item; });
}

// Undoing

/// An inactive item is in the trash.
bool ItemActionUndoController::LastActionData::IsValid() const
{
    // A discard needs an inactive item, the other types an active one. After a move and a discard
    // of one chair, the discard is valid first; once it is undone the chair is active and the move
    // becomes valid.
    return Item && !Item->IsBeingDestroyed() && Item->GetObject().IsActiveItself() != (Type == ActionType::Discard);
}

void ItemActionUndoController::UndoLastMove()
{
    // Cleans the front alone; outdated entries further back are dropped when their turn comes.
    while (!undoDeque.empty() && !undoDeque.front().IsValid())
        undoDeque.pop_front();
    // The action stays in the list while its item is held, so it can be undone after the drop.
    if (undoDeque.empty() || undoDeque.front().Item->IsDragging()) // another finger holds it
        return;
    // Copied and removed first, so that Undo does not depend on the list, which the calls it makes
    // may change.
    const LastActionData action = undoDeque.front();
    undoDeque.pop_front();
    ReportToolUse("used_undo_action");
    Undo(action);
}

void ItemActionUndoController::Undo(const LastActionData& action)
{
    ItemBase& item = *action.Item;
    HomeAreaItemDiscardController& trash = *HomeAreaItemDiscardController::Instance();
    switch (action.Type) {
    case ActionType::Spawn:
        return trash.DestroyExternalItem(item.As<ItemDraggableBase>());
    case ActionType::Move:
        return UndoMove(*item.As<ItemHomeArea>(), action.LastPosition);
    case ActionType::CurtainsPlacement:
        return PutBack(*item.As<ItemHomeArea>(), action.LastPosition);
    case ActionType::Rotation:
        return item.GetActionOfType<ItemFlipController>()->FlipObject(false);
    case ActionType::Paint:
        if (!action.SurfaceProperties)
            return engine::LogError("Room surface properties was not found");
        return item.GetActionOfType<ActionPaintReceive>()->TryToApplyPaint(*action.SurfaceProperties,
                                                                           item.GetTransform().Position());
    case ActionType::Discard:
        return trash.UndoDiscardForSpecificItem(item.As<ItemDraggableBase>());
    }
}

// Jumps the camera to the old place first and moves the item after a short delay. Curtains skip
// this and go back at once.
void ItemActionUndoController::UndoMove(ItemHomeArea& item, Vec3 position)
{
    ScrollController& scroll = *ScrollController::Instance();
    scroll.CancelScrollingTween();
    scroll.SetCameraXPos(CollapsableSidebar::Instance()->IsExpanded() ? CameraXBesidePanel(position.x) : position.x);
    engine::Tween::Call(*this, kMoveBackDelay, [moved = Ref(item), position] {
        // During the delay the item may have been destroyed, thrown away or picked up again; then
        // it is left alone.
        if (moved && moved->IsOn() && !moved->IsDragging() && !moved->IsBeingDestroyed())
            PutBack(*moved, position);
    });
}

} // namespace VidorudIvode::HomeCustomization
