/*
 * Lets a carried pencil or pair of scissors turn another item into one of its prepared results.
 * The providing action sits on the tool and checks that a state controller holds the tool and that
 * the target has the matching receiver; the receiver then replaces its own item. A pencil also
 * passes its colour on to the result, whereas scissors show the change.
 */
#include "game/puzzles/painting/CraftTools.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/spawning/ItemChange.h"
#include "game/placement/InteractionsController.h"
#include "game/puzzles/painting/ActionPaintColorReceive.h"
#include "game/puzzles/painting/PaintBrush.h"

namespace VidorudIvode {

void CraftReceiver::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("replacePrefabs", replacePrefabs);
}

void ActionPencilReceive::Color(ItemBase& tool)
{
    const ItemDraggable* drawing = ReplaceItemWithOneOf(replacePrefabs, *selfItem);
    // If there is no result, or it has no ActionPaintColorReceive, the colour is simply not passed
    // on.
    if (auto* paint = drawing ? drawing->GetActionOfType<ActionPaintColorReceive>() : nullptr)
        paint->StartAction(tool);
}

void ActionScissorsReceive::Cut()
{
    if (ItemDraggable* cutOut = ReplaceItemWithOneOf(replacePrefabs, *selfItem))
        ShowItemChange(*cutOut);
}

bool ActionPencilProvide::CanInteractWith(ItemBase& item) const
{
    const auto* brush = selfItem->GetActionOfType<ActionPaintColorProvide>();
    // A pencil without a colour provider needs no loading; one that has it must be loaded.
    return selfItem->CurrentStateController && item.HasActionOfType<ActionPencilReceive>() &&
           (!brush || brush->IsLoaded());
}

void ActionPencilProvide::StartAction(ItemBase& item)
{
    // Noted first, since Color replaces the item.
    InteractionsController::NoteWork(*selfItem, item);
    item.GetActionOfType<ActionPencilReceive>()->Color(*selfItem);
}

bool ActionScissorsProvide::CanInteractWith(ItemBase& item) const
{
    return selfItem->CurrentStateController && item.HasActionOfType<ActionScissorsReceive>();
}

void ActionScissorsProvide::Perform(ItemBase& item) { item.GetActionOfType<ActionScissorsReceive>()->Cut(); }

} // namespace VidorudIvode
