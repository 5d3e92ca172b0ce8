#pragma once

#include "engine/assets/Asset.h"
#include "engine/time/Curve.h"
#include "engine/time/Ease.h"
#include "game/core/MonoSingleton.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// How it feels to play with things.
class GlobalParamsSO final : public engine::Asset {
public:
    // Carrying.
    bool centerAtPivotPoint = false; // else an item keeps its place under the finger
    float dragHeightOffset = 0.5f;   // above the finger
    float maxAreaForOffset = 0;      // larger items are not lifted
    bool useDynamicHeightOffset = false;
    float dynamicHeightOffsetStrength = 1;
    float maxFollowSpeed = 150;
    float maxFollowDist = 12.5f;
    engine::Curve followSpeedCurve; // share of the speed by the share of the distance
    float pickupThresholdDuration = 0.2f;
    float pickupAnimDuration = 0.1f;
    float pickupScaleMult = 1.2f;
    engine::Ease pickupTweenType = engine::Ease::OutQuad;

    // Tapping.
    float clickAnimDuration = 0.2f;
    float clickScaleMult = 1.15f;
    engine::Ease clickTweenType = engine::Ease::OutQuad;

    // Putting down.
    float placeSpeed = 20;
    float placeAccelerate = 50;
    float overlapNeededToInteract = 0.5f;
    bool useBounce = false;
    engine::Ref<PlacementBounceSO> placementBounce;
    engine::Ref<PlacementCurveSO> placementCurve;
    bool alwaysPlaceInFront = false;

    // Depth.
    float zAxisIncrement = -0.0001f; // between items of one height
    float zStepByY = 0.1f;           // for each step of the drawing order

    float timeScale = 1;

    /// How fast a carried item moves when it is this far from where it should be.
    float FollowSpeed(float distance) const;
    void SetTimeScale() const;

    void Fields(engine::FieldVisitor& f) override;
};

/// Knows which tuning is in use; stays when scenes change.
class GlobalParams final : public MonoSingletonLazy<GlobalParams> {
public:
    /// Ask for every value anew: a developer may switch. Where no scene has brought a tuning, the
    /// defaults count.
    static const GlobalParamsSO& Params();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void DrawDropdown();
    void Select(const engine::Ref<GlobalParamsSO>& params);

    std::vector<engine::Ref<GlobalParamsSO>> allParams;
    engine::Ref<GlobalParamsSO> selectedParams;
    bool generateDropdown = false; // developers choose among all, and begin with the first
};

} // namespace VidorudIvode
