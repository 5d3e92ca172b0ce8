#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Color.h"
#include "game/lights/DayCycleComponent.h"

#include <string>
#include <vector>

namespace LightsSystem {

class DayCycleTransitionDataSO;

/// A colour for the day and one for the night.
class DayCycleRecolorDataSO final : public engine::Asset {
public:
    /// Logs an error and returns white if the cycle has no colour.
    engine::Color GetTargetColor(DayCycle dayCycle) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    struct ColorData {
        DayCycle dayCycle = DayCycle::Day;
        engine::Color color;
        void Fields(engine::FieldVisitor& f);
    };
    std::vector<ColorData> colors;
};

/// Sets the colour of the object's renderer by day cycle.
class DayCycleRecolor final : public DayCycleComponent {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    void Show(DayCycle dayCycle, bool animate) override;

private:
    bool multiply = false; // multiply with the original colour
    engine::Ref<DayCycleRecolorDataSO> colorData;
    engine::Ref<DayCycleTransitionDataSO> transitionData;
    bool instantTransition = false;
    engine::Color originalColor;
    int tweenId = -1;
};

/// Sets colour properties of the renderer's material by day cycle.
class DayCycleShaderRecolor final : public DayCycleComponent {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void Show(DayCycle dayCycle, bool animate) override;

private:
    struct GradientColorData {
        engine::Color color;
        std::string propertyName;
        void Fields(engine::FieldVisitor& f);
    };
    struct GradientColorContainer {
        DayCycle dayCycle = DayCycle::Day;
        std::vector<GradientColorData> gradientColors;
        void Fields(engine::FieldVisitor& f);
    };
    engine::Ref<DayCycleTransitionDataSO> transitionData;
    std::vector<GradientColorContainer> colorContainers;
    std::vector<int> tweenIds;
};

} // namespace LightsSystem
