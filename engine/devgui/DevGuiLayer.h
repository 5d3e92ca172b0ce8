#pragma once

#include "engine/render/Renderer.h"

namespace engine {

/// Renders ImGui's draw data on top of everything else.
class DevGuiLayer final : public Renderer {
public:
    void Created() override;
    bool IsOnScreen() const override { return true; }
    Rect LocalBounds() const override;
    void Draw(Painter& painter) const override;
};

} // namespace engine
