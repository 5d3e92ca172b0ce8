#pragma once

#include "engine/scene/Component.h"

namespace VidorudIvode {

/// A push button: one look at rest, another while it is pressed.
class PressEffect final : public engine::Component {
public:
    void PlayPressedVisual(); // for the duration
    void StopPressedVisual();
    void SetPressed() { Show(true); }
    void SetDefault() { Show(false); }

    void Fields(engine::FieldVisitor& f) override;

private:
    void Show(bool pressed);

    engine::Ref<engine::Object> defaultGO;
    engine::Ref<engine::Object> pressedGO;
    float duration = 0;
    int pressTweenId = -1;
};

} // namespace VidorudIvode
