#pragma once

#include "engine/core/Vec.h"
#include "engine/platform/Folders.h"

#include <cstdint>
#include <optional>
#include <string>
#include <variant>

namespace town {

/// How a run of the game starts. What is left out is as for a player.
struct GameOptions {
    engine::Folders folders;
    std::string scene;          // start there instead of at the beginning
    std::string sound;          // a WAV file for what would be heard
    std::optional<int64_t> now; // the device's clock in UTC milliseconds, which then moves with the game
    std::optional<int> zone;    // minutes ahead of UTC
    std::optional<uint64_t> seed;
    bool offline = false;
    std::string settings; // a JSON object of service settings that replace the shipped ones
    std::string link;     // the deep link that the device started the game with
    engine::Vec2 size{1280, 720};

    bool remote = false;
    bool fullScreen = false;
};

/// The options, or what is wrong with the command line.
std::variant<GameOptions, std::string> ReadCommandLine(int count, char** words);
extern const char* const kUsage;

/// "2026-06-01T10:00:00Z" in milliseconds since 1970; none for another text.
std::optional<int64_t> ReadUtc(const std::string& text);

} // namespace town
