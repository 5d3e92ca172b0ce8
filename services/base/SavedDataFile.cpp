/*
 * Turns the stored pairs into a JSON file and back. Write sorts and pads the text, puts it into
 * the temporary file, reads that back, and only then replaces the main file. Read returns nothing
 * and fills `error` when a file cannot be used. Write returns its fault as text, empty for
 * success, and names the file without its folder.
 */
#include "services/base/SavedDataFile.h"

#include "engine/platform/Files.h"
#include "engine/reflection/Records.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>

using engine::Files;

namespace Kivorra {

namespace {

/// Length in UTF-16 code units, the unit of the file's padding.
size_t Units(std::string_view text)
{
    size_t units = 0;
    for (const char c : text) {
        const auto byte = static_cast<unsigned char>(c);
        // Continuation bytes count 0, lead bytes of four-byte sequences 2, as they become
        // surrogate pairs, and others 1: a two-byte "é" gives 1, an emoji of four bytes 2.
        units += (byte & 0xC0) == 0x80 ? 0 : byte >= 0xF0 ? 2 : 1;
    }
    return units;
}

std::string ToText(const std::vector<std::pair<std::string, std::string>>& pairs)
{
    std::string text = "{\n\t\"pairs\":[";
    bool isFirst = true;
    for (const auto& [key, value] : pairs) {
        text += isFirst ? "\n\t\t{\n\t\t\t\"k\":" : ",\n\t\t{\n\t\t\t\"k\":";
        isFirst = false;
        engine::WriteText(text, key);
        text += ",\n\t\t\t\"v\":";
        engine::WriteText(text, value);
        text += "\n\t\t}";
    }
    return text += "\n\t]\n}";
}

/// Pads small stores with blanks to a fixed length.
void Fill(std::string& text)
{
    constexpr size_t kLength = 100'000;
    const size_t units = Units(text);
    if (units >= kLength)
        return;
    text += '\n';
    // The newline takes one unit: a text of 300 gets it and 99,699 blanks, which a JSON parser
    // skips as whitespace.
    text.append(kLength - units - 1, ' ');
}

std::string CannotWrite(const std::string& path, std::error_code error)
{
    return fmt::format("SavedData: {} cannot be written: {}", std::filesystem::path(path).filename().string(),
                       error.message());
}

} // namespace

void SavedDataParserPair::Fields(engine::FieldVisitor& f)
{
    f("k", k);
    f("v", v);
}

void SavedDataParserPairs::Fields(engine::FieldVisitor& f) { f("pairs", pairs); }

SavedPairs SavedDataParserPairs::ToDictionary() const
{
    SavedPairs dictionary;
    // If a key occurs twice, the later pair wins.
    for (const SavedDataParserPair& pair : pairs)
        dictionary.insert_or_assign(pair.k, pair.v);
    return dictionary;
}

SavedDataFile::SavedDataFile(const std::string& folder)
    : main(folder + "/saved_data.json"),
      next(folder + "/saved_data_temp.json"),
      backup(folder + "/saved_data_backup.json")
{
}

bool SavedDataFile::Exists() const
{
    std::error_code ignored;
    return std::filesystem::exists(main, ignored);
}

std::vector<std::string> SavedDataFile::Delete() const
{
    std::vector<std::string> deleted;
    for (const std::string& path : Paths()) {
        std::error_code error;
        // A missing file gives false without an error, so only names of files really removed are
        // listed.
        if (std::filesystem::remove(path, error))
            deleted.push_back(path.substr(path.rfind('/') + 1));
    }
    return deleted;
}

std::optional<SavedDataParserPairs> SavedDataFile::Read(const std::string& path, std::string& error)
{
    std::string text;
    if (const std::error_code fault = Files::Read(path, text)) {
        error = fault == std::errc::no_such_file_or_directory ? "saved data doesn't exists" : fault.message();
        return {};
    }
    const auto parsed = engine::Document::Parse(text);
    if (const auto* fault = std::get_if<engine::ParseError>(&parsed)) {
        error = fmt::format("line {}", fault->line); // the parser's message quotes the text
        return {};
    }
    const engine::Node root = std::get<engine::Document>(parsed).Root();
    // The text may parse as JSON and still be, say, a list.
    if (!root.IsMap()) {
        error = "the file is not a JSON object";
        return {};
    }
    SavedDataParserPairs document;
    engine::ReadValue(engine::ValueOf(document), root, {});
    return document;
}

std::string SavedDataFile::Write(std::vector<std::pair<std::string, std::string>> pairs) const
{
    std::ranges::sort(pairs); // deterministic output
    std::string text = ToText(pairs);
    const size_t length = text.size();
    Fill(text);
    std::string fault;
    std::error_code error = Files::WriteThrough(next, text);
    if (error) { // an almost full disk may have space without the padding
        // Cuts back to the text before Fill, so just the padding is lost.
        text.resize(length);
        error = Files::WriteThrough(next, text);
    }
    // The main file is read only after two failed attempts; if it is unusable, the backup stays,
    // as it may be the last good copy.
    if (error && Read(main, fault)) { // then nobody needs the backup, whose place this file can take
        std::error_code ignored;
        std::filesystem::remove(backup, ignored);
        error = Files::WriteThrough(next, text);
    }
    if (error)
        return CannotWrite(next, error);
    // Reading the file back catches damage before the main file is touched.
    if (!Read(next, fault))
        return "SavedData::IsJsonFileValid: " + fault;
    // Without a main file there is nothing to replace, so the same text is written to it directly.
    error = Exists() ? Files::Replace(main, next, backup) : Files::WriteThrough(main, text);
    if (error)
        return CannotWrite(main, error);
    return {};
}

} // namespace Kivorra
