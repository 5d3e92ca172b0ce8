/*
 * Launches, steers and quits one player's game in the test's own process, and reads back what it
 * has stored. Start opens the files under `folder / at`, so changing `at` between two launches
 * continues from another copy of them. Find, Drag and GoTo act on the running game and need a
 * Start before them. Record reads a single file straight from the disk, while Census goes through
 * DataManager and follows the stored ids from container to container.
 */
#include "tests/support/Town.h"

#include "engine/physics/Collider.h"
#include "engine/platform/Files.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "game/core/names/SceneNames.h"
#include "game/people/AvatarsSceneData.h"
#include "game/saving/PackedItemData.h"
#include "game/saving/SceneSavableItemsData.h"
#include "game/scenes/SceneNamesExtensions.h"
#include "game/scenes/ScenesManagement.h"
#include "tests/support/DiskSteps.h"
#include "tests/support/Taps.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>

using engine::Object;
using engine::Vec2;
using namespace VidorudIvode;

void Town::Start(const std::string& scene)
{
    // The old run has to end before the next one opens the same files. On a first launch there is
    // nothing to reset.
    Quit();
    play.emplace(town::GameOptions{.folders = {.data = DataFolder(), .preferences = folder / (at + "/preferences")},
                                   .scene = scene});
    Frames(4);
}

Object& Town::Find(const std::string& name, int number) const
{
    // The walk goes depth first, parents before children, and `number` counts down at each match.
    // With 1, the first match lowers it to 0 and the second is taken. The walk runs on after that,
    // but `!found` keeps the first hit.
    Object* found = nullptr;
    const auto walk = [&](auto& self, const std::vector<Object*>& objects) -> void {
        for (Object* object : objects) {
            const bool isMeant = object->Name() == name || object->Name() == name + std::string(engine::kCopySuffix);
            if (!found && isMeant && number-- == 0)
                found = object;
            self(self, object->Children());
        }
    };
    walk(walk, engine::Scenes::Active().Roots());
    EXPECT_TRUE(found) << name;
    // A failed search still has to return a reference, so the test goes on with an empty object
    // after the failure is recorded.
    return found ? *found : engine::NewObject("Nothing");
}

void Town::Drag(const std::string& name, Vec2 to)
{
    const Vec2 from = Find(name).GetInChildren<engine::Collider>()->Bounds().Center();
    // Flips y: on a screen 1000 high, a point at y 200 is sent to the command as 800.
    const auto pixel = [](Vec2 world) {
        const Vec2 point = engine::Camera::Main()->WorldToScreen(world);
        return std::vector<float>{point.x, engine::Screen::Size().y - point.y};
    };
    (*play)("drag", "from", pixel(from), "to", pixel(to), "hold", LiftSeconds(), "seconds", 0.6);
}

void Town::GoTo(const std::string& scene)
{
    // The name must be one of SceneNames, because the result is dereferenced unchecked.
    ScenesManagement::Instance()->LoadScene(*engine::FromName<SceneNames>(scene), false);
    Frames(5);
    EXPECT_EQ(engine::Scenes::Active().Name(), scene);
}

int Town::KeepEachStep(const std::function<void()>& act, int interval) const
{
    int steps = 0;
    // Listens until the end of the function, and thus throughout `act`. The copies are hard links
    // that share their contents with the originals, which works as long as files are replaced and
    // not rewritten.
    const DiskSteps each([&] {
        if (steps++ % interval == 0)
            std::filesystem::copy(folder / "now", folder / fmt::format("killed{}", steps / interval),
                                  std::filesystem::copy_options::recursive |
                                      std::filesystem::copy_options::create_hard_links); // no file is written in place
    });
    act();
    // Rounds up, because the first step is copied too: 7 steps at an interval of 3 give copies at
    // steps 1, 4 and 7, and (7 + 2) / 3 is 3.
    return (steps + interval - 1) / interval;
}

std::string Town::Record(const std::string& path) const
{
    std::string file;
    EXPECT_FALSE(engine::Files::Read(DataFolder() + "/Data/" + path + ".data", file)) << path;
    // Cuts off what precedes the first brace and the one character after the JSON: `ab{"x":1}#`
    // gives `{"x":1}`. Without a brace, `min` turns npos into the file's size, so that `substr`
    // returns an empty string and does not throw.
    const size_t start = std::min(file.find('{'), file.size());
    return file.substr(start, file.size() - start - 1);
}

std::vector<std::string> Town::Census()
{
    std::vector<std::string> found;
    const auto walk = [&](auto& self, const ContainerLists& lists) -> void {
        for (const auto& list : lists.list)
            for (const std::string& id : list.list) {
                // Added before the checks, so an id without a record is still in the result, and
                // one that is referred to twice is there twice.
                found.push_back(id);
                const auto thing = DataManager::LoadData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS);
                const auto person = DataManager::LoadData<SavableItemData>(id, SaveFolders::AVATARS_SLOTS_DATA);
                EXPECT_TRUE(thing || person) << id << " has no record";
                if (!thing)
                    continue; // avatars are counted below
                self(self, thing->containersData);
                // The packed id is wrapped in a list of its own, so that the same walk counts it,
                // checks its record and looks inside it.
                if (const std::string packed = PackedItemData::IdIn(*thing); !packed.empty())
                    self(self, ContainerLists{{{{packed}}}});
            }
    };
    for (const SceneNames scene : SceneNamesExtensions::GetAllAreasList()) {
        const std::string name(engine::NameOf(scene));
        if (const auto index = SceneSavableItemsData::Load(name))
            walk(walk, {{index->savableItems}});
        if (const auto containers = DataManager::LoadAllData<SavableStaticContainerData>(name))
            for (const SavableStaticContainerData& container : *containers)
                walk(walk, container.containersData);
    }
    if (const auto suitcase = DataManager::LoadAllData<SavableStaticContainerData>(SaveFolders::ITEMS_BAR_DATA))
        for (const SavableStaticContainerData& slot : *suitcase)
            walk(walk, slot.containersData);
    const AvatarsSceneData& places = AvatarsSceneDataManager::LoadData();
    const auto people = DataManager::LoadAllData<SavableItemData>(SaveFolders::AVATARS_SLOTS_DATA);
    for (const SavableItemData& person : people.value_or(std::vector<SavableItemData>())) {
        // A person inside something else was already counted in the container that lists them.
        if (!person.isInsideOtherObject)
            found.push_back(person.id);
        walk(walk, person.containersData);
        for (const auto& arm : person.containersData.list)
            for (const std::string& id : arm.list)
                if (const AvatarSceneInfo* carried = places.Find(id))
                    EXPECT_EQ(carried->sceneName, places.Find(person.id)->sceneName) << id << " is left behind";
    }
    // Has to come last, since it adds the avatars that none of the walks above has found.
    for (const AvatarSceneInfo& place : places.avatarSceneInfo) // in the bar and not carried
        if (place.sceneName == AvatarsSceneData::SLOTS_CONTAINER && std::ranges::count(found, place.avatarID) == 0 &&
            place.GetAvatarData())
            found.push_back(place.avatarID);
    // Sorting makes two results comparable and puts repeated ids side by side.
    std::ranges::sort(found);
    return found;
}
