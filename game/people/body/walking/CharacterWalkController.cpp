/*
 * Switches a dragged avatar between walking and hanging. A drag start, of the avatar or of an item
 * it follows, turns on the body, the frame updates and a repeated ground check; the drag end turns
 * them off again. In between, the trigger callbacks collect obstacles and walkable objects, and
 * LateUpdate weighs them with the height of the feet and the last ground check to settle the
 * state. SetState does the work of each change, such as starting the steps or the idle. Lifting
 * takes effect at once, while landing after a block has to wait a moment.
 */
#include "game/people/body/walking/CharacterWalkController.h"

#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Layers.h"
#include "engine/time/Time.h"
#include "game/core/log/Log.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/colliders/GroundCollider.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/items/looks/OrderController.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/floor/GridGround.h"
#include "game/placement/floor/GroundHeightManager.h"
#include "game/scenes/SceneNamesExtensions.h"

#include <algorithm>

using engine::Collider;
using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float kGroundCheckSeconds = 0.1f;
constexpr float AVATAR_SELECTION_BOTTOM_Y = -15;
// Without these, an avatar that is carried along an edge would flash behind its neighbours and back.
constexpr float kStepHeight = 1;        // feet this far above the floor still walk
constexpr double kSecondsToLand = 0.25; // over free floor, before a lifted avatar walks again

bool IsOnLayer(const Collider& collider, std::string_view layer)
{
    return collider.GetObject().Layer() == engine::Layers::Index(layer);
}
bool BlocksScroll(const Collider& collider) { return collider.GetObject().Tag() == "BlockScroll"; }

} // namespace

void CharacterWalkController::Fields(engine::FieldVisitor& f)
{
    f("rb", rb);
    f("dragController", dragController);
    f("animationController", animationController);
    f("groundCollider", groundCollider);
    f("boxCollider", boxCollider);
    f("headBoundsCollider", headBoundsCollider);
    f("orderController", orderController);
    f("walkCycles", walkCycles);
    f("savableAvatar", savableAvatar);
    f("interactionsController", interactionsController);
    speedMeter.Fields(f);
    f("OverrideAudioClip", OverrideAudioClip);
    f.Shown("state", state);
    f.Shown("cycleIndex", cycleIndex);
    f.Shown("animationTimeScale", animationTimeScale);
}

void CharacterWalkController::Validate()
{
    if (!rb)
        rb = Get<engine::Body>();
    if (!boxCollider)
        boxCollider = Get<engine::BoxCollider>();
    // headBoundsCollider is not looked up here, yet each drag start reads it, so it has to be
    // assigned.
    AutoSerializerItems::Fill(*this, dragController, animationController, groundCollider, orderController,
                              savableAvatar, interactionsController);
}

void CharacterWalkController::Created()
{
    // The simulated body doubles as the sign of a running drag, which LateUpdate, UpdateOrder and
    // PlayNextAnimation test.
    rb->SetSimulated(false);
    SetFrames(false);
    Follow(*dragController); // before the drag clips subscribe, which ask IsOnGround
    AttachmentsHandler& outfit = animationController->Outfit();
    outfit.OnItemAdded.Add(this, [this](ItemBaseSO& item, bool) { OnWornItemChanged(item, true); });
    outfit.OnItemRemoved.Add(this, [this](ItemBaseSO& item) { OnWornItemChanged(item, false); });
}

void CharacterWalkController::Started()
{
    if (savableAvatar->GetAvatarAgeCategory() != AvatarAgeCategory::Baby)
        return;
    // Takes back what Created subscribed, so neither its own drag nor a change of clothes starts
    // the walk of a baby.
    StopFollowing(*dragController);
    animationController->Outfit().OnItemAdded.RemoveAll(this);
    animationController->Outfit().OnItemRemoved.RemoveAll(this);
    SetEnabled(false);
}

void CharacterWalkController::SwitchedOff() { groundCheckCoroutine = 0; }

void CharacterWalkController::Follow(DragController& mover)
{
    // Keeps one subscription per mover when it is followed twice; two would run each handler
    // twice.
    StopFollowing(mover);
    mover.OnDraggingStarted.Add(this, &CharacterWalkController::OnDraggingStarted);
    mover.OnDraggingStopped.Add(this, &CharacterWalkController::OnDraggingEnded);
}

void CharacterWalkController::StopFollowing(DragController& mover)
{
    mover.OnDraggingStarted.RemoveAll(this);
    mover.OnDraggingStopped.RemoveAll(this);
}

void CharacterWalkController::OnDraggingStarted()
{
    SetState(State::Idle);
    rb->SetSimulated(true);
    const engine::Rect head = headBoundsCollider->Bounds();
    // Kept in local space, so CanWalkPast can place the chin wherever the drag has taken the
    // avatar.
    headBoundsMinLocalY = savableAvatar->GetTransform().ToLocal(Vec2{head.Center().x, head.min.y}).y;
    // A followed item can report a start during a running drag, and a second check loop must not
    // join the first.
    StopRoutine(groundCheckCoroutine);
    groundCheckCoroutine = IsOn() ? StartRoutine(CheckGround()) : 0;
    SetFrames(true); // joins the end of the frame's list, after all that moves the avatar
}

void CharacterWalkController::OnDraggingEnded()
{
    // Goes off before UpdateOrder, which would otherwise keep the dragging order over a receiver.
    // A step still playing runs to its end, and PlayNextAnimation then finds the body off and
    // plays the idle.
    rb->SetSimulated(false);
    SetFrames(false);
    SetState(State::Idle);
    UpdateOrder();
    ResetWalkSpeed();
    StopRoutine(std::exchange(groundCheckCoroutine, 0));
}

void CharacterWalkController::SetState(State to)
{
    // Repeats end here, so LateUpdate can ask for the same state every frame without restarting
    // the clips.
    if (std::exchange(state, to) == to)
        return;
    if (to != State::Dragging)
        isOverObstacle = false;
    if (to == State::Walking) {
        // PlayNextAnimation adds 1 before use, so the walk opens with clip 0.
        stepIndex = -1;
        PlayNextAnimation();
    } else if (to == State::Dragging) {
        ResetWalkSpeed();
        if (!orderController->CurrentContainer()) // on a trolley, the trolley is ordered
            orderController->SetSortingOrder(OrderController::DRAGGING_SORTING_ORDER);
        // Otherwise the end of the old step would call PlayNextAnimation and disturb the idle.
        ForgetStep();
        animationController->PlayIdleAnimation(false);
    }
}

void CharacterWalkController::LateUpdate()
{
    if (!rb->IsSimulated())
        return;
    if (IsLifted())
        return SetState(State::Dragging);
    if (ValidateState())
        return;
    if (isOverObstacle)
        return SetState(State::Dragging);
    if (state == State::Walking)
        UpdateOrder();
    SetState(State::Walking);
    UpdateSpeed();
    if (cycleIndex == 0) // too slow for steps: the next frame starts walking, and so chooses a cycle, again
        SetState(State::Idle);
}

// Walkable ground

Vec2 CharacterWalkController::FeetPosition() const { return groundCollider->GetTransform().Position().XY(); }

/// The feet, or the floor below them when they are held up to a step above it.
Vec2 CharacterWalkController::FloorPosition() const
{
    const GridGround* grid = walkableAreaObjectsInTrigger.empty() ? GridGround::Instance() : nullptr;
    const Vec2 feet = FeetPosition();
    // The minimum never raises the feet: held at 2.4 over a floor at 2 they give 2, and a
    // placement at 2.5 for feet at 2 still gives 2.
    return grid ? Vec2{feet.x, std::min(feet.y, grid->FindPlacement(feet, boxCollider->Size().x).y)} : feet;
}

void CharacterWalkController::UpdateOrder()
{
    orderController->SetCorrectOrder(FloorPosition());
    if (isOverReceiver && rb->IsSimulated() && !orderController->CurrentContainer())
        orderController->SetSortingOrder(OrderController::DRAGGING_SORTING_ORDER);
}

engine::Routine CharacterWalkController::CheckGround()
{
    for (;;) {
        const Vec2 feet = FeetPosition(), step{0, state == State::Dragging ? 0 : kStepHeight};
        const float width = boxCollider->Size().x;
        const GridGround* grid = GridGround::Instance();
        // A walking avatar gets a second try one unit lower: feet at 5 pass if either 5 or 4 is a
        // valid place. For a lifted one the step is 0, so both tries are the same and the feet
        // must reach the floor itself.
        isOnGround = !grid || grid->CanPlaceAt(feet, width) || grid->CanPlaceAt(feet - step, width);
        isOverReceiver = dragController->IsDragging() && interactionsController->HasReceiver();
        co_await engine::Seconds(kGroundCheckSeconds);
    }
}

bool CharacterWalkController::IsLifted() const
{
    // Outside home scenes, touching a walkable object outweighs both height tests below.
    if (!walkableAreaObjectsInTrigger.empty() && !SceneNamesExtensions::IsHomeAreaScene(GetScene().Name()))
        return false;
    const Vec2 feet = FeetPosition();
    const GroundHeightManager* ground = GroundHeightManager::Instance();
    const float step = state == State::Dragging ? 0 : kStepHeight;
    return (ground && ground->IsAboveGround(feet - Vec2{0, step})) ||
           (SelectionBarController::IsAvatarSelectionActive() && feet.y < AVATAR_SELECTION_BOTTOM_Y);
}

/// The avatar is behind the obstacle, and its head shows above it, or it has only brushed its front.
bool CharacterWalkController::CanWalkPast(const Collider& obstacle) const
{
    const engine::Rect bounds = obstacle.Bounds();
    // With feet at 0, an obstacle whose bottom edge is at -0.5 is passed in front, since -0.5 >
    // -1; one at -2 goes on to the test below.
    if (state == State::Walking && bounds.min.y > FeetPosition().y - kStepHeight)
        return true;
    const float chinY = savableAvatar->GetTransform().ToWorld({0, headBoundsMinLocalY}).y;
    // Feet at 1.5 and a chin at 4 pass an obstacle that reaches from 0 to 2: its top is below the
    // chin and its centre, 1, is below the feet.
    return !BlocksScroll(obstacle) && chinY > bounds.max.y && bounds.Center().y < FeetPosition().y;
}

/// True when the state is settled for this frame.
bool CharacterWalkController::ValidateState()
{
    const bool isBlocked = std::ranges::any_of(
        objectsInTrigger, [this](const Ref<Collider>& obstacle) { return obstacle && !CanWalkPast(*obstacle); });
    // A walkable object outvotes both the grid and the obstacles.
    const bool canStand = !walkableAreaObjectsInTrigger.empty() || (isOnGround && !isBlocked);
    if (!canStand) {
        isOverObstacle = true;
        lastBlockedTime = engine::Time::Now();
    }
    // Nothing to change; LateUpdate then goes on and keeps a blocked avatar lifted through
    // isOverObstacle.
    if (canStand == IsOnGround())
        return false;
    // Last blocked at 10.0, the avatar hangs until 10.25; returning true keeps LateUpdate from
    // making it walk before that.
    if (canStand && engine::Time::Now() - lastBlockedTime < kSecondsToLand)
        return true;
    SetState(canStand ? State::Walking : State::Dragging);
    return true;
}

void CharacterWalkController::TriggerEnter(Collider& other)
{
    if (IsOnLayer(other, "WalkableArea") && !other.Get<GridGround>()) { // on the floor itself, its grid decides
        walkableAreaObjectsInTrigger.emplace_back(other);
    } else if (IsOnLayer(other, "Obstacle") || BlocksScroll(other)) {
        // Listed even when it can be walked past now, because ValidateState judges it again as the
        // avatar moves.
        objectsInTrigger.emplace_back(other);
        if (!IsOn() || !walkableAreaObjectsInTrigger.empty() || CanWalkPast(other))
            return;
        isOverObstacle = true;
        Log::MessageFormat(LogArea::WalkAnimations, "Is over obstacle: {0} {1}", true, other.Name());
        SetState(State::Dragging);
    }
}

/// Leaving the last obstacle takes effect in LateUpdate, which also knows whether there is floor below.
void CharacterWalkController::TriggerExit(Collider& other)
{
    std::erase(walkableAreaObjectsInTrigger, &other);
    std::erase(objectsInTrigger, &other);
}

} // namespace VidorudIvode
