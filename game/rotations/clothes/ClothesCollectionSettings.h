#pragma once

#include "engine/assets/Asset.h"

#include <chrono>
#include <string>

namespace VidorudIvode {

/// A span of time as a countdown shows it: rounded up to whole minutes.
struct CountdownTime {
    int days;
    int hours;
    int minutes;

    static CountdownTime FromSeconds(float seconds);
};

/// The calendar of the boutique's collections, on server time. Without that, the index is 0 and no time is left.
class ClothesCollectionSettings final : public engine::Asset {
public:
    int StayDuration() const { return stayDuration; } // days
    int StartYear() const { return startYear; }
    int StartMonth() const { return startMonth; }
    int StartDay() const { return startDay; }
    int CollectionsCount() const { return collectionsCount; }
    std::chrono::sys_days StartDate() const;

    int CurrentCollectionIndex() const { return IndexAfter(0); }
    int GetPreviousCollectionIndex() const { return IndexAfter(-1); }
    int GetNextCollectionIndex() const { return IndexAfter(1); }

    /// Reaches 0 a minute after the index has changed.
    float TimeLeftInSeconds() const;
    /// "days:hours:minutes"
    std::string FormattedTimeLeft() const;
    float GetProgressInCurrentCycle() const;
    std::chrono::sys_days GetNextRotationTime() const;

    /// Logs set-up errors.
    void Validate() const;
    void Fields(engine::FieldVisitor& f) override;

private:
    /// Where now lies in the calendar. Before the start date the cycle runs on backwards.
    struct Position {
        int period = 0;
        double secondsInto = 0;
    };
    Position Now() const;
    std::chrono::days Period() const;
    int IndexAfter(int periods) const;

    int stayDuration = 7;
    int startYear = 2025;
    int startMonth = 6;
    int startDay = 12;
    int collectionsCount = 3;
};

} // namespace VidorudIvode
