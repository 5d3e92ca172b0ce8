#pragma once

#include "engine/render/SpriteRenderer.h"

namespace VidorudIvode {

/// Scrolls a sprite's texture endlessly, e.g. for water or a conveyor belt.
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
    engine::Vec2 scrollSpeed; // texture lengths per second
    bool autoStart = false;
    engine::RoutineId scrollCoroutine = 0;
};

} // namespace VidorudIvode
