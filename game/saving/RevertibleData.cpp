/*
 * Stores values and notes their keys under the active scene, so that ClearSceneData can later
 * delete them by scene name. The list of keys is itself a JSON value. SetInt and SetString write
 * through SavedData, SetIntWithScene through RecordFiles.
 */
#include "game/saving/RevertibleData.h"

#include "engine/reflection/Records.h"
#include "engine/scene/Scenes.h"
#include "game/core/records/RecordFiles.h"
#include "services/base/SavedData.h"

#include <algorithm>

using Kivorra::SavedData;

namespace VidorudIvode {

namespace {

struct RevertibleDataKeys {
    std::vector<std::string> keys;
    void Fields(engine::FieldVisitor& f) { f("keys", keys); }
};

// For a scene named Park the list is stored under Park_revertible_keys.
std::string KeyOf(const std::string& sceneName) { return sceneName + "_revertible_keys"; }

RevertibleDataKeys Load(const std::string& sceneName)
{
    RevertibleDataKeys record;
    engine::FromJson(SavedData::GetJSON(KeyOf(sceneName)), record);
    return record;
}

} // namespace

void RevertibleData::SetInt(const std::string& key, int value) { SetString(key, std::to_string(value)); }

void RevertibleData::SetIntWithScene(const std::string& key, int value)
{
    RecordFiles::SetValue(key, std::to_string(value));
    SaveKey(key);
}

void RevertibleData::SetString(const std::string& key, std::string_view value)
{
    SavedData::SetString(key, value);
    SaveKey(key);
}

void RevertibleData::SaveKey(const std::string& key)
{
    // The scene that is active during the write owns the key, so a value must be set while its
    // scene is active.
    const std::string& scene = engine::Scenes::Active().Name();
    RevertibleDataKeys record = Load(scene);
    // Each key is listed once, so writing a value again leaves the list untouched.
    if (std::ranges::find(record.keys, key) != record.keys.end())
        return;
    record.keys.push_back(key);
    SavedData::SetJSON(KeyOf(scene), engine::ToJson(record));
}

void RevertibleData::ClearSceneData(const std::string& sceneName)
{
    for (const std::string& key : Load(sceneName).keys)
        RecordFiles::DeleteValue(key);
    RecordFiles::DeleteValue(KeyOf(sceneName));
}

} // namespace VidorudIvode
