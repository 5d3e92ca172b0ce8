#pragma once

#include "engine/physics/Collider.h"

#include <box2d/b2_dynamic_tree.h>

#include <vector>

namespace engine {

/// Broad phase: a spatial index of all active colliders.
class ColliderTree {
public:
    static ColliderTree& Get();

    void NoteMoved(Collider& collider);
    void Remove(Collider& collider);
    /// Updates the proxies of moved colliders and queues them for a contact search.
    void Refresh();

    /// Appends the colliders that overlap the shape, oldest first.
    void Find(std::vector<Collider*>& found, const Shape& where, uint32_t layers);

private:
    void Place(Collider& collider);

    b2DynamicTree tree;
    std::vector<Ref<Collider>> moved;
    uint32_t lastSeniority = 0;
};

} // namespace engine
