#pragma once

#include <array>
#include <chrono>
#include <string>
#include <string_view>

namespace VidorudIvode {

/// The food trucks' schedule, by the device's local day of the year on server time, and what is stored of it. Stored
/// values wait for the room's save.
class FoodTrucksRotationData {
public:
    using Date = std::chrono::local_seconds;

    static constexpr const char* LAST_FOOD_ROTATION_DATE = "last_food_truck_rotation_date";
    static constexpr const char* LAST_FOOD_TRUCK_INDEX = "last_food_truck_index";
    static constexpr const char* LAST_LOGIN_DATE = "last_login_date";
    static constexpr const char* CURRENT_FOOD_TRUCK_INDEX = "current_food_truck_index";
    static constexpr int FOOD_TRUCK_ROTATION_DAY_OFFSET = 1;
    static constexpr int DAYS_BETWEEN_ROTATIONS = 3;
    static constexpr int MAX_DAYS_IN_A_YEAR = 366;

    /// The year's first truck stands a day longer than the others.
    void InitializeTruckIndexByDayArray(int daysBetweenRotations, int trucksCount);
    void LoadData();

    void UpdateTimeFromServer();
    /// Returns to the date of the last UpdateTimeFromServer.
    void InitializeDates();
    void UpdateTruckIndex();
    /// Also stores today's truck.
    void UpdateCurrentTrucksIndex();

    /// True if another truck has stood on any day since the last visit.
    bool TryToDetectTrucksRotation() const;
    int GetDaysLeftToNextTruck() const;
    /// True once the truck that the player saw arrive has had its days.
    bool IsNewTruckReady() const;

    void UpdateRotationData() { lastRotationDate = currentDate; }
    void SaveData() const;
    void SaveLoginData();
    static int GetRotationCount(std::string_view truckName);
    static void SaveRotationCountData(std::string_view truckName);

    /// The device's clock reading at that moment.
    static Date GetUniversalDate(std::chrono::sys_seconds utc);
    /// The stored form. It ends in "Z", but holds the local reading and is read back as such.
    static std::string GetUniversalDateString(Date date);

    int CurrentTruckIndex = 0;
    int LastTruckIndex = 0;
    bool IsServerTimeInitialized = false;

private:
    static constexpr int kTableSize = 400;
    static constexpr Date kEarliestDate = std::chrono::local_days(std::chrono::year(1) / 1 / 1);

    int TruckAt(int entry) const { return trucksIndexByDay[static_cast<size_t>(entry % kTableSize)]; }

    std::array<int, kTableSize> trucksIndexByDay{}; // by day of the year, less one
    Date baseDate = kEarliestDate;
    Date currentDate = kEarliestDate;
    Date lastRotationDate = kEarliestDate;
    Date lastLoginDate = kEarliestDate;
    int currentDayNumber = 1;
};

} // namespace VidorudIvode
