/*
 * Sends avatars down a slide one at a time. Placing an avatar in the container queues it, and
 * Update takes the next one when nobody is sliding. TryStart prepares the curves and plays the
 * slide animation, whose events move the state from Idle through Jumping and Sliding to
 * JumpingEnd, while Fly moves the avatar along the curve of that state. Land takes the avatar out
 * of the container, and FinishTurn ends the turn whether the animation completed, was interrupted
 * or never started.
 */
#include "game/locations/park/SlideController.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/Time.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/OrderController.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/events/AnimationEvents.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/placement/containers/ItemsContainer.h"

#include <optional>
#include <utility>

using engine::Ref;
using engine::TrackEntry;
using engine::Vec2;
using engine::Vec3;

namespace VidorudIvode {

namespace {

// Has no data: its lifetime is what counts. The callbacks of one turn are bound to it, so a late
// one cannot act on the next avatar.
struct Turn final : engine::Referable {};

// Evaluates the curve by repeated interpolation between neighbours (de Casteljau), which handles 3
// and 4 control points alike. Any other number gives nullopt.
std::optional<Vec3> BezierPoint(const std::vector<Ref<engine::Object>>& controls, float u)
{
    if (controls.size() != 3 && controls.size() != 4)
        return std::nullopt;
    std::vector<Vec3> points;
    for (const Ref<engine::Object>& control : controls)
        points.push_back(control->GetTransform().Position());
    // Each pass leaves one point fewer. Working upwards in place is fine because points[i + 1]
    // still holds its old value when read. With x values 0, 4, 4 and u = 0.5, the passes give 2, 4
    // and then 3.
    for (; points.size() > 1; points.pop_back())
        for (size_t i = 0; i + 1 < points.size(); ++i)
            points[i] = Lerp(points[i], points[i + 1], u);
    return points.front();
}

} // namespace

void SlideController::Fields(engine::FieldVisitor& f)
{
    f("slidePoints", slidePoints);
    f("jumpPoints", jumpPoints);
    f("jumpEndPoints", jumpEndPoints);
    f("itemsContainer", itemsContainer);
    f("timeEasingCurve", timeEasingCurve);
    f("slideAnimationData", slideAnimationData);
    f("slideDirectionLeft", slideDirectionLeft);
    f("landAreaStart", landAreaStart);
    f("landAreaEnd", landAreaEnd);
    f.Shown("state", state);
}

void SlideController::Created()
{
    itemsContainer->OnItemPlaced.Add(this, &SlideController::OnItemPlaced);
    itemsContainer->OnItemRemoved.Add(this, &SlideController::OnItemRemoved);
}

/// The next turn begins in Update: a restored avatar has neither its position nor its animations yet.
void SlideController::OnItemPlaced(ItemBase& item)
{
    if (item.IsAvatar())
        avatarsQueue.emplace_back(item);
    SetFrames(true);
}

// Covers both one who still waits in the queue and one whose turn has begun.
void SlideController::OnItemRemoved(ItemBase& item)
{
    std::erase(avatarsQueue, &item);
    // One who is taken away while its pose ends has no slide animation yet whose interruption would free the slide.
    if (currAvatar && currAvatar->GetItemBase() == &item)
        FinishTurn();
}

void SlideController::Update()
{
    TryStart();
    if (state != SlideState::Idle)
        Fly();
    // Checked after TryStart and Fly, so frames go on as long as someone slides or waits.
    SetFrames(currAvatar || !avatarsQueue.empty());
}

// Taking turns

void SlideController::TryStart()
{
    // Goes round again if an entry is gone or has no SavableAvatar, and also if PlaySlideAnimation
    // could not start and has already ended the turn.
    while (!currAvatar && !avatarsQueue.empty()) {
        const Ref<ItemBase> next = avatarsQueue.front();
        avatarsQueue.pop_front();
        currAvatar = next ? next->Get<SavableAvatar>() : nullptr;
        if (!currAvatar)
            continue;
        SetState(SlideState::Idle);
        turn = std::make_unique<Turn>();

        // x and y are drawn separately, so the spot can be anywhere in the rectangle between the
        // corners. Corners (2, 1) and (6, 3) with draws 0.25 and 0.5 give (3, 2).
        const Vec3 from = landAreaStart->GetTransform().Position(), to = landAreaEnd->GetTransform().Position();
        const Vec2 landing{engine::Lerp(from.x, to.x, engine::Random::Number(0, 1)),
                           engine::Lerp(from.y, to.y, engine::Random::Number(0, 1))};
        if (!jumpEndPoints.empty())
            jumpEndPoints.back()->GetTransform().SetPosition(landing);
        // The jump curve has to begin where this avatar was dropped, or it would snap to the place
        // of the one before.
        if (!jumpPoints.empty())
            jumpPoints.front()->GetTransform().SetPosition(next->GetTransform().Position());
        next->Get<FlipOnDragController>()->SetOrientation(!slideDirectionLeft);

        AnimationController& controller = *currAvatar->GetAnimationController();
        controller.TryUnPauseAnimations(); // now, or they would resume in the middle of the slide
        // Bound to the turn: if the avatar is taken away while its pose ends, FinishTurn destroys
        // the turn and the slide animation is not played.
        const engine::Delegate<> play(turn.get(), [this] { PlaySlideAnimation(); });
        if (!controller.TryWaitForPreviousPoseAnimationComplete(*slideAnimationData, play))
            PlaySlideAnimation();
    }
}

void SlideController::PlaySlideAnimation()
{
    // Without a track entry no event would ever end the turn, and the queue behind it would stay
    // blocked.
    const auto entry = currAvatar->GetAnimationController()->PlayAnimation(*slideAnimationData, {.skipEnding = true});
    if (!entry)
        return FinishTurn();
    entry->OnEvent.Add(turn.get(),
                       [this](TrackEntry& played, const std::string& name) { OnAnimationEvent(played, name); });
    // Either ending finishes the turn. The first one destroys it and with it the other callback.
    entry->OnInterrupted.Add(turn.get(), [this](TrackEntry&) { FinishTurn(); });
    entry->OnCompleted.Add(turn.get(), [this](TrackEntry&) { FinishTurn(); });
}

// The jump start event serves two flights: before the slide it begins the jump on, and during
// Sliding it begins the jump off.
void SlideController::OnAnimationEvent(TrackEntry&, const std::string& name)
{
    if (name == AnimationEvents::EVENT_JUMP_START_EVENT)
        SetState(state == SlideState::Sliding ? SlideState::JumpingEnd : SlideState::Jumping);
    else if (name == AnimationEvents::EVENT_SLIDE_START)
        SetState(SlideState::Sliding);
    else if (name == AnimationEvents::EVENT_SLIDE_END)
        Land();
}

void SlideController::FinishTurn()
{
    // Cleared before the item is placed below, so that an OnItemRemoved for this avatar does not
    // finish the turn twice. The state is likewise read before SetState resets it.
    const Ref<SavableAvatar> avatar = std::exchange(currAvatar, nullptr);
    const bool hadLeftPlatform = state != SlideState::Idle;
    turn = nullptr;
    SetState(SlideState::Idle);

    // Another animation has cut the slide short: do not leave the avatar in mid-air.
    auto* item = avatar ? avatar->Get<ItemDraggable>() : nullptr;
    // Still in the container means that Land has not run, so the avatar is placed from where it is
    // towards the landing spot. After Land the other branch applies. An avatar that never left
    // Idle stays as it is.
    if (item && hadLeftPlatform && itemsContainer->ContainsItem(*item) && !jumpEndPoints.empty())
        item->FindPlacementAtTargetPos(item->GetTransform().Position().XY(),
                                       jumpEndPoints.back()->GetTransform().Position().XY());
    else if (item && hadLeftPlatform && !item->IsInsideContainer() && !item->IsDragging())
        item->FindNewPlacement(); // steps aside if somebody else still stands there
}

// The flights

void SlideController::SetState(SlideState to)
{
    state = to;
    elapsedTime = 0;
}

void SlideController::Fly()
{
    using enum SlideState;
    const float duration = state == Jumping ? JUMP_DURATION : state == Sliding ? SLIDE_DURATION : JUMP_END_DURATION;
    // After a flight's time is up the avatar rests at the end of the curve until the next event.
    // Once it is out of the container its position is no longer touched.
    if (!currAvatar || elapsedTime >= duration || !itemsContainer->ContainsItem(*currAvatar->GetItemBase()))
        return;
    elapsedTime += engine::Time::Delta();
    const float share = engine::Clamp01(elapsedTime / duration);
    // Only the way down is eased; both jumps use the plain share of time. Halfway through the
    // duration, a jump is at u = 0.5.
    const std::optional<Vec3> point = state == Sliding
                                          ? BezierPoint(slidePoints, timeEasingCurve.At(share))
                                          : BezierPoint(state == Jumping ? jumpPoints : jumpEndPoints, share);
    if (!point)
        return engine::LogWarning("Assign 3 or 4 points to form the slide curve!");
    currAvatar->GetTransform().SetPosition(*point);
    if (state == JumpingEnd)
        currAvatar->GetItemBase()->GetOrderController()->SetCorrectSortingOrder(point->XY());
}

// Leaves the state at JumpingEnd, from which FinishTurn later sees that the avatar had left the
// platform.
void SlideController::Land()
{
    auto* item = currAvatar ? currAvatar->Get<ItemDraggable>() : nullptr;
    if (!item || jumpEndPoints.empty())
        return;
    itemsContainer->RemoveItemSilently(*item);
    item->GetObject().SetParent(nullptr);
    const Vec3 landing = jumpEndPoints.back()->GetTransform().Position();
    item->GetTransform().SetPosition(landing); // at a low frame rate the jump has not got there
    item->GetOrderController()->SetCorrectOrder(landing.XY());
    item->UpdateLastValidPosition();
}

} // namespace VidorudIvode
