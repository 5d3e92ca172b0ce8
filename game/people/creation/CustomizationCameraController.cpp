#include "game/people/creation/CustomizationCameraController.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Object.h"
#include "engine/time/Tween.h"
#include "game/core/names/AvatarEnums.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/outfits/AttachmentsHandler.h"

#include <algorithm>

using engine::Tween;

namespace VidorudIvode {

void CustomizationCameraController::CameraData::Fields(engine::FieldVisitor& f)
{
    f("orthographicSize", orthographicSize);
    f("position", position);
    f("ageCategory", ageCategory);
}

void CustomizationCameraController::Fields(engine::FieldVisitor& f)
{
    f("cameraData", cameraData);
    f("cam", cam);
    f("particle", particle);
    f("transformsToAlign", transformsToAlign);
}

void CustomizationCameraController::Started()
{
    AvatarHeightController& height = *AvatarHeightController::Instance();
    height.OnAttachmentHandlerSwap.Add(this, &CustomizationCameraController::Zoom);
    Zoom(height.GetAttachmentsHandler(), height.CurrentAgeCategory());
    CenterAvatar();
    engine::Screen::OnResized().Add(this, [this](engine::Vec2) { CenterAvatar(); });
}

void CustomizationCameraController::Zoom(AttachmentsHandler&, AvatarAgeCategory age)
{
    constexpr float TWEEN_DURATION = 0.3f;
    const auto setup =
        std::ranges::find_if(cameraData, [&](const CameraData& data) { return Share(data.ageCategory, age); });
    if (setup == cameraData.end())
        return;
    for (const int id : tweenIds)
        Tween::Cancel(id);
    tweenIds = {Tween::Move(*cam, setup->position, TWEEN_DURATION),
                Tween::Value(*cam, cam->Size(), setup->orthographicSize, TWEEN_DURATION,
                             [camera = cam](float size) { camera->SetSize(size); })};
}

void CustomizationCameraController::CenterAvatar()
{
    const float x = cam->ViewportToWorld({0.25f, 0}).x;
    for (const engine::Ref<engine::Object>& object : transformsToAlign)
        object->GetTransform().SetPosition({x, object->GetTransform().Position().y, 0});
    particle->GetTransform().SetPosition({x, particle->GetTransform().Position().y, -2});
}

} // namespace VidorudIvode
