#pragma once

#include "engine/time/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/MonoSingleton.h"

#include <functional>
#include <string>

namespace VidorudIvode {

class LoadingAvatarController;
class LoadingTextController;

/// Covers the game while another scene loads, or a place is put in order. Lives as long as the run.
class LoadingScreenController final : public MonoSingleton<LoadingScreenController> {
public:
    using Callback = std::function<void()>;

    /// Half a second after all is covered, the action is run. Which scene comes decides who is seen meanwhile.
    void FadeInScreen(const std::string& loadingScene, Callback onFinishAction, float fadeDuration);
    /// Stays for as long as it then takes to lift.
    void FadeOutScreen(Callback onFinishAction, float fadeDuration);
    /// Keeps touches away, and with `resetFade` covers nothing yet.
    void ResetFadeCanvas(bool resetFade);
    /// From the beginning of the one until the end of the other.
    static bool IsFading();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    engine::Tween Fade(float from, float to, float duration, Callback onFaded);

    engine::Ref<engine::CanvasGroup> fadeGroupCanvas;
    engine::Ref<engine::Object> loadingVisuals; // only while all is covered
    engine::Ref<LoadingAvatarController> avatarController;
    engine::Ref<LoadingTextController> textController;
    int fadeTweenId = -1;
};

} // namespace VidorudIvode
