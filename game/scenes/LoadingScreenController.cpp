/*
 * Runs the loading cover as a chain of tweens. FadeInScreen makes the cover opaque, then shows the
 * text and avatar, then runs the caller's action after a delay. FadeOutScreen holds the cover,
 * hides the visuals and fades to transparent. Both go through Fade and share fadeTweenId, so a new
 * fade replaces the step in progress.
 */
#include "game/scenes/LoadingScreenController.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/scenes/LoadingAvatarController.h"
#include "game/scenes/LoadingTextController.h"

using engine::Tween;

namespace VidorudIvode {

namespace {

constexpr float DELAY_FINISH_ACTION_DURATION = 0.5f;
constexpr float SCALE_VISUALS_IN_DURATION = 0.2f;

engine::PerRun<bool> isFading;

} // namespace

bool LoadingScreenController::IsFading() { return *isFading; }

void LoadingScreenController::Fields(engine::FieldVisitor& f)
{
    f("fadeGroupCanvas", fadeGroupCanvas);
    f("loadingVisuals", loadingVisuals);
    f("avatarController", avatarController);
    f("textController", textController);
}

void LoadingScreenController::Created()
{
    MonoSingleton::Created();
    // Only the instance that became the singleton is kept across scenes.
    if (Instance() == this)
        engine::Scenes::Keep(GetObject());
}

void LoadingScreenController::ResetFadeCanvas(bool resetFade)
{
    if (resetFade)
        fadeGroupCanvas->SetAlpha(0);
    fadeGroupCanvas->SetBlocksTouches(true);
}

void LoadingScreenController::FadeInScreen(const std::string& loadingScene, Callback onFinishAction, float fadeDuration)
{
    *isFading = true;
    fadeGroupCanvas->SetBlocksTouches(true);
    textController->ResetText();
    avatarController->ResetAvatar();
    loadingVisuals->SetActive(false);
    // Starts from the current alpha, so a half-transparent cover darkens further without a jump.
    Fade(fadeGroupCanvas->Alpha(), 1, fadeDuration, [this, loadingScene, onFinishAction] {
        loadingVisuals->SetActive(true);
        textController->StartTextAnimation();
        avatarController->LoadAvatar(SCALE_VISUALS_IN_DURATION, loadingScene);
        // The delay's id is stored as well, so a fade begun in the meantime cancels the pending
        // action.
        if (onFinishAction)
            fadeTweenId = Tween::Call(*this, DELAY_FINISH_ACTION_DURATION, onFinishAction);
    }).Unscaled();
}

void LoadingScreenController::FadeOutScreen(Callback onFinishAction, float fadeDuration)
{
    fadeGroupCanvas->SetAlpha(1);
    // Fading from 1 to 1 serves as a wait that Fade can cancel. With a duration of 0.5 the whole
    // sequence takes 1 second.
    Fade(1, 1, fadeDuration, [this, onFinishAction, fadeDuration] {
        loadingVisuals->SetActive(false);
        Fade(1, 0, fadeDuration, [this, onFinishAction] {
            fadeGroupCanvas->SetBlocksTouches(false);
            *isFading = false;
            // Called last, so that an action which starts a new FadeInScreen does not have its
            // flag and touch blocking cleared afterwards.
            if (onFinishAction)
                onFinishAction();
        });
    });
}

Tween LoadingScreenController::Fade(float from, float to, float duration, Callback onFaded)
{
    Tween::Cancel(fadeTweenId);
    Tween fade = Tween::Value(*this, from, to, duration, [this](float alpha) { fadeGroupCanvas->SetAlpha(alpha); });
    fade.Ease(engine::Ease::InOutQuad).OnComplete(std::move(onFaded));
    fadeTweenId = fade;
    return fade;
}

} // namespace VidorudIvode
