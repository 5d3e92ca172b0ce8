#pragma once

#include "engine/physics/Collider.h"

#include <box2d/b2_dynamic_tree.h>

#include <vector>

namespace engine {

/// All colliders that are switched on, by their places.
class ColliderTree {
public:
    static ColliderTree& Get();

    void NoteMoved(Collider& collider);
    void Remove(Collider& collider);
    /// Finds new places for what has moved, and passes it on to the contacts.
    void Refresh();

    /// Adds those that overlap the shape, oldest first.
    void Find(std::vector<Collider*>& found, const Shape& where, uint32_t layers);

private:
    void Place(Collider& collider);

    b2DynamicTree tree;
    std::vector<Ref<Collider>> moved;
    uint32_t lastSeniority = 0;
};

} // namespace engine
