#pragma once

#include "engine/platform/Background.h"
#include "engine/time/Time.h"
#include "tests/support/SetPieces.h"

#include <chrono>
#include <filesystem>

/// The real rooms, with a chosen date.
class Calendar : public SetPieces {
protected:
    using Moment = std::chrono::sys_seconds;

    static constexpr Moment Day(int year, int month, int day, int hour = 10)
    {
        return std::chrono::sys_days(std::chrono::year(year) / month / day) + std::chrono::hours(hour);
    }

    /// Ends the last run as a player would, and launches the game with the device's clock at that moment.
    void StartOn(Moment utc, const std::string& scene, int zoneMinutes = 0)
    {
        Quit();
        town::GameOptions options{.folders = {.data = DataFolder(), .preferences = folder / (at + "/preferences")},
                                  .scene = scene};
        options.now = std::chrono::milliseconds(utc.time_since_epoch()).count();
        options.zone = zoneMinutes;
        options.offline = offline;
        play.emplace(options);
        RuvuDiverAnalytics::RuvuDiverWrapper::OnEventSend().Add(
            this, [this](const std::string& label) { events.push_back(label); });
        Frames(4);
    }

    /// Leaves the game open in the background until that moment.
    void ResumeOn(Moment utc)
    {
        (*play)("pause");
        engine::Time::SetDeviceUtc(std::chrono::milliseconds(utc.time_since_epoch()).count());
        (*play)("resume");
        Frames(4);
    }

    /// Null if the scene has none.
    static engine::Object* InScene(const std::string& path)
    {
        return engine::Scenes::Active().Roots().front()->FindChild(path);
    }

    /// Ends the run as if the game were killed: the next launch finds the files as they are now.
    void Kill()
    {
        Wait(1.5); // for the key-value store's own save
        engine::Background::Finish();
        const std::string copy = at + "+";
        CopyFiles(copy);
        Quit();
        at = copy;
    }

    bool offline = false; // for the next launch: no server time
};
