/*
 * Parses the command line into GameOptions, or into an error message at the first word that does
 * not fit. ReadCommandLine looks words up in two tables: one of flags to set, and one of functions
 * that store the word after the option and report whether it was valid. ReadZone and ReadUtc
 * refuse a text with anything left over at its end.
 */
#include "app/GameOptions.h"

#include "engine/core/ParseNumber.h"

#include <cstdio>
#include <ctime>
#include <functional>
#include <map>
#include <string_view>

namespace town {

// Nothing is parsed from this text, so an option added to the tables in ReadCommandLine must be
// written here too.
const char* const kUsage = R"(usage: town [options] [LINK]
  --full-screen         start in full screen (F11 toggles it)
  --remote              run without a window, reading one JSON command per line from standard input
  --scene NAME          start in this scene instead of the intro
  --data DIR            folder for the saved game
  --prefs DIR           folder for the preferences
  --sound FILE.wav      with --remote: record the audio to this file
  --now TIME            set the device's clock (2026-06-01T10:00:00Z); it then advances with game time
  --zone +02:00         set the device's time zone; use with --now or --remote
  --seed N              seed for the random numbers
  --size 1280x720       size of the window or of screenshots, in pixels
  --offline             behave as if there were no network
  --verbose             print what the game and its services log, not only warnings and errors
  LINK                  open a deep link: vidorudivode://deeplink/open?sceneName=ParkAreaMain
)";

namespace {

// On failure the number keeps its former value.
template <class T>
bool ReadWhole(std::string_view text, T& number)
{
    const auto parsed = engine::ParseNumber<T>(text);
    number = parsed.value_or(number);
    return parsed.has_value();
}

// Leaves the size unchanged unless both numbers are valid and from 1 to 8192.
bool ReadSize(const std::string& text, engine::Vec2& size)
{
    const size_t cross = text.find('x');
    int width = 0;
    int height = 0;
    // "1280x720" is cut at index 4. The missing cross is tested first, because the cuts after it
    // need a real position.
    if (cross == text.npos || !ReadWhole(std::string_view(text).substr(0, cross), width) ||
        !ReadWhole(std::string_view(text).substr(cross + 1), height))
        return false;
    constexpr int kMost = 8192;
    if (width < 1 || height < 1 || width > kMost || height > kMost)
        return false;
    size = {float(width), float(height)};
    return true;
}

/// Parses "+02:00" to minutes.
std::optional<int> ReadZone(const std::string& text)
{
    char sign = 0;
    int hours = 0;
    int minutes = 0;
    int read = 0;
    // The %n is not counted among the 3 results. It tells how far the scan came: "+02:00x" gives 6
    // of 7 characters and is refused, and a scan that stops early leaves 0.
    if (std::sscanf(text.c_str(), "%c%2d:%2d%n", &sign, &hours, &minutes, &read) != 3 || size_t(read) != text.size() ||
        (sign != '+' && sign != '-'))
        return std::nullopt;
    // "-03:30" gives -(3 * 60 + 30) = -210.
    return (sign == '-' ? -1 : 1) * (hours * 60 + minutes);
}

} // namespace

std::optional<int64_t> ReadUtc(const std::string& text)
{
    tm moment{};
    const char* end = strptime(text.c_str(), "%Y-%m-%dT%H:%M:%SZ", &moment);
    if (!end || *end != 0)
        return std::nullopt;
    // timegm takes the fields as UTC, whatever the local zone; mktime would shift them.
    // "1970-01-01T00:01:00Z" gives 60000.
    return int64_t(timegm(&moment)) * 1000;
}

std::variant<GameOptions, std::string> ReadCommandLine(int count, char** words)
{
    GameOptions options;
    // Makes a setter for a text option, which refuses an empty value.
    const auto text = [](std::string& into) {
        return [&into](const std::string& value) { return into = value, !value.empty(); };
    };
    // These functions and the pointers below refer to the local options, so the tables must not
    // outlive this call.
    const std::map<std::string_view, std::function<bool(const std::string&)>> withValue{
        {"--scene", text(options.scene)},
        {"--data", text(options.folders.data)},
        {"--prefs", text(options.folders.preferences)},
        {"--sound", text(options.sound)},
        {"--now", [&](const std::string& value) { return (options.now = ReadUtc(value)).has_value(); }},
        {"--zone", [&](const std::string& value) { return (options.zone = ReadZone(value)).has_value(); }},
        {"--seed", [&](const std::string& value) { return ReadWhole(value, options.seed.emplace()); }},
        {"--size", [&](const std::string& value) { return options.isSizeChosen = ReadSize(value, options.size); }},
    };
    const std::map<std::string_view, bool*> switches{{"--remote", &options.remote},
                                                     {"--full-screen", &options.fullScreen},
                                                     {"--offline", &options.offline},
                                                     {"--verbose", &options.verbose}};

    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        if (const auto found = switches.find(word); found != switches.end()) {
            *found->second = true;
            continue;
        }
        // Only the last word can be the link. The value of a last option does not get here, since
        // the option has already consumed it.
        if (i == count - 1 && !word.starts_with('-')) {
            options.link = word;
            break;
        }
        const auto found = withValue.find(word);
        if (found == withValue.end())
            return "unknown option " + word;
        if (++i == count)
            return word + " needs a value";
        // The value is taken as it stands, even with a leading dash, so "--zone -03:00" works.
        if (!found->second(words[i]))
            return word + " has the invalid value \"" + words[i] + "\"";
    }
    return options;
}

} // namespace town
