/*
 * Binds its own click event on creation; each click steps an index round the pose list and plays
 * that entry on track 0.
 */
#include "game/people/creation/CustomizationAnimationsController.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"
#include "game/widgets/buttons/Clickable2D.h"

namespace VidorudIvode {

void CustomizationAnimationsController::Fields(engine::FieldVisitor& f)
{
    Clickable2D::Fields(f);
    f("skeAnim", skeAnim);
    f("poseAnimations", poseAnimations);
    f("animationIndex", animationIndex);
}

void CustomizationAnimationsController::Created()
{
    OnClick.Add(this, &CustomizationAnimationsController::PlayNextPose);
}

void CustomizationAnimationsController::PlayNextPose()
{
    if (poseAnimations.empty())
        return;
    // Steps before playing: with three poses and index 0, clicks give 1, 2, 0. The modulo needs a
    // non-empty list.
    animationIndex = (animationIndex + 1) % static_cast<int>(poseAnimations.size());
    skeAnim->GetTracks().Play(0, poseAnimations[static_cast<size_t>(animationIndex)], true);
}

} // namespace VidorudIvode
