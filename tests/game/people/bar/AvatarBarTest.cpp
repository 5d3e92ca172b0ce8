/*
 * Plays the running game from a café and other rooms to check the bar that holds avatars and a
 * suitcase. A test usually writes avatars into the records, enters a room, opens the bar, then
 * moves people and things by touch or by direct calls. What it expects is read from the row on
 * show, from the saved records, or from a census taken before and after, which has to stay equal
 * when something only changes hands. The bar shows different avatars through the same objects, so
 * people are looked up again by ID after a page turn or a change of room. Game time passes only
 * where a test steps it, and many checks depend on that.
 */
#include "engine/input/Touches.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Object.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Control.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/names/AvatarEnums.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/looks/OrderController.h"
#include "game/people/AvatarRoster.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/SavableAvatar.h"
#include "game/people/StringExtensions.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/bar/AvatarLimitPopup.h"
#include "game/people/bar/AvatarPoolController.h"
#include "game/people/bar/AvatarSelectionManager.h"
#include "game/people/bar/AvatarsDataController.h"
#include "game/people/bar/PagesController.h"
#include "game/people/bar/PagesIndicatorController.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/people/body/AvatarHeightSavableComponent.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacement.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemLoader.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/LetGo.h"
#include "tests/support/Taps.h"
#include "tests/support/Town.h"
#include "tests/support/Worn.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

using engine::Vec2;
using testing::ElementsAre;
using namespace VidorudIvode;

namespace {

/// Three townsfolk wait in the bar of a new game: Zuri, the toddler Bibi, and Jasper.
class AvatarBarTest : public Town {
protected:
    /// The café, with that many avatars of the player's in the bar.
    void StartWith(int own, int toddlers = 0)
    {
        // The game has to run before the avatars are written, and the room is entered last so that
        // it loads with their records in place.
        Start();
        for (int i = 0; i < own + toddlers; ++i) {
            // Adults come first and IDs count up from zero, so StartWith(1, 1) gives the adult
            // Avatar_0 with height value 1 and the toddler Avatar_1 with 1.5.
            const auto age = i < own ? AvatarAgeCategory::Adult : AvatarAgeCategory::Toddler;
            AvatarHeightSavableComponent::SaveAvatarHeight(AvatarRoster::SaveNewAvatarData(age), i < own ? 1 : 1.5f,
                                                           age);
        }
        // A newly saved avatar stays selected, and entering a room with a selected avatar opens
        // the bar. Clearing the selection leaves the bar closed, so the first ToggleBar() of a
        // test opens it.
        AvatarRoster::Select({});
        GoTo("VerurEvezMain");
    }
    void Step(double seconds) { (*play)("step", "seconds", seconds); }
    // One button both opens and closes the bar, so the result depends on the state before the
    // call. Entering another room leaves the bar closed, which is why tests toggle again after
    // GoTo().
    void ToggleBar()
    {
        Find("BarButton").Get<engine::Button>()->Click();
        Step(0.7);
    }
    static AvatarSelectionManager& Bar() { return *AvatarSelectionManager::Instance(); }
    // Returns copies of the IDs on the page being shown, not of everybody in the bar. Since they
    // are copies, a caller may move avatars while it loops over the result.
    static std::vector<std::string> Row()
    {
        std::vector<std::string> ids;
        for (const auto& avatar : Bar().Pool().UsedAvatars())
            ids.push_back(avatar->InstanceID());
        return ids;
    }
    // Looks the object up at each call. A reference that is kept over a page turn may stand for
    // another avatar afterwards, and one kept over a change of room may be gone. The item has to
    // be loaded, because the result is dereferenced unchecked.
    static ItemDraggable& Who(const std::string& id)
    {
        return *SavableItemLoader::GetItemByID(id)->Get<ItemDraggable>();
    }
    ItemDraggable& Thing(const std::string& name) { return *Find(name).Get<ItemDraggable>(); }
    // Reads the saved record and not the object on show. The place is a room's name, or "slots"
    // for the bar.
    static std::string PlaceOf(const std::string& id)
    {
        return AvatarsSceneDataManager::LoadData().Find(id)->sceneName;
    }
    static float CameraX() { return engine::Camera::Main()->GetTransform().Position().x; }
    /// Lets go of it with its feet at that point.
    static void Drop(ItemDraggable& item, Vec2 at) { LetGoAt(item, at); }
    // Places the item in the row itself before letting go, so x alone decides between which
    // neighbours it lands. The second afterwards lets it arrive before a test reads the row.
    void DropIntoRow(ItemDraggable& item, float x)
    {
        item.GetTransform().SetPosition({x, -14, 0});
        Drop(item, {x, -14});
        Step(1);
    }
    // Starts the hand's own action directly, without a drag, so the outcome does not depend on
    // where the two stand.
    void Give(ItemDraggable& item, ItemDraggable& to)
    {
        to.Get<AvatarItemsController>()->GetHandPlacement(AnimatedBodyPart::RightArm)->StartAction(item);
        Step(1);
    }
    // Unlike Drop(), this sends a finger through the whole gesture: press, hold until the item
    // lifts, then move for half a second.
    void Carry(ItemDraggable& item, Vec2 to)
    {
        // World points come back with y counted from the bottom of the screen, while the gesture
        // counts from the top. In a window 1080 high, a point at 200 is sent as 880.
        const auto pixel = [](Vec2 world) {
            const Vec2 point = engine::Camera::Main()->WorldToScreen(world);
            return std::vector<float>{point.x, engine::Screen::Size().y - point.y};
        };
        const Vec2 from = item.GetBoundsCollider()->GetCenterPos();
        (*play)("drag", "from", pixel(from), "to", pixel(to), "hold", LiftSeconds(), "seconds", 0.5);
    }
    // Aims 1.2 to the right of the carrier's centre, where the arm takes a toddler. A failed
    // assertion here leaves only this helper, and the test itself goes on.
    void PutOnArm(const std::string& toddler, const std::string& carrier)
    {
        Carry(Who(toddler), Who(carrier).GetBoundsCollider()->GetCenterPos() + Vec2{1.2f, 0});
        Step(1);
        ASSERT_EQ(Who(toddler).GetParentContainer()->SelfItem(), &Who(carrier));
    }
    // Sends the game through a pause and back before counting, so a test compares the state after
    // saving. An item lost or doubled on the way shows up as a difference from an earlier census.
    std::vector<std::string> SavedCensus()
    {
        (*play)("pause");
        (*play)("resume");
        return Census();
    }
};

TEST_F(AvatarBarTest, APageHoldsAsManyAsFitTheWindow)
{
    Start();
    // Even a window 300 wide gets one avatar, so a page is never empty for lack of room. The size
    // of 1920 by 1080 comes last on purpose: the layout values checked below belong to it.
    for (const auto [width, perPage] : {std::pair(1440, 3), {2520, 6}, {300, 1}, {1920, 4}}) {
        engine::Screen::SetSize({static_cast<float>(width), 1080});
        EXPECT_EQ(PagesController::AvatarsPerPage(), perPage) << width;
    }
    ToggleBar();
    EXPECT_FLOAT_EQ(PagesIndicatorController::Spacing(), 0.625f);
    EXPECT_FLOAT_EQ(Find("Dots").GetTransform().LocalScale().x, 1.2f);
    EXPECT_FLOAT_EQ(Find("Suitcase").GetTransform().LocalScale().x, 0.9f);
    EXPECT_NEAR(engine::Camera::Main()->View().min.y, -16.85, 0.01);
}

TEST_F(AvatarBarTest, PagesFormARingAndReuseTheirAvatarObjects)
{
    // Seven own avatars at four to a page make pages of four and three, and the townsfolk make a
    // third page.
    StartWith(7);
    const ErrorLog log;
    ToggleBar();
    EXPECT_THAT(Row(), ElementsAre("Avatar_0", "Avatar_1", "Avatar_2", "Avatar_3"));
    Bar().Pages().OpenNextPage();
    // The free fourth place is not filled with Zuri: the player's own avatars and the townsfolk do
    // not share a page here.
    EXPECT_THAT(Row(), ElementsAre("Avatar_4", "Avatar_5", "Avatar_6"));
    Bar().Pages().OpenNextPage();
    EXPECT_THAT(Row(), ElementsAre("Avatar_Zuri", "Avatar_Bibi", "Avatar_Jasper"));
    Bar().Pages().OpenNextPage();
    EXPECT_EQ(Row().front(), "Avatar_0");
    Bar().Pages().OpenPreviousPage();
    EXPECT_EQ(Row().front(), "Avatar_Zuri");

    // Ten turns go round the three pages more than three times, with a frame after each. The
    // fullest page needs four adults, and Bibi adds a toddler, while Zuri and Jasper reuse two of
    // the adults. The number of objects must therefore stay at five however often pages turn.
    for (int i = 0; i < 10; ++i, Frames(1))
        Bar().Pages().OpenNextPage();
    EXPECT_EQ(Bar().GetAllInChildren<SavableAvatar>(true).size(), 5u); // four adults and a toddler
    EXPECT_EQ(log.Text(), "");
}

TEST_F(AvatarBarTest, AFingerLiftsNobodyWhosePageWasTurnedMeanwhile)
{
    StartWith(4);
    ToggleBar();
    // This stays a reference to the object under the finger, whoever it shows later, because it is
    // the object that must not be lifted.
    const ItemDraggable& pressed = Who("Avatar_0");
    const Vec2 finger = engine::Camera::Main()->WorldToScreen(pressed.GetBoundsCollider()->GetCenterPos());
    engine::Touches::Down(0, finger);
    // The page has to turn while the finger is down but before the hold has lifted anybody, so
    // only two frames pass here. The thirty frames after the move then give a late lift time to
    // happen.
    Frames(2);
    Bar().Pages().OpenNextPage(); // three avatars: an object is left over
    engine::Touches::Move(0, finger + Vec2{0, 200});
    Frames(30);
    EXPECT_FALSE(pressed.IsDragging());
    engine::Touches::Up(0, finger + Vec2{0, 200});
}

TEST_F(AvatarBarTest, ABabyIsSmallerThanAToddlerThatReusesItsObject)
{
    Start();
    const std::string baby = AvatarRoster::SaveNewAvatarData(AvatarAgeCategory::Baby);
    AvatarStylingDataManager::SaveAddedDressUpItem(baby, *AvatarStylingDataManager::GetItem("Wrap", Category::Wrap),
                                                   true);
    // The selection is not cleared here, as StartWith() would do, so the baby is still selected.
    GoTo("VerurEvezMain"); // opens the bar
    Step(1);
    const auto neckHeight = [](const ItemDraggable& avatar) {
        engine::Skeleton& figure = avatar.Get<AttachmentsHandler>()->GetSkeleton();
        return figure.BonePlace(figure.Data()->FindBone("head")).origin.y;
    };
    const ItemDraggable& object = Who(baby);
    // The height is stored as a number before the page turns, because afterwards the same object
    // measures as Bibi.
    const float babyHeight = neckHeight(object);
    Bar().Pages().OpenNextPage();
    // Without this the comparison would prove nothing: both heights have to come from one object
    // that was reused. If it measures 2 as Bibi, the baby must have measured less than 1.7.
    ASSERT_EQ(&Who("Avatar_Bibi"), &object);
    EXPECT_LT(babyHeight, 0.85f * neckHeight(object));
}

TEST_F(AvatarBarTest, AnAvatarPulledOutStaysInTheRoomAndThePageIsRefilled)
{
    StartWith(5);
    ToggleBar();
    Carry(Who("Avatar_1"), {2, -6});
    Step(1);
    // Avatar_4 was the only one on the second page and moves up, so the page is full again with
    // four.
    EXPECT_THAT(Row(), ElementsAre("Avatar_0", "Avatar_2", "Avatar_3", "Avatar_4"));
    // Index 1 of 4 is the place that Avatar_1 left. Avatar_2 has to stand there and not just come
    // next in the list.
    EXPECT_NEAR(Who("Avatar_2").GetTransform().Position().x, Bar().GetCenteredAvatarPosition(1, 4).x, 0.01);
    EXPECT_EQ(Who("Avatar_1").GetTransform().LocalScale().y, 1);

    GoTo("ParkAreaMain");
    // Leaving the café must not take the avatar along or send it back to the bar. Its record still
    // names the café.
    EXPECT_EQ(PlaceOf("Avatar_1"), "VerurEvezMain");
    EXPECT_TRUE(AvatarsDataController::IsAvatarInsideAvatarSelection("Avatar_1")); // the player's own, anywhere
    ToggleBar(); // being shown here does not move anybody
    GoTo("VerurEvezMain");
    EXPECT_FALSE(Who("Avatar_1").IsInsideContainer());
    // Five avatars were made and one stands in the room, which leaves four in the bar.
    EXPECT_EQ(Bar().CreatedAvatarsCount(), 4);
}

TEST_F(AvatarBarTest, OutfitsWhoseFilesWereDeletedAreWrittenAgain)
{
    StartWith(2);
    ToggleBar();
    // One avatar stands in the room and the other stays in the bar, so both ways of keeping an
    // outfit are covered.
    Drop(Who("Avatar_0"), {0, -8});
    std::map<std::string, std::vector<std::string>> outfits;
    for (const char* id : {"Avatar_0", "Avatar_1"}) {
        Who(id).Get<AttachmentsHandler>()->SetItem(AvatarStylingDataManager::GetItem("DressSun", Category::Dresses));
        outfits[id] = WornBy(*Who(id).Get<AttachmentsHandler>());
    }
    // The records vanish while the game still holds both outfits. For the next start to find them,
    // they have to be written out again from what the game holds, including parts that were not
    // changed since.
    std::filesystem::remove_all(DataFolder());
    Start();
    ToggleBar();
    for (const auto& [id, worn] : outfits)
        EXPECT_THAT(WornBy(*Who(id).Get<AttachmentsHandler>()), testing::UnorderedElementsAreArray(worn)) << id;
}

TEST_F(AvatarBarTest, ADroppedAvatarIsListedWhereItLanded)
{
    StartWith(9);
    ToggleBar();
    // This reference may be kept over the page turn below, since the avatar is out in the room by
    // then and its object is not reused for the row.
    ItemDraggable& first = Who("Avatar_0");
    Drop(first, {0, -8});
    Step(1);
    Bar().Pages().OpenNextPage();
    // Aims one unit left of the second of four places, which lies between Avatar_5 and Avatar_6.
    DropIntoRow(first, Bar().GetCenteredAvatarPosition(1, 4).x - 1);
    EXPECT_THAT(Row(), ElementsAre("Avatar_5", "Avatar_0", "Avatar_6", "Avatar_7"));
    // With Avatar_0 gone, the first page holds Avatar_1 to Avatar_4, at indices 0 to 3. Avatar_5
    // has index 4, so the newcomer gets 5 in the whole list, though it is second on its page.
    // Avatar_8 moves to the page after.
    EXPECT_EQ(Bar().Data()->CreatedAvatarsData()[5].id, "Avatar_0");
    EXPECT_EQ(Bar().CreatedAvatarsCount(), 9);
    EXPECT_TRUE(RuvuDiverAnalytics::RuvuDiverWrapper::WasOnceEventSent(" any_character_placed_inside"));
}

TEST_F(AvatarBarTest, TwoAvatarsDroppedAtOnceBothArrive)
{
    StartWith(1);
    ToggleBar();
    ItemDraggable &own = Who("Avatar_0"), &other = Who("Avatar_Mia");
    Drop(own, {0, -8});
    Step(1);
    // No time passes between the two drops. The second is a townsperson and turns the page while
    // the first is still on its way, yet both must end up in the lists: one own avatar, and three
    // townsfolk plus Mia.
    Drop(own, {12, -13});
    Drop(other, {-2, -13}); // opens another page while the first is in the air
    Step(1);
    EXPECT_THAT(Row(), testing::Contains("Avatar_Mia"));
    EXPECT_EQ(Bar().CreatedAvatarsCount(), 1);
    EXPECT_EQ(Bar().NPCAvatarsCount(), 4);
}

TEST_F(AvatarBarTest, WhatAvatarsCarryComesAlongAndSurvivesAPause)
{
    StartWith(1);
    const ErrorLog log;
    const std::vector<std::string> before = SavedCensus();
    ToggleBar();
    ItemDraggable& spoon = Thing("I_15_0_Spoon");
    const std::string id = spoon.InstanceID();
    spoon.GetOrderController()->ResetOrder(spoon);
    Give(spoon, Who("Avatar_0"));
    // A thing in the hand of somebody in the bar is saved with that avatar's record. It must
    // neither go missing from the census nor be counted for the room as well.
    EXPECT_EQ(SavedCensus(), before);
    EXPECT_THAT(Record("Avatars Slots Data/SavableItemData/Avatar_0"), testing::HasSubstr(id));

    Bar().Pages().OpenNextPage(); // its object now shows another avatar
    Frames(2);
    // The object that showed Avatar_0 is reused, so the spoon has to leave its hand before Zuri
    // appears. It still has to be counted while its holder is out of sight.
    EXPECT_THAT(Who("Avatar_Zuri").Get<AvatarItemsController>()->GetHeldItems(), testing::IsEmpty());
    EXPECT_EQ(SavedCensus(), before);
    Bar().Pages().OpenNextPage();
    // Compares addresses: the very same spoon comes back, not a copy made from its record.
    EXPECT_THAT(Who("Avatar_0").Get<AvatarItemsController>()->GetHeldItems(), ElementsAre(&spoon));

    GoTo("ParkAreaMain");
    ToggleBar();
    // After a change of room the spoon is looked up by its ID, because the reference from the café
    // is not valid for the newly loaded room.
    EXPECT_EQ(Who(id).GetParentContainer()->SelfItem(), &Who("Avatar_0"));
    EXPECT_EQ(log.Text(), "");
}

TEST_F(AvatarBarTest, WhoeverIsShownAnewIsAsTheyWere)
{
    StartWith(1, 1);
    ToggleBar();
    const auto isReading = [] {
        return Who("Avatar_0").Get<AnimationController>()->IsAnimationActive(AnimationName::Inspecting);
    };
    const auto turnPages = [this] {
        // One page of own avatars and one of townsfolk make a ring of two. Four turns go round
        // twice and end on the page where they began, with three seconds on each for animations to
        // run.
        for (int i = 0; i < 4; ++i, Step(3))
            Bar().Pages().OpenNextPage();
    };
    const auto give = [this](const char* name, const char* to) {
        (*play)("spawn", "template", name, "x", CameraX(), "y", -9);
        // The spawned thing is the last of the loaded items, so it has to be fetched before
        // anything else is loaded. Its ID is returned because the object may be replaced later.
        auto& thing = *SavableItemLoader::LoadedItems().back()->Get<ItemDraggable>();
        Who(to).Get<AvatarItemsController>()->GetHandPlacement(AnimatedBodyPart::LeftArm)->StartAction(thing);
        Step(4);
        return thing.InstanceID();
    };
    give("I_2028_0_Hen", "Avatar_1"); // lays an egg
    const std::string book = give("I_300_0_Book", "Avatar_0");
    ASSERT_TRUE(isReading());
    std::vector<std::string> before = SavedCensus();
    turnPages();
    EXPECT_TRUE(isReading());
    EXPECT_EQ(SavedCensus(), before);

    PutOnArm("Avatar_1", "Avatar_0");
    // With the toddler on the other arm the avatar stops reading, but the book stays in its hand.
    // The last check expects both, the book first.
    ASSERT_FALSE(isReading());
    before = SavedCensus();
    turnPages();
    GoTo("HomeAreaMain");
    ToggleBar();
    turnPages();
    EXPECT_EQ(SavedCensus(), before);
    EXPECT_THAT(Who("Avatar_0").Get<AvatarItemsController>()->GetHeldItems(),
                ElementsAre(&Who(book), &Who("Avatar_1")));
}

TEST_F(AvatarBarTest, NobodyEatsOnOnceThePageIsTurned)
{
    StartWith(1);
    ToggleBar();
    (*play)("spawn", "template", "I_141_0_Broccoli", "x", CameraX(), "y", -9);
    ItemDraggable& broccoli = *SavableItemLoader::LoadedItems().back()->Get<ItemDraggable>();
    Step(1);
    Carry(broccoli, Who("Avatar_0").GetBoundsCollider()->GetCenterPos() + Vec2{0, 1.5f});
    Step(1); // the last bite comes half a second later
    // The page turns between bites. No Step() comes before the second census, so the turn itself
    // must neither finish the meal nor lose what is left of it.
    const std::vector<std::string> before = SavedCensus();
    Bar().Pages().OpenNextPage(); // its object now shows another avatar
    EXPECT_EQ(SavedCensus(), before);
}

TEST_F(AvatarBarTest, MusicInTheBarSoundsOnlyWhileItIsOpen)
{
    const auto plays = [](std::string_view clip) {
        // Compares only the end of the clip's name, so the folder in front of it does not matter.
        return std::ranges::any_of(engine::Sound::AllPlaying(),
                                   [clip](const engine::Sound::Playing& sound) { return sound.clip.ends_with(clip); });
    };
    for (const auto& [name, tune] :
         {std::pair{"I_5768_0_Bongos", "SFX_MusicBongos"}, {"I_2060_0_MusicBox", "SFX_MusicHarp"}}) {
        StartWith(0);
        ToggleBar();
        (*play)("spawn", "template", name, "x", CameraX(), "y", -9);
        auto& thing = *SavableItemLoader::LoadedItems().back()->Get<ItemDraggable>();
        // Only a thing with such a switch has to be turned on first. For others the lookup gives
        // null, and being held is enough.
        if (auto* onOff = thing.GetInChildren<ClickActionStateChanger>())
            onOff->HandleClick();
        Give(thing, Who("Avatar_Zuri"));
        // Expects open, closed, open. The toggle at the end of each round prepares the next, so
        // its order after the checks matters. The room's own music must play exactly when the
        // instrument does not.
        for (const bool isOpen : {true, false, true}) {
            Step(2);
            EXPECT_EQ(plays(tune), isOpen) << name;
            EXPECT_EQ(plays("SoundtrackVerurEvez"), !isOpen) << name;
            ToggleBar();
        }
    }
}

TEST_F(AvatarBarTest, ACarriedToddlerIsListedOnlyBesideATownsperson)
{
    StartWith(1, 1);
    const ErrorLog log;
    const std::vector<std::string> before = SavedCensus();
    ToggleBar();
    const auto handOver = [&](const std::string& carrier) {
        // The toddler is first set down in the room, since the carrier may be on another page. The
        // flag then chooses the group of pages: true for the player's own avatars, false for the
        // townsfolk.
        Carry(Who("Avatar_1"), {-5.5f, -7.4f});
        Step(1);
        Bar().Pages().OpenPageByIndex(0, StringExtensions::IsPlayerCreatedCharacter(carrier));
        Carry(Who("Avatar_1"), Who(carrier).GetTransform().Position().XY() + Vec2{0, 2.6f});
        Step(1);
        ASSERT_EQ(Who("Avatar_1").GetParentContainer()->SelfItem(), &Who(carrier));
    };
    handOver("Avatar_0");
    // Carried by another of the player's avatars, the toddler is seen on the same page as its
    // carrier, so it is not listed a second time.
    EXPECT_EQ(Bar().CreatedAvatarsCount(), 1);
    EXPECT_EQ(SavedCensus(), before);
    GoTo("VerurEvezMain");
    ToggleBar();
    EXPECT_THAT(Row(), ElementsAre("Avatar_0"));
    EXPECT_EQ(Who("Avatar_1").GetParentContainer()->SelfItem(), &Who("Avatar_0"));

    handOver("Avatar_Zuri");
    EXPECT_EQ(SavedCensus(), before);
    Bar().Pages().OpenPageByIndex(0, true);
    // Zuri is on the townsfolk's pages, where nobody would look for an own avatar. Avatar_1
    // therefore also gets a place of its own on this page, and the census must still count it
    // once.
    EXPECT_THAT(Row(), ElementsAre("Avatar_0", "Avatar_1"));
    Drop(Who("Avatar_1"), {0, -8}); // from its own page: it leaves Zuri's arms
    Step(1);
    EXPECT_EQ(SavedCensus(), before);
    EXPECT_EQ(log.Text(), "");
}

TEST_F(AvatarBarTest, AToddlerWhoReturnsToAnArmIsThereOnce)
{
    StartWith(1, 1);
    ToggleBar();
    PutOnArm("Avatar_1", "Avatar_0");
    // This point lies in the row, clear of Avatar_0's arms, so the toddler gets its own place
    // before it goes back to the arm.
    Carry(Who("Avatar_1"), {14.2f, -14});
    Step(1);
    ASSERT_THAT(Row(), ElementsAre("Avatar_0", "Avatar_1"));
    PutOnArm("Avatar_1", "Avatar_0");
    // The first round loads the records as the game saved them. The second loads a toddler's
    // record without a parent, and the carrier's record alone has to bring it back to the arm.
    for (const char* room : {"ParkAreaMain", "VerurEvezMain"}) {
        GoTo(room);
        ToggleBar();
        EXPECT_EQ(Bar().CreatedAvatarsCount(), 1);
        EXPECT_THAT(Row(), ElementsAre("Avatar_0"));
        EXPECT_EQ(Who("Avatar_1").GetParentContainer()->SelfItem(), &Who("Avatar_0"));
        // Older versions have saved the toddler without its parent.
        auto toddler = *DataManager::LoadData<SavableItemData>("Avatar_1", SaveFolders::AVATARS_SLOTS_DATA);
        toddler.componentsData["AvatarParentDataSavableComponent"] = "{}";
        DataManager::SaveData(toddler.id, toddler, SaveFolders::AVATARS_SLOTS_DATA);
    }
}

TEST_F(AvatarBarTest, WhoeverReturnsFromTheBarToTheirSeatIsSavedThere)
{
    StartWith(1);
    ToggleBar();
    const auto sitDown = [&] {
        Drop(Who("Avatar_0"), Find("Seat").GetTransform().Position().XY());
        Step(1);
        ASSERT_EQ(Who("Avatar_0").Get<SavableAvatar>()->StateController().State(), AvatarState::Sit);
    };
    sitDown();
    const std::string id = Thing("I_15_0_Spoon").InstanceID();
    Give(Who(id), Who("Avatar_0"));
    // Copied as a value, because the avatar's object does not outlast the change of room below.
    const engine::Vec3 seat = Who("Avatar_0").GetTransform().Position();
    GoTo("VerurEvezMain");
    ToggleBar();
    DropIntoRow(Who("Avatar_0"), 0);
    Drop(Who(id), {0, -8});
    Step(1);
    // Closing and opening the bar shows the avatar anew, so it returns to the seat after having
    // really been listed elsewhere, and without the spoon.
    ToggleBar();
    ToggleBar();
    sitDown();
    Give(Who(id), Who("Avatar_0"));
    GoTo("VerurEvezMain");
    EXPECT_LT(Distance(Who("Avatar_0").GetTransform().Position(), seat), 0.1f);
    EXPECT_EQ(Who(id).GetParentContainer()->SelfItem(), &Who("Avatar_0"));
}

TEST_F(AvatarBarTest, AToddlerWhoMakesRoomOnAnArmLeavesThePageOpen)
{
    StartWith(0, 1);
    const std::vector<std::string> before = SavedCensus();
    ToggleBar();
    Carry(Who("Avatar_0"), {-5.5f, -7.4f});
    Step(1);
    Bar().Pages().OpenPageByIndex(0, false);
    PutOnArm("Avatar_0", "Avatar_Zuri");
    PutOnArm("Avatar_Bibi", "Avatar_Zuri");
    // Bibi takes the arm and is not listed while carried. Avatar_0, who had to let go, stands on
    // the open page of townsfolk although it is one of the player's own. Opening its own page
    // below lists it there.
    EXPECT_THAT(Row(), testing::UnorderedElementsAre("Avatar_0", "Avatar_Zuri", "Avatar_Jasper"));
    EXPECT_EQ(SavedCensus(), before);
    Bar().Pages().OpenPageByIndex(0, true);
    EXPECT_THAT(Row(), ElementsAre("Avatar_0"));
}

TEST_F(AvatarBarTest, ShowsItsFirstPageAlsoAfterSomebodyWasSentThereBefore)
{
    StartWith(1);
    AvatarHeightSavableComponent::SaveAvatarHeight("Avatar_Guest", 0, AvatarAgeCategory::Adult);
    // The offer comes while the bar is closed. It must not decide which page opens, or the row
    // would begin with the guest's page.
    AvatarsDataController::OfferAvatar("Avatar_Guest");
    ToggleBar();
    EXPECT_THAT(Row(), ElementsAre("Avatar_0"));
}

TEST_F(AvatarBarTest, WhoIsSentThereLaterJoinsTheOpenPage)
{
    StartWith(0);
    ToggleBar();
    const auto send = [](const std::string& id) {
        // The height and the place are recorded before the offer, so that the bar finds a complete
        // avatar when it is told about it.
        AvatarHeightSavableComponent::SaveAvatarHeight(id, 0, AvatarAgeCategory::Adult);
        AvatarsSceneDataManager::SetAvatarsSceneName(id, AvatarsSceneData::SLOTS_CONTAINER);
        AvatarsDataController::OfferAvatar(id);
    };
    send("Avatar_Guest");
    EXPECT_THAT(Row(), ElementsAre("Avatar_Zuri", "Avatar_Bibi", "Avatar_Jasper", "Avatar_Guest"));
    for (const std::string& id : Row())
        Drop(Who(id), {0, -8});
    Step(1);
    ASSERT_THAT(Row(), testing::IsEmpty());
    // With everybody gone there is no page left to join, so the bar has to build the first page of
    // own avatars from nothing.
    send("Avatar_0");
    EXPECT_THAT(Row(), ElementsAre("Avatar_0"));
}

TEST_F(AvatarBarTest, AnAvatarFetchedFromAnotherRoomLeavesItsSeatThere)
{
    StartWith(1);
    ToggleBar();
    Drop(Who("Avatar_0"), Find("Seat").GetTransform().Position().XY());
    Step(1);
    ASSERT_EQ(Who("Avatar_0").Get<SavableAvatar>()->StateController().State(), AvatarState::Sit);
    GoTo("ParkAreaMain");
    const std::vector<std::string> before = SavedCensus();
    ToggleBar();
    Drop(Who("Avatar_0"), {CameraX(), -8});
    Step(1);
    // The avatar was seated in the café and now stands in the park. If the seat still kept it in
    // its record, it would be counted twice.
    EXPECT_EQ(SavedCensus(), before);
    EXPECT_EQ(PlaceOf("Avatar_0"), "ParkAreaMain");
}

TEST_F(AvatarBarTest, AnAvatarFetchedFromALiftIsNoLongerInIt)
{
    StartWith(1);
    GoTo("HospitalFirstFloor");
    ToggleBar();
    // The lift takes the avatar in as a container does, so its record has to let go of the avatar
    // once it is fetched through the bar elsewhere.
    Find("Elevator").GetInChildren<PlacementBase>()->StartAction(Who("Avatar_0"));
    Step(1);
    ASSERT_TRUE(Who("Avatar_0").IsInsideContainer());
    GoTo("HospitalSecondFloor"); // the lift is there, too
    GoTo("ParkAreaMain");
    ToggleBar();
    Drop(Who("Avatar_0"), {CameraX(), -8});
    Step(1);
    GoTo("HospitalFirstFloor");
    EXPECT_FALSE(SavableItemLoader::GetItemByID("Avatar_0"));
}

TEST_F(AvatarBarTest, AnAvatarStillOnTheFingerIsSavedInTheBar)
{
    StartWith(1);
    ToggleBar();
    const Vec2 at = engine::Camera::Main()->WorldToScreen(Who("Avatar_0").GetBoundsCollider()->GetCenterPos());
    engine::Touches::Down(0, at);
    Step(LiftSeconds());
    ASSERT_TRUE(Who("Avatar_0").IsDragging());
    // The finger is still down while the room changes. The avatar has been lifted out but not let
    // go, so it counts as being in the bar.
    GoTo("ParkAreaMain");
    EXPECT_EQ(PlaceOf("Avatar_0"), "slots");
}

TEST_F(AvatarBarTest, OpensOnceForAnEditedAvatarWhoIsElsewhere)
{
    StartWith(1);
    AvatarRoster::Select("Avatar_0");
    GoTo("VerurEvezMain");
    EXPECT_TRUE(SelectionBarController::IsAvatarSelectionActive());
    Step(0.7);
    Drop(Who("Avatar_0"), {0, -8});
    Step(1);
    GoTo("ParkAreaMain");
    // The avatar stands in the café and not here, but the one opening was used up on entering the
    // café.
    EXPECT_FALSE(SelectionBarController::IsAvatarSelectionActive());

    AvatarRoster::Select("Avatar_0");
    GoTo("VerurEvezMain");
    // Selected afresh, the avatar would open the bar again, were it not standing in this very
    // room. The selection itself is kept.
    EXPECT_FALSE(SelectionBarController::IsAvatarSelectionActive());
    EXPECT_EQ(AvatarRoster::SelectedID(), "Avatar_0");
}

TEST_F(AvatarBarTest, RefusesTheFortiethTownspersonAndSkipsDamagedRecords)
{
    Start();
    for (int i = 0; i < 36; ++i) {
        const std::string id = fmt::format("Avatar_Guest{}", i);
        AvatarHeightSavableComponent::SaveAvatarHeight(id, 0, AvatarAgeCategory::Adult);
        AvatarsSceneDataManager::SetAvatarsSceneName(id, "slots");
    }
    const std::string damaged = "Data/Avatars Slots Data/SavableItemData/Avatar_Guest7.data";
    RecordFiles::Write(damaged, "nonsense");
    GoTo("VerurEvezMain");
    // Three townsfolk and 36 guests make 39, and the one with the damaged record is left out.
    ASSERT_EQ(Bar().NPCAvatarsCount(), 38);
    ToggleBar();

    DropIntoRow(Who("Avatar_Mia"), 14.2f); // clear of everybody's arms
    EXPECT_EQ(Bar().NPCAvatarsCount(), 39);
    EXPECT_FALSE(Find("BarFull").IsActive());
    // Any avatar still standing in the room will do. It would be the fortieth, so it has to stay
    // outside, and the notice appears.
    ItemDraggable& next = *SavableItemLoader::LoadedAvatars().front()->Get<ItemDraggable>();
    DropIntoRow(next, 4);
    EXPECT_FALSE(next.IsInsideContainer());
    EXPECT_TRUE(Find("BarFull").IsActive());
    SavedCensus();
    // The damaged record is skipped when reading and also left untouched when saving, so its
    // content is not replaced by an empty one.
    EXPECT_EQ(RecordFiles::Read(damaged), "nonsense");
}

TEST_F(AvatarBarTest, TheSuitcaseTakesThingsFromRoomToRoom)
{
    Start();
    const ErrorLog log;
    const std::vector<std::string> before = SavedCensus();
    ToggleBar();
    const std::string id = Thing("I_106_0_Doughnut").InstanceID(), upper = Thing("I_107_0_Cookie").InstanceID();
    Drop(Who(id), {-14, -15});
    Drop(Who(upper), {-12, -12});
    Step(1);
    EXPECT_EQ(SavedCensus(), before);
    // The point where each thing is let go decides its slot: y of -15 ends in items_slot_10, and y
    // of -12 in items_slot_00.
    EXPECT_THAT(Record("ItemsBarData/SavableStaticContainerData/items_slot_10"), testing::HasSubstr(id));
    EXPECT_THAT(Record("ItemsBarData/SavableStaticContainerData/items_slot_00"), testing::HasSubstr(upper));
    EXPECT_TRUE(RuvuDiverAnalytics::RuvuDiverWrapper::WasOnceEventSent(" any_item_placed_inside"));

    GoTo("ParkAreaMain");
    // The thing has come along to the next room, but it shows only while the bar is open.
    EXPECT_FALSE(Who(id).GetObject().IsActive());
    ToggleBar();
    ASSERT_TRUE(Who(id).GetObject().IsActive());
    Carry(Who(id), {CameraX(), -7});
    Step(1);
    EXPECT_FALSE(Who(id).IsInsideContainer());

    // A tap near the lower left corner closes the bar. Its y is turned round here as in Carry(),
    // because the gesture counts from the top.
    const Vec2 corner = engine::Camera::Main()->WorldToScreen(Vec2{CameraX() - 17, -16});
    (*play)("tap", "x", corner.x, "y", engine::Screen::Size().y - corner.y);
    Step(0.5);
    EXPECT_FALSE(Who(upper).GetObject().IsActive());
    EXPECT_EQ(log.Text(), "");
}

TEST_F(AvatarBarTest, AlongTheOpenBarOnlyPeopleScrollTheRoom)
{
    Start();
    ToggleBar();
    Carry(Thing("I_400_0_Cat"), {-17, -13});
    // Both drags end at the same point near the left edge, so only what is being dragged can make
    // the difference.
    EXPECT_EQ(CameraX(), 0);
    Step(1);
    Carry(Who("Avatar_Zuri"), {-17, -13});
    EXPECT_LT(CameraX(), 0);
}

} // namespace
