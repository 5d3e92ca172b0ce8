#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Transform.h"

namespace VidorudIvode {

/// The source of a move, for the log. Some per-frame sources are not logged.
ENGINE_ENUM(TransformActionTag, None, SeekItem, Sound, SetZPosition, SetYPosition, SetXPosition, SetLocalXPosition,
            SetLocalYPosition, SetLocalZPosition, OnDrag, BoneFollower, CameraScroll)

/// Transform setters for game code.
/// Setting an unchanged position is free, and position and scale changes can be logged for debugging.
/// Rotations are not logged and may as well be set on the transform directly.
class TransformExtensions {
public:
    using Transform = engine::Transform;
    using Vec3 = engine::Vec3;
    using Tag = TransformActionTag;

    static void SetPosition(Transform& t, Vec3 to, Tag tag = Tag::None);
    static void SetXPosition(Transform& t, float x) { SetPosition(t, t.Position().WithX(x), Tag::SetXPosition); }
    static void SetYPosition(Transform& t, float y) { SetPosition(t, t.Position().WithY(y), Tag::SetYPosition); }
    static void SetZPosition(Transform& t, float z) { SetPosition(t, t.Position().WithZ(z), Tag::SetZPosition); }

    static void SetLocalPosition(Transform& t, Vec3 to, Tag tag = Tag::None);
    static void SetLocalPositionX(Transform& t, float x)
    {
        SetLocalPosition(t, t.LocalPosition().WithX(x), Tag::SetLocalXPosition);
    }
    static void SetLocalPositionY(Transform& t, float y)
    {
        SetLocalPosition(t, t.LocalPosition().WithY(y), Tag::SetLocalYPosition);
    }
    static void SetLocalPositionZ(Transform& t, float z)
    {
        SetLocalPosition(t, t.LocalPosition().WithZ(z), Tag::SetLocalZPosition);
    }
    static void SetLocalPositionAndRotationExtension(Transform& t, Vec3 to, Vec3 angles, Tag tag = Tag::None);

    // In degrees, as all rotations are.
    static void SetRotation(Transform& t, Vec3 angles) { t.SetAngles(angles); }
    static void SetEulerAngles(Transform& t, Vec3 angles) { t.SetAngles(angles); }
    static void SetLocalRotation(Transform& t, Vec3 angles) { t.SetLocalAngles(angles); }
    static void SetLocalEulerAngles(Transform& t, Vec3 angles) { t.SetLocalAngles(angles); }
    static void SetLocalEulerAnglesX(Transform& t, float x) { t.SetLocalAngles(t.LocalAngles().WithX(x)); }
    static void SetLocalEulerAnglesY(Transform& t, float y) { t.SetLocalAngles(t.LocalAngles().WithY(y)); }
    static void SetLocalEulerAnglesZ(Transform& t, float z) { t.SetLocalAngles(t.LocalAngles().WithZ(z)); }

    static void SetScale(Transform& t, Vec3 to);
    static void SetScaleX(Transform& t, float x) { SetScale(t, t.LocalScale().WithX(x)); }
    static void SetScaleY(Transform& t, float y) { SetScale(t, t.LocalScale().WithY(y)); }
    static void SetScaleZ(Transform& t, float z) { SetScale(t, t.LocalScale().WithZ(z)); }
};

} // namespace VidorudIvode
