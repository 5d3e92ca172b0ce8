/*
 * Animates an object's scale with two kinds of tween that must not overlap: an idle breath after a
 * random pause, and a squash while pressed. Update counts down to the breath only when neither a
 * press nor a breath is active. Every tween works from originalScale, stored in Started, so
 * interrupted animations can't change the resting size.
 */
#include "game/map/PulseEffect.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"

#include <utility>

using engine::Ease;
using engine::Tween;

namespace VidorudIvode {

void PulseEffect::Fields(engine::FieldVisitor& f)
{
    f("idleScaleSpeed", idleScaleSpeed);
    f("idleTargetScale", idleTargetScale);
    f("minTime", minTime);
    f("maxTime", maxTime);
    f("pressScaleSpeed", pressScaleSpeed);
    f("pressSquishFactor", pressSquishFactor);
    f("pressStretchFactor", pressStretchFactor);
    f.Shown("isPressed", isPressed);
}

float PulseEffect::NextPause() const { return engine::Random::Number(minTime, maxTime); }

void PulseEffect::Started()
{
    originalScale = GetTransform().LocalScale();
    timer = NextPause();
}

void PulseEffect::Update()
{
    if (isPressed || isIdleAnimating)
        return;
    timer -= engine::Time::Delta();
    if (timer <= 0)
        StartBreath();
}

void PulseEffect::StartBreath()
{
    // Drawn now but counted down only after the breath, as Update returns early until then.
    timer = NextPause();
    isIdleAnimating = true;
    idleTweenId =
        Tween::Scale(*this, originalScale * idleTargetScale, idleScaleSpeed).Ease(Ease::InOutQuad).OnComplete([this] {
            // The second half stores its own id, so CancelBreath stops whichever half is running.
            idleTweenId = Tween::Scale(*this, originalScale, idleScaleSpeed).Ease(Ease::InOutQuad).OnComplete([this] {
                isIdleAnimating = false;
                idleTweenId = -1;
            });
        });
}

void PulseEffect::CancelBreath()
{
    if (idleTweenId == -1)
        return;
    Tween::Cancel(std::exchange(idleTweenId, -1));
    isIdleAnimating = false;
    GetTransform().SetLocalScale(originalScale);
}

void PulseEffect::PressDown()
{
    isPressed = true;
    // Forgets a release left over from an earlier press, which would end this squash early.
    pendingPressUp = false;
    CancelBreath();
    Tween::Cancel(pressTweenId);
    // With the default factors, a scale of 1 becomes 1.2 wide and 0.8 high.
    const Vec3 squashed = originalScale * Vec3(pressStretchFactor, pressSquishFactor, 1);
    pressTweenId = Tween::Scale(*this, squashed, pressScaleSpeed).Ease(Ease::InOutQuad).OnComplete([this] {
        pressTweenId = -1;
        if (std::exchange(pendingPressUp, false))
            SpringBack();
    });
}

void PulseEffect::PressUp()
{
    isPressed = false;
    // A quick tap releases before the squash is done; its completion callback then starts the
    // spring back.
    if (pressTweenId != -1)
        pendingPressUp = true;
    else
        SpringBack();
}

void PulseEffect::SpringBack()
{
    CancelBreath();
    Tween::Cancel(pressTweenId);
    pressTweenId = Tween::Scale(*this, originalScale, pressScaleSpeed).Ease(Ease::InOutQuad).OnComplete([this] {
        pressTweenId = -1;
    });
}

} // namespace VidorudIvode
