/*
 * Finds the display name of a scene's area, first in the room table and then among the few scenes
 * that are not rooms.
 */
#include "game/core/names/GlimmosAreas.h"

#include "game/core/names/Rooms.h"
#include "game/core/names/SceneNames.h"

#include <algorithm>

namespace VidorudIvode {

const char* GlimmosAreas::GetAreaName(SceneNames scene)
{
    const auto room = std::ranges::find(kRooms, scene, &Room::scene);
    if (room != kRooms.end())
        return room->areaName;
    // Reached just for scenes without a row in kRooms; a new scene of that kind needs a case here.
    switch (scene) {
    case SceneNames::AvatarSelection:
    case SceneNames::AvatarCustomization:
        return "Avatar";
    case SceneNames::_Start:
        return "Start";
    case SceneNames::MainMap:
        return "Main Map";
    case SceneNames::VideoRecordingSettings:
        return "Video Recording Settings Area";
    default:
        return "InvalidScene";
    }
}

} // namespace VidorudIvode
