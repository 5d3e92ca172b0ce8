#pragma once

#include "engine/core/Vec.h"
#include "engine/platform/Folders.h"

#include <cstdint>
#include <optional>
#include <string>
#include <variant>

namespace town {

/// Start-up options. The defaults are those for a player.
struct GameOptions {
    engine::Folders folders;
    std::string scene;          // start scene; empty: the game's first
    std::string sound;          // WAV file to record the sound to
    std::optional<int64_t> now; // fixed device clock in UTC milliseconds; advances with the frames
    std::optional<int> zone;    // minutes ahead of UTC
    std::optional<uint64_t> seed;
    bool offline = false;
    std::string settings; // a JSON object of service settings that replace the shipped ones
    std::string link;     // the deep link that the device started the game with
    engine::Vec2 size{1280, 720};
    bool isSizeChosen = false; // by the player; else the window may grow with the screen

    bool remote = false;
    bool fullScreen = false;
    bool verbose = false; // also log information
};

/// Returns the options, or an error message.
std::variant<GameOptions, std::string> ReadCommandLine(int count, char** words);
extern const char* const kUsage;

/// Parses "2026-06-01T10:00:00Z" to milliseconds since 1970; empty if the text is invalid.
std::optional<int64_t> ReadUtc(const std::string& text);

} // namespace town
