/*
 * Decides where furniture may stand or hang: on the floor, along its back edge, as a rug, on the
 * wall or from the ceiling. Each class gives the base a range of heights for an x and passes
 * SearchNear a callback with its own search rule. Wall and ceiling items have a second chance
 * through FindPlaceWhereSeen. Several limits come from the main camera's current view, so the same
 * position can give another result after the camera has moved.
 */
#include "game/home/layers/PlacementLayers.h"

#include "engine/render/Camera.h"
#include "game/core/TransformExtensions.h"
#include "game/items/ItemBase.h"
#include "game/items/drag/DragControllerGroundLevel.h"
#include "game/items/drag/actions/DragActionUpdateSortOrderForBase.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/floor/AreaBoundsManager.h"

#include <algorithm>

using engine::Vec2;

namespace VidorudIvode::HomeCustomization {

namespace {

constexpr float kCeilingZ = -1;

} // namespace

// Floor

void HomeAreaItemPlacementFloor::Created()
{
    DragControllerBase& drag = *Get<DragControllerBase>();
    // Frame updates run only between the start and the stop of a drag, so LateUpdate leaves the
    // sorting of a resting item alone. The item must have a DragControllerBase.
    drag.OnDraggingStarted.Add(this, [this] { SetFrames(true); });
    drag.OnDraggingStopped.Add(this, [this] { SetFrames(false); });
    SetFrames(false);
}

/// It is drawn at the depth where it would land: lifted high, it stays in front of the wall's decor.
void HomeAreaItemPlacementFloor::LateUpdate()
{
    const engine::Vec3 position = GetTransform().Position();
    // With the ground line at 0 and an obstacle 1 high this is -1.1. An item held at y 3 is then
    // sorted as if at -1.1, while one at -2 keeps -2.
    const float backmost = GroundAt(position.x) - GetObstacleSize().y - PLACEMENT_OFFSET;
    Get<OrderController>()->SetCorrectSortingOrder({position.x, std::min(position.y, backmost)});
}

std::optional<Vec2> HomeAreaItemPlacementFloor::GetAvailablePos(Vec2 position) const
{
    return SearchNear(position, [&](const auto& search) { return search.OnFloor(position); });
}

FreePlaceSearch::Heights HomeAreaItemPlacementFloor::GetHeights(float x) const { return FloorHeights(x); }

void HomeAreaItemPlacementFloor::PlaceToAvailablePosition()
{
    PerformPlacement(WhereDropped() + Vec2{0, GetMinimumOffset()});
}

// The bottom of the view is checked first and wins if both cases hold; it pushes the item up by
// 0.1. Otherwise an item whose top is above the ground line goes down by 0.1. With the ground at 0
// and a height of 1, y -0.5 reaches 0.5 and is nudged, while y -2 reaches only -1 and stays.
float HomeAreaItemPlacementFloor::GetMinimumOffset() const
{
    const engine::Vec3 position = GetTransform().Position();
    if (position.y < engine::Camera::Main()->View().min.y + FreePlaceSearch::MIN_DIST_FROM_SCREEN_BOT)
        return PLACEMENT_OFFSET;
    return GroundAt(position.x) < position.y + GetObstacleSize().y ? -PLACEMENT_OFFSET : 0;
}

// Floor edge

std::optional<Vec2> HomeAreaItemPlacementFloorEdge::GetAvailablePos(Vec2 position) const
{
    return SearchNear(position, [&](const auto& search) { return search.OnFloorEdge(position); });
}

// Lowest and highest are equal, which leaves a single line: ground 0 with an offset of -0.5 gives
// -0.5 for both.
FreePlaceSearch::Heights HomeAreaItemPlacementFloorEdge::GetHeights(float x) const
{
    const float y = GroundAt(x) + Get<DragControllerGroundLevel>()->GroundLevelOffset();
    return {y, y};
}

std::optional<FreePlaceSearch::Heights> HomeAreaItemPlacementFloorEdge::GetOtherHeights(float x) const
{
    // Extends the range from the edge line down to the lowest floor height, which is the room for
    // standing before other pieces.
    return FreePlaceSearch::Heights{FloorHeights(x).lowest, GetHeights(x).highest};
}

// Rugs and walls

std::optional<Vec2> HomeAreaItemPlacementCarpet::GetAvailablePos(Vec2 position) const
{
    return SearchNear(position, [&](const auto& search) { return search.AsCarpet(position); });
}

FreePlaceSearch::Heights HomeAreaItemPlacementCarpet::GetHeights(float x) const { return FloorHeights(x); }

std::optional<Vec2> HomeAreaItemPlacementWall::GetAvailablePos(Vec2 position) const
{
    const std::optional<Vec2> found = SearchNear(position, [&](const auto& search) {
        // A ground level drag controller marks a wall item that belongs near the floor; GetHeights
        // makes the same distinction.
        return search.OnWall(position, Get<DragControllerGroundLevel>() != nullptr);
    });
    return found ? found : FindPlaceWhereSeen(position);
}

FreePlaceSearch::Heights HomeAreaItemPlacementWall::GetHeights(float x) const
{
    const float ground = GroundAt(x), height = GetObstacleSize().y;
    // With ground 0, height 2 and the view's top at 10, a ground level item gets 0 to 2 and
    // another one 0 to 8. Taking off the height keeps the item's upper end within the view.
    return {ground, Get<DragControllerGroundLevel>() ? ground + height : engine::Camera::Main()->View().max.y - height};
}

// Ceiling

/// Its drag controller follows the finger past the end of the room, where the open panel lets the camera go.
std::optional<Vec2> HomeAreaItemPlacementCeiling::GetAvailablePos(Vec2 position) const
{
    // Clamping comes before both searches, so the fallback starts inside the room as well.
    position.x = AreaBoundsManager::Instance()->ClampWithinAreaBounds(position.x);
    // Only x is tested; the height is handed back as it came in.
    const auto canHang = [&](const auto& search) {
        return search.CanHangAt(position.x) ? std::optional(position) : std::nullopt;
    };
    const std::optional<Vec2> found = SearchNear(position, canHang);
    return found ? found : FindPlaceWhereSeen(position);
}

FreePlaceSearch::Heights HomeAreaItemPlacementCeiling::GetHeights(float /*x*/) const
{
    // The item hangs with its upper end at the top of the view: top 5 and height 1.5 give 3.5,
    // whatever the x.
    const float y = engine::Camera::Main()->View().max.y - GetObstacleSize().y;
    return {y, y};
}

void HomeAreaItemPlacementCeiling::PlaceAt(Vec2 place)
{
    HomeAreaItemPlacementBase::PlaceAt(place);
    // The depth is set after the base call, so that this value is the later one. The sorting
    // action is optional.
    TransformExtensions::SetZPosition(GetTransform(), kCeilingZ);
    if (auto* depth = Get<ItemBase>()->GetActionOfType<DragActionUpdateSortOrderForCeilingLamps>())
        depth->ResetDraggingSortingOrder();
}

} // namespace VidorudIvode::HomeCustomization
