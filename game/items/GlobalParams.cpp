#include "game/items/GlobalParams.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "game/placement/PlacementCurves.h"

#include <cmath>

namespace VidorudIvode {

namespace {

engine::PerRun<GlobalParamsSO> defaults;

} // namespace

void GlobalParamsSO::Fields(engine::FieldVisitor& f)
{
    f("centerAtPivotPoint", centerAtPivotPoint);
    f("dragHeightOffset", dragHeightOffset);
    f("maxAreaForOffset", maxAreaForOffset);
    f("useDynamicHeightOffset", useDynamicHeightOffset);
    f("dynamicHeightOffsetStrength", dynamicHeightOffsetStrength);
    f("maxFollowSpeed", maxFollowSpeed);
    f("maxFollowDist", maxFollowDist);
    f("followSpeedCurve", followSpeedCurve);
    f("pickupThresholdDuration", pickupThresholdDuration);
    f("pickupAnimDuration", pickupAnimDuration);
    f("pickupScaleMult", pickupScaleMult);
    f("pickupTweenType", pickupTweenType);
    f("clickAnimDuration", clickAnimDuration);
    f("clickScaleMult", clickScaleMult);
    f("clickTweenType", clickTweenType);
    f("placeSpeed", placeSpeed);
    f("placeAccelerate", placeAccelerate);
    f("overlapNeededToInteract", overlapNeededToInteract);
    f("useBounce", useBounce);
    f("placementBounce", placementBounce);
    f("placementCurve", placementCurve);
    f("alwaysPlaceInFront", alwaysPlaceInFront);
    f("zAxisIncrement", zAxisIncrement);
    f("zStepByY", zStepByY);
    f("timeScale", timeScale);
}

void GlobalParamsSO::SetTimeScale() const { engine::Time::SetScale(timeScale); }

void GlobalParams::Fields(engine::FieldVisitor& f)
{
    f("allParams", allParams);
    f("selectedParams", selectedParams);
    f("generateDropdown", generateDropdown);
}

void GlobalParams::Created()
{
    MonoSingletonLazy::Created();
    if (Instance() != this)
        return;
    engine::Scenes::Keep(GetObject());
    if (generateDropdown && !allParams.empty())
        DropdownValueChanged(0);
}

const GlobalParamsSO& GlobalParams::Params()
{
    const GlobalParams* instance = Instance();
    return instance && instance->selectedParams ? *instance->selectedParams : *defaults;
}

std::vector<std::string> GlobalParams::DropdownOptions() const
{
    std::vector<std::string> options;
    for (const engine::Ref<GlobalParamsSO>& params : allParams) {
        const std::string name(params->Name());
        const size_t from = name.find('_') + 1;
        options.push_back(name.substr(from, name.find('_', from) - from));
    }
    return options;
}

void GlobalParams::DropdownValueChanged(int index)
{
    selectedParams = allParams[static_cast<size_t>(index)];
    selectedParams->SetTimeScale();
}

} // namespace VidorudIvode
