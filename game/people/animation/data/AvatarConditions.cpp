/*
 * Decides whether an animation may play, judging by the avatar's active animations, its outfit or
 * its place on a skate ramp. The outfit and ramp conditions implement only
 * IsAvailableWithStylingItems, to which their shared base forwards IsAvailable. The item passed to
 * IsAvailable plays no part in these tests.
 */
#include "game/people/animation/data/AvatarConditions.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/locations/park/skating/RideableGearController.h"
#include "game/locations/park/skating/SkateRampController.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

void AnimationConditionIncompatibleWithAnimations::Fields(engine::FieldVisitor& f)
{
    AnimationConditionBase::Fields(f);
    f("incompatibleWithAnimations", incompatibleWithAnimations);
}

bool AnimationConditionIncompatibleWithAnimations::IsAvailable(ItemBase*, AnimationController& controller) const
{
    // Empty references are skipped, and an empty list lets the condition hold.
    return std::ranges::none_of(incompatibleWithAnimations, [&](const Ref<AnimationData>& animation) {
        return animation && controller.IsAnimationActive(*animation);
    });
}

void AnimationConditionIncompatibleWithSpecificStylingItem::Fields(engine::FieldVisitor& f)
{
    AnimationConditionBase::Fields(f);
    f("incompatibleCategory", incompatibleCategory);
}

bool AnimationConditionIncompatibleWithSpecificStylingItem::IsAvailableWithStylingItems(
    AnimationController& controller) const
{
    return !controller.Outfit().IsItemSelected(incompatibleCategory);
}

void AnimationConditionSpecificStylingItem::Fields(engine::FieldVisitor& f)
{
    AnimationConditionBase::Fields(f);
    f("specificStylingItems", specificStylingItems);
}

bool AnimationConditionSpecificStylingItem::IsAvailableWithStylingItems(AnimationController& controller) const
{
    // An empty list makes this condition fail, as no item can match.
    return std::ranges::any_of(specificStylingItems, [&](const Ref<ItemBaseSO>& item) {
        return item && controller.Outfit().IsItemSelected(item->GetItemID());
    });
}

bool AnimationConditionRamp::IsAvailableWithStylingItems(AnimationController& controller) const
{
    const SavableAvatar& avatar = controller.Avatar();
    const ItemsContainer* container = avatar.GetItemBase()->GetParentContainer();
    // Steps over rideable gear, one level at most. For an avatar on a board on a ramp, the first
    // container belongs to the board, so the one around the board is tested instead. An avatar
    // directly on the ramp keeps its own container.
    if (const ItemBase* owner = container ? container->SelfItem() : nullptr;
        owner && owner->Get<RideableGearController>())
        container = owner->GetParentContainer();
    return IsAvatarReadyOnRamp(container, avatar);
}

bool AnimationConditionRamp::IsAvatarReadyOnRamp(const ItemsContainer* container, const SavableAvatar& avatar)
{
    // A null container, or one without an owning item, gives false, so callers can pass on a
    // parent container without testing it.
    const ItemBase* owner = container ? container->SelfItem() : nullptr;
    return owner && std::ranges::any_of(owner->GetAllInChildren<SkateRampController>(),
                                        [&](const SkateRampController* ramp) { return ramp->IsReady(avatar); });
}

} // namespace VidorudIvode
