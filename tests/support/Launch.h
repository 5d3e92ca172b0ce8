#pragma once

#include "app/Types.h"
#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/platform/Background.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/platform/MainThread.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Web.h"
#include "engine/reflection/Records.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"
#include "engine/time/Time.h"
#include "services/base/SavedData.h"
#include "services/base/ServiceSettings.h"
#include "tools/support/TempFolder.h"

#include <gmock/gmock.h>

#include <optional>

/// Fixture for repeated app launches on one device, with the services but without a scene.
class LaunchTest : public testing::Test {
protected:
    static constexpr int64_t kNow = 1'780'308'000'123; // a Monday in June, ten o'clock

    LaunchTest() { Launch(); }
    ~LaunchTest() override { engine::Scenes::LeaveAll(); }

    void Launch(const std::string& dataFolder = "data")
    {
        run.reset();
        run.emplace();
        engine::Folders::Set({temp / dataFolder, temp / "preferences", temp.Path()});
        engine::Time::FixDevice(now, 0);
        town::RegisterTypes(engine::Types::Known());
        Kivorra::ServiceSettings::Override(settings);
    }
    /// Saves as a normal exit would.
    static void Quit()
    {
        Kivorra::SavedData::Save();
        engine::Preferences::Flush();
        engine::Background::Finish();
    }
    /// Runs one frame, after waiting for pending background work.
    static void Frame(double seconds = 0.1)
    {
        engine::Time::Step(seconds);
        engine::MainThread::WaitForBegun();
        engine::MainThread::Step();
        Kivorra::SavedData::Update();
        engine::MainThread::WaitForBegun();
    }

    std::string ReadFile(std::string_view name) const
    {
        std::string content;
        EXPECT_FALSE(engine::Files::Read(temp / name, content)) << name;
        return content;
    }
    void WriteFile(std::string_view name, std::string_view content) const
    {
        EXPECT_FALSE(engine::Files::Write(temp / name, content)) << name;
    }

    TempFolder temp;
    int64_t now = kNow;
    std::string settings = "{}"; // the fields of ServiceSettings, for the next launch

private:
    std::optional<engine::Run> run;
};
