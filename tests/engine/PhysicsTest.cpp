/*
 * Checks what colliders report: which of them cover a point, how far apart two are, and which
 * contacts begin, last and end. The fixture places trigger colliders of one unit, and Ear writes
 * the contact events it hears into a shared list. Queries answer for the current positions at
 * once, while new contacts are found when the physics steps, through Physics::Sync or a frame. The
 * tests compare the list after a step, so the order of events matters too.
 */
#include "engine/physics/Physics.h"
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CircleCollider.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/physics/Register.h"
#include "engine/physics/TriggerListener.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"
#include "engine/time/Time.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

PerRun<std::vector<std::string>> contactEvents;

class Ear final : public Component, public TriggerListener, public TriggerStayListener {
public:
    void TriggerEnter(Collider& other) override
    {
        contactEvents->push_back(Name() + " meets " + other.Name());
        // The handler is taken out before it runs. It may step the physics and so cause another
        // TriggerEnter, which must not call it again.
        if (onEnter)
            std::exchange(onEnter, nullptr)();
    }
    void TriggerExit(Collider& other) override { contactEvents->push_back(Name() + " leaves " + other.Name()); }
    void TriggerStay(Collider& other) override { contactEvents->push_back(Name() + " keeps " + other.Name()); }

    std::function<void()> onEnter;
};

class PhysicsTest : public testing::Test {
protected:
    PhysicsTest()
    {
        Types::Known().Add<Ear>();
        RegisterPhysics(Types::Known());
    }
    // This runs before the members are destroyed, so the engine quits while its run still exists.
    ~PhysicsTest() override { Frame::Quit(); }

    template <class T = BoxCollider>
    static T& Place(std::string name, Vec2 position, Object* parent = nullptr)
    {
        Object& object = NewObject(std::move(name), parent);
        object.GetTransform().SetPosition(position);
        T& collider = object.Add<T>();
        // Contact events are raised where a trigger takes part, so triggers are the default here.
        collider.SetTrigger(true);
        return collider;
    }

    static std::vector<std::string> At(Vec2 point, uint32_t layers = Layers::kAll)
    {
        std::vector<Collider*> found;
        Physics::OverlapPoint(found, point, layers);
        std::vector<std::string> names;
        for (const Collider* collider : found)
            names.push_back(collider->Name());
        return names;
    }

    static std::vector<std::string> Sync()
    {
        // Clearing first limits the result to the events of this one step. Tests that collect
        // events over several steps call Physics::Sync themselves.
        contactEvents->clear();
        Physics::Sync();
        return *contactEvents;
    }

    engine::Run run;
};

} // namespace

TEST_F(PhysicsTest, QueriesSeeCollidersThatJustMoved)
{
    Object& table = NewObject("Table");
    BoxCollider& cup = Place("Cup", {0, 0}, &table);
    Place("Plate", {5, 0});
    EXPECT_THAT(At({0.4f, 0}), ElementsAre("Cup"));

    // The parent moves, not the collider, and no step lies between the move and the query.
    table.GetTransform().SetPosition({5, 0});
    EXPECT_THAT(At({0.4f, 0}), IsEmpty());
    EXPECT_THAT(At({5.4f, 0}), ElementsAre("Cup", "Plate")); // in creation order, regardless of moves
    EXPECT_EQ(cup.Bounds().Center(), (Vec2{5, 0}));

    cup.GetObject().SetLayer(3);
    EXPECT_THAT(At({5.4f, 0}, 1u << 3), ElementsAre("Cup"));

    // The mirrored parent turns the offset around: the cup's centre is at 5 - 1 = 4, outside the
    // plate, which starts at 4.5.
    cup.SetOffset({1, 0});
    table.GetTransform().SetLocalScale({-1, 1, 1});
    EXPECT_THAT(At({4, 0}), ElementsAre("Cup"));
    // Scaled to almost nothing, the cup is no longer found even at its own centre.
    table.GetTransform().SetLocalScale({0.0001f, 0.0001f, 1});
    EXPECT_THAT(At(cup.Bounds().Center()), ElementsAre("Plate"));
    table.GetTransform().SetLocalScale({1, 1, 1});
    cup.SetEnabled(false);
    // Back at full scale the cup would cover (6, 0), but it is disabled.
    EXPECT_THAT(At({6, 0}), IsEmpty());
}

TEST_F(PhysicsTest, PolygonsOfAnyFormCoverTheirInside)
{
    auto& polygon = Place<PolygonCollider>("P", {0, 0});
    // Three teeth stand on a common base, with gaps from x = 1 to 2 and from 3 to 4 above y = 1. A
    // test of the outline's hull would fill the gaps.
    const std::vector<Vec2> comb{{0, 0}, {5, 0}, {5, 3}, {4, 3}, {4, 1}, {3, 1},
                                 {3, 3}, {2, 3}, {2, 1}, {1, 1}, {1, 3}, {0, 3}};
    for (const bool isMirrored : {false, true}) {
        // The reversed list runs round the outline the other way, which must make no difference.
        polygon.SetPoints(isMirrored ? std::vector<Vec2>(comb.rbegin(), comb.rend()) : comb);
        std::string row;
        for (float x = 0.5f; x < 5; ++x)
            row += polygon.Contains({x, 2}) ? '#' : '.';
        EXPECT_EQ(row, "#.#.#");
        // The point lies in the first gap, 0.4 from the left tooth, 0.6 from the next and 1 above
        // the base.
        EXPECT_EQ(polygon.ClosestPoint({1.4f, 2}), (Vec2{1, 2}));
    }
    // Degenerate polygons, which content or a tween can produce, must be harmless.
    for (const std::vector<Vec2>& flat :
         {std::vector<Vec2>{}, {{1, 1}}, {{0, 0}, {1, 1}, {2, 2}}, {{0, 0}, {0, 0}, {0, 0}, {1, 0}}}) {
        polygon.SetPoints(flat);
        // Two of these shapes have a corner at (0, 0), but none encloses an area.
        EXPECT_THAT(At({0, 0}), IsEmpty());
    }
}

TEST_F(PhysicsTest, SeparationIsExact)
{
    BoxCollider& box = Place("Box", {0, 0});
    BoxCollider& other = Place("Other", {0, 0});
    auto& ball = Place<CircleCollider>("Ball", {0, 0});
    struct Case {
        Collider& to;
        Vec2 at;
        float distance;
        Vec2 normal;
    };
    // The box reaches 0.5 from its centre, and so do the other box and the ball. For boxes at (4,
    // 5) the gaps are 3 and 4, so the distance is 5 and the normal (0.6, 0.8). For the ball at (0,
    // 0.4) it is 0.4 - 0.5 - 0.5 = -0.6: a negative distance is the depth of the overlap. The
    // normal points from the box to the other collider.
    for (const Case& c : {Case{other, {1.02f, 0.3f}, 0.02f, {1, 0}}, Case{other, {0.2f, -0.9f}, -0.1f, {0, -1}},
                          Case{other, {4, 5}, 5, {0.6f, 0.8f}}, Case{ball, {-1.5f, 0}, 0.5f, {-1, 0}},
                          Case{ball, {0, 0.4f}, -0.6f, {0, 1}}, Case{ball, {3.5f, 4.5f}, 4.5f, {0.6f, 0.8f}}}) {
        // Asks for a place where the collider is not yet; the answer must equal the one after
        // really moving it there.
        const Gap moved = Physics::Separation(box, c.to, c.at);
        c.to.GetTransform().SetPosition(c.at);
        const Gap there = Physics::Separation(box, c.to);
        for (const Gap& gap : {moved, there}) {
            EXPECT_NEAR(gap.distance, c.distance, 1e-5f);
            EXPECT_NEAR(Distance(gap.normal, c.normal), 0, 1e-4f);
        }
        std::vector<Collider*> found;
        Physics::OverlapCollider(found, c.to);
        // The overlap query must agree with the sign of the distance, and name the box once.
        EXPECT_EQ(std::ranges::count(found, &box), c.distance < 0);
        c.to.GetTransform().SetPosition({0, 0});
    }
}

TEST_F(PhysicsTest, RestingCollidersRaiseOneEnterAndOneExit)
{
    BoxCollider& lamp = Place("Lamp", {0, 0});
    BoxCollider& cup = Place("Cup", {0.5f, 0});
    lamp.GetObject().Add<Ear>();
    EXPECT_THAT(Sync(), ElementsAre("Lamp meets Cup"));
    EXPECT_THAT(Sync(), ElementsAre("Lamp keeps Cup"));
    contactEvents->clear();
    // Two whole physics steps fit into this frame, so the contact is kept twice.
    Frame::Step(2.5 * Time::kPhysicsStep);
    EXPECT_THAT(*contactEvents, ElementsAre("Lamp keeps Cup", "Lamp keeps Cup"));

    contactEvents->clear();
    // Disabling ends the contact at once, but enabling waits for the next step to begin it again.
    lamp.SetEnabled(false);
    lamp.SetEnabled(true);
    EXPECT_THAT(*contactEvents, ElementsAre("Lamp leaves Cup"));
    EXPECT_THAT(Sync(), ElementsAre("Lamp meets Cup"));

    contactEvents->clear();
    Destroy(cup.GetObject());
    // Destroy takes effect with the next frame, and the event can still name the destroyed cup.
    EXPECT_THAT(*contactEvents, IsEmpty());
    Frame::Step(0);
    EXPECT_THAT(*contactEvents, ElementsAre("Lamp leaves Cup"));
}

TEST_F(PhysicsTest, ATinyMoveIsNoticedWithinASecond)
{
    Place("Lamp", {0, 0}).GetObject().Add<Ear>();
    // The boxes are 0.01 apart here and overlap by 0.01 after the move. The step that notices so
    // small a change is left open, so the test looks through the events of 51 steps.
    BoxCollider& cup = Place("Cup", {1.01f, 0});
    EXPECT_THAT(Sync(), IsEmpty());
    cup.GetTransform().SetPosition({0.99f, 0});
    for (int step = 0; step <= 50; ++step)
        Physics::Sync();
    EXPECT_THAT(*contactEvents, testing::Contains("Lamp meets Cup"));
}

TEST_F(PhysicsTest, AContactHandlerMayStepThePhysics)
{
    BoxCollider& cup = Place("Cup", {0, 0});
    Place("Lamp", {0, 0});
    Place("Shelf", {9, 0});
    Ear& ear = cup.GetObject().Add<Ear>();
    ear.onEnter = [&] {
        cup.GetTransform().SetPosition({9, 0});
        // The nested step ends the contact with Lamp and begins the one with Shelf before the
        // outer step returns, hence "placed" comes last.
        Physics::Sync();
        contactEvents->push_back("placed");
    };
    EXPECT_THAT(Sync(), ElementsAre("Cup meets Lamp", "Cup leaves Lamp", "Cup meets Shelf", "placed"));
}

TEST_F(PhysicsTest, IgnoredPairsLayersAndCollidersOfOneBodyMakeNoContact)
{
    BoxCollider& cup = Place("Cup", {0, 0});
    cup.GetObject().Add<Ear>();
    Body& body = cup.GetObject().Add<Body>();
    Place("Handle", {0, 0}, &cup.GetObject()); // of the same body
    BoxCollider& solid = Place("Solid", {0, 0});
    EXPECT_THAT(Sync(), ElementsAre("Cup meets Solid"));
    Physics::Ignore(cup, solid);
    EXPECT_THAT(Sync(), ElementsAre("Cup leaves Solid"));
    Physics::Ignore(cup, solid, false);
    // Lifting the ignored pair alone would let them meet again, so the layers are parted and Solid
    // changes its layer before the next step.
    Physics::LetLayersMeet(0, 5, false);
    solid.GetObject().SetLayer(5);
    EXPECT_THAT(Sync(), IsEmpty());
    solid.GetObject().SetLayer(0);
    EXPECT_THAT(Sync(), ElementsAre("Cup meets Solid"));
    body.SetSimulated(false);
    EXPECT_THAT(Sync(), ElementsAre("Cup leaves Solid"));
    // A body that is not simulated makes no contacts, yet queries still find its colliders.
    EXPECT_THAT(At({0, 0}), ElementsAre("Cup", "Handle", "Solid"));
    body.SetSimulated(true);
    // Two colliders that both are no triggers raise no trigger events, although they overlap.
    cup.SetTrigger(false);
    solid.SetTrigger(false);
    EXPECT_THAT(Sync(), IsEmpty());
}
