/*
 * Advances one clock and applies every track's curve to its object. Update moves the time, calls
 * Evaluate and stops at the end it plays towards. SetTime alone shows nothing until Evaluate or a
 * playing Update runs. Each track builds its curve when first shown and drops it whenever its
 * fields are visited.
 */
#include "engine/ui/Timeline.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Renderer.h"
#include "engine/time/Time.h"
#include "engine/ui/CanvasGroup.h"

#include <algorithm>

namespace engine {

void Timeline::Fields(FieldVisitor& f)
{
    f("tracks", tracks);
    f("speed", speed);
    f("isPlaying", isPlaying);
    f.Getter("Duration", this, &Timeline::Duration);
    f.Getter("Time", this, &Timeline::Time);
}

void Timeline::Track::Fields(FieldVisitor& f)
{
    curve = {}; // the visitor may change the keys
    f("object", object);
    f("value", value);
    f("keys", keys);
}

void Timeline::Track::Show(float at)
{
    if (!object || keys.empty())
        return;
    if (curve.IsEmpty())
        curve = CurveThrough(keys);
    const float now = curve.At(at);
    Transform& place = object->GetTransform();
    Vec3 position = place.LocalPosition();
    switch (value) {
    case TimelineValue::X:
        return place.SetLocalPosition({now, position.y, position.z});
    case TimelineValue::Y:
        return place.SetLocalPosition({position.x, now, position.z});
    case TimelineValue::Rotation:
        // Rotation resets the x and y angles to 0, and Scale below sets z to 1; only positions
        // keep their other axes.
        return place.SetLocalAngles({0, 0, now});
    case TimelineValue::Scale:
        return place.SetLocalScale({now, now, 1});
    case TimelineValue::Alpha:
        // A canvas group takes precedence over a renderer on the same object.
        if (auto* group = object->Get<CanvasGroup>())
            group->SetAlpha(now);
        else if (auto* renderer = object->Get<Renderer>())
            renderer->SetColor(renderer->GetColor().WithAlpha(now));
    }
}

float Timeline::Duration() const
{
    float last = 0;
    for (const Track& track : tracks)
        if (!track.keys.empty())
            last = std::max(last, track.keys.back().time);
    return last;
}

void Timeline::Evaluate()
{
    for (Track& track : tracks)
        track.Show(time);
}

void Timeline::Update()
{
    if (!isPlaying)
        return;
    const float end = Duration();
    // Qualified because the member function Time hides the class here.
    time = std::clamp(time + engine::Time::Delta() * speed, 0.0f, end);
    Evaluate();
    // Clamping makes the exact comparison work: 1.9 + 0.2 with an end of 2 gives exactly 2.
    // Evaluate has already shown that final state.
    if (time == (speed < 0 ? 0 : end))
        isPlaying = false;
}

} // namespace engine
