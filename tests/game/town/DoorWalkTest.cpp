#include "engine/physics/Collider.h"
#include "engine/scene/Scenes.h"
#include "game/doors/DoorSceneLoadController.h"
#include "game/doors/ElevatorController.h"
#include "game/doors/ILockable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/map/MainMapLocation.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/TownPlay.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <set>

using namespace VidorudIvode;
using engine::Camera;
using engine::Screen;
using engine::Vec2;

namespace {

template <class T>
std::vector<T*> AllInScene()
{
    std::vector<T*> all;
    for (const engine::Object* root : engine::Scenes::Active().Roots())
        std::ranges::copy(root->GetAllInChildren<T>(), std::back_inserter(all));
    return all;
}

/// Moves through the town as a player does: by swipes and taps only.
class DoorWalkTest : public testing::Test {
protected:
    DoorWalkTest() { town.Open(); }

    static std::string Here() { return std::string(engine::NameOf(ScenesManagement::GetActiveSceneNameEnum())); }

    /// Swipes along the top of the screen until the point is in the middle, or as near as it gets, and taps it.
    void SwipeToAndTap(const std::function<Vec2()>& screenPoint)
    {
        const float middle = Screen::Size().x / 2;
        for (int swipe = 0; swipe < 12 && std::abs(screenPoint().x - middle) > middle / 2; ++swipe) {
            const float way = std::clamp(middle - screenPoint().x, -middle * 0.7f, middle * 0.7f);
            town.play("drag", "from", Vec2{middle, 4}, "to", Vec2{middle + way, 4}, "seconds", 0.5);
            town.Step(1);
        }
        town.play("tap", "x", screenPoint().x, "y", Screen::Size().y - screenPoint().y);
        town.Step(2.5);
    }

    /// What to tap for each scene that this room leads to: doors, and the buttons of elevators. Card doors are
    /// unlocked.
    static std::map<std::string, engine::Ref<ClickHandler>> Ways()
    {
        std::map<std::string, engine::Ref<ClickHandler>> ways;
        for (auto* door : AllInScene<DoorSceneLoadController>()) {
            ways[door->SceneToLoad()] =
                engine::FieldByName(engine::ValueOf(*door), "clickHandler").As<engine::Ref<ClickHandler>>();
            if (auto* lock = door->As<ILockable>())
                lock->UnlockViaSave();
        }
        for (const auto* elevator : AllInScene<ElevatorController>())
            for (const ElevatorFloorData& floor : elevator->Floors())
                ways[std::string(engine::NameOf(floor.SceneToLoad))] = floor.FloorButton;
        ways.erase(Here());
        return ways;
    }

    void GoThroughDoorTo(const std::string& target)
    {
        const std::string from = Here();
        const engine::Ref<ClickHandler> handle = Ways()[target];
        ASSERT_TRUE(handle) << from << " has no door to " << target;
        const Vec2 middle = handle->Get<engine::Collider>()->Bounds().Center();
        SwipeToAndTap([&] { return Camera::Main()->WorldToScreen(middle); });
        ASSERT_EQ(Here(), target) << "from " << from;
        walked.insert({from, target});
    }

    /// Walks through every door of this room that is still new, on from there, and back.
    void Explore()
    {
        const std::string room = Here();
        visited.insert(room);
        for (const auto& [target, handle] : Ways()) {
            if (target == "MainMap" || walked.contains({room, target}))
                continue;
            ASSERT_NO_FATAL_FAILURE(GoThroughDoorTo(target));
            walked.insert({target, room}); // kept for the way back
            ASSERT_NO_FATAL_FAILURE(Explore());
            ASSERT_NO_FATAL_FAILURE(GoThroughDoorTo(room));
        }
    }

    TownPlay town;
    ErrorLog errors;
    std::set<std::string> visited;
    std::set<std::pair<std::string, std::string>> walked; // from, to
};

} // namespace

TEST_F(DoorWalkTest, EveryRoomIsReachedFromTheTownAndLeftAgain)
{
    std::vector<std::pair<std::string, SceneNames>> houses;
    for (const auto* house : AllInScene<MainMapLocation>())
        houses.emplace_back(house->Name(), house->SceneName());

    for (const auto& [house, firstRoom] : houses) {
        SwipeToAndTap([&house] { return TownPlay::WallOf(house); });
        ASSERT_EQ(Here(), engine::NameOf(firstRoom));
        ASSERT_NO_FATAL_FAILURE(Explore());
        ASSERT_NO_FATAL_FAILURE(GoThroughDoorTo("MainMap"));
    }
    EXPECT_THAT(visited, testing::UnorderedElementsAreArray(AllRooms()));
    EXPECT_EQ(errors.Text(), "");
}
