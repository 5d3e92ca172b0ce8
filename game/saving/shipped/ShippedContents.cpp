#include "game/saving/shipped/ShippedContents.h"

#include "engine/core/Log.h"
#include "engine/platform/Files.h"
#include "engine/scene/Scenes.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/SavableAvatar.h"
#include "game/people/body/AvatarsHeightData.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/DressUpDataBinarySerializer.h"
#include "game/saving/SceneData.h"
#include "game/scenes/SceneNamesExtensions.h"

#include <algorithm>
#include <filesystem>

namespace VidorudIvode {

namespace {

template <class T>
std::vector<T*> FindInScene()
{
    std::vector<T*> found;
    for (const engine::Object* root : engine::Scenes::Active().Roots())
        std::ranges::copy(root->GetAllInChildren<T>(), std::back_inserter(found));
    return found;
}

/// A line for each, so that changes can be read.
template <class Record>
std::string ToLines(const std::vector<Record>& records)
{
    std::string lines;
    for (const Record& record : records)
        lines += (lines.empty() ? "\n        " : ",\n        ") + engine::ToJson(record);
    return lines;
}

template <class Record>
void KeepVersion(Record& record, const std::vector<Record>& known, float newVersion)
{
    const auto before = std::ranges::find(known, record.id, &Record::id);
    record.version = before == known.end() ? newVersion : before->version;
}

void SetPlace(AvatarsSceneData& places, const std::string& id, const std::string& scene)
{
    if (AvatarSceneInfo* place = places.Find(id))
        place->sceneName = scene;
    else
        places.avatarSceneInfo.push_back({id, scene});
}

} // namespace

ShippedContents::ShippedContents(std::string contentFolder, float version)
    : resources(std::move(contentFolder) + "/resources/"), version(version), scene(engine::Scenes::Active().Name())
{
}

int ShippedContents::WriteRoom()
{
    const SaveWithNext waiting; // it is no save of the player's
    const int count = WriteThings() + WritePeople();
    return hasFailed ? 0 : count;
}

int ShippedContents::WriteThings()
{
    const auto known = ReadRecord<SceneData>(SceneData::SCENE_DATA_FILE_NAME, scene);
    const std::set<std::string> taken = IdsElsewhere();
    SceneData data;
    for (SavableItem* item : FindInScene<SavableItem>()) {
        while (taken.contains(item->InstanceID()))
            item->SetRandomItemID();
        SavableItemData record = item->GetSavableItemData();
        KeepVersion(record, known.sceneDataObjects.list, version);
        data.sceneDataObjects.list.push_back(std::move(record));
    }
    for (SavableStaticContainer* container : FindInScene<SavableStaticContainer>())
        if (!container->As<SavableItem>()) {
            SavableStaticContainerData record = container->GetStaticContainerData();
            KeepVersion(record, known.sceneContainerData.list, version);
            data.sceneContainerData.list.push_back(std::move(record));
        }
    WriteRecord<SceneData>(SceneData::SCENE_DATA_FILE_NAME, scene,
                           fmt::format("{{\n    \"sceneDataObjects\": {{\"list\": [{}\n    ]}},\n"
                                       "    \"sceneContainerData\": {{\"list\": [{}\n    ]}}\n}}",
                                       ToLines(data.sceneDataObjects.list), ToLines(data.sceneContainerData.list)));
    return static_cast<int>(data.sceneDataObjects.list.size() + data.sceneContainerData.list.size());
}

std::set<std::string> ShippedContents::IdsElsewhere() const
{
    std::set<std::string> ids;
    for (const SceneNames other : SceneNamesExtensions::GetAllAreasList())
        if (engine::NameOf(other) != scene)
            for (const SavableItemData& record :
                 ReadRecord<SceneData>(SceneData::SCENE_DATA_FILE_NAME, engine::NameOf(other)).sceneDataObjects.list)
                ids.insert(record.id);
    return ids;
}

int ShippedContents::WritePeople()
{
    constexpr std::string_view folder = SaveFolders::AVATARS_SLOTS_DATA;
    auto places = ReadRecord<AvatarsSceneData>(AvatarsSceneData::AVATAR_SCENE_INFO, folder);
    auto heights = ReadRecord<AvatarsHeightData>(AvatarsHeightData::AVATAR_HEIGHT_DATA, folder);
    const std::vector<SavableAvatar*> people = FindInScene<SavableAvatar>();
    for (SavableAvatar* person : people) {
        const std::string& id = person->InstanceID();
        WriteRecord(id, scene, person->GetSavableItemData());
        if (const AttachmentsHandler* outfit = person->GetAttachmentsHandler())
            DressUpDataBinarySerializer::SaveData(outfit->GetItems(), resources + "CustomData/Avatars/" + id);
        SetPlace(places, id, scene);
        if (SavableItemExtensions::IsToddlerOrBaby(person))
            heights.AddAvatarHeightData(1.5f, id);
    }
    WriteRecord(AvatarsSceneData::AVATAR_SCENE_INFO, folder, places);
    WriteRecord(AvatarsSceneData::AVATAR_LOCATIONS, folder, places);
    WriteRecord(AvatarsHeightData::AVATAR_HEIGHT_DATA, folder, heights);
    return static_cast<int>(people.size());
}

template <class Record>
std::string ShippedContents::PathOf(std::string_view name, std::string_view subfolder) const
{
    return resources + DataManager::ResourcePath<Record>(name, subfolder) + ".record.json";
}

template <class Record>
Record ShippedContents::ReadRecord(std::string_view name, std::string_view subfolder) const
{
    Record record;
    std::string json;
    if (!engine::Files::Read(PathOf<Record>(name, subfolder), json))
        engine::FromJson(json, record);
    return record;
}

template <class Record>
void ShippedContents::WriteRecord(std::string_view name, std::string_view subfolder, const Record& record)
{
    WriteRecord<Record>(name, subfolder, engine::ToJson(record));
}

template <class Record>
void ShippedContents::WriteRecord(std::string_view name, std::string_view subfolder, const std::string& json)
{
    const std::string path = PathOf<Record>(name, subfolder);
    std::error_code ignored; // writing will tell
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    if (const std::error_code error = engine::Files::Write(path, json + "\n")) {
        engine::LogError("{}: {}", path, error.message());
        hasFailed = true;
    }
}

} // namespace VidorudIvode
