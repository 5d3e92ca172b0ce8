#include "game/placement/PlacementBase.h"

#include "game/items/ItemDraggable.h"
#include "game/items/ItemIDMapper.h"
#include "game/items/actions/ActionFullyRotate.h"
#include "game/items/actions/ActionOnPlaceDropAvatar.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/placement/MakingRoom.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/floor/FloorPlacement.h"

#include <algorithm>

namespace VidorudIvode {

bool PlacementBase::CanInteractWith(ItemBase& item) const
{
    if (BlockInteraction || MakingRoom::IsGoingOnAt(*this) || selfItem->CurrentStateController ||
        !item.As<ItemDraggable>())
        return false;
    const auto* blocks = item.GetActionOfType<ActionBlockPlacements>();
    if (blocks && blocks->IsPlacementBlocked(ActionBlockPlacements::BlockedPlacements::All) && !Get<FloorPlacement>())
        return false;
    const auto* turning = selfItem->GetActionOfType<ActionFullyRotate>();
    if (turning && turning->ActiveRotation() == ItemRotation::Vertical)
        return false;
    if (limitItemCount && objectContainer && objectContainer->GetItemsCount() >= maxCount)
        return false;
    if (item.IsAvatar() ? !AcceptsAvatar(item) : blockNonAvatar)
        return false;
    if (!AcceptsType(item) || !AcceptsID(item))
        return false;
    return !IsCarriedBy(item); // an item cannot be placed into itself
}

bool PlacementBase::IsCarriedBy(ItemBase& item) const
{
    const std::vector<ItemBase*> carried = item.GetAllConnectedItemsHashSet();
    return std::ranges::find(carried, selfItem.Get()) != carried.end();
}

bool PlacementBase::AcceptsType(const ItemBase& item) const
{
    const auto isIn = [&](const std::vector<ItemType>& types) {
        return std::ranges::find(types, item.GetItemType()) != types.end();
    };
    return !(blockByType && isIn(blockTypes)) && (!allowOnlyByType || allowTypes.empty() || isIn(allowTypes));
}

bool PlacementBase::AcceptsID(ItemBase& item) const
{
    return !(allowOnlySpecificItems && allowedItemsMapper && !allowedItemsMapper->IsMatchingID(item)) &&
           !(blockSpecificItems && blockedItemsMapper && blockedItemsMapper->IsMatchingID(item));
}

bool PlacementBase::AcceptsAvatar(ItemBase& avatar) const
{
    const SavableAvatar* record = avatar.Get<SavableAvatar>();
    const AvatarAgeCategory age = record ? record->GetAvatarAgeCategory() : AvatarAgeCategory::Adult;
    const AnimationController* controller = record ? record->GetAnimationController() : nullptr;
    if (controller && !AnimationControllerExtensions::IsPlacementAnimationCanBePlayed(
                          *controller, placementReactionData.animationsData))
        return false;
    const auto* drops = selfItem->GetActionOfType<ActionOnPlaceDropAvatar>();
    return !temporaryDisableAvatarPlacement && Share(age, allowAddAvatarOfType) &&
           (!drops || drops->CanAddAvatar(GetItemsContainer())) &&
           !(blockPlacementIfAnyParentIsAvatar && IsInsideAvatar()) && placementReactionData.CanAddAvatar(avatar);
}

bool PlacementBase::IsInsideAvatar() const
{
    const ItemsContainer* last = nullptr;
    for (const ItemsContainer* at = selfItem->GetParentContainer(); at && at != last; at = at->GetParentContainer()) {
        if (at->SelfItem() && at->SelfItem()->IsAvatar())
            return true;
        last = at;
    }
    return false;
}

/// Drops the nested items, such as those on a tray, whose type this placement rejects.
void PlacementBase::DropWhatIsNotAccepted(ItemBase& item)
{
    if (!blockByType && !allowOnlyByType)
        return;
    const std::vector<ItemBase*> all = item.GetAllConnectedItemsHashSet();
    for (ItemBase* connected : all)
        connected->AddDisableState(ItemDisableType::DisableInteractions, GetObject());
    for (ItemBase* connected : all)
        if (auto* draggable = connected->As<ItemDraggable>(); draggable && !AcceptsType(*draggable))
            draggable->FindNewPlacement();
    for (ItemBase* connected : all)
        connected->RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
}

} // namespace VidorudIvode
