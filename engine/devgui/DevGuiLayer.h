#pragma once

#include "engine/render/Renderer.h"

namespace engine {

/// Shows what the tools of developers have drawn, in front of everything.
class DevGuiLayer final : public Renderer {
public:
    void Created() override;
    bool IsOnScreen() const override { return true; }
    Rect LocalBounds() const override;
    void Draw(Painter& painter) const override;
};

} // namespace engine
