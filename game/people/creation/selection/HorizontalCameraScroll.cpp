/*
 * Turns the sideways travel of one finger into a shift of the object, and lets the last drag speed
 * run out once that finger is gone. An update runs either Drag or Glide, and both move the object
 * through MoveTo, so the bounds hold on either path.
 */
#include "game/people/creation/selection/HorizontalCameraScroll.h"

#include "engine/input/Touches.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Screen.h"
#include "engine/scene/Object.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::Time;
using engine::Touches;

namespace VidorudIvode {

void HorizontalCameraScroll::Fields(engine::FieldVisitor& f)
{
    f("minX", minX);
    f("maxX", maxX);
    f("scrollSensitivity", scrollSensitivity);
    f("inertiaDecay", inertiaDecay);
    f("maxInertiaSpeed", maxInertiaSpeed);
}

void HorizontalCameraScroll::SetBounds(float min, float max)
{
    minX = min;
    maxX = max;
}

void HorizontalCameraScroll::MoveTo(float x)
{
    GetTransform().SetPosition(GetTransform().Position().WithX(std::clamp(x, minX, maxX)));
}

void HorizontalCameraScroll::Update()
{
    if (const engine::Touch* press = Touches::PrimaryPress()) {
        finger = press->finger;
        lastTouchX = press->position.x;
        inertiaSpeed = 0;
    }
    const engine::Touch* touch = Touches::Find(finger);
    if (touch && touch->phase != engine::TouchPhase::Ended && touch->phase != engine::TouchPhase::Cancelled)
        return Drag(touch->position.x);
    finger = -1;
    Glide();
}

/// A finger that stands still keeps the last speed.
void HorizontalCameraScroll::Drag(float pointerX)
{
    // The exchange yields the previous x and stores the new one, so a finger going left gives a
    // positive step. Going from 600 to 500 on a screen 1000 wide, with sensitivity 0.1, gives 0.1
    // * 100 / 1000 = 0.01.
    const float step = scrollSensitivity * (std::exchange(lastTouchX, pointerX) - pointerX) / engine::Screen::Size().x;
    if (step == 0 || Time::Delta() <= 0)
        return;
    MoveTo(GetTransform().Position().x + step);
    inertiaSpeed = std::clamp(step / Time::Delta(), -maxInertiaSpeed, maxInertiaSpeed);
}

void HorizontalCameraScroll::Glide()
{
    constexpr float kAtRest = 0.01f;
    if (std::abs(inertiaSpeed) <= kAtRest)
        return;
    MoveTo(GetTransform().Position().x + inertiaSpeed * Time::Delta());
    // The exponent makes the decay independent of frame rate: at 0.9, one frame of 1/30 s
    // multiplies by 0.81, like two of 1/60 s.
    inertiaSpeed *= std::pow(inertiaDecay, Time::Delta() * 60);
}

} // namespace VidorudIvode
