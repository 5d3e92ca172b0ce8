/*
 * Carries colour from a paint pot to a brush and on to what the brush touches. A finished dip runs
 * ActionPaintBrushColorReceive::Perform, which copies the pot's colour to the brush's sprite, to
 * the listeners of OnColorReceived and, if there is one, to the brush's ActionPaintColorProvide.
 * That action then works on items with an ActionPaintColorReceive, as long as its colour is not
 * clear.
 */
#include "game/puzzles/painting/PaintBrush.h"

#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/spawning/ItemChange.h"
#include "game/placement/InteractionsController.h"
#include "game/puzzles/painting/ActionPaintColorReceive.h"

namespace VidorudIvode {

void ActionPaintBrushColorProvide::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("color", color);
}

void ActionPaintColorProvide::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("color", Color);
}

bool ActionPaintColorProvide::CanInteractWith(ItemBase& item) const
{
    return selfItem->CurrentStateController && item.HasActionOfType<ActionPaintColorReceive>() && IsLoaded();
}

void ActionPaintColorProvide::StartAction(ItemBase& item)
{
    InteractionsController::NoteWork(*selfItem, item);
    // The roles turn round here: the painted item's action runs, and the brush is its argument.
    item.GetActionOfType<ActionPaintColorReceive>()->StartAction(*selfItem);
}

void ActionPaintBrushColorReceive::Fields(engine::FieldVisitor& f)
{
    DelayedAction::Fields(f);
    f("paintbrushColorSprite", paintbrushColorSprite);
    f("actionPaintColorProvide", actionPaintColorProvide);
    f("OnColorReceived", OnColorReceived);
}

void ActionPaintBrushColorReceive::Validate()
{
    DelayedAction::Validate();
    if (!actionPaintColorProvide)
        actionPaintColorProvide = AutoSerializerItems::FindInItem<ActionPaintColorProvide>(*this);
}

void ActionPaintBrushColorReceive::Created()
{
    DelayedAction::Created();
    paintbrushColorSprite->SetColor(engine::kClear);
}

bool ActionPaintBrushColorReceive::CanInteractWith(ItemBase& pot) const
{
    const auto* paint = pot.GetActionOfType<ActionPaintBrushColorProvide>();
    // The sprite doubles as the record of the colour last taken, so a second dip in the same
    // colour is refused. As Created clears it, a new brush accepts a pot of any colour but clear.
    return paint && paint->GetColor() != paintbrushColorSprite->GetColor();
}

void ActionPaintBrushColorReceive::Perform(ItemBase& pot)
{
    const engine::Color color = pot.GetActionOfType<ActionPaintBrushColorProvide>()->GetColor();
    paintbrushColorSprite->SetColor(color);
    OnColorReceived(color);
    if (actionPaintColorProvide)
        actionPaintColorProvide->Color = color;
    ShowItemChange(*selfItem);
}

} // namespace VidorudIvode
