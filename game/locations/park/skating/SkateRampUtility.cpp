/*
 * Answers where a point lies on a spline, whether an avatar wears rollerblades or stands on gear,
 * and which ride animation suits it. The functions keep no state. The way from avatar to gear
 * leads through the container that holds the avatar to the item owning that container, and the
 * presence of gear there decides the animation type.
 */
#include "game/locations/park/skating/SkateRampUtility.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/SplineContainer.h"
#include "game/items/ItemBase.h"
#include "game/locations/park/skating/RideableGearController.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

SkateRampUtility::SplinePoint SkateRampUtility::GetNearestPointOnSpline(const engine::SplineContainer& spline,
                                                                        engine::Vec2 point)
{
    // The point borrows its depth from the spline's object, so that the comparison is about x and
    // y when the spline lies flat at that depth.
    const float t = spline.NearestTo({point, spline.GetTransform().Position().z});
    return {spline.PointAt(t).XY(), t};
}

bool SkateRampUtility::AvatarHasInteractionStylingItem(const SavableAvatar* avatar)
{
    const AttachmentsHandler* outfit = avatar ? avatar->GetAttachmentsHandler() : nullptr;
    return outfit && outfit->IsItemSelected(Category::Rollerblades);
}

RideableGearController* SkateRampUtility::IsRideableGear(const ItemBase* item)
{
    return item ? item->Get<RideableGearController>() : nullptr;
}

SavableAvatar* SkateRampUtility::HasAvatarOnItemBase(const ItemBase& item, bool includeToddlers)
{
    // The first avatar found settles the answer. If it is a toddler and toddlers are excluded, the
    // result is null, even with an older avatar further on.
    for (const engine::Ref<ItemsContainer>& container : item.GetContainers())
        for (const ItemBase* inside : container->GetAllItemsInside(false))
            if (auto* avatar = inside->Get<SavableAvatar>())
                return includeToddlers || !SavableItemExtensions::IsToddlerOrBaby(avatar) ? avatar : nullptr;
    return nullptr;
}

RideableGearController* SkateRampUtility::GearOf(const SavableAvatar& avatar)
{
    // An avatar outside any container gives a null item, which IsRideableGear turns into null.
    const ItemsContainer* container = avatar.GetItemBase()->GetParentContainer();
    return IsRideableGear(container ? container->SelfItem() : nullptr);
}

SkateRampAnimationType SkateRampUtility::GetAnimationType(const SavableAvatar& avatar)
{
    // Rollerblades is simply the answer for an avatar without gear. The outfit is not looked at,
    // so a caller who needs to know must ask AvatarHasInteractionStylingItem.
    return GearOf(avatar) ? SkateRampAnimationType::Skateboard : SkateRampAnimationType::Rollerblades;
}

void SkateRampUtility::PlayDefaultRideAnimation(SavableAvatar& avatar, SkateRampAnimationType type, float mixDuration)
{
    AnimationController& controller = *avatar.GetAnimationController();
    const AnimationName name = type == SkateRampAnimationType::Skateboard ? AnimationName::SkateboardGoingDownRamp
                                                                          : AnimationName::RollerbladesGoingDownRamp;
    // Skipping the ending keeps the trick that just finished on the track, to mix out of.
    if (const AnimationController::Entry entry =
            controller.PlayAnimation(name, TrackName::Item, {.skipEnding = true})) {
        // The mix time is set before the skeleton advances by zero seconds, so it already counts
        // for that update. With the default of 0 the change is a cut.
        entry->mixSeconds = mixDuration;
        controller.GetSkeleton().Advance(0);
    }
}

} // namespace VidorudIvode
