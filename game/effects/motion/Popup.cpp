/*
 * Animates its object's scale between zero and the scale it had in Created. ScaleUp and ScaleDown
 * differ in their target and share ScaleAfterDelay, which chains a delay and a scale tween and
 * then raises OnFinishScale. Switching the object on can start the growth, and switching it off
 * cancels whichever phase is pending.
 */
#include "game/effects/motion/Popup.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/widgets/buttons/ButtonOnClick.h"

using engine::Tween;

namespace VidorudIvode {

void Popup::Fields(engine::FieldVisitor& f)
{
    f("scaleDuration", scaleDuration);
    f("delay", delay);
    f("autoStart", autoStart);
    f("setZeroScaleOnce", setZeroScaleOnce);
    f("onFinishScale", OnFinishScale);
    f.Method("ScaleUp", this, &Popup::ScaleUp);
    f.Method("ScaleDown", this, &Popup::ScaleDown);
}

void Popup::Created()
{
    // Read here, before ScaleUp or Started can set the scale to zero; otherwise the popup would
    // have no size to grow back to.
    initialScale = GetTransform().LocalScale();
    if (auto* button = Get<ButtonOnClick>())
        button->InitializeScale(initialScale);
}

void Popup::SwitchedOn()
{
    if (autoStart)
        ScaleUp();
}

void Popup::Started()
{
    if (setZeroScaleOnce)
        GetTransform().SetLocalScale({0, 0, 0});
}

void Popup::SwitchedOff()
{
    CancelScale();
    // From the next switch-on, ScaleUp zeroes the scale itself instead of leaving it to Started.
    setZeroScaleOnce = false;
}

void Popup::ScaleUp()
{
    if (!setZeroScaleOnce)
        GetTransform().SetLocalScale({0, 0, 0});
    ScaleAfterDelay(initialScale);
}

void Popup::ScaleDown() { ScaleAfterDelay({0, 0, 0}); }

void Popup::ScaleAfterDelay(engine::Vec3 target)
{
    const auto scale = [this, target] {
        // Replaces the id of the delay, which is over by now, so that CancelScale also reaches the
        // second phase.
        tweenId = Tween::Scale(*this, target, scaleDuration).Ease(engine::Ease::Spring).Unscaled().OnComplete([this] {
            OnFinishScale();
        });
    };
    tweenId = Tween::Call(*this, delay, scale).Unscaled();
}

void Popup::CancelScale() { Tween::Cancel(tweenId); }

} // namespace VidorudIvode
