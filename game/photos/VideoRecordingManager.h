#pragma once

#include "game/core/MonoSingleton.h"

namespace VidorudIvode {

/// Its object holds what a scene shows of video recording.
class VideoRecordingManager final : public MonoSingleton<VideoRecordingManager> {};

} // namespace VidorudIvode
