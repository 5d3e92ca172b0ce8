/*
 * Switches a cooking container by a knob and shows the heat. The base class listens to the state
 * changer, enables the container in every state but offState and then calls ShowHeat(), which the
 * hob overrides with a glow and the oven with fire and a pointer. Started() takes the same path
 * once without animation, so container and visuals agree with the knob from the start.
 */
#include "game/food/machines/Cookers.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Tween.h"
#include "game/effects/FadeEffect.h"
#include "game/food/CookingContainer.h"
#include "game/items/clicks/ClickActionStateChanger.h"

using engine::Tween;

namespace VidorudIvode {

void CookerController::Fields(engine::FieldVisitor& f)
{
    f("clickStateChanger", clickStateChanger);
    f("cookingContainer", cookingContainer);
    f("offState", offState);
}

void CookerController::Started()
{
    clickStateChanger->OnClickStateChanged.Add(this, &CookerController::OnKnobStateChanged);
    OnKnobStateChanged(clickStateChanger->CurrentState(), false);
}

void CookerController::OnKnobStateChanged(int state, bool playerClicked)
{
    const bool isOn = state != offState;
    if (isOn)
        cookingContainer->EnableContainer();
    else
        cookingContainer->DisableContainer();
    ShowHeat(isOn, playerClicked);
}

// OvenHobController

void OvenHobController::Fields(engine::FieldVisitor& f)
{
    CookerController::Fields(f);
    f("useFadeEffect", useFadeEffect);
    f("hobFadeEffect", hobFadeEffect);
}

void OvenHobController::ShowHeat(bool isOn, bool animated)
{
    // hobFadeEffect is touched only when useFadeEffect is set, so a hob without a glow can leave
    // the reference empty.
    if (useFadeEffect && animated)
        hobFadeEffect->SetEffectActiveState(isOn);
    else if (useFadeEffect)
        hobFadeEffect->SetEffectActiveState(isOn, 0);
}

// OvenController

void OvenController::Fields(engine::FieldVisitor& f)
{
    CookerController::Fields(f);
    f("fireParticles", fireParticles);
    f("arrow", arrow);
    f("ovenOnZRotation", ovenOnZRotation);
    f("ovenOffZRotation", ovenOffZRotation);
    f("ovenOnAnimDuration", ovenOnAnimDuration);
    f("ovenOffAnimDuration", ovenOffAnimDuration);
}

void OvenController::ShowHeat(bool isOn, bool animated)
{
    if (isOn)
        fireParticles->Play();
    else
        fireParticles->StopAndClear();

    const engine::Vec3 angles{0, 0, isOn ? ovenOnZRotation : ovenOffZRotation};
    // A turn still under way has to stop even when the new angle is set directly, or it would go
    // on moving the arrow away from it.
    Tween::Cancel(arrowRotationTweenId);
    if (animated)
        arrowRotationTweenId = Tween::Rotate(*arrow, angles, isOn ? ovenOnAnimDuration : ovenOffAnimDuration)
                                   .Ease(engine::Ease::InOutSine);
    else
        arrow->GetTransform().SetLocalAngles(angles);
}

} // namespace VidorudIvode
