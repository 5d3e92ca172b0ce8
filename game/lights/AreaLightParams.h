#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Color.h"
#include "game/core/names/Forward.h"

#include <vector>

namespace LightsSystem {

/// Lighting settings of one scene.
class AreaLightParamsSO final : public engine::Asset {
public:
    bool IsFor(VidorudIvode::SceneNames scene) const { return sceneSpecific && sceneName == scene; }
    float DayGlobalLight() const { return dayGlobalLight; }
    float NightGlobalLight() const { return nightGlobalLight; }
    engine::Color NightColorTint() const { return nightColorTint; } // the colour of fully unlit objects
    float SourceLightMultiplier() const { return sourceLightMultiplier; }

    void Fields(engine::FieldVisitor& f) override;

private:
    bool sceneSpecific = true;
    VidorudIvode::SceneNames sceneName{};
    float dayGlobalLight = 0.9f;
    float nightGlobalLight = 0.3f;
    engine::Color nightColorTint = engine::kBlack;
    float sourceLightMultiplier = 0.2f; // fraction of each lamp's strength added to the ambient light
};

/// The lighting settings of all scenes.
class AreaLightParamsContainerSO final : public engine::Asset {
public:
    /// Returns the default settings for a scene that has none.
    const AreaLightParamsSO* GetAreaLightParams(VidorudIvode::SceneNames scene) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<AreaLightParamsSO> defaultAreaLightParams;
    std::vector<engine::Ref<AreaLightParamsSO>> areaLightParams;
};

} // namespace LightsSystem
