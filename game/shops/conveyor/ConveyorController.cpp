/*
 * Moves a set of objects and the belt's lines by the same step on each frame, in a single routine
 * at a time. Both public moves are reduced to a distance for Travel and differ in how the last
 * step is treated.
 */
#include "game/shops/conveyor/ConveyorController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Routine.h"
#include "engine/time/Time.h"
#include "game/core/TransformExtensions.h"
#include "game/shops/conveyor/BeltLines.h"
#include "game/shops/conveyor/ConveyorLinesController.h"

#include <algorithm>
#include <utility>

namespace VidorudIvode {

void ConveyorController::Fields(engine::FieldVisitor& f)
{
    f("speed", speed);
    f("conveyorLines", conveyorLines);
}

float ConveyorController::MoveDistance(ConveyorDirection dir, float dist, Objects itemsToMove, Callback onFinish)
{
    StartMove(Travel(dir, dist, LastStep::Shortened, std::move(itemsToMove), onFinish));
    return dist / speed;
}

void ConveyorController::Move(ConveyorDirection dir, float duration, Objects itemsToMove, Callback onFinish)
{
    StartMove(Travel(dir, duration * speed, LastStep::Full, std::move(itemsToMove), onFinish));
}

void ConveyorController::StartMove(engine::Routine move)
{
    StopRoutine(moveCoroutine);
    if (const engine::RoutineId id = StartRoutine(std::move(move))) // else its callback may have started the next
        moveCoroutine = id;
}

// The list and the callback are taken by value because the routine outlives the call that starts
// it.
engine::Routine ConveyorController::Travel(ConveyorDirection dir, float dist, LastStep lastStep, Objects objects,
                                           Callback onFinish)
{
    for (float remaining = dist; remaining > 0;) {
        float step = speed * engine::Time::Delta();
        // At speed 5 and 0.02 seconds a frame, a step is 0.1. A distance of 0.25 then ends at 0.25
        // if shortened, or at 0.3 with full steps.
        if (lastStep == LastStep::Shortened)
            step = std::min(step, remaining);
        remaining -= step;

        const engine::Vec3 delta{SignOf(dir) * step, 0};
        if (conveyorLines)
            conveyorLines->MoveLines(delta, dir);
        for (const engine::Ref<engine::Object>& object : objects)
            if (object)
                TransformExtensions::SetLocalPosition(object->GetTransform(),
                                                      object->GetTransform().LocalPosition() + delta);
        co_await engine::NextFrame();
    }
    // Cleared before the callback, which may start the next move: that move must not stop this
    // routine, and its id must not be overwritten afterwards.
    moveCoroutine = 0;
    onFinish();
}

} // namespace VidorudIvode
