/*
 * Moves an item to its place over several frames and ends the placement.
 * PlaceToAvailablePosCoroutine starts the scaling, flies the item along a curve and calls Land,
 * which notifies the item and its container; then either the bounce tween or Land itself calls
 * FinishPlacement. SwitchedOff cuts this short for the entries in activePlacements. A flight needs
 * its entry there before it starts, since StartScaling and Land look it up with Find.
 */
#include "game/placement/PlacementBase.h"

#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "game/core/MathHelper.h"
#include "game/core/TransformExtensions.h"
#include "game/core/log/Log.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/PlacementCurves.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <cmath>

using engine::Ref;
using engine::Tween;
using engine::Vec2;
using engine::Vec3;

namespace VidorudIvode {

namespace {

constexpr float kArrived = 0.005f; // squared distance

void SetPlace(ItemBase& item, Vec2 place)
{
    const Vec3 before = item.GetTransform().LocalPosition();
    TransformExtensions::SetLocalPosition(item.GetTransform(), {place, before.z}, TransformActionTag::SeekItem);
}

// The share of the way that is covered, from 0 to 1. With no way to go it is 0, which avoids a
// division by zero.
float Way(float from, float to, float at) { return from == to ? 0 : engine::Clamp01((at - from) / (to - from)); }

} // namespace

const PlacementCurveSO* PlacementBase::CurveFor(const ItemDraggable& item) const
{
    if (item.NextPlacementCurveOverride)
        return item.NextPlacementCurveOverride.Get();
    return useCustomPlaceCurve ? customPlaceCurve.Get() : GlobalParams::Params().placementCurve.Get();
}

void PlacementBase::StartScaling(ItemDraggable& item)
{
    if (!ModifyScale)
        return;
    engine::Transform& transform = item.GetTransform();
    const Vec3 scale = transform.LocalScale();
    const float size = GetCustomScale();
    // Reset once it is read, so that a custom scale serves one flight; a size of -1 gives scale 1.
    CustomScale = -1;
    const Vec3 newScale = size == -1 ? Vec3{1, 1, 1} : Vec3{size, size, 1};
    // Drops mirroring first, as a tween from -1 to 1 would pass through 0 and squash the item
    // flat.
    TransformExtensions::SetScale(transform, {std::abs(scale.x), std::abs(scale.y), scale.z});
    const GlobalParamsSO& params = GlobalParams::Params();
    Find(item)->ScaleTweenId = Tween::Scale(item, newScale, params.pickupAnimDuration).Ease(params.pickupTweenType);
    Log::MessageFormat(LogArea::ScaleChange, "PlaceToAvailablePosCoroutine: scale: {0} newScale: {1}, item: {2}",
                       scale.x, newScale.x, item.Name());
}

engine::Routine PlacementBase::PlaceToAvailablePosCoroutine(Ref<ItemDraggable> item, Vec2 target)
{
    item->PlacementTargetPos = target;
    StartScaling(*item);

    const Vec2 start = item->GetTransform().LocalPosition().XY();
    const Vec2 distance{std::abs(start.x - target.x), std::abs(start.y - target.y)};
    const Ref<const PlacementCurveSO> curve = CurveFor(*item);
    const auto arc = [curve, distance](float way) {
        // The height grows with the sideways distance, so a straight drop has no arc.
        return curve ? curve->PlaceYCurve.At(way) * curve->PlaceCurveStrength * distance.x : 0;
    };
    float peak = 0;
    for (float way = 0; way < 1; way += PLACEMENT_CURVE_STEP_VALUE)
        peak = std::max(peak, arc(way));

    // A high arc makes the path longer, so the item starts slower and takes longer.
    const GlobalParamsSO& params = GlobalParams::Params();
    const float length = distance.Length();
    // A way of 3 with a peak of 1 gives 0.75, which scales both speed and acceleration.
    const float slowness = length + peak > 0 ? length / (length + peak) : 1;
    const float speedOverride = item->NextPlacementSpeedOverride;
    float speed = slowness * item->PlacementSpeedMult() * (speedOverride != 0 ? speedOverride : params.placeSpeed);
    const float acceleration = slowness * params.placeAccelerate * item->PlacementAccelerateMult();

    // The track follows the straight line and the arc is only added to the position shown, so the
    // curve cannot disturb the test for arrival.
    for (Vec2 track = start; (track - target).LengthSquared() >= kArrived;) {
        track = MathHelper::MoveTowards(track, target, speed * engine::Time::Delta());
        speed += acceleration * engine::Time::Delta();
        const float sideways = Way(start.x, target.x, track.x);
        SetPlace(*item, track + Vec2{0, arc(sideways > 0 ? sideways : Way(start.y, target.y, track.y))});
        co_await engine::NextFrame();
        // The item may have been destroyed while this waited for the frame.
        if (!item)
            co_return;
    }
    Land(*item, target + Vec2{0, arc(1)}, distance);
}

void PlacementBase::Land(ItemDraggable& item, Vec2 at, Vec2 distance)
{
    SetPlace(item, at);
    item.OnItemBeingPlaced(GetPlacementReactionData(distance.y, item.IsAvatar()));
    // Looked up only now, since the handlers called above can change the placement.
    const PlacementInfo* active = Find(item);
    if (!active)
        return; // a handler moved it elsewhere
    if (active->Container)
        active->Container->OnPlacementBeforeBounce(item);
    // A bounce finishes the placement when it completes; without one it is finished here.
    if (!PlayBounceEffect(item, distance.Length()))
        FinishPlacement(item);
}

bool PlacementBase::PlayBounceEffect(ItemDraggable& item, float distance)
{
    const GlobalParamsSO& params = GlobalParams::Params();
    const Ref<PlacementBounceSO> bounce = useCustomPlaceBounce ? customPlaceBounce : params.placementBounce;
    PlacementInfo* active = Find(item);
    if (!useBounce || !params.useBounce || !bounce || !active || distance < bounce->MinDistForBounce)
        return false;
    // With the adjustment, a strength of 0.1 and a distance of 3 give 0.3.
    const float strength = bounce->BounceStrength * (bounce->AdjustBounceStrengthByDistance ? distance : 1);
    const float restY = item.GetTransform().LocalPosition().y;
    const Ref<ItemDraggable> bouncing = item;
    // The id is kept so that SwitchedOff can cancel the bounce. The lambdas hold the item by Ref,
    // as it can vanish before the tween ends.
    active->BounceTweenId =
        Tween::Value(*this, 0.0f, 1.0f, bounce->BounceDuration, [bouncing, bounce, strength, restY](float way) {
            if (bouncing && bounce)
                TransformExtensions::SetLocalPositionY(bouncing->GetTransform(),
                                                       restY + bounce->BounceCurve.At(way) * strength);
        }).OnComplete([this, bouncing] {
            if (bouncing)
                FinishPlacement(*bouncing);
        });
    return true;
}

/// Finishes running flights at once, so that no item is left in midair when the placement is deactivated.
void PlacementBase::SwitchedOff()
{
    // Nothing needs to land when the object or its scene is going away.
    if (IsBeingDestroyed() || !GetScene().IsLoaded())
        return;
    // Loops over a copy, so that FinishPlacement may change the list.
    for (const PlacementInfo& info : std::vector(activePlacements))
        if (info.Item) {
            // A bounce left running would keep moving the item and finish it a second time.
            Tween::Cancel(info.BounceTweenId);
            SetPlace(*info.Item, info.Target);
            FinishPlacement(*info.Item);
        }
}

} // namespace VidorudIvode
