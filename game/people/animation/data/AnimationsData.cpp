/*
 * Answers look-ups in a catalogue of animations: by panel category, by track together with an ID
 * or a name, or at random. The track look-ups go through Find, which walks the lists that ListsOf
 * picks for the track and returns the first match. The rest fetches the two catalogues from the
 * assets on first use and keeps them for later calls.
 */
#include "game/people/animation/data/AnimationsData.h"

#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "game/core/CollectionExtensions.h"

#include <utility>

using engine::Ref;

namespace VidorudIvode {

void AnimationsData::Fields(engine::FieldVisitor& f)
{
    f("EmoteAnimations", emoteAnimations);
    f("PoseAnimations", poseAnimations);
    f("ItemAnimations", itemAnimations);
    f("SocialAnimations", socialAnimations);
    f("SocialBodyAnimations", socialBodyAnimations);
    f("IdleAnimations", idleAnimations);
    f("IdleAnimation", idleAnimation);
    f("PuttingDownAnimation", puttingDownAnimation);
    f("IdleHoldItemInRightHand", idleHoldItemInRightHand);
    f("isToddlerAnimations", isToddlerAnimations);
    f("sitAnimation", sitAnimation);
    f("alternativeSitAnimations", alternativeSitAnimations);
}

AnimationsData::List AnimationsData::GetAnimations(AnimationCategory category, AvatarState state) const
{
    // Works on a copy, so the filtering below leaves the catalogue's own list whole. A category
    // not named here yields an empty list.
    List offered = category == AnimationCategory::Emote       ? emoteAnimations
                   : category == AnimationCategory::Pose      ? poseAnimations
                   : category == AnimationCategory::ItemRight ? itemAnimations
                   : category == AnimationCategory::Social    ? socialAnimations
                                                              : List();
    // The next filter dereferences each element without a null test, so empty references have to
    // go first.
    ListExtensions::RemoveEmptyValues(offered, true, "animations");
    std::erase_if(offered, [state](const Ref<AnimationData>& animation) {
        return animation->IsIncompatibleWith(state) || !animation->CanBeShownInSelection();
    });
    return offered;
}

// Returns pointers to the member lists, valid only as long as this catalogue lives. Their order
// sets the priority in Find: for Idle, a match in idleAnimations wins over one in itemAnimations.
std::vector<const AnimationsData::List*> AnimationsData::ListsOf(TrackName track) const
{
    using enum TrackName;
    switch (track) {
    case Idle:
        return {&idleAnimations, &itemAnimations};
    case Emote:
        return {&emoteAnimations};
    case Item:
    case BabyHold:
        return {&itemAnimations};
    case PoseLower:
    case PoseUpper:
    case PoseBody:
        return {&poseAnimations, &socialBodyAnimations};
    case Social:
        return {&socialAnimations};
    case RampAnimations:
        return {&itemAnimations, &poseAnimations};
    // A track without lists makes a look-up on it end in null.
    default:
        return {};
    }
}

AnimationData* AnimationsData::Find(TrackName track, const std::function<bool(const AnimationData&)>& matches) const
{
    for (const List* list : ListsOf(track))
        for (const Ref<AnimationData>& animation : *list)
            if (animation && matches(*animation))
                return animation.Get();
    return nullptr;
}

AnimationData* AnimationsData::GetAnimationData(int animationID, TrackName track) const
{
    return Find(track, [=](const AnimationData& animation) { return animation.AnimationID() == animationID; });
}

AnimationData* AnimationsData::GetAnimationDataByNameAndTrack(AnimationName name, TrackName track) const
{
    return Find(track, [=](const AnimationData& animation) { return animation.GetAnimationName() == name; });
}

AnimationData* AnimationsData::GetAnimationDataByNameAndTrack(std::string_view clipName, TrackName track) const
{
    return Find(track, [=](const AnimationData& animation) {
        // The clip name is the longer text here. With the base names "wave" and "wave_big" listed
        // in that order, the clip "wave_big_left" finds "wave", because the first match wins and
        // not the longest.
        return clipName.find(animation.MainAnimationName()) != clipName.npos;
    });
}

AnimationData* AnimationsData::GetRandomSocialAnimationData() const
{
    return ListExtensions::GetRandomElement(socialAnimations).Get();
}

AnimationData* AnimationsData::GetRandomSocialBodyAnimationData() const
{
    return ListExtensions::GetRandomElement(socialBodyAnimations).Get();
}

std::string AnimationsData::SocialAnimationSkinName() const
{
    // Only the first entry counts: if it is empty or has no skins, later ones are not tried.
    const AnimationData* first = socialAnimations.empty() ? nullptr : socialAnimations.front().Get();
    return first && !first->SkinNames().empty() ? first->SkinNames().front() : std::string();
}

namespace {

struct Catalogues {
    bool isInitialized = false;
    Ref<AnimationsData> animationsData;
    Ref<AnimationsData> toddlerAnimationsData;
    // Returned when a catalogue was not found, so callers get a valid reference in that case too.
    AnimationsData empty;
};
engine::PerRun<Catalogues> catalogues;

} // namespace

void AnimationsDataManager::Init()
{
    // The exchange sets the flag and returns its old value. The search thus runs once, and a
    // catalogue that was not found is not searched for again.
    if (std::exchange(catalogues->isInitialized, true))
        return;
    catalogues->animationsData = engine::Assets::Find<AnimationsData>(PATH_CATEGORIES_DATA);
    catalogues->toddlerAnimationsData = engine::Assets::Find<AnimationsData>(PATH_TODDLER_ANIMATIONS_DATA);
}

const AnimationsData& AnimationsDataManager::GetAnimationsData(AvatarAgeCategory age)
{
    return GetAnimationsData(!Share(age, AvatarAgeCategory::Adult));
}

const AnimationsData& AnimationsDataManager::GetAnimationsData(bool isToddler)
{
    // Spares callers an earlier call of Init; once the flag is set, this returns at once.
    Init();
    const auto& found = isToddler ? catalogues->toddlerAnimationsData : catalogues->animationsData;
    return found ? *found : catalogues->empty;
}

} // namespace VidorudIvode
