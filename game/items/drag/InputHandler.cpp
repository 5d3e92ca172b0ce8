/*
 * Follows one finger from its press and gives its current and first positions, converted to the
 * world by the main camera.
 */
#include "game/items/drag/InputHandler.h"

#include "engine/input/Touches.h"
#include "engine/render/Camera.h"

namespace VidorudIvode {

namespace {

engine::Vec2 ToWorld(engine::Vec2 pixel)
{
    const engine::Camera* camera = engine::Camera::Main();
    return camera ? camera->ScreenToWorld(pixel).XY() : engine::Vec2();
}

} // namespace

void InputHandler::SetTouchId(const engine::PointerEvent& event)
{
    eventData = event;
    touchId = event.finger;
    lastPosition = event.position;
}

engine::Vec2 InputHandler::GetScreenPos() const
{
    // Remembers the position on each successful lookup, so a finger that has been lifted still
    // gives its last known place.
    if (const engine::Touch* touch = engine::Touches::Find(touchId))
        lastPosition = touch->position;
    return lastPosition;
}

engine::Vec2 InputHandler::GetWorldPos() const { return ToWorld(GetScreenPos()); }
// The stored pixel is converted anew on each call, so this world point moves along when the camera
// does.
engine::Vec2 InputHandler::GetFirstWorldPos() const { return ToWorld(eventData.position); }

} // namespace VidorudIvode
