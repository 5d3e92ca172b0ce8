#pragma once

#include "engine/scene/Component.h"
#include "engine/skeleton/Tracks.h"

namespace VidorudIvode {

/// Plays clips on the Skeleton of the same object. Used for everything but avatars: machines, doors,
/// pets and trees. Calls chain; those after SetAnimation apply to the clip just set:
///
///     animations.SetAnimation("00_juicing_start", 0).SetOnComplete(this, &Juicer::Pour);
class AnimationsController final : public engine::Component {
public:
    using Entry = engine::Tracks::Entry;
    using Callback = engine::Delegate<engine::TrackEntry&>;
    static constexpr float DEFAULT_MIX_DURATION = 0.25f; // fade-out time, in seconds

    /// Plays a clip once. If it is already in its first loop on that track, it continues instead. An unknown name logs
    /// an error and leaves the current clip unchanged.
    AnimationsController& SetAnimation(std::string_view name, int trackIndex, bool dontBlend = false);
    /// Plays one clip once, and then loops the other.
    void PlayThenLoop(std::string_view once, std::string_view loop, int trackIndex);
    /// Queues a clip after the others on the track. It does not become the current clip.
    AnimationsController& AddAnimation(int trackIndex, std::string_view name, bool loop);

    // These modify the current clip, and do nothing before the first SetAnimation.
    AnimationsController& SetLoop(bool loop);
    AnimationsController& SetStartTime(float seconds);
    AnimationsController& SetDuration(float seconds); // of one loop
    AnimationsController& RandomizeStartTime(bool randomize = true);
    /// Called at the end of every loop until the clip is replaced. Replaces any earlier callback. Takes a target and a
    /// method, or an owner and a lambda.
    template <class... Callee>
    AnimationsController& SetOnComplete(Callee... callee)
    {
        return SetCompleteCallback(Callback(callee...));
    }
    /// Called if the clip is replaced before its current loop ends.
    template <class... Callee>
    AnimationsController& SetOnInterrupt(Callee... callee)
    {
        return SetInterruptCallback(Callback(callee...));
    }
    const Entry& GetCurrentAnimation() const { return currentAnimation; }
    float GetCurrentAnimationDuration() const; // 0 if there is no current clip

    /// Sets the skeleton's default, which its start clips use.
    void SetLoopGlobal(bool loop);
    void SetEmptyAnimation(int trackIndex, float mixDuration = DEFAULT_MIX_DURATION);
    void ClearTrack(int trackIndex); // without fading out
    std::string GetAnimationName(int trackIndex);
    float GetAnimationDuration(std::string_view name); // 0 for an unknown clip

    void SetSkin(std::string_view name);
    void SetSkin(std::shared_ptr<const engine::Skin> skin, bool skipNameCheck = false);

    /// Raised for the clip events of all tracks.
    engine::Event<engine::TrackEntry&, const std::string&>& OnEvent() { return GetTracks().OnEvent; }

private:
    /// Looked up lazily, because others may call this component before it is created.
    engine::Skeleton* GetSkeleton();
    engine::Tracks& GetTracks();
    AnimationsController& SetCompleteCallback(const Callback& callback);
    AnimationsController& SetInterruptCallback(const Callback& callback);

    engine::Ref<engine::Skeleton> skeleton;
    engine::Tracks noTracks; // fallback if the object has no skeleton
    Entry currentAnimation;
};

} // namespace VidorudIvode
