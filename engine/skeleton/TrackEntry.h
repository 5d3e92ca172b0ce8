#pragma once

#include "engine/core/Event.h"
#include "engine/skeleton/Clip.h"

#include <memory>
#include <string>

namespace engine {

/// One playing or queued clip on a track. The caller may keep and modify it at any time, even after the track has moved
/// on.
class TrackEntry {
public:
    const std::string& ClipName() const { return clip->name; }
    /// True for a fade-out entry, which has no clip of its own.
    bool IsEmpty() const { return clip == Clip::Empty(); }
    int Track() const { return track; }

    /// Length of one loop, in seconds.
    float Duration() const { return IsEmpty() ? mixSeconds : clip->seconds; }
    /// Total time over all loops. SetTime raises no events for the time it skips.
    float Time() const { return static_cast<float>(passes) * Duration() + position; }
    void SetTime(float seconds);
    /// How many times the clip has reached its end.
    int Completions() const { return passes + (atEnd ? 1 : 0); }
    bool HasCompleted() const { return Completions() > 0; }

    /// The entry queued after this one, or null.
    const std::shared_ptr<TrackEntry>& Next() const { return next; }

    bool loop = false;
    float timeScale = 1;
    float weight = 1;     // blend weight over the lower tracks
    float mixSeconds = 0; // crossfade from the previous clip; 0 switches instantly

    /// Raised in order: OnStarted, clip events and OnCompleted (after every loop), then
    /// OnEnded when the track moves on. They are raised while the skeleton advances.
    /// Replacing or clearing an entry instead raises OnInterrupted and OnEnded within
    /// that call; the entry raises nothing afterwards, even while it fades out.
    Event<TrackEntry&> OnStarted;
    Event<TrackEntry&> OnInterrupted;
    Event<TrackEntry&> OnCompleted;
    Event<TrackEntry&> OnEnded;
    Event<TrackEntry&, const std::string&> OnEvent;

private:
    friend class Tracks;

    enum class Moment { None, Event, Completed };
    /// Advances to the next event or completion, or until `secondsLeft` is used up.
    Moment Step(float& secondsLeft);
    float Rate() const;
    const std::string& LastEvent() const { return clip->events[nextEvent - 1].value; }

    float Mixed() const; // crossfade progress, 0 to 1
    void Fade(float seconds);
    void DropPrevious();

    std::shared_ptr<const Clip> clip;
    int track = 0;
    float position = 0; // seconds into the current loop
    int passes = 0;     // completed loops
    size_t nextEvent = 0;
    bool started = false;
    bool atEnd = false; // holding the last frame of a non-looping clip
    bool interrupted = false;

    std::shared_ptr<TrackEntry> previous; // fading out while this one fades in
    float mixedFor = 0;
    std::shared_ptr<TrackEntry> next;

    float shownPosition = -1; // as last applied to the pose
    float shownWeight = -1;
};

} // namespace engine
