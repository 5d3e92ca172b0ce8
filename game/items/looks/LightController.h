#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace VidorudIvode {
class ClickActionStateChanger;
}

namespace LightsSystem {

class LightSource;

/// A lamp that is switched with a tap.
class LightController final : public engine::Component {
public:
    /// True in state 0, even for an inverted lamp.
    bool IsLightOn() const;
    const std::vector<engine::Ref<LightSource>>& LightSources() const { return lightSources; }
    void SetLightState(bool on);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    void Show(int state, bool playerClicked);

    engine::Ref<VidorudIvode::ClickActionStateChanger> stateChanger;
    engine::Ref<engine::Object> lightOnGO; // active only while the lamp is lit
    bool invertLightValue = false;         // lit in every state except 0, instead of only in 0
    std::vector<engine::Ref<LightSource>> lightSources;
};

} // namespace LightsSystem
