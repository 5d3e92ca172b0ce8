/*
 * Turns a finger's position along the track into a value and shows the value through the anchors
 * of handle and fill. PointerDown remembers the finger and follows it at once, then Update keeps
 * following until the touch ends or disappears. Every change passes through SetSilently, which
 * limits the value and updates the visuals before OnChanged is raised.
 */
#include "engine/ui/Slider.h"

#include "engine/input/Touches.h"
#include "engine/reflection/Fields.h"
#include "engine/ui/UiRect.h"

#include <algorithm>
#include <cmath>

namespace engine {

void Slider::Fields(FieldVisitor& f)
{
    Control::Fields(f);
    f("min", min);
    f("max", max);
    f("value", value);
    f("whole", whole);
    f("vertical", vertical);
    f("handle", handle);
    f("fill", fill);
    f("OnChanged", OnChanged);
}

void Slider::SetValue(float newValue)
{
    const float before = value;
    SetSilently(newValue);
    // Compared after limiting, so dragging on beyond an end raises nothing.
    if (value != before)
        OnChanged(value);
}

void Slider::SetSilently(float newValue)
{
    value = Allowed(newValue);
    ShowValue();
}

float Slider::Allowed(float wanted) const
{
    // std::clamp requires ordered bounds; if max is below min, the value becomes min.
    const float inRange = std::clamp(wanted, min, std::max(min, max));
    return whole ? std::nearbyint(inRange) : inRange;
}

void Slider::Created()
{
    ShowValue();
    SetFrames(false);
}

void Slider::PointerDown(const PointerEvent& event)
{
    finger = event.finger;
    Follow(event.position);
    SetFrames(true);
}

void Slider::Update()
{
    const Touch* touch = Touches::Find(finger);
    // A resting finger is skipped, so it does not overwrite a value set by code meanwhile.
    if (touch && touch->position != followed)
        Follow(touch->position);
    // Comes after following, so the position at release still counts.
    if (!touch || touch->phase == TouchPhase::Ended || touch->phase == TouchPhase::Cancelled)
        SetFrames(false);
}

void Slider::Follow(Vec2 pixel)
{
    followed = pixel;
    const Object* track = handle ? handle->GetObject().Parent() : nullptr;
    const UiRect* along = track ? track->Get<UiRect>() : nullptr;
    // Without a handle whose parent has a rectangle, the slider's own serves as the track.
    if (!along)
        along = Get<UiRect>();
    const Rect box = along->Local();
    const Vec2 at = along->ScreenToLocal(pixel) - box.min;
    const float length = vertical ? box.Height() : box.Width();
    // Checked on every move, so disabling the slider during a drag stops changes at once. A track
    // without length would divide by zero.
    if (IsInteractable() && length > 0)
        SetValue(Lerp(min, max, Clamp01((vertical ? at.y : at.x) / length)));
}

void Slider::ShowValue() const
{
    // A value of 15 between 10 and 20 gives 0.5. The handle gets both anchors there, while the
    // fill spans from 0 to it.
    const float part = max > min ? (value - min) / (max - min) : 0;
    const auto place = [&](const Ref<UiRect>& rect, bool fromStart) {
        if (!rect)
            return;
        Vec2 low = rect->AnchorMin(), high = rect->AnchorMax();
        (vertical ? low.y : low.x) = fromStart ? 0 : part;
        (vertical ? high.y : high.x) = part;
        rect->SetAnchors(low, high);
    };
    place(handle, false);
    place(fill, true);
}

} // namespace engine
