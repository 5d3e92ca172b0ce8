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

/// The light of a place: that of the day or of the night, and a little from each lamp that is on.
/// Goes from one to the other with the time of day.
class LightsManager final : public VidorudIvode::MonoSingleton<LightsManager> {
public:
    /// With every step of that way too.
    static engine::Event<>& OnLightChanged();

    float GlobalLightSum() const { return engine::Clamp01(globalAreaLight + globalSourcesLight); }
    float GlobalAreaLight() const { return globalAreaLight; }
    float GlobalSourcesLight() const { return globalSourcesLight; }
    void SetGlobalAreaLight(float light);
    const AreaLightParamsSO& AreaLightParams() const { return areaLightParams ? *areaLightParams : usualParams; }

    /// Those that are on.
    const std::vector<engine::Ref<LightSource>>& LightSources() const { return lightSources; }
    void AddLightSource(LightSource& source);
    void RemoveLightSource(LightSource& source);

    /// From now on it has the light of the place.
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
    engine::Ref<const AreaLightParamsSO> areaLightParams; // of this place
    AreaLightParamsSO usualParams;                        // without any

    std::vector<engine::Ref<LitColorBase>> litItems;
    std::vector<engine::Ref<LightSource>> lightSources;
    float globalAreaLight = 0;
    float globalSourcesLight = 0;
    bool isStarted = false; // until then nothing is lit
    int dayCycleTransitionTweenId = -1;
};

} // namespace LightsSystem
