/*
 * Connects the search rules to the live scene: it turns colliders into obstacles and pictures,
 * asks the subclass or InView for a place, and glides the item there. A drop goes through
 * WhereDroppedAt, which looks elsewhere only if furniture would hide the item. A tap goes through
 * FindPlaceWhereSeen, which widens its search in steps. Both end in PerformPlacement, the one
 * place that starts a glide; its tween id and the disable flag are the state that changes between
 * calls.
 */
#include "game/home/layers/HomeAreaItemPlacementBase.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/render/SortingGroup.h"
#include "engine/time/Tween.h"
#include "game/core/TransformExtensions.h"
#include "game/home/editor/ItemsSelectionController.h"
#include "game/home/items/ItemHomeArea.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/colliders/ObstacleColliders.h"
#include "game/items/drag/ScrollController.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/floor/AreaBoundsManager.h"
#include "game/placement/floor/GroundHeightManager.h"
#include "game/widgets/panels/CollapsableSidebar.h"

#include <algorithm>
#include <limits>

using engine::Layers;
using engine::Tween;
using engine::Vec2;

namespace VidorudIvode::HomeCustomization {

namespace {
constexpr float kSearchReach = 20;    // beyond the item's sides; obstacles further away are not looked at
constexpr float kButtonsWidth = 2.4f; // at the left side of the screen
} // namespace

float HomeAreaItemPlacementBase::GroundAt(float x) { return GroundHeightManager::Instance()->GetHeightAtPos(x); }

// The upper bound leaves room for the footprint's whole height below the back edge of the floor.
FreePlaceSearch::Heights HomeAreaItemPlacementBase::FloorHeights(float x) const
{
    return {engine::Camera::Main()->View().min.y + FreePlaceSearch::MIN_DIST_FROM_SCREEN_BOT,
            GroundAt(x) - GetObstacleSize().y};
}

engine::Rect HomeAreaItemPlacementBase::RoomInView()
{
    engine::Rect view = engine::Camera::Main()->View();
    view.min.x += kButtonsWidth;
    // Without a catalogue the view keeps its full right side.
    if (const CollapsableSidebar* catalogue = CollapsableSidebar::Instance())
        view.max.x -= catalogue->CoveredWidth();
    return view;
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

// The search keeps only a span, so the obstacles must live until it has been used. Picture and
// neighbours stay empty; whoever calls InView or CoverAt has to set them.
FreePlaceSearch HomeAreaItemPlacementBase::SearchAmong(std::span<const FreePlaceSearch::Obstacle> obstacles) const
{
    const Vec2 sides = AreaBoundsManager::Instance()->AreaBounds();
    const engine::Rect view = engine::Camera::Main()->View();
    // The area's bounds hold its left end in x and its right end in y.
    return {.name = Name(),
            .size = GetObstacleSize(),
            .offsetX = selfObstacle->GetOffset().x,
            .obstacles = obstacles,
            .limits = {{sides.x, view.min.y}, {sides.y, view.max.y}},
            .groundHeight = GroundAt,
            .view = RoomInView(),
            .picture = {},
            .neighbours = {}};
}

std::optional<Vec2> HomeAreaItemPlacementBase::SearchNear(Vec2 position, const Rule& rule) const
{
    // Most items keep their x, and then the obstacles to either side do not matter.
    const std::optional<Vec2> found = rule(SearchAmong(FindObstacles(position, 0)));
    // The comparison is exact on purpose: a rule that had no reason to move the item hands back
    // the same x. Any shift, or no result at all, calls for the second look with 20 units on
    // either side, as the first one did not know what stands there.
    return found && found->x == position.x ? found : rule(SearchAmong(FindObstacles(position, kSearchReach)));
}

// Within the room it tries the view first, then the area's full width, both times refusing places
// where more than 0.6 of anything is hidden. If both fail, or if only the view was asked for, the
// view is searched without that limit.
std::optional<Vec2> HomeAreaItemPlacementBase::FindPlaceWhereSeen(Vec2 target, Within limits) const
{
    constexpr float kMostHidden = 0.6f, kAnything = std::numeric_limits<float>::infinity();
    const engine::Rect view = RoomInView();
    if (limits == Within::Room) {
        const Vec2 sides = AreaBoundsManager::Instance()->AreaBounds();
        for (const engine::Rect& part : {view, engine::Rect{{sides.x, view.min.y}, {sides.y, view.max.y}}})
            if (const std::optional<Vec2> found = FindPlaceIn(part, target, kMostHidden))
                return found;
    }
    return FindPlaceIn(view, target, kAnything);
}

std::optional<Vec2> HomeAreaItemPlacementBase::FindPlaceIn(const engine::Rect& part, Vec2 target,
                                                           float mostHidden) const
{
    constexpr float kMostHiddenAtFirst = 0.35f; // if there are other heights
    // Half the part's width to either side of its centre, plus the item's own width, covers every
    // spot where the item could stand in it.
    const std::vector<FreePlaceSearch::Obstacle> obstacles = FindObstacles(part.Center(), part.Width() / 2);
    std::vector<FreePlaceSearch::Picture> neighbours = FindNeighbours(part, Neighbours::All);
    for (const FreePlaceSearch::Obstacle& obstacle : obstacles)
        if (!obstacle.isFurniture) // a door, a window
            neighbours.push_back({obstacle.box, {}});

    FreePlaceSearch search = SearchAmong(obstacles);
    search.picture = OwnPicture();
    // This is a span as well: the vector must not grow from here on.
    search.neighbours = neighbours;
    search.view = part;
    const std::optional<FreePlaceSearch::Heights> others = GetOtherHeights(target.x);
    // An item with other heights is pickier at its usual ones: a limit of 0.6 becomes 0.35, and
    // only if that fails are the other heights tried with the full 0.6.
    search.mostHidden = others ? std::min(mostHidden, kMostHiddenAtFirst) : mostHidden;
    const std::optional<Vec2> found = search.InView(target, GetHeights(target.x));
    if (found || !others)
        return found;
    search.mostHidden = mostHidden;
    return search.InView(target, *others);
}

/// Relative to its position.
FreePlaceSearch::Picture HomeAreaItemPlacementBase::OwnPicture() const
{
    // Taken from where the item is now; subtracting the position lets the same box be moved to any
    // place under test.
    const engine::Rect box = Get<ItemHomeArea>()->GetBoundsCollider()->GetBoxCollider().Bounds();
    const Vec2 position = GetTransform().Position().XY();
    return {{box.min - position, box.max - position}, StandsOnFloor() ? std::optional(position.y) : std::nullopt};
}

bool HomeAreaItemPlacementBase::IsHiddenAt(Vec2 position) const
{
    constexpr float kHidden = 0.75f;
    const FreePlaceSearch::Picture own = OwnPicture();
    const std::vector<FreePlaceSearch::Picture> furniture =
        FindNeighbours({own.box.min + position, own.box.max + position}, Neighbours::Furniture);
    // CoverAt looks only at pictures and the ground, so no obstacles are needed.
    FreePlaceSearch search = SearchAmong({});
    search.picture = own;
    search.neighbours = furniture;
    // Items that do not stand on the floor never count as hidden.
    return StandsOnFloor() && search.CoverAt(position).ofItem > kHidden;
}

std::vector<FreePlaceSearch::Picture> HomeAreaItemPlacementBase::FindNeighbours(const engine::Rect& part,
                                                                                Neighbours wanted) const
{
    std::vector<engine::Collider*> colliders;
    engine::Physics::OverlapBox(colliders, part.Center(), part.Size());
    std::vector<FreePlaceSearch::Picture> neighbours;
    for (const engine::Collider* collider : colliders) {
        const auto* item = collider->Get<BoundsCollider>() ? collider->GetInParents<ItemDraggableBase>() : nullptr;
        // The item must not count itself or its own children, nor a piece that is still in the
        // player's hand.
        if (!item || item->GetObject().IsUnder(GetObject()) || item->IsDragging())
            continue;
        engine::Rect box = collider->Bounds();
        const auto* piece = item->Get<ItemHomeArea>();
        if (!piece && wanted == Neighbours::Furniture)
            continue;
        // A gliding piece is judged by where it will rest, not by where it happens to be: at x = 3
        // with a last valid position of 5, its box is shifted by 2.
        if (piece && piece->PlacementController()->IsGliding()) {
            const Vec2 way = piece->LastValidPosition()->position.XY() - piece->GetTransform().Position().XY();
            box = {box.min + way, box.max + way};
        }
        const engine::SortingGroup* group = engine::SortingGroup::Outermost(collider->GetObject());
        const int order = group ? group->Order() : 0;
        // Depth is read back from the drawing order: an order of -250 gives a depth of 2.5, and a
        // higher order a smaller depth, nearer the viewer. An order below that of the floor's back
        // edge means that the piece does not stand on the floor, so it gets no depth.
        const bool standsOnFloor = order >= OrderController::GetSortingOrderAtY(GroundAt(box.Center().x));
        neighbours.push_back({box, standsOnFloor ? std::optional(-static_cast<float>(order) / 100) : std::nullopt});
    }
    return neighbours;
}

// The position itself is the last resort, for an item that has never rested anywhere.
Vec2 HomeAreaItemPlacementBase::AvailablePosOrLast(Vec2 position) const
{
    if (const std::optional<Vec2> found = GetAvailablePos(position))
        return *found;
    const auto& last = Get<ItemHomeArea>()->LastValidPosition();
    return last ? last->position.XY() : position;
}

std::vector<FreePlaceSearch::Obstacle> HomeAreaItemPlacementBase::FindObstacles(Vec2 position, float reach) const
{
    const engine::Rect view = engine::Camera::Main()->View();
    std::vector<engine::Collider*> colliders;
    // The box is twice as high as the view and centred on it, so the height of `position` has no
    // effect on which obstacles are found; it matters only for the return position below.
    engine::Physics::OverlapBox(colliders, {position.x + selfObstacle->GetOffset().x, view.Center().y},
                                {GetObstacleSize().x + 2 * reach, 2 * view.Height()}, 0,
                                Layers::Mask({OBSTACLE_LAYER, OBSTACLE_WALLS_LAYER}));
    const int furnitureLayer = Layers::Index(OBSTACLE_LAYER);
    std::vector<FreePlaceSearch::Obstacle> obstacles;
    for (const engine::Collider* collider : colliders) {
        auto* obstacle = collider->Get<ObstacleColliderBase>();
        // Its own footprint would otherwise block every place near the item.
        if (!obstacle || obstacle == selfObstacle.Get())
            continue;
        const auto* environment = obstacle->As<ObstacleColliderBoxHomeEnvironment>();
        // The layer alone decides between furniture and room; only environment obstacles can send
        // an item back.
        obstacles.push_back({collider->Bounds(), collider->GetObject().Layer() == furnitureLayer,
                             environment ? environment->ReturnPosition(position) : std::nullopt});
    }
    return obstacles;
}

Vec2 HomeAreaItemPlacementBase::WhereDroppedAt(Vec2 position) const
{
    constexpr Vec2 kSameRow{0, 0.1f}; // counters stand side by side: one in the place of another hides it
    const Vec2 place = AvailablePosOrLast(position);
    // The test is made 0.1 further back, so that a piece in the same row counts as standing in
    // front. The search then stays within the view, and if it finds nothing the item keeps the
    // place despite being hidden.
    return IsHiddenAt(place + kSameRow) ? FindPlaceWhereSeen(place).value_or(place) : place;
}

bool HomeAreaItemPlacementBase::IsFree(Vec2 place) const
{
    constexpr float kSamePlace = 0.15f;
    // A drop there must end within 0.15 of the place, or the item would not stay.
    if (!HasPlaceNear(place) || Distance(WhereDroppedAt(place), place) > kSamePlace)
        return false;
    const FreePlaceSearch::Picture own = OwnPicture().At(place);
    // Pieces without depth may overlap at the edges. One takes the other's place only when each
    // box contains the other's centre, so a small picture near the corner of a large one is
    // allowed.
    return std::ranges::none_of(FindNeighbours(own.box, Neighbours::Furniture), [&](const auto& other) {
        return !own.depth && !other.depth && own.box.Contains(other.box.Center()) &&
               other.box.Contains(own.box.Center());
    });
}

void HomeAreaItemPlacementBase::PlaceToAvailablePosition() { PlaceAt(WhereDropped()); }

bool HomeAreaItemPlacementBase::HasPlaceForNew(Vec2 target) const
{
    const std::optional<Vec2> found = FindPlaceWhereSeen(target, Within::Room);
    // Finding no well-seen place is no refusal by itself; the answer then rests on HasPlaceNear
    // alone.
    return HasPlaceNear(target) && !(found && IsHiddenAt(*found));
}

void HomeAreaItemPlacementBase::PlaceToAvailablePositionAt(Vec2 target)
{
    const FreePlaceSearch::Heights heights = GetHeights(target.x);
    // With a single height there is nothing to choose vertically, so the target is moved to it
    // before the search.
    const bool slides = heights.lowest == heights.highest; // along the wall, or the ceiling
    if (slides)
        target.y = heights.lowest;
    const std::optional<Vec2> found = FindPlaceWhereSeen(target, Within::Room);
    const Vec2 place = found ? *found : AvailablePosOrLast(target);
    // Set at once, so that the glide runs purely sideways.
    if (slides)
        TransformExtensions::SetYPosition(GetTransform(), place.y);
    PerformPlacement(place);
    // A fallback place does not move the view.
    if (found)
        LetViewFollow(place);
}

void HomeAreaItemPlacementBase::LetViewFollow(Vec2 place)
{
    if (!RoomInView().Contains(place))
        ScrollController::Instance()->ScrollToPosition(CameraXBesidePanel(place.x));
}

// Does nothing at all while placement is disabled. Otherwise the old glide is cancelled first, so
// that two never move the item at once. The drawing order is set for the destination before the
// item moves, and listeners hear of the start before the tween exists. Only x and y are animated;
// z stays as it is.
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
    // The flag is overwritten on each call, so passing false enables placement again. The drawing
    // order stays that of the cancelled destination.
    disablePlacement = disableFuturePlacements;
}

} // namespace VidorudIvode::HomeCustomization
