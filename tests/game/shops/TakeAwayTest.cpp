/*
 * Plays at the counter of VerurEvezMain with a simulated finger and counts the things that appear.
 * SetUp starts the room before a test, and the last test calls it again to stand for a restart.
 * Items are looked up by name, and the tests read index 0 as the oldest and the last index as the
 * newest.
 */
#include "game/food/ActionCook.h"
#include "game/items/looks/OrderController.h"
#include "game/people/SavableAvatar.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/Playroom.h"

using namespace engine;
using namespace VidorudIvode;

namespace {

class TakeAwayTest : public Playroom {
protected:
    static constexpr Vec2 kTable{56.4f, -0.8f}, kNapkins{53.1f, -0.6f}, kBuns{59.5f, -0.6f};

    void SetUp() override { StartAt("VerurEvezMain", 54); }
};

TEST_F(TakeAwayTest, EachCakeGetsABoxAndOtherThingsNone)
{
    Carry(Spawn("I_103_0_Cupcake", {50, -10}), kTable);
    Spawn("I_109_0_Sandwich", kTable - Vec2{2.6f, 0});
    // The three things lie at x 53.8, 56.4 and 59. Cupcake and sandwich get a box each and the
    // teddy none, hence two boxes.
    Spawn("I_200_0_Teddy", kTable + Vec2{2.6f, 0});

    ASSERT_EQ(Items("TakeAwayBox").size(), 2u);
    for (const ItemDraggable* box : Items("TakeAwayBox"))
        EXPECT_EQ(box->GetContainers().at(0)->GetItemsCount(), 1);
    EXPECT_GT(std::abs(Place(*Items("TakeAwayBox")[0]).x - Place(*Items("TakeAwayBox")[1]).x), 0.5f);
}

TEST_F(TakeAwayTest, ADragAfterATapPullsOneThingOutUnderTheFinger)
{
    Tap(kBuns);
    Wait(1);
    ASSERT_EQ(Items("_Bun").size(), 1u);
    EXPECT_EQ(Items("_Bun")[0]->GetActionOfType<ActionCook>()->CurrentCookState(), ActionCook::CookState::Baked);

    Touches::Down(0, Camera::Main()->WorldToScreen(kBuns));
    Frames(2);
    CarryTo({58, 2}, 0.1);
    CarryTo({52, 4}, 0.5);
    // The tap made index 0 and the drag index 1; moving on to {52, 4} must not pull out a third.
    ASSERT_EQ(Items("_Bun").size(), 2u);
    EXPECT_TRUE(Items("_Bun")[1]->IsDragging());
    EXPECT_NEAR(Place(*Items("_Bun")[1]).x, 52, 1);
    Release({52, 4});
    EXPECT_EQ(Items("_Bun").size(), 2u);
    EXPECT_FALSE(Items("_Bun")[1]->IsDragging());
}

TEST_F(TakeAwayTest, TheEighthNapkinReplacesTheOldestFreeOneAlsoAfterARestart)
{
    for (int i = 0; i < 7; ++i) {
        Tap(kNapkins);
        Wait(0.5);
    }
    const std::string held = Items("Napkin").at(0)->InstanceID(), oldest = Items("Napkin").at(1)->InstanceID();

    SetUp();
    Frames(2);
    // The held napkin is the oldest, but in a hand it is not free. So the eighth tap removes the
    // one that was at index 1, and the number stays at 7.
    ItemById(held).GetOrderController()->ResetOrder(ItemById(held));
    SavableItemLoader::LoadedAvatars().at(0)->ItemController()->AddItemToHand(ItemById(held),
                                                                              AnimatedBodyPart::LeftArm);
    Tap(kNapkins);
    EXPECT_EQ(Items("Napkin").size(), 7u);
    EXPECT_TRUE(SavableItemLoader::GetItemByID(held));
    EXPECT_FALSE(SavableItemLoader::GetItemByID(oldest));
}

} // namespace
