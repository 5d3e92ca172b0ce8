/*
 * Moves the content with one finger, then lets it glide on or spring back to its limits. Drag
 * events set the position directly, while LateUpdate measures the speed during a drag and uses it
 * once the finger is gone. Both rely on Gap, the correction that brings the content back within
 * the viewport, and move through MoveBy. LateUpdate finally compares the measured extent with that
 * of the last frame to decide whether to raise OnScrolled.
 */
#include "engine/ui/ScrollView.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "engine/ui/UiRect.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr float kSpeedKept = 0.135f; // fraction of the speed left after one second of inertia
constexpr float kSpringPace = 20;    // spring frequency; higher returns faster
constexpr float kAtRest = 1;         // speeds below this (per second) count as stopped

/// Rubber-band effect for dragging past the end.
float Resisted(float past, float room)
{
    // The result approaches `room` but never passes it: 1000 past the end in a room of 550 gives a
    // part of 1 - 1 / 2, so 275. `room` must not be zero.
    const float part = 1 - 1 / (std::abs(past) * 0.55f / room + 1);
    return std::copysign(part * room, past);
}

} // namespace

void ScrollView::Fields(FieldVisitor& f)
{
    f("content", content);
    f("horizontal", horizontal);
    f("vertical", vertical);
    f("ends", ends);
    f("inertia", inertia);
    f("OnScrolled", OnScrolled);
    f.Getter("NormalizedPosition", this, &ScrollView::NormalizedPosition);
    f.Getter("Velocity", this, &ScrollView::Velocity);
}

void ScrollView::SwitchedOff()
{
    // Forgetting the finger lets a new drag begin after the view is switched on again, as
    // DragBegin refuses while one is held.
    finger = kNoFinger;
    velocity = {};
}

UiRect* ScrollView::Window() const
{
    const Object* around = content ? content->GetObject().Parent() : nullptr;
    return around ? around->Get<UiRect>() : nullptr;
}

void ScrollView::SetDirections(bool horizontally, bool vertically)
{
    horizontal = horizontally;
    vertical = vertically;
}

bool ScrollView::Extent::operator==(const Extent& o) const
{
    return window.min == o.window.min && window.max == o.window.max && content.min == o.content.min &&
           content.max == o.content.max;
}

ScrollView::Extent ScrollView::Measure() const
{
    const UiRect* window = Window();
    if (!window)
        return {};
    const Transform& at = content->GetTransform();
    const Vec2 position = at.LocalPosition().XY(), scale = at.LocalScale().XY();
    Extent extent{window->Local(), {position + content->Local().min * scale, position + content->Local().max * scale}};
    // Content smaller than the viewport is aligned by its pivot.
    const Vec2 spare = extent.window.Size() - extent.content.Size();
    // This widens the measured content to the viewport's size: content of 200 in a viewport of 300
    // with pivot 0.5 gains 50 on each side. Gap can thus treat small content like any other, with
    // a single resting place.
    const Vec2 filled{std::max(spare.x, 0.0f), std::max(spare.y, 0.0f)};
    extent.content.min -= filled * content->Pivot();
    extent.content.max += filled * (Vec2{1, 1} - content->Pivot());
    return extent;
}

Vec2 ScrollView::Gap(Vec2 shift) const
{
    const auto [window, bounds] = Measure();
    // A positive `high` means the content ends short of the viewport's upper edge, a negative
    // `low` that it starts past the lower one. Content from 20 to 520 in a window from 0 to 300
    // gives low -20 and high -220, so the gap is -20. Both cannot apply at once, since Measure
    // makes the content at least as large as the window.
    const auto gap = [](float low, float high) { return high > 0 ? high : std::min(low, 0.0f); };
    const Vec2 low = window.min - bounds.min - shift, high = window.max - bounds.max - shift;
    return {horizontal ? gap(low.x, high.x) : 0, vertical ? gap(low.y, high.y) : 0};
}

void ScrollView::MoveBy(Vec2 step)
{
    // A step of 30 that ends 20 too far has a gap of -20 and becomes 10.
    if (ends == ScrollEnds::Clamped)
        step += Gap(step);
    if (step.x != 0 || step.y != 0)
        content->SetPosition(content->Position() + step);
}

Vec2 ScrollView::NormalizedPosition() const
{
    const auto [window, bounds] = Measure();
    // Content no larger than the viewport has no way to go and reports 0, which also avoids
    // dividing by zero.
    const Vec2 way = bounds.Size() - window.Size(), gone = window.min - bounds.min;
    return {way.x > 0 ? gone.x / way.x : 0, way.y > 0 ? gone.y / way.y : 0};
}

void ScrollView::DragPossible(const PointerEvent&) { velocity = {}; }

void ScrollView::DragBegin(const PointerEvent& event)
{
    // The first finger keeps the drag; others are ignored until it ends.
    if (finger != kNoFinger || !Window())
        return;
    finger = event.finger;
    fingerStart = Window()->ScreenToLocal(event.position);
    contentStart = content->Position();
}

void ScrollView::Drag(const PointerEvent& event)
{
    if (finger != event.finger || !Window())
        return;
    const Vec2 way = Window()->ScreenToLocal(event.position) - fingerStart;
    // Measured from the start of the drag, not the last event, so that resistance applies to the
    // whole overshoot and does not add up.
    Vec2 step = contentStart + Vec2{horizontal ? way.x : 0, vertical ? way.y : 0} - content->Position();
    if (ends == ScrollEnds::Elastic) {
        const Vec2 gap = Gap(step), room = Window()->Size();
        // Adding the gap takes the content to its end, and subtracting the resisted gap lets it
        // out again by less. With a room of 550 and a gap of -1000, the step changes by -1000 +
        // 275, leaving the content 275 past the end.
        if (gap.x != 0)
            step.x += gap.x - Resisted(gap.x, room.x);
        if (gap.y != 0)
            step.y += gap.y - Resisted(gap.y, room.y);
    }
    MoveBy(step);
}

void ScrollView::DragEnd(const PointerEvent& event)
{
    if (finger == event.finger)
        finger = kNoFinger;
}

float ScrollView::Glide(float& speed, float gap, float seconds) const
{
    if (gap != 0 && ends == ScrollEnds::Elastic) {
        // Critically damped spring, exact for any time step.
        const float pull = speed - kSpringPace * gap, fade = std::exp(-kSpringPace * seconds);
        // `left` is the part of the gap still open after this step. It equals the whole gap at
        // zero seconds, and the caller moves by the difference.
        const float left = (gap - pull * seconds) * fade;
        speed = (speed - kSpringPace * pull * seconds) * fade;
        // Near the end and slow enough, the rest is covered in one step, since the exponential
        // alone would only approach it.
        if (std::abs(left) > 0.5f || std::abs(speed) > kAtRest * kSpringPace)
            return gap - left;
        speed = 0;
        return gap;
    }
    // The power makes the loss independent of the frame rate: 1000 falls to 135 after one second,
    // however many frames that takes.
    speed = inertia ? speed * std::pow(kSpeedKept, seconds) : 0;
    if (std::abs(speed) < kAtRest)
        speed = 0;
    return speed * seconds;
}

void ScrollView::LateUpdate()
{
    // The early return below also protects the division by `seconds`.
    const float seconds = Time::UnscaledDelta();
    if (!Window() || seconds <= 0)
        return;
    if (finger != kNoFinger) {
        // Smoothed over several frames, so one uneven frame does not decide the glide after
        // release: at 60 frames per second, each moves the velocity a sixth of the way.
        const Vec2 speed = (Measure().content.min - seen.content.min) / seconds;
        velocity = Lerp(velocity, speed, std::min(seconds * 10, 1.0f));
    } else {
        const Vec2 gap = Gap();
        // A gap alone is reason enough to move. With clamped ends Glide may return 0, yet MoveBy
        // still adds the correction, for example after a resize.
        if (velocity.x != 0 || velocity.y != 0 || gap.x != 0 || gap.y != 0)
            MoveBy({Glide(velocity.x, gap.x, seconds), Glide(velocity.y, gap.y, seconds)});
    }
    const Extent now = Measure();
    if (now == seen)
        return;
    // Stored before the event, so a handler that moves the content causes another event in the
    // next frame.
    seen = now;
    OnScrolled(NormalizedPosition());
}

} // namespace engine
