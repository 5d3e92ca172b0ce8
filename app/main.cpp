#include "app/Game.h"
#include "app/Window.h"
#include "app/remote/Remote.h"
#include "engine/platform/FolderLock.h"

#include <cstdio>
#include <cstring>
#include <iostream>

using namespace town;

namespace {

int PlayByRemote(const GameOptions& options)
{
    Game game(options);
    Remote remote(game);
    for (std::string line; !game.HasQuit() && std::getline(std::cin, line);)
        std::cout << remote.Answer(line) << std::endl;
    return 0;
}

int PlayInWindow(GameOptions options)
{
    Window window(options);
    if (!window.Error().empty()) {
        std::fprintf(stderr, "Cannot open a window: %s\n", window.Error().c_str());
        return 1;
    }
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
    const std::string data = engine::Folders::Complete(options.folders).data;
    const engine::FolderLock lock(data); // two games on one folder would overwrite each other's saves
    if (lock.IsTakenByAnother()) {
        std::fprintf(stderr, "The game is already running with the data folder %s\n", data.c_str());
        return 1;
    }
    return options.remote ? PlayByRemote(options) : PlayInWindow(options);
}
