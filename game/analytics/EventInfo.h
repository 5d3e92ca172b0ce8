#pragma once

#include "game/analytics/Vocabulary.h"

#include <string>

namespace RuvuDiverAnalytics {

/// The fields of one analytics event.
struct EventInfo {
    EventNames::EventName eventName;
    Categories::Category category;
    SubCategories::SubCategory subCategory;
    std::string statName;
    int value;
};

/// An event whose value is the player's total play time in seconds.
struct PlayTimeEventInfo : EventInfo {
    PlayTimeEventInfo(EventNames::EventName eventName, Categories::Category category,
                      SubCategories::SubCategory subCategory, std::string statName);
};

} // namespace RuvuDiverAnalytics
