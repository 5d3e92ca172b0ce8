#pragma once

#include "engine/scene/Component.h"

#include <cstdint>

namespace VidorudIvode {

/// Debug helper that logs the free space of the disk that holds the save data when it starts.
class MemoryUsageUtils final : public engine::Component {
public:
    void Started() override { CheckAvailableSpace(); }

    static void CheckAvailableSpace();
    /// Logs the figure, and a warning if it is low.
    static void ReportAvailableSpace(uint64_t megabytes);
};

} // namespace VidorudIvode
