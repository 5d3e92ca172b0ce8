#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/time/Ease.h"
#include "game/core/MonoSingleton.h"
#include "game/lights/AreaLightParams.h"
#include "game/lights/GlobalLightsData.h"

#include <vector>

namespace LightsSystem {

class LightSource;
class LitColorBase;

/// A scene's ambient light: the day or night level plus a share of each active lamp. Animates the change between day
/// and night.
class LightsManager final : public VidorudIvode::MonoSingleton<LightsManager> {
public:
    /// Also raised on every step of a transition.
    static engine::Event<>& OnLightChanged();

    float GlobalLightSum() const { return engine::Clamp01(globalAreaLight + globalSourcesLight); }
    float GlobalAreaLight() const { return globalAreaLight; }
    float GlobalSourcesLight() const { return globalSourcesLight; }
    void SetGlobalAreaLight(float light);
    const AreaLightParamsSO& AreaLightParams() const { return areaLightParams ? *areaLightParams : usualParams; }

    /// The sources that are emitting.
    const std::vector<engine::Ref<LightSource>>& LightSources() const { return lightSources; }
    void AddLightSource(LightSource& source);
    void RemoveLightSource(LightSource& source);

    /// Registers a lit colour to receive the ambient light.
    void AssignSelf(LitColorBase& lit);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Started() override;

private:
    float LightAt(DayCycle dayCycle) const;
    void OnDayCycleChanged(DayCycle dayCycle);
    void UpdateSourcesGlobalLight();
    void ApplyGlobalLights();

    float dayCycleTransitionDuration = 2;
    engine::Ease dayCycleTransitionCurve = engine::Ease::InOutSine;
    engine::Ref<AreaLightParamsContainerSO> areaLightParamsContainer;
    engine::Ref<const AreaLightParamsSO> areaLightParams; // of this scene
    AreaLightParamsSO usualParams;                        // fallback defaults

    std::vector<engine::Ref<LitColorBase>> litItems;
    std::vector<engine::Ref<LightSource>> lightSources;
    float globalAreaLight = 0;
    float globalSourcesLight = 0;
    bool isStarted = false; // no light is applied before Started
    int dayCycleTransitionTweenId = -1;
};

} // namespace LightsSystem
