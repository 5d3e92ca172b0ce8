#include "app/Game.h"

#include "app/Types.h"
#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/LogOutput.h"
#include "engine/core/Random.h"
#include "engine/frame/Frame.h"
#include "engine/platform/Background.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Links.h"
#include "engine/platform/MainThread.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Web.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"
#include "engine/sound/Sound.h"
#include "engine/time/Routine.h"
#include "engine/time/Time.h"
#include "game/Start.h"
#include "game/scenes/BuildScenes.h"
#include "services/Start.h"
#include "services/base/SavedData.h"
#include "services/base/ServiceSettings.h"

#include <random>

#ifdef __GLIBC__
#include <malloc.h>
#endif

using namespace engine;
using Kivorra::SavedData;

namespace town {

namespace {

engine::PerRun<int> roomsLoaded;

/// Returns memory to the system that the last rooms needed; otherwise the process grows for hours. That takes some
/// milliseconds, and more for what is then read again: hence not after every room, and while the loading screen still
/// fades.
Routine ReturnMemory()
{
    constexpr int kRooms = 12;
    if (++*roomsLoaded % kRooms != 0)
        co_return;
    co_await Seconds(0.25f);
    Assets::FreePages();
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

} // namespace

void ShareHeap()
{
#ifdef __GLIBC__
    mallopt(M_ARENA_MAX, 1);
#endif
}

Game::Game(const GameOptions& options) : isRepeatable(options.remote)
{
    ShareHeap();
    LogOutput::SetVerbose(options.verbose);
    Folders::Set(options.folders);
    Files::SetWaitForDisk(!options.remote);
    Random::Seed(options.seed.value_or(options.remote ? 1 : std::random_device()()));
    if (options.remote || options.now) {
        const int64_t now = options.now.value_or(Time::Utc());
        Time::FixDevice(now, options.zone.value_or(Time::ZoneOffset(now)));
    }
    Screen::SetSize(options.size);
    Links::SetLaunchLink(options.link);
    if (options.offline)
        Web::SetOffline();
    if (!options.remote && !Sound::UseDevice())
        LogWarning("No audio device: playing without sound");
    if (!options.sound.empty() && !Sound::WriteTo(options.sound))
        LogError("{} cannot be written", options.sound);
    RegisterTypes(Types::Known());
    OpenContent();
    if (!options.settings.empty() && !Kivorra::ServiceSettings::Override(options.settings))
        LogError("The service settings are not a JSON object");
    StartServices();
    StartGame();
    Scenes::OnLoaded().Add([](Scene&) { StartRoutine(ReturnMemory()); });
    Scenes::Load(options.scene.empty() ? std::string(VidorudIvode::kBuildScenes[0]) : options.scene);
    Scenes::Step(); // so that the first frame activates the scene
}

Game::~Game() { Quit(); }

/// Opens the base pack. The asset bundles are opened by the services.
void Game::OpenContent()
{
    const std::string file = Folders::Get().content + "/resources.pack";
    std::string error;
    if (auto resources = Pack::Open(file, error))
        Assets::Open(std::move(resources));
    else
        LogError("{} cannot be opened: {}", file, error);
}

void Game::Step(double realSeconds)
{
    if (isRepeatable)
        MainThread::WaitForBegun();
    Frame::Step(realSeconds);
}

void Game::SetFocus(bool on)
{
    if (hasFocus == on || isPaused) // resuming restores the focus anyway
        return;
    hasFocus = on;
    Frame::Focus(on);
}

void Game::SetPaused(bool on)
{
    if (isPaused == on)
        return;
    if (on)
        SetFocus(false);
    isPaused = on;
    Frame::Pause(on);
    if (on)
        FinishWriting(); // the OS may kill a paused app without notice
    else
        SetFocus(true);
}

void Game::FinishWriting()
{
    if (SavedData::HasModifications())
        SavedData::Save();
    Preferences::Flush();
    Background::Finish();
}

void Game::Quit()
{
    if (hasQuit)
        return;
    hasQuit = true;
    SetPaused(true);
    Frame::Quit();
    FinishWriting();
}

} // namespace town
