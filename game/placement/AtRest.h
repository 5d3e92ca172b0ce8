#pragma once

#include "engine/core/Rect.h"
#include "game/items/Forward.h"
#include "game/items/actions/ItemRotation.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// Where an item is seen once it rests, so that nothing is put down before it, nor it behind something.
class AtRest {
public:
    using Rect = engine::Rect;

    /// Where it lies, or will land.
    static engine::Vec2 PlaceOf(const ItemBase& item);
    /// Its position, without the height at which it is dragged above the finger: else it would move up with each lift.
    static engine::Vec2 PlaceUnderFinger(const ItemBase& item);

    // Relative to that place:

    /// The item's box once it has turned like that or, a garment, has folded. Its foot stays where it is.
    static Rect BoxTurned(const ItemBase& item, ItemRotation rotation);
    /// The item's box on the floor. Garments fold there, and what is carried upright lies, as does whoever lay before a
    /// drag.
    static Rect BoxOnFloor(const ItemDraggable& item);
    /// The faces of a person there, and of children on their arm. None for a thing.
    static std::vector<Rect> FacesOnFloor(const ItemDraggable& item);
    /// The boxes of children on a person's arm.
    static std::vector<Rect> ChildrenOnArm(const ItemBase& person);
    /// The same, and the boxes of those who ride in a cart or push it.
    static std::vector<Rect> PeopleOn(const ItemBase& carrier);
    /// In the current pose.
    static Rect FaceOf(const ItemBase& person);

    /// The face of a person who sits or lies there, in the pose that the seat asks for. In world space.
    static Rect FaceOnSeat(ItemBase& person, PlacementBase& seat);
};

} // namespace VidorudIvode
