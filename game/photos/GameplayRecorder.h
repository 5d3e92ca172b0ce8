#pragma once

#include "engine/core/PerRun.h"

namespace VidorudIvode {

/// Films what the player sees.
// TODO(cheats): only the flag exists; the recorder itself is missing
class GameplayRecorder {
public:
    static bool IsRecording() { return *isRecording; }
    static void SetRecording(bool on) { *isRecording = on; }

private:
    static inline engine::PerRun<bool> isRecording;
};

} // namespace VidorudIvode
