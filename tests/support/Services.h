#pragma once

#include "engine/core/Log.h"
#include "engine/frame/Frame.h"
#include "services/Start.h"
#include "tests/support/Launch.h"
#include "tests/support/TestServer.h"

#include <filesystem>

/// The whole service layer with the shipped content, but without the game, beside a test server.
class ServicesTest : public LaunchTest {
protected:
    /// Begins a run. Platform bridges can be replaced between this and StartServices.
    void Prepare(const std::string& dataFolder = "data")
    {
        engine::Scenes::LeaveAll();
        Launch(dataFolder);
        const auto build = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path();
        std::string error;
        engine::Assets::Open(engine::Pack::Open(build / "content/resources.pack", error));
        EXPECT_TRUE(Kivorra::ServiceSettings::Override(settings)) << settings;
        logged.clear();
        engine::Log::OnLine().Add(&listener, [this](const engine::LogLine& line) { logged.push_back(line.text); });
    }
    /// Launches the app and runs its first frames.
    void Start(const std::string& dataFolder = "data")
    {
        Prepare(dataFolder);
        StartServices();
        Wait(0.5);
    }
    void Restart()
    {
        engine::Frame::Quit();
        Quit();
        Start();
    }
    /// Lets time pass. Each frame first waits for the requests and file work that are under way.
    static void Wait(double seconds, double frame = 0.1)
    {
        for (double passed = 0; passed < seconds - frame / 2; passed += frame) {
            engine::MainThread::WaitForBegun();
            engine::Frame::Step(frame);
        }
    }
    /// The next launches get this remote configuration.
    void ServeConfig(const std::string& document)
    {
        server.Answer("/config/", document);
        Set("appConfig", server.Url("/config/"));
    }
    /// One of the service settings, for the next launches.
    void Set(std::string_view field, std::string_view text)
    {
        settings.replace(settings.size() - 1, 1,
                         fmt::format(R"({}"{}": "{}"}})", settings == "{}" ? "" : ",", field, text));
    }

    TestServer server;
    std::vector<std::string> logged; // in this run
    engine::Referable listener;      // owner of the test's subscriptions
};
