#pragma once

#include "engine/time/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/MonoSingleton.h"

#include <functional>
#include <string>

namespace VidorudIvode {

class LoadingAvatarController;
class LoadingTextController;

/// Covers the game while a scene loads or is reset. Persists across scenes.
class LoadingScreenController final : public MonoSingleton<LoadingScreenController> {
public:
    using Callback = std::function<void()>;

    /// Runs the action half a second after the screen is covered. `loadingScene` selects the avatar.
    void FadeInScreen(const std::string& loadingScene, Callback onFinishAction, float fadeDuration);
    /// Waits for `fadeDuration`, then fades out over the same time.
    void FadeOutScreen(Callback onFinishAction, float fadeDuration);
    /// Blocks touches; with `resetFade` it also makes the cover transparent.
    void ResetFadeCanvas(bool resetFade);
    /// True from the start of FadeInScreen until FadeOutScreen has finished.
    static bool IsFading();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    engine::Tween Fade(float from, float to, float duration, Callback onFaded);

    engine::Ref<engine::CanvasGroup> fadeGroupCanvas;
    engine::Ref<engine::Object> loadingVisuals; // shown only while fully covered
    engine::Ref<LoadingAvatarController> avatarController;
    engine::Ref<LoadingTextController> textController;
    int fadeTweenId = -1;
};

} // namespace VidorudIvode
