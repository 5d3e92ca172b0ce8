#pragma once

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"

#include <optional>

namespace VidorudIvode {

/// Where the main camera shows a point of the world, in Dear ImGui's pixels: from the top left. None without a camera.
inline std::optional<engine::Vec2> WorldToDevGui(engine::Vec2 point)
{
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera)
        return std::nullopt;
    const engine::Vec2 pixel = camera->WorldToScreen(point);
    return engine::Vec2{pixel.x, engine::Screen::Size().y - pixel.y};
}

} // namespace VidorudIvode
