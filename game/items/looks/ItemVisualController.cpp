/*
 * Runs one move tween and one rotation tween, cancelling the previous tween of the same kind first
 * so that two don't fight over one value.
 */
#include "game/items/looks/ItemVisualController.h"

#include "engine/time/Tween.h"

using engine::Tween;

namespace VidorudIvode {

void ItemVisualController::SetLocalPosition(engine::Vec2 position, float seconds)
{
    Tween::Cancel(posTweenId);
    posTweenId = Tween::MoveLocal(*this, position, seconds);
}

void ItemVisualController::SetLocalRotation(engine::Vec3 angles, float seconds)
{
    Tween::Cancel(rotTweenId);
    rotTweenId = Tween::Rotate(*this, angles, seconds);
}

} // namespace VidorudIvode
