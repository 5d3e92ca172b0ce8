#include "app/Window.h"

#include "app/Fingers.h"
#include "app/Game.h"
#include "app/Keys.h"
#include "engine/assets/Assets.h"
#include "engine/platform/Clipboard.h"
#include "engine/render/Screen.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/render/gpu/RenderDevice.h"
#include "engine/time/Time.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <cstdlib>
#include <utility>

using namespace engine;

namespace town {

namespace {

/// Milliseconds between two frames after which the computer must have slept. No event tells of that, and what depends
/// on the time, such as the next gift, would be as late as the sleep was long.
constexpr int64_t kSleep = 60'000;

Game* played = nullptr; // while the main loop runs

/// A closed terminal ends the game like a closed window: SDL turns SIGTERM into SDL_QUIT. Not so under nohup.
void FollowHangUps()
{
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN)
        std::signal(SIGHUP, SIG_IGN);
}

/// Xlib ends the process when it loses the display, as at logging out. The room is saved first.
void SaveOnExit()
{
    if (!played)
        return;
    std::exchange(played, nullptr)->SetPaused(true);
    std::_Exit(EXIT_FAILURE); // what follows would use the lost display
}

/// On a large screen the window grows to two thirds of it, unless the player has chosen a size. On a small screen it is
/// maximised, and no larger once it is not.
SDL_Window* OpenWindow(const GameOptions& options, uint32_t flags)
{
    constexpr int kTitleBar = 40; // its height is unknown until the window is shown
    constexpr float kShare = 2.0f / 3;
    SDL_Rect room; // without panels
    const bool isRoomKnown = SDL_GetDisplayUsableBounds(0, &room) == 0;
    Vec2 size = options.size;
    if (isRoomKnown && !options.isSizeChosen)
        size *= std::max(kShare * std::min(float(room.w) / size.x, float(room.h) / size.y), 1.0f);
    int width = int(size.x);
    int height = int(size.y);
    if (isRoomKnown && (width > room.w || height > room.h - kTitleBar)) {
        width = std::min(width, room.w);
        height = std::min(height, room.h - kTitleBar);
        flags |= SDL_WINDOW_MAXIMIZED;
    }
    return SDL_CreateWindow("Town", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
}

} // namespace

struct Window::Handles {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;

    ~Handles()
    {
        if (context)
            SDL_GL_DeleteContext(context);
        if (window)
            SDL_DestroyWindow(window);
        SDL_Quit();
    }
};

Window::Window(const GameOptions& options) : handles(std::make_unique<Handles>())
{
    ShareHeap();
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // no synthetic duplicates of touches
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"); // the press that activates the window also plays
    SDL_SetHint(SDL_HINT_VIDEO_MINIMIZE_ON_FOCUS_LOSS, "0");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"); // a game left open must not keep the screen on
    const auto flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI |
                       (options.fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    const bool hasVideo = SDL_Init(SDL_INIT_VIDEO) == 0;
    FollowHangUps();
    const std::string driver = hasVideo ? SDL_GetCurrentVideoDriver() : "";
    if (driver == "offscreen" || driver == "dummy") { // what SDL falls back to: the game would run unseen
        error = "no display was found. To play without one, use --remote (docs/remote.md).";
        return;
    }
    if (hasVideo) {
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
        handles->window = OpenWindow(options, static_cast<uint32_t>(flags));
    }
    if (handles->window)
        handles->context = SDL_GL_CreateContext(handles->window);
    if (!handles->context) {
        error = SDL_GetError();
        return;
    }
    SDL_GL_SetSwapInterval(1);
    fingers = std::make_unique<Fingers>(handles->window);
    RenderDevice::StartOnCurrentContext();
}

Window::~Window() = default;

void Window::ShowIcon()
{
    const auto* picture = Assets::Find<Sprite>("Interface/TownButtonPicture");
    if (!picture)
        return;
    const Image upright = picture->GetTexture().Read(); // bottom row first
    Image icon(upright.Width(), upright.Height());
    for (int y = 0; y < icon.Height(); ++y)
        for (int x = 0; x < icon.Width(); ++x)
            icon.At(x, y) = upright.At(x, icon.Height() - 1 - y);
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(icon.Pixels().data(), icon.Width(), icon.Height(), 32,
                                           icon.Width() * int(sizeof(Pixel)), SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(handles->window, surface);
    SDL_FreeSurface(surface);
}

Vec2 Window::Size() const
{
    int width = 0;
    int height = 0;
    SDL_GL_GetDrawableSize(handles->window, &width, &height);
    return {float(width), float(height)};
}

void Window::ToggleFullScreen()
{
    const bool isFull = SDL_GetWindowFlags(handles->window) & SDL_WINDOW_FULLSCREEN_DESKTOP;
    SDL_SetWindowFullscreen(handles->window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

/// False when the player has closed the window.
bool Window::TakeEvents(Game& game)
{
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        fingers->Take(event);
        TakeKeys(event);
        if (event.type == SDL_QUIT)
            return false;
        if (event.type == SDL_KEYDOWN && event.key.keysym.sym == SDLK_F11 && !event.key.repeat)
            ToggleFullScreen();
        if (event.type == SDL_DISPLAYEVENT && event.display.event == SDL_DISPLAYEVENT_ORIENTATION)
            Screen::SetOrientation(event.display.data1 == SDL_ORIENTATION_LANDSCAPE_FLIPPED
                                       ? engine::ScreenOrientation::LandscapeRight
                                       : engine::ScreenOrientation::LandscapeLeft);
        if (event.type != SDL_WINDOWEVENT)
            continue;
        switch (event.window.event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            Screen::SetSize(Size());
            break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            fingers->Forget();
            game.SetFocus(false);
            break;
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            game.SetFocus(true);
            break;
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN:
            game.SetPaused(true);
            break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN:
            game.SetPaused(false);
            break;
        default:
            break;
        }
    }
    return true;
}

/// Frame limiter, for drivers without vsync and displays faster than the target frame rate.
void Window::WaitForDisplay(double secondsSoFar) const
{
    SDL_DisplayMode mode;
    const bool isKnown = SDL_GetWindowDisplayMode(handles->window, &mode) == 0 && mode.refresh_rate > 0;
    const int displayRate = isKnown ? mode.refresh_rate : 60;
    const int wanted = Time::TargetFrameRate();
    const double frame = 1.0 / (wanted > 0 ? std::min(wanted, displayRate) : displayRate);
    if (secondsSoFar < frame * 0.6)
        SDL_Delay(static_cast<uint32_t>((frame - secondsSoFar) * 1000));
}

void Window::Play(Game& game)
{
    using Clock = std::chrono::steady_clock;
    const auto secondsSince = [](Clock::time_point then) {
        return std::chrono::duration<double>(Clock::now() - then).count();
    };
    Clipboard::OnCopied().Add(+[](const std::string& text) { SDL_SetClipboardText(text.c_str()); });
    ShowIcon();
    played = &game;
    std::atexit(SaveOnExit);
    auto frameBegan = Clock::now();
    int64_t awakeAt = Time::SinceBoot();
    while (TakeEvents(game) && !game.HasQuit()) {
        if (game.IsPaused()) {
            SDL_WaitEvent(nullptr);
            awakeAt = Time::SinceBoot();
            continue;
        }
        if (const int64_t now = Time::SinceBoot(); now - std::exchange(awakeAt, now) > kSleep) {
            game.SetPaused(true);
            game.SetPaused(false);
        }
        const double passed = secondsSince(frameBegan);
        frameBegan = Clock::now();
        game.Step(passed);
        SDL_GL_SwapWindow(handles->window);
        WaitForDisplay(secondsSince(frameBegan));
    }
    SDL_HideWindow(handles->window); // hide it before the final save
    played = nullptr;
}

} // namespace town
