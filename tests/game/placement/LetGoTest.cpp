/*
 * Lets four kinds of things go at a grid of points in every room and reports those that end up
 * mostly hidden or that no touch can lift again. For each point the test returns to the room,
 * scrolls there, lets the thing go and waits for it to settle. Look then compares rendered
 * pictures to find the visible share and up to three points to touch, and LiftAt tries these with
 * a real touch. Things that a container received or that were used up are counted and not
 * examined.
 */
#include "tests/support/LetGo.h"
#include "engine/assets/Assets.h"
#include "engine/input/Touches.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/ScrollController.h"
#include "game/items/looks/OrderController.h"
#include "game/people/body/AvatarHeightSavableComponent.h"
#include "game/placement/floor/AreaBoundsManager.h"
#include "game/scenes/LoadingScreenController.h"
#include "tests/support/NoPrompts.h"
#include "tests/support/Play.h"
#include "tests/support/Taps.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>

using engine::Camera;
using engine::Image;
using engine::Vec2;
using namespace VidorudIvode;

/// Lets things go all over every room. The environment variable LET_GO_COLUMNS asks for more points.
class LetGoTest : public testing::TestWithParam<std::string> {
protected:
    LetGoTest()
    {
        SuppressPrompts();
        play("step", "frames", 10);
    }

    ItemDraggable& Spawn(const char* name)
    {
        engine::Object& thing = engine::Copy(engine::Assets::Find<engine::Template>(name)->Root(), Vec2{0, -9});
        play.Frames(3);
        // Applies to avatars alone, as other things have no such component.
        if (auto* height = thing.GetInChildren<AvatarHeightSavableComponent>())
            height->SetHeightAlpha(2); // a baby
        return *thing.Get<ItemDraggable>();
    }

    /// Some doors take along who is let go on them.
    void ReturnToRoom()
    {
        // A fade has to end before the scene's name can be trusted to be the final one. After a
        // scene change is requested, ten frames pass first so that the second wait finds the
        // change under way.
        const auto wait = [this] {
            while (LoadingScreenController::IsFading() || engine::Scenes::IsChanging())
                play.Frames(10);
        };
        wait();
        if (engine::Scenes::Active().Name() == GetParam())
            return;
        play("scene", "name", GetParam());
        play.Frames(10);
        wait();
    }

    /// A square around the thing, 16 pixels to a unit.
    static Image See(Vec2 at)
    {
        // A camera of its own leaves the main one where it is. It is destroyed as soon as the
        // pixels have been read.
        engine::Object& eye = engine::NewObject("Eye");
        eye.GetTransform().SetPosition({at.x, at.y, -1000});
        eye.Add<Camera>().SetSize(kEye);
        const Image seen = eye.Get<Camera>()->Render(kPixels, kPixels)->Read();
        engine::DestroyNow(eye);
        return seen;
    }

    // The defaults, a share of 0 and no points, mean that nothing of the thing is in view.
    struct Seen {
        float share = 0;          // of its picture
        std::vector<Vec2> points; // in view: in the middle of the thing, and to either side
    };
    static Seen Look(ItemDraggable& thing);
    /// The name of what a touch lifts there.
    std::string LiftAt(Vec2 point);

    // Half the side of the square, in units: 160 pixels over 2 * 5 units make the 16 per unit.
    static constexpr float kEye = 5;
    static constexpr int kPixels = 160;

    Play play{{.scene = GetParam()}};
};

// The room names become the test names, so they must be unique and consist of characters that
// GoogleTest accepts there.
INSTANTIATE_TEST_SUITE_P(All, LetGoTest, testing::ValuesIn(AllRooms()), [](const auto& room) { return room.param; });

/// Compares the view with one without the thing, and with one in which it is in front of everything.
LetGoTest::Seen LetGoTest::Look(ItemDraggable& thing)
{
    // Taken once, so that the three pictures show the same square although the thing is moved in
    // between. No frame is played until order and position are restored, so other things cannot
    // move and pass for a difference.
    const Vec2 center = thing.GetBoundsCollider()->GetCenterPos();
    OrderController& order = *thing.GetOrderController();
    const Image asItIs = See(center);
    const int was = order.GetSortingOrder();
    order.SetSortingOrder(OrderController::DRAGGING_SORTING_ORDER);
    const Image whole = See(center);
    order.SetSortingOrder(was);
    const engine::Vec3 place = thing.GetTransform().Position();
    // Far outside the square, which reaches 5 units from its middle.
    thing.GetTransform().SetPosition(place + engine::Vec3{0, 500});
    const Image without = See(center);
    thing.GetTransform().SetPosition(place);

    std::vector<Vec2> inView;
    int all = 0;
    for (int y = 0; y < kPixels; ++y)
        for (int x = 0; x < kPixels; ++x) {
            // Counts the pixels the thing would cover if nothing stood before it, which is what
            // its visible share is measured against.
            all += whole.At(x, y) != without.At(x, y);
            if (asItIs.At(x, y) == without.At(x, y))
                continue;
            inView.push_back({static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f});
        }
    if (inView.empty())
        return {};
    Seen seen{static_cast<float>(inView.size()) / static_cast<float>(std::max(all, 1)), {}};
    for (const float aside : {0.0f, -0.25f, 0.25f}) {
        // The wanted points are in pixels. For a thing 2 wide, an aside of 0.25 gives (0.5 + 0.05)
        // * 160 = 88, which is 8 pixels or half a unit right of the middle. The nearest visible
        // pixel replaces it, since the wanted one may be covered or transparent.
        const Vec2 wanted = Vec2{0.5f + aside * thing.GetBoundsCollider()->GetWidth(true) / (2 * kEye), 0.5f} * kPixels;
        const Vec2 nearest =
            *std::ranges::min_element(inView, {}, [&](Vec2 p) { return (p - wanted).LengthSquared(); });
        seen.points.push_back(center + (nearest / kPixels - Vec2{0.5f, 0.5f}) * (2 * kEye));
    }
    return seen;
}

std::string LetGoTest::LiftAt(Vec2 point)
{
    const Vec2 pixel = Camera::Main()->WorldToScreen(point);
    engine::Touches::Down(0, pixel);
    play("step", "seconds", LiftSeconds());
    std::string lifted = "nothing";
    // Looks through the roots of the scene, where an item is found while it is dragged.
    for (const engine::Object* root : engine::Scenes::Active().Roots())
        if (const auto* item = root->Get<ItemDraggable>(); item && item->IsDragging())
            lifted = item->Name();
    engine::Touches::Up(0, pixel);
    // Lets whatever was lifted settle before the next touch.
    play("step", "seconds", 1);
    return lifted;
}

TEST_P(LetGoTest, WhatIsLetGoAnywhereIsInViewAndCanBeTakenAgain)
{
    const char* dense = std::getenv("LET_GO_COLUMNS");
    // Normally 4 columns and 2 rows, 8 points for each thing. The variable sets the columns and
    // raises the rows to 5; text that is no number counts as 0 and tries no point.
    const int columns = dense ? std::atoi(dense) : 4, rows = dense ? 5 : 2;
    const Vec2 sides = AreaBoundsManager::Instance()->AreaBounds();
    // Only its height is used, so it stays valid while the camera scrolls sideways.
    const engine::Rect view = Camera::Main()->View();
    int tries = 0, hidden = 0, stuck = 0, received = 0;
    for (const char* name : {"I_319_0_Coin", "I_2321_0_HeliumBottle", "I_2053_0_Trolley", "Avatar_Toddler"}) {
        // Becomes empty when the thing is destroyed, which happens in the middle of a round when
        // something uses it up.
        engine::Ref<ItemDraggable> kept;
        for (int i = 0; i < columns * rows; ++i) {
            // Goes up each column in turn and aims at the middle of the cells: with 4 columns and
            // 2 rows, i = 3 is column 1, row 1, and gives (0.375, 0.75).
            const Vec2 part{(static_cast<float>(i / rows) + 0.5f) / static_cast<float>(columns),
                            (static_cast<float>(i % rows) + 0.5f) / static_cast<float>(rows)};
            const Vec2 at{engine::Lerp(sides.x, sides.y, part.x), engine::Lerp(view.min.y, view.max.y, part.y)};
            ReturnToRoom();
            ScrollController::Instance()->SetCameraXPos(at.x);
            if (kept && kept->GetAllConnectedItemsHashSet().size() > 1) {
                kept->DestroyItem(true, false); // a touch that took another thing has put that into it
                play.Frames(1);
            }
            if (!kept) // at first, and when something has used it up
                kept = Spawn(name);
            ItemDraggable& thing = *kept;
            LetGoAt(thing, at);
            play("step", "seconds", 1.5);
            ++tries;
            // The thing may have been let go on a door.
            ReturnToRoom();
            // The reference must be checked first, because `thing` is no longer valid once it is
            // empty.
            if (!kept || thing.IsInsideContainer()) {
                ++received;
                continue;
            }
            const Vec2 place = thing.GetTransform().Position().XY();
            // Brings the landing place on screen, as a touch needs a pixel of the main camera.
            ScrollController::Instance()->SetCameraXPos(place.x);
            play.Frames(1);
            const Seen seen = Look(thing);
            const std::string what = fmt::format("{} let go at ({:.1f}, {:.1f}) lands at ({:.1f}, {:.1f})", name, at.x,
                                                 at.y, place.x, place.y);
            // A hidden thing is not touched any more, so it counts as hidden or as stuck, never as
            // both.
            if (seen.share < 0.5f) {
                ++hidden;
                // Records the failure and goes on, so that one run lists all bad places of a room.
                ADD_FAILURE() << what << ", where " << seen.share << " of it is in view";
            } else if (std::ranges::none_of(seen.points, [&](Vec2 p) { return LiftAt(p).starts_with(name); })) {
                ++stuck;
                ADD_FAILURE() << what << ", where no touch takes it";
            }
        }
        if (kept)
            kept->DestroyItem(false, false);
        play.Frames(2);
    }
    fmt::print("{}: {} of {} hidden, {} out of reach, {} received\n", GetParam(), hidden, tries, stuck, received);
}
