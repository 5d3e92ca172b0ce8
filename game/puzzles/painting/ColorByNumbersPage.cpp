/*
 * Colours the areas of a picture and tells whether the picture has been started. A colour goes
 * through the page to the parts that accept it; each of them recolours its renderer and then
 * raises OnPartPainted, which Initialize ties to the canvas's MarkDirty. No separate painted flag
 * is kept: the renderers' colours are the state, so clearing them makes the page blank again.
 */
#include "game/puzzles/painting/ColorByNumbersPage.h"

#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/puzzles/painting/DrawingCanvasController.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

void ColorByNumbersPart::Fields(engine::FieldVisitor& f)
{
    f("availableColors", availableColors);
    f("partRenderer", partRenderer);
    f("colliders", colliders);
    f("OnPartPainted", OnPartPainted);
}

void ColorByNumbersPart::Validate()
{
    if (!partRenderer)
        partRenderer = Get<engine::SpriteRenderer>();
    if (colliders.empty())
        colliders = AutoSerializerItems::GetAllComponents<engine::PolygonCollider>(GetObject());
}

bool ColorByNumbersPart::CanPaint(engine::Color color) const
{
    // A part with an empty list accepts nothing.
    return std::ranges::find(availableColors, color) != availableColors.end();
}

void ColorByNumbersPart::Paint(engine::Color color)
{
    partRenderer->SetColor(color);
    OnPartPainted();
}

void ColorByNumbersPart::SetCollidersEnabled(bool on)
{
    for (const Ref<engine::PolygonCollider>& collider : colliders)
        collider->SetEnabled(on);
}

void ColorByNumbersPage::Fields(engine::FieldVisitor& f)
{
    f("pagePaintingType", pagePaintingType);
    f("colorByNumbersParts", colorByNumbersParts);
}

void ColorByNumbersPage::Validate()
{
    if (colorByNumbersParts.empty())
        colorByNumbersParts = AutoSerializerItems::GetAllComponents<ColorByNumbersPart>(GetObject());
}

void ColorByNumbersPage::Initialize(DrawingCanvasController& canvas)
{
    // CreatePage calls this once for each fresh copy, so a part gets a single handler.
    for (const Ref<ColorByNumbersPart>& part : colorByNumbersParts)
        part->OnPartPainted.Add(&canvas, &DrawingCanvasController::MarkDirty);
}

void ColorByNumbersPage::ResetColors()
{
    // ClearColor raises no event, so a reset does not mark the canvas dirty.
    for (const Ref<ColorByNumbersPart>& part : colorByNumbersParts)
        part->ClearColor();
}

bool ColorByNumbersPage::PaintAll(engine::Color color)
{
    bool painted = false;
    for (const Ref<ColorByNumbersPart>& part : colorByNumbersParts)
        if (part->CanPaint(color)) {
            part->Paint(color);
            painted = true;
        }
    return painted;
}

bool ColorByNumbersPage::IsPainted() const
{
    // One coloured part is enough. A part painted with the clear colour still counts as unpainted.
    return std::ranges::any_of(colorByNumbersParts, [](const Ref<ColorByNumbersPart>& part) {
        return part->GetSpriteRenderer().GetColor() != engine::kClear;
    });
}

} // namespace VidorudIvode
