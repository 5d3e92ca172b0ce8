/*
 * Moves one visual at a time from point to point, in a cycle kept going by tween callbacks:
 * DelayNextPos advances the index and waits, GoToNextPos moves, and the end of the move calls
 * DelayNextPos again. When the index wraps to 0, MoveCarToStart picks a visual and a speed anew.
 */
#include "game/locations/school/StadiumCarController.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Tween.h"
#include "game/core/TransformExtensions.h"

using engine::Random;
using engine::Tween;

namespace VidorudIvode {

void StadiumCarController::Fields(engine::FieldVisitor& f)
{
    f("selfVisuals", selfVisuals);
    f("positions", positions);
    f("speedExtremum", speedExtremum);
    f("delayExtremum", delayExtremum);
    f.Shown("currentVisual", currentVisual);
}

void StadiumCarController::Started()
{
    // With a single point the index would wrap to 0 each time, and MoveCarToStart and DelayNextPos
    // would call each other without end.
    if (positions.size() < 2 || selfVisuals.empty())
        return;
    // The first round may be a short one: of 4 points, a start at 2 drives to 3 and then begins
    // again at 0.
    currentPathIndex = static_cast<size_t>(Random::Whole(0, static_cast<int>(positions.size())));
    MoveCarToStart();
}

engine::Vec3 StadiumCarController::CurrentPoint() const
{
    return positions[currentPathIndex]->GetTransform().Position();
}

void StadiumCarController::MoveCarToStart()
{
    currentVisual = Random::Pick(selfVisuals);
    currentSpeed = Random::Number(speedExtremum.x, speedExtremum.y);
    TransformExtensions::SetPosition(currentVisual->GetTransform(), CurrentPoint());
    DelayNextPos();
}

void StadiumCarController::DelayNextPos()
{
    currentPathIndex = (currentPathIndex + 1) % positions.size();
    if (currentPathIndex == 0)
        return MoveCarToStart();
    Tween::Call(*this, Random::Number(delayExtremum.x, delayExtremum.y), [this] { GoToNextPos(); });
}

void StadiumCarController::GoToNextPos()
{
    // Keeps the speed even over legs of different length: 10 units at 4 a second take 2.5 seconds.
    const float seconds = Distance(currentVisual->GetTransform().Position(), CurrentPoint()) / currentSpeed;
    Tween::Move(*currentVisual, CurrentPoint(), seconds).OnComplete(this, &StadiumCarController::DelayNextPos);
}

} // namespace VidorudIvode
