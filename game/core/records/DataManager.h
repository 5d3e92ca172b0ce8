/*
 * Adds named folders and shipped default records to the base class's storage. The loading
 * templates build a path from the record's type, then pass through LoadShipped to the untyped
 * ReadShipped, which fills the record by reflection.
 */
#pragma once

#include "engine/assets/Assets.h"
#include "engine/scene/Scenes.h"
#include "game/core/records/DataManagerBase.h"

#include <fmt/format.h>

namespace VidorudIvode {

/// Record storage: the game's folder layout, and the default records shipped as content.
class DataManager : public DataManagerBase {
public:
    // Root folders next to "Data".
    static constexpr std::string_view GLAM_CHANGES_ROOT_FOLDER = "GlamChanges"; // one folder per avatar
    static constexpr std::string_view PHOTOS_ROOT_FOLDER_NAME = "Photos";       // image files, not records
    static constexpr std::string_view FREE_DRAWINGS_FOLDER_NAME = "FreestyleDrawings";

    // The default scene is looked up at each call, so the record goes to the subfolder of the
    // scene active at that moment.
    template <class T>
    static void SaveSceneItem(std::string_view fileName, const T& record,
                              std::string_view sceneName = engine::Scenes::Active().Name())
    {
        SaveData(fileName, record, sceneName);
    }
    // Removes the avatar's whole folder, whatever record types it holds. An empty id leaves an
    // empty path segment, which the base class refuses, so the other avatars' folders stay.
    static void DeleteAvatarStylingItemChanges(std::string_view avatarId);

    /// "CustomData/<subfolder>/<type>/<name>", from a file NAME.record.json.
    template <class T>
    static std::string ResourcePath(std::string_view fileName, std::string_view subfolder = {})
    {
        return fmt::format("{}/{}", RelativeFolder(typeid(T), subfolder, DATA_FOLDER_NAME), fileName);
    }
    template <class T>
    static std::optional<T> LoadDataFromResources(std::string_view fileName, std::string_view subfolder = {})
    {
        return LoadShipped<T>(ResourcePath<T>(fileName, subfolder));
    }
    template <class T>
    static std::vector<T> LoadAllDataFromResources(std::string_view subfolder = {})
    {
        std::vector<T> records;
        // A file that cannot be loaded is skipped, so the result may be shorter than the listing.
        for (const std::string& path : engine::Assets::List(RelativeFolder(typeid(T), subfolder, DATA_FOLDER_NAME)))
            if (auto record = LoadShipped<T>(path))
                records.push_back(std::move(*record));
        return records;
    }

private:
    static constexpr std::string_view DATA_FOLDER_NAME = "CustomData";

    template <class T>
    static std::optional<T> LoadShipped(const std::string& path)
    {
        T record;
        // The condition runs first, so the record is filled before it is moved into the result.
        return ReadShipped(path, engine::ValueOf(record)) ? std::optional(std::move(record)) : std::nullopt;
    }
    static bool ReadShipped(const std::string& path, const engine::Value& record);
};

} // namespace VidorudIvode
