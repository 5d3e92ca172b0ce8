#pragma once

#include "game/placement/Picture.h"

#include <functional>
#include <limits>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

namespace VidorudIvode::HomeCustomization {

/// Finds where a home item may rest, from a list of boxes alone. A position is the bottom of the item's
/// footprint; a smaller y is nearer the viewer.
struct FreePlaceSearch {
    using Vec2 = engine::Vec2;

    static constexpr float OBSTACLE_SEARCH_SIZE_MULT = 0.99f; // touching is not in the way
    static constexpr float MIN_DIST_FROM_SCREEN_BOT = 0.5f;
    static constexpr float MIN_ALLOWED_DISTANCE_BETWEEN_ITEMS = 0.2f;
    static constexpr int MAX_OBSTACLE_SEARCH_DEPTH = 200;

    struct Obstacle {
        engine::Rect box;
        bool isFurniture = false;           // else it belongs to the room: a wall, a door, a window
        std::optional<Vec2> returnPosition; // where it sends wall items
    };

    using Picture = VidorudIvode::Picture;

    Vec2 OnFloor(Vec2 position) const;
    Vec2 OnFloorEdge(Vec2 position) const;
    Vec2 AsCarpet(Vec2 position) const;
    /// `standsOnGround`: it stays within its own height of the floor. Null if obstacles keep it out of view.
    std::optional<Vec2> OnWall(Vec2 position, bool standsOnGround = false) const;
    /// Whether nothing keeps it from the ceiling above this x.
    bool CanHangAt(float x) const;

    struct Heights {
        float lowest, highest;
    };
    /// For an item that nobody has put anywhere: the nearest place in view where it and its neighbours are seen best.
    /// Null if the room's fixtures leave none.
    std::optional<Vec2> InView(Vec2 target, Heights heights) const;
    /// What would be covered if the item stood there.
    struct Cover {
        float ofItem = 0;   // its own share
        float ofWorst = 0;  // the largest share of anything
        float ofOthers = 0; // the neighbours' shares, squared and added up
    };
    Cover CoverAt(Vec2 position) const;

    // The item.
    std::string_view name;
    Vec2 size;         // of its footprint
    float offsetX = 0; // from its position to the footprint's centre

    // The room.
    std::span<const Obstacle> obstacles;
    engine::Rect limits; // the area's sides; the screen's bottom and top
    std::function<float(float x)> groundHeight;

    // For InView and OnWall.
    engine::Rect view; // the part of the room that the player sees
    Picture picture;   // the item's own, relative to its position; any depth if it stands on the floor
    std::span<const Picture> neighbours;
    float mostHidden = std::numeric_limits<float>::infinity(); // share of anything; InView skips worse places

private:
    enum class Kind { Furniture, Room, Both };
    using Hits = std::vector<const Obstacle*>;

    Hits FindObstacleColliders(Vec2 position, Kind kind) const;
    /// Tries `next(front obstacle)` until that meets nothing new.
    Vec2 Search(Hits known, Kind blocking, const std::function<Vec2(const Obstacle& front)>& next) const;
    float FindPlacementPosX(const Obstacle& front, float x) const;
    float OutOfWalls(Vec2 position) const;
    float ClampX(float x) const;
    float ClampToFloor(Vec2 position) const;
    bool IsRug(const Picture& picture) const;
};

} // namespace VidorudIvode::HomeCustomization
