#pragma once

#include "game/people/animation/tracks/AnimationTrackHandlerBase.h"

#include <memory>

namespace VidorudIvode {

/// An animation marked as a custom idle stays the avatar's idle once it was set here.
class IdleTrackHandler final : public AnimationTrackHandlerBase {
public:
    using AnimationTrackHandlerBase::AnimationTrackHandlerBase;
    Entry TrySetAnimation(std::string clipName, const ClipOptions& options) override;
};

/// Emotes have no ending, and take their body animations and particles with them.
class EmoteTrackHandler final : public AnimationTrackHandlerBase {
public:
    using AnimationTrackHandlerBase::AnimationTrackHandlerBase;
    void StopAnimation(bool playEnding, float mixDuration) override;

protected:
    void TryPlayEndingAnimation() override;
};

/// Item animations leave no particles or layer changes behind.
class ItemTrackHandler final : public AnimationTrackHandlerBase {
public:
    using AnimationTrackHandlerBase::AnimationTrackHandlerBase;
    /// Plays the hold of a big item in the avatar's arms, if there is one.
    bool TryPlayBigHoldAnimation();

protected:
    void HandleTrackStop(AnimationData* active, bool playEnding, float mixDuration) override;
};

/// Plays the endless chain of talking clips.
class SocialTrackHandler final : public AnimationTrackHandlerBase {
public:
    using AnimationTrackHandlerBase::AnimationTrackHandlerBase;

protected:
    Entry PlayMainOrLoopAnimation(AnimationData& data, bool skipStart) override;
};

std::unique_ptr<AnimationTrackHandlerBase> MakeTrackHandler(TrackName track, AnimationController& controller);

} // namespace VidorudIvode
