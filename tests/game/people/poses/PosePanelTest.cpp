/*
 * Drives the animation panel with simulated taps and swipes in a running scene and checks what its
 * avatar then plays. A typical test stands an avatar in the stadium, opens the panel by a tap or
 * by a direct call, and picks a picture. The result is read from the avatar's animation controller
 * and from which parts of the panel are active. Much of this takes time to settle, so the order of
 * touch, wait and check matters.
 */
#include "engine/reflection/Records.h"
#include "engine/ui/Control.h"
#include "game/people/animation/data/HeldItemConditions.h"
#include "game/people/poses/AnimationPanel.h"
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/LetGo.h"
#include "tests/support/Posing.h"
#include "tests/support/Stage.h"

using namespace VidorudIvode;

namespace {

class PosePanelTest : public Posing {
protected:
    PosePanelTest() { Start("DizerovEzavStadium"); }

    SavableAvatar& Sam() { return Stand("Avatar_Sam", {-4, -8}); }
    void ToggleBar()
    {
        Find("BarButton").Get<engine::Button>()->Click();
        Wait(1.5);
    }
    static InfluencerMode::AnimationPanel& Pages() { return *Part("Row").Get<InfluencerMode::AnimationPanel>(); }
    void Swipe(float pixels)
    {
        // The swipe begins on the first picture, so it also covers a drag that starts on a button.
        // Only its horizontal distance varies, and a negative one moves to the left.
        const Vec2 from = Part("Row/Button1").GetTransform().Position().XY();
        TouchPixel("down", from);
        TouchPixel("move", from + Vec2(pixels, 0));
        TouchPixel("up", from + Vec2(pixels, 0));
        Wait(0.8);
    }
};

TEST_F(PosePanelTest, ATapOpensItAndASecondTapOnAPictureEndsTheAnimation)
{
    SavableAvatar& sam = Sam();
    Tap(PlaceOf(sam) + Vec2(0, 2.5f));
    ASSERT_TRUE(Panel().IsInfluencerModeActive());

    Choose("EmotionAngry");
    EXPECT_TRUE(sam.GetAnimationController()->IsAnimationActive(AnimationName::EmotionAngry));
    EXPECT_TRUE(Part("Bar/Emote/Mark").IsActive());
    // The pause lets the first choice settle, so that the same picture is then a second, separate
    // tap, which ends the emote and clears its mark.
    Wait(0.5);
    Choose("EmotionAngry");
    Wait(0.5);
    EXPECT_FALSE(sam.GetAnimationController()->IsAnimationActive(TrackName::Emote));
    EXPECT_FALSE(Part("Bar/Emote/Mark").IsActive());
}

TEST_F(PosePanelTest, AButtonWhoseAnimationIsUnavailablePlaysAndShowsTheFallback)
{
    SavableAvatar& sam = Sam();
    AnimationConditionCuttingPaper needsScissors;
    ASSERT_TRUE(
        engine::FromJson(R"({"fallbackAnimation": "Scriptable Objects/Animations/EmotionUpset"})", needsScissors));
    using Conditions = std::vector<engine::Ref<AnimationConditionBase>>;
    // The condition replaces the whole list of EmotionHappy, and no avatar here holds scissors, so
    // the animation is unavailable and its fallback, EmotionUpset, has to step in.
    Stage::Field<Conditions>(Animation("EmotionHappy"), "animationConditions") = {needsScissors};
    OpenCategory(sam, "Emote");
    Choose("EmotionHappy");
    EXPECT_TRUE(sam.GetAnimationController()->IsAnimationActive(AnimationName::EmotionUpset));
    // The first button carries the fallback's own data, so the picture shown agrees with what is
    // played.
    EXPECT_EQ(Buttons().front()->GetAnimationData(), &Animation("EmotionUpset"));
}

TEST_F(PosePanelTest, TurnsPagesForSwipesOfMoreThanFiftyPixelsAndWraps)
{
    SavableAvatar& sam = Sam();
    OpenCategory(sam, "Emote");
    // A list of 23 fills two pages of ten and leaves three for the last one, which gives the three
    // pages expected below.
    Pages().ShowAnimations(AnimationData::List(23, Animation("Wave")), sam, false, false);
    Wait(0.8);
    ASSERT_EQ(Pages().PageCount(), 3);

    // Each pair is a swipe and the page it must end on, and the pages run on from one pair to the
    // next. A swipe of -50 is not enough and stays on page 0, then -51 goes to 1, to 2 and round
    // to 0, and +51 goes back from 0 to 2.
    const std::pair<float, int> swipes[] = {{-50, 0}, {-51, 1}, {-51, 2}, {-51, 0}, {51, 2}};
    for (const auto& [pixels, page] : swipes) {
        Swipe(pixels);
        EXPECT_EQ(Pages().CurrentPage(), page);
        EXPECT_EQ(Buttons().size(), page == 2 ? 3u : 10u);
    }
    // Dots count from zero like pages, so the second dot leads from page 2 to page 1.
    Press(*Part("Dots").Children().at(1));
    EXPECT_EQ(Pages().CurrentPage(), 1);
    Pages().ShowAnimations(AnimationData::List(23, Animation("Wave")), sam, false, true);
    EXPECT_EQ(Pages().CurrentPage(), 1) << "the same list keeps its page";
}

TEST_F(PosePanelTest, ClosesForATapFurtherThanFourUnitsAwayUnlessItHitsSomebody)
{
    SavableAvatar& lou = Stand("Avatar_Lou", {4, -8});
    SavableAvatar& sam = Sam();
    Panel().OpenAnimationSelection(sam, true);
    // At 3.9 units from the avatar the tap is still within reach of the panel, which stays open.
    // The tap at 4.1 units further down closes it.
    Tap(PlaceOf(sam) + Vec2(-3.9f, 0));
    EXPECT_TRUE(Panel().IsInfluencerModeActive());
    // Lou stands 8 units from Sam, well beyond the limit, but a tap that hits somebody moves the
    // panel to that avatar instead of closing it.
    Tap(PlaceOf(lou) + Vec2(0, 1.5f));
    EXPECT_TRUE(Panel().IsInfluencerModeActive());
    EXPECT_EQ(Panel().GetSavableAvatar(), &lou);
    Tap(PlaceOf(lou) + Vec2(4.1f, 0));
    EXPECT_FALSE(Panel().IsInfluencerModeActive());
    EXPECT_FALSE(Part("Row").IsActive());
}

TEST_F(PosePanelTest, HidesWhenItsAvatarLeavesTheViewAndComesBack)
{
    SavableAvatar& sam = Sam();
    Panel().OpenAnimationSelection(sam, true);
    // Standing Lou at x = 40, far from Sam at -4, takes Sam out of the view. The panel must then
    // forget him as well as hide, or it would keep acting on an avatar nobody sees.
    Stand("Avatar_Lou", {40, -8});
    EXPECT_FALSE(Panel().GetObject().IsActive());
    EXPECT_EQ(Panel().GetSavableAvatar(), nullptr);
    OpenCategory(Avatar("Avatar_Lou"), "Pose");
    EXPECT_FALSE(Buttons().empty());
}

TEST_F(PosePanelTest, GivesWayToTheAvatarBarUntilThatIsClosed)
{
    SavableAvatar& sam = Sam();
    Panel().OpenAnimationSelection(sam, true);
    ASSERT_TRUE(Panel().IsInfluencerModeActive());

    ToggleBar();
    EXPECT_FALSE(Panel().GetObject().IsActive());
    // While the bar is open a request to open the panel is refused and not kept for later, so the
    // same call is made again once the bar is closed.
    Panel().OpenAnimationSelection(sam, true);
    EXPECT_FALSE(Panel().IsInfluencerModeActive());

    ToggleBar();
    Panel().OpenAnimationSelection(sam, true);
    EXPECT_TRUE(Panel().IsInfluencerModeActive());
}

TEST_F(PosePanelTest, ClosedByItsHeadItLeavesTheRoomInReachAlsoIfTheBarWasOpenFirst)
{
    // Two toggles open the bar and close it again, so the panel is opened after the bar has
    // already been used once.
    for (int toggle = 0; toggle < 2; ++toggle)
        ToggleBar();
    SavableAvatar& sam = Sam();
    Panel().OpenAnimationSelection(sam, true);
    Wait(0.8);
    Press(Part("Head"));
    Wait(1);
    EXPECT_FALSE(Panel().IsInfluencerModeActive());
    EXPECT_EQ(Part("Head").GetTransform().LocalScale().x, 1);
    const Vec2 place = PlaceOf(sam);
    // Carrying Sam six units to the right proves that touches reach the room again. Something left
    // over the screen by the closed panel would swallow the drag and he would stay in place.
    Carry(place + Vec2(0, 2), place + Vec2(6, 2));
    EXPECT_NEAR(PlaceOf(sam).x, place.x + 6, 1);
}

TEST_F(PosePanelTest, PutsAToddlerDownBeforeAPoseBegins)
{
    SavableAvatar& sam = Sam();
    ItemBase& lou = *Avatar("Avatar_Lou").GetItemBase();
    sam.ItemController()->AddItemToHand(lou, AnimatedBodyPart::RightArm);
    Wait(0.5);
    ASSERT_TRUE(sam.ItemController()->HasToddler());
    OpenCategory(sam, "Pose");

    Choose("Dance01");
    // The dance must not begin at once, because the toddler is still in Sam's arm. It starts only
    // after she has been put down, which the wait of two seconds allows for.
    EXPECT_FALSE(sam.GetAnimationController()->IsAnimationActive(AnimationName::Dance01));
    Wait(2);
    EXPECT_FALSE(lou.IsInsideContainer());
    EXPECT_FALSE(sam.ItemController()->HasToddler());
    EXPECT_TRUE(sam.GetAnimationController()->IsAnimationActive(AnimationName::Dance01));

    Press(Part("Bar/Reset"));
    EXPECT_FALSE(sam.GetAnimationController()->IsAnyPoseAnimationActive(true));
}

TEST_F(PosePanelTest, OffersOtherSittingPosesOnlyToASeatedAvatar)
{
    Start("VerurEvezMain");
    SavableAvatar& guest = *NewPerson().GetSavableAvatar();
    Frames(3);
    Panel().OpenAnimationSelection(guest, true);
    EXPECT_FALSE(Part("Bar/Placement").IsActive());
    const Vec2 seat = Find("Seat").GetTransform().Position().XY();
    // The camera is brought to the seat first, since the avatar is let go there and the panel
    // hides when its avatar is out of view.
    engine::Camera::Main()->GetTransform().SetPosition({seat.x, 0, 0});
    LetGoAt(*guest.Get<ItemDraggable>(), seat);
    Wait(1);

    OpenCategory(guest, "Placement");
    Choose("SitRelaxed");
    Wait(1);
    EXPECT_TRUE(guest.GetAnimationController()->IsAnimationActive(AnimationName::SitRelaxed));
    Press(Part("Bar/Reset"));
    Wait(1);
    // A reset ends the chosen sitting pose but not the sitting itself, so the lower body still has
    // a pose to play.
    EXPECT_TRUE(guest.GetAnimationController()->IsAnimationActive(TrackName::PoseLower)) << "still seated";
}

TEST_F(PosePanelTest, OffersWhatIsInEitherHand)
{
    SavableAvatar& sam = Sam();
    OpenCategory(sam, "Emote");
    EXPECT_FALSE(Part("Bar/ItemLeft").IsActive());
    // The ball goes into the left hand although the throw is made with the right arm, so the throw
    // has to work for an item in either hand.
    const ItemDraggable& ball = Give(sam, "I_201_3_Ball", AnimatedBodyPart::LeftArm);
    Wait(0.8);

    Choose("ItemThrow"); // of the right arm
    Wait(3);
    EXPECT_FALSE(ball.IsInsideContainer());
    // The ball must land 7 to 17 units to the right of Sam, which rules out both a mere drop and a
    // flight across the whole stadium.
    EXPECT_THAT(PlaceOf(ball).x - PlaceOf(sam).x, testing::AllOf(testing::Gt(7), testing::Lt(17)));
    EXPECT_FALSE(Part("Bar/ItemLeft").IsActive() || Part("Bar/ItemRight").IsActive());
}

} // namespace
