/*
 * Works the smartboard's colour buttons and its eraser. A button that is switched on sends its
 * colour to the board, and the board's colour event switches off the buttons of other colours. The
 * eraser looks for an uncovered board under its collider at each step of work, and wipes from its
 * last point to the present one. lastCanvas marks the board of the running stroke, so that a
 * change of board breaks the stroke.
 */
#include "game/puzzles/painting/SmartboardTools.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/Switches.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/puzzles/painting/SmartboardDrawingController.h"

namespace VidorudIvode {

void DrawingColorButtonController::Fields(engine::FieldVisitor& f)
{
    f("drawingController", drawingController);
    f("stateChanger", stateChanger);
    f("changeToColor", changeToColor);
    f("lightOnGO", lightOnGO);
}

void DrawingColorButtonController::Started()
{
    drawingController->OnColorChangeActions.Add(this, &DrawingColorButtonController::OnColorChanged);
    stateChanger->OnClickStateChanged.Add(this, &DrawingColorButtonController::OnStateChanged);
    OnStateChanged(stateChanger->CurrentState(), false);
}

void DrawingColorButtonController::OnStateChanged(int state, bool)
{
    // Switching off sends no colour, so the buttons that a new choice turns off cannot override
    // it, and the board keeps its last colour.
    if (state != 0)
        drawingController->ChangeDrawingColor(changeToColor);
    SetShown(lightOnGO, state != 0);
}

void DrawingColorButtonController::OnColorChanged(engine::Color color)
{
    if (color != changeToColor)
        stateChanger->SetClickState(0, false);
}

void SmartboardEraserItemController::Fields(engine::FieldVisitor& f)
{
    DraggedTool::Fields(f);
    f("eraseCollider", eraseCollider);
}

void SmartboardEraserItemController::Created()
{
    DraggedTool::Created();
    // Measured once, at creation: a radius of 0.5 at a world scale of 2 wipes with a radius of 1.
    if (eraseCollider)
        drawSize = eraseCollider->Radius() * eraseCollider->GetTransform().WorldScale().x;
}

SmartboardDrawingController* SmartboardEraserItemController::FindBoard() const
{
    // The first board touched decides: if it is covered, no other is tried.
    if (eraseCollider)
        for (const engine::Collider* touched : Touched(*eraseCollider))
            if (auto* board = touched->GetInParents<SmartboardDrawingController>())
                return board->IsCovered(eraseCollider->Bounds()) ? nullptr : board;
    return nullptr;
}

void SmartboardEraserItemController::Work()
{
    SmartboardDrawingController* board = FindBoard();
    if (lastCanvas != board) {
        if (lastCanvas)
            lastCanvas->ResetItemPaintState();
        // Drops a point that an earlier stroke may have left on this board, or the first wipe
        // would draw a line from there.
        if (board)
            board->ResetItemPaintState();
        lastCanvas = board;
    }
    if (!board)
        return eraseLoop.Stop();
    KeepRoomStill();
    board->PaintWithItem(eraseCollider->Bounds().Center(), drawSize, engine::kClear);
    eraseLoop.Start(ERASE_AUDIO_CLIP, *this);
}

void SmartboardEraserItemController::Lift()
{
    lastCanvas = nullptr; // or the next pick-up would wipe a line from where this drag ended
    eraseLoop.Stop();
}

} // namespace VidorudIvode
