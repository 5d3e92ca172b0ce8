/*
 * Takes a helicopter through landed, flying and off-screen states, with each flight built as a
 * chain of tweens whose completion starts the next leg. TryFlyAway lifts the body and hands over
 * to FlyAway; TryReturn leads through Descend to HoverAndLand. Both refuse to start from the wrong
 * state, and both go through BeginFlight, which records the direction that GetSaveState needs in
 * mid-flight. Update works apart from the tweens and derives the shadow from the body's height
 * above groundY.
 */
#include "game/locations/hospital/rooftop/MedicopterController.h"

#include "engine/time/Tween.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/Stats.h"
#include "game/core/TransformExtensions.h"
#include "game/core/log/Log.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/locations/hospital/hoses/FuelStationController.h"
#include "game/locations/hospital/hoses/PlacementFuelPump.h"
#include "game/locations/hospital/rooftop/Ferret.h"
#include "game/locations/hospital/rooftop/MedicopterParts.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

using engine::Ease;
using engine::Tween;
using engine::Vec3;

namespace VidorudIvode {

namespace {

constexpr Vec3 kAwayScale{0.3f, 0.3f, 0.3f};

Tween MoveToY(engine::Object& body, float y, float seconds)
{
    engine::Transform& transform = body.GetTransform();
    // Starts from the height at the time of the call and writes y alone, so another tween can go
    // on moving x.
    return Tween::Value(body, transform.Position().y, y, seconds,
                        [&transform](float value) { TransformExtensions::SetYPosition(transform, value); });
}

Tween Tilt(engine::Object& body, float degrees, float seconds) { return Tween::Rotate(body, {0, 0, degrees}, seconds); }

} // namespace

void MedicopterController::Fields(engine::FieldVisitor& f)
{
    f("savableComponent", savableComponent);
    f("helicopterTransform", helicopterTransform);
    f("helicopterRotorController", helicopterRotorController);
    f("placementFuelPump", placementFuelPump);
    f("clickActionStateChanger", clickActionStateChanger);
    f("medicopterFerretSpawner", medicopterFerretSpawner);
    f("underMedicopterPlacement", underMedicopterPlacement);
    f("landedPositionTransform", landedPositionTransform);
    f("awayPositionTransform", awayPositionTransform);
    f("shadowTransform", shadowTransform);
    f("shadowRenderer", shadowRenderer);
    f("smokeSkeletonDataPath", smokeSkeletonDataPath);
    f("smokeOnAnimation", smokeOnAnimation);
    f("smokeOffAnimation", smokeOffAnimation);
    f("flyAwayDuration", flyAwayDuration);
    f("returnDuration", returnDuration);
    f("hoverHeight", hoverHeight);
    f("flyAwayCurve", flyAwayCurve);
    f("returnCurve", returnCurve);
    f("shadowFadeHeight", shadowFadeHeight);
    f("shadowMaxAlpha", shadowMaxAlpha);
    f("takeOffSound", takeOffSound);
    f("returnSound", returnSound);
    f("updateShadow", updateShadow);
    f("onStateChanged", onStateChanged);
    f.Getter("GetCurrentState", this, &MedicopterController::GetCurrentState);
    f.Method("TryFlyAway", this, &MedicopterController::TryFlyAway);
    f.Method("TryReturn", this, &MedicopterController::TryReturn);
}

void MedicopterController::Started()
{
    // Read before Restore, which may move the body to its away position and would make that height
    // count as the ground.
    groundY = Body().GetTransform().Position().y;
    helicopterRotorController->StopRotorAnimation();
    if (shadowRenderer)
        shadowRenderer->SetColor(engine::kBlack.WithAlpha(shadowMaxAlpha));
    Restore();
}

void MedicopterController::Restore()
{
    if (!savableComponent)
        return Log::Message("savable is null");
    const auto& saved = savableComponent->GetSavedData();
    if (!saved)
        return Log::Message("Saved data was null");
    // A helicopter that is not away keeps its scene pose, and the placement under it is closed,
    // just as TryReturn closes it.
    if (saved->savedState != MedicopterState::OffScreen)
        return underMedicopterPlacement->DisablePlacement();

    underMedicopterPlacement->EnablePlacement();
    if (!awayPositionTransform)
        return;
    // Jumps to the position and scale in which FlyAway ends, so a later TryReturn starts as it
    // would after a real flight.
    TransformExtensions::SetPosition(Body().GetTransform(), AwayPosition());
    TransformExtensions::SetScale(Body().GetTransform(), kAwayScale);
    // Comes last, so that listeners to the change find the body already in place.
    SetState(MedicopterState::OffScreen);
}

void MedicopterController::Update()
{
    if (!updateShadow || !shadowTransform || !shadowRenderer)
        return;
    const float height = Body().GetTransform().Position().y - groundY;
    // With shadowFadeHeight 4 and shadowMaxAlpha 0.6, a height of 1 gives 0.6 * 0.75 = 0.45. The
    // clamp keeps the full alpha below ground level and 0 above the fade height.
    const float alpha = shadowMaxAlpha * (1 - engine::Clamp01(height / shadowFadeHeight));
    shadowRenderer->SetColor(shadowRenderer->GetColor().WithAlpha(alpha));
}

void MedicopterController::SetState(MedicopterState newState)
{
    // Stored before the callback, so a listener that reads the state gets the new one.
    state = newState;
    onStateChanged(state);
}

MedicopterState MedicopterController::GetSaveState() const
{
    if (state != MedicopterState::Flying)
        return state;
    // A half-finished flight cannot be resumed from a save, so it is stored as if it had reached
    // its destination.
    return flyingToAway ? MedicopterState::OffScreen : MedicopterState::Landed;
}

Vec3 MedicopterController::AwayPosition() const
{
    return awayPositionTransform->GetTransform().Position().XY() + engine::Vec2{0, hoverHeight};
}

void MedicopterController::BeginFlight(bool away)
{
    flyingToAway = away;
    SetState(MedicopterState::Flying);
    // The landed state is set by the rotor's animation and not by the last landing tween, so a new
    // flight may begin while that tween still runs. Left alive, it would pull the body against the
    // new ones.
    Tween::CancelAll(Body());
    if (shadowTransform)
        Tween::CancelAll(*shadowTransform);
    helicopterRotorController->StartFlyingRotorAnimation();
}

void MedicopterController::PuffSmoke()
{
    if (!smokeSkeletonDataPath)
        return;
    smokeSkeletonDataPath->GetTracks().Play(0, smokeOnAnimation);
    // Queued on the same track, so it follows the first animation instead of playing over it.
    smokeSkeletonDataPath->GetTracks().Queue(0, smokeOffAnimation, true);
}

// Away

void MedicopterController::TryFlyAway()
{
    if (state != MedicopterState::Landed || !awayPositionTransform)
        return;
    BeginFlight(true);
    DisconnectPump();
    const auto takeOff = [this] {
        SoundSystem::PlayAt(takeOffSound, *this);
        // Drops what an earlier puff left on the tracks before a new one begins.
        if (smokeSkeletonDataPath)
            smokeSkeletonDataPath->GetTracks().ClearAll();
        PuffSmoke();
    };
    // Only the height changes in this leg. FlyAway waits for its completion, because its own move
    // also writes y and the two would compete.
    MoveToY(Body(), Body().GetTransform().Position().y + hoverHeight, 1)
        .Delay(0.5f, engine::Delegate<>(this, takeOff))
        .Ease(Ease::OutQuad)
        .OnComplete(this, &MedicopterController::FlyAway);
    RuvuDiverAnalytics::ReportFirstUse(RuvuDiverAnalytics::Stats::MADE_HELICOPTER_FLY_AWAY);
}

void MedicopterController::DisconnectPump() const
{
    // The station is called on only if the opening holds an item, so a pump that lies elsewhere
    // stays where it is.
    if (auto* station = FuelStationController::Instance();
        station && placementFuelPump->GetItemsContainer()->HasItemsInside())
        station->ReturnFuelPump();
    // A changer that is already in state 0 is not switched again.
    if (clickActionStateChanger->CurrentState() == 1)
        clickActionStateChanger->SetClickState(0, true);
}

void MedicopterController::FlyAway()
{
    // Opens only once the body has risen; TryReturn closes it again before the approach begins.
    underMedicopterPlacement->EnablePlacement();
    Tween::Move(Body(), AwayPosition(), flyAwayDuration).Ease(flyAwayCurve);
    // Runs beside the move and the scaling: with a flyAwayDuration of 4, the body leans to -10
    // degrees in 1.2 s and levels out over the remaining 2.8 s.
    Tilt(Body(), -10, 0.3f * flyAwayDuration).Ease(Ease::OutQuad).OnComplete(this, [this] {
        Tilt(Body(), 0, 0.7f * flyAwayDuration).Ease(Ease::InQuad);
    });
    // Lasts as long as the move, so its completion stands for the end of the flight. Until then
    // the state stays Flying and TryReturn is refused.
    Tween::Scale(Body(), kAwayScale, flyAwayDuration).Ease(Ease::InQuad).OnComplete(this, [this] {
        helicopterRotorController->StopRotorAnimation();
        SetState(MedicopterState::OffScreen);
    });
}

// Back

void MedicopterController::TryReturn()
{
    constexpr float kApproachHeight = 3;
    if (state != MedicopterState::OffScreen || !landedPositionTransform)
        return;
    const engine::Vec2 landed = landedPositionTransform->GetTransform().Position().XY();
    // From here on the landing point is the ground, for the shadow in Update as well as for the
    // height in Descend.
    groundY = landed.y;
    BeginFlight(false);
    underMedicopterPlacement->DisablePlacement();
    SoundSystem::PlayAt(returnSound, *this);
    engine::Transform& body = Body().GetTransform();
    TransformExtensions::SetZPosition(body, 0);
    TransformExtensions::SetScale(body, kAwayScale);
    // BeginFlight may have cancelled a tilt before it was level, so the angle is reset before the
    // new tilts start.
    body.SetAngles({});
    if (medicopterFerretSpawner)
        medicopterFerretSpawner->HelicopterReturning();

    Tween::Move(Body(), landed + engine::Vec2{0, kApproachHeight}, 0.7f * returnDuration).Ease(returnCurve);
    Tween::Scale(Body(), {1, 1, 1}, 0.7f * returnDuration).Ease(Ease::OutQuad);
    // With a returnDuration of 5, the move and the scaling end at 3.5 s, but the two tilts take
    // 1.5 s each, so Descend starts at 3 s.
    Tilt(Body(), 8, 0.3f * returnDuration).Ease(Ease::OutQuad).OnComplete(this, [this] {
        Tilt(Body(), 0, 0.3f * returnDuration).Ease(Ease::OutQuad).OnComplete(this, &MedicopterController::Descend);
    });
}

/// Overlaps the end of the approach, and overrides its height.
void MedicopterController::Descend()
{
    // Stops one unit above the ground, which leaves room for the shake and the final drop.
    MoveToY(Body(), groundY + 1, 0.5f).Ease(Ease::OutQuad).OnComplete(this, &MedicopterController::HoverAndLand);
}

void MedicopterController::HoverAndLand()
{
    constexpr Vec3 kShake{0.08f, 0};
    // Runs independently of the shake and the drop below; TryFlyAway is refused until this
    // animation has completed.
    if (const auto spinDown = helicopterRotorController->StartFlyingRotorAnimationEnd())
        spinDown->OnCompleted.Add(this, [this](engine::TrackEntry&) { SetState(MedicopterState::Landed); });
    Tween::Move(Body(), Body().GetTransform().Position() + kShake, 0.05f).PingPong().Loops(3).OnComplete(this, [this] {
        PuffSmoke();
        // Aims at the landing point itself and not at an offset from the body, so any sideways
        // shift left by the shake is removed.
        Tween::Move(Body(), landedPositionTransform->GetTransform().Position(), 1).Ease(Ease::OutBounce);
    });
}

} // namespace VidorudIvode
