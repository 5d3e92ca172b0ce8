#include "game/placement/PlacementReactionData.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "game/people/SavableAvatar.h"
#include "game/people/body/FlipOnDragController.h"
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
}

void PlacementReactionData::RemoveUnavailableAnimations(std::vector<engine::Ref<AnimationData>>& animations) const
{
    std::erase_if(animations, [this](const engine::Ref<AnimationData>& animation) {
        return std::ranges::count(disabledAnimations, animation) > 0 ||
               (animation && std::ranges::count(disabledAnimationsTracks, animation->Track()) > 0);
    });
}

AnimationData* PlacementReactionData::GetPlacementAnimation(const SavableAvatar& avatar)
{
    const AvatarAgeCategory age = avatar.GetAvatarAgeCategory();
    const auto forAge = [age](AnimationData& animation) {
        return animation.IsAgeCategoryCompatible(age) ? &animation : animation.ToddlerAnimationVariant();
    };
    const auto count = static_cast<int>(animationsData.size());
    if (randomAnimation) {
        for (int i = count - 1; i > 0; --i)
            std::swap(animationsData[static_cast<size_t>(i)],
                      animationsData[static_cast<size_t>(engine::Random::Whole(0, i + 1))]);
    } else if (defaultAnimationIndex >= 1 && defaultAnimationIndex < count) {
        return forAge(*animationsData[static_cast<size_t>(defaultAnimationIndex)]);
    }
    for (const engine::Ref<AnimationData>& animation : animationsData)
        if (AnimationData* suiting = animation ? forAge(*animation) : nullptr)
            return suiting;
    return nullptr;
}

bool PlacementReactionData::CanAddAvatar(ItemBase& avatar) const
{
    const std::vector<ItemBase*> carried = avatar.GetAllConnectedItemsHashSet();
    return !blockAvatarIfHoldsToddler || std::ranges::none_of(carried, [&](const ItemBase* item) {
        const auto* person = item == &avatar ? nullptr : item->Get<SavableAvatar>();
        return person && person->GetAvatarAgeCategory() != AvatarAgeCategory::Adult;
    });
}

void PlacementReactionData::TrySetAvatarDirection(ItemBase& avatar) const
{
    auto* facing = avatar.Get<FlipOnDragController>();
    if (!facing || avatarDirection == AvatarDirection::None)
        return;
    const ItemsContainer* container = avatar.GetParentContainer();
    if (container && container->SelfItem() && container->SelfItem()->IsAvatar())
        return facing->SetOrientation(true);
    const bool isMirrored = container && container->GetTransform().WorldScale().x < 0;
    facing->SetOrientation(isMirrored == (avatarDirection == AvatarDirection::Flipped));
}

engine::Vec2 PlacementReactionData::GetOffsetForAvatar(const SavableAvatar& avatar) const
{
    const bool isSmall = avatar.GetAvatarAgeCategory() != AvatarAgeCategory::Adult;
    return useCustomOffsetForToddler && isSmall ? toddlerOffset : offset;
}

} // namespace VidorudIvode
