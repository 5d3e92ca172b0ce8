/*
 * Holds an object at the viewport point where it stood when the intro first reached the Map state.
 * From then on LateUpdate converts that point back to the world and moves the object there, at
 * once or with a lag. The optional tilt is separate: it follows the movement of mapMoveParent and
 * runs even before the anchor is known.
 */
#include "game/map/ScreenPosFollowEffect.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/time/Time.h"

#include <algorithm>

using engine::Camera;
using engine::Clamp01;
using engine::Vec3;

namespace VidorudIvode {

void ScreenPosFollowEffect::Fields(engine::FieldVisitor& f)
{
    f("instantMove", instantMove);
    f("followSpeed", followSpeed);
    f("shouldRotate", shouldRotate);
    f("maxRotationAngle", maxRotationAngle);
    f("rotationSpeed", rotationSpeed);
    f("rotationSensitivity", rotationSensitivity);
    f("mapMoveParent", mapMoveParent);
}

void ScreenPosFollowEffect::Started()
{
    engine::Screen::OnResized().Add(this, &ScreenPosFollowEffect::OnResized);
    previousPosition = mapMoveParent->GetTransform().Position();
    IntroManager* intro = IntroManager::Instance();
    if (!intro)
        return engine::LogError("IntroManager.Instance is null");
    intro->OnIntroStateChanged.Add(this, &ScreenPosFollowEffect::OnIntroStateChanged);
    OnIntroStateChanged(intro->State()); // the scene may start in the Map state
}

void ScreenPosFollowEffect::OnIntroStateChanged(IntroState state)
{
    if (state != IntroState::Map || initialized) // later the object still trails behind its anchor
        return;
    initialWorldPos = GetTransform().Position();
    normalizedScreenPos = Camera::Main()->WorldToViewport(initialWorldPos);
    // Starts the tilt measurement afresh, so that earlier movement of the parent isn't taken for
    // speed.
    previousPosition = mapMoveParent->GetTransform().Position();
    initialized = true;
}

void ScreenPosFollowEffect::OnResized(Vec2)
{
    if (initialized)
        initialWorldPos = GoalPosition();
}

Vec3 ScreenPosFollowEffect::GoalPosition() const
{
    // The viewport point has no depth, so the object keeps its own z.
    return Camera::Main()->ViewportToWorld(normalizedScreenPos).WithZ(initialWorldPos.z);
}

void ScreenPosFollowEffect::LateUpdate()
{
    const Vec3 position = mapMoveParent->GetTransform().Position();
    // Has to run before previousPosition is overwritten, or the movement would be zero.
    if (shouldRotate)
        Lean(position - previousPosition);
    previousPosition = position;
    if (initialized)
        Move();
}

void ScreenPosFollowEffect::Lean(Vec3 movement)
{
    const float seconds = engine::Time::Delta();
    float goal = 0;
    // Movement of up to 0.01 units counts as standing still and brings the object upright.
    // Otherwise 0.1 units to the right in 0.02 seconds give 0.1 * 0.1 / 0.02 = 0.5, so the goal is
    // -0.5 degrees at a sensitivity of 1.
    if (movement.LengthSquared() > 1e-4f && seconds > 0)
        goal = -std::clamp(movement.x * movement.Length() / seconds * rotationSensitivity, -maxRotationAngle,
                           maxRotationAngle);
    const float angle = GetTransform().Angles().z;
    GetTransform().SetAngles({0, 0, angle + engine::AngleStep(angle, goal) * Clamp01(rotationSpeed * seconds)});
}

void ScreenPosFollowEffect::Move()
{
    const Vec3 from = GetTransform().Position(), goal = GoalPosition();
    // At a speed of 5 and a frame of 0.02 seconds this covers a tenth of the remaining way; the
    // clamp prevents overshooting in long frames.
    GetTransform().SetPosition(instantMove ? goal : Lerp(from, goal, Clamp01(followSpeed * engine::Time::Delta())));
}

} // namespace VidorudIvode
