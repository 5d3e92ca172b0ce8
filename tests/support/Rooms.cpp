/*
 * Locates the built content from the path of the running executable, and lists the area scenes
 * found in its pack.
 */
#include "tests/support/Rooms.h"

#include "engine/assets/Pack.h"
#include "game/core/names/SceneNames.h"
#include "game/scenes/SceneNamesExtensions.h"

#include <filesystem>

std::string ContentFolder()
{
    // An executable /out/bin/tests gives /out/content, whatever the working directory is.
    return std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "content";
}

std::vector<std::string> AllRooms()
{
    std::string error;
    const auto pack = engine::Pack::Open(ContentFolder() + "/resources.pack", error);
    std::vector<std::string> rooms;
    // Without an opened pack each scene is skipped, which leaves the list empty.
    for (const auto scene : VidorudIvode::SceneNamesExtensions::GetAllAreasList())
        if (const std::string name(engine::NameOf(scene)); pack && pack->Find("Scenes/" + name))
            rooms.push_back(name);
    return rooms;
}
