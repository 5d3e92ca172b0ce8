#pragma once

#include "engine/render/Renderer.h"

namespace engine {

/// What fills a rectangle of the interface, and with it takes the touches there.
class UiGraphic : public Renderer {
public:
    void Fields(FieldVisitor& f) override;

    bool TakesTouches() const { return takesTouches; }
    void SetTakesTouches(bool on) { takesTouches = on; }

    Rect LocalBounds() const override;

private:
    bool takesTouches = true;
};

/// A place to touch where nothing is drawn.
class TouchArea final : public UiGraphic {
public:
    void Draw(Painter&) const override {}
};

} // namespace engine
