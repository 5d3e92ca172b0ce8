/*
 * Checks where kicked, shot and thrown-forward bodies end up in the stadium, first through the
 * aiming and flight functions alone and then through the animations that trigger them. Soccer
 * goals and the basketball rim are taken from the scene, and balls are either copied into the room
 * or put into an avatar's hand. The flight tests are tied to time, as each wait stops at a certain
 * stage of the flight before the state is read.
 */
#include "engine/render/SortingGroup.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/throws/BasketballRims.h"
#include "game/people/throws/Flight.h"
#include "game/people/throws/SoccerGoals.h"
#include "game/people/throws/ThrowEvents.h"
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/Posing.h"

using namespace VidorudIvode;

namespace {

class ThrowsTest : public Posing {
protected:
    ThrowsTest() { Start("DizerovEzavStadium"); }

    ItemDraggable& Ball(Vec2 at)
    {
        ItemDraggable& ball =
            *engine::Copy(SavableItemLoader::FindPrefabObject("I_201_1_Ball")->GetObject(), at).Get<ItemDraggable>();
        Frames(2);
        return ball;
    }
};

TEST_F(ThrowsTest, KicksHitThePoleMissOrScoreOnBothSidesOfThePitch)
{
    // The side is the sign of x, so one set of numbers serves both halves: the kick goes from 5
    // towards 17 on the right and from -5 towards -17 on the left.
    for (const auto& [name, side] : {std::pair("GoalLeft", -1.0f), std::pair("GoalRight", 1.0f)}) {
        const Vec2 from{side * 5, -7}, target{side * 17, -7}, goalAt = Find(name).GetTransform().Position().XY();
        const SoccerGoalController* goal = SoccerGoalManager::GetClosestGoal(from, target);
        ASSERT_EQ(goal, Find(name).Get<SoccerGoalController>());
        // The last argument is the roll that decides the kick, passed in here so that a miss or a
        // score can be chosen.
        const auto aim = [&](float r) { return EventKickSoccerBall::Aim(*goal, from, target, r); };
        const auto mark = [&](const char* path) { return Find(name).FindChild(path)->GetTransform().Position().XY(); };
        const auto scores = [&](Vec2 point) {
            ItemDraggable& ball = Ball(from);
            ball.FindPlacementAtTargetPos(from, point);
            // A ball has scored when it has a container and that container belongs to the goal
            // under test. The container is asked for only after the first check, because a ball
            // lying free has none to read.
            return ball.IsInsideContainer() && &ball.GetParentContainer()->SelfItem()->GetObject() == &Find(name);
        };

        // A roll of 0.05 hits a post, and either one will do. At exactly 0.1 the kick already goes
        // to the target's x, and just above it, at 0.10001, it scores.
        EXPECT_THAT(aim(0.05f), testing::AnyOf(mark("Marks/FarPost"), mark("Marks/NearPost")));
        EXPECT_EQ(aim(0.1f).x, target.x);
        // The aim may differ from call to call, as the two accepted posts show, so each outcome
        // has to hold for several kicks.
        for (int kick = 0; kick < 5; ++kick) {
            EXPECT_FALSE(scores(aim(0.05f)));
            EXPECT_TRUE(scores(aim(0.10001f)));
            // This kick comes from behind the goal, from 35 back towards 5. It has to stop more
            // than 4 units behind the goal, on the player's side, whatever the roll.
            const Vec2 back = EventKickSoccerBall::Aim(*goal, {side * 35, -7}, from, 0.5f);
            EXPECT_GT((back.x - goalAt.x) * side, 4);
            EXPECT_FALSE(scores(back));
        }
        // From 30 to 40 the kick leads away from the goal, so no goal is found for it.
        EXPECT_EQ(SoccerGoalManager::GetClosestGoal({side * 30, -7}, {side * 40, -7}), nullptr);
    }
}

TEST_F(ThrowsTest, ABallThatScoresFliesBehindTheRimsFrontAndDropsThrough)
{
    auto& rim = *Find("Hoop").GetInChildren<BasketballRimController>();
    const auto& front = *Find("Hoop").FindChild("Front")->Get<engine::SortingGroup>();
    const int restOrder = front.Order();
    Stand("Avatar_Sam", {44, -8});
    ItemDraggable& ball = Ball(PlaceOf(rim) + Vec2(-10, 0.3f));
    const auto netSounds = [&] { return (*play)("sounds").text.find("SFX_BasketballNet") != std::string::npos; };

    Flight::ShootBallToTheRim(ball, rim, 5);
    Wait(0.9);
    // After 0.9 seconds the ball is still rising above the rim, and the front keeps its usual
    // order. It comes before the ball only for the way down, or it would cover a ball that is in
    // front of it.
    EXPECT_EQ(front.Order(), restOrder);
    EXPECT_GT(PlaceOf(ball).y, PlaceOf(rim).y + 1.5f);
    Wait(1);
    EXPECT_EQ(front.Order(), Flight::kSortingOrder + 1);
    EXPECT_FALSE(netSounds());
    // The net is heard only when the ball passes through, between 1.9 and 2.05 seconds after the
    // shot.
    Wait(0.15);
    EXPECT_TRUE(netSounds());
    Wait(2);
    // The front has to return to its old order, and the ball has to take clicks again, once the
    // flight is over.
    EXPECT_EQ(front.Order(), restOrder);
    EXPECT_NEAR(PlaceOf(ball).x, PlaceOf(rim).x, 1);
    EXPECT_LT(PlaceOf(ball).y, -6);
    EXPECT_FALSE(ball.ClicksDisabled());

    ItemDraggable& second = Ball(PlaceOf(rim) + Vec2(-10, 0));
    Flight::ShootBallToTheRim(second, rim, 0); // at its own speed
    Wait(3);
    EXPECT_LT(PlaceOf(second).y, -5); // beside the first
}

TEST_F(ThrowsTest, ARimMustBeNearAndFaced)
{
    const Vec2 rim = PlaceOf(*Find("Hoop").GetInChildren<BasketballRimController>());
    // A rim counts up to 25 units away, so 24.9 finds it and 25.1 does not. Five units would be
    // near enough, but with the other orientation the player has his back to it.
    EXPECT_NE(BasketballRimsManager::GetRim(rim - Vec2(24.9f, 0), false), nullptr);
    EXPECT_EQ(BasketballRimsManager::GetRim(rim - Vec2(25.1f, 0), false), nullptr);
    EXPECT_EQ(BasketballRimsManager::GetRim(rim - Vec2(5, 0), true), nullptr);
}

TEST_F(ThrowsTest, KicksShotsAndLeapsGoForward)
{
    const std::tuple<const char*, const char*, float> cases[] = {{"SoccerBallKick", "I_201_0_Ball", 8},
                                                                 {"BasketballShoot", "I_201_1_Ball", 48}};
    for (const auto& [animation, prefab, x] : cases) {
        SavableAvatar& sam = Stand("Avatar_Sam", {x, -8});
        const ItemDraggable& ball = Give(sam, prefab, AnimatedBodyPart::RightArm);
        sam.GetAnimationController()->PlayAnimation(Animation(animation));
        Wait(4);
        EXPECT_TRUE(sam.ItemController()->GetHeldItems().empty()) << animation;
        // The ball must land more than 5 units ahead of where the avatar stands, beyond 13 for the
        // kick from 8 and beyond 53 for the shot from 48.
        EXPECT_GT(PlaceOf(ball).x, x + 5) << animation;
    }
    // A kick against the back of the goal ends where the player stands, and not in his hand.
    SavableAvatar& sam = Stand("Avatar_Sam", {27, -7.4f});
    Give(sam, "I_201_0_Ball", AnimatedBodyPart::RightArm);
    sam.Get<FlipOnDragController>()->SetOrientation(false);
    sam.GetAnimationController()->PlayAnimation(Animation("SoccerBallKick"));
    Wait(4);
    EXPECT_TRUE(sam.ItemController()->GetHeldItems().empty());

    // The avatar was turned round for the kick above, so he is turned back before the leap, which
    // should take him 4 units to the right, from 4 to 8.
    sam.Get<FlipOnDragController>()->SetOrientation(true);
    Stand("Avatar_Sam", {4, -8});
    sam.GetAnimationController()->PlayAnimation(Animation("Leap"));
    Wait(2);
    EXPECT_NEAR(PlaceOf(sam).x, 8, 0.3f);
}

} // namespace
