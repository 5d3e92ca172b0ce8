#pragma once

#include "game/analytics/Vocabulary.h"

#include <string>

namespace RuvuDiverAnalytics {

/// What is to be told of something that happened.
struct EventInfo {
    EventNames::EventName eventName;
    Categories::Category category;
    SubCategories::SubCategory subCategory;
    std::string statName;
    int value;
};

/// Tells also how long this player has played by now, in seconds.
struct PlayTimeEventInfo : EventInfo {
    PlayTimeEventInfo(EventNames::EventName eventName, Categories::Category category,
                      SubCategories::SubCategory subCategory, std::string statName);
};

} // namespace RuvuDiverAnalytics
