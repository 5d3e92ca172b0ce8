#pragma once

#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "engine/skeleton/Forward.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

/// A skeleton's animation tracks: one clip per track, higher tracks overriding lower ones. Any int is a valid track.
/// All methods may be called from event handlers.
class Tracks {
public:
    using Entry = std::shared_ptr<TrackEntry>;

    /// Replaces the track's current and queued clips. For an unknown clip it logs an error, leaves the track unchanged
    /// and returns null.
    Entry Play(int track, std::string_view clip, bool loop = false);
    /// Plays after the track's last queued clip; a looping clip first finishes its current loop.
    Entry Queue(int track, std::string_view clip, bool loop = false);
    /// Fades the track out, revealing the lower tracks.
    Entry FadeOut(int track, float seconds);
    Entry QueueFadeOut(int track, float seconds);
    /// Stops the track immediately; the next clip starts without a crossfade.
    void Clear(int track);
    void ClearAll();

    /// The entry playing on the track, or null.
    Entry Current(int track) const;

    /// Raised for the clip events of all tracks.
    Event<TrackEntry&, const std::string&> OnEvent;

private:
    friend class Skeleton;

    void SetData(SkeletonData* newData);
    void Advance(float seconds);
    void Apply(Pose& pose, const Skin* skin);
    bool HasChanged() const; // since it was last applied

    std::shared_ptr<const Clip> FindClip(std::string_view name) const;
    Entry MakeEntry(int track, std::shared_ptr<const Clip> clip) const;
    void Replace(int track, const Entry& entry);
    void Append(int track, const Entry& entry);
    void Leave(Entry& current, Entry successor);
    void Advance(Entry& current, float seconds);
    void Raise(TrackEntry& entry, const std::string& event);

    Ref<SkeletonData> data;
    std::map<int, Entry> tracks; // entries may be null; never erased, so handlers can safely add tracks
    bool changed = true;
};

} // namespace engine
