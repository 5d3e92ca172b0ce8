/*
 * Sorts scenes into categories. The room categories are read from kRooms, while the interface,
 * unused and recording lists are written out by hand. Nearly all queries are plain searches
 * without state, so a new room needs only its kRooms entry, but any other new scene must be put in
 * a list here.
 */
#include "game/scenes/SceneNamesExtensions.h"

#include "engine/core/Log.h"
#include "game/core/names/Rooms.h"
#include "game/core/names/SceneNames.h"

#include <algorithm>
#include <array>
#include <iterator>

namespace VidorudIvode {

namespace {

using enum SceneNames;

// Built at compile time with one entry per room, in the order of kRooms.
constexpr auto areaScenes = [] {
    std::array<SceneNames, kRooms.size()> scenes{};
    std::ranges::transform(kRooms, scenes.begin(), &Room::scene);
    return scenes;
}();
constexpr SceneNames interfaceScenes[] = {AvatarSelection, AvatarCustomization, MainMap};
// ScenesManagement::GetSceneNameEnum returns _Start for names it doesn't know, so such names count
// as unused too.
constexpr SceneNames unusedScenes[] = {_Start, VideoRecordingSettings};
constexpr SceneNames blockRecordingScenes[] = {AvatarSelection, AvatarCustomization};

bool IsIn(std::span<const SceneNames> scenes, SceneNames scene)
{
    return std::ranges::find(scenes, scene) != scenes.end();
}

} // namespace

bool SceneNamesExtensions::IsAreaScene(SceneNames scene) { return IsIn(areaScenes, scene); }
bool SceneNamesExtensions::IsMainAreaScene(SceneNames scene)
{
    // A main scene is a room that names itself as its firstRoom.
    return scene != MoonlitManorFirstFloor && std::ranges::any_of(kRooms, [=](const Room& room) {
               return room.scene == scene && room.firstRoom == scene;
           });
}
bool SceneNamesExtensions::IsInterfaceScene(SceneNames scene) { return IsIn(interfaceScenes, scene); }
bool SceneNamesExtensions::IsUnusedScene(SceneNames scene) { return IsIn(unusedScenes, scene); }
bool SceneNamesExtensions::BlockRecording(SceneNames scene) { return IsIn(blockRecordingScenes, scene); }
bool SceneNamesExtensions::IsHomeAreaScene(SceneNames scene)
{
    return std::ranges::any_of(kRooms, [=](const Room& room) { return room.scene == scene && room.isHome; });
}

bool SceneNamesExtensions::IsHomeAreaScene(std::string_view sceneName)
{
    // A name that matches no scene gives false.
    const auto scene = engine::FromName<SceneNames>(sceneName);
    return scene && IsHomeAreaScene(*scene);
}

std::span<const SceneNames> SceneNamesExtensions::GetAllAreasList() { return areaScenes; }

void SceneNamesExtensions::ValidateSceneCount()
{
    // With N rooms this must equal N + 3 + 2 names. blockRecordingScenes is left out because its
    // scenes are already in interfaceScenes.
    const size_t listed = std::size(areaScenes) + std::size(interfaceScenes) + std::size(unusedScenes);
    if (listed != NamesOf(SceneNames()).Entries().size())
        engine::LogError("SceneNamesExtensions areaScenes, interfaceScenes and unusedScenes lists doesn't include all "
                         "SceneNames or has duplicates. \nMake sure all SceneNames are included only once in either "
                         "list!");
}

} // namespace VidorudIvode
