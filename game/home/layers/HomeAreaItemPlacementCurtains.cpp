#include "game/home/layers/HomeAreaItemPlacementCurtains.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"
#include "game/home/editor/ItemsSelectionController.h"
#include "game/home/items/Curtains.h"
#include "game/home/items/ItemHomeArea.h"

using engine::Vec2;

namespace VidorudIvode::HomeCustomization {

void HomeAreaItemPlacementCurtains::Fields(engine::FieldVisitor& f)
{
    HomeAreaItemPlacementWall::Fields(f);
    f("placementOffset", placementOffset);
    f("selfArea", selfArea);
    f("curtainsController", curtainsController);
}

void HomeAreaItemPlacementCurtains::Validate()
{
    HomeAreaItemPlacementWall::Validate();
    if (!curtainsController)
        curtainsController = Get<CurtainsController>();
}

const CurtainsHolder* HomeAreaItemPlacementCurtains::FindNearestHolder(Vec2 position) const
{
    std::vector<engine::Collider*> colliders;
    engine::Physics::OverlapBox(colliders, position + Vec2{0, selfArea->Size().y / 2}, selfArea->Size(), 0,
                                engine::Layers::Mask({CURTAINS_HOLDER_LAYER}));
    const CurtainsHolder* nearest = nullptr;
    for (const engine::Collider* collider : colliders)
        if (const auto* holder = collider->Get<CurtainsHolder>();
            holder && curtainsController->HasCurtainsType(holder->GetCurtainsType()))
            if (!nearest || Distance(holder->PlacePos(), position) < Distance(nearest->PlacePos(), position))
                nearest = holder;
    return nearest;
}

Vec2 HomeAreaItemPlacementCurtains::GetAvailablePos(Vec2 position) const
{
    const CurtainsHolder* holder = FindNearestHolder(position);
    return holder ? holder->PlacePos() + placementOffset : HomeAreaItemPlacementWall::GetAvailablePos(position);
}

void HomeAreaItemPlacementCurtains::TakeHolderAt(Vec2 position)
{
    curtainsController->RemoveCurtainsFromManager();
    if (const CurtainsHolder* holder = FindNearestHolder(position)) {
        curtainsController->AddToHolder(*holder);
        ItemsSelectionController::Instance()->ShowItemCustomizationCanvasIfNeeded(Get<ItemHomeArea>());
    }
}

void HomeAreaItemPlacementCurtains::PlaceToAvailablePositionAt(Vec2 target)
{
    if (Get<ItemHomeArea>()->IsBeingDestroyed())
        return;
    TakeHolderAt(target);
    PerformPlacement(GetAvailablePos(target));
}

void HomeAreaItemPlacementCurtains::TryToPerformPlacement(Vec2 target)
{
    TakeHolderAt(target);
    TransformExtensions::SetPosition(GetTransform(), {GetAvailablePos(target), GetTransform().Position().z});
}

} // namespace VidorudIvode::HomeCustomization
