#include "game/puzzles/painting/CraftTools.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/spawning/ItemChange.h"

namespace VidorudIvode {

void CraftReceiver::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("replacePrefabs", replacePrefabs);
}

void ActionPencilReceive::Color() { ReplaceItemWithOneOf(replacePrefabs, *selfItem); }

void ActionScissorsReceive::Cut()
{
    if (ItemDraggable* cutOut = ReplaceItemWithOneOf(replacePrefabs, *selfItem))
        ShowItemChange(*cutOut);
}

bool ActionPencilProvide::CanInteractWith(ItemBase& item) const
{
    return selfItem->CurrentStateController && item.HasActionOfType<ActionPencilReceive>();
}

void ActionPencilProvide::StartAction(ItemBase& item) { item.GetActionOfType<ActionPencilReceive>()->Color(); }

bool ActionScissorsProvide::CanInteractWith(ItemBase& item) const
{
    return selfItem->CurrentStateController && item.HasActionOfType<ActionScissorsReceive>();
}

void ActionScissorsProvide::Perform(ItemBase& item) { item.GetActionOfType<ActionScissorsReceive>()->Cut(); }

} // namespace VidorudIvode
