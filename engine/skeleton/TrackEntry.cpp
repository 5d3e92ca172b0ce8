/*
 * Keeps the clock of one clip, made of the finished passes, the position in the current one and
 * the index of the next event to raise. Step moves the clock to one moment at a time, and callers
 * repeat it until it returns None. Fade advances the crossfade and, recursively, the older entries
 * behind it.
 */
#include "engine/skeleton/TrackEntry.h"

#include <algorithm>
#include <utility>

namespace engine {

void TrackEntry::SetTime(float seconds)
{
    const float duration = Duration();
    seconds = std::max(seconds, 0.0f);
    // With a duration of 2, 5 seconds give 2 passes and position 1 when looping, else no passes
    // and position 2.
    passes = loop && duration > 0 ? static_cast<int>(seconds / duration) : 0;
    position = std::min(seconds - static_cast<float>(passes) * duration, duration);
    atEnd = false;
    // Needs events sorted by time. One exactly at the new position is still to come.
    const auto coming = std::ranges::lower_bound(clip->events, position, {}, &Clip::Event::time);
    nextEvent = static_cast<size_t>(coming - clip->events.begin());
}

float TrackEntry::Rate() const
{
    constexpr float fastest = 1000; // keeps an "instant" time scale finite
    return timeScale > 0 ? std::min(timeScale, fastest) : 0;
}

TrackEntry::Moment TrackEntry::Step(float& secondsLeft)
{
    const float duration = Duration();
    const bool repeats = loop && duration > 0;
    if (atEnd && !repeats)
        return Moment::None;
    if (atEnd) { // looping was enabled after the clip ended
        atEnd = false;
        ++passes;
        position = 0;
        nextEvent = 0;
    }
    // Events are checked before the end, so one at the very end is raised before the completion.
    if (nextEvent < clip->events.size() && clip->events[nextEvent].time <= position + secondsLeft) {
        const float time = std::max(clip->events[nextEvent].time, position);
        secondsLeft -= time - position;
        position = time;
        ++nextEvent;
        return Moment::Event;
    }
    // Without time left the clip does not complete, even if it already stands at its end.
    if (secondsLeft <= 0 || position + secondsLeft < duration) {
        position += secondsLeft;
        secondsLeft = 0;
        return Moment::None;
    }
    // At position 0.75 of 1 with 0.5 left, 0.25 remains after the completion. A clip of zero
    // length uses up everything.
    secondsLeft = duration > 0 ? std::max(secondsLeft - (duration - position), 0.0f) : 0;
    if (repeats) {
        ++passes;
        position = 0;
        nextEvent = 0;
    } else {
        position = duration;
        atEnd = true;
    }
    return Moment::Completed;
}

float TrackEntry::Mixed() const
{
    return !previous || mixedFor >= mixSeconds ? 1 : std::max(mixedFor, 0.0f) / mixSeconds;
}

void TrackEntry::Fade(float seconds)
{
    mixedFor += seconds;
    if (previous && Mixed() >= 1) {
        DropPrevious();
        shownPosition = -1; // forces a new pose without the old clip
    }
    if (!previous)
        return;
    previous->Fade(seconds);
    // The old clip keeps its own speed while it fades. Its moments are discarded, so it raises no
    // events.
    float left = seconds * previous->Rate();
    while (previous->Step(left) != Moment::None)
        ;
}

void TrackEntry::DropPrevious()
{
    // Iterative: a clip replaced every frame leaves a chain too long for recursive destruction.
    while (previous)
        previous = std::exchange(previous->previous, nullptr);
}

} // namespace engine
