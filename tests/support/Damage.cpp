/*
 * Spoils a file's bytes by a randomly chosen method and describes what was done. The methods share
 * one signature: they edit the string in place and return the description, so DamageFile can pick
 * one, run it and write the result back. DamageRecord unpacks the JSON of a record, hands it to
 * DamageValue and packs it again, and DamageValue falls back on DamageBytes when it finds no
 * value. All chance comes from the caller's generator, so a run can be repeated from its seed.
 */
#include "tests/support/Damage.h"

#include "engine/platform/Files.h"
#include "engine/render/Image.h"

#include <fmt/format.h>

#include <array>
#include <regex>
#include <vector>

namespace {

constexpr size_t kRecordHead = 22; // see RecordFiles.cpp

// The bytes must not be empty, as a position is drawn modulo their number.
std::string DamageBytes(std::string& bytes, std::mt19937& random)
{
    const size_t at = random() % bytes.size();
    switch (random() % 4) {
    case 0:
        bytes.clear();
        return "emptied";
    case 1:
        bytes.resize(at);
        return fmt::format("cut at {}", at);
    case 2:
        // Near the end fewer than 16 bytes are replaced but 16 zeros are still written, so the
        // file can grow: at 95 of 100 bytes it becomes 111 long.
        bytes.replace(at, 16, 16, '\0');
        return fmt::format("zeroed at {}", at);
    default:
        bytes[at] ^= static_cast<char>(1 << random() % 8);
        return fmt::format("a bit flipped at {}", at);
    }
}

/// Components keep their JSON in strings, so this matches values with any depth of escaping.
std::string DamageValue(std::string& json, std::mt19937& random)
{
    // Group 1 is a bare number, true, false or empty list; group 2 is the text between quotes. A
    // match starts at the colon, bracket or comma before the value, and the final lookahead leaves
    // out keys.
    static const std::regex value(R"([:\[,] ?(?:(-?\d[\d.e+-]*|true|false|\[\])|\\*"([\w /.-]*)\\*"(?!:)))");
    static const std::string overlong(300, '9'); // no file can have such a name
    static const std::array wrong{
        "-1",  "0",    "7",    "1000", "2147483647", "-2147483648", "99999999999999999999", "3e38", "-1e9", "1e308",
        "0.5", "null", "true", "[]",   "{}",         "[[1]]",       overlong.c_str()};
    const std::vector<std::smatch> all(std::sregex_iterator(json.begin(), json.end(), value), {});
    if (all.empty())
        return DamageBytes(json, random);
    const std::smatch& match = all[random() % all.size()];
    const char* with = wrong[random() % wrong.size()];
    // A text loses its quotes half the time, which changes its type as well: with 7, :"cafe"
    // becomes :7 instead of :"7". The match begins with the separator, so one character is skipped
    // to keep it.
    const bool dropsQuotes = match[2].matched && random() % 2 == 0;
    const auto group = match[1].matched ? 1 : 2;
    const size_t from = dropsQuotes ? match.position() + 1 : match.position(group);
    const size_t length = dropsQuotes ? match.length() - 1 : match.length(group);
    const size_t context = std::min<size_t>(from, 30);
    // Built before the replacement, while the old value and up to 30 characters before it are
    // still there.
    std::string what = fmt::format("{} -> {}", json.substr(from - context, context + length), with);
    json.replace(from, length, with);
    return what;
}

// A record here is a fixed head, the length of the text, the JSON and one closing byte. Only the
// JSON is damaged; the rest is rebuilt around it.
std::string DamageRecord(std::string& file, std::mt19937& random)
{
    size_t start = kRecordHead;
    // A set high bit means that another length byte follows. A length of 300 is stored as 172 and
    // 2, since 300 = 2 * 128 + 44 and 44 + 128 = 172.
    while (file[start++] & 128) // the text's length, in groups of 7 bits
        ;
    std::string json = file.substr(start, file.size() - start - 1);
    std::string what = DamageValue(json, random);
    file.resize(kRecordHead);
    size_t length = json.size();
    // The new value may be longer or shorter, so the length is encoded again. With the old one the
    // parser would stop before reaching the wrong value.
    for (; length >= 128; length >>= 7)
        file += static_cast<char>(length | 128);
    file += static_cast<char>(length) + json + '\x0B';
    return what;
}

// Ignores the old content and writes a valid PNG of another size, possibly as lopsided as 1 by
// 1500.
std::string DamagePicture(std::string& file, std::mt19937& random)
{
    static constexpr std::array sizes{1, 3, 61, 500, 1500};
    const engine::Image image(sizes[random() % sizes.size()], sizes[random() % sizes.size()]);
    const std::vector<char> png = image.ToPng(engine::Image::Alpha::Keep);
    file.assign(png.begin(), png.end());
    return fmt::format("{} by {} pixels", image.Width(), image.Height());
}

} // namespace

std::string DamageFile(const std::string& path, std::mt19937& random)
{
    std::string bytes;
    // An unreadable file is left alone, and the error's text serves as the description.
    if (const std::error_code error = engine::Files::Read(path, bytes))
        return error.message();
    const auto damage = random() % 2 == 0         ? DamageBytes
                        : path.ends_with(".data") ? DamageRecord
                        : path.ends_with(".png")  ? DamagePicture
                                                  : DamageValue;
    std::string what = damage(bytes, random);
    engine::Files::Write(path, bytes);
    return what;
}
