#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Forward.h"
#include "engine/scene/Layers.h"

#include <vector>

namespace engine {

class Collider;

/// Signed distance between two shapes.
struct Gap {
    float distance; // negative: penetration depth
    Vec2 normal;    // from the first to the second; moving the second by -normal * distance makes them touch
};

/// Overlap queries and trigger contacts. There are no dynamics.
class Physics {
public:
    // Appends the overlapping colliders to `found`, oldest first. Moves made earlier in this frame are taken into
    // account. A box may have zero width or height.
    static void OverlapBox(std::vector<Collider*>& found, Vec2 center, Vec2 size, float angle = 0,
                           uint32_t layers = Layers::kAll);
    static void OverlapPoint(std::vector<Collider*>& found, Vec2 point, uint32_t layers = Layers::kAll);
    static void OverlapCollider(std::vector<Collider*>& found, const Collider& collider,
                                uint32_t layers = Layers::kAll);

    /// The gap with `to` offset by `moved`. The distance is FLT_MAX if either shape is empty.
    static Gap Separation(const Collider& from, const Collider& to, Vec2 moved = {});

    /// Runs one physics step now and sends all pending trigger events before it returns. May be called from a trigger
    /// handler. The frame calls it every Time::kPhysicsStep.
    static void Sync();
    /// Like Sync, but only for the colliders on and below an object.
    static void RefreshContacts(const Object& object);

    // Contact filters. They do not affect queries or touches.
    static void Ignore(Collider& a, Collider& b, bool ignore = true);
    static void LetLayersMeet(int a, int b, bool meet);
};

} // namespace engine
