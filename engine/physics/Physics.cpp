/*
 * A static front for the physics code: overlap queries go to the ColliderTree, contact work and
 * filters go to Contacts, and distances are computed directly from the two shapes.
 */
#include "engine/physics/Physics.h"

#include "engine/physics/Collider.h"
#include "engine/physics/ColliderTree.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Shape.h"

namespace engine {

void Physics::OverlapBox(std::vector<Collider*>& found, Vec2 center, Vec2 size, float angle, uint32_t layers)
{
    Shape box;
    box.AddBox(center, size, angle);
    ColliderTree::Get().Find(found, box, layers);
}

void Physics::OverlapPoint(std::vector<Collider*>& found, Vec2 point, uint32_t layers)
{
    // A box of zero size is a point, so both queries share one path.
    OverlapBox(found, point, {}, 0, layers);
}

void Physics::OverlapCollider(std::vector<Collider*>& found, const Collider& collider, uint32_t layers)
{
    // Covered rebuilds a stale shape, so the query also works for a collider that is switched off.
    ColliderTree::Get().Find(found, collider.Covered(), layers);
    // An active collider overlaps itself and would otherwise be reported.
    std::erase(found, &collider);
}

Gap Physics::Separation(const Collider& from, const Collider& to, Vec2 moved)
{
    return from.Covered().GapTo(to.Covered(), moved);
}

void Physics::Sync() { Contacts::Get().Step(); }
void Physics::RefreshContacts(const Object& object) { Contacts::Get().Refresh(object); }
void Physics::Ignore(Collider& a, Collider& b, bool ignore) { Contacts::Get().Ignore(a, b, ignore); }
void Physics::LetLayersMeet(int a, int b, bool meet) { Contacts::Get().LetLayersMeet(a, b, meet); }

} // namespace engine
