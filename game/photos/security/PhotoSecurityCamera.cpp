/*
 * Photographs a scene through its security cameras when the scene is left. The controller's
 * validation first brings its camera list into line with the scene. On exit it walks that list and
 * hands each usable camera, the shared photo settings and the file names of the camera's kind to
 * PhotoManager.
 */
#include "game/photos/security/PhotoSecurityCamera.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/photos/CapturePhotoSettingsSO.h"
#include "game/photos/PhotoManager.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode {

void PhotoSecurityCamera::Fields(engine::FieldVisitor& f)
{
    f("captureCamera", captureCamera);
    f("pictureFileInfo", pictureFileInfo);
}

void PhotoSecurityCamera::Validate()
{
    if (!pictureFileInfo)
        engine::LogError("PhotoSecurityCamera has no pictureFileInfo set");
}

void PhotoSecurityCameraController::Fields(engine::FieldVisitor& f)
{
    f("photoSettingsSO", photoSettingsSO);
    f("photoSecurityCameras", photoSecurityCameras);
}

void PhotoSecurityCameraController::Validate()
{
    // A template keeps its list as it is, since the search below would fill it with a scene's
    // cameras.
    if (GetObject().IsTemplate())
        return;
    std::vector<Ref<PhotoSecurityCamera>> found;
    for (const engine::Object* root : GetScene().Roots())
        for (PhotoSecurityCamera* camera : root->GetAllInChildren<PhotoSecurityCamera>(true))
            found.emplace_back(camera);
    const bool hasEmptySlot = std::ranges::any_of(photoSecurityCameras, [](const auto& camera) { return !camera; });
    // A full list of the right length keeps its order. With three cameras in the scene, two slots
    // or one empty slot cause the whole list to be replaced.
    if (hasEmptySlot || found.size() != photoSecurityCameras.size())
        photoSecurityCameras = std::move(found);
}

void PhotoSecurityCameraController::OnSceneExitAction()
{
    // An empty slot or a camera without a kind is skipped, and the others still take their photos.
    for (const Ref<PhotoSecurityCamera>& camera : photoSecurityCameras)
        if (const PhotoFileInfoSO* kind = camera ? camera->PhotoFileInfo() : nullptr)
            PhotoManager::CreatePhotoFile(*camera->CaptureCamera(), *photoSettingsSO, kind->FileName,
                                          kind->SubDirectoryName);
}

} // namespace VidorudIvode
