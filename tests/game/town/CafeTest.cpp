/*
 * Drags, drops and hides things and people in a running scene and checks where they end up and
 * what state they are in. The fixture's helpers send commands such as find, get, touch and step to
 * one Play object and read the answers, while some tests also reach straight into the game's
 * objects. A touch steps one frame by itself; whatever needs time, such as catching up with a
 * finger or coming to rest, needs further steps before its result is read.
 */
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scenes.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemLoader.h"
#include "tests/support/LetGo.h"
#include "tests/support/Play.h"

using engine::Vec2;
using engine::Vec3;
using namespace VidorudIvode;

namespace {

/// Dragging in the café.
class CafeTest : public testing::Test {
protected:
    // The member play is built before this body runs, so each test begins with a scene that has
    // already run two frames.
    CafeTest() { play("step", "frames", 2); }

    // Takes the first match, so the name has to exist and should be unique in the scene.
    int64_t Find(const char* name) { return play("find", "name", name)["objects"][0]["id"].Whole(); }
    // Finds an item by its name, with or without the suffix of a copy, and gives null if there is
    // none. The tests use the result unchecked.
    static engine::Object* Named(const std::string& name)
    {
        for (const engine::Object* root : engine::Scenes::Active().Roots())
            for (const ItemBase* item : root->GetAllInChildren<ItemBase>())
                if (item->Name() == name || item->Name() == name + std::string(engine::kCopySuffix))
                    return &item->GetObject();
        return nullptr;
    }
    // Asks for the position afresh at each call, so calls before and after a drag give the
    // distance moved.
    Vec3 Place(const char* name)
    {
        const auto found = play("find", "name", name);
        const auto axis = [&](size_t i) { return static_cast<float>(found["objects"][0]["world"][i].Number()); };
        return {axis(0), axis(1), axis(2)};
    }
    bool IsDragging(const char* name)
    {
        return play("get", "id", Find(name), "component", "ItemDraggable", "field", "IsDragging")["value"].Bool();
    }
    void Touch(const char* phase, int finger, Vec2 world)
    {
        // WorldToScreen and the touch command count y from opposite edges, hence the flip: on a
        // screen 1000 high, a y of 200 is sent as 800.
        const Vec2 pixel = engine::Camera::Main()->WorldToScreen(world);
        play("touch", "phase", phase, "finger", finger, "x", pixel.x, "y", engine::Screen::Size().y - pixel.y);
        play("step", "frames", 1);
    }

    Play play;
};

} // namespace

TEST_F(CafeTest, EachFingerCarriesItsOwnThingAndLeavesItWhereItLetsGo)
{
    struct Hand {
        const char* thing;
        Vec2 way;
        Vec2 from{};
    };
    Hand hands[] = {{"I_201_0_Ball", {6, 0}}, {"I_401_0_Dog", {1, -1}}};
    // A little above the thing's own position, to hit its body. Each later touch adds the same
    // offset, so it cancels out of the distance moved.
    const Vec2 belly{0, 0.8f};
    for (int i = 0; i < 2; ++i) {
        hands[i].from = Place(hands[i].thing).XY();
        Touch("down", i, hands[i].from + belly);
    }
    // The fingers take turns at every tenth of the way, so both drags are under way at once. At
    // step 5 the ball's finger is 3 to the right of its start, the dog's 0.5 right and 0.5 down.
    for (int step = 1; step <= 10; ++step)
        for (int i = 0; i < 2; ++i)
            Touch("move", i, hands[i].from + belly + hands[i].way * (static_cast<float>(step) / 10));
    play("step", "frames", 10); // until both have caught up
    for (int i = 0; i < 2; ++i) {
        // When the second hand's turn comes, the first has already let go, so this also shows that
        // one release does not end the other drag.
        EXPECT_TRUE(IsDragging(hands[i].thing));
        Touch("up", i, hands[i].from + belly + hands[i].way);
        EXPECT_FALSE(IsDragging(hands[i].thing));
    }
    play("step", "seconds", 1);
    for (const Hand& hand : hands) {
        const Vec3 place = Place(hand.thing);
        const Vec2 moved = place.XY() - hand.from;
        EXPECT_NEAR(moved.x, hand.way.x, 0.25) << hand.thing; // the first pull may scroll the room a little
        EXPECT_NEAR(moved.y, hand.way.y, 0.01) << hand.thing;
        EXPECT_NEAR(place.z, place.y * 10, 0.01); // lower items are in front
    }
}

TEST_F(CafeTest, AnAvatarPushedOffAChairStandsUp)
{
    std::vector<ItemDraggable*> people;
    for (const engine::Object* root : engine::Scenes::Active().Roots())
        if (root->Get<SavableAvatar>())
            people.push_back(root->Get<ItemDraggable>());
    ASSERT_GE(people.size(), 2u);
    // Sitting is read from the pose track of the lower body and not from the seat, so a person who
    // has left the seat but kept the pose would be noticed.
    const auto sits = [&] { return people[0]->Get<AnimationController>()->IsAnimationActive(TrackName::PoseLower); };
    const Vec2 seat = Place("Seat").XY();
    LetGoAt(*people[0], seat);
    play("step", "seconds", 1);
    EXPECT_TRUE(sits());
    // The first person still has the seat, so this drop has to turn them out, and their sitting
    // pose has to end with it.
    LetGoAt(*people[1], seat);
    play("step", "seconds", 1);
    EXPECT_FALSE(people[0]->IsInsideContainer());
    EXPECT_FALSE(sits());
}

TEST_F(CafeTest, ItemIdsComeFromTemplateNames)
{
    const auto id = play("get", "id", Find("I_12_1_Cup"), "component", "ItemID");
    EXPECT_EQ(id["value"]["mainId"].Whole(), 12);
    EXPECT_EQ(id["value"]["variationId"].Whole(), 1);
    EXPECT_EQ(id["value"]["prefabName"].Text(), "I_12_1_Cup");
}

TEST_F(CafeTest, AThingThatIsHiddenUnderAFingerIsReleased)
{
    auto& ball = *Named("I_201_0_Ball")->Get<ItemDraggable>();
    // Four rounds: the thing's own object or that of its collider is hidden, each after a short
    // press and after a carry.
    for (engine::Object* hidden : {&ball.GetObject(), &ball.GetBoundsCollider()->GetObject()})
        for (const int framesPressed : {1, 30}) {
            SCOPED_TRACE(hidden->Name() + (framesPressed > 1 ? " carried" : " pressed"));
            // Read anew in each round, since an earlier one may have left the ball elsewhere.
            const Vec2 at = ball.GetBoundsCollider()->GetCenterPos();
            Touch("down", 0, at);
            play.Frames(framesPressed);
            // Touch has stepped one frame already: after 2 frames the press must not be a drag
            // yet, after 31 it must be.
            ASSERT_EQ(ball.IsDragging(), framesPressed > 1);
            hidden->SetActive(false);
            // The finger goes up while the object is hidden. If that release were lost, the ball
            // would still count as dragged after it is shown again.
            Touch("up", 0, at);
            hidden->SetActive(true);
            play.Frames(60);
            EXPECT_FALSE(ball.IsDragging());
        }
}

TEST_F(CafeTest, OnlyAPersonTakesAPersonsSeat)
{
    const auto item = [](const char* id) { return SavableItemLoader::GetItemByID(id)->Get<ItemDraggable>(); };
    const Vec2 seat = Named("ChairLeft")->GetInChildren<ItemsContainer>()->GetTransform().Position().XY();
    const auto drop = [&](ItemDraggable* thing) {
        LetGoAt(*thing, seat);
        play.Frames(60);
    };
    // The order matters: the cup is dropped on the seat while Ana sits there and must not displace
    // her, and then Tom must.
    drop(item("Avatar_Ana"));
    drop(Named("I_12_0_Cup")->Get<ItemDraggable>());
    EXPECT_TRUE(item("Avatar_Ana")->IsInsideContainer());
    drop(item("Avatar_Tom"));
    EXPECT_FALSE(item("Avatar_Ana")->IsInsideContainer());
}
