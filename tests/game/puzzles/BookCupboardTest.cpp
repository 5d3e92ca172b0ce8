/*
 * Plays the book puzzle of a cupboard in a full scene: books go into numbered slots, and the door
 * answers to taps according to whether the order is right. Shelve does the moving, and the test
 * reads door state, sounds and logged events, then enters the scene again to see what was saved.
 */
#include "tests/support/SetPieces.h"

using namespace VidorudIvode;
using testing::Contains;
using testing::HasSubstr;

namespace {

class BookCupboardTest : public SetPieces {
protected:
    static constexpr const char* kHall = "DizerovEzavSecondFloor";

    void Shelve(int book, int slot)
    {
        const Vec2 place = LookAt("BookCupboard/Slot" + std::to_string(slot));
        // The drop point is 1 below the slot. The call at(0) throws if the scene has no such book,
        // so a missing one fails the test at once.
        Drop(*Items("I_4320_" + std::to_string(book)).at(0), place - Vec2(0, 1));
    }
};

TEST_F(BookCupboardTest, OpensOnlyWithEveryBookInItsPlaceAndThenStaysUnlocked)
{
    Enter(kHall);
    // Books 2 and 3 start out swapped, which fills the slots but in the wrong order, so the door
    // may only rattle.
    Shelve(3, 2);
    Shelve(2, 3);
    ASSERT_EQ(Contents("BookCupboard/Slot3").size(), 1u);
    TapOn("BookCupboard/Door/Touch");
    EXPECT_EQ(StateOf("BookCupboard/Door"), 0);
    EXPECT_EQ(Playing("SFX_WoodenDoorRattle"), 1);

    Shelve(2, 2);
    Shelve(3, 3);
    // No tap comes before this check: the last correct book opens the door by itself.
    EXPECT_EQ(StateOf("BookCupboard/Door"), 1);
    EXPECT_THAT(events, Contains(HasSubstr("2nd_floor_solved_books_puzzle")).Times(1));
    // Slot 3 received book 2 first and book 3 later, yet one event is expected.
    EXPECT_THAT(events, Contains(HasSubstr("2nd_floor_placed_book_on_3")).Times(1));

    // Breaks the solution again before the door is shut and the scene reloaded, so the door can
    // open afterwards only if the unlocking itself was saved.
    TakeOutOf("BookCupboard/Slot1");
    TapOn("BookCupboard/Door/Touch");
    Wait(1);
    Enter(kHall);
    EXPECT_EQ(StateOf("BookCupboard/Door"), 0);
    EXPECT_FALSE(At("BookCupboard/Door/Shut/Padlock").IsActive());
    TapOn("BookCupboard/Door/Touch");
    EXPECT_EQ(StateOf("BookCupboard/Door"), 1);
    EXPECT_EQ(Playing("SFX_WoodenDoorRattle"), 0);
}

} // namespace
