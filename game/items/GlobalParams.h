#pragma once

#include "engine/assets/Asset.h"
#include "engine/time/Curve.h"
#include "engine/time/Ease.h"
#include "game/core/MonoSingleton.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// Tuning values for dragging, tapping and placing items.
class GlobalParamsSO final : public engine::Asset {
public:
    // Dragging.
    bool centerAtPivotPoint = false; // else an item keeps its offset from the finger
    float dragHeightOffset = 0.5f;   // above the finger
    float maxAreaForOffset = 0;      // larger items get no height offset
    bool useDynamicHeightOffset = false;
    float dynamicHeightOffsetStrength = 1;
    float maxFollowSpeed = 150;
    float maxFollowDist = 12.5f;
    engine::Curve followSpeedCurve; // fraction of maxFollowSpeed by fraction of maxFollowDist
    float pickupThresholdDuration = 0.2f;
    float pickupAnimDuration = 0.1f;
    float pickupScaleMult = 1.2f;
    engine::Ease pickupTweenType = engine::Ease::OutQuad;

    // Tapping.
    float clickAnimDuration = 0.2f;
    float clickScaleMult = 1.15f;
    engine::Ease clickTweenType = engine::Ease::OutQuad;

    // Placing.
    float placeSpeed = 20;
    float placeAccelerate = 50;
    float overlapNeededToInteract = 0.5f;
    bool useBounce = false;
    engine::Ref<PlacementBounceSO> placementBounce;
    engine::Ref<PlacementCurveSO> placementCurve;
    bool alwaysPlaceInFront = false;

    // Depth.
    float zAxisIncrement = -0.0001f; // between items at the same height
    float zStepByY = 0.1f;           // per step of the sorting order

    float timeScale = 1;

    /// Speed of a dragged item at this distance from its target.
    float FollowSpeed(float distance) const;
    void SetTimeScale() const;
    /// Logs how many items fit at one height before their depth reaches the next.
    void LogSupportedObjectsCount();

    void Fields(engine::FieldVisitor& f) override;
};

/// Holds the selected tuning asset. Persists across scenes.
class GlobalParams final : public MonoSingletonLazy<GlobalParams> {
public:
    /// Do not cache the result: a developer may switch tunings.
    /// Returns the defaults if no tuning is loaded.
    static const GlobalParamsSO& Params();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void DrawDropdown();
    void Select(const engine::Ref<GlobalParamsSO>& params);

    std::vector<engine::Ref<GlobalParamsSO>> allParams;
    engine::Ref<GlobalParamsSO> selectedParams;
    bool generateDropdown = false; // shows a developer selector and starts with the first tuning
};

} // namespace VidorudIvode
