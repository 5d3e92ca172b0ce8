/*
 * Implements what colliders share: changes of place or state are queued in the ColliderTree, and
 * geometry questions are answered from a Shape that subclasses fill through Cover. The contact and
 * ignore lists are kept sorted, so lookups are binary searches.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/ColliderTree.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Shape.h"
#include "engine/reflection/Fields.h"

#include <algorithm>

namespace engine {

Collider::Collider() : shape(std::make_unique<Shape>()) {}
Collider::~Collider() = default;

void Collider::Fields(FieldVisitor& f) { f("isTrigger", isTrigger); }

void Collider::SetTrigger(bool on)
{
    isTrigger = on;
    // Changing the flag leaves the bounds as they were, so without this CanWait could defer the
    // search.
    isUrgent = true;
    Moved();
}

void Collider::SwitchedOn() { Moved(); }

void Collider::SwitchedOff()
{
    // Leaves the tree before EndAll, which may run trigger handlers that query it.
    ColliderTree::Get().Remove(*this);
    Contacts::Get().EndAll(*this);
}

void Collider::Moved()
{
    if (IsOn())
        ColliderTree::Get().NoteMoved(*this);
}

std::vector<Collider::Contact>::iterator Collider::ContactsFrom(const Collider& other)
{
    return std::ranges::lower_bound(contacts, other.seniority, {}, [](const Contact& c) { return c.with->seniority; });
}

Collider::Contact* Collider::FindContact(const Collider& other)
{
    const auto found = ContactsFrom(other);
    return found != contacts.end() && found->with == &other ? &*found : nullptr;
}

std::vector<LifeId>::const_iterator Collider::IgnoredFrom(const Collider& other) const
{
    return std::ranges::lower_bound(ignored, other.Life().index, {}, &LifeId::index);
}

bool Collider::Ignores(const Collider& other) const
{
    const auto found = IgnoredFrom(other);
    // A reused index can belong to another collider, so the whole LifeId must match.
    return found != ignored.end() && *found == other.Life();
}

void Collider::Refresh() const
{
    shape->Clear();
    Cover(*shape);
}

const Shape& Collider::Covered() const
{
    // Moves made while switched off are not queued, so hasMoved proves nothing then and the shape
    // is rebuilt on each call.
    if (hasMoved || !IsOn())
        Refresh();
    return *shape;
}

Rect Collider::Bounds() const { return Covered().Bounds(); }
Vec2 Collider::ClosestPoint(Vec2 to) const { return Covered().ClosestPoint(to); }

bool Collider::Contains(Vec2 point) const
{
    Shape spot;
    // A box of zero size stands for the point; AddBox keeps it despite its lack of area.
    spot.AddBox(point, {}, 0);
    return Covered().Overlaps(spot);
}

} // namespace engine
