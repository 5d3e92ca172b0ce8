#pragma once

#include "engine/render/SpriteRenderer.h"

namespace VidorudIvode {

/// Lets the texture of a picture run through it: water, a conveyor belt.
class InfiniteMaterialScrollEffect final : public engine::Component {
public:
    void StartInfiniteScroll();
    void StopInfiniteScroll();

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override { StopInfiniteScroll(); }

private:
    engine::Routine Scroll();

    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    engine::Vec2 scrollSpeed; // shares of the texture a second
    bool autoStart = false;
    engine::RoutineId scrollCoroutine = 0;
};

} // namespace VidorudIvode
