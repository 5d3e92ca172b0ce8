/*
 * Shifts a photo camera so that its view stays inside the room, with x limited by the floor area
 * and y by the scroll bounds. CameraInSceneBounds makes the shift for one scope and restores the
 * local position at its end, so the camera must outlive it.
 */
#include "game/photos/CameraExtension.h"

#include "game/core/TransformExtensions.h"
#include "game/items/drag/ScrollController.h"
#include "game/photos/CapturePhotoSettingsSO.h"
#include "game/placement/floor/AreaBoundsManager.h"

#include <algorithm>

using engine::Camera;

namespace VidorudIvode {

namespace {

// With limits 0 and 20 and a half size of 4, a center of 18 becomes 16 and one of 1 becomes 4. A
// half size of 12 does not fit and gives 12, because the low limit is applied last.
float KeepBetween(float center, float halfSize, float low, float high)
{
    return std::max(std::min(center, high - halfSize), low + halfSize);
}

} // namespace

void CameraExtension::MovePhotoCameraToSceneBounds(Camera& camera, const CapturePhotoSettingsSO& settings)
{
    // Size is half the height of the view, so a size of 5 at 1600 by 1200 pixels gives a half
    // width of about 6.67.
    const float x = GetAdjustedCameraXPos(camera, camera.Size() * settings.Aspect());
    const float y = GetAdjustedCameraYPos(camera, camera.Size());
    TransformExtensions::SetPosition(camera.GetTransform(), {x, y, camera.GetTransform().Position().z});
}

float CameraExtension::GetAdjustedCameraXPos(const Camera& camera, float halfWidth)
{
    const float x = camera.GetTransform().Position().x;
    AreaBoundsManager* area = AreaBoundsManager::Instance();
    return area ? KeepBetween(x, halfWidth, area->AreaBounds().x, area->AreaBounds().y) : x;
}

float CameraExtension::GetAdjustedCameraYPos(const Camera& camera, float halfHeight)
{
    const float y = camera.GetTransform().Position().y;
    const ScrollController* scroll = ScrollController::Instance();
    return scroll ? KeepBetween(y, halfHeight, scroll->MinScreenYBound(), scroll->MaxScreenYBound()) : y;
}

CameraInSceneBounds::CameraInSceneBounds(Camera& camera, const CapturePhotoSettingsSO& settings)
    : transform(camera.GetTransform()), localPosition(transform.LocalPosition())
{
    CameraExtension::MovePhotoCameraToSceneBounds(camera, settings);
}

CameraInSceneBounds::~CameraInSceneBounds() { TransformExtensions::SetLocalPosition(transform, localPosition); }

} // namespace VidorudIvode
