#pragma once

#include "engine/render/Camera.h"

namespace VidorudIvode {

class CapturePhotoSettingsSO;

/// Keeps a capture inside the room. If it is larger than the room, the left and the lower limit win.
class CameraExtension {
public:
    static void MovePhotoCameraToSceneBounds(engine::Camera& camera, const CapturePhotoSettingsSO& settings);
    static float GetAdjustedCameraXPos(const engine::Camera& camera, float halfWidth);
    static float GetAdjustedCameraYPos(const engine::Camera& camera, float halfHeight);
};

/// Moves a capture camera inside the room for one scope, and back afterwards.
class CameraInSceneBounds {
public:
    CameraInSceneBounds(engine::Camera& camera, const CapturePhotoSettingsSO& settings);
    ~CameraInSceneBounds();
    CameraInSceneBounds(const CameraInSceneBounds&) = delete;
    CameraInSceneBounds& operator=(const CameraInSceneBounds&) = delete;

private:
    engine::Transform& transform;
    engine::Vec3 localPosition;
};

} // namespace VidorudIvode
