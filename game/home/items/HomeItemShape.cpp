/*
 * Merges the bounds of the sprites under the picture into one rectangle and sizes two lists of
 * colliders from it: one takes the whole rectangle, the other a strip that rises from y 0.
 */
#include "game/home/items/HomeItemShape.h"

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"

using engine::BoxCollider;
using engine::Rect;
using engine::Ref;

namespace VidorudIvode::HomeCustomization {

namespace {

void Fit(const std::vector<Ref<BoxCollider>>& boxes, const Rect& area)
{
    for (const Ref<BoxCollider>& box : boxes)
        if (box) {
            box->SetSize(area.Size());
            box->SetOffset(area.Center());
        }
}

} // namespace

void HomeItemShape::Fields(engine::FieldVisitor& f)
{
    f("picture", picture);
    f("wholeBoxes", wholeBoxes);
    f("footprints", footprints);
    f("footprintHeight", footprintHeight);
    f("footprintWidth", footprintWidth);
}

void HomeItemShape::Validate()
{
    if (!picture)
        return;
    Rect drawing = Rect::Empty();
    for (const engine::SpriteRenderer* part : picture->GetAllInChildren<engine::SpriteRenderer>(true))
        if (part->GetObject().Parent()->IsActiveItself()) // an open door does not count
            drawing.Include(part->LocalBounds());
    // Without a sprite that counts, the boxes keep the sizes they already had.
    if (drawing.IsEmpty())
        return;
    Fit(wholeBoxes, drawing);

    // A drawing from (-1, 0) to (3, 2) with height 0.5 and no width gives a box of 4 by 0.5
    // centred on (1, 0.25). Width 2 narrows it to x -1 to 1.
    Rect footprint{{drawing.min.x, 0}, {drawing.max.x, footprintHeight > 0 ? footprintHeight : drawing.max.y}};
    if (footprintWidth > 0) {
        footprint.min.x = -footprintWidth / 2;
        footprint.max.x = footprintWidth / 2;
    }
    Fit(footprints, footprint);
}

} // namespace VidorudIvode::HomeCustomization
