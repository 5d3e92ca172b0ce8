#pragma once

#include "engine/render/Sprite.h"

#include <array>
#include <memory>

namespace engine {
class Camera;
}

namespace VidorudIvode {

class CapturePhotoSettingsSO;

/// A camera view that is refreshed on the graphics device and never read back. It alternates between
/// two textures, because the camera may be looking at the display that shows the previous view.
class LiveView {
public:
    /// The sprite is centred, and keeps its picture until the second next call.
    engine::Sprite& Capture(const engine::Camera& camera, const CapturePhotoSettingsSO& settings);

private:
    std::array<std::unique_ptr<engine::Sprite>, 2> views; // the latest first
};

} // namespace VidorudIvode
