/*
 * Lets a finger and dragged tools draw on one board whose picture is kept in a file. Started shows
 * the saved drawing, or a blank one, and waits. A press turns frame updates on, DrawToFinger then
 * joins each new finger position to the last, and the release draws the rest, saves and turns
 * updates off. Tools come in through PaintWithItem and have a last point of their own, so their
 * strokes do not mix with the finger's. The marker's loop follows the finger's strokes only.
 */
#include "game/puzzles/painting/SmartboardDrawingController.h"

#include "engine/reflection/Fields.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/puzzles/painting/Drawing.h"
#include "game/puzzles/painting/DrawingFiles.h"
#include "game/sound/SoundManager.h"

using engine::PointerEvent;
using SoundSystem::SoundManager;

namespace VidorudIvode {

namespace {

constexpr float kLoopFadeIn = 0.5f;
constexpr float kLoopFadeOut = 1;

} // namespace

void SmartboardDrawingController::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("drawing", drawing);
    f("clickPointerEvents", clickPointerEvents);
    f("polygonCollider", polygonCollider);
    f("cover", cover);
    f("textureWidth", textureWidth);
    f("textureHeight", textureHeight);
    f("pixelsPerUnit", pixelsPerUnit);
    f("drawSize", drawSize);
    f("OnColorChangeActions", OnColorChangeActions);
    f("OnDraw", OnDraw);
    f.Shown("currColor", currColor);
}

void SmartboardDrawingController::Validate()
{
    AutoSerializerItems::Require(selfItem, *this, "selfItem");
    AutoSerializerItems::Require(drawing, *this, "drawing");
}

void SmartboardDrawingController::Started()
{
    SetFrames(false);
    clickPointerEvents->OnPointerDownActions.Add(this, &SmartboardDrawingController::OnPointerDown);
    clickPointerEvents->OnDragActions.Add(this, [](const PointerEvent&) {}); // else it would scroll the room
    clickPointerEvents->OnPointerUpActions.Add(this, &SmartboardDrawingController::OnPointerUp);

    drawing->FileName = Drawing::FileNameOfKind(*selfItem);
    auto saved = DrawingFiles::Read(drawing->FileName);
    // A missing and a damaged file both end in a blank image. With the default fields it is 512 by
    // 256 pixels, which at 100 pixels per unit is 5.12 by 2.56 units.
    drawing->Show(saved ? std::move(*saved) : engine::Image(textureWidth, textureHeight), pixelsPerUnit);
}

void SmartboardDrawingController::ChangeDrawingColor(engine::Color color)
{
    currColor = color;
    OnColorChangeActions(color);
}

void SmartboardDrawingController::PaintShapeMoving(Vec2 from, Vec2 to, float radius, engine::Color color)
{
    for (const Vec2 point : Drawing::StrokePoints(from, to))
        drawing->StampCircle(point, radius, color);
}

// Tools

void SmartboardDrawingController::PaintWithItem(Vec2 center, float radius, engine::Color color)
{
    PaintShapeMoving(lastItemCenter.value_or(center), center, radius, color);
    lastItemCenter = center;
}

void SmartboardDrawingController::ResetItemPaintState()
{
    // With no last point, the next PaintWithItem starts and ends at its own centre, so no line
    // joins two strokes.
    lastItemCenter.reset();
    drawing->Save();
}

// The finger

void SmartboardDrawingController::OnPointerDown(const PointerEvent& event)
{
    if (std::exchange(isDrawing, true))
        return;
    inputHandler.SetTouchId(event);
    lastShapeCenter = inputHandler.GetWorldPos();
    drawing->StampCircle(lastShapeCenter, drawSize, currColor);
    SetFrames(true);
}

/// Draws from the press on, without waiting for a drag: the first strokes may be small.
void SmartboardDrawingController::DrawToFinger()
{
    const Vec2 point = inputHandler.GetWorldPos();
    // The last point moves on even outside the area, so a finger that comes back in draws from its
    // last position outside, not from where it went out.
    const Vec2 from = std::exchange(lastShapeCenter, point);
    if (point == from)
        return;
    if (!polygonCollider->Contains(point))
        return StopDrawingLoop();
    StartDrawingLoop();
    PaintShapeMoving(from, point, drawSize, currColor);
    OnDraw();
}

void SmartboardDrawingController::OnPointerUp(const PointerEvent& event)
{
    if (!isDrawing || !inputHandler.HasSameId(event))
        return;
    // Covers the way since the last frame. It must come before Save, to get into the file, and
    // before StopDrawingLoop, as it may start the loop.
    DrawToFinger();
    isDrawing = false;
    SetFrames(false);
    drawing->Save();
    StopDrawingLoop();
}

// The marker's sound

void SmartboardDrawingController::StartDrawingLoop()
{
    SoundManager* sounds = SoundManager::Instance();
    if (!sounds || std::exchange(isLoopWanted, true))
        return;
    if (audioSource && audioSource->IsAudioPlaying()) {
        audioSource->FadeVolumeDuration(1, kLoopFadeIn); // cancels the fade-out
        return;
    }
    audioSource = sounds->PlaySoundSpatial(SoundSystem::AudioClipName::SFX_MarkerLoop, GetTransform().Position().XY());
    audioSource->SetLoop(true);
}

void SmartboardDrawingController::StopDrawingLoop()
{
    if (!std::exchange(isLoopWanted, false) || !audioSource)
        return;
    // The handle is kept during the one-second fade, so that a stroke begun meanwhile can turn the
    // same sound up again. The callback holds the loop itself and checks self, since the board may
    // be gone by then.
    audioSource->FadeVolumeDuration(0, kLoopFadeOut, [self = engine::Ref(this), loop = audioSource] {
        loop->ClearAudioSource();
        if (self)
            self->audioSource = nullptr;
    });
}

} // namespace VidorudIvode
