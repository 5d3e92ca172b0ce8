/*
 * Drives a button's press animation and what its click does. Created finds the Button, fixes the
 * rest scale and derives the pressed scale from it; PointerDown and PointerUp then tween between
 * the two. While the target shrinks, the click bounds grow in proportion, and a Pulsate on the
 * same object is paused so that the two do not both drive the scale. The click itself arrives
 * separately through the Button's OnClick, and changes scene before playing a sound or toggling an
 * object. SwitchedOff puts everything back to rest.
 */
#include "game/widgets/buttons/ButtonOnClick.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "engine/ui/UiGraphic.h"
#include "engine/ui/UiRect.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/names/SceneNames.h"
#include "game/scenes/ScenesManagement.h"
#include "game/sound/SoundManager.h"

#include <algorithm>
#include <utility>

using engine::Tween;
using engine::Vec3;

namespace VidorudIvode {

void ButtonOnClick::Fields(engine::FieldVisitor& f)
{
    f("animateScale", animateScale);
    f("overrideScaleDownPercent", overrideScaleDownPercent);
    f("scaleDownPercent", scaleDownPercent);
    f("overrideScaleTarget", overrideScaleTarget);
    f("scaleTarget", scaleTarget);
    f("useCustomClickBounds", useCustomClickBounds);
    f("customClickBounds", customClickBounds);
    f("loadScene", loadScene);
    f("scene", scene);
    f("loadLastScene", loadLastScene);
    f("loadLastAreaScene", loadLastAreaScene);
    f("playSound", playSound);
    f("toggleGameObject", toggleGameObject);
    f("targetGameObject", targetGameObject);
}

void ButtonOnClick::Created()
{
    btn = Get<engine::Button>();
    if (btn)
        btn->OnClick.Add(this, &ButtonOnClick::OnClick);
    pulsate = Get<Pulsate>();
    // Without a usable override the button scales its own object, so scaleTarget is set from here
    // on.
    if (!overrideScaleTarget || !scaleTarget)
        scaleTarget = GetObject();
    // Has to come before SetReducedScaleSize, which does nothing while there is no rest scale. A
    // scale given earlier through InitializeScale or OverrideInitialScale is kept.
    InitializeScale(scaleTarget->GetTransform().LocalScale());
    if (animateScale)
        MakeClickBounds();
    SetReducedScaleSize();
}

void ButtonOnClick::InitializeScale(Vec3 scale)
{
    if (!initialScale)
        initialScale = scale;
}

void ButtonOnClick::OverrideInitialScale(Vec3 scale)
{
    initialScale = scale;
    SetReducedScaleSize();
}

void ButtonOnClick::SetReducedScaleSize()
{
    const float percent = overrideScaleDownPercent ? scaleDownPercent : DEFAULT_SCALE_DOWN_PERCENT;
    // At the default 20 percent, a rest scale of 1 becomes 0.8.
    if (initialScale)
        reducedScale = *initialScale * (1 - percent / 100);
}

void ButtonOnClick::MakeClickBounds()
{
    // Custom bounds are used as they are; otherwise a child with a touch area is generated, as
    // large as the button's own UiRect if it has one.
    if (useCustomClickBounds && customClickBounds) {
        clickBounds = customClickBounds;
        return;
    }
    engine::Object& bounds = engine::NewObject("Generated Click Bounds (" + Name() + ")", &GetObject());
    bounds.SetSiblingIndex(0);
    auto& rect = bounds.Add<engine::UiRect>();
    bounds.Add<engine::TouchArea>();
    if (const auto* own = Get<engine::UiRect>())
        rect.SetSizeDelta(own->Size());
    clickBounds = bounds;
}

void ButtonOnClick::PointerDown(const engine::PointerEvent&)
{
    // A press on a disabled or non-interactable button is not recorded, so its release starts no
    // animation either.
    isPressed = btn && btn->IsEnabled() && btn->IsInteractable();
    if (isPressed)
        AnimateScale(reducedScale, false);
}

void ButtonOnClick::PointerUp(const engine::PointerEvent&)
{
    // The rest scale is certain to exist here: isPressed needs btn, which Created sets just before
    // it initializes the scale.
    if (std::exchange(isPressed, false)) // even if it was disabled meanwhile
        AnimateScale(*initialScale, true);
}

void ButtonOnClick::AnimateScale(Vec3 to, bool release)
{
    if (!animateScale || !scaleTarget)
        return;
    CancelTween();
    // The width the touch area should keep. Taking the larger value covers both directions: a
    // press may start from a scale enlarged above rest, and a release starts from the reduced one.
    const float full = std::max(scaleTarget->GetTransform().LocalScale().x, initialScale->x);
    if (!release)
        SetPulsateState(false);
    tweenId = Tween::Scale(*scaleTarget, to, SCALE_DURATION)
                  .Ease(engine::Ease::Spring)
                  .Unscaled()
                  .OnUpdate([self = engine::Ref(this), full] {
                      // At rest scale 1 shrunk to 0.8, the bounds get 1 / 0.8 = 1.25, and 1.25
                      // times 0.8 is 1 again. A scale of 0 is skipped, as it cannot be divided by;
                      // it also stands for a component that no longer exists.
                      const float now = self ? self->scaleTarget->GetTransform().LocalScale().x : 0;
                      if (now != 0)
                          self->SetBoundsScale(full / now);
                  })
                  .OnComplete([self = engine::Ref(this), release] {
                      // Pulsate resumes only after the button has sprung back; the end of the
                      // press tween leaves it paused while the finger is down.
                      if (self && release)
                          self->SetPulsateState(true);
                  });
}

void ButtonOnClick::SetBoundsScale(float scale)
{
    if (clickBounds)
        clickBounds->GetTransform().SetLocalScale({scale, scale, scale});
}

void ButtonOnClick::CancelTween() { Tween::Cancel(tweenId); }

void ButtonOnClick::SetPulsateState(bool active)
{
    if (!pulsate)
        return;
    if (active)
        pulsate->UnpausePulsate();
    else
        pulsate->PausePulsate();
}

void ButtonOnClick::OnClick()
{
    // A failed scene change ends the click here, with no sound and no toggling.
    if (!ChangeScene())
        return;
    if (auto* sounds = SoundSystem::SoundManager::Instance(); sounds && playSound)
        sounds->PlaySound(SoundSystem::AudioClipName::UI_MenuClick);
    if (toggleGameObject && targetGameObject)
        targetGameObject->SetActive(!targetGameObject->IsActiveItself());
}

/// Returns false only if a scene change is needed and there is no ScenesManagement.
bool ButtonOnClick::ChangeScene()
{
    if (!loadScene && !loadLastScene && !loadLastAreaScene)
        return true;
    ScenesManagement* scenes = ScenesManagement::Instance();
    if (!scenes) {
        engine::LogError("Cannot load new scene ({}), as {} instance is not found in current active scene",
                         engine::NameOf(scene), "ScenesManagement");
        return false;
    }
    // If several flags are set, one scene is loaded: loadScene wins over loadLastScene, and that
    // over loadLastAreaScene.
    if (loadScene)
        scenes->LoadScene(scene);
    else if (loadLastScene)
        scenes->LoadLastScene();
    else
        scenes->LoadLastAreaScene();
    return true;
}

void ButtonOnClick::SwitchedOff()
{
    // The tween has to stop before the scales are reset, or it could overwrite them. Pulsate is
    // then resumed directly, without waiting for a tween to complete.
    CancelTween();
    if (scaleTarget && initialScale)
        scaleTarget->GetTransform().SetLocalScale(*initialScale);
    SetBoundsScale(1);
    SetPulsateState(true);
}

} // namespace VidorudIvode
