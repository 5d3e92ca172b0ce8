/*
 * Moves a ball through the air and keeps it drawn in front until it lands. ShootBallToTheRim
 * tweens it along an arc to the rim and then hands it to FallToGround, which a dunk calls
 * directly. That finds a placement below and passes on to KeepInFront, whose routine waits for the
 * landing, corrects the order and runs the callback.
 */
#include "game/people/throws/Flight.h"

#include "engine/skeleton/Affine2.h"
#include "engine/time/Tween.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/looks/OrderController.h"
#include "game/people/throws/BasketballRims.h"
#include "game/placement/LettingGo.h"
#include "game/sound/Sounds.h"

using engine::Ref;
using engine::Tween;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float kSpinDegrees = -720;

// The parameters are values because the coroutine outlives the call that starts it; references
// could dangle.
engine::Routine AwaitLanding(Ref<ItemDraggable> item, std::function<void()> onLanded)
{
    // Ends on landing, when the target is cleared, or when the item is picked up in mid-fall. The
    // callback runs in both cases, so a raised rim is lowered again even if the ball is caught.
    co_await engine::Until([item] { return !item->PlacementTargetPos || item->IsDragging(); });
    if (!item->IsDragging())
        item->GetOrderController()->SetCorrectOrder(item->GetTransform().Position().XY());
    if (onLanded)
        onLanded();
}

void BringToFront(ItemDraggable& item)
{
    item.GetOrderController()->OverrideOrder(item.GetTransform().Position().z, Flight::kSortingOrder);
}

/// A Catmull-Rom segment. Its outer points lie far below the ends, which bends it upwards.
Vec2 ArcPoint(Vec2 p1, Vec2 p2, float t)
{
    const Vec2 below{0, -2 * (p2 - p1).Length()};
    const Vec2 p0 = p1 + below, p3 = p2 + below;
    // Gives p1 at t 0 and p2 at t 1. From {0, 0} to {4, 0} the outer points lie 8 below, and the
    // curve passes {2, 1} halfway: it rises by a quarter of the distance.
    return (p1 * 2 + (p2 - p0) * t + (p0 * 2 - p1 * 5 + p2 * 4 - p3) * t * t +
            (p1 * 3 - p0 - p2 * 3 + p3) * t * t * t) /
           2;
}

} // namespace

void Flight::KeepInFront(ItemDraggable& item, std::function<void()> onLanded)
{
    if (!item.IsInsideContainer()) // otherwise the container has set its order
        BringToFront(item);
    item.StartRoutine(AwaitLanding(item, std::move(onLanded)));
}

void Flight::FallToGround(ItemDraggable& ball, Vec2 fallPosition, std::function<void()> onLanded)
{
    ball.ResetRotation();
    const LettingGo toCatcher(ball);
    ball.FindPlacementAtTargetPos(ball.GetTransform().Position().XY(), fallPosition);
    KeepInFront(ball, std::move(onLanded));
}

void Flight::ShootBallToTheRim(ItemDraggable& ball, BasketballRimController& target, float speed)
{
    // The callbacks test this reference, as the rim may go while the ball is in the air.
    const Ref<BasketballRimController> rim = target;
    const Vec2 start = ball.GetTransform().Position().XY(), end = rim->RimPosition();
    // Drawn once and kept, because each call gives another random point and the fall must end
    // where the save target says.
    const Vec2 fallPosition = rim->PlacementPosition();
    // A speed of 0 or less asks for the usual placing speed, adjusted by the ball.
    if (speed <= 0)
        speed = GlobalParams::Params().placeSpeed * ball.PlacementSpeedMult();
    // Measured along the straight line, not the arc: 6 units at speed 12 take 0.5 s, and the rim's
    // front is raised after 0.25 s.
    const float seconds = (end - start).Length() / speed;

    BringToFront(ball);
    ball.AddDisableState(ItemDisableType::DisableBoth, ball); // it cannot be picked up during this flight
    ball.PlacementTargetPos = fallPosition;                   // where a save in mid-flight puts it
    Tween::Call(ball, seconds / 2, [rim] {
        if (rim)
            rim->BringLayerToTop(kSortingOrder);
    });
    Tween::Scale(ball, {1, 1, 1}, seconds);
    const Vec2 toCentre{0, ball.GetBoundsCollider()->GetHalfHeight(true)};
    const auto fly = [&ball, start, end, toCentre](float t) {
        engine::Transform& transform = ball.GetTransform();
        const Vec2 turned = engine::Affine2::From({}, kSpinDegrees * t, {1, 1}).Point(toCentre); // about its centre
        transform.SetAngles({0, 0, kSpinDegrees * t});
        // The centre follows the arc, and the position is worked back from it. At t 0 the two
        // offsets cancel, so the ball leaves from start without a jump; at t 1 it has made two
        // full turns and is upright, with its centre at the rim.
        transform.SetPosition({ArcPoint(start + toCentre, end, t) - turned, transform.Position().z});
    };
    Tween::Value(ball, 0.0f, 1.0f, seconds, fly).OnComplete([&ball, rim, fallPosition] {
        SoundSystem::PlayAt(SoundSystem::AudioClipName::SFX_BasketballNet, ball);
        // The flight's own target and disable state end before the fall begins, as FallToGround
        // looks for a placement itself and its routine watches the same target. The removal names
        // the same type and source as the state added above.
        ball.PlacementTargetPos.reset();
        ball.RemoveDisableState(ItemDisableType::DisableBoth, ball);
        FallToGround(ball, fallPosition, [rim] {
            if (rim)
                rim->ResetLayerOrder();
        });
    });
}

} // namespace VidorudIvode
