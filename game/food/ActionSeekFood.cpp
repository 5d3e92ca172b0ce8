/*
 * Turns the start and stop of contact with an item of type Food into two events and a flag that
 * can be polled. Items of other types are turned away by CanInteractWith.
 */
#include "game/food/ActionSeekFood.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"

namespace VidorudIvode {

void ActionSeekFood::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("OnFoodEnter", OnFoodEnter);
    f("OnFoodExit", OnFoodExit);
    f.Getter("HasFoodInside", this, &ActionSeekFood::HasFoodInside);
}

bool ActionSeekFood::CanInteractWith(ItemBase& item) const { return item.GetItemType() == ItemType::Food; }

void ActionSeekFood::StartAction(ItemBase& item)
{
    OnFoodEnter(item);
    hasFoodInside = true;
}

void ActionSeekFood::StopAction(ItemBase& item)
{
    OnFoodExit(item);
    hasFoodInside = false;
}

} // namespace VidorudIvode
