/*
 * Keeps local values and computes the world transform when it is read. Setters store their values
 * and then call MarkMoved, which marks the subtree stale and notifies components; World calls
 * Refresh, which brings the ancestors up to date as well. A stale transform implies stale
 * descendants, so marking can stop early.
 */
#include "engine/scene/Transform.h"

#include "engine/scene/Object.h"
#include "engine/scene/Types.h"

namespace engine {

const Transform* Transform::Outer() const
{
    return object.parent && !ignoresParent ? &object.parent->transform : nullptr;
}

void Transform::Refresh() const
{
    world = Affine::From(position, angles, scale);
    if (const Transform* outer = Outer())
        world = outer->World() * world;
    stale = false;
}

void Transform::MarkMoved()
{
    // Two moves without a read in between therefore notify only once.
    if (stale)
        return; // already notified, and the world transform has not been read since
    // Set before the handlers run, so a World call inside Moved sees the new values.
    stale = true;
    if (object.hearsMoves)
        for (Component* component : object.components)
            if (component->Type().Has(hook::Moved) && component->IsOn())
                component->Moved();
    for (Object* child : object.children)
        child->transform.MarkMoved();
}

void Transform::SetLocalPosition(Vec3 to)
{
    position = to;
    MarkMoved();
}

void Transform::SetLocalAngles(Vec3 to)
{
    angles = to;
    MarkMoved();
}

void Transform::SetLocalScale(Vec3 to)
{
    scale = to;
    MarkMoved();
}

void Transform::SetLocal(Vec3 newPosition, Vec3 newAngles, Vec3 newScale)
{
    position = newPosition;
    angles = newAngles;
    scale = newScale;
    MarkMoved();
}

void Transform::IgnoreParent()
{
    ignoresParent = true;
    MarkMoved();
}

Vec3 Transform::Angles() const { return Outer() ? World().Angles() : angles; }

void Transform::SetPosition(Vec3 to) { SetLocalPosition(Outer() ? Outer()->ToLocal(to) : to); }

void Transform::SetAngles(Vec3 to)
{
    const Transform* outer = Outer();
    if (!outer)
        return SetLocalAngles(to);
    // Pure rotations keep the parent's position and scale out of the result: under a parent at 30
    // degrees, a wanted 50 gives a local 20.
    const Affine upright = Affine::From({}, to, {1, 1, 1});
    const Affine unscaled = Affine::From({}, outer->World().Angles(), {1, 1, 1});
    SetLocalAngles((unscaled.Inverse() * upright).Angles());
}

} // namespace engine
