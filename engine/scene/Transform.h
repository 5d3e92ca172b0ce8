#pragma once

#include "engine/core/Affine.h"
#include "engine/scene/Forward.h"

namespace engine {

/// Position, rotation and scale relative to the parent. World values are computed on demand.
/// Angles are in degrees; a negative x scale mirrors; z only serves depth and is never scaled.
class Transform {
public:
    Object& GetObject() const { return object; }

    Vec3 LocalPosition() const { return position; }
    Vec3 LocalAngles() const { return angles; }
    Vec3 LocalScale() const { return scale; }
    void SetLocalPosition(Vec3 to);
    void SetLocalAngles(Vec3 to);
    void SetLocalScale(Vec3 to);
    void SetLocal(Vec3 newPosition, Vec3 newAngles, Vec3 newScale);

    Vec3 Position() const { return World().origin; }
    Vec3 Angles() const;
    Vec3 WorldScale() const { return World().Scale(); }
    void SetPosition(Vec3 to);
    void SetAngles(Vec3 to);
    /// From now on the local values are world values.
    void IgnoreParent();

    const Affine& World() const
    {
        if (stale)
            Refresh();
        return world;
    }
    Vec3 ToWorld(Vec3 local) const { return World().Point(local); }
    Vec3 ToLocal(Vec3 point) const { return World().Inverse().Point(point); }

private:
    friend class Object;
    friend class ObjectCopier;
    explicit Transform(Object& object) : object(object) {}

    void MarkMoved(); // this and everything under it
    void Refresh() const;
    const Transform* Outer() const; // what the local values are relative to; null for the world

    Object& object;
    Vec3 position;
    Vec3 angles;
    Vec3 scale{1, 1, 1};
    bool ignoresParent = false;
    mutable Affine world;
    mutable bool stale = true; // if set, so is everything that moves with this
};

} // namespace engine
