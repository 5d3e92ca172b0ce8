/*
 * Reads the object's pose relative to its parent into a record and writes such a record back;
 * scale is not part of it.
 */
#include "game/people/body/TransformDataSavableComponent.h"

#include "game/core/TransformExtensions.h"

namespace VidorudIvode {

void TransformDataSavableComponent::Restore(const TransformData& record)
{
    TransformExtensions::SetLocalPositionAndRotationExtension(GetTransform(), record.localPosition, record.rotation);
}

TransformData TransformDataSavableComponent::State() const
{
    return {GetTransform().LocalPosition(), GetTransform().LocalAngles()};
}

} // namespace VidorudIvode
