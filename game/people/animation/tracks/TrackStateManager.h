/*
 * Keeps two independent references for a track, one to the active and one to the paused animation
 * data. Setting, pausing and removing only move these references and start or stop no playback.
 * Animations are compared by main name and styling item, not by address, so separate data objects
 * can count as the same animation.
 */
#pragma once

#include "game/core/log/Log.h"
#include "game/people/animation/data/AnimationData.h"

namespace VidorudIvode {

/// The animation that is active on one track, and the one that is paused there.
class TrackStateManager {
public:
    static bool IsSameAnimation(const AnimationData& a, const AnimationData& b)
    {
        return a.MainAnimationName() == b.MainAnimationName() && a.StylingItemSO() == b.StylingItemSO();
    }

    AnimationData* ActiveAnimation() const { return activeAnimation.Get(); }
    bool IsAnimationActive(const AnimationData& data) const
    {
        return activeAnimation && IsSameAnimation(*activeAnimation, data);
    }
    void SetActiveAnimation(AnimationData& data) { activeAnimation = data; }
    // Matches on the main name alone, so the active animation is cleared even if its styling item
    // differs. The paused reference stays.
    void OnAnimationRemoved(const AnimationData& data)
    {
        if (!activeAnimation || activeAnimation->MainAnimationName() != data.MainAnimationName())
            return;
        Log::MessageFormat(LogArea::AvatarAnimations, "Animation removed: {0}, track: {1}", data.MainAnimationName(),
                           data.Track());
        activeAnimation = nullptr;
    }

    AnimationData* PausedAnimation() const { return pausedAnimation.Get(); }
    // Unpausing clears the slot whichever animation it held.
    void OnAnimationPaused(AnimationData& data, bool paused) { pausedAnimation = paused ? &data : nullptr; }
    void ClearPausedAnimations() { pausedAnimation = nullptr; }

    void Reset() { *this = {}; }

private:
    engine::Ref<AnimationData> activeAnimation;
    engine::Ref<AnimationData> pausedAnimation;
};

} // namespace VidorudIvode
