/*
 * Turns an object to the local angles of the current state and can fit a collider to it. Changes
 * caused by the player are tweened and others are set at once; OnRotateFinish reports the end of
 * both kinds. RotateObject can also be called directly, which turns the object without changing
 * the state.
 */
#include "game/items/clicks/ClickActionRotateStateChanger.h"

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/items/colliders/BoundsCollider.h"

#include <cmath>

using engine::Tween;

namespace VidorudIvode {

void ClickActionRotateStateChanger::ChangeInfo::Fields(engine::FieldVisitor& f)
{
    f("rotation", rotation);
    f("changeCollider", changeCollider);
    f("colliderOffset", colliderOffset);
    f("colliderSize", colliderSize);
}

void ClickActionRotateStateChanger::Fields(engine::FieldVisitor& f)
{
    ClickActionStateChanger::Fields(f);
    f("objectToRotate", objectToRotate);
    f("objectStates", objectStates);
    f("boundsCollider", boundsCollider);
    f("rotationDuration", rotationDuration);
    f("OnRotateFinish", OnRotateFinish);
}

void ClickActionRotateStateChanger::ExecuteStateChangeActions(bool playerClicked)
{
    ClickActionStateChanger::ExecuteStateChangeActions(playerClicked);
    const ChangeInfo* state = EntryOfState(objectStates);
    if (!state)
        return;
    // The collider takes its new box at once, before an animated turn has finished.
    if (state->changeCollider && boundsCollider) {
        boundsCollider->GetBoxCollider().SetSize(state->colliderSize);
        boundsCollider->GetBoxCollider().SetOffset(state->colliderOffset);
    }
    RotateObject(state->rotation, playerClicked, rotationDuration);
}

void ClickActionRotateStateChanger::RotateObject(engine::Vec3 rotation, bool playerClicked, float duration)
{
    if (!objectToRotate)
        return;
    // Needed on both paths: a turn still running would go on overwriting angles that were set
    // instantly, or compete with the new tween.
    Tween::Cancel(animationTweenId);
    if (!playerClicked) {
        objectToRotate->GetTransform().SetLocalAngles(rotation);
        return OnRotateFinish(false);
    }
    engine::Transform& transform = objectToRotate->GetTransform();
    // Only z decides. From 0, a z of 720 is interpolated as plain numbers and makes two full
    // turns, while 90 or exactly 360 goes to Tween::Rotate.
    const bool spins = std::abs(rotation.z) > 360; // otherwise it takes the shortest way
    Tween turn = spins ? Tween::Value(*objectToRotate, transform.LocalAngles(), rotation, duration,
                                      [&transform](engine::Vec3 angles) { transform.SetLocalAngles(angles); })
                       : Tween::Rotate(*objectToRotate, rotation, duration);
    // The tween runs on objectToRotate, which may outlive this component, so the callback checks
    // for itself that the component still exists.
    animationTweenId = turn.OnComplete([self = engine::Ref(this)] {
        if (self)
            self->OnRotateFinish(true);
    });
}

} // namespace VidorudIvode
