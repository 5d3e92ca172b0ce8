/*
 * Plays through grooming, pets and carts with simulated touches on Sam, then checks what he wears,
 * which animations run and whether particles play. Most tests bring a tool to him or carry him
 * somewhere, wait, and look at the result. Several start the room again to see what was saved.
 * Objects needed after such a start are looked up anew, by kind or by id.
 */
#include "engine/particles/ParticleSystem.h"
#include "engine/render/SortingGroup.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/care/Shaving.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacementBase.h"
#include "game/people/reactions/ActionSeekPet.h"
#include "tests/support/LetGo.h"
#include "tests/support/Salon.h"

using namespace VidorudIvode;

namespace {

class GroomingTest : public Salon {
protected:
    // The path starts at Sam's own object. Both the child and its particle system must exist, as
    // neither is checked.
    static engine::ParticleSystem& Particles(const std::string& path)
    {
        return *Sam().GetObject().FindChild(path)->Get<engine::ParticleSystem>();
    }
    static AnimationData& Animation(const std::string& key)
    {
        return *engine::Assets::Find<AnimationData>("Scriptable Objects/Animations/" + key);
    }
    static bool Plays(const std::string& key)
    {
        return Sam().Get<AnimationController>()->IsAnimationActive(Animation(key));
    }

    /// With the can, as a player would.
    void Foam(const ItemDraggable& brush)
    {
        PickUp(Tool("I_3070_0_ShavingFoam"));
        const auto& shaver = *brush.GetActionOfType<ActionShavingBrush>();
        // Holds the can one unit above the brush until foam has landed in it, for at most 200
        // frames or about 3.3 seconds.
        for (int frame = 0; frame < 200 && !shaver.GetFoamItem(); ++frame)
            CarryTo(Middle(brush) + engine::Vec2(0, 1), 1.0 / 60); // the foam falls
        // The can is moved away before it is let go, so it isn't dropped at the brush.
        CarryTo({-21, -6}, 0.3);
        Release({-21, -6});
        Wait(1);
    }
};

TEST_F(GroomingTest, ABrushLathersOnlyWithFoamWhichIsUsedUpShavedOffAndNotSaved)
{
    ItemDraggable& brush = Tool("I_4306_0_ShavingBrush");
    // A dry brush must leave no foam.
    Use(brush);
    EXPECT_EQ(Wears(Category::Beard_Foam), "");
    Foam(brush);
    Use(brush);
    EXPECT_EQ(Wears(Category::Beard_Foam), "ShavingFoam:");
    // Lathering empties the brush, which is why it is foamed again below.
    EXPECT_FALSE(brush.HasItemsInsideContainer());
    Use(Tool("I_4307_0_Razor"));
    EXPECT_EQ(Wears(Category::Beard_Foam), "");

    Foam(brush);
    // The second time the brush is used from the hand, not by touch, with the same result.
    Sam().Get<AvatarItemsController>()->AddItemToHand(brush, AnimatedBodyPart::LeftArm);
    Wait(3);
    EXPECT_EQ(Wears(Category::Beard_Foam), "ShavingFoam:");
    // Starting the room again drops the foam, which isn't kept in the save.
    Start(kRoom);
    EXPECT_EQ(Wears(Category::Beard_Foam), "");
}

TEST_F(GroomingTest, ShampooFoamsUntilFiveSecondsAfterTheBottleHasLeft)
{
    Bring(Tool("I_4309_0_Shampoo"));
    Wait(3);
    // The foam must still play 4.8 seconds after the bottle leaves and be over at 5.4, on either
    // side of the five seconds.
    CarryTo(kAside, 4.8);
    EXPECT_TRUE(Particles("Figure/Head/Care/Shampoo").IsPlaying());
    Wait(0.6);
    EXPECT_FALSE(Particles("Figure/Head/Care/Shampoo").IsPlaying());
}

TEST_F(GroomingTest, ThePerfumeCloudEndsWhenItsHolderSpraysSomebodyElse)
{
    Sam().Get<AvatarItemsController>()->AddItemToHand(Tool("I_4308_0_Perfume"), AnimatedBodyPart::LeftArm);
    Wait(1);
    EXPECT_TRUE(Particles("Figure/Head/Care/Perfume").IsPlaying());
    Sam().Get<AnimationController>()->PlayAnimation(Animation("PerfumeSprayOther"));
    Wait(1);
    EXPECT_FALSE(Particles("Figure/Head/Care/Perfume").IsPlaying());
}

TEST_F(GroomingTest, TheSamePerfumeProlongsItsCloudAndAnotherReplacesIt)
{
    engine::ParticleSystem& cloud = Particles("Figure/Head/Care/Perfume");
    const ItemDraggable& first = Tool("I_4308_1_Perfume");
    const ItemDraggable& second = Tool("I_4308_1_Perfume");
    const auto spray = [&](const ItemDraggable& bottle) {
        Bring(bottle);
        Wait(0.3);
        PutBack();
    };
    // Bottle, wait and return make one spray. The first one must leave the Clothes/Perfume
    // particles alone.
    spray(first);
    EXPECT_FALSE(Particles("Clothes/Perfume").IsPlaying());
    Wait(2);
    spray(first);
    Wait(2);
    // More than 4 seconds after the first spray the cloud is still there, as the second one
    // prolonged it.
    EXPECT_TRUE(cloud.IsPlaying());

    cloud.Stop(); // so that a restart shows
    // The same bottle just extends the time and doesn't start the particles, so the stopped cloud
    // stays off.
    spray(first);
    EXPECT_FALSE(cloud.IsPlaying());
    // Another bottle counts as a new perfume even if it is of the same kind, so the cloud starts
    // again.
    spray(second);
    EXPECT_TRUE(cloud.IsPlaying());
    Wait(4.5);
    EXPECT_FALSE(cloud.IsPlaying());
}

TEST_F(GroomingTest, FoodNearTheFaceIsReachedForUnlessAPoseIsHeld)
{
    const ItemDraggable& apple = Tool("I_130_1_Apple");
    Bring(apple);
    // The food has to stay near the face for a while: 0.25 seconds are too few, 0.65 in all are
    // enough.
    Wait(0.25);
    EXPECT_FALSE(Plays("ItemFoodReach"));
    Wait(0.4);
    EXPECT_TRUE(Plays("ItemFoodReach"));
    PutBack();
    EXPECT_FALSE(Plays("ItemFoodReach"));

    // The wave is the held pose that keeps him from reaching, even after a full second.
    Sam().Get<AnimationController>()->PlayAnimation(Animation("Wave"));
    Bring(apple);
    Wait(1);
    EXPECT_FALSE(Plays("ItemFoodReach"));
}

TEST_F(GroomingTest, APetJustBehindTheBackIsReachedForAndOneFurtherBackIsNot)
{
    ItemDraggable& cat = Tool("I_400_0_Cat");
    for (const bool facesRight : {true, false})
        for (const float behind : {1.0f, 0.5f}) {
            Sam().Get<FlipOnDragController>()->SetOrientation(facesRight);
            // Behind is the side he faces away from: negative x when he faces right, positive when
            // he faces left.
            cat.GetTransform().SetPosition({Place(Sam()) + Vec2(facesRight ? -behind : behind, 2), 0});
            cat.GetActionOfType<ActionSeekPet>()->StartAction(Sam());
            // 0.75 merely separates the two distances tried: 0.5 is reached for, 1 is not.
            EXPECT_EQ(Plays("PetHold"), behind < 0.75f) << facesRight << " " << behind;
            cat.GetActionOfType<ActionSeekPet>()->StopAction(Sam());
            Wait(1);
            EXPECT_FALSE(Plays("PetHold"));
        }
}

TEST_F(GroomingTest, ACradledPetPlaysItsHoldClipInFrontOfTheBodyAlsoAfterAReload)
{
    const auto handOrder = [] {
        return Sam().GetObject().FindChild("RightHand/Items")->GetInParents<engine::SortingGroup>()->Order();
    };
    // Taken with empty hands, as the order to compare with while a pet is held and after it has
    // gone.
    const int behind = handOrder();
    for (const char* kind : {"I_400_0_Cat", "I_401_0_Dog"}) {
        Carry(Tool(kind), Place(Sam()) + Vec2(0.5f, 3));
        // Visit 0 checks the pet as it was just handed over, visit 1 after the room has started
        // again.
        for (int visit = 0; visit < 2; ++visit) {
            // Looked up on both visits, because the room is started again in between.
            const ItemBase* pet = Sam().Get<AvatarItemsController>()->Pet();
            ASSERT_TRUE(pet) << kind;
            EXPECT_EQ(pet->GetObject().FindChild("Figure")->Get<engine::Skeleton>()->GetTracks().Current(0)->ClipName(),
                      "01_hold_idle");
            EXPECT_GT(handOrder(), behind) << kind << ", visit " << visit;
            StartAt(kRoom, -4);
            Wait(0.5);
        }
        Carry(*Items(kind).front(), {4, -9});
        EXPECT_EQ(handOrder(), behind);
    }
}

TEST_F(GroomingTest, AnAvatarDroppedOnACartsHandleTakesItAlongAlsoAfterAReload)
{
    const ItemDraggable& cart = Spawn("I_2053_1_Trolley", {4, -8});
    // Kept so that the cart can be found after the restart, when the old reference can no longer
    // be used.
    const std::string id = cart.InstanceID();
    // He faces left, away from the cart to his right, so taking the handle has to turn him round.
    Sam().Get<FlipOnDragController>()->SetOrientation(false);
    Carry(Sam(), Place(cart) + Vec2(-3.2f, 3.5f));
    EXPECT_NE(HandPlacementBase::Holding(cart), nullptr);
    EXPECT_FALSE(Sam().Get<FlipOnDragController>()->IsFlipped());
    EXPECT_NEAR(Place(cart).x, 4, 0.7);

    Start(kRoom);
    Wait(1);
    EXPECT_TRUE(Plays("ShoppingCartHard"));
    Drop(Sam(), {-8, -8});
    // He holds the cart about 3 units to his right, so dropping him at x = -8 brings it to about
    // -5.
    EXPECT_NEAR(Place(ItemById(id)).x, -5, 1);
}

TEST_F(GroomingTest, AnAvatarPickedUpOnTheWayToTheHandleLeavesTheCartAndCanTryAgain)
{
    const ItemDraggable& cart = Spawn("I_2053_1_Trolley", {4, -8});
    const Vec2 handle = Place(cart) + Vec2(-4, 2.4f);
    // Set before the drop, since it applies to the next placement; he must still be on his way
    // when the finger comes down.
    Sam().NextPlacementSpeedOverride = 0.5f;
    LetGoAt(Sam(), handle);
    engine::Touches::Down(0, engine::Camera::Main()->WorldToScreen(TouchPointOf(Sam())));
    CarryTo(kAside, 0.6); // a finger that moves lifts at once
    EXPECT_TRUE(Sam().IsDragging());
    Release(kAside);
    Wait(1);
    // A cart counts as inside a container while somebody holds it, so this shows that the handle
    // is free again.
    EXPECT_FALSE(cart.IsInsideContainer());
    Drop(Sam(), handle);
    EXPECT_TRUE(cart.IsInsideContainer());
}

} // namespace
