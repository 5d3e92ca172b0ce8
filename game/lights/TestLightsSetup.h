#pragma once

namespace LightsSystem {

/// Developer helpers for previewing a scene's lighting.
class TestLightsSetup {
public:
    static void ChangeGlobalLight(float increment);
    /// Turns every switchable lamp of the scene on or off.
    static void SetLightSourcesEmission(bool active);
};

} // namespace LightsSystem
