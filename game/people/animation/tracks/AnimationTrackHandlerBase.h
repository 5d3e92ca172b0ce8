#pragma once

#include "game/people/animation/AnimationController.h"
#include "game/people/animation/tracks/TrackStateManager.h"

#include <optional>

namespace VidorudIvode {

/// How one clip is set by name.
struct ClipOptions {
    bool loop = false;
    bool allowReset = false;       // restart it if it is the current clip
    std::optional<float> mix;      // none: the skeleton's mix table decides
    AnimationData* data = nullptr; // null: looked up in the catalogue by the clip's name
};

/// Plays animations on one track of one avatar: sequences their "_start", "_loop", "_end" and "_full"
/// clips, keeps the track's state, and raises the controller's events. Owned by the controller.
class AnimationTrackHandlerBase : public engine::Referable {
public:
    using Entry = AnimationController::Entry;

    AnimationTrackHandlerBase(TrackName track, AnimationController& owner) : controller(owner), trackName(track) {}

    TrackName Track() const { return trackName; }
    TrackStateManager& State() { return stateManager; }
    const TrackStateManager& State() const { return stateManager; }

    Entry PlayAnimation(AnimationData& data, PlayOptions options);
    /// Replaces what is on this track, regardless of the other tracks.
    Entry SetAnimation(AnimationData& data, bool skipStart, bool playEnding);
    virtual Entry TrySetAnimation(std::string clipName, const ClipOptions& options);
    bool CanResumeAnimation(const AnimationData& paused, bool hasItemAnimation) const;

    /// Stops the active animation, with the clean-up of the specialised handlers.
    virtual void StopAnimation(bool playEnding, float mixDuration) { StopTrack(playEnding, mixDuration); }
    void StopTrack(bool playEnding, float mixDuration);
    /// Stops an animation that the pose panel offers; a seated avatar stays seated.
    void TryStopAnimation();

    // Each raises the controller's event. The last two also set the idle again.
    void OnAnimationPaused(AnimationData& data, bool paused);
    void OnAnimationStopped(AnimationData& data);
    void OnAnimationRemoved(AnimationData& data);

protected:
    virtual void TryPlayEndingAnimation();
    virtual Entry PlayMainOrLoopAnimation(AnimationData& data, bool skipStart);
    /// `active` may be null.
    virtual void HandleTrackStop(AnimationData* active, bool playEnding, float mixDuration);

    /// Removes the active animation, unless it has the new one's base name. Leaves the idle alone.
    void RemoveAnimation(const AnimationData* newData = nullptr);

    AnimationController& controller;

private:
    void OnNonLoopAnimationComplete(AnimationData& data);
    Entry PlayLoopingSequence(AnimationData& data, bool skipStart);
    Entry PlayOnce(AnimationData& data);
    Entry QueueClip(AnimationData& data, const std::string& clipName, bool loop);
    void NotifyStart(engine::TrackEntry& entry, AnimationData* data);
    bool HasClip(const std::string& clipName) const;
    std::string FindSimilarClip(const std::string& clipName) const;

    TrackName trackName;
    TrackStateManager stateManager;
};

} // namespace VidorudIvode
