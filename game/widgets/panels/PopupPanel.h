#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/ui/CanvasGroup.h"

#include <vector>

namespace VidorudIvode {

class WarpText;

/// A panel that springs open over a dimmed background when it is switched on. Popups share the background: the first to
/// open fades it in, the last to close removes it.
class PopupPanel final : public engine::Component {
public:
    void CloseWithScale();
    bool HasFade() const { return fade != nullptr; }
    bool HasPersistentFade() const { return persistentFade; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    void ScaleIn();
    void FadeInGroups();
    void FadeInBackground();
    void RemoveBackground();

    engine::Ref<engine::CanvasGroup> fade;
    bool removeFadeOnDisable = false;
    bool persistentFade = false; // uses its own background, not the shared one
    float scaleDuration = 0.65f;
    float bgFadeDuration = 0.65f;
    engine::Event<> onStartOpenEvent;
    engine::Event<> onOpenEvent;
    engine::Event<> onCloseEvent;
    float fadeInCanvasGroupDuration = 0.3f;
    bool disableInteractibleBeforeFade = true;
    std::vector<engine::Ref<engine::CanvasGroup>> fadeInCanvasGroups; // faded in after opening
    std::vector<engine::Ref<WarpText>> warpTexts;
    engine::Vec3 initialScale;
};

} // namespace VidorudIvode
