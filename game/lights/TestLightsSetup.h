#pragma once

#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}

namespace LightsSystem {

/// Developer helpers for previewing a scene's lighting.
class TestLightsSetup {
public:
    static void ChangeGlobalLight(float increment);
    /// Turns every switchable lamp of the scene on or off.
    static void SetLightSourcesEmission(bool active);
};

/// Developer check that a sprite has a texture to light.
class TestLitColor final : public engine::Component {
public:
    void TestTexture(); // logs the texture's size, or an error

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::SpriteRenderer> sr;
};

} // namespace LightsSystem
