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
    /// White, with an error in the log, where there is none.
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

/// Gives what is drawn beside it another colour by night.
class DayCycleRecolor final : public DayCycleComponent {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    void Show(DayCycle dayCycle, bool animate) override;

private:
    bool multiply = false; // with the colour that it had at first
    engine::Ref<DayCycleRecolorDataSO> colorData;
    engine::Ref<DayCycleTransitionDataSO> transitionData;
    bool instantTransition = false;
    engine::Color originalColor;
    int tweenId = -1;
};

/// The same for named colours of its material.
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
