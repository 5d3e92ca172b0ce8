#pragma once

#include "engine/core/Log.h"

#include <cstdint>
#include <string>

namespace Kivorra {

/// One captured line of the engine's log.
struct DebugLog {
    std::string sceneName;
    int64_t time = 0; // UTC milliseconds
    std::string logString;
    std::string stackTrace; // no real traces: holds the line's context object
    engine::LogKind type = engine::LogKind::Info;
};

} // namespace Kivorra
