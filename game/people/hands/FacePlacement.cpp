/*
 * Passes an item that is dropped on the face on to one of the listed hands. HandFor chooses when
 * the item is tested and again when it is taken, so the choice follows the state of the hands at
 * that moment.
 */
#include "game/people/hands/FacePlacement.h"

#include "engine/reflection/Fields.h"
#include "game/people/hands/HandPlacementBase.h"

namespace VidorudIvode {

void FacePlacement::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("hands", hands);
}

HandPlacementBase* FacePlacement::HandFor(ItemBase& item) const
{
    // The first accepting hand that is full, used when no accepting hand is empty.
    HandPlacementBase* full = nullptr;
    for (const engine::Ref<HandPlacementBase>& hand : hands) {
        if (!hand->CanInteractWith(item))
            continue;
        if (!hand->HasItem())
            return hand.Get();
        if (!full)
            full = hand.Get();
    }
    return full;
}

bool FacePlacement::CanInteractWith(ItemBase& item) const
{
    return PlacementBase::CanInteractWith(item) && HandFor(item);
}

engine::Vec2 FacePlacement::GetPlacePos(ItemBase& item) const { return item.GetTransform().Position().XY(); }

void FacePlacement::StartAction(ItemBase& item)
{
    if (HandPlacementBase* hand = HandFor(item))
        item.StartInteractionFromOutside(*hand);
}

} // namespace VidorudIvode
