#pragma once

#include "game/people/animation/data/AnimationData.h"

#include <functional>
#include <string_view>

namespace VidorudIvode {

/// The catalogue of all animations of one age group. The content builder fills its lists.
class AnimationsData final : public engine::Asset {
public:
    using List = AnimationData::List;
    static constexpr std::string_view BLINK_ANIMATION_NAME = "05miscellaneous/blink/blink";

    /// What the pose panel offers in a category to an avatar in that state.
    List GetAnimations(AnimationCategory category, AvatarState state) const;

    // The first match among the lists of a track, or null.
    AnimationData* GetAnimationData(int animationID, TrackName track) const;
    AnimationData* GetAnimationDataByNameAndTrack(AnimationName name, TrackName track) const;
    /// Matches an animation whose base name is contained in the clip name.
    AnimationData* GetAnimationDataByNameAndTrack(std::string_view clipName, TrackName track) const;

    const List& EmoteAnimations() const { return emoteAnimations; }
    const List& PoseAnimations() const { return poseAnimations; }
    const List& ItemAnimations() const { return itemAnimations; }
    const List& SocialAnimations() const { return socialAnimations; }
    const List& SocialBodyAnimations() const { return socialBodyAnimations; }
    const List& IdleAnimations() const { return idleAnimations; }

    AnimationData* SocialAnimationData() const { return GetRandomSocialAnimationData(); }
    AnimationData* GetRandomSocialAnimationData() const;
    AnimationData* GetRandomSocialBodyAnimationData() const;
    /// The talking mouth; empty when there is none.
    std::string SocialAnimationSkinName() const;
    bool HasItemsAnimations() const { return !itemAnimations.empty(); }
    bool IsToddlerAnimations() const { return isToddlerAnimations; }

    AnimationData* IdleAnimation() const { return idleAnimation.Get(); }
    AnimationData* PuttingDownAnimation() const { return puttingDownAnimation.Get(); }
    AnimationData* IdleHoldItemInRightHand() const { return idleHoldItemInRightHand.Get(); }
    AnimationData* GetSitAnimation() const { return sitAnimation.Get(); }
    const List& GetAlternativeSitAnimations() const { return alternativeSitAnimations; }

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<const List*> ListsOf(TrackName track) const;
    AnimationData* Find(TrackName track, const std::function<bool(const AnimationData&)>& matches) const;

    List emoteAnimations;
    List poseAnimations;
    List itemAnimations;
    List socialAnimations;
    List socialBodyAnimations;
    List idleAnimations;
    engine::Ref<AnimationData> idleAnimation;
    engine::Ref<AnimationData> puttingDownAnimation;
    engine::Ref<AnimationData> idleHoldItemInRightHand;
    bool isToddlerAnimations = false;
    engine::Ref<AnimationData> sitAnimation;
    List alternativeSitAnimations;
};

/// Loads the two catalogues. Content without them gets empty ones.
class AnimationsDataManager {
public:
    static constexpr std::string_view PATH_CATEGORIES_DATA = "Scriptable Objects/AnimationsData";
    static constexpr std::string_view PATH_TODDLER_ANIMATIONS_DATA = "Scriptable Objects/AnimationsDataToddler";

    static void Init();
    /// Toddlers and babies share one.
    static const AnimationsData& GetAnimationsData(AvatarAgeCategory age);
    static const AnimationsData& GetAnimationsData(bool isToddler);
};

} // namespace VidorudIvode
