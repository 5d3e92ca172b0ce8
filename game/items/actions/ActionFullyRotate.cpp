/*
 * Turns an item between poses by changing its collider boxes and its visual together. Apply
 * carries out one pose; SetRotation decides whether a turn is allowed, records it in
 * activeRotation and raises OnItemRotated. Creation and restoring go through SetRotation without
 * animation, and State hands activeRotation back for saving. ActionFullyRotateDuringState puts
 * conditions on the turn at drag start and also listens for stacking.
 */
#include "game/items/actions/ActionFullyRotate.h"

#include "engine/core/Log.h"
#include "game/core/TransformExtensions.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/colliders/GroundCollider.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/items/looks/ItemVisualController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementStackable.h"

#include <algorithm>

namespace VidorudIvode {

void RotationParams::Fields(engine::FieldVisitor& f)
{
    f("LocalPos", LocalPos);
    f("LocalRot", LocalRot);
    f("BoundsSize", BoundsSize);
    f("BoundsOffset", BoundsOffset);
}

void ItemOrientationAction::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("overrideDefaultRotationDuration", overrideDefaultRotationDuration);
    f("customRotationDuration", customRotationDuration);
    f("visualController", visualController);
    f("bounds", bounds);
    f("autoSerializeBoundsCollider", autoSerializeBoundsCollider);
    f("overlapCollider", overlapCollider);
}

void ItemOrientationAction::Validate()
{
    FlagAction::Validate();
    if (!visualController)
        visualController = AutoSerializerItems::FindInItem<ItemVisualController>(*this);
    // With autoSerializeBoundsCollider off, an empty reference stays empty and Apply skips that
    // box.
    if (!bounds && autoSerializeBoundsCollider)
        bounds = AutoSerializerItems::FindInItem<BoundsCollider>(*this);
}

void ItemOrientationAction::Apply(const RotationParams& params, bool animated, float defaultDuration)
{
    // The boxes get the new size at the start of the turn; only the visual takes a duration. They
    // are set even for an item without a visual.
    if (bounds)
        bounds->SetBox(params.BoundsSize, params.BoundsOffset);
    if (overlapCollider)
        overlapCollider->SetBox(params.BoundsSize, params.BoundsOffset);
    if (!visualController)
        return;
    if (animated) {
        const float duration = overrideDefaultRotationDuration ? customRotationDuration : defaultDuration;
        // The animated branch passes on just x and y, while the immediate one also sets the depth.
        visualController->SetLocalPosition(params.LocalPos.XY(), duration);
        visualController->SetLocalRotation(params.LocalRot, duration);
    } else {
        TransformExtensions::SetLocalPositionAndRotationExtension(visualController->GetTransform(), params.LocalPos,
                                                                  params.LocalRot);
    }
}

// ActionFullyRotate

void ActionFullyRotate::Fields(engine::FieldVisitor& f)
{
    ItemOrientationAction::Fields(f);
    f("activeRotation", activeRotation);
    f("preferredHandRotation", preferredHandRotation);
    f("dragRotation", dragRotation);
    f("shouldKeepRotationOnHandPlacement", shouldKeepRotationOnHandPlacement);
    f("dragController", dragController);
    f("horizontalRotation", horizontalRotation);
    f("verticalRotation", verticalRotation);
    f("ignoredContainers", ignoredContainers);
    f("OnItemRotated", OnItemRotated);
    f.Getter("ActiveRotation", this, &ActionFullyRotate::ActiveRotation);
}

void ActionFullyRotate::Validate()
{
    ItemOrientationAction::Validate();
    if (!dragController)
        dragController = AutoSerializerItems::FindInItem<DragControllerBase>(*this);
}

void ActionFullyRotate::Created()
{
    FlagAction::Created();
    if (dragController)
        dragController->OnDraggingStarted.Add(this, &ActionFullyRotate::OnDragStarted);
    // Brings the boxes and the visual in line with the stored activeRotation.
    SetRotation(activeRotation, false);
}

const RotationParams& ActionFullyRotate::ParamsFor(ItemRotation rotation) const
{
    // Every value other than Vertical gets the horizontal parameters.
    return rotation == ItemRotation::Vertical ? verticalRotation : horizontalRotation;
}

void ActionFullyRotate::SetHorizontalRotationSizeAndOffset(engine::Vec2 size, engine::Vec2 offset)
{
    horizontalRotation.BoundsSize = size;
    horizontalRotation.BoundsOffset = offset;
}

void ActionFullyRotate::SetRotation(ItemRotation rotation, bool animated, const PlacementBase* placement)
{
    // Without a placement this rule cannot apply, so calls that pass none go on to the checks
    // below.
    if (shouldKeepRotationOnHandPlacement && placement &&
        placement->GetPlacementType() == ActionBlockPlacements::BlockedPlacements::HandPlacement)
        return;
    if (!selfItem)
        return engine::LogError("Self item is null!");
    // An item with contents is not turned to vertical; ignoredContainers are handed over as the
    // exceptions. A refused turn changes no state and raises no event. A turn to horizontal skips
    // this test.
    if (rotation == ItemRotation::Vertical && selfItem->HasItemsInsideContainer(ignoredContainers))
        return;
    activeRotation = rotation;
    Apply(ParamsFor(rotation), animated, ROTATION_DURATION);
    // Raised last, so listeners already see the new ActiveRotation. It is raised even if the
    // rotation is the same as before.
    OnItemRotated(rotation);
}

void ActionFullyRotate::Restore(const RotationData& record)
{
    // A value that names no rotation leaves the current pose alone. Otherwise ParamsFor would
    // treat it as horizontal while activeRotation kept the unknown value.
    if (!engine::NameOf(record.itemRotation).empty())
        SetRotation(record.itemRotation, false);
}

RotationData ActionFullyRotate::State() const { return {activeRotation}; }

// ActionFullyRotateDuringState

void ActionFullyRotateDuringState::Fields(engine::FieldVisitor& f)
{
    ActionFullyRotate::Fields(f);
    f("conditions", conditions);
    f("placementStackable", placementStackable);
}

void ActionFullyRotateDuringState::Validate()
{
    ActionFullyRotate::Validate();
    if (!placementStackable)
        placementStackable = AutoSerializerItems::FindInItem<PlacementStackable>(*this);
}

void ActionFullyRotateDuringState::Started()
{
    if (placementStackable)
        placementStackable->OnItemPlaced.Add(this, &ActionFullyRotateDuringState::OnItemStacked);
}

void ActionFullyRotateDuringState::OnDragStarted()
{
    // An empty list counts as met, so without conditions the drag start works as in the base
    // class. One unmet condition is enough to skip it.
    if (std::ranges::all_of(conditions, &GenericCondition::IsConditionMet))
        ActionFullyRotate::OnDragStarted();
}

} // namespace VidorudIvode
