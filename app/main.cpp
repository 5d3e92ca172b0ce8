#include "app/Game.h"
#include "app/remote/Remote.h"

#include <cstdio>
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

} // namespace

int main(int count, char** words)
{
    const auto read = ReadCommandLine(count, words);
    if (const auto* fault = std::get_if<std::string>(&read)) {
        std::fprintf(stderr, "%s\n%s", fault->c_str(), kUsage);
        return 2;
    }
    return PlayByRemote(std::get<GameOptions>(read));
}
