#pragma once

#include "engine/assets/Asset.h"
#include "engine/reflection/Fields.h"

#include <vector>

namespace VidorudIvode {

/// The play-time milestones that the trackers report.
class AnalyticsTimeStampsRangeSO final : public engine::Asset {
public:
    /// A designer's note on how the milestones were chosen; the game does not read it.
    struct TimeStampsRange {
        int start = 0;
        int end = 0;
        int interval = 0;

        void Fields(engine::FieldVisitor& f)
        {
            f("TimeStampRangeStart", start);
            f("TimeStampRangeEnd", end);
            f("Interval", interval);
        }
    };

    std::vector<int> sendTimeStamps; // seconds, ascending
    std::vector<TimeStampsRange> sendTimeStampRanges;

    void Fields(engine::FieldVisitor& f) override
    {
        f("SendTimeStamps", sendTimeStamps);
        f("sendTimeStampRanges", sendTimeStampRanges);
    }
};

} // namespace VidorudIvode
