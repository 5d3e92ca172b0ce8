/*
 * Paints under the tip of a dragged tool. Work finds a paintable canvas that paintCollider
 * touches, then either colours a part of a page or draws a free stroke. lastCanvas records which
 * canvas the current stroke belongs to; LeaveCanvas clears it and stops the particles and the
 * looping sound, both when the tip leaves and when the tool is lifted. The colour is a field that
 * a dip in a pot replaces through OnColorReceived.
 */
#include "game/puzzles/painting/PaintingItemController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/names/AudioClipName.h"
#include "game/puzzles/painting/DrawingCanvasController.h"
#include "game/puzzles/painting/PaintBrush.h"

namespace VidorudIvode {

namespace {

constexpr float kLoopVolume = 0.5f;

} // namespace

void PaintingItemController::Fields(engine::FieldVisitor& f)
{
    DraggedTool::Fields(f);
    f("paintCollider", paintCollider);
    f("actionPaintBrushColorReceive", actionPaintBrushColorReceive);
    f("brushColor", brushColor);
    f("paintingItemType", paintingItemType);
    f("canPaintOnColorByNumbers", canPaintOnColorByNumbers);
    f("eraserParticles", eraserParticles);
    f("playSound", playSound);
    f("audioClipName", audioClipName);
    f("audioClipLoopName", audioClipLoopName);
}

void PaintingItemController::Started()
{
    if (actionPaintBrushColorReceive)
        actionPaintBrushColorReceive->OnColorReceived.Add(this, [this](engine::Color color) { brushColor = color; });
}

void PaintingItemController::Work()
{
    // An eraser goes on with a clear colour, while a brush that has not been dipped stops here.
    if (!paintCollider || (!IsEraser() && brushColor == engine::kClear))
        return;
    DrawingCanvasController* canvas = FindCanvas();
    if (!canvas)
        return LeaveCanvas();
    KeepRoomStill();
    if (lastCanvas != canvas) { // a stroke never joins two canvases or two visits
        canvas->ResetPaintState(*paintCollider);
        lastCanvas = canvas;
    }

    // A tool without canPaintOnColorByNumbers draws free strokes even on a canvas that is not
    // Free.
    if (canvas->GetPaintingType() != PaintingType::Free && canPaintOnColorByNumbers)
        ColorPage();
    else
        PaintFreely(*canvas);
}

DrawingCanvasController* PaintingItemController::FindCanvas() const
{
    for (const engine::Collider* touched : Touched(*paintCollider))
        if (auto* canvas = touched->GetInParents<DrawingCanvasController>(); canvas && canvas->CanPaint())
            return canvas;
    return nullptr;
}

void PaintingItemController::ColorPage()
{
    for (const engine::Collider* touched : Touched(*paintCollider)) {
        const auto* part = touched->GetInParents<ColorByNumbersPart>();
        auto* page = part ? part->GetInParents<ColorByNumbersPage>() : nullptr;
        if (!page)
            continue;
        // The flag comes last in the test, so it is set only when the sound is due: a PaintAll
        // that returns false leaves it for a later part.
        if (page->PaintAll(brushColor) && playSound && !std::exchange(hasPlayedSound, true))
            SoundSystem::PlayAt(audioClipName, *this);
        // Only the first part found on a page is coloured, even if the tip touches several.
        return;
    }
}

void PaintingItemController::PaintFreely(DrawingCanvasController& canvas)
{
    if (IsEraser() && eraserParticles && !eraserParticles->IsPlaying())
        eraserParticles->Play();
    if (canvas.TryPaintShapeMoving(*paintCollider, brushColor) && playSound)
        paintLoop.FadeIn(audioClipLoopName, *this, kLoopVolume);
}

void PaintingItemController::LeaveCanvas()
{
    lastCanvas = nullptr;
    if (eraserParticles && eraserParticles->IsPlaying())
        eraserParticles->Stop();
    paintLoop.Stop();
}

void PaintingItemController::Lift()
{
    hasPlayedSound = false;
    LeaveCanvas();
}

} // namespace VidorudIvode
