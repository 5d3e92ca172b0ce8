/*
 * During a drag, compares the item's position with the one it finds available for itself, and
 * pulses its colour while the two differ. Frame updates are switched on for the drag only, and the
 * drop puts the state back to correct.
 */
#include "game/home/items/ActionDragPlacementCheck.h"

#include "engine/reflection/Fields.h"
#include "game/home/items/ItemHomeArea.h"
#include "game/home/paint/ActionColorChange.h"

#include <utility>

namespace VidorudIvode::HomeCustomization {

void ActionDragPlacementCheck::Fields(engine::FieldVisitor& f)
{
    DragActionBase::Fields(f);
    f("incorrectPlacementColor", incorrectPlacementColor);
    f.Shown("isPlacementCorrect", isPlacementCorrect);
}

void ActionDragPlacementCheck::Created()
{
    DragActionBase::Created();
    SetFrames(false);
}

void ActionDragPlacementCheck::LateUpdate()
{
    // The match must be exact, so the slightest shift by FindAvailablePlacementPos counts as
    // incorrect.
    if (const auto* item = selfItem->As<ItemHomeArea>())
        SetPlacementCorrect(item->FindAvailablePlacementPos() == item->GetTransform().Position().XY());
}

void ActionDragPlacementCheck::ResetPlacementColorEffect()
{
    SetFrames(false);
    SetPlacementCorrect(true);
}

void ActionDragPlacementCheck::SetPlacementCorrect(bool correct)
{
    auto* colors = selfItem->GetActionOfType<ActionColorChange>();
    // The new state is stored even when there is no ActionColorChange. An unchanged state ends
    // here, which keeps the pulse from being restarted on each update.
    if (std::exchange(isPlacementCorrect, correct) == correct || !colors)
        return;
    if (correct)
        colors->StopPulseEffect();
    else
        colors->StartPulseEffect(incorrectPlacementColor);
}

} // namespace VidorudIvode::HomeCustomization
