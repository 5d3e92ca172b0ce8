/*
 * Works the gadgets of a stadium and a science classroom through taps, drags and directly placed
 * items, then compares states, heights, lights and the number of sounds playing. The tests enter
 * their room first and reach its parts by path. The fixture turns two digit states into one score
 * and gives the local height of parts of the pull-down screen. Two tests start the same room a
 * second time to see what is restored there, so the state they leave before that call matters.
 */
#include "engine/render/Renderer.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/lights/LightSource.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacement.h"
#include "game/saving/SavableItemLoader.h"
#include "tests/support/SetPieces.h"

#include <set>

using namespace VidorudIvode;

namespace {

class SchoolGadgetsTest : public SetPieces {
protected:
    static constexpr const char* kStadium = "DizerovEzavStadium";
    static constexpr const char* kLaboratory = "DizerovEzavScienceClassroom";

    // Joins the two digit states into one number: tens at 1 and ones at 0 read as 10. This holds
    // while both states stay within 0 to 9.
    static int Score() { return StateOf("GoalRight/Board/Tens") * 10 + StateOf("GoalRight/Board/Ones"); }
    static float Height(const std::string& part)
    {
        return At("PullDownScreen/" + part).GetTransform().LocalPosition().y;
    }
};

TEST_F(SchoolGadgetsTest, ABallInTheNetTurnsTheScoreOnce)
{
    Enter(kStadium);
    // A row holds the score before, the score after and where the ball is put. 9 must carry into
    // the tens, and 99 is set as digits 9 and 9 and must roll over to 0.
    for (const auto& [before, after, place] :
         {std::tuple{0, 1, "GoalRight/Net"}, {99, 0, "GoalRight/Mouth"}, {9, 10, "GoalRight/Net"}}) {
        The<ClickActionStateChanger>("GoalRight/Board/Tens").SetClickState(before / 10, false);
        The<ClickActionStateChanger>("GoalRight/Board/Ones").SetClickState(before % 10, false);
        Put("I_201_0_Ball", place);
        EXPECT_EQ(Score(), after);
    }
    // A teddy goes into the same net, so the score staying at 10 shows that not just any item
    // counts.
    The<ItemsContainer>("GoalRight/Net/Items").AddItem(Spawn("I_200_0_Teddy", {10, -9}));
    EXPECT_EQ(Score(), 10);

    Start(kStadium);
    Wait(1);
    EXPECT_EQ(Score(), 10) << "restored balls do not count again";
}

TEST_F(SchoolGadgetsTest, CarsKeepPassingOneAtATime)
{
    Enter(kStadium);
    const engine::Object& road = *At("GoalLeft").FindChild("/Walls/CarsToTheLeft");
    std::set<std::string> seen;
    // Thirty looks, two seconds apart, cover about a minute. The set holds names, so a car met in
    // several looks counts once, and at least two different cars must have passed.
    for (int look = 0; look < 30; ++look, Wait(2)) {
        int onTheRoad = 0;
        for (const auto* car : road.GetAllInChildren<engine::Renderer>())
            if (std::abs(car->GetTransform().Position().x) < 70) {
                seen.insert(car->Name());
                ++onTheRoad;
            }
        EXPECT_LE(onTheRoad, 1);
    }
    EXPECT_GE(seen.size(), 2u);
}

TEST_F(SchoolGadgetsTest, ThePlasmaBallHumsLouderUnderAFinger)
{
    Enter(kLaboratory);
    ItemDraggable& ball = *Items("PlasmaBall").front();
    const auto glows = [&](const char* light) {
        return ball.GetObject().FindChild(light)->Get<LightsSystem::LightSource>()->EmitsLight();
    };
    LookAt("LowTable/Tap");
    EXPECT_FALSE(glows("WeakGlow") || glows("IntenseGlow"));

    Tap(Middle(ball));
    Wait(0.5);
    PickUp(ball);
    CarryTo({-8, -8}, 1);
    EXPECT_TRUE(glows("IntenseGlow") && !glows("WeakGlow"));
    EXPECT_EQ(Playing("SFX_PlasmaBallStrong"), 1);
    EXPECT_EQ(Playing("SFX_PlasmaBallWeak"), 0);

    Release({-8, -8});
    Wait(1.5);
    EXPECT_TRUE(glows("WeakGlow") && !glows("IntenseGlow"));
    EXPECT_EQ(Playing("SFX_PlasmaBallStrong"), 0);
    EXPECT_EQ(Playing("SFX_PlasmaBallWeak"), 1);

    const auto& pupil = *SavableItemLoader::GetItemByID("Avatar_Albin")->Get<AnimationController>();
    pupil.Hands().GetHandPlacement(AnimatedBodyPart::LeftArm)->StartAction(ball);
    Wait(4); // the use of a ball must not switch it off
    EXPECT_TRUE(glows("IntenseGlow"));
}

TEST_F(SchoolGadgetsTest, TheScreenTakesTapsOnlyAtRestAndInItsSecondLeg)
{
    Enter(kLaboratory);
    const auto tap = [] { The<ClickActionStateChanger>("PullDownScreen").HandleClick(); };
    // The duration is set by component and field name, which needs the object's id. Three seconds
    // make the second leg so long that the tap after the 0.5 second wait still falls into it.
    const int64_t screen = (*play)("find", "name", "PullDownScreen")["objects"][0]["id"].Whole();
    (*play)("set", "id", screen, "component", "ProjectorController", "field", "midEndMoveDuration", "value", 3);
    const Vec2 ring = LookAt("PullDownScreen/Handle/Cord");
    engine::Touches::Down(0, engine::Camera::Main()->WorldToScreen(ring));
    CarryTo(ring - Vec2{0, 4}, 0.1);
    Release(ring - Vec2{0, 4}); // a pull counts once
    tap();
    EXPECT_EQ(StateOf("PullDownScreen"), 1);

    Wait(0.5);
    (*play)("set", "id", screen, "component", "ProjectorController", "field", "midEndMoveDuration", "value", 0.2);
    tap(); // the roll-up is over long before the slow second leg would be
    Wait(3);
    EXPECT_EQ(Height("Screen"), Height("Up"));
    EXPECT_FALSE(The<ClickHandler>("Smartboard/Red").BlockClick);

    // The room starts again right after the tap, with no wait, so the heights below come from the
    // restored state and not from a finished movement.
    tap();
    Start(kLaboratory);
    EXPECT_EQ(Height("Screen"), Height("Down"));
    EXPECT_EQ(Height("Handle"), Height("Middle"));
    EXPECT_TRUE(The<ClickHandler>("Smartboard/Red").BlockClick);
}

TEST_F(SchoolGadgetsTest, EachTapOnTheFrameRestartsItsLight)
{
    Enter(kLaboratory);
    // The second tap comes about 1.5 seconds after the first, and the light must still be on 1.5
    // seconds later. The last check finds it off about 2.5 seconds after a tap, so without a
    // restart it would already be dark at 3 seconds.
    for (int tap = 0; tap < 2; ++tap) {
        TapOn("BulbFrame");
        Wait(1.5);
        EXPECT_TRUE(At("BulbFrame/On").IsActive());
    }
    Wait(1);
    EXPECT_TRUE(At("BulbFrame/Off").IsActive() && !At("BulbFrame/On").IsActive());
}

} // namespace
