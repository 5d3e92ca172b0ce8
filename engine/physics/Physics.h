#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Forward.h"
#include "engine/scene/Layers.h"

#include <vector>

namespace engine {

class Collider;

/// How far the second of two things is from the first.
struct Gap {
    float distance; // less than 0: how deep they overlap
    Vec2 normal;    // from the first to the second: moved by -normal * distance, that just touches
};

/// Where collision shapes lie, and which of them meet. Nothing here moves by itself.
class Physics {
public:
    // What lies there, also if it was moved a moment ago: added to `found` in the order in which
    // the colliders came into being. A box may be flat.
    static void OverlapBox(std::vector<Collider*>& found, Vec2 center, Vec2 size, float angle = 0,
                           uint32_t layers = Layers::kAll);
    static void OverlapPoint(std::vector<Collider*>& found, Vec2 point, uint32_t layers = Layers::kAll);
    static void OverlapCollider(std::vector<Collider*>& found, const Collider& collider,
                                uint32_t layers = Layers::kAll);

    /// As if the second stood elsewhere by `moved`. Infinitely far from what covers nothing.
    static Gap Separation(const Collider& from, const Collider& to, Vec2 moved = {});

    /// One step, here and now: whoever has met or parted since the last hears of it within the
    /// call, also in the midst of such news. The frame takes them every Time::kPhysicsStep.
    static void Sync();
    /// The same only for the colliders on an object and below it.
    static void RefreshContacts(const Object& object);

    // Who does not meet whom. Queries and fingers do not care.
    static void Ignore(Collider& a, Collider& b, bool ignore = true);
    static void LetLayersMeet(int a, int b, bool meet);
};

} // namespace engine
