/*
 * Moves an object along with another one. Two of the components copy chosen axes of the target's
 * position through LevelWith, while the parallax layer adds a scaled part of the followed object's
 * movement to its own starting place. All of them stay put when there is nothing to follow.
 */
#include "game/widgets/Followers.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "game/core/TransformExtensions.h"

using engine::Vec3;

namespace VidorudIvode {

namespace {

// An axis that isn't followed keeps its own value, and z is never copied. With a target at (5, 7,
// 9) and own position (1, 2, 3), following x alone gives (5, 2, 3).
Vec3 LevelWith(const engine::Object& target, Vec3 own, bool x, bool y)
{
    const Vec3 wanted = target.GetTransform().Position();
    return {x ? wanted.x : own.x, y ? wanted.y : own.y, own.z};
}

} // namespace

void TransformFollower::Fields(engine::FieldVisitor& f)
{
    f("target", target);
    f("updateX", updateX);
    f("updateY", updateY);
}

void TransformFollower::SetTarget(engine::Object* newTarget, bool followX, bool followY)
{
    target = newTarget;
    updateX = followX;
    updateY = followY;
}

void TransformFollower::LateUpdate()
{
    if (target)
        TransformExtensions::SetPosition(GetTransform(),
                                         LevelWith(*target, GetTransform().Position(), updateX, updateY),
                                         TransformActionTag::BoneFollower);
}

void FuelPumpVisualTransformFollower::Fields(engine::FieldVisitor& f)
{
    f("target", target);
    f("updateX", updateX);
    f("updateY", updateY);
    f("updatezRot", updatezRot);
}

void FuelPumpVisualTransformFollower::Follow()
{
    if (!target)
        return;
    engine::Transform& own = GetTransform();
    TransformExtensions::SetPosition(own, LevelWith(*target, own.Position(), updateX, updateY));
    // Only z is taken from the target; the object's own x and y angles are reset to zero.
    if (updatezRot)
        own.SetAngles({0, 0, target->GetTransform().Angles().z});
}

void ParallaxLayer::Fields(engine::FieldVisitor& f)
{
    f("multiplier", multiplier);
    f("horizontalOnly", horizontalOnly);
    f("optionalFollowTransform", optionalFollowTransform);
}

void ParallaxLayer::Started()
{
    const engine::Camera* camera = engine::Camera::Main();
    // An explicitly set object wins over the main camera. With neither, this stays null and
    // LateUpdate does nothing.
    followTransform = optionalFollowTransform ? optionalFollowTransform.Get() : camera ? &camera->GetObject() : nullptr;
    startPos = GetTransform().Position();
    if (followTransform)
        startFollowPos = followTransform->GetTransform().Position();
}

void ParallaxLayer::LateUpdate()
{
    if (!followTransform)
        return;
    // Measured from the start instead of added up frame by frame, so rounding errors don't build
    // up. With a multiplier of 0.5, a camera 4 units right of its start puts the layer 2 units
    // right of its own.
    const Vec3 way = (followTransform->GetTransform().Position() - startFollowPos) * multiplier;
    const Vec3 place = startPos + (horizontalOnly ? Vec3(way.x, 0) : way);
    if (place != GetTransform().Position()) // a move makes the layer's renderers rebuild their triangles
        TransformExtensions::SetPosition(GetTransform(), place);
}

} // namespace VidorudIvode
