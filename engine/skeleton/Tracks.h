#pragma once

#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "engine/skeleton/Forward.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

/// What a skeleton plays: one clip on each of its tracks, a higher track over the lower ones.
/// Any number may name a track. Everything here may be called from handlers of the signals too.
class Tracks {
public:
    using Entry = std::shared_ptr<TrackEntry>;

    /// Takes the place of what plays there and of all that waits behind it. None, with an error in
    /// the log and the track as it was, when there is no such clip.
    Entry Play(int track, std::string_view clip, bool loop = false);
    /// Follows when all that is on the track is done: a clip that loops, at the end of its pass.
    Entry Queue(int track, std::string_view clip, bool loop = false);
    /// Lets the track fade to what the lower ones show.
    Entry FadeOut(int track, float seconds);
    Entry QueueFadeOut(int track, float seconds);
    /// At once, and the next clip cuts in.
    void Clear(int track);
    void ClearAll();

    /// What plays there, or none.
    Entry Current(int track) const;

    /// Events inside the clips of every track.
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
    std::map<int, Entry> tracks; // the entry may be none; places stay, so that handlers may add some
    bool changed = true;
};

} // namespace engine
