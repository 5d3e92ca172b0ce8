#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "game/core/GenericCondition.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/actions/ItemRotation.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

class ItemVisualController;
class PlacementStackable;

/// The pose of an item's visual in one orientation, and the size of its boxes.
struct RotationParams {
    engine::Vec3 LocalPos;
    engine::Vec3 LocalRot;
    engine::Vec2 BoundsSize{1, 1};
    engine::Vec2 BoundsOffset;

    void Fields(engine::FieldVisitor& f);
};

/// Base of the actions that pose an item's visual and resize its boxes to match.
class ItemOrientationAction : public FlagAction {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    void Apply(const RotationParams& params, bool animated, float defaultDuration);

private:
    bool overrideDefaultRotationDuration = false;
    float customRotationDuration = 0;
    engine::Ref<ItemVisualController> visualController;
    engine::Ref<BoundsCollider> bounds;
    bool autoSerializeBoundsCollider = true;
    engine::Ref<OverlapCollider> overlapCollider; // optional, resized with the bounds
};

struct RotationData {
    ItemRotation itemRotation = ItemRotation::Horizontal;
    void Fields(engine::FieldVisitor& f) { f("itemRotation", itemRotation); }
};

/// For items that lie in some places and stand in others. An item that holds something does not stand up.
class ActionFullyRotate : public ItemOrientationAction, public SavableComponent<RotationData> {
public:
    ItemRotation ActiveRotation() const { return activeRotation; }
    /// `placement` is the one that asks, if any.
    void SetRotation(ItemRotation rotation, bool animated, const PlacementBase* placement = nullptr);
    void ApplyActiveRotation() { SetRotation(activeRotation, true); }
    void OnHandPlacementAction() { SetRotation(preferredHandRotation, true); }
    engine::Vec2 GetBoundsForRotation(ItemRotation rotation) const { return ParamsFor(rotation).BoundsSize; }
    void SetHorizontalRotationSizeAndOffset(engine::Vec2 size, engine::Vec2 offset);
    engine::Event<ItemRotation> OnItemRotated;

    RotationData State() const override;
    void Restore(const RotationData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    virtual void OnDragStarted() { SetRotation(dragRotation, true); }

private:
    static constexpr float ROTATION_DURATION = 0.3f;

    const RotationParams& ParamsFor(ItemRotation rotation) const;

    ItemRotation activeRotation = ItemRotation::Horizontal;
    ItemRotation preferredHandRotation = ItemRotation::Horizontal;
    ItemRotation dragRotation = ItemRotation::Vertical;
    bool shouldKeepRotationOnHandPlacement = false;
    engine::Ref<DragControllerBase> dragController;
    RotationParams horizontalRotation;
    RotationParams verticalRotation;
    std::vector<engine::Ref<ItemsContainer>> ignoredContainers; // whose contents do not keep it lying
};

/// Turns on pick-up only while all its conditions hold, and lies down when something is stacked on it.
class ActionFullyRotateDuringState final : public ActionFullyRotate {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

protected:
    void OnDragStarted() override;

private:
    void OnItemStacked(ItemBase&) { SetRotation(ItemRotation::Horizontal, true); }

    std::vector<GenericCondition> conditions;
    engine::Ref<PlacementStackable> placementStackable;
};

} // namespace VidorudIvode
