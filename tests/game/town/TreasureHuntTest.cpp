/*
 * Plays the puzzles of each location and checks that whatever was shut away on entering a room
 * came within reach at some point. A test hands its steps to `Hunt`, which runs them twice with a
 * reset in between. `Visit` notes what is out of reach, `LookAround` notes what has come within
 * reach and reads codes, and `Hunt` compares the two by item id. These records span rooms, so a
 * code read in one opens a lock in another. Steps must change rooms through `Visit`, or the room
 * left misses its last search and the new one is not recorded.
 */
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/FindAll.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiText.h"
#include "game/doors/LockedDoorSceneLoadController.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/lights/GlobalLightsData.h"
#include "game/puzzles/locks/LockController.h"
#include "game/puzzles/piano/SimonSaysController.h"
#include "game/saving/RevertibleData.h"
#include "game/saving/shipped/AreaReset.h"
#include "game/scenes/ScenesManagement.h"
#include "tests/support/Boutique.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/NoPrompts.h"
#include "tests/support/Taps.h"

#include <algorithm>
#include <array>
#include <functional>
#include <map>
#include <set>
#include <stdexcept>
#include <string>
#include <vector>

using namespace VidorudIvode;

namespace {

/// Opens every lock of a location with the keys and notes that lie there. Nothing is spawned, and a code is known only
/// once its note was in sight.
class TreasureHuntTest : public Boutique {
protected:
    static constexpr const char* kHome = "RiversideCottageFirstFloor"; // has no lock

    /// Fails for each item that is shut away when a room is entered, and that `solve` never brings within reach.
    /// Does it all again after a reset, which is a child's way back to a key that is lost.
    void Hunt(const std::function<void()>& solve)
    {
        Start(kHome);
        SuppressPrompts();
        const ErrorLog errors;
        // The second round repeats the same steps, so it fails if the reset leaves a lock open
        // that a step needs shut or a key missing that a step takes.
        for (const char* round : {"in a new game", "after a reset"}) {
            SCOPED_TRACE(round);
            solve();
            // Going home gives the last room its final search, and it means that none of the
            // visited rooms is open while its data is deleted.
            Visit(kHome);
            for (const auto& [id, path] : shutAway)
                EXPECT_TRUE(reached.contains(id)) << path;
            // Taking the set out leaves `rooms` empty for the next round.
            for (const std::string& room : std::exchange(rooms, {})) {
                RevertibleData::ClearSceneData(room);
                AreaReset::DeleteAreaData(room);
            }
            // Finds of the first round must not count for the second.
            shutAway.clear();
            reached.clear();
            codes.clear();
        }
        EXPECT_EQ(errors.Text(), "");
    }

    /// Searches the room that is left once more.
    void Visit(const std::string& room)
    {
        // Steps taken since the last search may have freed something or revealed a code. Home is
        // neither searched nor recorded.
        if (ScenesManagement::GetActiveSceneName() != kHome)
            Search();
        GoTo(room);
        if (room == kHome)
            return;
        rooms.insert(room);
        // Recorded before the search, so that things which the search itself uncovers have to turn
        // up in `reached` too. On a second visit the same ids are written again, and what was
        // reached before still counts.
        for (const ItemDraggable* item : Items(""))
            if (!IsWithinReach(*item))
                shutAway[item->InstanceID()] = room + item->GetObject().Path();
        Search();
    }
    // The door is not tapped. Its target scene is read from the lock and entered directly, so a
    // failed unlocking is reported without ending the hunt.
    void GoThroughCardDoor(const std::string& door, const std::string& card)
    {
        Use(card, door + "/Reader");
        const auto& lock = The<LockedDoorSceneLoadController>(door);
        EXPECT_FALSE(lock.IsLocked()) << door;
        Visit(lock.SceneToLoad());
    }

    /// Dials the known codes and taps whatever hides an item, until that brings nothing new.
    void Search()
    {
        // `SIZE_MAX` forces a first pass. If looking around gives 12 items and the dials and taps
        // raise that to 15, another pass follows; if it stays at 15 then, the loop ends. The set
        // only grows during a search, so this comes to an end even when a lock cannot be opened.
        for (size_t known = SIZE_MAX; known != reached.size();) {
            LookAround();
            known = reached.size();
            // The emblem is read before the lock is asked whether it is shut, so even an open lock
            // needs one on its parent, or `EmblemOn` throws.
            for (LockController* lock : engine::FindAll<LockController>())
                if (const auto code = codes.find(EmblemOn(*lock->GetObject().Parent()));
                    lock->IsLocked() && code != codes.end())
                    Dial(*lock, code->second);
            for (const ItemDraggable* item : Items(""))
                if (shutAway.contains(item->InstanceID()))
                    TapWhatHides(*item);
        }
    }

    // Asks more than `LookAround` does: some point of the item must also be uncovered. The
    // exception ends the test, since later steps depend on the item, and a bare call serves as a
    // check that it can be had.
    static ItemDraggable& Take(const std::string& name)
    {
        for (ItemDraggable* item : Items(name))
            if (IsWithinReach(*item) && UncoveredPointOf(*item->GetBoundsCollider()->Get<engine::Collider>()))
                return *item;
        throw std::runtime_error("no " + name + " is within reach");
    }
    void Use(ItemDraggable& item, const std::string& place)
    {
        // Brings the middle of the item, not its origin, to the place. For a place at (10, 4), an
        // item at (2, 1) and its middle at (2, 3), the target is (10, 4) - (0, 2) = (10, 2).
        const Vec2 at = LookAt(place) - (Middle(item) - Place(item));
        item.FindPlacementAtTargetPos(at, at);
        Pass(3);
        LookAround();
    }
    void Use(const std::string& name, const std::string& place) { Use(Take(name), place); }
    // Spares the steps a drag from room to room. The item must be within reach in the open room,
    // and it shows up once the other room is entered.
    void Send(const std::string& name, const std::string& room)
    {
        EXPECT_TRUE(SavableItemLoader::SaveItemToOtherScene(room, {0, -10, 0}, *Take(name).GetSavableItem()));
    }
    /// In long frames, which cost less.
    void Pass(int seconds) { play->SlowFrames(3 * seconds); }

    void LookAround()
    {
        for (const ItemDraggable* item : Items("")) {
            if (!IsWithinReach(*item))
                continue;
            reached.insert(item->InstanceID());
            // The first access to an emblem creates a code of three empty strings, which the loop
            // then fills wheel by wheel.
            if (const engine::Object& note = item->GetObject(); note.Name().find("Note (") != std::string::npos)
                for (size_t wheel = 0; wheel < kWheels.size(); ++wheel)
                    codes[EmblemOn(note)][wheel] = PictureOf(*note.FindChild(kWheels[wheel]));
        }
    }

    using Code = std::array<std::string, 3>; // digits, or the names of symbols
    // The key is the name of the emblem's sprite, which a note and its lock have in common.
    std::map<std::string, Code> codes;       // by emblem

private:
    // These names are children of both the notes and the lock panels, and their order is the order
    // of the digits in a `Code`.
    static constexpr std::array kWheels{"Left", "Middle", "Right"};

    // Says nothing about being covered by a picture; `Take` checks that separately.
    static bool IsWithinReach(const ItemDraggable& item)
    {
        return item.GetObject().IsActive() && !item.ClicksDisabled() && !item.DraggingDisabled();
    }
    static std::string PictureOf(const engine::Object& object)
    {
        return std::string(object.Get<engine::SpriteRenderer>()->GetSprite()->Name());
    }
    static std::string EmblemOn(const engine::Object& thing)
    {
        // The second condition leaves out emblems of other items inside `thing`. For furniture
        // that is no item both sides are null, so a note lying in it does not lend it an emblem.
        for (const auto* picture : thing.GetAllInChildren<engine::SpriteRenderer>(true))
            if (picture->Name() == "Emblem" && picture->GetInParents<ItemDraggable>() == thing.Get<ItemDraggable>())
                return PictureOf(picture->GetObject());
        throw std::runtime_error(thing.Path() + " has no emblem");
    }

    bool TapIfUncovered(const engine::Component& target)
    {
        const auto point = UncoveredPointOf(*target.Get<engine::Collider>());
        if (point) {
            Tap(*point);
            Pass(1);
        }
        return point.has_value();
    }

    // Tries the click targets of the holder one by one and stops as soon as the item is within
    // reach, so that no further tap undoes the last. An item without a holder is left alone.
    void TapWhatHides(const ItemDraggable& item)
    {
        const ItemBase* holder = item.GetParentContainer() ? item.GetParentContainer()->SelfItem() : nullptr;
        for (const auto* target :
             holder ? holder->GetAllInChildren<ClickPointerEvents>() : std::vector<ClickPointerEvents*>()) {
            if (reached.contains(item.InstanceID()))
                return;
            if (TapIfUncovered(*target)) {
                // A tap may have opened a panel, which would cover the next target.
                HideOpenPanel();
                LookAround();
            }
        }
    }

    void Dial(const LockController& lock, const Code& code)
    {
        // A failed assertion leaves only this method, and the search goes on with the other locks.
        ASSERT_TRUE(TapIfUncovered(*lock.GetInChildren<ClickPointerEvents>())) << lock.GetObject().Path();
        for (size_t index = 0; index < kWheels.size(); ++index) {
            const engine::Object& wheel =
                *lock.GetObject().FindChild(std::string("Panel/Screen/Lock/") + kWheels[index]);
            // Read afresh on every turn, because a tap changes it. Wheels with digits have a text,
            // those with symbols an image.
            const auto shown = [&value = *wheel.FindChild("Value")] {
                const auto* digit = value.Get<engine::UiText>();
                return digit ? digit->GetText() : std::string(value.Get<engine::UiImage>()->GetSprite()->Name());
            };
            // Ten taps at most, so a value that the wheel lacks cannot loop forever; the lock then
            // stays shut and is reported below. If Up counts on from 9 to 0, going from 7 to 2
            // takes five taps.
            for (int turn = 0; turn < 10 && shown() != code[index]; ++turn)
                for (const auto touch : {engine::Touches::Down, engine::Touches::Up}) {
                    touch(0, wheel.FindChild("Up")->GetTransform().Position().XY());
                    Frames(1);
                }
        }
        Pass(2);
        EXPECT_FALSE(lock.IsLocked()) << lock.GetObject().Path();
        HideOpenPanel();
        LookAround();
    }

    // Those entered in this round, for the reset that follows.
    std::set<std::string> rooms;
    std::map<std::string, std::string> shutAway; // paths by id
    std::set<std::string> reached;               // ids
};

} // namespace

// The order of the steps is part of the test: `Take` throws if the card is not within reach by the
// time the reader needs it.
TEST_F(TreasureHuntTest, Cafe)
{
    Hunt([&] {
        Visit("VerurEvezMain");
        Use("Teddy", "SwingTree/LeftSwing");
        Use("Dinosaur", "SwingTree/RightSwing");
        GoThroughCardDoor("DoorToBakery", "KeyCard");
        Visit("VerurEvezStaffRoom");
    });
}

TEST_F(TreasureHuntTest, Market)
{
    Hunt([&] {
        Visit("ZudUveRavazoFreezer");
        Visit("ZudUveRavazoMain");
        GoThroughCardDoor("DoorToSecurity", "KeyCard");
        // The key is taken in the room behind the card door, which is still open here, and has to
        // be sent before the next line leaves it.
        Send("CashSafeKey", "ZudUveRavazoMain");
        Visit("ZudUveRavazoMain");
        Use("CashSafeKey", "CashSafe/Door/Keyhole");
    });
}

TEST_F(TreasureHuntTest, Salon)
{
    Hunt([&] {
        Visit("GlamMainArea");
        for (const char* tap : {"Vanity/LeftLamps", "Vanity/TopLamps", "Vanity/RightLamps", "WigMannequin/Tap"})
            TapOn(tap);
        Pass(2);
        GoThroughCardDoor("DoorToStorage", "KeyCard");
        // The digits are strings, as they are compared with the text on the wheels. The lock is
        // dialled by the search that `Hunt` causes by going home.
        codes["Crown"] = {"6", "8", "4"};                 // painted on the wall: SecretsTest shines the torch on it
        LightsSystem::GlobalLightsData::ChangeDayCycle(); // the imp comes out
        // Must happen between the two changes, while the imp is out, or it would not be recorded.
        LookAround();
        LightsSystem::GlobalLightsData::ChangeDayCycle();
    });
}

TEST_F(TreasureHuntTest, Boutique)
{
    Hunt([&] {
        Visit("ZinnabelFirstFloor");
        Use("I_3633_0_BigButton", "ButtonChest/Rose");
        Use("I_3633_1_BigButton", "ButtonChest/Jade");
        TakeOutOf("ButtonChest/Spare");
        Use("I_3632_0_Inlay", "LogoTable/Heart");
        Use("I_3632_1_Inlay", "LogoTable/Star");
        Use("I_3632_2_Inlay", "LogoTable/Gem");

        Visit("ZinnabelSecondFloor");
        PullOff("WinterMannequin", "Chest/Collar");
        PullOff("ShadesMannequin", "Head/Eyes");
        for (const auto& [garment, mannequin] : {std::pair{"Beanie", "HatMannequin"},
                                                 {"Scarf_Stripes", "ScarfMannequin"},
                                                 {"Glasses_Heart", "GlassesMannequin"}}) {
            const Vec2 chest = Marker(mannequin, "Chest");
            // Laid down 4 units to the left of the chest first, at x = 8 for a chest at 12, and
            // then carried over from there. The garment is looked up again after the drop.
            Drop(*Garments(garment).at(0), {chest.x - 4, -10.4f});
            Carry(*Garments(garment).at(0), chest);
        }
    });
}

TEST_F(TreasureHuntTest, SchoolAndStadium)
{
    Hunt([&] {
        Visit("DizerovEzavSecondFloor");
        Use("I_4320_2", "BookCupboard/Slot2");
        Use("I_4320_3", "BookCupboard/Slot3");
        Visit("DizerovEzavFirstFloor");
        TapOn("SchoolBell");
        // Needed before the tile is taken, as the next search would otherwise come only on leaving
        // the room.
        Search();
        Use("CrossTile", "TicTacToeBoard/Gap");
        Take("GamePad");
        // `ArtsClass` has to stay last, because the piano is looked up in whichever room is open
        // after the loop.
        for (const char* room : {"Cafeteria", "SecondFloor", "ScienceClassroom", "Stadium", "ArtsClass"})
            Visit(std::string("DizerovEzav") + room);

        // PianoTest plays the seven tunes that lead to this record.
        The<SimonSaysController>("Piano/Start").LoadComponentDataFromJSON(R"({"<Completed>k__BackingField":true})");
        Visit("DizerovEzavArtsClass");
        Use("PaintLockerKey", "PaintLocker/Door/Keyhole");
    });
}

TEST_F(TreasureHuntTest, Park)
{
    Hunt([&] {
        Visit("ParkAreaMain");
        Use("WisteriaKey", "Wisteria/Door/Keyhole");
        Visit("ParkPicnicArea");
        Use("BoatKey", "BoatStorage/Door/Keyhole");
        Visit("ParkSkateArea");
        Use("I_251_0_Skateboard", "SkateRamp/Middle");
        Use("I_5751_0_LockerKey", "RampLocker/Door/Keyhole");
        // `Use` ends with a mere look around. This also dials and taps, so that what is still shut
        // away gets its chance before the cable is needed.
        Search();
        Use("SpeakerCable", "DJBooth/SecretSpeaker/Socket");
    });
}

// Uses `GoTo` for the trip before the hunt, so nothing of it enters the records. The hunt then
// needs the key in its room in both rounds.
TEST_F(TreasureHuntTest, AKeyThatWasTakenHomeIsBackAfterAResetAndStaysAtHomeToo)
{
    const std::string room = "ParkPicnicArea";
    Start(room);
    Send("BoatKey", kHome);
    GoTo(kHome);
    GoTo(room);
    EXPECT_TRUE(Items("BoatKey").empty());
    GoTo(kHome);
    AreaReset::DeleteAreaData(room);

    Hunt([&] {
        Visit(room);
        Use("BoatKey", "BoatStorage/Door/Keyhole");
    });
    // `Hunt` ends at home, so this counts the keys there: the one that was sent, neither removed
    // nor doubled by the resets.
    EXPECT_EQ(Items("BoatKey").size(), 1u);
}

TEST_F(TreasureHuntTest, Hospital)
{
    Hunt([&] {
        Visit("HospitalRooftop");
        TakeOutOf("FuseBox/Socket");
        for (int flight = 0; flight < 2; ++flight) {
            TapOn("Heliport/Post/Button");
            Pass(6);
        }
        Tap(Middle(Take("Ferret")));
        Pass(2);
        Use("LockerKey", "PilotLocker/Keyhole");
        Send("KeyCard", "HospitalFirstFloor");
        Visit("HospitalSecondFloor");
        Send("KeyCard", "HospitalFirstFloor");
        Visit("HospitalFirstFloor");
        // Cards from two other floors lie here now, so each reader asks for its card by the full
        // name.
        Use("I_3600_4_KeyCard", "RabbitLocker/Reader");
        Use("I_3600_5_KeyCard", "FrogLocker/Reader");
        Use("I_3600_3_KeyCard", "BearLocker/Reader");
        // Comes back with the codes read downstairs, which the search on entering tries on the
        // locks up here.
        Visit("HospitalSecondFloor");
    });
}

TEST_F(TreasureHuntTest, Manor)
{
    Hunt([&] {
        Visit("MoonlitManorSecondFloor");
        Use("BrassKey", "CurioCupboard/Keyhole");
        Use("GlassMoon", "MoonWindow/Gap");
        Visit("MoonlitManorFirstFloor");
        Use("I_514_0_Gem", "Gravestone/Socket");
        Send("ClockWeight", "MoonlitManorSecondFloor");
        Visit("MoonlitManorSecondFloor");
        Use("ClockWeight", "FloorClock/Hook");
        // Throws unless the dragon can be taken once the weight hangs in the clock.
        Take("Dragon");
    });
}
