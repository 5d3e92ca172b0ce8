#pragma once

#include "engine/scene/Component.h"
#include "engine/skeleton/Tracks.h"
#include "game/core/PriorityEvent.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/placement/Forward.h"

#include <functional>
#include <memory>

namespace VidorudIvode {

class AnimationSkinsController;

/// How an animation takes over from what plays: `PlayAnimation(wave, {.tryStop = true})`.
struct PlayOptions {
    bool skipStart = false;   // begin with the loop clip
    bool tryStop = false;     // a toggle: stop it if it is active already
    bool skipEnding = false;  // cut conflicting animations off instead of waiting for their endings
    bool tryCacheItem = true; // remember which held item it uses
};

/// The one entry point for animating an avatar. Routes each request to the handler of its track, keeps
/// the idle running underneath, and hands poses over. "Active" always means the handlers' state, not the
/// clip that the skeleton happens to show. See docs/people-animation.md.
class AnimationController final : public engine::Component {
public:
    using Entry = engine::Tracks::Entry;
    using List = AnimationData::List;

    AnimationController();
    ~AnimationController() override;

    SavableAvatar& Avatar() const { return *savableAvatar; }
    engine::Skeleton& GetSkeleton() const { return *skeAnim; }
    AttachmentsHandler& Outfit() const { return *attachmentsHandler; }
    AvatarItemsController& Hands() const { return *avatarItemsController; }
    AnimationEventsController& Events() const { return *animationEventsController; }
    AvatarState GetAvatarState() const;
    const AnimationsData& GetAnimationsData() const; // for the avatar's age

    // Playing. The result is the first clip's entry; null when nothing was set, or not yet.
    Entry PlayAnimation(AnimationData& data, PlayOptions options = {});
    Entry PlayAnimation(AnimationName name, TrackName track, PlayOptions options = {});
    /// Also when it is active already. A mix of -1 leaves the skeleton's mix table alone.
    Entry ForcePlayAnimation(AnimationData& data, float mixDuration);
    Entry ForcePlayAnimation(AnimationData& data, bool skipStart, bool skipEnding);
    /// One clip by name. Without `allowReset` a clip that is current already goes on, and gives null.
    Entry TrySetAnimation(TrackName track, std::string_view clipName, bool loop, bool allowReset);
    void TryPlayFallbackAnimation();

    // The idle. A custom one shows from the next idle request on.
    void PlayIdleAnimation(bool allowReset);
    void TryPlayIdleAnimation();
    void SetCustomIdleAnimation(std::string clipName) { customIdleAnimation = std::move(clipName); }
    void SetCustomIdleAnimation(const AnimationData& data);
    bool HasCustomIdleAnimation() const { return !customIdleAnimation.empty(); }
    void UnsetCustomIdleAnimation() { customIdleAnimation.clear(); }

    // Stopping.
    void StopAnimation(const AnimationData& data, bool playEndingAnimation, float mixDuration = 0);
    void StopAnimation(TrackName track, bool playEndingAnimation, float mixDuration = 0);
    /// Only if it is active; a seated avatar then returns to sitting.
    bool TryStopActiveAnimation(const AnimationData& data, bool playEndingAnimation, float mixDuration = 0);
    /// Those that the pose panel offers.
    void StopAllAnimations(TrackName ignoredTrack = TrackName::None);
    void StopIncompatibleAnimations(const AnimationData& data);
    /// Empties the tracks without raising any event.
    void ClearTracks(const std::vector<TrackName>& tracks);
    void ClearTracks();

    // Queries.
    List GetActiveAnimations() const;
    AnimationData* GetActiveAnimationData(TrackName track) const;
    bool IsAnimationActive(TrackName track) const { return GetActiveAnimationData(track) != nullptr; }
    bool IsAnimationActive(const AnimationData& data) const;
    bool IsAnimationActive(AnimationName name) const;
    bool IsSocialAnimationPlaying() const { return IsAnimationActive(TrackName::Social); }
    bool IsAnyPoseAnimationActive(bool includeItemTrack) const;
    bool IsPersistentAnimationPlaying() const { return IsPlayingAnimationOfType<AnimationSettingPersistOnDrag>(); }
    template <class Setting>
    Setting* TryGetAnimationSettingOfType() const;
    template <class Setting>
    bool IsPlayingAnimationOfType() const
    {
        return TryGetAnimationSettingOfType<Setting>() != nullptr;
    }
    bool AvatarHandsAreBlocked() const;
    bool IsHandBlockedByAnimation(AnimatedBodyPart hand) const; // that one hand alone
    Entry GetTrackEntry(TrackName track) const;
    /// Nothing shows on the track any more. Its entry may still exist: a finished fade-out is not removed.
    bool IsTrackClear(TrackName track) const;
    /// An ending clip or a fade-out is under way.
    bool IsPlayingEndingAnimation(TrackName track) const;

    // Picking the avatar up pauses its poses; putting it down resumes those that still make sense.
    void OnDragStart();
    void PauseAnimation(TrackName track);
    /// A refused animation is forgotten.
    bool TryUnpauseAnimation(AnimationData& paused);
    void TryUnPauseAnimations(const AnimationData* placementAnimation = nullptr);
    void ForgetPausedAnimation(AnimationData& data);
    List GetPausedAnimations() const;
    bool IsAnimationPaused(TrackName track) const;
    bool IsAnimationPaused(AnimatedBodyPart part) const;
    bool TryPlayItemBigHoldAnimation(TrackName track);
    void SetPlacementAnimationState(PlacementReactionData& reaction);
    /// `chosen`: the one to play of those that the place offers.
    bool PlayPlacementAnimations(PlacementReactionData& reaction, AnimationData* chosen = nullptr);

    // For the track handlers and the events controller.
    Entry PlayEndingAnimation(TrackName track, AnimationData& data);
    void AddEndingAnimation(TrackName track);
    /// A mix of -1 means 0.2 s. The idle track is never emptied.
    Entry SetEmptyAnimation(TrackName track, float mixDuration);
    void AddEmptyAnimation(TrackName track, float mixDuration);
    Entry AddAnimation(TrackName track, const std::string& clipName, bool loop);
    /// True when the new pose must wait for the endings of conflicting ones; `onAnimationEnd` then starts it.
    bool TryWaitForPreviousPoseAnimationComplete(const AnimationData& newData, std::function<void()> onAnimationEnd);

    /// Raised when a clip of the animation is set or queued, before it shows. The flag is always false.
    PriorityEvent<AnimationData&, engine::TrackEntry&, bool> OnAnimationStart;
    engine::Event<AnimationData&, bool> OnAnimationPause; // true: paused
    engine::Event<AnimationData&> OnAnimationStop;        // it may still be playing its ending
    engine::Event<AnimationData&> OnAnimationRemove;      // it is no longer active

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override;

private:
    AnimationTrackHandlerBase& GetTrackHandler(TrackName track);
    const AnimationTrackHandlerBase* FindTrackHandler(TrackName track) const;
    void RemoveAnimation(TrackName track, const AnimationData* newData = nullptr);
    void OnEndingCompleted(const engine::TrackEntry& ending, TrackName track, AnimationData& data);
    bool CanUnpause(const AnimationData& paused);
    void OnItemPlaced(PlacementReactionData& reaction);
    void OnStylingItemAdded();

    engine::Ref<engine::Skeleton> skeAnim;
    engine::Ref<SavableAvatar> savableAvatar;
    engine::Ref<AttachmentsHandler> attachmentsHandler;
    engine::Ref<AvatarItemsController> avatarItemsController;
    engine::Ref<AnimationEventsController> animationEventsController;

    std::unique_ptr<AnimationSkinsController> skinsController;
    std::vector<std::unique_ptr<AnimationTrackHandlerBase>> trackHandlers; // the order of every walk over tracks
    std::string customIdleAnimation;                                       // a clip name; empty: none
};

template <class Setting>
Setting* AnimationController::TryGetAnimationSettingOfType() const
{
    for (const engine::Ref<AnimationData>& active : GetActiveAnimations())
        if (auto* setting = active->TryGetSettingOfType<Setting>())
            return setting;
    return nullptr;
}

} // namespace VidorudIvode
