/*
 * Starts clips through an AnimationsController, either at once on creation or after a random
 * delay. Validate looks for a controller on the component's own object if none is set; without
 * one, nothing is played.
 */
#include "game/animation/AnimationStarters.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/animation/AnimationsController.h"

#include <algorithm>

namespace VidorudIvode {

void AnimationsControllerSetAnimation::Fields(engine::FieldVisitor& f)
{
    f("animControl", animControl);
    f("anim", anim);
    f("randomizeStartTime", randomizeStartTime);
    f("loop", loop);
    f("trackIndex", trackIndex);
}

void AnimationsControllerSetAnimation::Validate()
{
    if (!animControl)
        animControl = Get<AnimationsController>();
}

void AnimationsControllerSetAnimation::Created()
{
    if (animControl)
        animControl->SetAnimation(anim, trackIndex).RandomizeStartTime(randomizeStartTime).SetLoop(loop);
}

void SpineAnimationPlayWithRandomDelay::Fields(engine::FieldVisitor& f)
{
    f("timeBounds", timeBounds);
    f("randomAnimations", randomAnimations);
    f("animController", animController);
}

void SpineAnimationPlayWithRandomDelay::Validate()
{
    // The distribution in Started needs min <= max: bounds of 3 and 1 become 3 and 3.
    timeBounds.y = std::max(timeBounds.x, timeBounds.y);
    if (!animController)
        animController = Get<AnimationsController>();
}

void SpineAnimationPlayWithRandomDelay::Started()
{
    if (randomAnimations.empty())
        return;
    // Seeding by the object's index gives each object its own clip and delay.
    individualRandom.seed(Life().index);
    individualRandom.discard(1); // the first number hardly differs between neighbours
    const std::string& name = randomAnimations[individualRandom() % randomAnimations.size()];
    const float delay = std::uniform_real_distribution(timeBounds.x, timeBounds.y)(individualRandom);
    // The name is captured by value because the call runs after Started has returned.
    engine::Tween::Call(*this, delay, [this, name] {
        if (animController)
            animController->SetAnimation(name, 0).SetLoop(true);
    });
}

} // namespace VidorudIvode
