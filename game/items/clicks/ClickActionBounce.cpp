/*
 * Scales an object to a multiple of its size and back with two chained tweens, each lasting half
 * the configured duration. clickAnimTweenId follows whichever half is running, so a cancel works
 * in both, and currentScale is the size to return to.
 */
#include "game/items/clicks/ClickActionBounce.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/items/GlobalParams.h"

using engine::Tween;

namespace VidorudIvode {

void ClickActionBounce::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("scaleMultiplier", scaleMultiplier);
    f("optionalBounceTarget", optionalBounceTarget);
}

void ClickActionBounce::CancelClickAction() { Tween::Cancel(clickAnimTweenId); }

void ClickActionBounce::ExecuteClickAction()
{
    engine::Object* target = optionalBounceTarget ? optionalBounceTarget.Get() : GetObject().Parent();
    if (!target)
        return;
    // A tap in mid-bounce has to put the resting scale back first. Otherwise the enlarged scale
    // would be saved below as the new resting one, and quick taps would make the object grow.
    if (Tween::IsAnyOn(*target))
        target->GetTransform().SetLocalScale(currentScale);
    Tween::Cancel(clickAnimTweenId);
    currentScale = target->GetTransform().LocalScale();

    const GlobalParamsSO& params = GlobalParams::Params();
    // For example, a clickScaleMult of 1.1 and a scaleMultiplier of 1 take a scale of (2, 2, 1) to
    // (2.2, 2.2, 1); z is kept.
    const float half = params.clickAnimDuration / 2, size = params.clickScaleMult * scaleMultiplier;
    clickAnimTweenId = Tween::Scale(*target, {currentScale.x * size, currentScale.y * size, currentScale.z}, half)
                           .Ease(params.clickTweenType)
                           .OnComplete(this, [this, object = engine::Ref(*target), half, ease = params.clickTweenType] {
                               // The target may have been destroyed during the first half.
                               if (object)
                                   clickAnimTweenId = Tween::Scale(*object, currentScale, half).Ease(ease);
                           });
}

} // namespace VidorudIvode
