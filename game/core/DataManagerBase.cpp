/*
 * Stores records below the player's data folder, one to a file. A path is put together from a
 * root, an optional subfolder, the name of the record's type and a file name; PathInData then
 * makes it absolute, or logs an error and returns an empty path. Write turns a record into JSON,
 * wraps it and saves it, and Read takes the same steps backwards. Write, Delete and Move do
 * nothing when given an empty path.
 */
#include "game/core/DataManagerBase.h"

#include "engine/core/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/reflection/Records.h"

#include <cxxabi.h>

#include <algorithm>
#include <filesystem>
#include <memory>
#include <ranges>

namespace fs = std::filesystem;

namespace VidorudIvode {

namespace {

// A file holds one text, the record's JSON, as a stream of the binary format [MS-NRBF]: its head and
// the mark of a text; the length in groups of seven bits, the lowest first; the text; the end.
constexpr std::string_view kHead("\0\1\0\0\0\xFF\xFF\xFF\xFF\1\0\0\0\0\0\0\0\6\1\0\0\0", 22);
constexpr char kEnd = 0x0B;

// A set top bit says that another group of the length follows. For 300 bytes the loop appends
// 0xAC, the low bits 44 plus 128, and the remaining 2 follows as the last group.
std::string Wrap(std::string_view json)
{
    std::string file(kHead);
    size_t length = json.size();
    for (; length >= 128; length >>= 7)
        file += static_cast<char>(length | 128);
    file += static_cast<char>(length);
    return file.append(json) + kEnd;
}

// The result is a view into `file`, which must outlive it. The match has to be exact: the same
// head, a length of at most five bytes, and a text and end mark that reach precisely to the end of
// the file.
std::optional<std::string_view> Unwrap(std::string_view file)
{
    size_t at = kHead.size(), length = 0;
    if (!file.starts_with(kHead))
        return {};
    for (int shift = 0; shift < 35 && at < file.size(); shift += 7) {
        const auto byte = static_cast<unsigned char>(file[at++]);
        length |= static_cast<size_t>(byte & 127) << shift;
        if (byte < 128)
            return at + length + 1 == file.size() && file.back() == kEnd ? std::optional(file.substr(at, length))
                                                                         : std::nullopt;
    }
    return {};
}

/// Of an id that is empty, "Data/" + id would be everything.
bool LeadsAstray(std::string_view relativePath)
{
    return std::ranges::any_of(std::views::split(relativePath, '/'), [](const auto& range) {
        const std::string_view part(range.begin(), range.end());
        return part.empty() || part == "." || part == "..";
    });
}

std::string PathInData(std::string_view relativePath)
{
    if (!LeadsAstray(relativePath))
        return fmt::format("{}/{}", engine::Folders::Get().data, relativePath);
    engine::LogError("\"{}\" is no place for the player's data", relativePath);
    return {};
}

/// Without namespace and enclosing class.
std::string ShortName(const std::type_info& type)
{
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                      std::free);
    const std::string_view whole = name.get();
    // Without a colon, rfind gives npos, and npos + 1 wraps to 0, which keeps the whole name.
    return std::string(whole.substr(whole.rfind(':') + 1));
}

void Report(const std::string& path, const std::error_code& error)
{
    if (error)
        engine::LogError("{}: {}", path, error.message());
}

} // namespace

// The type's name is part of the path, so after renaming a class its existing files are no longer
// found.
std::string DataManagerBase::RelativeFolder(const std::type_info& type, std::string_view subfolder,
                                            std::string_view root)
{
    return fmt::format("{}/{}{}{}", root.empty() ? ROOT_DATA_FOLDER_NAME : root, subfolder,
                       subfolder.empty() ? "" : "/", ShortName(type));
}

std::string DataManagerBase::FolderPath(const std::type_info& type, std::string_view subfolder, std::string_view root)
{
    return PathInData(RelativeFolder(type, subfolder, root));
}

std::string DataManagerBase::FilePath(const std::type_info& type, std::string_view fileName, std::string_view subfolder,
                                      std::string_view root)
{
    // Without a file name the extension is left off too, so that the path ends in a slash and
    // PathInData refuses it.
    return PathInData(fmt::format("{}/{}{}", RelativeFolder(type, subfolder, root), fileName,
                                  fileName.empty() ? "" : DATA_EXTENSION));
}

void DataManagerBase::Write(const std::string& path, const engine::Value& record)
{
    if (path.empty())
        return;
    std::string json;
    engine::WriteValue(json, record);
    const std::string file = Wrap(json);
    std::error_code error = engine::Files::Write(path, file);
    // Folders are created only once a write has failed for lack of them. The second write then
    // decides which error is reported.
    if (error == std::errc::no_such_file_or_directory) {
        fs::create_directories(fs::path(path).parent_path(), error);
        error = engine::Files::Write(path, file);
    }
    Report(path, error);
}

bool DataManagerBase::Read(const std::string& path, const engine::Value& record)
{
    std::string file;
    const std::error_code error = engine::Files::Read(path, file);
    if (error && error != std::errc::no_such_file_or_directory)
        Report(path, error);
    // A missing file, an empty one and one that holds an empty text all count as no record,
    // without an error in the log.
    if (error || file.empty())
        return false;
    const auto json = Unwrap(file);
    if (json && json->empty())
        return false;
    if (json && engine::ReadJson(record, *json))
        return true;
    engine::LogError("{} is damaged: it is left as it is, and passed over", path);
    return false;
}

std::optional<std::vector<std::string>> DataManagerBase::FilesIn(const std::string& folder)
{
    std::vector<std::string> names;
    // An empty list means that there was nothing to list, nullopt that the folder could not be
    // listed.
    return folder.empty() || engine::Files::List(folder, names) ? std::nullopt : std::optional(std::move(names));
}

void DataManagerBase::Delete(const std::string& path)
{
    std::error_code error;
    // Removes a file or a whole folder; a path that does not exist is no error.
    if (!path.empty())
        fs::remove_all(path, error);
    Report(path, error);
}

void DataManagerBase::Move(const std::string& from, const std::string& to)
{
    if (from.empty() || to.empty() || !fs::exists(from))
        return;
    std::error_code error;
    fs::create_directories(fs::path(to).parent_path(), error);
    // A rename creates no folders, so the target's parent has to exist by now.
    fs::rename(from, to, error);
    Report(to, error);
}

void DataManagerBase::DeleteAllData(std::string_view rootFolderName) { Delete(PathInData(rootFolderName)); }

} // namespace VidorudIvode
