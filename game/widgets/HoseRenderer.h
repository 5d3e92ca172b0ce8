#pragma once

#include "engine/render/Renderer.h"

#include <array>

namespace VidorudIvode {

/// Draws a hose or cable that hangs from this object to another. It sags less the further it is pulled.
class HoseRenderer final : public engine::Renderer {
public:
    engine::Rect LocalBounds() const override;
    void Draw(engine::Painter& painter) const override;

    void Fields(engine::FieldVisitor& f) override;
    void LateUpdate() override;

private:
    static constexpr int kPoints = 25;
    std::array<engine::Vec2, kPoints> Path() const; // in local space

    engine::Ref<engine::Object> end;
    float width = 0.2f;
    float sag = 2;    // of the middle, with both ends together
    float length = 7; // the distance at which it is nearly straight

    engine::Vec2 localEnd;
};

} // namespace VidorudIvode
