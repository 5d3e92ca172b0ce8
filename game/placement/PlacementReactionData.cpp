/*
 * Settles how a person reacts to a placement: which animation plays, how far they are shifted,
 * which way they face, and whether they may come with what they carry. The animation list is
 * completed on first use by GetAnimationsData, so the methods that pick or compare placement
 * animations go through it. PlacementBase uses the offset and the seat state for the target of a
 * flight, and the direction when furniture is flipped.
 */
#include "game/placement/PlacementReactionData.h"

#include "engine/core/Lists.h"
#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/core/CollectionExtensions.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/data/AnimationsData.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <utility>

namespace VidorudIvode {

void PlacementReactionData::Fields(engine::FieldVisitor& f)
{
    f("animationsData", animationsData);
    f("offset", offset);
    f("useCustomOffsetForToddler", useCustomOffsetForToddler);
    f("toddlerOffset", toddlerOffset);
    f("avatarState", avatarState);
    f("randomAnimation", randomAnimation);
    f("avatarDirection", avatarDirection);
    f("defaultAnimationIndex", defaultAnimationIndex);
    f("disabledAnimationsTracks", disabledAnimationsTracks);
    f("disabledAnimations", disabledAnimations);
    f("blockAvatarIfHoldsToddler", blockAvatarIfHoldsToddler);
    f("hidesHands", hidesHands);
}

bool PlacementReactionData::IsSeat() const
{
    return avatarState == AvatarState::Sit || avatarState == AvatarState::CustomAvatarOffset;
}

bool PlacementReactionData::DecidesPoses() const
{
    return HasPlacementAnimations() || !disabledAnimationsTracks.empty() || !disabledAnimations.empty();
}

void PlacementReactionData::RemoveUnavailableAnimations(std::vector<engine::Ref<AnimationData>>& animations) const
{
    std::erase_if(animations, [this](const engine::Ref<AnimationData>& animation) {
        // A disabled track removes all animations on it. A null entry has no track and goes only
        // if disabledAnimations holds a null as well.
        return std::ranges::count(disabledAnimations, animation) > 0 ||
               (animation && std::ranges::count(disabledAnimationsTracks, animation->Track()) > 0);
    });
}

void PlacementReactionData::Validate()
{
    // Must come before the search below, which dereferences each entry. On a null the method ends
    // here and avatarState stays as it was.
    for (size_t i = 0; i < animationsData.size(); ++i)
        if (!animationsData[i])
            return engine::LogError("Has null animation data at index: {}", i);
    // One sitting animation in the list is enough to make the placement a seat; CheckoutConveyer
    // is exempt.
    if (avatarState != AvatarState::CheckoutConveyer &&
        std::ranges::any_of(animationsData, [](const auto& animation) { return animation->IsSittingAnimation(); }))
        avatarState = AvatarState::Sit;
}

const AnimationData::List& PlacementReactionData::GetAnimationsData()
{
    // An empty list returns before the flag is set, so a list filled later is still completed on
    // the next call.
    if (animationsData.empty() || std::exchange(isInitialized, true))
        return animationsData;
    const AnimationsData& catalogue = AnimationsDataManager::GetAnimationsData(AvatarAgeCategory::Adult);
    const AnimationData* sit = catalogue.GetSitAnimation();
    // Compared by main animation name, so a different asset with the same name counts as the sit
    // animation too.
    const auto isSit = [sit](const engine::Ref<AnimationData>& animation) {
        return sit && animation && animation->MainAnimationName() == sit->MainAnimationName();
    };
    if (std::ranges::any_of(animationsData, isSit)) {
        // With the sit animation in the list, its alternatives join it and the random choice is
        // switched off for good. This changes the fields themselves, not a copy.
        randomAnimation = false;
        for (const engine::Ref<AnimationData>& variant : catalogue.GetAlternativeSitAnimations())
            engine::AddOnce(animationsData, variant);
    }
    return animationsData;
}

AnimationData* PlacementReactionData::GetPlacementAnimation(const AnimationController& controller)
{
    const AvatarAgeCategory age = controller.Avatar().GetAvatarAgeCategory();
    // Must come before randomAnimation is read, because completing the list can switch it off.
    const auto count = static_cast<int>(GetAnimationsData().size());
    if (randomAnimation) {
        // Shuffles the member itself, so the new order remains for later calls. The default index
        // is not used in this case.
        CollectionExtensions::Shuffle(animationsData);
    } else if (defaultAnimationIndex >= 1 && defaultAnimationIndex < count) {
        // Index 0 means no fixed choice: of three animations, 1 and 2 can be fixed, while 0 and 3
        // lead to the search below. A fixed one that does not suit the age gives way to its
        // toddler variant, which may be null.
        AnimationData* fixed = animationsData[static_cast<size_t>(defaultAnimationIndex)].Get();
        return !fixed || fixed->IsAgeCategoryCompatible(age) ? fixed : fixed->ToddlerAnimationVariant();
    }
    // The first match in list order wins. An animation for another age counts through its toddler
    // variant, whatever the hands hold; one for the right age needs a matching item in the hands.
    // If nothing fits, the result is null.
    for (const engine::Ref<AnimationData>& animation : animationsData) {
        if (!animation)
            continue;
        if (!animation->IsAgeCategoryCompatible(age)) {
            if (AnimationData* variant = animation->ToddlerAnimationVariant())
                return variant;
        } else if (controller.Hands().HasItemWithAnimation(*animation)) {
            return animation.Get();
        }
    }
    return nullptr;
}

bool PlacementReactionData::IsAnyPlacementAnimationActive(const AnimationController& controller)
{
    return std::ranges::any_of(GetAnimationsData(), [&](const engine::Ref<AnimationData>& animation) {
        return animation && controller.IsAnimationActive(*animation);
    });
}

std::shared_ptr<engine::TrackEntry> PlacementReactionData::TryPlayAnimation(AnimationData& animation) const
{
    if (!animationController)
        return nullptr;
    // A running animation is left alone rather than restarted, and its track entry is returned all
    // the same. Without a controller the result is null.
    if (!animationController->IsAnimationActive(animation))
        animationController->PlayAnimation(animation);
    else if (animationController->IsPlayingEndingAnimation(animation.Track())) // still active, but about to let go
        animationController->ForcePlayAnimation(animation, true, true);
    return animationController->GetTrackEntry(animation.Track());
}

bool PlacementReactionData::CanAddAvatar(ItemBase& avatar) const
{
    const std::vector<ItemBase*> carried = avatar.GetAllConnectedItemsHashSet();
    return !blockAvatarIfHoldsToddler || std::ranges::none_of(carried, [&](const ItemBase* item) {
        // The avatar is in its own list and is left out, so a toddler who comes alone is not
        // refused for being one.
        const auto* person = item == &avatar ? nullptr : item->Get<SavableAvatar>();
        return person && person->GetAvatarAgeCategory() != AvatarAgeCategory::Adult;
    });
}

void PlacementReactionData::TrySetAvatarDirection(ItemBase& avatar) const
{
    auto* facing = avatar.Get<FlipOnDragController>();
    if (!facing || avatarDirection == AvatarDirection::None)
        return;
    // Mirroring is read from the container the avatar is in now, so the avatar must already be in
    // it when this is called.
    const ItemsContainer* container = avatar.GetParentContainer();
    facing->SetOrientation(IsDefaultOrientationIn(container));
}

bool PlacementReactionData::IsDefaultOrientationIn(const ItemsContainer* container) const
{
    // Someone held by another person keeps the default orientation, whatever avatarDirection says.
    if (container && container->SelfItem() && container->SelfItem()->IsAvatar())
        return true;
    const auto isFlipped = [](const engine::Component& part) { return part.GetTransform().WorldScale().x < 0; };
    // Flipped furniture flips its container back, so that nothing in it is mirrored.
    const bool isMirrored =
        container && (isFlipped(*container) || (container->SelfItem() && isFlipped(*container->SelfItem())));
    // Two reversals cancel out: Flipped gives the default orientation in a mirrored container and
    // the opposite in a normal one; with another direction it is the other way round. No container
    // counts as not mirrored.
    return isMirrored == (avatarDirection == AvatarDirection::Flipped);
}

engine::Vec2 PlacementReactionData::GetOffsetForAvatar(const SavableAvatar& avatar) const
{
    // Whoever is not an adult counts as small, so toddlerOffset is not for toddlers alone.
    const bool isSmall = avatar.GetAvatarAgeCategory() != AvatarAgeCategory::Adult;
    return useCustomOffsetForToddler && isSmall ? toddlerOffset : offset;
}

} // namespace VidorudIvode
