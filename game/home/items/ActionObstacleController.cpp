/*
 * Grows a box collider upwards by changing its size and offset together, and remembers the values
 * from before the first raise for the way back.
 */
#include "game/home/items/ActionObstacleController.h"

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "game/items/colliders/ObstacleColliders.h"

using engine::Vec2;

namespace VidorudIvode::HomeCustomization {

void ActionObstacleController::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("obstacleCollider", obstacleCollider.box);
    f("homeItemObstacleCollider", homeItemObstacleCollider.box);
}

void ActionObstacleController::ResetObstacleCollider()
{
    obstacleCollider.Reset();
    homeItemObstacleCollider.Reset();
}

void ActionObstacleController::Obstacle::Raise(float amount)
{
    engine::BoxCollider& collider = box->GetBoxCollider();
    // Later raises must not overwrite this, or Reset would return to a box that is already raised.
    if (!initial)
        initial = {collider.Size(), collider.Offset()};
    collider.SetSize(collider.Size() + Vec2{0, amount});
    // Half the amount keeps the bottom edge in place: height 2 at offset 1 spans 0 to 2, and
    // raised by 4 it has height 6 at offset 3, spanning 0 to 6.
    collider.SetOffset(collider.Offset() + Vec2{0, amount / 2});
}

void ActionObstacleController::Obstacle::Reset()
{
    if (!initial)
        return;
    box->GetBoxCollider().SetSize(initial->size);
    box->GetBoxCollider().SetOffset(initial->offset);
    // Lets the next raise record the box afresh.
    initial.reset();
}

} // namespace VidorudIvode::HomeCustomization
