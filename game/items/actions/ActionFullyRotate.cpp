#include "game/items/actions/ActionFullyRotate.h"

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Records.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/looks/ItemVisualController.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

namespace {

struct RotationData {
    ItemRotation itemRotation = ItemRotation::Horizontal;
    void Fields(engine::FieldVisitor& f) { f("itemRotation", itemRotation); }
};

} // namespace

void RotationParams::Fields(engine::FieldVisitor& f)
{
    f("LocalPos", LocalPos);
    f("LocalRot", LocalRot);
    f("BoundsSize", BoundsSize);
    f("BoundsOffset", BoundsOffset);
}

void ActionFullyRotate::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("activeRotation", activeRotation);
    f("dragRotation", dragRotation);
    f("rotationDuration", rotationDuration);
    f("visualController", visualController);
    f("horizontalRotation", horizontalRotation);
    f("verticalRotation", verticalRotation);
    f("ignoredContainers", ignoredContainers);
    f("OnItemRotated", OnItemRotated);
}

void ActionFullyRotate::Validate()
{
    FlagAction::Validate();
    if (!visualController)
        visualController = AutoSerializerItems::FindInItem<ItemVisualController>(*this);
}

void ActionFullyRotate::Created()
{
    FlagAction::Created();
    if (const auto* item = selfItem->As<ItemDraggable>())
        item->GetDragController()->OnDraggingStarted.Add(this, &ActionFullyRotate::OnDragStarted);
    SetRotation(activeRotation, false);
}

const RotationParams& ActionFullyRotate::ParamsFor(ItemRotation rotation) const
{
    return rotation == ItemRotation::Vertical ? verticalRotation : horizontalRotation;
}

void ActionFullyRotate::SetRotation(ItemRotation rotation, bool animated)
{
    if (rotation == ItemRotation::Vertical && selfItem->HasItemsInsideContainer(ignoredContainers))
        return;
    activeRotation = rotation;
    const RotationParams& params = ParamsFor(rotation);
    if (const BoundsCollider* bounds = selfItem->GetBoundsCollider()) {
        bounds->GetBoxCollider().SetSize(params.BoundsSize);
        bounds->GetBoxCollider().SetOffset(params.BoundsOffset);
    }
    if (visualController && animated) {
        visualController->SetLocalPosition(params.LocalPos, rotationDuration);
        visualController->SetLocalRotation(params.LocalRot, rotationDuration);
    } else if (visualController) {
        visualController->GetTransform().SetLocalPosition(params.LocalPos);
        visualController->GetTransform().SetLocalAngles(params.LocalRot);
    }
    OnItemRotated(rotation);
}

void ActionFullyRotate::LoadComponentDataFromJSON(const std::string& json)
{
    RotationData record;
    if (engine::FromJson(json, record))
        SetRotation(record.itemRotation, false);
}

std::string ActionFullyRotate::GetComponentDataJSON() const { return engine::ToJson(RotationData{activeRotation}); }

} // namespace VidorudIvode
