#pragma once

#include "engine/render/Renderer.h"

namespace engine {

/// Base of UI renderers that fill their rectangle and receive the touches on it.
class UiGraphic : public Renderer {
public:
    void Fields(FieldVisitor& f) override;

    bool TakesTouches() const { return takesTouches; }

    Rect LocalBounds() const override;

private:
    bool takesTouches = true;
};

/// An invisible touch target.
class TouchArea final : public UiGraphic {
public:
    void Draw(Painter&) const override {}
};

} // namespace engine
