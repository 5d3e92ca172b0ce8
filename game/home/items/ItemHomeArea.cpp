/*
 * Turns touches on a home item into carrying and placing it, and keeps its saved position and
 * record in step. A press starts a timer; a hold or a movement of the finger starts the drag, and
 * the release hands the item to its placement controller. That controller reports the start and
 * the end of a placement, and both reports refresh the last valid position. Frames run only while
 * the item is pressed, so Update serves the hold timer alone. Created must have run before any
 * touch arrives, because it makes the input handler that the touch methods and the drag controller
 * share.
 */
#include "game/home/items/ItemHomeArea.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Time.h"
#include "game/core/log/Log.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/home/HomeAreaManager.h"
#include "game/home/editor/ItemActionUndoController.h"
#include "game/home/editor/ItemsSelectionController.h"
#include "game/home/items/ActionObstacleController.h"
#include "game/home/items/HomeAreaSavableComponent.h"
#include "game/home/layers/HomeAreaItemPlacementBase.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/GlobalParams.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/items/drag/InputHandler.h"
#include "game/items/drag/ScrollController.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/floor/GroundHeightManager.h"
#include "game/saving/SavableIDs.h"
#include "game/saving/SavableItemsManager.h"
#include "game/saving/SavableStaticContainer.h"

using engine::PointerEvent;
using engine::Ref;

namespace VidorudIvode::HomeCustomization {

namespace {

void SetActive(const std::vector<Ref<ClickPointerEvents>>& relays, bool active)
{
    for (const Ref<ClickPointerEvents>& relay : relays)
        if (relay)
            relay->GetObject().SetActive(active);
}

void SetActive(const std::vector<Ref<ClickHandler>>& handlers, bool active)
{
    for (const Ref<ClickHandler>& handler : handlers)
        if (handler)
            handler->SetBoundsActive(active);
}

} // namespace

void ItemHomeArea::Fields(engine::FieldVisitor& f)
{
    ItemDraggableBase::Fields(f);
    f("areaBoundsCollider", areaBoundsCollider);
    f("placementController", placementController);
    f("customizationModeClickPointerEvents", customizationModeClickPointerEvents);
    f("playModeClickPointerEvents", playModeClickPointerEvents);
    f("visualContainer", visualContainer);
    f("playModeClickHandlers", playModeClickHandlers);
    f("customizationModeClickHandlers", customizationModeClickHandlers);
    f("savableStaticItem", savableStaticItem);
    f("savableComponent", savableComponent);
}

void ItemHomeArea::Validate()
{
    ItemDraggableBase::Validate();
    if (!areaBoundsCollider)
        areaBoundsCollider = AutoSerializerItems::FindInItem<BoundsCollider>(*this);
    if (!placementController)
        placementController = Get<HomeAreaItemPlacementBase>();
    if (!savableStaticItem)
        savableStaticItem = Get<SavableStaticItem>();
    if (!savableComponent)
        savableComponent = Get<HomeAreaSavableComponent>();
}

void ItemHomeArea::Created()
{
    ItemDraggableBase::Created();
    inputHandler = std::make_shared<InputHandler>();
    // The item's own bounds are listened to in both modes; OnPointerDown turns presses away
    // outside decoration mode.
    ListenTo(areaBoundsCollider->PointerEvents());
    for (const Ref<ClickPointerEvents>& relay : customizationModeClickPointerEvents)
        ListenTo(relay.Get());
    GetDragController()->Initialize(inputHandler, areaBoundsCollider.Get());
    placementController->OnPlacementStarted.Add(this, &ItemHomeArea::OnPlacementStarted);
    placementController->OnPlacementFinished.Add(this, &ItemHomeArea::OnPlaced);
    // Update stays off until a press, or the hold timer would run from time 0 and lift the item
    // unasked.
    SetFrames(false);
}

void ItemHomeArea::Started()
{
    if (IsBeingDestroyed()) // returned to the catalogue at once
        return;
    if (HomeAreaManager* manager = HomeAreaManager::Instance()) {
        manager->AddHomeAreaItemToItemsList(*this);
        EnableCustomizationMode(manager->IsInCustomizationMode());
    }
    // An item that is not being dragged at its start was put there at rest. One already in the
    // hand has come from the catalogue and has no earlier place until its first placement starts.
    hasRested = hasRested || !isDragging;
    // A gliding item gets its obstacles from OnPlaced, once it has arrived.
    if (!isDragging && !placementController->IsGliding())
        SetObstacleColliders();
}

void ItemHomeArea::EnableCustomizationMode(bool enable)
{
    SetClicked(false); // a relay that is switched off never reports the release
    SetActive(customizationModeClickPointerEvents, enable);
    SetActive(playModeClickHandlers, !enable);
    SetActive(customizationModeClickHandlers, enable);
    SetActive(playModeClickPointerEvents, !enable);
}

// Touches

void ItemHomeArea::ListenTo(ClickPointerEvents* relay)
{
    if (!relay)
        return;
    relay->OnPointerDownActions.Add(this, &ItemHomeArea::OnPointerDown);
    relay->OnPointerUpActions.Add(this, &ItemHomeArea::OnPointerUp);
    relay->OnDragActions.Add(this, &ItemHomeArea::OnDrag);
}

// Ties the pressed state to the frame updates, so that the hold timer runs exactly while a press
// is known.
void ItemHomeArea::SetClicked(bool clicked)
{
    isClicked = clicked;
    SetFrames(clicked);
}

void ItemHomeArea::OnPointerDown(const PointerEvent& event)
{
    if (!HomeAreaManager::IsDecorating() || isDragging)
        return;
    SetClicked(true);
    pointerDownTime = engine::Time::Now();
    // The finger is remembered so that OnPointerUp can ignore the release of another one.
    inputHandler->SetTouchId(event);
}

void ItemHomeArea::Update()
{
    // The hold must last longer than the threshold: with 0.5 seconds and a press at 10.0, the item
    // is lifted on the first frame after 10.5. Frames go on during the drag, hence the first test.
    if (isDragging || engine::Time::Now() <= pointerDownTime + GlobalParams::Params().pickupThresholdDuration)
        return;
    EnterDraggingState();
    // Marks a lift without movement. ExitDraggingState asks for this mark to tell a mere hold from
    // a real move.
    GetDragController()->WaitForFinger();
}

void ItemHomeArea::OnDrag(const PointerEvent& event)
{
    if (isDragging)
        return;
    Log::Message("[" + Name() + "] pointer DRAG!", {LogArea::PointerEvents, this});
    // A finger that moves before the hold time is over lifts a pressed item at once. Without a
    // press, as in play mode, the same movement scrolls the scene.
    if (isClicked)
        EnterDraggingState();
    else
        ScrollController::Instance()->StartScrolling(event);
}

void ItemHomeArea::OnPointerUp(const PointerEvent& event)
{
    // The scroll controller hears of every finger, before the check below, because the finger that
    // scrolls need not be the one that pressed the item.
    if (ScrollController* scroll = ScrollController::Instance())
        scroll->OnPointerDisable(event.finger);
    if (!inputHandler->HasSameId(event))
        return;
    SetClicked(false);
    if (!isDragging || !HomeAreaManager::IsDecorating())
        return;
    // A cancelled touch has no final position worth following, so the item is released from where
    // it is.
    if (!event.cancelled)
        CatchUpWithFinger();
    ExitDraggingState();
}

void ItemHomeArea::LetGo()
{
    SetClicked(false);
    ItemDraggableBase::LetGo();
}

// Dragging

void ItemHomeArea::EnterDraggingState()
{
    // Recorded before anything moves the item, so that ExitDraggingState can rely on a value. It
    // does not count as a place of rest: PlaceBeforeDrag also asks for hasRested.
    if (!lastValidPosition)
        UpdateLastValidPosition(GetTransform().Position());
    isDragging = true;
    CurrentStateController = GetDragController();
    ResetObstacleColliders();
    // Ends a glide that is still under way. The last valid position remains the target of that
    // glide, so an item caught in mid-air still has a proper place to return to.
    placementController->StopPlacement(false);
    GetDragController()->StartDragging();
    GetOrderController()->ResetOrder(*this);
    // The touch has become a drag, so play mode clicks that are still pending must not fire on
    // release.
    for (const Ref<ClickHandler>& handler : playModeClickHandlers)
        if (handler)
            handler->CancelClickActions();
    ScrollController::Instance()->StopScrolling(false);
    ScrollController::Instance()->CancelScrollingTween();
}

void ItemHomeArea::StopDragging()
{
    isDragging = false;
    GetDragController()->StopDragging();
    CurrentStateController = nullptr;
    GetOrderController()->ResetOrder(*this);
}

void ItemHomeArea::ExitDraggingState()
{
    // Asked before StopDragging, while the drag controller still holds the state of this drag.
    const bool hasStayed = GetDragController()->IsWaitingForFinger();
    StopDragging();
    if (!IsOn()) // the trash has just taken it
        return;
    if (!hasStayed)
        return placementController->PlaceToAvailablePosition();
    // An item that was only held has not moved, so it leaves no undo step and goes back to its
    // exact place instead of searching for a new one.
    if (ItemActionUndoController* undo = ItemActionUndoController::Instance())
        undo->ForgetLastPlacement(*this);
    placementController->PlaceAt(lastValidPosition->position.XY());
}

void ItemHomeArea::CancelDraggingState()
{
    // The last valid position is left alone, so the item can still be sent back there afterwards.
    StopDragging();
    placementController->StopPlacement(false);
}

// Resting

void ItemHomeArea::FindNewPlacementAtCameraCenter(engine::Vec3 offset)
{
    // Only x follows the camera; the height is the offset's own. A camera at x 5 and an offset of
    // (1, 2) give (6, 2).
    const float cameraX = engine::Camera::Main()->GetTransform().Position().x;
    placementController->PlaceToAvailablePositionAt({cameraX + offset.x, offset.y});
}

void ItemHomeArea::ReturnTo(engine::Vec2 place)
{
    placementController->PlaceAt(place);
    placementController->LetViewFollow(place);
}

engine::Vec2 ItemHomeArea::FindAvailablePlacementPos() const { return placementController->GetAvailablePlacementPos(); }

/// A save during the glide must not leave the item in mid-air.
void ItemHomeArea::OnPlacementStarted(engine::Vec2 target)
{
    // Set as soon as the glide starts, so that an item lifted again on its way already has a place
    // before the drag, namely the target. Depth is taken from the current position, as the target
    // has none.
    hasRested = true;
    UpdateLastValidPosition({target, GetTransform().Position().z});
}

std::optional<engine::Vec2> ItemHomeArea::PlaceBeforeDrag() const
{
    return hasRested && lastValidPosition ? std::optional(lastValidPosition->position.XY()) : std::nullopt;
}

void ItemHomeArea::OnPlaced()
{
    // Replaces the target noted at the start of the glide with the position really reached.
    UpdateLastValidPosition(GetTransform().Position());
    SetObstacleColliders();
    if (HomeAreaManager* manager = HomeAreaManager::Instance())
        manager->UpdateHiddenFurniture();
}

void ItemHomeArea::UpdateLastValidPosition(engine::Vec3 position)
{
    lastValidPosition.emplace(GetTransform(), GetParentContainer());
    // The record is built from the transform, which has not reached the target when a glide
    // begins, so the position is overwritten. The savable component gets the same value to keep
    // both in agreement.
    lastValidPosition->position = position;
    savableComponent->UpdateLastValidPosition(position);
}

void ItemHomeArea::SetObstacleColliders()
{
    auto* obstacles = GetActionOfType<ActionObstacleController>();
    if (!obstacles)
        return;
    // Starts from lowered obstacles, so that an item moved away from the wall does not keep its
    // raised ones.
    obstacles->ResetObstacleCollider();
    const float groundHeight = GroundHeightManager::Instance()->GetHeightAtPos(GetTransform().Position().x);
    const float reach = BOUNDS_COLLIDERS_HEIGHT_MULTIPLIER * areaBoundsCollider->GetSize(true).y;
    // Bounds 2 high give a reach of 1.2. An item resting at y 1 therefore raises its obstacles
    // where the ground height is below 2.2, and leaves them low where it is 2.2 or more.
    if (groundHeight < FindAvailablePlacementPos().y + reach) {
        obstacles->RaiseObstacleCollider(ActionObstacleController::OBSTACLE_MAX_HEIGHT);
        obstacles->RaiseHomeAreaObstacleCollider(ActionObstacleController::OBSTACLE_MAX_HEIGHT);
    }
}

void ItemHomeArea::ResetObstacleColliders()
{
    if (auto* obstacles = GetActionOfType<ActionObstacleController>())
        obstacles->ResetObstacleCollider();
}

// Coming and going

void ItemHomeArea::UpdateSavableComponent(const std::string& path)
{
    savableComponent->SetPrefabPath(path);
    // A record that could not be loaded stays on disk, and must not be overwritten.
    const auto isTaken = [scene = GetScene().Name()](const std::string& id) {
        // Both kinds of record are checked, since an ID may belong to a container or to a plain
        // item. Only records of this scene count.
        return DataManager::HasData<SavableStaticContainerData>(id, scene) ||
               DataManager::HasData<SavableStaticItemData>(id, scene);
    };
    do
        savableStaticItem->SetRandomItemID();
    while (isTaken(savableStaticItem->OriginalID()));
    // Joins the list last, when path and ID are both settled, so that no save can meet a
    // half-prepared item.
    SavableItemsManager::Instance()->AddSavableStaticItemToSavableList(savableStaticItem.Get());
}

void ItemHomeArea::DiscardItem()
{
    // The selection is dropped first, while the item is still part of the home. The two calls
    // after DestroyItem still use this object, so it has to outlive that call.
    ItemsSelectionController::Instance()->TryToDeselectCurrentItem();
    DestroyItem(false, true);
    ResetObstacleColliders();
    DropStackedItems();
}

// Both arguments are ignored: the base always receives false and true. Finding new places for
// stacked items is left to DiscardItem.
void ItemHomeArea::DestroyItem(bool /*findNewChildPlacement*/, bool /*saveToPersistentData*/)
{
    if (HomeAreaManager* manager = HomeAreaManager::Instance())
        manager->RemoveItemFromItemsList(*this);
    LeaveOutOfSaves();
    placementController->StopPlacement(true);
    ItemDraggableBase::DestroyItem(false, true);
}

void ItemHomeArea::LeaveOutOfSaves()
{
    // Taken off the list before the record is deleted, or the next save would write it again. The
    // saver may be gone already, and the record is still dealt with.
    if (SavableItemsManager* saver = SavableItemsManager::Instance())
        saver->RemoveSavableStaticItemFromSavableList(savableStaticItem.Get());
    // Without an ID there has never been a record to delete.
    if (!savableStaticItem->HasItemID())
        return;
    const SaveWithNext waiting; // until then its record is all that lists what lay on it
    // The type has to match the one the record was written with, as containers and plain items
    // have separate kinds of record.
    if (savableStaticItem->As<SavableStaticContainer>())
        DataManager::DeleteDataFile<SavableStaticContainerData>(savableStaticItem->OriginalID(), GetScene().Name());
    else
        DataManager::DeleteDataFile<SavableStaticItemData>(savableStaticItem->OriginalID(), GetScene().Name());
}

} // namespace VidorudIvode::HomeCustomization
