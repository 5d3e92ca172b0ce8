/*
 * Opens doors, lockers and drawers by code, key card and key, and checks that the lock, the door
 * and the saved record agree. The code tests work through a panel: Open sets lockPath and brings
 * the panel up, and the other helpers use that path, so it has to be called first. Card and key
 * tests put items into a reader or keyhole and watch the door. Many tests enter the scene again
 * halfway, which shows what was saved and what is worked out anew.
 */
#include "engine/ui/UiImage.h"
#include "engine/ui/UiText.h"
#include "game/doors/DoorController.h"
#include "game/doors/LockedDoorSceneLoadController.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/puzzles/locks/KeyCardLockerController.h"
#include "game/puzzles/locks/LockController.h"
#include "game/scenes/ScenesManagement.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/SetPieces.h"

#include <array>

using namespace VidorudIvode;

namespace {

class CodeLockTest : public SetPieces {
protected:
    // In the order of the code's digits, as Dial uses one index for both.
    static constexpr std::array kWheels{"Left", "Middle", "Right"};

    void Open(const std::string& lockable)
    {
        lockPath = lockable + "/Lock";
        TapOn(lockPath + "/Touch");
        Wait(0.5);
    }
    LockController& Lock() const { return The<LockController>(lockPath); }
    bool IsPanelShown() const { return At(lockPath + "/Panel/Screen").IsActive(); }
    engine::Object& OnPanel(const std::string& path) const { return At(lockPath + "/Panel/Screen/Lock/" + path); }
    void Press(const std::string& path)
    {
        // Panel objects have their positions in screen pixels, so the touch needs no conversion by
        // the camera.
        const Vec2 pixel = OnPanel(path).GetTransform().Position().XY();
        engine::Touches::Down(0, pixel);
        Frames(1);
        engine::Touches::Up(0, pixel);
        Frames(1);
    }
    std::string Setting() const
    {
        const std::string record = Lock().GetComponentDataJSON();
        // The record ends in the three digits, a quote and a brace, so the last five characters of
        // one with 407 are 407"} and the first three of those are the setting.
        return record.substr(record.size() - 5, 3);
    }
    void Dial(const std::string& code, const std::string& arrow = "Up")
    {
        // Reads the setting again before each press and goes from left to right. Ten turns are a
        // full round of a digit wheel, so the limit ends the loop if a digit can't be reached.
        for (size_t wheel = 0; wheel < kWheels.size(); ++wheel)
            for (int turn = 0; turn < 10 && Setting()[wheel] != code[wheel]; ++turn)
                Press(std::string(kWheels[wheel]) + "/" + arrow);
    }

    // Path of the lock opened last.
    std::string lockPath;
};

using KeyLockTest = SetPieces;

class CardLockTest : public SetPieces {
protected:
    static LockedDoorSceneLoadController& Door() { return The<LockedDoorSceneLoadController>("DoorToBakery"); }
    // An open leaf is shown by narrowing it, so its x scale tells its state.
    static bool IsDoorOpen() { return At("DoorToBakery/Hinge/Leaf").GetTransform().LocalScale().x < 0.5f; }
};

} // namespace

TEST_F(CodeLockTest, TheCodeOpensALockerForGood)
{
    Enter("DizerovEzavFirstFloor");
    Tap(LookAt("StarLocker/Door/Touch") + Vec2{0, 2});
    EXPECT_EQ(StateOf("StarLocker/Door"), 0);
    EXPECT_EQ(Playing("SFX_MetalDoorRattle"), 1);

    Open("StarLocker");
    EXPECT_NE(Setting(), "407");
    EXPECT_EQ(OnPanel("Left/Value").Get<engine::UiText>()->GetText(), Setting().substr(0, 1));
    // Stops one short of the code, so that a single press completes it and the exact moment of
    // unlocking can be checked.
    Dial("406");
    Wait(1);
    Press("Right/Up");
    EXPECT_EQ(Lock().GetComponentDataJSON(), R"({"isLocked":false,"lastWrittenCode":"407"})");
    // Once solved the wheels no longer turn: the setting stays at 407 and no second click sound is
    // added.
    Press("Right/Up");
    EXPECT_EQ(Setting(), "407");
    EXPECT_EQ(Playing("SFX_CombinationLockNumberSelect"), 1);
    // The panel stays for a moment so that the finished code can be seen. The two waits place its
    // closing between about 0.45 and 0.6 seconds after the presses.
    Wait(0.45);
    EXPECT_TRUE(IsPanelShown());
    Wait(0.15);
    EXPECT_FALSE(IsPanelShown());
    EXPECT_FALSE(The<DoorController>("StarLocker/Door").IsClosed());

    Enter("DizerovEzavFirstFloor");
    EXPECT_FALSE(Lock().IsLocked());
    EXPECT_TRUE(Contents("StarLocker/Inside").front()->GetObject().IsActive());
    // The door was saved open. This tap shuts it without asking for the code, and its contents are
    // hidden again.
    TapOn("StarLocker/Door/Touch");
    EXPECT_FALSE(IsPanelShown());
    EXPECT_FALSE(Contents("StarLocker/Inside").front()->GetObject().IsActive());
}

TEST_F(CodeLockTest, ALockThatKeepsItsIconLocksAgainOffItsCode)
{
    Enter("ParkSkateArea");
    Open("SkateDrawer");
    Dial("802", "Down");
    Wait(1);
    ASSERT_FALSE(Lock().IsLocked());
    EXPECT_EQ(StateOf("SkateDrawer/Door"), 1);
    TapOn("SkateDrawer/Door/Touch");
    Open("SkateDrawer");
    // The middle wheel wraps from 0 down to 9, which turns 802 into 892 and locks the drawer
    // again.
    Press("Middle/Down");
    EXPECT_EQ(Lock().GetComponentDataJSON(), R"({"isLocked":true,"lastWrittenCode":"892"})");
    EXPECT_EQ(StateOf("SkateDrawer/Door"), 0) << "the shut drawer opens when it is locked";
    Press("Close");
    EXPECT_FALSE(IsPanelShown());
}

TEST_F(CodeLockTest, AnArrowIsLetGoWithItsPanel)
{
    Enter("ParkSkateArea");
    Open("SkateDrawer");
    const engine::Object& arrow = OnPanel("Left/Up");
    const auto isPressed = [&] { return arrow.Get<engine::UiImage>()->OverrideSprite() != nullptr; };
    engine::Touches::Down(0, arrow.GetTransform().Position().XY());
    Frames(2);
    EXPECT_TRUE(isPressed());
    // Hides the panel while the finger is still down, so no release ever reaches the arrow and it
    // has to reset itself.
    At(lockPath + "/Panel/Screen").SetActive(false);
    EXPECT_FALSE(isPressed());
}

TEST_F(CodeLockTest, ADamagedRecordIsALockedLockWithAFreshSettingThatIsNeverTheCode)
{
    Enter("MoonlitManorFirstFloor");
    const ErrorLog errors;
    Open("SymbolCloset");
    // In turn: too short, too long, not digits, a digit beyond the five symbols 0 to 4, and no
    // JSON at all.
    const char* records[] = {R"({"lastWrittenCode":"23"})", R"({"lastWrittenCode":"2311"})",
                             R"({"lastWrittenCode":"2-x"})", R"({"lastWrittenCode":"239"})", "no JSON"};
    // With 5 * 5 * 5 = 125 settings, the 1000 draws of this loop would hit the code about eight
    // times if it weren't excluded.
    for (int round = 0; round < 200; ++round) // five symbols: one draw in 125 is the code
        for (const char* record : records) {
            Lock().LoadComponentDataFromJSON(record);
            The<ClickHandler>(lockPath).OnClick();
            // The dots stand for the record's braces, which have a meaning of their own in a
            // regular expression.
            ASSERT_THAT(Lock().GetComponentDataJSON(),
                        testing::MatchesRegex(R"(."isLocked":true,"lastWrittenCode":"[0-4]{3}".)"))
                << record;
            ASSERT_NE(Setting(), "231");
        }
    Dial("231");
    EXPECT_FALSE(Lock().IsLocked());
    EXPECT_TRUE(OnPanel("Green").IsActive());
    EXPECT_EQ(errors.Text(), "");
}

TEST_F(CardLockTest, ADoorIsUnlockedWhileItsCardSitsInTheSlot)
{
    Enter("VerurEvezMain");
    TapOn("DoorToBakery/Way");
    EXPECT_FALSE(ScenesManagement::Instance()->IsLoading());
    EXPECT_EQ(Playing("SFX_WoodenDoorRattle"), 1);
    Put("I_3600_1_KeyCard", "DoorToBakery/Reader");
    EXPECT_TRUE(Door().IsLocked()) << "another door's card must not unlock this one";

    Put("I_3600_0_KeyCard", "DoorToBakery/Reader");
    Wait(1);
    EXPECT_TRUE(IsDoorOpen());
    Wait(5);
    // Shut but not locked: the door swings closed by itself while the card stays in the reader.
    EXPECT_FALSE(IsDoorOpen() || Door().IsLocked());

    Enter("VerurEvezMain");
    Wait(1);
    EXPECT_FALSE(IsDoorOpen() || Door().IsLocked());
    TakeOutOf("DoorToBakery/Reader");
    EXPECT_TRUE(Door().IsLocked());
    const Vec2 doorway = LookAt("DoorToBakery/Way");
    // Carries a character into the doorway, as a locked door must stop this way through as well as
    // a tap.
    Carry(*engine::Copy(engine::Assets::Find<engine::Template>("Avatar")->Root(), Vec2{34, -10}).Get<ItemDraggable>(),
          doorway);
    Wait(2);
    EXPECT_EQ(ScenesManagement::GetActiveSceneName(), "VerurEvezMain");

    Put("I_3600_0_KeyCard", "DoorToBakery/Reader");
    Wait(1);
    TapOn("DoorToBakery/Way");
    EXPECT_TRUE(ScenesManagement::Instance()->IsLoading());
    EXPECT_EQ(Playing("SFX_WoodenDoorRattle"), 0);
}

TEST_F(CardLockTest, ALockerSwallowsOnlyItsOwnCardAndOnlyWhileLocked)
{
    Enter("HospitalFirstFloor");
    // True if the card is still in the reader after a second. False covers both a card that was
    // swallowed and one that was refused, so the item counts below tell these apart.
    const auto keepsCard = [&](const std::string& card) {
        Put(card, "RabbitLocker/Reader");
        Wait(1);
        return !Contents("RabbitLocker/Reader").empty();
    };
    EXPECT_TRUE(keepsCard("I_3600_5_KeyCard"));
    EXPECT_TRUE(The<KeyCardLockerController>("RabbitLocker").IsLocked());

    EXPECT_FALSE(keepsCard("I_3600_4_KeyCard"));
    EXPECT_TRUE(Items("I_3600_4").empty());
    EXPECT_FALSE(Items("I_3600_5").empty()) << "the wrong card makes room for the right one";
    EXPECT_EQ(StateOf("RabbitLocker/Door"), 1);

    // Puts the card straight into the container, past the reader's own checks, to get a saved
    // state in which an open locker still holds one.
    The<ItemsContainer>("RabbitLocker/Reader/Items").AddItem(Spawn("I_3600_4_KeyCard", {0, -9})); // by an older version
    Enter("HospitalFirstFloor");
    Wait(1);
    EXPECT_TRUE(Contents("RabbitLocker/Reader").empty()) << "its slot has opened with the door";
    EXPECT_FALSE(keepsCard("I_3600_4_KeyCard"));
    // The card from the container and the one just offered both still exist, so an unlocked locker
    // has used up neither.
    EXPECT_EQ(Items("I_3600_4").size(), 2u);
    EXPECT_EQ(StateOf("RabbitLocker/Door"), 1);
}

TEST_F(KeyLockTest, ATapOnTheKeyInItsKeyholeIsOneOnTheDoor)
{
    Enter("DizerovEzavArtsClass");
    Put("I_6701_0_PaintLockerKey", "PaintLocker/Door/Keyhole");
    // The first round starts from a door opened by inserting the key, the second from one opened
    // by tapping the key, and both have to survive being shut and reloaded.
    for (int visit = 0; visit < 2; ++visit) {
        ASSERT_EQ(StateOf("PaintLocker/Door"), 1);
        TapOn("PaintLocker/Door/Touch");
        ASSERT_EQ(StateOf("PaintLocker/Door"), 0);
        Enter("DizerovEzavArtsClass");
        // Called only to scroll the door into view, since the tap goes to the key.
        LookAt("PaintLocker/Door/Touch");
        Tap(Middle(*Items("PaintLockerKey").front()));
    }
    EXPECT_EQ(StateOf("PaintLocker/Door"), 1);
}
