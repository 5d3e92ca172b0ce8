/*
 * Runs a sheet that is painted freely or by numbers. A stroke step goes from TryPaintShapeMoving
 * through Stamp into the Drawing, marks the sheet dirty and postpones the automatic save. A tap
 * goes to ExecuteClickAction, which takes a painted sheet off its easel or moves a blank one to
 * its next mode. In page mode a copy of the matching template lies on the sheet, and its parts
 * hold the paint. The mode has to be set before Initialize or CreatePage, which both follow it.
 */
#include "game/puzzles/painting/DrawingCanvasController.h"

#include "engine/physics/CircleCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/puzzles/painting/ActionEaselPlacement.h"
#include "game/puzzles/painting/Drawing.h"
#include "game/puzzles/painting/DrawingFiles.h"
#include "game/puzzles/painting/PlacementEasel.h"

#include <algorithm>

using engine::Ref;
using engine::SpriteRenderer;
using engine::Vec2;

namespace VidorudIvode {

void DrawingCanvasController::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("itemDraggable", itemDraggable);
    f("actionEaselPlacement", actionEaselPlacement);
    f("canPaintWithoutEasel", canPaintWithoutEasel);
    f("canvasSpriteRenderer", canvasSpriteRenderer);
    f("canvasCollider", canvasCollider);
    f("textureWidth", textureWidth);
    f("textureHeight", textureHeight);
    f("colorByNumbersPages", colorByNumbersPages);
    f("colorByNumbersParent", colorByNumbersParent);
    f("PaintingType", paintingType);
    f("drawing", drawing);
    f.Getter("IsPainted", this, &DrawingCanvasController::IsPainted);
}

void DrawingCanvasController::Validate()
{
    AutoSerializerItems::Fill(*this, itemDraggable, actionEaselPlacement);
    AutoSerializerItems::Require(drawing, *this, "drawing");
}

void DrawingCanvasController::Created()
{
    SetFrames(false);
    if (canPaintWithoutEasel)
        Initialize();
}

void DrawingCanvasController::Initialize()
{
    // Needed for a page too: it hides the free canvas and sizes the collider.
    ShowBlankDrawing();
    if (paintingType != PaintingType::Free)
        CreatePage();
}

bool DrawingCanvasController::IsPainted() const
{
    // A free sheet counts as painted from its first stroke; a page is judged by its colours.
    if (paintingType == PaintingType::Free)
        return isDirty;
    return activeColorByNumbersPage && activeColorByNumbersPage->IsPainted();
}

bool DrawingCanvasController::CanPaint() const
{
    if (paintingType == PaintingType::Free && canPaintWithoutEasel)
        return true;
    // The link must hold both ways: the sheet names its container, and the container lists the
    // sheet.
    const ItemsContainer* container = itemDraggable->GetParentContainer();
    return container && container->SelfItem() && container->SelfItem()->HasActionOfType<PlacementEasel>() &&
           container->ContainsItem(*itemDraggable);
}

void DrawingCanvasController::MarkDirty()
{
    // Paint lifts the ban on dragging that is held under the easel action's object.
    if (actionEaselPlacement && itemDraggable->DraggingDisabled())
        itemDraggable->RemoveDisableState(ItemDisableType::DisableDragging, actionEaselPlacement->GetObject());
    isDirty = true;
}

void DrawingCanvasController::ExecuteClickAction()
{
    if (!CanPaint())
        return;
    if (IsPainted()) {
        if (actionEaselPlacement)
            actionEaselPlacement->RemoveCanvas();
        return;
    }

    if (paintingType == PaintingType::Free)
        DrawingFiles::Delete(FileName());
    // Initialize does not remove a page when the new mode is Free, so the old one has to go here.
    DestroyPage();
    const bool isLast = paintingType == PaintingType::ColorByNumbers4;
    // Relies on the order of PaintingType: Free, then pages 1 to 4, then Free again.
    paintingType = isLast ? PaintingType::Free : static_cast<PaintingType>(static_cast<int>(paintingType) + 1);
    Initialize();
}

// Free drawing

void DrawingCanvasController::ShowDrawing(engine::Image picture)
{
    drawing->Show(std::move(picture));
    canvasSpriteRenderer->SetEnabled(paintingType == PaintingType::Free);
    // A new picture breaks off running strokes, so the next step draws no line from an old
    // position.
    lastShapeCenters.clear();

    // Local bounds, since the item may be scaled just now, as in a suitcase slot.
    const engine::Rect bounds = canvasSpriteRenderer->LocalBounds();
    canvasCollider->SetSize(bounds.Size());
    canvasCollider->SetOffset(bounds.Center());
}

bool DrawingCanvasController::TryPaintShapeMoving(const engine::Collider& shape, engine::Color brushColor)
{
    if (paintingType != PaintingType::Free)
        return false;
    const Vec2 center = shape.Bounds().Center();
    // A first step has no last centre, so both ends are the same and StrokePoints gives one stamp.
    const Vec2* last = lastShapeCenters.Find(shape);
    for (const Vec2 point : Drawing::StrokePoints(last ? *last : center, center))
        Stamp(shape, point, brushColor);
    // Stored only after the loop: last points at this entry, and an earlier write would shrink the
    // line to a point.
    lastShapeCenters[shape] = center;

    drawing->FileName = FileName(); // a spawned sheet gets its id after it is initialized
    // Each step restarts the wait: after steps at 5.0 and 5.6 the save comes in the first frame
    // from 6.6 on.
    lastPaintTime = engine::Time::Now();
    SetFrames(true);
    MarkDirty();
    return true;
}

void DrawingCanvasController::Stamp(const engine::Collider& shape, Vec2 center, engine::Color color)
{
    const engine::Vec3 signedScale = shape.GetTransform().WorldScale();
    // A mirrored shape has a negative scale, which would give a negative size.
    const Vec2 scale{std::abs(signedScale.x), std::abs(signedScale.y)};
    if (const auto* circle = dynamic_cast<const engine::CircleCollider*>(&shape))
        drawing->StampCircle(center, circle->Radius() * scale.x, color);
    else if (const auto* box = dynamic_cast<const engine::BoxCollider*>(&shape))
        drawing->StampBox(center, box->Size() * scale, color);
}

/// Runs only while a stroke is unsaved.
void DrawingCanvasController::Update()
{
    if (engine::Time::Now() - lastPaintTime < AUTO_SAVE_DELAY)
        return;
    drawing->Save();
    SetFrames(false);
}

// Pages

void DrawingCanvasController::CreatePage()
{
    DestroyPage();
    const auto original = std::ranges::find_if(colorByNumbersPages, [this](const Ref<ColorByNumbersPage>& page) {
        return page && page->GetPagePaintingType() == paintingType;
    });
    // Without a template the sheet has no page; it then counts as unpainted, and a tap can move it
    // on to the next mode.
    if (original == colorByNumbersPages.end())
        return;

    activeColorByNumbersPage = engine::Copy(**original, colorByNumbersParent.Get());
    activeColorByNumbersPage->Initialize(*this);
    activeColorByNumbersPage->ResetColors();
    if (!itemDraggable->IsInsideContainer())
        TryDisableCollision();
    if (ItemSpriteRenderersOriginal* renderers = itemDraggable->GetItemSpriteRenderers())
        for (SpriteRenderer* renderer : activeColorByNumbersPage->GetAllInChildren<SpriteRenderer>())
            renderers->TryAddRenderer(renderer); // so that the room's light reaches them
}

void DrawingCanvasController::DestroyPage()
{
    // Cleared first, so that nothing reaches the page through this field while it is taken apart.
    const Ref<ColorByNumbersPage> page = std::exchange(activeColorByNumbersPage, nullptr);
    if (!page)
        return;
    // The list is gathered from the page, so this must come before its destruction.
    if (ItemSpriteRenderersOriginal* renderers = itemDraggable->GetItemSpriteRenderers())
        renderers->TryRemoveRenderers(AutoSerializerItems::GetAllComponents<SpriteRenderer>(page->GetObject()));
    page->GetObject().SetActive(false);
    engine::Destroy(page->GetObject());
}

void DrawingCanvasController::SetPartsCollide(bool on)
{
    if (activeColorByNumbersPage)
        for (const Ref<ColorByNumbersPart>& part : activeColorByNumbersPage->GetParts())
            part->SetCollidersEnabled(on);
}

} // namespace VidorudIvode
