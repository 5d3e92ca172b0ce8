/*
 * Pops a button in and out by tweening its scale, together with a ButtonOnClick on the same object
 * if there is one.
 */
#include "game/people/poses/AnimatedButtonAppearance.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/widgets/buttons/ButtonOnClick.h"

using engine::Tween;

namespace InfluencerMode {

constexpr engine::Vec3 kFullSize{1, 1, 1};

void AnimatedButtonAppearance::Fields(engine::FieldVisitor& f)
{
    f("buttonOnClick", buttonOnClick);
    f("allowDelay", allowDelay);
}

// May find no such component, hence the null checks before each use.
void AnimatedButtonAppearance::Validate() { buttonOnClick = Get<VidorudIvode::ButtonOnClick>(); }

void AnimatedButtonAppearance::Started()
{
    if (buttonOnClick) // it may have been created in the middle of popping in
        buttonOnClick->OverrideInitialScale(kFullSize);
}

void AnimatedButtonAppearance::ToggleButton(bool enable, float duration, float delay)
{
    // Both tweens are stopped first, so that neither goes on changing the scale against the new
    // one.
    Tween::Cancel(tweenId);
    if (buttonOnClick)
        buttonOnClick->CancelTween();
    // Popping in starts from zero, also during the delay; popping out starts from the current
    // scale.
    if (enable)
        GetTransform().SetLocalScale(duration > 0 ? engine::Vec3() : kFullSize);
    if (duration > 0)
        tweenId = Tween::Scale(*this, enable ? kFullSize : engine::Vec3(), duration)
                      .Ease(enable ? engine::Ease::OutBack : engine::Ease::Linear)
                      .Delay(allowDelay ? delay : 0);
}

} // namespace InfluencerMode
