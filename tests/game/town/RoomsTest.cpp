/*
 * Drives one room per test through simulated touches and stepped frames, and looks at the state of
 * its items afterwards. The fixture opens the room named by the test parameter, and the errors
 * logged during a test are checked in `TearDown`. Items are gathered from the active scene each
 * time they are needed, since stepping frames can use some of them up. Where a loop steps frames
 * between items, it therefore holds `engine::Ref` handles and tests each before use, while raw
 * pointers serve only loops that step nothing.
 */
#include "engine/core/Random.h"
#include "engine/input/Touches.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Scenes.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/ScrollController.h"
#include "game/items/drag/actions/DragActionSortingOrder.h"
#include "game/items/looks/OrderController.h"
#include "game/locations/park/skating/RideableGearController.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/floor/AreaBoundsManager.h"
#include "game/placement/floor/GridGround.h"
#include "game/placement/floor/GroundHeightManager.h"
#include "game/placement/targets/PlacementPictureFrame.h"
#include "game/scenes/LoadingScreenController.h"
#include "services/base/SavedData.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/LetGo.h"
#include "tests/support/NoPrompts.h"
#include "tests/support/Play.h"
#include "tests/support/Taps.h"

#include <algorithm>

using engine::Random;
using namespace VidorudIvode;

/// Runs for every room of the town.
class RoomsTest : public testing::TestWithParam<std::string> {
protected:
    // `play` is declared before `errors`, so the room is started before the log is built, and the
    // log is destroyed first.
    RoomsTest()
    {
        SuppressPrompts();
        play("step", "frames", 3);
    }
    void TearDown() override { EXPECT_EQ(errors.Text(), ""); }

    // The pointers are good only until the next frame that destroys an item, so call this again
    // after stepping.
    static std::vector<ItemDraggable*> Things()
    {
        std::vector<ItemDraggable*> things;
        for (const engine::Object* root : engine::Scenes::Active().Roots())
            std::ranges::copy(root->GetAllInChildren<ItemDraggable>(), std::back_inserter(things));
        return things;
    }

    // Equal orders count as behind: with the picture at 5, a thing at 5 is hidden and one at 6 is
    // not. A thing without a container, in one whose holder can itself be dragged, or in one
    // without a "Picture" child is never reported.
    static bool IsBehindItsFurniture(const ItemDraggable& thing)
    {
        const ItemsContainer* container = thing.GetParentContainer();
        const ItemBase* holder = container ? container->SelfItem() : nullptr;
        const engine::Object* picture = holder ? holder->GetObject().FindChild("Picture") : nullptr;
        return picture && !dynamic_cast<const ItemDraggable*>(holder) &&
               thing.GetOrderController()->GetSortingOrder() <= picture->Get<engine::SpriteRenderer>()->Order();
    }

    void LookAway()
    {
        play("focus", "on", false);
        play("focus", "on", true);
    }

    Play play{{.scene = GetParam()}};
    ErrorLog errors;
};

// GoogleTest accepts only letters, digits and underscores in a test name, so each room name must
// keep to these and be unique.
INSTANTIATE_TEST_SUITE_P(All, RoomsTest, testing::ValuesIn(AllRooms()), [](const auto& room) { return room.param; });

TEST_P(RoomsTest, AShortHoldLiftsEachOfItsThingsAboveAllOthers)
{
    // Touches count y from the opposite edge to `WorldToScreen`: on a screen 1080 high, a pixel y
    // of 200 is sent as 880. The single frame lets the game take in one phase before the next is
    // sent.
    const auto touch = [&](const char* phase, engine::Vec2 at) {
        const engine::Vec2 pixel = engine::Camera::Main()->WorldToScreen(at);
        play("touch", "phase", phase, "x", pixel.x, "y", engine::Screen::Size().y - pixel.y);
        play("step", "frames", 1);
    };
    std::vector<ItemDraggable*> things = Things();
    const auto people = std::ranges::count_if(things, &ItemDraggable::IsAvatar);
    EXPECT_GE(people, 2) << "Ship more people in content/shipped/" << GetParam();
    EXPECT_GE(std::ssize(things) - people, 40) << "Ship more things in content/shipped/" << GetParam();
    std::ranges::sort(things, std::greater(), [](const auto* thing) { return thing->GetTransform().Position().z; });
    // Sorting is done on the raw pointers, before any frame runs. From here on a lift may destroy
    // other things, which their handles then show as null.
    const std::vector<engine::Ref<ItemDraggable>> all(things.begin(), things.end());
    for (const engine::Ref<ItemDraggable>& thing : all) {
        if (!thing || !thing->GetObject().IsActive())
            continue; // used up meanwhile, or lying on something that is
        const engine::Vec2 middle = thing->GetBoundsCollider()->GetCenterPos();
        // Copied because a door would change the scene and could take the thing with it, and the
        // messages below still need the name.
        const std::string name = thing->Name();
        // Scrolling has to come before the touch, whose pixel depends on where the camera stands.
        ScrollController::Instance()->SetCameraXPos(middle.x);
        EXPECT_FALSE(IsBehindItsFurniture(*thing)) << thing->Name() << " cannot be seen";
        if (thing->ClicksDisabled() || thing->HasActionOfType<PlacementPictureFrame>())
            continue; // a roll is locked in its rack, and a frame is taken by its rim
        if (const ItemsContainer* ride = thing->GetParentContainer();
            ride && ride->SelfItem() && ride->SelfItem()->Get<RideableGearController>())
            continue; // lifted together with the board
        const engine::Vec2 finger = TouchPointOf(*thing);
        touch("down", finger);
        play("step", "seconds", LiftSeconds() - 0.05); // too short for a hand nearby to reach for it
        // Serves only the failure message, to name the thing that was picked up instead.
        const auto lifted = std::ranges::find_if(all, [](const auto& other) { return other && other->IsDragging(); });
        EXPECT_TRUE(thing->IsDragging()) << thing->Name() << " at " << middle.x << ", " << middle.y << " lies behind "
                                         << (lifted == all.end() ? "something" : (*lifted)->Name());
        if (!thing->HasActionOfType<DragActionUpdateSortOrder>()) // a sled slides between the things on the floor
            EXPECT_EQ(thing->GetOrderController()->GetSortingOrder(), 32767) << thing->Name();
        touch("up", finger);
        play("step", "seconds", 1);
        // These two stop the test instead of letting it go on, because in another scene neither
        // this thing nor the rest of the list can be relied on.
        ASSERT_FALSE(engine::Scenes::IsChanging()) << "a door covers " << name;
        ASSERT_EQ(engine::Scenes::Active().Name(), GetParam()) << "a door covers " << name;
        // Measured from the middle noted before the lift. A shift of 0.5 is fine, 2 passes but
        // hides the thing, and 4 fails and hides it as well. Hiding keeps it from covering things
        // that are tried later.
        const float moved = engine::Distance(thing->GetBoundsCollider()->GetCenterPos(), middle);
        EXPECT_LT(moved, 3) << thing->Name() << " leaves its place";
        if (moved > 1) // it has landed beside who held it
            thing->GetObject().SetActive(false);
    }
}

TEST_P(RoomsTest, AnItemReleasedAnywhereComesToRest)
{
    // Used as a range and not as a point: x is the left limit and y the right one.
    const engine::Vec2 sides = AreaBoundsManager::Instance()->AreaBounds();
    const engine::Rect view = engine::Camera::Main()->View();
    const GridGround* grid = GridGround::Instance(); // a home has none: its furniture moves
    // Without a grid the floor reaches from the lower edge of the view up to the ground height at
    // x = 0, across the whole width of the area.
    const engine::Rect floor =
        grid ? grid->Get<engine::Collider>()->Bounds()
             : engine::Rect{{sides.x, view.min.y}, {sides.y, GroundHeightManager::Instance()->GetHeightAtPos(0)}};
    for (int round = 0; round < 3; ++round) {
        const std::vector<ItemDraggable*> things = Things();
        for (const engine::Ref<ItemDraggable>& thing :
             std::vector<engine::Ref<ItemDraggable>>(things.begin(), things.end())) {
            if (!thing)
                continue; // eaten, or used up by another
            // The height is drawn from the whole view, so many releases happen above the floor.
            // Only the place where the thing ends up is judged.
            const engine::Vec2 at{Random::Number(sides.x, sides.y), Random::Number(view.min.y, view.max.y)};
            LetGoAt(*thing, at);
            play("step", "frames", Random::Whole(0, 5)); // many flights overlap
        }
        play("step", "seconds", 3); // a hose draws back what it holds
        // Gathered again because the flights and the three seconds may have used up some of
        // `things`.
        for (const ItemDraggable* thing : Things()) {
            const engine::Vec2 place = thing->GetTransform().Position().XY();
            EXPECT_FALSE(thing->GetInteractionsController()->IsItemBeingPlaced()) << thing->Name();
            EXPECT_TRUE(thing->IsInsideContainer() || floor.Contains(place))
                << thing->Name() << " at " << place.x << ", " << place.y;
        }
    }
}

TEST_P(RoomsTest, FiveFingersAtOnceDoNoHarm)
{
    const auto playWildly = [&](int frames) {
        for (int frame = 0; frame < frames; ++frame) {
            // One finger acts per frame. If it is not down it lands, otherwise it moves, and about
            // once in 40 turns it lifts. Touches therefore last for many frames and overlap.
            const int finger = Random::Whole(0, 5);
            const engine::Vec2 at = engine::Screen::Size() * engine::Vec2{Random::Number(0, 1), Random::Number(0, 1)};
            if (!engine::Touches::Find(finger))
                engine::Touches::Down(finger, at);
            else if (Random::Whole(0, 40) == 0)
                engine::Touches::Up(finger, at);
            else
                engine::Touches::Move(finger, at);
            if (Random::Whole(0, 60) == 0)
                LookAway();
            play("step", "frames", 1);
        }
    };
    playWildly(300);
    for (const char* next : {"MainMap", GetParam().c_str()}) {
        play("scene", "name", next);
        playWildly(90); // also while the scene changes
    }
    // Some fingers may still be down, and no release is sent for them. The check below expects
    // their drags to have ended all the same.
    LookAway();
    play("step", "seconds", 4);
    for (const ItemDraggable* thing : Things())
        EXPECT_FALSE(thing->IsDragging() || thing->GetInteractionsController()->IsItemBeingPlaced()) << thing->Name();
}

// The change to the map gets 20 slow frames, within which both the new scene and the fade of the
// loading screen have to be finished.
TEST_P(RoomsTest, EachRoomIsPlayedAndLeftOnAVerySlowDevice)
{
    play.SlowFrames(60);
    play("scene", "name", "MainMap");
    play.SlowFrames(20);
    EXPECT_EQ(engine::Scenes::Active().Name(), "MainMap");
    EXPECT_FALSE(LoadingScreenController::IsFading());
}
