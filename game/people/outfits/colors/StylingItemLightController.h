#pragma once

#include <memory>

namespace engine {
class Material;
}
namespace LightsSystem {
class LightSource;
}

namespace VidorudIvode {

/// The material and light source of glowing clothes, worn or loose.
class StylingItemLightController {
public:
    /// A copy that the light of the room does not darken.
    static std::shared_ptr<engine::Material> GetAlwaysLitMaterial(const engine::Material& source);
    /// A new round light in the scene; null when its template is missing.
    static LightsSystem::LightSource* GetCircleLightSource();
};

} // namespace VidorudIvode
