/*
 * Turns record types into save paths and moves records between memory and storage as JSON. Paths
 * built by FolderPath and FilePath pass through Checked, which returns an empty string for an
 * invalid one; the storage functions treat an empty path as nothing to do, so a refused path never
 * reaches the disk. Write and Read choose between RecordFiles and a plain file, while listing,
 * moving and deleting go through RecordFiles.
 */
#include "game/core/records/DataManagerBase.h"

#include "engine/core/Log.h"
#include "engine/platform/Files.h"
#include "engine/reflection/Records.h"
#include "game/core/log/Log.h"
#include "game/core/records/RecordDisk.h"
#include "game/core/records/RecordFiles.h"

#include <cxxabi.h>

#include <fmt/format.h>

#include <cstdlib>
#include <filesystem>
#include <memory>

namespace VidorudIvode {

namespace {

/// Without namespace and enclosing class.
std::string ShortName(const std::type_info& type)
{
    // The demangler allocates its result with malloc, so it must be released with free, not
    // delete.
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                      std::free);
    const std::string_view whole = name.get();
    // "VidorudIvode::SavedStats" becomes "SavedStats". Without a colon, rfind gives npos, and
    // adding 1 wraps to 0, which keeps the whole name. This name is part of the save path, so
    // renaming a record type changes where its files are looked for.
    return std::string(whole.substr(whole.rfind(':') + 1));
}

/// Logs an error and returns an empty path if a segment is empty, "." or "..".
std::string Checked(std::string path)
{
    // With an empty id, "Data/" + id would refer to all data.
    if (RecordFiles::IsPath(path))
        return path;
    engine::LogError("Refused the invalid save path \"{}\"", path);
    return {};
}

std::optional<std::string> ReadPlain(const std::string& path)
{
    std::string text;
    // Files::Read returns an error that tests true on failure, hence the reversed-looking choice.
    return engine::Files::Read(RecordDisk::FullPath(path), text) ? std::nullopt : std::optional(text);
}

void TellOfAvatar(const std::string& path)
{
    if (path.starts_with("Data/Avatars Slots Data/") && Log::IsWatched(LogArea::SavingSystem))
        Log::Message(fmt::format("<color=green>Saving avatar {}</color>", std::filesystem::path(path).stem().string()),
                     LogArea::SavingSystem);
}

} // namespace

std::string DataManagerBase::RelativeFolder(const std::type_info& type, std::string_view subfolder,
                                            std::string_view root)
{
    // SavedStats gives "Data/SavedStats" without a subfolder and "Data/Sub/SavedStats" with "Sub".
    return fmt::format("{}/{}{}{}", root.empty() ? ROOT_DATA_FOLDER_NAME : root, subfolder,
                       subfolder.empty() ? "" : "/", ShortName(type));
}

std::string DataManagerBase::FolderPath(const std::type_info& type, std::string_view subfolder, std::string_view root)
{
    return Checked(RelativeFolder(type, subfolder, root));
}

std::string DataManagerBase::FilePath(const std::type_info& type, std::string_view fileName, std::string_view subfolder,
                                      std::string_view root)
{
    // An empty file name gets no extension, so the path ends in a slash and Checked refuses it.
    // With the extension added, it would pass as an ordinary name.
    return Checked(fmt::format("{}/{}{}", RelativeFolder(type, subfolder, root), fileName,
                               fileName.empty() ? "" : DATA_EXTENSION));
}

void DataManagerBase::Write(const std::string& path, const engine::Value& record, bool useBinaryFormatter)
{
    if (path.empty())
        return;
    TellOfAvatar(path);
    std::string json;
    engine::WriteValue(json, record);
    if (useBinaryFormatter)
        RecordFiles::Write(path, std::move(json));
    else if (const std::error_code error = RecordDisk::WritePlain(RecordDisk::FullPath(path), json))
        engine::LogError("{} could not be saved: {}", path, error.message());
}

bool DataManagerBase::Read(const std::string& path, const engine::Value& record, IsWhole* isWhole,
                           bool useBinaryFormatter)
{
    // A refused path and a failed read both give no text, and the caller gets false without a
    // damage report.
    const auto json = path.empty() ? std::nullopt : useBinaryFormatter ? RecordFiles::Read(path) : ReadPlain(path);
    if (!json)
        return false;
    const auto parsed = engine::Document::Parse(*json);
    const auto* document = std::get_if<engine::Document>(&parsed);
    // Text that does not parse, a root that is not a map and a rejection by the optional isWhole
    // check all count as damage. The record is not touched until these checks have passed.
    if (!document || !document->Root().IsMap() || (isWhole && !isWhole(document->Root()))) {
        RecordFiles::ReportDamage(path);
        return false;
    }
    engine::ReadValue(record, document->Root(), {});
    return true;
}

std::optional<std::vector<std::string>> DataManagerBase::FilesIn(const std::string& folder)
{
    // A refused folder gives nullopt, which differs from an empty list.
    return folder.empty() ? std::nullopt : RecordFiles::List(folder);
}

bool DataManagerBase::Exists(const std::string& path) { return !path.empty() && RecordFiles::Exists(path); }

void DataManagerBase::Delete(const std::string& path)
{
    if (!path.empty())
        RecordFiles::Delete(path);
}

void DataManagerBase::DeleteFolder(const std::string& path)
{
    if (!path.empty())
        RecordFiles::DeleteFolder(path);
}

void DataManagerBase::Move(const std::string& from, const std::string& to)
{
    if (!from.empty() && !to.empty())
        RecordFiles::Move(from, to);
}

void DataManagerBase::DeleteAllData(std::string_view rootFolderName)
{
    // An empty name stands for the root of all ordinary records, so DeleteAllData with "" deletes
    // the "Data" folder.
    DeleteFolder(Checked(std::string(rootFolderName.empty() ? ROOT_DATA_FOLDER_NAME : rootFolderName)));
}

} // namespace VidorudIvode
