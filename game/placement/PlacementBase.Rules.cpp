/*
 * Decides whether an item may be put on a placement, and sheds the parts of a released item that
 * the placement rejects. CanInteractWith checks the placement's own rules, then goes outward
 * through the containers around it, as a holder further out can refuse what goes on or into its
 * contents. DropWhatIsNotAccepted applies the type and stack rules again after release, part by
 * part. The two meet in BlockInteraction: the drop raises it, and while it is up CanInteractWith
 * refuses everything.
 */
#include "game/placement/PlacementBase.h"

#include "game/items/ItemDraggable.h"
#include "game/items/ItemIDMapper.h"
#include "game/items/actions/ActionFullyRotate.h"
#include "game/items/actions/ActionOnPlaceDropAvatar.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationControllerExtensions.h"
#include "game/placement/MakingRoom.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/floor/FloorPlacement.h"

#include <algorithm>
#include <utility>

namespace VidorudIvode {

namespace {

// Measured from the item's pivot, so a place below the pivot gives a negative height.
float HeightAbove(const ItemBase& item, engine::Vec2 place) { return place.y - item.GetTransform().Position().y; }

} // namespace

bool PlacementBase::CanInteractWith(ItemBase& item) const
{
    if (BlockInteraction || MakingRoom::IsGoingOnAt(*this) || selfItem->CurrentStateController ||
        !item.As<ItemDraggable>())
        return false;
    const auto* floor = Get<FloorPlacement>();
    // Such an item needs a FloorPlacement next to this placement that takes it; without one it is
    // refused.
    if (FloorPlacement::IsNeededBy(item) && !(floor && floor->Takes(item)))
        return false;
    const auto* turning = selfItem->GetActionOfType<ActionFullyRotate>();
    if (turning && turning->ActiveRotation() == ItemRotation::Vertical)
        return false;
    // Counts objectContainer, whatever GetItemsContainer(item) would choose. With maxCount 3, two
    // items leave room for one more and three refuse the next. Without a container the limit has
    // no effect.
    if (limitItemCount && objectContainer && objectContainer->GetItemsCount() >= maxCount)
        return false;
    // blockNonAvatar does not concern avatars, which must pass AcceptsAvatar instead. Both kinds
    // still face the type and ID rules below.
    if (item.IsAvatar() ? !AcceptsAvatar(item) : blockNonAvatar)
        return false;
    if (!AcceptsType(item) || !AcceptsID(item))
        return false;
    return !IsCarriedBy(item) && !IsRefusedByHolder(item); // an item cannot be placed into itself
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
    // The block list wins: a type in both lists is refused. An empty allowTypes restricts nothing,
    // even with allowOnlyByType set.
    return !(blockByType && isIn(blockTypes)) && (!allowOnlyByType || allowTypes.empty() || isIn(allowTypes));
}

bool PlacementBase::AcceptsID(ItemBase& item) const
{
    // A filter that is switched on but has no mapper is passed over.
    return !(allowOnlySpecificItems && allowedItemsMapper && !allowedItemsMapper->IsMatchingID(item)) &&
           !(blockSpecificItems && blockedItemsMapper && blockedItemsMapper->IsMatchingID(item));
}

/// Whether an item may lie here at that height above the lowest of a stack.
bool PlacementBase::AcceptsInStack(const ItemBase& item, float height) const
{
    constexpr float kPlate = 0.7f; // does not count, nor what sticks out a little
    if (blockByType && !AcceptsType(item))
        return false;
    const auto* receiver = limitsStacks ? GetInParents<OverlapInteraction>() : nullptr;
    const BoundsCollider* bounds = receiver ? item.GetBoundsCollider() : nullptr;
    // The height is added to the item's own size: at 2.0 above the lowest, 1.3 more must fit; at
    // 0.5, nothing is added. Without a receiver or bounds there is no size limit.
    return !bounds || receiver->AdmitsSize(bounds->GetSizeForItem(item, placementRotation) +
                                           Vec2{0, std::max(height - kPlate, 0.0f)});
}

/// Whether the item, with all that is on it, may be put on or into something that lies here.
bool PlacementBase::AcceptsOnTop(ItemBase& item, const ItemBase& lowest, const PlacementBase& top) const
{
    if (!blockByType && !limitsStacks)
        return true;
    const float height = limitsStacks ? HeightAbove(lowest, top.GetPlacePos(item)) : 0;
    // Each part adds its own height within the item: a place 1.5 above the lowest and a part 0.5
    // above the item's pivot give 2.0.
    return std::ranges::all_of(item.GetAllConnectedItemsHashSet(), [&](const ItemBase* part) {
        return AcceptsInStack(*part, height + HeightAbove(item, part->GetTransform().Position().XY()));
    });
}

/// What a washing machine refuses does not get into a basket in it either.
bool PlacementBase::IsRefusedByHolder(ItemBase& item) const
{
    // Goes from holder to holder. The lowest item moves outward with each step while the place
    // stays that of this placement, so the height covers the whole stack inside the current
    // holder. The walk ends when a container turns up twice in a row.
    const ItemsContainer* last = nullptr;
    const ItemBase* lowest = selfItem.Get();
    for (const ItemsContainer* at = lowest->GetParentContainer(); at && at != last && at->SelfItem();
         at = lowest->GetParentContainer()) {
        for (const PlacementBase* holder : at->SelfItem()->GetActionsOfType<PlacementBase>())
            if (holder->GetItemsContainer() == at && !holder->AcceptsOnTop(item, *lowest, *this))
                return true;
        last = at;
        lowest = at->SelfItem();
    }
    return false;
}

bool PlacementBase::AcceptsAvatar(ItemBase& avatar) const
{
    // An item without a SavableAvatar counts as an adult and skips the animation check.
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
    // Starts at the container around this item, so an avatar that owns the placement itself does
    // not count.
    const ItemsContainer* last = nullptr;
    for (const ItemsContainer* at = selfItem->GetParentContainer(); at && at != last; at = at->GetParentContainer()) {
        if (at->SelfItem() && at->SelfItem()->IsAvatar())
            return true;
        last = at;
    }
    return false;
}

/// Drops the nested items, such as those on a tray, whose type or size this placement rejects.
void PlacementBase::DropWhatIsNotAccepted(ItemBase& item)
{
    if (!blockByType && !allowOnlyByType && !limitsStacks)
        return;
    // A list of its own, because dropping a part changes what is connected while the loops below
    // still run.
    const std::vector<ItemBase*> all = item.GetAllConnectedItemsHashSet();
    const auto isAccepted = [&](const ItemBase& part) {
        const float height = HeightAbove(item, part.GetTransform().Position().XY());
        // The item itself is judged by type alone; the size limit is for what it carries.
        return AcceptsType(part) && (&part == &item || AcceptsInStack(part, height));
    };
    const bool wasBlocked = std::exchange(BlockInteraction, true); // what is only too high would fit in beside the rest
    // All parts are disabled before the first one is dropped and released after the last, so none
    // takes part in interactions while another looks for a place.
    for (ItemBase* connected : all)
        connected->AddDisableState(ItemDisableType::DisableInteractions, GetObject());
    for (ItemBase* connected : all)
        if (auto* draggable = connected->As<ItemDraggable>(); draggable && !isAccepted(*draggable))
            draggable->FindNewPlacement();
    for (ItemBase* connected : all)
        connected->RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
    // Restores the earlier value, as the placement may have been blocked before the call.
    BlockInteraction = wasBlocked;
}

} // namespace VidorudIvode
