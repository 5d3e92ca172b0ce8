#pragma once

#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Switches a push button between its default and pressed visuals.
class PressEffect final : public engine::Component {
public:
    void PlayPressedVisual(); // for `duration` seconds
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
