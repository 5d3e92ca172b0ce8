#pragma once

#include "engine/assets/Asset.h"
#include "engine/reflection/Enum.h"

#include <chrono>

namespace VidorudIvode {

/// The names are also the folders of the decoration templates.
ENGINE_ENUM(SeasonalEvent, None, Christmas, Easter, Halloween, Summer, Autumn, Winter, Spring)

/// When an event is on: by default, some days around its holiday.
class SeasonalEventSO : public engine::Asset {
public:
    using Date = std::chrono::year_month_day;

    SeasonalEvent EventType() const { return eventType; }
    virtual Date GetHolidayDate(std::chrono::year year) const = 0;
    /// Only the holiday of the date's own year counts, so no window reaches over New Year.
    virtual bool IsEventActive(Date currentDate) const;
    /// Logs set-up errors.
    virtual void Validate() const {}

    void Fields(engine::FieldVisitor& f) override;

private:
    SeasonalEvent eventType = SeasonalEvent::None;
    int daysBefore = 0;
    int daysAfter = 0;
};

class SeasonalEventSOChristmas final : public SeasonalEventSO {
public:
    Date GetHolidayDate(std::chrono::year year) const override { return year / std::chrono::December / 25; }
};

class SeasonalEventSOHalloween final : public SeasonalEventSO {
public:
    Date GetHolidayDate(std::chrono::year year) const override { return year / std::chrono::October / 31; }
};

class SeasonalEventSOEaster final : public SeasonalEventSO {
public:
    Date GetHolidayDate(std::chrono::year year) const override;
};

/// Whole months, both ends included. The range may wrap around the end of the year.
class SeasonalEventSOMonthRange final : public SeasonalEventSO {
public:
    Date GetHolidayDate(std::chrono::year year) const override { return year / startMonth / 1; }
    bool IsEventActive(Date currentDate) const override;
    void Validate() const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    int startMonth = 6;
    int endMonth = 8;
};

} // namespace VidorudIvode
