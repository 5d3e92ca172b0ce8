/*
 * Keeps one bounding-box proxy per active, non-empty collider in a Box2D dynamic tree. NoteMoved
 * only queues a collider; Refresh later places the queued ones and passes them on to Contacts.
 * Find refreshes first, so its results include moves made just before the call.
 */
#include "engine/physics/ColliderTree.h"

#include "engine/core/PerRun.h"
#include "engine/physics/Body.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Object.h"

#include <algorithm>

namespace engine {

namespace {

PerRun<ColliderTree> colliderTree;

b2AABB Box(const Rect& rect) { return {{rect.min.x, rect.min.y}, {rect.max.x, rect.max.y}}; }

/// Calls back for each leaf of the tree that may overlap a box.
template <class F>
void ForEachNear(const b2DynamicTree& tree, const Rect& where, F call)
{
    struct Query {
        const b2DynamicTree& tree;
        F& call;
        bool QueryCallback(int leaf)
        {
            call(*static_cast<Collider*>(tree.GetUserData(leaf)));
            // Returning true tells Box2D to go on with the query.
            return true;
        }
    } query{tree, call};
    tree.Query(&query, Box(where));
}

} // namespace

ColliderTree& ColliderTree::Get() { return *colliderTree; }

void ColliderTree::NoteMoved(Collider& collider)
{
    if (collider.hasMoved)
        return;
    collider.hasMoved = true;
    moved.emplace_back(collider);
}

void ColliderTree::Remove(Collider& collider)
{
    if (collider.leaf >= 0)
        tree.DestroyProxy(collider.leaf);
    collider.leaf = -1;
}

void ColliderTree::Refresh()
{
    for (size_t i = 0; i < moved.size(); ++i)
        if (Collider* collider = moved[i].Get()) {
            // Cleared before placing, so that a move noted from here on queues the collider again.
            collider->hasMoved = false;
            if (collider->IsOn())
                Place(*collider);
        }
    moved.clear();
}

void ColliderTree::Place(Collider& collider)
{
    collider.Refresh();
    Body* body = collider.GetInParents<Body>();
    const int layer = collider.GetObject().Layer();
    // Must be worked out before body and layer are overwritten below. A new body or layer can
    // change which contacts are allowed even if the bounds stay put, so it may not count as a mere
    // move.
    const bool isOnlyMoved =
        collider.leaf >= 0 && !collider.shape->IsEmpty() && collider.body == body && collider.layer == layer;
    collider.body = body;
    collider.layer = layer;
    // Numbers start at 1, since 0 means not yet assigned. They are kept when the collider is
    // switched off and on, so its place in sorted contact lists never shifts.
    if (collider.seniority == 0)
        collider.seniority = ++lastSeniority;
    if (collider.shape->IsEmpty())
        Remove(collider);
    else if (collider.leaf < 0)
        collider.leaf = tree.CreateProxy(Box(collider.shape->Bounds()), &collider);
    else
        tree.MoveProxy(collider.leaf, Box(collider.shape->Bounds()), {0, 0});
    if (isOnlyMoved)
        Contacts::Get().NoteMoved(collider);
    else
        Contacts::Get().NoteChanged(collider);
}

void ColliderTree::Find(std::vector<Collider*>& found, const Shape& where, uint32_t layers)
{
    Refresh();
    const auto before = static_cast<std::ptrdiff_t>(found.size());
    ForEachNear(tree, where.Bounds(), [&](Collider& collider) {
        // The tree compares only boxes, so the exact shapes are tested here. The shift binds
        // before the mask: layers 0b100 and layer 2 give 1.
        if ((layers >> collider.GetObject().Layer() & 1) && collider.shape->Overlaps(where))
            found.push_back(&collider);
    });
    // Sorts only what was appended. Contacts::Update relies on this order for its binary search.
    std::sort(found.begin() + before, found.end(),
              [](const Collider* a, const Collider* b) { return a->seniority < b->seniority; });
}

} // namespace engine
