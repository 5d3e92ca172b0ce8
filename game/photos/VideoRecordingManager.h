#pragma once

#include "game/core/MonoSingleton.h"

namespace VidorudIvode {

/// Its object holds what a scene shows of video recording.
// TODO(cheats): the recording controls and the end popup are missing
class VideoRecordingManager final : public MonoSingleton<VideoRecordingManager> {};

} // namespace VidorudIvode
