#include "game/people/body/TransformDataSavableComponent.h"

#include "engine/reflection/Records.h"
#include "game/core/TransformExtensions.h"

namespace VidorudIvode {

namespace {

struct TransformData {
    explicit TransformData(const engine::Transform& of) : localPosition(of.LocalPosition()), rotation(of.LocalAngles())
    {
    }
    void Fields(engine::FieldVisitor& f)
    {
        f("localPosition", localPosition);
        f("rotation", rotation);
    }

    engine::Vec3 localPosition;
    engine::Vec3 rotation;
};

} // namespace

void TransformDataSavableComponent::LoadComponentDataFromJSON(const std::string& json)
{
    if (TransformData data(GetTransform()); engine::FromJson(json, data))
        TransformExtensions::SetLocalPositionAndRotationExtension(GetTransform(), data.localPosition, data.rotation);
}

std::string TransformDataSavableComponent::GetComponentDataJSON() const
{
    return engine::ToJson(TransformData(GetTransform()));
}

} // namespace VidorudIvode
