#pragma once

#include "engine/render/SpriteRenderer.h"

namespace VidorudIvode {

/// Cycles a sprite's colour through all hues.
class HueChangeEffect final : public engine::Component {
public:
    void StartHueLoop();
    void StopHueLoop();

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override { StopHueLoop(); }

private:
    engine::Routine Loop();

    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    float changeSpeed = 0; // cycles per second
    bool autoStart = false;
    engine::RoutineId hueChangeCoroutine = 0;
};

} // namespace VidorudIvode
