#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/ui/CanvasGroup.h"

#include <vector>

namespace VidorudIvode {

class WarpText;

/// A panel that springs open when it is switched on, over a background that darkens. Popups share
/// the background: the first brings it, the last takes it away.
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
    bool persistentFade = false; // its own, and never shared
    float scaleDuration = 0.65f;
    float bgFadeDuration = 0.65f;
    engine::Event<> onStartOpenEvent;
    engine::Event<> onOpenEvent;
    engine::Event<> onCloseEvent;
    float fadeInCanvasGroupDuration = 0.3f;
    bool disableInteractibleBeforeFade = true;
    std::vector<engine::Ref<engine::CanvasGroup>> fadeInCanvasGroups; // seen once it is open
    std::vector<engine::Ref<WarpText>> warpTexts;
    engine::Vec3 initialScale;
};

} // namespace VidorudIvode
