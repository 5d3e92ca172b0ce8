/*
 * Checks each frame which way the item faces and flips the sign of the emitter shape's x scale to
 * match.
 */
#include "game/items/looks/MatchParticlesDirection.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"

#include <cmath>

namespace VidorudIvode {

void MatchParticlesDirection::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("invertDirection", invertDirection);
    f("particleSystem", particleSystem);
}

void MatchParticlesDirection::Validate()
{
    if (!selfItem)
        selfItem = GetInParents<ItemBase>();
    if (!particleSystem)
        particleSystem = Get<engine::ParticleSystem>();
}

void MatchParticlesDirection::Update()
{
    if (!selfItem || !particleSystem)
        return;
    const engine::Vec3 shape = particleSystem->Shape().scale;
    const bool isTurned = (selfItem->GetTransform().LocalScale().x <= 0) != invertDirection;
    // Only the sign changes, the width stays: a shape of 2 becomes -2 when the item's x scale is
    // -1, or stays 2 if invertDirection is set.
    if ((shape.x <= 0) != isTurned)
        particleSystem->SetShapeScale(shape.WithX(isTurned ? -std::abs(shape.x) : std::abs(shape.x)));
}

} // namespace VidorudIvode
