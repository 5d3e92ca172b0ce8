/*
 * Works out resting places by geometry alone, from the boxes, limits and ground height that the
 * caller has filled in; nothing is moved or remembered between calls. The floor rules collect the
 * boxes in the way, step beside or in front of them through Search, clamp the result and end with
 * OutOfWalls. OnWall tries the four sides of the first box it hits. InView instead scores a grid
 * of places by their distance and by what CoverAt says would be hidden.
 */
#include "game/home/layers/FreePlaceSearch.h"

#include "engine/core/Lists.h"
#include "engine/core/Log.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

using engine::Rect;
using engine::Vec2;

namespace VidorudIvode::HomeCustomization {

namespace {

constexpr float kSideMargin = 0.5f; // from the ends of the area
constexpr float kCeilingDepth = 0.1f;
constexpr float kStep = 0.5f;
constexpr float kWayWorthSeeing = 50; // units that a new item goes rather than hide a whole neighbour
constexpr float kRugsMatter = 0.2f;   // they are there to be stood on

/// Unlike std::clamp it accepts crossed bounds; the lower one is tested first.
float Clamp(float value, float low, float high) { return value < low ? low : std::min(value, high); }

} // namespace

// The footprint shrinks around its centre, so a width of 2 is tested as 1.98 and a neighbour that
// touches it edge to edge is no hit. The pointers lead into `obstacles`, whose storage must
// outlive them.
FreePlaceSearch::Hits FreePlaceSearch::FindObstacleColliders(Vec2 position, Kind kind) const
{
    const Rect footprint = Rect::At(position + Vec2{offsetX, size.y / 2}, size * OBSTACLE_SEARCH_SIZE_MULT);
    Hits hits;
    for (const Obstacle& obstacle : obstacles)
        if ((kind == Kind::Both || obstacle.isFurniture == (kind == Kind::Furniture)) &&
            obstacle.box.Intersects(footprint))
            hits.push_back(&obstacle);
    return hits;
}

// `known` must not be empty. It only grows, so the front obstacle can only change to one nearer
// the viewer. The result meets nothing new but may still overlap a box that is already known;
// callers have to deal with that themselves.
Vec2 FreePlaceSearch::Search(Hits known, Kind blocking, const std::function<Vec2(const Obstacle&)>& next) const
{
    for (int depth = 1;; ++depth) {
        const Obstacle& front = **std::ranges::min_element(known, {}, [](const Obstacle* o) { return o->box.min.y; });
        const Vec2 candidate = next(front);
        // Past the limit the last candidate is returned without being tested.
        if (depth > MAX_OBSTACLE_SEARCH_DEPTH) {
            engine::LogError("Max search depth reached while trying to place: {} | Colliders: {}", name, known.size());
            return candidate;
        }
        const size_t count = known.size();
        for (const Obstacle* hit : FindObstacleColliders(candidate, blocking))
            engine::AddOnce(known, hit);
        if (known.size() == count)
            return candidate;
    }
}

// Puts the footprint edge to edge beside the box. For a box from 1 to 3, a width of 2 and no
// offset, the choices are 4 and 0; from x = 2 both are equally far, and the right one wins. A side
// too close to the end of the area is ruled out, the right one first.
float FreePlaceSearch::FindPlacementPosX(const Obstacle& front, float x) const
{
    const float right = front.box.max.x + size.x / 2 - offsetX, left = front.box.min.x - size.x / 2 - offsetX;
    if (right > limits.max.x - kSideMargin)
        return left;
    if (left < limits.min.x + kSideMargin)
        return right;
    constexpr float kTie = 1e-4f; // rounding must not decide
    return std::abs(right - x) <= std::abs(left - x) + kTie ? right : left;
}

/// Giving way to furniture, or being clamped, can end in a wall or before a door.
float FreePlaceSearch::OutOfWalls(Vec2 position) const
{
    const Hits walls = FindObstacleColliders(position, Kind::Room);
    if (walls.empty())
        return position.x;
    Obstacle all{Rect::Empty(), false, {}}; // walls that leave no room between them count as one
    Hits hits = walls;
    float x = position.x;
    // The box only grows, and each try starts from the original x, so the item passes a whole
    // group of walls on its nearer side. Clamping can push it back into the same walls; the pass
    // limit ends the loop then.
    for (size_t pass = 0; !hits.empty() && pass < obstacles.size(); ++pass) {
        for (const Obstacle* wall : hits)
            all.box.Include(wall->box);
        x = ClampX(FindPlacementPosX(all, position.x));
        hits = FindObstacleColliders({x, position.y}, Kind::Room);
    }
    return x;
}

float FreePlaceSearch::ClampX(float x) const { return Clamp(x, limits.min.x, limits.max.x); }

float FreePlaceSearch::ClampToFloor(Vec2 position) const
{
    // With the bottom at 0.5, the ground at 3 and a height of 2, y stays within 0.5 to 1. A height
    // of 4 crosses the inner bounds and can give -1, which the outer clamp lifts back to 0.5.
    const float bottom = limits.min.y + MIN_DIST_FROM_SCREEN_BOT, ground = groundHeight(position.x);
    return Clamp(Clamp(position.y, bottom, ground - size.y), bottom, ground);
}

Vec2 FreePlaceSearch::OnFloor(Vec2 position) const
{
    position.y = ClampToFloor(position); // held over a window, it is not in the way of that window
    const Vec2 centre = position + Vec2{offsetX, size.y / 2};
    Hits hits = FindObstacleColliders(position, Kind::Both);
    // Furniture may overlap as long as the centres are more than 0.2 apart; only a piece in
    // practically the same spot starts a search. Room obstacles always do.
    std::erase_if(hits, [&](const Obstacle* hit) {
        return hit->isFurniture && Distance(hit->box.Center(), centre) > MIN_ALLOWED_DISTANCE_BETWEEN_ITEMS;
    });

    Vec2 found = position;
    if (!hits.empty()) {
        float frontY = 0;
        found = Search(std::move(hits), Kind::Furniture, [&](const Obstacle& front) {
            frontY = front.box.min.y;
            return Vec2{FindPlacementPosX(front, position.x), position.y};
        });
        // Search may have stopped on furniture it already knew. There is no room beside it then,
        // so the item goes in front of the last obstacle considered.
        if (!FindObstacleColliders(found, Kind::Furniture).empty())
            found.y = frontY - size.y;
    }
    found = {ClampX(found.x), ClampToFloor(found)};
    return {OutOfWalls(found), found.y};
}

// Only x ever changes. Furniture alone does not start a search, but once a room obstacle has, the
// new spot must avoid furniture too.
Vec2 FreePlaceSearch::OnFloorEdge(Vec2 position) const
{
    Vec2 found = position;
    if (Hits hits = FindObstacleColliders(position, Kind::Room); !hits.empty())
        found = Search(std::move(hits), Kind::Furniture,
                       [&](const Obstacle& front) { return Vec2{FindPlacementPosX(front, position.x), position.y}; });
    return {OutOfWalls({ClampX(found.x), position.y}), position.y};
}

Vec2 FreePlaceSearch::AsCarpet(Vec2 position) const
{
    const float bottom = limits.min.y + MIN_DIST_FROM_SCREEN_BOT;
    position.y = ClampToFloor(position);
    Vec2 found = position;
    if (Hits hits = FindObstacleColliders(position, Kind::Room); !hits.empty())
        found = Search(std::move(hits), Kind::Room, [&](const Obstacle& front) {
            // In front is preferred while it stays on screen: with a bottom of 0.5 and a height of
            // 1, a box starting at 2 gives 1, but one starting at 1.2 would give 0.2, so the
            // carpet goes beside it.
            const float inFront = front.box.min.y - size.y;
            return inFront >= bottom ? Vec2{position.x, inFront}
                                     : Vec2{FindPlacementPosX(front, position.x), position.y};
        });
    found = {ClampX(found.x), Clamp(found.y, bottom, groundHeight(found.x) - size.y)};
    return {OutOfWalls(found), found.y};
}

std::optional<Vec2> FreePlaceSearch::OnWall(Vec2 position, bool standsOnGround) const
{
    const auto clamped = [&](Vec2 at) {
        const float ground = groundHeight(at.x);
        return Vec2{ClampX(at.x), Clamp(at.y, ground, standsOnGround ? ground + size.y : limits.max.y - size.y)};
    };
    position = clamped(position);
    const Hits hits = FindObstacleColliders(position, Kind::Room);
    if (hits.empty())
        return position;
    // Only the first hit decides. Its return position, if it has one, is taken without testing
    // whether it is free.
    const Obstacle& first = *hits.front();
    if (first.returnPosition)
        return clamped(*first.returnPosition);

    // Out by the shortest way that leads to a free spot.
    std::array ways{Vec2{first.box.max.x + size.x / 2 - offsetX, position.y},
                    Vec2{first.box.min.x - size.x / 2 - offsetX, position.y}, Vec2{position.x, first.box.max.y},
                    Vec2{position.x, first.box.min.y - size.y}};
    // Being stable, the sort settles equal distances in the order right, left, above, below.
    // Clamping can push a way back into an obstacle, so each one is tested after it.
    std::ranges::stable_sort(ways, {}, [&](Vec2 way) { return Distance(way, position); });
    for (const Vec2 way : ways)
        if (const Vec2 at = clamped(way); view.Contains(at) && FindObstacleColliders(at, Kind::Room).empty())
            return at;
    return {};
}

bool FreePlaceSearch::CanHangAt(float x) const
{
    // Tests a single point just below the top, not the item's width, and ignores furniture.
    return std::ranges::none_of(obstacles, [&](const Obstacle& obstacle) {
        return !obstacle.isFurniture && obstacle.box.Contains({x, limits.max.y - kCeilingDepth});
    });
}

// New items

std::optional<Vec2> FreePlaceSearch::InView(Vec2 target, Heights heights) const
{
    target.y = Clamp(target.y, heights.lowest, heights.highest);
    // Rounding up to whole steps keeps the target itself on the grid. With heights from 0 to 2 and
    // a target at 0.75, the first step is -0.5 and the rows are 0.25, 0.75, 1.25 and 1.75.
    const auto firstStep = [](float way) { return std::ceil(way / kStep); };
    const float left = std::max(view.min.x - picture.box.min.x, limits.min.x) - target.x;
    const float right = std::min(view.max.x - picture.box.max.x, limits.max.x) - target.x;
    std::optional<Vec2> best;
    float least = std::numeric_limits<float>::infinity();
    for (float y = firstStep(heights.lowest - target.y) * kStep; y <= heights.highest - target.y; y += kStep)
        for (float x = firstStep(left) * kStep; x <= right; x += kStep) {
            const Vec2 at = target + Vec2{x, y};
            const float way = std::hypot(x, y);
            // The cost is never below the way, so a place this far cannot win and the dearer tests
            // are skipped.
            if (way >= least || !FindObstacleColliders(at, Kind::Room).empty())
                continue;
            const Cover cover = CoverAt(at);
            // A neighbour hidden whole costs 50 units of way, one hidden by half 12.5.
            const float cost = way + kWayWorthSeeing * (cover.ofItem * cover.ofItem + cover.ofOthers);
            if (cost < least && cover.ofWorst <= mostHidden) {
                least = cost;
                best = at;
            }
        }
    return best;
}

FreePlaceSearch::Cover FreePlaceSearch::CoverAt(Vec2 position) const
{
    const Picture item = picture.At(position);
    Cover cover;
    for (const Picture& other : neighbours) {
        const bool isBehind = item.IsBehind(other);
        // An item without depth on both sides gets no discount: a rug upon a rug counts in full.
        // Otherwise an overlap of 0.5 with a rug counts as 0.1.
        const bool isOnRug = (item.depth || other.depth) && IsRug(isBehind ? item : other);
        const float share = (isOnRug ? kRugsMatter : 1) * item.Overlap(other);
        if (isBehind) {
            cover.ofItem += share; // each hides another part of it
        } else {
            cover.ofWorst = std::max(cover.ofWorst, share);
            cover.ofOthers += share * share; // several neighbours that are hardly touched rather than one that is gone
        }
    }
    cover.ofWorst = std::max(cover.ofWorst, cover.ofItem);
    return cover;
}

bool FreePlaceSearch::IsRug(const Picture& of) const
{
    const Vec2 middle = of.box.Center();
    // Without depth it either hangs or lies flat; a middle below the floor's back edge means that
    // it lies.
    return !of.depth && middle.y < groundHeight(middle.x);
}

} // namespace VidorudIvode::HomeCustomization
