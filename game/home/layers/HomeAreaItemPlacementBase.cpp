#include "game/home/layers/HomeAreaItemPlacementBase.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/time/Tween.h"
#include "game/core/TransformExtensions.h"
#include "game/items/colliders/ObstacleColliders.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/floor/AreaBoundsManager.h"
#include "game/placement/floor/GroundHeightManager.h"

using engine::Layers;
using engine::Tween;
using engine::Vec2;

namespace VidorudIvode::HomeCustomization {

namespace {
constexpr float kSearchReach = 20; // beyond the item's sides; obstacles further away are not looked at
}

void HomeAreaItemPlacementBase::Fields(engine::FieldVisitor& f)
{
    f("selfObstacle", selfObstacle);
    f("orderController", orderController);
    f("placementDuration", placementDuration);
    f("OnPlacementFinished", OnPlacementFinished);
}

void HomeAreaItemPlacementBase::Validate()
{
    if (!orderController)
        orderController = Get<OrderController>();
}

Vec2 HomeAreaItemPlacementBase::GetObstacleSize() const { return selfObstacle->GetSize(true); }

HomeAreaItemPlacementBase::NearbySearch::NearbySearch(const HomeAreaItemPlacementBase& layer, Vec2 position)
{
    name = layer.Name();
    size = layer.GetObstacleSize();
    offsetX = layer.selfObstacle->GetOffset().x;

    const Vec2 sides = AreaBoundsManager::Instance()->AreaBounds();
    const engine::Rect view = engine::Camera::Main()->View();
    limits = {{sides.x, view.min.y}, {sides.y, view.max.y}};
    groundHeight = [](float x) { return GroundHeightManager::Instance()->GetHeightAtPos(x); };

    std::vector<engine::Collider*> colliders;
    engine::Physics::OverlapBox(colliders, {position.x, view.Center().y},
                                {size.x + 2 * kSearchReach, 2 * view.Height()}, 0,
                                Layers::Mask({OBSTACLE_LAYER, OBSTACLE_WALLS_LAYER}));
    const int furnitureLayer = Layers::Index(OBSTACLE_LAYER);
    for (const engine::Collider* collider : colliders) {
        auto* obstacle = collider->Get<ObstacleColliderBase>();
        if (!obstacle || obstacle == layer.selfObstacle.Get())
            continue;
        const auto* environment = obstacle->As<ObstacleColliderBoxHomeEnvironment>();
        nearby.push_back({collider->Bounds(), collider->GetObject().Layer() == furnitureLayer,
                          environment ? environment->ReturnPosition(position) : std::nullopt});
    }
    obstacles = nearby;
}

void HomeAreaItemPlacementBase::PlaceToAvailablePosition() { PerformPlacement(GetAvailablePlacementPos()); }

void HomeAreaItemPlacementBase::PlaceToAvailablePositionAt(Vec2 target) { PerformPlacement(GetAvailablePos(target)); }

void HomeAreaItemPlacementBase::PerformPlacement(Vec2 to)
{
    if (disablePlacement)
        return;
    Tween::Cancel(tweenId);
    orderController->SetCorrectOrder(to);
    OnPlacementStarted(to);
    const auto moveTo = [this](Vec2 now) {
        TransformExtensions::SetPosition(GetTransform(), {now, GetTransform().Position().z});
    };
    tweenId = Tween::Value(*this, GetTransform().Position().XY(), to, placementDuration, moveTo)
                  .Ease(engine::Ease::OutQuart)
                  .OnComplete([this] { OnPlacementFinished(); });
}

bool HomeAreaItemPlacementBase::IsGliding() const { return Tween::IsRunning(tweenId); }

void HomeAreaItemPlacementBase::StopPlacement(bool disableFuturePlacements)
{
    Tween::Cancel(tweenId);
    disablePlacement = disableFuturePlacements;
}

} // namespace VidorudIvode::HomeCustomization
