#include "services/analytics/client/EventSender.h"

#include "engine/platform/Web.h"
#include "engine/reflection/Records.h"
#include "services/analytics/client/Logger.h"
#include "services/base/SavedData.h"

#include <algorithm>
#include <iterator>

namespace Kivorra::RuvuDiverPackage {

namespace {

/// Where a mandatory event's record waits until the server has accepted it.
std::string CacheKey(const RuvuDiverEvent& event) { return "kivo_pulse_cached_event_" + event.eventName; }

} // namespace

EventSender::EventSender(const RuvuDiverConfig& config, EventOrigin origin, Pool& pool)
    : config(config), origin(std::move(origin)), pool(pool)
{
}

void EventSender::Send(Batch events)
{
    const auto batch = std::make_shared<Batch>(std::exchange(cachedEvents, {}));
    std::ranges::move(events, std::back_inserter(*batch));
    if (batch->empty())
        return;
    if (batch->size() > kLargestBatch)
        batch->erase(batch->begin(), batch->end() - kLargestBatch);

    std::string body = GeneratePostParam(*batch);
    Logger::LogRequest("RequestAsync(String)\n", body);
    engine::Web::Send({.url = config.trackingEndpoint,
                       .headers = {{"Content-Type", "application/json"}},
                       .body = std::move(body),
                       .followsRedirections = false}, // a public Wi-Fi's login page would accept anything
                      [self = engine::Ref(this), batch](const engine::WebAnswer& answer) {
                          if (!self)
                              return;
                          Logger::LogInfo("RequestAsync(String) Response:\n", answer.body);
                          const bool wasAccepted = answer.outcome == engine::WebOutcome::Success && answer.status < 300;
                          for (auto& event : *batch)
                              self->CheckEventResult(std::move(event), wasAccepted);
                      });
}

std::string EventSender::GeneratePostParam(const Batch& batch) const
{
    std::string body = "{";
    if (!config.valueSchema.empty()) // the server has escaped it
        body += R"("value_schema": ")" + config.valueSchema + R"(",)";
    body += R"("records": [)";
    for (const auto& event : batch) {
        if (event != batch.front())
            body += ',';
        body += R"({"value":)" + RecordOf(*event) + '}';
    }
    return body + "]}";
}

/// A mandatory event is always posted with the record of its first attempt, even from an earlier run.
std::string EventSender::RecordOf(const RuvuDiverEvent& event) const
{
    if (!event.mandatoryEvent)
        return event.ToJson(origin, config.timestamp);
    std::string record = SavedData::GetJSON(CacheKey(event));
    if (!std::holds_alternative<engine::Document>(engine::Document::Parse(record))) { // none yet, or damaged
        record = event.ToJson(origin, config.timestamp);
        SavedData::SetJSON(CacheKey(event), record);
    }
    return record;
}

void EventSender::CheckEventResult(std::unique_ptr<RuvuDiverEvent> event, bool wasAccepted)
{
    if (wasAccepted) {
        if (event->mandatoryEvent)
            SavedData::DeleteKey(CacheKey(*event));
        event->Report(event->isTrimmed ? SendResult::SuccessTrimmed : SendResult::Success);
        return pool.Release(std::move(event));
    }
    event->Report(SendResult::FailedServerError);
    if (!config.sessionEventCachingEnabled)
        return pool.Release(std::move(event));
    if (!event->mandatoryEvent) // whose caller must hear of a later success, or it tracks the event again next run
        event->sendResultAction = nullptr;
    cachedEvents.push_back(std::move(event));
}

} // namespace Kivorra::RuvuDiverPackage
