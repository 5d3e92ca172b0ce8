#include "game/placement/addons/DestroyOnPlacement.h"

#include "engine/reflection/Fields.h"
#include "game/effects/motion/PositionRecorder.h"
#include "game/items/ItemBase.h"
#include "game/placement/containers/ItemsContainer.h"

using engine::Ref;

namespace VidorudIvode {

void DestroyOnPlacement::Fields(engine::FieldVisitor& f)
{
    f("placementContainer", placementContainer);
    f("objectMoveAnim", objectMoveAnim);
}

void DestroyOnPlacement::Created()
{
    placementContainer->OnItemPlacementStart.Add(this, &DestroyOnPlacement::OnItemPlacementStart);
    if (objectMoveAnim)
        objectMoveAnim->SetToInitial();
}

void DestroyOnPlacement::OnItemPlacementStart(ItemBase& item, bool)
{
    if (!placementContainer->ContainsItem(item))
        return; // an earlier subscriber has removed the item
    item.DropStackedItems();
    if (!objectMoveAnim)
        return item.DestroyItem(true, true);
    objectMoveAnim->AnimateToTarget([self = Ref(this)] {
        if (self)
            self->OnMoveFinished();
    });
}

/// Goes by what is inside now: an item may have been taken back, and a second one replaces the first one's move.
void DestroyOnPlacement::OnMoveFinished()
{
    for (const Ref<ItemBase>& item : placementContainer->GetItemsCopy())
        if (item)
            item->DestroyItem(true, true);
    objectMoveAnim->SetToInitial();
}

} // namespace VidorudIvode
