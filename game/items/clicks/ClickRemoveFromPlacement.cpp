/*
 * Disables items as they enter a container and lifts that when they leave, through the container's
 * two events. A tap picks one item at random and sends it looking for a placement at removeToPos.
 */
#include "game/items/clicks/ClickRemoveFromPlacement.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/ReceiverBlock.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

void ClickRemoveFromPlacement::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("container", container);
    f("itemDisableType", itemDisableType);
    f("removeToPos", removeToPos);
    f("blockInteractionsOnRemove", blockInteractionsOnRemove);
}

/// Subscribes at creation: saved items are restored before the start, and must be disabled too.
void ClickRemoveFromPlacement::Created()
{
    // With None there is no state to add or lift, so neither event is needed; stacked items are
    // then not dropped either.
    if (itemDisableType == ItemDisableType::None)
        return;
    container->OnItemPlaced.Add(this, &ClickRemoveFromPlacement::OnItemPlaced);
    container->OnItemRemoved.Add(this, &ClickRemoveFromPlacement::OnItemRemoved);
}

void ClickRemoveFromPlacement::OnItemPlaced(ItemBase& item)
{
    item.AddDisableState(itemDisableType, GetObject());
    item.DropStackedItems();
}

void ClickRemoveFromPlacement::OnItemRemoved(ItemBase& item) { item.RemoveDisableState(itemDisableType, GetObject()); }

void ClickRemoveFromPlacement::ExecuteClickAction()
{
    // An empty container ends the tap here, so the random pick has at least one item to choose
    // from.
    if (!container->HasItemsInside())
        return;
    // Must stay a named local: it lives until the method returns and so spans the search for a
    // placement below.
    const ReceiverBlock blocked(blockInteractionsOnRemove);
    const engine::Ref<ItemBase> picked = engine::Random::Pick(container->GetItems());
    // If the picked item is not an ItemDraggable, this tap does nothing; no second pick is made.
    if (auto* item = picked ? picked->As<ItemDraggable>() : nullptr)
        item->FindPlacementAtTargetPos(item->GetTransform().Position().XY(),
                                       removeToPos->GetTransform().Position().XY());
}

} // namespace VidorudIvode
