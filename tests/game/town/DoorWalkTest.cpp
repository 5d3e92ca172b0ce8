/*
 * Walks through the town by swipes and taps to show that its houses can be entered, their rooms
 * reached through doors and elevators, and the map found again. Explore goes depth first: it takes
 * a new door, explores the room behind it and comes back, while GoThroughDoorTo does a single step
 * and checks its sound and the arrival. The sets visited and walked last for the whole test, so no
 * door is explored twice and the final check can name the rooms that were never entered.
 */
#include "engine/input/Touches.h"
#include "engine/physics/Collider.h"
#include "engine/scene/FindAll.h"
#include "game/core/names/SceneNames.h"
#include "game/doors/DoorSceneLoadController.h"
#include "game/doors/ElevatorController.h"
#include "game/doors/ILockable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/map/MainMapLocation.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Finger.h"
#include "tests/support/Taps.h"
#include "tests/support/TownPlay.h"

#include <gmock/gmock.h>

#include <functional>
#include <map>
#include <set>

using namespace VidorudIvode;
using engine::Camera;
using engine::Vec2;

namespace {

/// Moves through the town as a player does: by swipes and taps only.
class DoorWalkTest : public testing::Test {
protected:
    DoorWalkTest() { town.Open(); }

    static std::string Here() { return std::string(engine::NameOf(ScenesManagement::GetActiveSceneNameEnum())); }

    void SwipeToAndTap(const std::function<Vec2()>& pixel)
    {
        finger.SwipeTo(pixel);
        // Worked out again, because the swipe may have moved the view and with it the target's
        // pixel.
        finger.TapPixel(pixel());
        town.Step(1.5);
    }

    /// What to tap for each scene that this room leads to: doors, and the buttons of elevators. Card doors are
    /// unlocked.
    static std::map<std::string, engine::Ref<ClickHandler>> Ways()
    {
        // There is one entry for each target scene: a later door to the same scene replaces an
        // earlier one, and a floor button replaces a door.
        std::map<std::string, engine::Ref<ClickHandler>> ways;
        for (auto* door : engine::FindAll<DoorSceneLoadController>()) {
            // Read by its name at run time, so renaming the field clickHandler would not be
            // noticed by the compiler here.
            ways[door->SceneToLoad()] =
                engine::FieldByName(engine::ValueOf(*door), "clickHandler").As<engine::Ref<ClickHandler>>();
            if (auto* lock = door->As<ILockable>())
                lock->UnlockViaSave();
        }
        for (const auto* elevator : engine::FindAll<ElevatorController>())
            for (const ElevatorFloorData& floor : elevator->Floors())
                ways[std::string(engine::NameOf(floor.SceneToLoad))] = floor.FloorButton;
        ways.erase(Here());
        return ways;
    }

    void GoThroughDoorTo(const std::string& target)
    {
        const std::string from = Here();
        // An unknown target gives an empty reference, which the next check reports together with
        // both names.
        const engine::Ref<ClickHandler> handle = Ways()[target];
        ASSERT_TRUE(handle) << from << " has no door to " << target;
        const Vec2 middle = handle->Get<engine::Collider>()->Bounds().Center();
        finger.SwipeTo([&] { return Camera::Main()->WorldToScreen(middle); });
        // The sound may begin with the press or with the release, so it is looked for in the frame
        // after each.
        bool heard = false;
        for (const auto touch : {engine::Touches::Down, engine::Touches::Up}) {
            touch(0, Camera::Main()->WorldToScreen(middle));
            town.play.Frames(1);
            heard |= HasASoundJustBegun();
        }
        EXPECT_TRUE(heard) << from << " to " << target;
        town.Step(2.5);
        ASSERT_EQ(Here(), target) << "from " << from;
        walked.insert({from, target});
    }

    /// Walks through every door of this room that is still new, on from there, and back.
    void Explore()
    {
        const std::string room = Here();
        visited.insert(room);
        // Only the names in this map are used. The room is left and entered again within the loop,
        // so GoThroughDoorTo looks up the handle anew each time.
        for (const auto& [target, handle] : Ways()) {
            if (target == "MainMap" || walked.contains({room, target}))
                continue;
            // A fatal failure only leaves the function it happens in; the wrapper passes it on, so
            // that the walk stops at the first door that fails.
            ASSERT_NO_FATAL_FAILURE(GoThroughDoorTo(target));
            // Without this entry, exploring the target would take the door back as a new one and
            // explore this room again from inside the call.
            walked.insert({target, room}); // kept for the way back
            ASSERT_NO_FATAL_FAILURE(Explore());
            ASSERT_NO_FATAL_FAILURE(GoThroughDoorTo(room));
        }
    }

    TownPlay town;
    Finger finger{town.play};
    ErrorLog errors;
    std::set<std::string> visited;
    std::set<std::pair<std::string, std::string>> walked; // from, to
};

} // namespace

TEST_F(DoorWalkTest, EveryRoomIsReachedFromTheTownAndLeftAgain)
{
    // Names and first rooms are copied, because the locations belong to the map, which is left on
    // entering the first house.
    std::vector<std::pair<std::string, SceneNames>> houses;
    for (const auto* house : engine::FindAll<MainMapLocation>())
        houses.emplace_back(house->Name(), house->SceneName());

    for (const auto& [house, firstRoom] : houses) {
        SwipeToAndTap([&house] { return TownPlay::WallOf(house); });
        ASSERT_EQ(Here(), engine::NameOf(firstRoom));
        ASSERT_NO_FATAL_FAILURE(Explore());
        // Explore ends in the room it began in, so it is the first room of each house that needs a
        // door to the map.
        ASSERT_NO_FATAL_FAILURE(GoThroughDoorTo("MainMap"));
    }
    for (const std::string& room : AllRooms())
        EXPECT_TRUE(visited.contains(room))
            << "No door leads to " << room << ": put one into another room (docs/rooms.md)";
    EXPECT_EQ(errors.Text(), "");
}
