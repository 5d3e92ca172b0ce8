/*
 * Lays out the lines between two markers and passes each movement on to BeltLines, whether it
 * comes from Update or from a caller of MoveLines.
 */
#include "game/shops/conveyor/ConveyorLinesController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Time.h"
#include "game/shops/conveyor/BeltLines.h"

namespace VidorudIvode {

void ConveyorLinesController::Fields(engine::FieldVisitor& f)
{
    f("autoMove", autoMove);
    f("speed", speed);
    f("moveDir", moveDir);
    f("linesSpacing", linesSpacing);
    f("leftPos", leftPos);
    f("rightPos", rightPos);
    f("container", container);
    f("conveyorLinePrefab", conveyorLinePrefab);
}

void ConveyorLinesController::Created()
{
    const engine::Vec3 left = leftPos->GetTransform().Position();
    const float rightX = rightPos->GetTransform().Position().x;
    const float endX = conveyorLines.Spawn(*conveyorLinePrefab, left, rightX, linesSpacing, container.Get());
    // The range becomes a whole number of spacings. With lines at 0 to 1.5, spacing 0.5 and an end
    // left at 1.8, a line at 1.85 would wrap to -0.15, outside the belt.
    rightPos->GetTransform().SetPosition(left.WithX(endX));
    SetFrames(autoMove);
}

void ConveyorLinesController::Update() { MoveLines({SignOf(moveDir) * speed * engine::Time::Delta(), 0}, moveDir); }

void ConveyorLinesController::MoveLines(engine::Vec3 moveDelta, ConveyorDirection dir)
{
    // The delta must point along `dir`, which Update also uses from then on.
    moveDir = dir;
    conveyorLines.Shift(moveDelta, dir, leftPos->GetTransform().Position().x, rightPos->GetTransform().Position().x);
}

} // namespace VidorudIvode
