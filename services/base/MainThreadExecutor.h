#pragma once

#include "engine/platform/MainThread.h"

namespace Kivorra {

/// Queues calls from platform threads; they run on the main thread in the next frame, in order.
class MainThreadExecutor {
public:
    static void Execute(std::function<void()> action) { engine::MainThread::Post(std::move(action)); }
};

} // namespace Kivorra
