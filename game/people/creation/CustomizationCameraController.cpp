/*
 * Fits the camera to the age and window shape, and keeps the avatar and its effect lined up with
 * it. Start, an age swap and a window resize all lead to Zoom, which picks a setup and starts two
 * tweens. The size tween calls CenterAvatar at every step, so the objects follow while the view
 * changes.
 */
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

namespace {
constexpr float kNarrowest = 0.62f; // the width-to-height ratio at which an avatar fits beside the wardrobe
constexpr float kFarthest = 1.11f;  // shows all of the wall and the floor
} // namespace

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
    // Needed as well as Zoom, which returns without a tween when no setup matches the age.
    CenterAvatar();
    engine::Screen::OnResized().Add(this, [this](engine::Vec2) {
        AvatarHeightController& shown = *AvatarHeightController::Instance();
        Zoom(shown.GetAttachmentsHandler(), shown.CurrentAgeCategory());
    });
}

void CustomizationCameraController::Zoom(AttachmentsHandler&, AvatarAgeCategory age)
{
    constexpr float TWEEN_DURATION = 0.3f;
    const auto setup =
        std::ranges::find_if(cameraData, [&](const CameraData& data) { return Share(data.ageCategory, age); });
    if (setup == cameraData.end())
        return;
    // A ratio of 0.62 or more gives 1, so the size stays as set up. At 0.59 it grows by about
    // 1.05; at 0.5 the result would be 1.24 and is held at 1.11.
    const float stepsBack = std::clamp(kNarrowest / cam->Aspect(), 1.0f, kFarthest);
    // A swap or resize can come within the 0.3 seconds of the last one. Without this, old and new
    // tweens would both drive the camera.
    for (const int id : tweenIds)
        Tween::Cancel(id);
    tweenIds = {
        Tween::Move(*cam, setup->position, TWEEN_DURATION),
        Tween::Value(*this, cam->Size(), setup->orthographicSize * stepsBack, TWEEN_DURATION, [this](float size) {
            // The size goes first, because the world position of a viewport point depends on it.
            cam->SetSize(size);
            CenterAvatar();
        })};
}

void CustomizationCameraController::CenterAvatar()
{
    const float x = cam->ViewportToWorld({0.25f, 0}).x;
    for (const engine::Ref<engine::Object>& object : transformsToAlign)
        object->GetTransform().SetPosition({x, object->GetTransform().Position().y, 0});
    // Only x follows the camera: each object keeps its own height, while depth is fixed at 0 for
    // the objects and -2 for the effect.
    particle->GetTransform().SetPosition({x, particle->GetTransform().Position().y, -2});
}

} // namespace VidorudIvode
