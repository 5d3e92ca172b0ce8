/*
 * Sets one clip, picked at random from a configured list, when the component starts; with no
 * animation controller or an empty list the pose is left as it is.
 */
#include "game/mannequins/MannequinPoseController.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"

namespace VidorudIvode {

void MannequinPoseController::Fields(engine::FieldVisitor& f)
{
    f("animController", animController);
    f("clickAnimations", clickAnimations);
}

void MannequinPoseController::Started()
{
    if (animController && !clickAnimations.empty())
        animController->SetAnimation(engine::Random::Pick(clickAnimations), 0);
}

} // namespace VidorudIvode
