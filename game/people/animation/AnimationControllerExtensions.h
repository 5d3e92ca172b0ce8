#pragma once

#include "game/people/animation/AnimationController.h"

namespace VidorudIvode {

/// Blinking, chatting and sitting: the animations that follow rules of their own.
class AnimationControllerExtensions {
public:
    /// Starts the blink loop unless it runs. It has no handler state and raises no events.
    static void SetBlinkAnimation(AnimationController& controller);

    /// A toggle: starts an endless chain of random talking clips, or stops it.
    static void TryPlaySocialAnimation(AnimationController& controller);
    /// One link of that chain, with a body clip unless the avatar poses or is dragged.
    static AnimationController::Entry SetSocialAnimation(AnimationController& controller, const std::string& clipName);
    static void StopSocialAnimation(AnimationController& controller);
    static void TryStopSocialBodyAnimation(AnimationController& controller, bool force);

    /// An avatar in a sitting state falls back to the sit pose.
    static void TryPlaySitAnimation(AnimationController& controller, bool skipEnding);

    /// Ends the sitting or lying of an avatar that is sent off its place. Does nothing for other items.
    static void StopPlacementPoses(const engine::Component& item);

    /// The avatar holds what one of a placement's animations needs, or there are none.
    static bool IsPlacementAnimationCanBePlayed(const AnimationController& controller,
                                                const AnimationData::List& animations);
    static bool IsBothHandAnimationActive(const AnimationController& controller)
    {
        return controller.IsPlayingAnimationOfType<AnimationSettingHoldWithBothHands>();
    }
};

} // namespace VidorudIvode
