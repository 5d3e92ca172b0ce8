#pragma once

#include "engine/core/Event.h"
#include "engine/skeleton/Clip.h"

#include <memory>
#include <string>

namespace engine {

/// One clip on a track, playing or waiting for its turn. Whoever started it may keep it and change
/// it at any time, also when the track has long gone on to another.
class TrackEntry {
public:
    const std::string& ClipName() const { return clip->name; }
    /// Mixes the track out instead of showing a clip.
    bool IsEmpty() const { return clip == Clip::Empty(); }
    int Track() const { return track; }

    /// Of one pass.
    float Duration() const { return IsEmpty() ? mixSeconds : clip->seconds; }
    /// Over all passes. What a jump skips raises no signals.
    float Time() const { return static_cast<float>(passes) * Duration() + position; }
    void SetTime(float seconds);
    /// How often it has come to its end.
    int Completions() const { return passes + (atEnd ? 1 : 0); }
    bool HasCompleted() const { return Completions() > 0; }

    /// What was queued behind it.
    const std::shared_ptr<TrackEntry>& Next() const { return next; }

    bool loop = false;
    float timeScale = 1;
    float weight = 1;     // how far it moves things from where the lower tracks leave them
    float mixSeconds = 0; // from the clip before it; 0 cuts

    /// In order: OnStarted, clip events and OnCompleted (at the end of every pass), OnEnded when the
    /// track has gone on to another. They come while the skeleton advances, except that replacing
    /// or clearing an entry raises, within the call, OnInterrupted and then OnEnded; from then on it
    /// is silent, also while it fades.
    Event<TrackEntry&> OnStarted;
    Event<TrackEntry&> OnInterrupted;
    Event<TrackEntry&> OnCompleted;
    Event<TrackEntry&> OnEnded;
    Event<TrackEntry&, const std::string&> OnEvent;

private:
    friend class Tracks;

    enum class Moment { None, Event, Completed };
    /// Goes on to the next moment that has a signal, or until no time is left.
    Moment Step(float& secondsLeft);
    float Rate() const;
    const std::string& LastEvent() const { return clip->events[nextEvent - 1].value; }

    float Mixed() const; // 0 to 1
    void Fade(float seconds);
    void DropPrevious();

    std::shared_ptr<const Clip> clip;
    int track = 0;
    float position = 0; // within the pass
    int passes = 0;     // those behind it
    size_t nextEvent = 0;
    bool started = false;
    bool atEnd = false; // stands at the last picture of a clip that does not loop
    bool interrupted = false;

    std::shared_ptr<TrackEntry> previous; // still shows as long as this one mixes in
    float mixedFor = 0;
    std::shared_ptr<TrackEntry> next;

    float shownPosition = -1; // at the last pose
    float shownWeight = -1;
};

} // namespace engine
