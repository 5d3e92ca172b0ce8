/*
 * Three small motions for map scenery, each measured from a pose stored in Started, so Started has
 * to run before the per-frame methods. The cloud splits its axes: a tween drives x while Update
 * writes y. The floating sprite rebuilds its whole local position from two sine waves, and the
 * parallax object derives its offset from how far another object has moved since the start.
 */
#include "game/map/MapEffects.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "game/core/TransformExtensions.h"

#include <cmath>

using engine::Tween;
using engine::Vec3;

namespace VidorudIvode {

void CloudMoveEffect::Fields(engine::FieldVisitor& f)
{
    f("moveSpeed", moveSpeed);
    f("sineAmplitude", sineAmplitude);
    f("sineFrequency", sineFrequency);
    f("xDistance", xDistance);
}

void CloudMoveEffect::Started()
{
    startPosition = GetTransform().Position();
    rightBoundPosition = startPosition + Vec3(xDistance, 0);
    // Dividing the distance by the speed keeps the pace constant: 2 units at 0.2 per second take
    // 10 seconds one way.
    Tween::Value(*this, startPosition.x, rightBoundPosition.x, Distance(startPosition, rightBoundPosition) / moveSpeed,
                 [this](float x) { TransformExtensions::SetLocalPositionX(GetTransform(), x); })
        .PingPong()
        .Loops(0);
}

void CloudMoveEffect::Update()
{
    const auto bob = static_cast<float>(std::sin(engine::Time::Now() * sineFrequency)) * sineAmplitude;
    // Only y is replaced, measured from the stored start, so the tween's x survives and the
    // bobbing can't accumulate.
    TransformExtensions::SetPosition(GetTransform(), GetTransform().Position().WithY(startPosition.y + bob));
}

void SpriteFloatEffect::Fields(engine::FieldVisitor& f)
{
    f("floatSpeed", floatSpeed);
    f("horizontalAmplitude", horizontalAmplitude);
    f("verticalAmplitude", verticalAmplitude);
    f("randomness", randomness);
}

void SpriteFloatEffect::Started()
{
    initialLocalPos = GetTransform().LocalPosition();
    // Random phases keep several sprites with equal settings from moving in step.
    horizontalOffset = engine::Random::Number(0, 2 * engine::kPi);
    verticalOffset = engine::Random::Number(0, 2 * engine::kPi);
}

void SpriteFloatEffect::Update()
{
    const double now = engine::Time::Now();
    const auto wave = [&](float speed, float offset) { return static_cast<float>(std::sin(now * speed + offset)); };
    TransformExtensions::SetLocalPosition(
        GetTransform(), initialLocalPos + Vec3(horizontalAmplitude * wave(floatSpeed, horizontalOffset),
                                               verticalAmplitude * wave(floatSpeed + randomness, verticalOffset)));
}

void ParallaxObjectController::Fields(engine::FieldVisitor& f)
{
    f("movableParent", movableParent);
    f("parallaxFactor", parallaxFactor);
    f("isChildOfMovableParent", isChildOfMovableParent);
}

void ParallaxObjectController::Started()
{
    initialParentPos = movableParent->GetTransform().Position();
    initialLocalPos = GetTransform().LocalPosition();
    initialWorldPos = GetTransform().Position();
}

void ParallaxObjectController::LateUpdate()
{
    // Uses the total movement, not a per-frame step, so no error builds up: a parent 4 units away
    // from its start with a factor of 0.5 gives an offset of 2.
    const Vec3 offset = (movableParent->GetTransform().Position() - initialParentPos) * parallaxFactor;
    if (isChildOfMovableParent)
        GetTransform().SetLocalPosition(initialLocalPos + offset);
    else
        GetTransform().SetPosition(initialWorldPos + offset);
}

} // namespace VidorudIvode
