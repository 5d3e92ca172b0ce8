#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"
#include "engine/reflection/Enum.h"
#include "game/items/Forward.h"
#include "game/people/animation/Forward.h"

#include <vector>

namespace VidorudIvode {

ENGINE_ENUM(SkateRampAnimationType, Skateboard = 0, Rollerblades = 1)
ENGINE_ENUM(SkateRampProgressEventType, None = 0, Animation = 1, ToggleRotation = 2, TargetRotation = 3, DropKey = 4)

/// The animation for one kind of ride.
struct SkateRampAnimationDataSet {
    SkateRampAnimationType type = SkateRampAnimationType::Skateboard;
    engine::Ref<AnimationData> data;

    void Fields(engine::FieldVisitor& f);
};

using SkateRampAnimations = std::vector<SkateRampAnimationDataSet>;

/// Of the first entry for that kind of ride; null if there is none.
AnimationData* FindRideAnimation(const SkateRampAnimations& animations, SkateRampAnimationType type);

/// What riders play on a ramp's edge.
class SkateRampDefaultAnimationData final : public engine::Asset {
public:
    /// True for the animations that send a ready rider down the ramp.
    bool IsStartAnimation(const AnimationData& animation) const;
    AnimationData* GetReadyIdleAnimation(SkateRampAnimationType type) const
    {
        return FindRideAnimation(interactionReadyIdleAnimations, type);
    }

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<engine::Ref<AnimationData>> interactionStartAnimations;
    SkateRampAnimations interactionReadyIdleAnimations;
};

/// What happens when a rider passes a point of the ramp. `actionType` says which fields count.
class SkateRampEvent : public engine::Asset {
public:
    SkateRampProgressEventType actionType = SkateRampProgressEventType::None;
    SkateRampAnimations animations;
    bool toggleRotation = false;    // whether the rider turns with the slope from now on
    bool useTargetRotation = false; // a fixed angle in place of the slope
    float targetRotation = 0;

    AnimationData* GetAnimation(SkateRampAnimationType type) const { return FindRideAnimation(animations, type); }

    void Fields(engine::FieldVisitor& f) override;
};

/// Shakes a hidden key out of the ramp. The ramp links the key, and the link ends with the drop.
class SkateRampProgressEventDropKey final : public SkateRampEvent {
public:
    SkateRampProgressEventDropKey() { actionType = SkateRampProgressEventType::DropKey; }

    int KeyItemID() const { return keyItemID; }
    ItemDraggable* KeyDraggable() const;
    void SetKeyItem(ItemDraggable& key);
    void PerformCustomEventAction();

    void Fields(engine::FieldVisitor& f) override;

private:
    int keyItemID = 0;    // main id
    float dropHeight = 0; // below the rider

    engine::Ref<ItemDraggable> keyDraggable;
};

struct SkateRampProgressEvent {
    float progress = 0; // along the spline, counted from where the run began
    engine::Ref<SkateRampEvent> eventAction;

    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
