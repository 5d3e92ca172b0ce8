#pragma once

#include "engine/core/Vec.h"
#include "game/locations/park/skating/SkateRampData.h"

#include <vector>

namespace engine {
class Collider;
class SplineContainer;
} // namespace engine

namespace VidorudIvode {

class FlipOnDragController;
class ItemDraggableBase;
class SavableAvatar;

/// What a dragged rider plays on one stretch of the ramp.
struct ItemDragAnimationRange {
    float minProgress = 0;
    float maxProgress = 0;
    SkateRampAnimations animations;

    AnimationData* GetAnimation(SkateRampAnimationType type) const { return FindRideAnimation(animations, type); }
    void Fields(engine::FieldVisitor& f);
};

/// Keeps one dragged rider on a ramp's spline, as near to the finger as it can get.
class RampDragInteractionInstance {
public:
    struct Path {
        engine::Ref<engine::SplineContainer> splineContainer;
        std::vector<ItemDragAnimationRange> itemDragAnimationRanges;
        engine::Ref<engine::Collider> dragBoundsCollider; // optional: outside it, the finger moves nothing
        float rotationSmoothSpeed = 0;
    };

    /// `dragged` is the rider itself, or its skateboard.
    void InitializeData(ItemBase& dragged, SavableAvatar& rider, SkateRampAnimations defaultAnimations, Path newPath);
    void ModifyInitialData(Path newPath);
    /// Call it after the drag controller has moved the item: this step takes that move back.
    void Update();
    void ClearData();

    ItemBase* Item() const;

private:
    static constexpr float MIN_DRAG_DISTANCE = 0.025f; // less than this in a frame does not turn the rider

    void UpdateFacing(float t, float x);
    void UpdateAnimation(float t);
    void StopCurrentAnimation();

    engine::Ref<ItemBase> item;
    engine::Ref<ItemDraggableBase> draggableItem;
    engine::Ref<AnimationController> avatarAnimationController;
    engine::Ref<FlipOnDragController> flipOnDragController;
    SkateRampAnimationType itemDragAnimationType = SkateRampAnimationType::Skateboard;
    SkateRampAnimations defaultAnimationData;
    Path path;

    float lastNormalizedT = 0;
    engine::Vec3 lastEvaluatedPos;
    engine::Vec2 itemFlipVector{1, 1};
    engine::Ref<AnimationData> currentAnimation;
};

} // namespace VidorudIvode
