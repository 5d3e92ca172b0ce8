/*
 * Runs one scenario over a table of furniture: enter the room, tap the piece, put an item in
 * before or after the tap, then enter again and compare. A second test taps a claw machine and
 * counts the plushes it hands out.
 */
#include "tests/support/SetPieces.h"

#include <string>
#include <vector>

using namespace VidorudIvode;

namespace {

/// Furniture that a tap opens, draws shut or switches on.
struct Use {
    std::string room;
    std::string touch;
    std::string shown; // only after the tap
    // Empty together with the item for furniture that stores nothing, such as the curtains.
    std::string place; // keeps the item, when shut too
    std::string item;
    // Set where the item must go in before the tap, because the place is closed off afterwards.
    bool fillsFirst = false; // the tap shuts it
};

using UsedFurnitureTest = SetPieces;

} // namespace

TEST_F(UsedFurnitureTest, IsAsItWasLeftAfterARestart)
{
    const std::vector<Use> uses{
        {"VerurEvezMain", "Fridge/Tap", "Fridge/Open", "Fridge/Lower", "I_123_0_Cheese"},
        {"VerurEvezMain", "Stove/Shut/Guard", "Stove/Open", "Stove/Oven", "I_103_0_Cupcake"},
        {"VerurEvezMain", "Counter/CashRegister/Touch", "Counter/CashRegister/Open", "Counter/CashRegister/Inside",
         "I_319_0_Coin"},
        {"HomeAreaMain", "Stove/Visual/Shut/Guard", "Stove/Visual/Open", "Stove/Oven", "I_103_0_Cupcake"},
        {"HomeAreaMain", "GardenCurtains/Tap", "GardenCurtains/Visual/Drawn", "", ""},
        {"DizerovEzavCafeteria", "Dishwasher/Door/Touch", "Dishwasher/Door/Open", "Dishwasher/Drum", "I_12_0_Cup"},
        {"ZinnabelFirstFloor", "FittingRoom/Tap", "FittingRoom/Shut", "FittingRoom/Top", "I_200_0_Teddy", true},
        {"GlamMainArea", "Stage/Tap", "Stage/Shut", "Stage/Top", "I_200_0_Teddy", true},
    };
    for (const Use& use : uses) {
        SCOPED_TRACE(use.room + " " + use.touch);
        const auto holds = [&] { return use.item.empty() ? 0 : Contents(use.place).size(); };
        const auto fill = [&] {
            if (!use.item.empty())
                Put(use.item, use.place);
        };
        Enter(use.room);
        EXPECT_FALSE(At(use.shown).IsActive());
        // The place may already hold something, so later counts are compared with this one.
        const size_t before = holds();
        if (use.fillsFirst)
            fill();
        TapOn(use.touch);
        Wait(0.5);
        if (!use.fillsFirst)
            fill();
        // The negated test adds 1 when there is an item and 0 when there is none, so the curtains
        // expect 0 + 0.
        EXPECT_EQ(holds(), before + !use.item.empty());

        Enter(use.room);
        EXPECT_TRUE(At(use.shown).IsActive());
        EXPECT_EQ(holds(), before + !use.item.empty());
    }
}

TEST_F(UsedFurnitureTest, TheClawHandsOutAPlushOnceItHasCaughtIt)
{
    Enter("GlimmosGifts");
    // The taps spread over about 1.2 seconds, when no plush may be out yet. Two seconds later
    // there must be exactly one, although there were three taps.
    for (int tap = 0; tap < 3; ++tap) { // impatient taps neither restart it nor count
        TapOn("ClawMachine/Tap");
        Wait(0.4);
    }
    EXPECT_TRUE(Items("Plush").empty());
    Wait(2);
    EXPECT_EQ(Items("Plush").size(), 1u);
}
