#pragma once

#include "engine/assets/Asset.h"
#include "game/analytics/Vocabulary.h"

#include <string>
#include <string_view>
#include <vector>

namespace RuvuDiverAnalytics {

/// A designer's list of stat names. Between underscores, "x" or any text in braces is a wildcard for one or more
/// characters: "entered_x", "left_{stars}_star_rating".
class EventNameContainerSO final : public engine::Asset {
public:
    /// The suffix "_once" of the name is ignored.
    bool ContainsEvent(std::string_view eventName) const;
    bool ContainsEvent(const EventNames::EventName& eventName) const { return ContainsEvent(eventName.ToString()); }
    /// For designers: logs whether `testActualEvent` is contained.
    void TestContains();

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<std::string> eventNames;
    std::string testActualEvent;
};

} // namespace RuvuDiverAnalytics
