#pragma once

#include "engine/core/Ref.h"
#include "services/analytics/client/RuvuDiverEvent.h"
#include "services/base/ObjectPool.h"

#include <memory>
#include <vector>

namespace Kivorra::RuvuDiverPackage {

/// Posts events to the tracking endpoint, reports their results and keeps those whose post has failed.
class EventSender final : public engine::Referable {
public:
    using Batch = std::vector<std::unique_ptr<RuvuDiverEvent>>;
    using Pool = Utils::ObjectPool<RuvuDiverEvent>;

    static constexpr size_t kLargestBatch = 100;

    /// Events go back to `pool` when they are done with.
    EventSender(const RuvuDiverConfig& config, EventOrigin origin, Pool& pool);

    /// One post: earlier failures first, then these. Only the newest kLargestBatch go; the rest is dropped unreported.
    void Send(Batch events);
    const EventOrigin& Origin() const { return origin; }
    bool HasCachedEvents() const { return !cachedEvents.empty(); }

private:
    std::string GeneratePostParam(const Batch& batch) const;
    std::string RecordOf(const RuvuDiverEvent& event) const;
    void CheckEventResult(std::unique_ptr<RuvuDiverEvent> event, bool wasAccepted);

    const RuvuDiverConfig& config;
    EventOrigin origin;
    Pool& pool;
    Batch cachedEvents; // oldest first
};

} // namespace Kivorra::RuvuDiverPackage
