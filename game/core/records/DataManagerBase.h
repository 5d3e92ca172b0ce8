#pragma once

#include "engine/reflection/Document.h"
#include "engine/reflection/Fields.h"

#include <algorithm>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace VidorudIvode {

/// Stores records that are too large or too many for SavedData, one file each:
/// "<root>/<subfolder>/<type>/<name>.data" in the player's data folder, where
/// the root defaults to "Data". Access is synchronous, unless writes are grouped
/// (see RecordFiles). An unreadable file counts as missing but is kept on disk.
class DataManagerBase {
public:
    /// Without `useBinaryFormatter` the file is plain JSON, written immediately, and only LoadDataFromPath reads it.
    template <class T>
    static void SaveData(std::string_view fileName, const T& record, std::string_view subfolder = {},
                         std::string_view customRootName = {}, bool useBinaryFormatter = true)
    {
        Write(FilePath(typeid(record), fileName, subfolder, customRootName), engine::ValueOf(record),
              useBinaryFormatter);
    }
    template <class T>
    static std::optional<T> LoadData(std::string_view fileName, std::string_view subfolder = {},
                                     std::string_view customRootName = {})
    {
        return LoadDataFromPath<T>(FilePath(typeid(T), fileName, subfolder, customRootName));
    }
    /// Sorted by name; nullopt if the folder does not exist.
    template <class T>
    static std::optional<std::vector<T>> LoadAllData(std::string_view subfolder = {},
                                                     std::string_view customRootName = {})
    {
        const std::string folder = FolderPath(typeid(T), subfolder, customRootName);
        const auto files = FilesIn(folder);
        if (!files)
            return {};
        std::vector<T> records;
        for (const std::string& file : *files)
            if (file.ends_with(DATA_EXTENSION))
                if (auto record = LoadDataFromPath<T>(folder + "/" + file))
                    records.push_back(std::move(*record));
        return records;
    }
    /// The file names, with their extensions.
    template <class T>
    static std::optional<std::vector<std::string>> GetAllFiles(std::string_view subfolder = {},
                                                               std::string_view customRootName = {})
    {
        return FilesIn(FolderPath(typeid(T), subfolder, customRootName));
    }
    template <class T>
    static int GetEntriesCount(std::string_view subfolder = {})
    {
        const auto files = GetAllFiles<T>(subfolder).value_or(std::vector<std::string>());
        return static_cast<int>(
            std::ranges::count_if(files, [](const std::string& file) { return file.ends_with(DATA_EXTENSION); }));
    }
    template <class T>
    static bool HasData(std::string_view fileName, std::string_view subfolder = {},
                        std::string_view customRootName = {})
    {
        return Exists(FilePath(typeid(T), fileName, subfolder, customRootName));
    }
    template <class T>
    static void DeleteDataFile(std::string_view fileName, std::string_view subfolder = {},
                               std::string_view customRootName = {})
    {
        Delete(FilePath(typeid(T), fileName, subfolder, customRootName));
    }
    template <class T>
    static void DeleteDataFolder(std::string_view subfolder = {}, std::string_view customRootName = {})
    {
        DeleteFolder(FolderPath(typeid(T), subfolder, customRootName));
    }
    /// Overwrites a record of the same name in the target folder.
    template <class T>
    static void MoveDataTo(std::string_view fileName, std::string_view subfolder, std::string_view toFolder)
    {
        Move(FilePath(typeid(T), fileName, subfolder), FilePath(typeid(T), fileName, toFolder));
    }
    /// Deletes a root folder, "Data" by default, or a folder in one: "Data/MainMap".
    static void DeleteAllData(std::string_view rootFolderName = {});

protected:
    /// The path is relative to the player's data folder.
    template <class T>
    static std::optional<T> LoadDataFromPath(const std::string& path, bool useBinaryFormatter = true)
    {
        T record;
        IsWhole* isWhole = nullptr;
        if constexpr (requires { &T::IsWhole; })
            isWhole = &T::IsWhole;
        return Read(path, engine::ValueOf(record), isWhole, useBinaryFormatter) ? std::optional(std::move(record))
                                                                                : std::nullopt;
    }

    /// "<root>/<subfolder>/<type>", the type by its short name.
    static std::string RelativeFolder(const std::type_info& type, std::string_view subfolder, std::string_view root);

private:
    static constexpr std::string_view ROOT_DATA_FOLDER_NAME = "Data";
    static constexpr std::string_view DATA_EXTENSION = ".data";

    /// Optional static validator on a record type. JSON that it rejects counts as damaged.
    using IsWhole = bool(engine::Node json);

    // These log an error and return an empty path if a segment is empty, "." or "..".
    static std::string FolderPath(const std::type_info& type, std::string_view subfolder, std::string_view root);
    static std::string FilePath(const std::type_info& type, std::string_view fileName, std::string_view subfolder,
                                std::string_view root = {});

    static void Write(const std::string& path, const engine::Value& record, bool useBinaryFormatter);
    static bool Read(const std::string& path, const engine::Value& record, IsWhole* isWhole, bool useBinaryFormatter);
    static std::optional<std::vector<std::string>> FilesIn(const std::string& folder);
    static bool Exists(const std::string& path);
    static void Delete(const std::string& path);
    static void DeleteFolder(const std::string& path);
    static void Move(const std::string& from, const std::string& to);
};

/// A list in a record, stored as {"list": […]}.
template <class T>
struct SerializableList {
    std::vector<T> list;
    void Fields(engine::FieldVisitor& f) { f("list", list); }
};

} // namespace VidorudIvode
