/*
 * Accepts an item only if it is draggable, passes the base check and has a ClickViewPicture click
 * action; the cast comes first because the last test needs its result.
 */
#include "game/placement/targets/PlacementPictureFrame.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/feedback/ClickViewPicture.h"

namespace VidorudIvode {

void PlacementPictureFrame::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("placementPos", placementPos);
}

bool PlacementPictureFrame::CanInteractWith(ItemBase& item) const
{
    const auto* draggable = item.As<ItemDraggable>();
    return draggable && PlacementBase::CanInteractWith(item) && draggable->HasClickActionOfType<ClickViewPicture>();
}

} // namespace VidorudIvode
