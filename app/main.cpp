/*
 * Runs the program: reads the command line, checks the wanted scene, locks the data folder, then
 * plays in a window or by commands from standard input. The checks come before a Game exists, so a
 * failed one ends with a message and starts nothing. The exit code is 2 for wrong arguments, and 1
 * if the folder is taken or no window opens.
 */
#include "app/Game.h"
#include "app/Window.h"
#include "app/remote/Remote.h"
#include "engine/assets/Pack.h"
#include "engine/platform/FolderLock.h"
#include "engine/platform/Folders.h"

#include <cstdio>
#include <cstring>
#include <iostream>

using namespace town;

namespace {

/// The names of all scenes, one a line, if the wanted one is not among them.
std::string ScenesUnless(const std::string& wanted, const std::string& contentFolder)
{
    constexpr std::string_view folder = "Scenes/";
    std::string names;
    std::string error;
    const auto content = engine::Pack::Open(contentFolder + "/resources.pack", error); // the game reports a failure
    // Empty also when the pack cannot be opened, so that main goes on to start the game.
    if (!content || content->Find(std::string(folder) + wanted))
        return {};
    for (const auto& entry : content->Entries())
        if (entry.path.starts_with(folder))
            names.append("  ").append(entry.path.substr(folder.size())).append("\n");
    return names;
}

int PlayByRemote(const GameOptions& options)
{
    Game game(options);
    Remote remote(game);
    // HasQuit is asked first, so that no further line is awaited after a command that quits.
    // std::endl flushes each answer; otherwise a caller waiting on a pipe might not get it.
    for (std::string line; !game.HasQuit() && std::getline(std::cin, line);)
        std::cout << remote.Answer(line) << std::endl;
    return 0;
}

int PlayInWindow(GameOptions options)
{
    // Made before the game and so destroyed after it: the GL context still exists while the game
    // shuts down.
    Window window(options);
    if (!window.Error().empty()) {
        std::fprintf(stderr, "Cannot open a window: %s\n", window.Error().c_str());
        return 1;
    }
    // The window may have been enlarged, maximised or given more pixels by a high-DPI display, so
    // its real size replaces the requested one.
    options.size = window.Size();
    Game game(options);
    window.Play(game);
    return 0;
}

} // namespace

int main(int count, char** words)
{
    if (count == 2 && std::strcmp(words[1], "--help") == 0)
        return std::fputs(kUsage, stdout), 0;
    const auto read = ReadCommandLine(count, words);
    if (const auto* fault = std::get_if<std::string>(&read)) {
        std::fprintf(stderr, "%s\n%s", fault->c_str(), kUsage);
        return 2;
    }
    const auto& options = std::get<GameOptions>(read);
    const engine::Folders folders = engine::Folders::Complete(options.folders);
    const std::string scenes = options.scene.empty() ? "" : ScenesUnless(options.scene, folders.content);
    if (!scenes.empty()) {
        std::fprintf(stderr, "There is no scene \"%s\". These exist:\n%s", options.scene.c_str(), scenes.c_str());
        return 2;
    }
    const std::string& data = folders.data;
    // Held until main returns, and so beyond the save in the game's destructor.
    const engine::FolderLock lock(data); // two games on one folder would overwrite each other's saves
    if (lock.IsTakenByAnother()) {
        std::fprintf(stderr, "The game is already running with the data folder %s\n", data.c_str());
        return 1;
    }
    return options.remote ? PlayByRemote(options) : PlayInWindow(options);
}
