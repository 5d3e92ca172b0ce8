/*
 * Filters an item's interaction animations down to those that a given avatar can use, keeping
 * their order. An item that is being destroyed offers none.
 */
#include "game/items/looks/ItemBaseAnimationsExtensions.h"

#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

std::vector<Ref<AnimationData>>
ItemBaseAnimationsExtensions::GetAvailableAnimationsFromItem(ItemBase& item, AnimationController& animationController,
                                                             bool removeHiddenAnimations)
{
    if (item.IsBeingDestroyed())
        return {};
    // May be null; the state test is then skipped, while the age category is still asked for.
    auto* avatar = animationController.Get<SavableAvatar>();
    const AvatarAgeCategory age = SavableItemExtensions::GetAvatarAgeCategory(avatar);
    const auto isHidden = [&](const AnimationData& animation) {
        return !animation.CanBeShownInSelection() ||
               animation.HasSettingOfType<AnimationSettingIsStylingItemAnimation>() ||
               (avatar && animation.IsIncompatibleWith(avatar->StateController().State()));
    };
    // The filter works on a local vector, so the item's own list stays whole.
    std::vector<Ref<AnimationData>> available = item.InteractionAnimations();
    std::erase_if(available, [&](const Ref<AnimationData>& animation) {
        // The null test must come first, since the later tests use the animation. Hidden ones are
        // dropped only on request, but availability and age count for each caller.
        return !animation || (removeHiddenAnimations && isHidden(*animation)) ||
               !animation->IsAnimationAvailable(&item, animationController) || !animation->IsAgeCategoryCompatible(age);
    });
    return available;
}

} // namespace VidorudIvode
