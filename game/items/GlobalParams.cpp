/*
 * Supplies the tuning values for handling items, from the selected asset or else from defaults.
 * Created keeps the instance across scenes and, if the selector is enabled, picks the first tuning
 * and hooks the developer window to drawing. A choice in that window goes through Select, so the
 * next call of Params returns the new tuning. Without the selector, the selection from content
 * stands and Created does not touch the time scale.
 */
#include "game/items/GlobalParams.h"

#include "engine/core/Log.h"
#include "engine/devgui/DevGui.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "game/placement/PlacementCurves.h"

#include <imgui/imgui.h>

#include <cmath>

namespace VidorudIvode {

namespace {

// Lets Params return a reference even when there is no instance or no selection.
engine::PerRun<GlobalParamsSO> defaults;

/// "Tuning_Fast_v2" is listed as "Fast".
std::string OptionName(std::string_view name)
{
    // Without an underscore, find returns npos and adding 1 wraps to 0, so nothing is removed:
    // "Fast" stays "Fast". "Tuning_Fast_v2" first becomes "Fast_v2", and the next line cuts it at
    // the underscore.
    name.remove_prefix(name.find('_') + 1);
    return std::string(name.substr(0, name.find('_')));
}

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
    f.Method("LogSupportedObjectsCount", this, &GlobalParamsSO::LogSupportedObjectsCount);
}

float GlobalParamsSO::FollowSpeed(float distance) const
{
    // With a speed of 150 and a distance limit of 12.5, an item 6.25 away reads the curve at 0.5;
    // a curve value of 0.4 there gives 60. Beyond the limit the curve is read at 1. A limit of
    // zero reads it at 0 instead of dividing.
    return maxFollowSpeed * followSpeedCurve.At(maxFollowDist == 0 ? 0 : engine::Clamp01(distance / maxFollowDist));
}

void GlobalParamsSO::SetTimeScale() const { engine::Time::SetScale(timeScale); }

void GlobalParamsSO::LogSupportedObjectsCount()
{
    // The defaults give 0.1 / -0.0001, so 1000 objects; the sign is dropped because the increment
    // may be negative.
    engine::LogInfo("Supported objects: {:g}", std::abs(zStepByY / zAxisIncrement));
}

void GlobalParams::Fields(engine::FieldVisitor& f)
{
    f("allParams", allParams);
    f("selectedParams", selectedParams);
    f("generateDropdown", generateDropdown);
}

void GlobalParams::Created()
{
    MonoSingletonLazy::Created();
    // A surplus instance stops here, or it would add a second selector window.
    if (Instance() != this)
        return;
    engine::Scenes::Keep(GetObject());
    if (!generateDropdown || allParams.empty())
        return;
    // Replaces a selection made in content. The list is known not to be empty here.
    Select(allParams.front());
    engine::DevGui::OnDraw().Add(this, &GlobalParams::DrawDropdown);
}

const GlobalParamsSO& GlobalParams::Params()
{
    const GlobalParams* instance = Instance();
    return instance && instance->selectedParams ? *instance->selectedParams : *defaults;
}

void GlobalParams::DrawDropdown()
{
    if (ImGui::Begin("Tuning", nullptr, ImGuiWindowFlags_AlwaysAutoResize))
        for (const engine::Ref<GlobalParamsSO>& params : allParams)
            if (ImGui::RadioButton(OptionName(params->Name()).c_str(), params == selectedParams))
                Select(params);
    // Dear ImGui wants End after each Begin, even when Begin returns false, so this stays outside
    // the condition.
    ImGui::End();
}

void GlobalParams::Select(const engine::Ref<GlobalParamsSO>& params)
{
    selectedParams = params;
    // The time scale is global state, so it has to follow the selection.
    selectedParams->SetTimeScale();
}

} // namespace VidorudIvode
