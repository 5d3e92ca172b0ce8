/*
 * Turns a list of values and colours into one log line, with optional colour tags for the viewer.
 * The constructor hands its arguments to Add from left to right, filling values and colors in
 * step, one colour per value. Format then wraps each placeholder in its colour's tag before fmt
 * fills in the values, so the tag ends up around the finished text.
 */
#include "game/core/log/LogArguments.h"

#include "engine/assets/Asset.h"
#include "engine/core/Log.h"

#include <fmt/format.h>

namespace VidorudIvode {

std::string LogArguments::Colored(std::string_view text, engine::Color color)
{
    if (color == engine::kClear)
        return std::string(text);
    const uint32_t bytes = color.Packed();
    // The lowest byte is written first and the highest is left out, so packed bytes 0x00332211
    // give "#112233".
    return fmt::format("<color=#{:02X}{:02X}{:02X}>{}</color>", bytes & 255, bytes >> 8 & 255, bytes >> 16 & 255, text);
}

void LogArguments::Add(engine::Color color)
{
    // With the arguments ("a", red, 5), red finds "a" uncoloured and colours it; with (red, "a")
    // there is no value yet, so red waits in nextColor. A second colour after the same value also
    // waits for the next one.
    if (!colors.empty() && colors.back() == engine::kClear)
        colors.back() = color;
    else
        nextColor = color;
}

std::string LogArguments::NameOfThing(const engine::Referable* thing)
{
    return thing ? engine::DisplayName(*thing) : std::string();
}

std::string LogArguments::Format(std::string_view format) const
{
    std::string colored;
    std::string_view rest = format;
    try {
        for (const engine::Color color : colors) { // colours map to placeholders in order
            const size_t begin = rest.find('{'), end = rest.find('}', begin);
            // A missing '{' also ends here, because a search for '}' that starts at npos finds
            // nothing.
            if (end == rest.npos)
                throw fmt::format_error(
                    fmt::format("There are more arguments provided than expected by the Input string format items "
                                "(\"{{0}} {{1}}\" etc.)\nInput string: '{}'. Args count: {}",
                                format, colors.size()));
            // For "Hp {} of {}" with only the first value coloured, this builds "Hp
            // <color=...>{}</color> of {}".
            colored += rest.substr(0, begin);
            colored += Colored(rest.substr(begin, end + 1 - begin), color);
            rest.remove_prefix(end + 1);
        }
        // Placeholders beyond the number of values are still in rest, so fmt throws for them and
        // the handler below deals with it.
        return fmt::vformat(colored.append(rest), values);
    } catch (const fmt::format_error& error) {
        engine::LogError("Exception thrown while trying to use formatted log - please check if format is correct.\n{}",
                         error.what());
        return "String format with exception: " + std::string(format);
    }
}

} // namespace VidorudIvode
