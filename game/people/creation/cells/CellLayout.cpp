/*
 * Fits overlays to the size of their cell, either by scaling them evenly or by moving them to a
 * position listed for that size.
 */
#include "game/people/creation/cells/CellLayout.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/ui/UiRect.h"

#include <algorithm>

namespace VidorudIvode {

void ProportionalScaleUI::Fields(engine::FieldVisitor& f)
{
    f("parentRect", parentRect);
    f("referenceSize", referenceSize);
}

void ProportionalScaleUI::Validate()
{
    if (!parentRect && GetObject().Parent())
        parentRect = GetObject().Parent()->Get<engine::UiRect>();
}

void ProportionalScaleUI::UpdateSize()
{
    if (!parentRect)
        return;
    // The smaller ratio wins, so the overlay fits both ways without distortion: a 256 by 384
    // parent and a 512 by 512 reference give min(0.5, 0.75) = 0.5.
    const float scale = std::min(parentRect->Size().x / referenceSize.x, parentRect->Size().y / referenceSize.y);
    GetTransform().SetLocalScale({scale, scale, 1});
}

void CustomPositionByDeltaSize::PositionByDeltaSize::Fields(engine::FieldVisitor& f)
{
    f("deltaSize", deltaSize);
    f("position", position);
}

void CustomPositionByDeltaSize::Fields(engine::FieldVisitor& f)
{
    f("rt", rt);
    f("dressUpItemRt", dressUpItemRt);
    f("positionsByDeltaSize", positionsByDeltaSize);
}

void CustomPositionByDeltaSize::UpdatePosition()
{
    // The size has to equal an entry. Nothing is interpolated, and without a match the overlay
    // stays where it is.
    const auto match = std::ranges::find(positionsByDeltaSize, dressUpItemRt->Size(), &PositionByDeltaSize::deltaSize);
    if (match != positionsByDeltaSize.end())
        rt->SetPosition(match->position);
}

} // namespace VidorudIvode
