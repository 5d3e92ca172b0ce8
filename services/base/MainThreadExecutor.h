#pragma once

#include "engine/platform/MainThread.h"

namespace Kivorra {

/// Brings calls from the platform's own threads to the game's: in their order, with the next frame.
class MainThreadExecutor {
public:
    static void Execute(std::function<void()> action) { engine::MainThread::Post(std::move(action)); }
};

} // namespace Kivorra
