/*
 * Tells which catalogue item a garment stands for, passes on a replacement, and decides whether
 * the garment can be used with another item.
 */
#include "game/people/clothes/ActionStylingItemProvider.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"
#include "game/people/clothes/ActionStylingItemReceiver.h"
#include "game/people/clothes/StylingItemController.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"

namespace VidorudIvode {

void ActionStylingItemProvider::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("skeletonStylingItem", skeletonStylingItem);
    f("dressUpItem", dressUpItem);
}

ItemBaseSO* ActionStylingItemProvider::DressUpItem() const
{
    // With a controller, the controller's item counts and dressUpItem is ignored even if set.
    return skeletonStylingItem ? skeletonStylingItem->GetItemBaseSO() : dressUpItem.Get();
}

void ActionStylingItemProvider::ReplaceItem(const ItemBaseSO& item)
{
    if (skeletonStylingItem)
        skeletonStylingItem->ReplaceItem(item);
}

bool ActionStylingItemProvider::CanInteractWith(ItemBase& other) const
{
    // A garment with something in its container is refused, even if the other item has a receiver.
    return selfItem->CurrentStateController && !selfItem->HasItemsInsideContainer() &&
           other.HasActionOfType<ActionStylingItemReceiver>();
}

} // namespace VidorudIvode
