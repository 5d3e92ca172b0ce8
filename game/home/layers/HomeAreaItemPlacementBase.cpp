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

Vec2 HomeAreaItemPlacementBase::SearchNear(Vec2 position, const Rule& rule) const
{
    const Vec2 sides = AreaBoundsManager::Instance()->AreaBounds();
    const engine::Rect view = engine::Camera::Main()->View();
    const auto searchWithin = [&](float reach) {
        const std::vector<FreePlaceSearch::Obstacle> obstacles = FindObstacles(position, reach);
        return rule({.name = Name(),
                     .size = GetObstacleSize(),
                     .offsetX = selfObstacle->GetOffset().x,
                     .obstacles = obstacles,
                     .limits = {{sides.x, view.min.y}, {sides.y, view.max.y}},
                     .groundHeight = [](float x) { return GroundHeightManager::Instance()->GetHeightAtPos(x); }});
    };
    // Most items keep their x, and then the obstacles to either side do not matter.
    const Vec2 found = searchWithin(0);
    return found.x == position.x ? found : searchWithin(kSearchReach);
}

std::vector<FreePlaceSearch::Obstacle> HomeAreaItemPlacementBase::FindObstacles(Vec2 position, float reach) const
{
    const engine::Rect view = engine::Camera::Main()->View();
    std::vector<engine::Collider*> colliders;
    engine::Physics::OverlapBox(colliders, {position.x + selfObstacle->GetOffset().x, view.Center().y},
                                {GetObstacleSize().x + 2 * reach, 2 * view.Height()}, 0,
                                Layers::Mask({OBSTACLE_LAYER, OBSTACLE_WALLS_LAYER}));
    const int furnitureLayer = Layers::Index(OBSTACLE_LAYER);
    std::vector<FreePlaceSearch::Obstacle> obstacles;
    for (const engine::Collider* collider : colliders) {
        auto* obstacle = collider->Get<ObstacleColliderBase>();
        if (!obstacle || obstacle == selfObstacle.Get())
            continue;
        const auto* environment = obstacle->As<ObstacleColliderBoxHomeEnvironment>();
        obstacles.push_back({collider->Bounds(), collider->GetObject().Layer() == furnitureLayer,
                             environment ? environment->ReturnPosition(position) : std::nullopt});
    }
    return obstacles;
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
