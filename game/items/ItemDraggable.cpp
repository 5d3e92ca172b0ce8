/*
 * Turns pointer events on an item into either a click or a drag, and carries the item in and out
 * of the dragging state. Relays report press, move and release; a press becomes a drag when the
 * finger moves or stays down long enough, and a click when it is released early. Entering the drag
 * cancels click actions and resets the item; leaving it hands the item to the interactions
 * controller for placement. isClicked and isDragging hold the progress between events.
 */
#include "game/items/ItemDraggable.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "game/core/log/Log.h"
#include "game/home/editor/ItemsSelectionController.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/GlobalParams.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/colliders/GroundCollider.h"
#include "game/items/drag/InputHandler.h"
#include "game/items/drag/ScrollController.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/PlacementCurves.h"
#include "game/placement/PlacementReactionData.h"

#include <algorithm>
#include <cmath>

using engine::Ref;

namespace VidorudIvode {

void ItemDraggable::Fields(engine::FieldVisitor& f)
{
    ItemDraggableBase::Fields(f);
    f("placementSpeedMult", placementSpeedMult);
    f("placementAccelerateMult", placementAccelerateMult);
    f("CustomHandPlacementOffset", customHandPlacementOffset);
    f("HandPlacementPivot", handPlacementPivot);
    f("visualContainer", visualContainer);
    f("boundsCollider", boundsCollider);
    f("groundCollider", groundCollider);
    f("clickActionsStartType", clickActionsStartType);
    f("interactionsController", interactionsController);
    f("CanBeSavedInStorage", canBeSavedInStorage);
    f("clickHandlers", clickHandlers);
    f("clickActions", clickActions);
    f("clickPointerEvents", clickPointerEvents);
    f("OnClick", OnClick);
}

void ItemDraggable::Validate()
{
    ItemDraggableBase::Validate();
    // The lists are rebuilt each time, while references that are already set are kept.
    // CheckClickWiring comes last because it reads the lists filled here.
    clickHandlers = AutoSerializerItems::GetAllComponents<ClickHandler>(GetObject());
    clickActions = AutoSerializerItems::GetAllComponents<ClickActionBase>(GetObject());
    clickPointerEvents = AutoSerializerItems::GetAllComponents<ClickPointerEvents>(GetObject());
    if (!boundsCollider)
        boundsCollider = AutoSerializerItems::FindInItem<BoundsCollider>(*this);
    if (!groundCollider)
        groundCollider = AutoSerializerItems::FindInItem<GroundCollider>(*this);
    if (!interactionsController)
        interactionsController = Get<InteractionsController>();
    CheckClickWiring();
}

void ItemDraggable::CheckClickWiring() const
{
    const auto isHandled = [this](const Ref<ClickActionBase>& action) {
        return std::ranges::any_of(clickHandlers, [&](const Ref<ClickHandler>& handler) {
            return std::ranges::find(handler->ClickActions(), action) != handler->ClickActions().end();
        });
    };
    // With AutoInvoke, RunClickActions starts the actions itself, so a handler that lists actions
    // is reported. In the other mode handlers are the way to reach an action, so each action must
    // be listed by at least one of them.
    if (clickActionsStartType == ClickActionsStartType::AutoInvoke) {
        for (const Ref<ClickHandler>& handler : clickHandlers)
            if (!handler->ClickActions().empty())
                engine::LogError("{} shouldn't use 'ClickHandler', as click actions are auto started", Name());
    } else {
        for (const Ref<ClickActionBase>& action : clickActions)
            if (!isHandled(action))
                engine::LogError("{} is missing 'ClickHandler' for {}", Name(), action->Name());
    }
}

void ItemDraggable::Created()
{
    ItemDraggableBase::Created();
    inputHandler = std::make_shared<InputHandler>();
    // A relay that ignores auto dragging stays unconnected, so presses on it neither pick the item
    // up nor reach RunClickActions from here.
    for (const Ref<ClickPointerEvents>& relay : clickPointerEvents)
        if (relay && !relay->IgnoreAutoDragging()) {
            relay->OnPointerDownActions.Add(this, &ItemDraggable::OnPointerDown);
            relay->OnPointerUpActions.Add(this, &ItemDraggable::OnPointerUp);
            relay->OnDragActions.Add(this, &ItemDraggable::OnDrag);
        }
    OnItemPlaced.Add(this, &ItemDraggable::OnPlaced);
    SetFrames(false);
}

// Touch input

/// Rounded to milliseconds, so that twelve frames are exactly 0.2 s.
float ItemDraggable::PressDuration() const
{
    return static_cast<float>(std::round((engine::Time::Now() - pointerDownTime) * 1000) / 1000);
}

void ItemDraggable::OnPointerDown(const PointerEvent& event)
{
    isClicked = true;
    pointerDownTime = engine::Time::Now();
    // The latest finger to press becomes the one that counts, and OnPointerUp ignores the release
    // of an earlier one.
    inputHandler->SetTouchId(event);
    SetFrames(true);
}

void ItemDraggable::ResetPointerDownParams()
{
    isClicked = false;
    SetFrames(false);
}

void ItemDraggable::LetGo()
{
    ItemDraggableBase::LetGo();
    ResetPointerDownParams();
}

void ItemDraggable::Update()
{
    if (boundsCollider && !boundsCollider->GetObject().IsActive())
        return LetGo(); // its pointer up would never arrive
    // Both this test and the one for clicks are strict. With a threshold of 0.2, a release at
    // 0.199 s is a click and 0.201 s picks the item up, while a release at exactly 0.2 s does
    // neither.
    if (isClicked && !isDragging && !DraggingDisabled() &&
        PressDuration() > GlobalParams::Params().pickupThresholdDuration)
        EnterDraggingState();
}

void ItemDraggable::OnDrag(const PointerEvent& event)
{
    if (isDragging || DraggingDisabled())
        return;
    Log::Message("[" + Name() + "] pointer DRAG!", {LogArea::PointerEvents, this});
    // Movement picks the item up without waiting for the threshold. Without a press in progress,
    // the movement scrolls the view instead.
    if (isClicked)
        EnterDraggingState();
    else if (ScrollController* scroll = ScrollController::Instance())
        scroll->StartScrolling(event);
}

void ItemDraggable::OnPointerUp(const PointerEvent& event)
{
    // Comes before the finger check, so the scroll controller hears of each finger that is lifted,
    // including one this item no longer follows.
    if (ScrollController* scroll = ScrollController::Instance())
        scroll->OnPointerDisable(event.finger);
    if (!inputHandler->HasSameId(event))
        return; // another finger has taken over
    // Read before the reset below clears it. The press time is not cleared, so PressDuration still
    // works afterwards.
    const bool wasClicked = isClicked;
    ResetPointerDownParams();
    if (isDragging) {
        // A cancelled touch skips the last move to the finger, but the drag still ends in the
        // normal way.
        if (!event.cancelled)
            CatchUpWithFinger();
        if (isDragging) // else what it met there has used it up
            ExitDraggingState();
    } else if (wasClicked && !event.cancelled && PressDuration() < GlobalParams::Params().pickupThresholdDuration) {
        RunClickActions();
    }
}

void ItemDraggable::RunClickActions()
{
    if (clickActionsStartType == ClickActionsStartType::AutoInvoke)
        for (const Ref<ClickActionBase>& action : clickActions)
            if (action)
                action->HandleClick();
    // Raised in both modes, also when the item has no click actions.
    OnClick();
}

void ItemDraggable::CancelClickActions()
{
    if (clickActionsStartType == ClickActionsStartType::AutoInvoke) {
        for (const Ref<ClickActionBase>& action : clickActions)
            if (action)
                action->CancelClick();
    } else {
        // Mirrors RunClickActions: outside AutoInvoke the handlers own the running click actions,
        // so the cancellation goes through them.
        for (const Ref<ClickHandler>& handler : clickHandlers)
            if (handler)
                handler->CancelClickActions();
    }
}

void ItemDraggable::DisableClicks()
{
    ItemDraggableBase::DisableClicks();
    for (const Ref<ClickPointerEvents>& relay : clickPointerEvents)
        if (relay)
            relay->BlockPointerEvents = true;
}

void ItemDraggable::EnableClicks()
{
    ItemDraggableBase::EnableClicks();
    // UpdateDisableState calls this on each update that leaves clicks enabled, not just on a
    // change, so the override must tolerate repeated calls.
    for (const Ref<ClickPointerEvents>& relay : clickPointerEvents)
        if (relay)
            relay->BlockPointerEvents = false;
}

// Dragging

void ItemDraggable::EnterDraggingState()
{
    // An item that has not been placed yet has no spot to return to. Its present one is recorded
    // now, before the drag moves it.
    if (!lastValidPosition)
        UpdateLastValidPosition();
    // Speed and curve set for an earlier placement must not carry over to the drop that ends this
    // drag.
    NextPlacementSpeedOverride = 0;
    NextPlacementCurveOverride = nullptr;
    isDragging = true;
    CurrentStateController = GetDragController();
    CancelClickActions();
    // Must come before the reset and the start of the drag, while the item is still as it was
    // before the pick-up.
    interactionsController->NotePlaceBeforeDrag();
    PrepareForNextState();
    GetOrderController()->PrepareForPickup(*this);
    GetDragController()->StartDragging();
    interactionsController->OnDragStart();
    if (auto* selection = HomeCustomization::ItemsSelectionController::Instance())
        selection->FoldSidebarUntilDropped(*this);
    if (ScrollController* scroll = ScrollController::Instance())
        scroll->StopScrolling(false);
}

void ItemDraggable::ExitDraggingState()
{
    isDragging = false;
    GetDragController()->StopDragging();
    // An active item outside a container goes on to its drop. An inactive one only has its
    // interactions stopped, and one already in a container needs neither.
    if (IsOn() && !IsInsideContainer()) // a save may have put it back already
        interactionsController->OnDragFinish();
    else if (!IsInsideContainer())
        interactionsController->StopActiveInteractions();
    // Cleared last, so code that runs during the drop can still see the controller.
    CurrentStateController = nullptr;
}

void ItemDraggable::PrepareForNextState()
{
    ResetScale();
    ResetRotation();
    // Drops the disablers of all objects at once, which also reactivates the object. An object
    // that later removes its own disable state finds no entry, and the state is simply computed
    // again.
    ClearDisableStates();
    priorityOverOverlaps.clear();
}

} // namespace VidorudIvode
