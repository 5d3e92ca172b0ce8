/*
 * Ties a dragged item to one action, that action's target and the receiver's box, and answers
 * whether the action may run. InteractionsContainer keeps these records, filters them by
 * IsEligible and stops their actions when they are removed. The links are checked before most
 * uses, so a record with an empty one can be refused or ignored.
 */
#include "game/placement/InteractionInfo.h"

#include "game/items/ItemDraggable.h"
#include "game/placement/OverlapInteraction.h"

#include <fmt/format.h>

namespace VidorudIvode {

InteractionInfo::InteractionInfo(ItemDraggable& selfDraggable, ActionBase& action, ItemBase& interactWithItem,
                                 OverlapInteraction* overlap)
    : selfDraggable(selfDraggable), action(action), interactWithItem(interactWithItem), overlap(overlap)
{
}

bool InteractionInfo::HasItem(const ItemBase& item) const
{
    // The action's owner is compared too, since it can be the receiver and not the dragged item.
    return selfDraggable.Get() == &item || interactWithItem == &item || (action && action->SelfItem() == &item);
}

bool InteractionInfo::IsEligible(engine::Vec2 targetPos) const
{
    // An interaction without a receiver box is never eligible, though CanInteract may still accept
    // it.
    return overlap && action && interactWithItem && overlap->IsEligible(*selfDraggable, targetPos, *action);
}

bool InteractionInfo::CanInteract() const
{
    // One drop starts every action that accepts, and an earlier one may have used up either item.
    const auto isUsedUp = [](const ItemBase* item) { return item && item->DestroyCallbackAdded(); };
    // The action is asked last, once both items are known to exist and neither is about to be
    // destroyed.
    return action && interactWithItem && !isUsedUp(action->SelfItem()) && !isUsedUp(interactWithItem.Get()) &&
           action->CanInteractWith(*interactWithItem);
}

void InteractionInfo::StopAction() const
{
    // If the action or its target is gone, there is nothing to stop.
    if (action && interactWithItem)
        action->StopAction(*interactWithItem);
}

std::string InteractionInfo::ToString() const
{
    // SELF names the action's owner, which may differ from the dragged item; empty links read
    // "None".
    const auto nameOf = [](const engine::Component* thing) { return thing ? thing->Name() : "None"; };
    return fmt::format("SELF: [{}] | INCOMING: [{}] |    Action: [{}] | Overlap: [{}]",
                       nameOf(action ? action->SelfItem() : nullptr), nameOf(interactWithItem.Get()),
                       nameOf(action.Get()), nameOf(overlap.Get()));
}

} // namespace VidorudIvode
