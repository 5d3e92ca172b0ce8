#pragma once

namespace LightsSystem {

/// For developers who want to see a place in another light.
class TestLightsSetup {
public:
    static void ChangeGlobalLight(float increment);
    /// Every lamp of the scene that can be switched.
    static void SetLightSourcesEmission(bool active);
};

} // namespace LightsSystem
