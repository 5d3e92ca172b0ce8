/*
 * Plays the cash machine through taps and drops at the positions of its parts, then reads its
 * balance and counts the money lying in the room. The fixture opens the shop scene before each
 * test, and calling SetUp() again inside a test starts that scene anew, which shows what the
 * machine remembers. One test drains it, the other feeds it.
 */
#include "game/animation/AnimationsController.h"
#include "game/placement/placements/PlacementStackable.h"
#include "game/saving/RevertibleData.h"
#include "game/shops/ATMMachineController.h"
#include "tests/support/Playroom.h"

using namespace engine;
using namespace VidorudIvode;

namespace {

class CashMachineTest : public Playroom {
protected:
    void SetUp() override { StartAt("ZudUveRavazoMain", -57); }

    int Balance() const { return Find("CashDesk").Get<ATMMachineController>()->Balance(); }
    Object& Part(const std::string& name) const { return *Find("CashDesk").FindChild(name); }
    Vec2 Where(const std::string& name) const { return Part(name).GetTransform().Position().XY(); }
};

TEST_F(CashMachineTest, PaysNotesAndCoinsTenTimesAndAgainAfterAnAreaReset)
{
    const size_t coins = Items("_Coin").size();
    // Ten presses empty the machine, paying five banknotes and five coins. The eleventh finds a
    // balance of 0 and must pay nothing, so the item counts stay the same and the screen changes
    // to its no-money animation.
    for (int press = 0; press < 11; ++press)
        Tap(Where("Button"));
    EXPECT_EQ(Balance(), 0);
    EXPECT_EQ(Items("Banknote").size(), 5u);
    EXPECT_EQ(Items("_Coin").size(), coins + 5);
    EXPECT_EQ(Part("Screen").Get<AnimationsController>()->GetAnimationName(0), "atm_screen_no_money");
    Wait(1.5);
    EXPECT_TRUE(Part("Balance").IsActive());

    // A restart must not refill the machine. Its balance returns to 10 after the scene's
    // revertible data is cleared, which is done here while another room is open.
    SetUp();
    EXPECT_EQ(Balance(), 0);

    GoTo("MainMap");
    RevertibleData::ClearSceneData("ZudUveRavazoMain"); // as the reset button does
    GoTo("ZudUveRavazoMain");
    EXPECT_EQ(Balance(), 10);
}

TEST_F(CashMachineTest, TakesAStackAsOneDepositAndNothingButMoney)
{
    const ItemDraggable& teddy = Spawn("I_200_0_Teddy", Where("Deposit"));
    EXPECT_FALSE(teddy.IsInsideContainer());

    ItemDraggable& lowest = Spawn("I_4600_0_Banknote", {-50, -10});
    // Each round puts a new banknote on the one added last, so the notes form a single stack that
    // moves with the lowest.
    for (ItemDraggable* below = &lowest; Items("Banknote").size() < 3;)
        below = &ItemDraggable::InstantiateAndStartAction(
            *SavableItemLoader::FindPrefabObject("I_4600_0_Banknote")->Get<ItemDraggable>(), Place(*below),
            *below->GetActionOfType<PlacementStackable>());
    Wait(1);
    Drop(lowest, Where("Deposit"));
    // The starting balance of 10 plus three stacked notes makes 13.
    EXPECT_EQ(Balance(), 13);
    EXPECT_TRUE(Items("Banknote").empty());
}

} // namespace
