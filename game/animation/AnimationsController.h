#pragma once

#include "engine/scene/Component.h"
#include "engine/skeleton/Tracks.h"

namespace VidorudIvode {

/// Plays the clips of the skeleton beside it: how everything that is no person moves, machines, doors,
/// pets and trees. Calls chain, and those after SetAnimation speak of the clip just set:
///
///     animations.SetAnimation("00_juicing_start", 0).SetOnComplete(this, &Juicer::Pour);
class AnimationsController final : public engine::Component {
public:
    using Entry = engine::Tracks::Entry;
    using Callback = engine::Delegate<engine::TrackEntry&>;
    static constexpr float DEFAULT_MIX_DURATION = 0.25f; // out of a clip, in seconds

    /// Plays it once. The same clip goes on if it is still in its first pass there. A name that the
    /// skeleton does not know is an error in the log, and leaves the current clip the current one.
    AnimationsController& SetAnimation(std::string_view name, int trackIndex, bool dontBlend = false);
    /// Plays one clip once, and then loops the other.
    void PlayThenLoop(std::string_view once, std::string_view loop, int trackIndex);
    /// Follows when all that is on the track is done. Does not become the current clip.
    AnimationsController& AddAnimation(int trackIndex, std::string_view name, bool loop);

    // The current clip. Before the first these do nothing.
    AnimationsController& SetLoop(bool loop);
    AnimationsController& SetStartTime(float seconds);
    AnimationsController& SetDuration(float seconds); // of one pass
    AnimationsController& RandomizeStartTime(bool randomize = true);
    /// At the end of every pass, and never once another clip has taken its place. One callback at a
    /// time: target and method, or owner and lambda.
    template <class... Callee>
    AnimationsController& SetOnComplete(Callee... callee)
    {
        return SetCompleteCallback(Callback(callee...));
    }
    /// When another clip takes its place before it next comes to its end.
    template <class... Callee>
    AnimationsController& SetOnInterrupt(Callee... callee)
    {
        return SetInterruptCallback(Callback(callee...));
    }
    const Entry& GetCurrentAnimation() const { return currentAnimation; }
    float GetCurrentAnimationDuration() const; // 0 without one

    void SetEmptyAnimation(int trackIndex, float mixDuration = DEFAULT_MIX_DURATION);
    void ClearTrack(int trackIndex); // without mixing
    std::string GetAnimationName(int trackIndex);
    float GetAnimationDuration(std::string_view name); // 0 for none

    void SetSkin(std::string_view name);
    void SetSkin(std::shared_ptr<const engine::Skin> skin, bool skipNameCheck = false);

    /// Events inside the clips of every track.
    engine::Event<engine::TrackEntry&, const std::string&>& OnEvent() { return GetTracks().OnEvent; }

private:
    /// Found when first asked for: others may call before this was created.
    engine::Skeleton* GetSkeleton();
    engine::Tracks& GetTracks();
    AnimationsController& SetCompleteCallback(const Callback& callback);
    AnimationsController& SetInterruptCallback(const Callback& callback);

    engine::Ref<engine::Skeleton> skeleton;
    engine::Tracks noTracks; // of an object without a skeleton
    Entry currentAnimation;
};

} // namespace VidorudIvode
