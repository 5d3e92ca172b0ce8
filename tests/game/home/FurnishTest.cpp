/*
 * Plays decoration mode through the whole game, with a finger that presses, moves and lets go.
 * Most tests enter the mode with Decorate, which also sets where the view looks, then carry a
 * piece, pull one out of the catalogue or tap a cell, and check where it ends up and what the view
 * and the side panel do meanwhile. Others load the home again and compare it with what was there
 * before. The last ones check name lookup, colour marks, icons and the search for faults in the
 * content. Places are in units of the room, the finger and the panel's edge in pixels, and PixelOf
 * leads from the first to the second.
 */
#include "engine/core/Random.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Template.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "game/home/catalogue/ColorsController.h"
#include "game/home/catalogue/DecorCategoriesSO.h"
#include "game/home/catalogue/DecorIcon.h"
#include "game/home/items/Curtains.h"
#include "game/home/items/HomeAreaSavableComponent.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableStaticItem.h"
#include "game/widgets/panels/CollapsableSidebar.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Home.h"
#include "tests/support/Taps.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

using namespace VidorudIvode;
using namespace VidorudIvode::HomeCustomization;

namespace Decor = VidorudIvode::HomeCustomization;

// Adds to the Home fixture what several tests here compare: the panel's state, the catalogue's
// entries and the arrangement of the room.
class FurnishTest : public Home {
protected:
    static bool IsPanelOpen() { return CollapsableSidebar::Instance()->IsExpanded(); }
    static std::vector<Entry*> AllEntries()
    {
        return engine::Assets::Find<DecorCategoriesSO>("Shared/Decor/All")->Entries();
    }

    /// Where each piece stands, and its draw order, by its id.
    static std::map<std::string, std::string> Layout()
    {
        // Two layouts can be compared whatever the order of the pieces in the list, because the
        // map sorts them by id. Places are rounded to two decimals, so tiny differences from
        // saving and loading seldom show. Pieces that are switched off are left out.
        std::map<std::string, std::string> layout;
        for (const engine::Ref<Piece>& piece : Mode::Instance()->HomeAreaItems())
            if (piece->GetObject().IsActive())
                layout[piece->GetSavableStaticItem()->InstanceID()] =
                    fmt::format("{:.2f} {:.2f}, {}", PlaceOf(*piece).x, PlaceOf(*piece).y,
                                piece->GetOrderController()->GetSortingOrder());
        return layout;
    }
};

TEST_F(FurnishTest, ASofaScrollsTheRoomInPlayAndIsLiftedInDecorationMode)
{
    // The same grip on the sofa is tried in both modes. In play, a move of 200 pixels to the right
    // must take the view more than 2 units to the left and leave the sofa alone.
    Piece& sofa = PieceNamed("HomeSofa");
    const Vec2 stood = PlaceOf(sofa), base = stood + Vec2{0.5f, 0.9f}; // below what lies on it
    LookAt(8);
    Down(PixelOf(base));
    Move(finger + Vec2{200, 0});
    EXPECT_FALSE(sofa.IsDragging());
    EXPECT_LT(View().Center().x, 6);
    Drop();
    Wait(2);

    Decorate(8);
    Down(PixelOf(base));
    // The wait is split around the lifting time: 0.15 seconds before its end the sofa must still
    // stand, and at its end it must be lifted.
    Wait(LiftSeconds() - 0.15);
    EXPECT_FALSE(sofa.IsDragging());
    Wait(0.15);
    EXPECT_TRUE(sofa.IsDragging());
    EXPECT_FALSE(IsPanelOpen());
    Drop();
    EXPECT_TRUE(IsPanelOpen());

    // The book lies on the sofa. Its distance from the sofa is kept, to show later that it was
    // carried along.
    const Vec2 bookAside = Find("I_213_0_Unicorn").GetTransform().Position().XY() - PlaceOf(sofa);
    Down(PixelOf(base));
    Move(PixelOf(base + Vec2{0, -3}), 6); // a drag does not wait
    EXPECT_TRUE(sofa.IsDragging());
    Wait(0.3);
    Drop();
    EXPECT_EQ(View().Center().x, 8);
    EXPECT_LT(PlaceOf(sofa).y, stood.y - 2);
    EXPECT_AT(Find("I_213_0_Unicorn").GetTransform().Position().XY() - PlaceOf(sofa), bookAside);
}

TEST_F(FurnishTest, TheViewStandsStillUnderWhatIsLifted)
{
    // The piece is gripped half a unit beside its middle and let go without a move. Neither the
    // view nor the piece may jump to make up for that.
    for (const auto& [name, cameraX] : {std::pair{"PartyTable", 99.f}, {"Shower", -12.3f}}) {
        Decorate(0);
        LookAt(cameraX); // further than the room, as the open panel allows
        Piece& piece = PieceNamed(name);
        const float view = View().Center().x;
        const Vec2 stood = PlaceOf(piece), hand = PixelOf(MiddleOf(piece) + Vec2{0.5f, 0});
        Down(hand);
        Wait(1);
        EXPECT_TRUE(piece.IsDragging());
        EXPECT_NEAR(View().Center().x, view, 0.01) << name;
        Drop();
        EXPECT_AT(PlaceOf(piece), stood);
        // The mode has to be left here, since the next round enters it again.
        Press("Tools/Done");
        Wait(1);
    }

    Decorate(0);
    const auto& globe = *Find("I_315_0_Globe").Get<ItemDraggable>();
    LookAt(PlaceOf(globe).x + 17); // at the left edge
    const float view = View().Center().x;
    Down(PixelOf(globe.GetBoundsCollider()->GetCenterPos()));
    Wait(1);
    EXPECT_TRUE(globe.IsDragging());
    EXPECT_EQ(View().Center().x, view);
    // A resting finger at the edge does not scroll. Once it has moved, the view runs left and
    // keeps running, even though the finger is back on the pixel where it started.
    Move(finger + Vec2{20, 0});
    Wait(0.1);
    Move(finger - Vec2{20, 0}); // back to where it was lifted
    const float scrolled = View().Center().x;
    EXPECT_LT(scrolled, view - 1);
    Wait(0.1);
    EXPECT_LT(View().Center().x, scrolled - 1);
    Drop();
}

TEST_F(FurnishTest, TheViewShowsNothingBeyondTheRoomWhileAPieceIsCarried)
{
    // The room's right end, in units of the room.
    const float wallEnd = 63;
    const auto panelX = [] { return Widget("Panel/Edge").GetTransform().Position().x; };
    Decorate(0);
    LookAt(99);
    Piece& table = PieceNamed("PartyTable");
    Down(PixelOf(MiddleOf(table) + Vec2{0.5f, 0}));
    Wait(1);
    // The finger goes 200 pixels past the panel's edge, yet the table's middle must stay to the
    // left of that edge, and the panel must still cover the end of the wall.
    Move({panelX() + 200, finger.y});
    Wait(1);
    EXPECT_LT(panelX(), PixelOf({wallEnd, 0}).x);
    EXPECT_LT(PixelOf(MiddleOf(table)).x, panelX());

    Move({60, finger.y}); // the room scrolls until the panel has nothing more to cover
    Wait(2);
    // The panel's edge has reached the right border of the view, give or take a pixel, so the
    // panel is out of sight.
    EXPECT_GT(panelX(), PixelOf({View().max.x, 0}).x - 1);
    Drop();
}

TEST_F(FurnishTest, TheViewFollowsToWhatIsPutDownBehindThePanel)
{
    // A piece counts as seen when its middle is to the left of the panel's edge.
    const auto isSeen = [](const Piece& piece) {
        return PixelOf(MiddleOf(piece)).x < Widget("Panel/Edge").GetTransform().Position().x;
    };
    Decorate(0);
    Carry(PieceNamed("NightStand"), {13, -9});
    Wait(0.5);
    EXPECT_TRUE(isSeen(PieceNamed("NightStand")));

    // The view has followed the night stand, so it is set back before the second way of putting a
    // piece down is tried.
    LookAt(0);
    PullOut("Armchair", {-4, -8});
    Move(PixelOf({12, -8}));
    Drop();
    Wait(0.5);
    // The chair has to stay near 12, where it was let go. It becomes visible because the view
    // moves, not because the chair is pushed back.
    EXPECT_GT(PlaceOf(PieceNamed("Armchair")).x, 11);
    EXPECT_TRUE(isSeen(PieceNamed("Armchair")));
}

TEST_F(FurnishTest, ThePanelMakesWayForPeopleAndToys)
{
    Decorate(0);
    // These two are moved like furniture but are not pieces. For them the panel closes while the
    // view stands still, the opposite of what a carried table does.
    for (const char* name : {"I_202_0_ToyCar", "Avatar_Toddler"}) {
        const auto& item = *Find(name).Get<ItemDraggable>();
        LookAt(PlaceOf(item).x);
        // Worked out anew at each call, because the item moves in between.
        const auto pixel = [&] { return PixelOf(item.GetBoundsCollider()->GetCenterPos()); };
        const float view = View().Center().x, panel = Widget("Panel/Edge").GetTransform().Position().x;
        Down(pixel());
        Wait(LiftSeconds());
        Move({panel + 100, finger.y});
        Wait(0.5);
        EXPECT_FALSE(IsPanelOpen()) << name;
        EXPECT_EQ(View().Center().x, view) << name;
        Drop();
        Wait(0.5);
        EXPECT_TRUE(IsPanelOpen()) << name;
        EXPECT_GT(PlaceOf(item).x, view + 4) << name;
        EXPECT_LT(pixel().x, panel) << name;
    }
}

TEST_F(FurnishTest, TheLastEntryIsShownInAnUprightWindow)
{
    // The size is set before the mode opens, so that the catalogue is laid out for the tall
    // window. There must then be a cell for each entry in the list, down to the last.
    engine::Screen::SetSize({480, 1440});
    Decorate(0);
    const Entry& wallpaper = EntryNamed("WallLeavesPeach");
    Catalogue::Instance()->OpenCategory(wallpaper.Room, wallpaper.Category);
    Wait(0.5);
    const VerticalGridInfiniteScrollView& list = Catalogue::Instance()->InfiniteScrollView();
    EXPECT_EQ(list.LiveCells().size(), list.DataList().size());
}

TEST_F(FurnishTest, CellsAreSizedByThePanelsWidth)
{
    engine::UiRect& body = *Widget("Panel/Body").Get<engine::UiRect>();
    // The width is set before the mode opens too. Two cells of 437 with a gap of 25 between them
    // take 899 of the 1000 pixels.
    body.SetSize({1000, body.Size().y});
    Decorate(0);
    const VerticalGridInfiniteScrollView& list = Catalogue::Instance()->InfiniteScrollView();
    EXPECT_FLOAT_EQ(list.Spacing(), 25);
    EXPECT_EQ(list.ColumnCount(), 2);
    EXPECT_EQ(list.LiveCells().at(0)->RectTransform().Size(), Vec2(437, 449));
}

TEST_F(FurnishTest, OnlyASidewaysDragOfMoreThanTwentyPixelsPullsAPieceOut)
{
    Decorate(-28);
    const int before = PieceCount();
    // The first way is about 21.1 pixels long and as much sideways as down, which is enough. The
    // second is long enough but straight down, and the third is sideways but exactly 20, which is
    // not more than 20.
    for (const auto& [way, pulls] :
         {std::pair{Vec2{-14.9f, 14.9f}, true}, {Vec2{0, 21}, false}, {Vec2{-20, 0}, false}}) {
        const Vec2 cell = CellOf("Armchair");
        // Starting on whole pixels keeps the 20 pixels exact. With fractions, rounding could make
        // the distance slightly longer and tip the result.
        Down({std::round(cell.x), std::round(cell.y)});
        Move(finger + way, 1);
        Frames(2);
        EXPECT_EQ(HomeAreaItemSpawnController::Instance()->IsCurrentDraggedItemSpawned(), pulls) << way.x;
        if (!pulls)
            Move(finger + Vec2{0, 200}, 1); // or the release would be a tap
        Drop();
        EXPECT_EQ(PieceCount(), before) << "a piece released over the panel must not be placed";
    }

    // A drag along the list scrolls it instead of pulling a piece out.
    Down(CellOf("WallLeavesPeach"));
    Move(finger + Vec2{0, 100});
    EXPECT_GT(Widget("Panel/Body/List/Viewport/Content").Get<engine::UiRect>()->Position().y, 50);
}

TEST_F(FurnishTest, APieceThrownOutOfTheCatalogueLandsWhereItIsLetGo)
{
    Decorate(-28);
    Vec2 places[2]; // in the view
    // The first round lets the chair come to rest under the finger, the second lets go right after
    // the move. Both must land on the same spot.
    for (const bool isThrown : {false, true}) {
        PullOut("Armchair", {-32, -9});
        Move(PixelOf({-36, -9}), 1);
        if (!isThrown)
            Wait(0.5);
        Drop();
        Piece& chair = PieceNamed("Armchair");
        // Measured from the corner of the view, so that a view that has shifted between the rounds
        // does not matter.
        places[isThrown] = PlaceOf(chair) - View().min;
        // The chair is removed so that the next one finds the same free room and PieceNamed finds
        // the new one.
        chair.DiscardItem();
        Frames(1);
    }
    EXPECT_AT(places[true], places[false]);
}

TEST_F(FurnishTest, ATapSendsThePieceFromBehindThePanelIntoTheRoom)
{
    Decorate(-18);
    EXPECT_FALSE(Mode::HasPlacedAnyItems());
    const Vec2 camera = View().Center();
    const float width = View().Width();

    Tap(CellOf("Clock"));
    Frames(1);
    const Piece& clock = PieceNamed("Clock");
    // The goal is a quarter of the view's width left of its centre. After one frame the clock must
    // still be more than 5 units to the right of it, and 0.22 seconds later within 8 units.
    EXPECT_GT(PlaceOf(clock).x, camera.x - width / 4 + 5) << "the piece must still be in flight";
    Wait(0.22);
    EXPECT_LT(engine::Distance(PlaceOf(clock), {camera.x - width / 4, 5}), 8);
    EXPECT_TRUE(Mode::HasPlacedAnyItems());
}

TEST_F(FurnishTest, TappedPiecesDoNotHideEachOther)
{
    Decorate(8);
    std::vector<const Piece*> added;
    for (const char* name : {"Armchair", "ToyChest", "Beanbag", "Fern", "NightStand", "Toadstool", "Clock"}) {
        Tap(CellOf(name));
        Wait(0.3);
        // A new piece is appended to the list, so the last one is what the tap has just added.
        added.push_back(Mode::Instance()->HomeAreaItems().back().Get());
    }
    // Checked only after all taps, so that a later piece is also tested against the earlier ones.
    // A piece hides another if it stands lower, that is nearer, and its bounds contain the other's
    // middle.
    for (const Piece* piece : added) {
        EXPECT_GT(MiddleOf(*piece).x, View().min.x) << piece->Name();
        EXPECT_LT(PixelOf(MiddleOf(*piece)).x, Widget("Panel/Edge").GetTransform().Position().x) << piece->Name();
        for (const engine::Ref<Piece>& other : Mode::Instance()->HomeAreaItems())
            EXPECT_FALSE(PlaceOf(*piece).y < PlaceOf(*other).y && other->GetObject().IsActive() &&
                         piece->GetBoundsCollider()->GetBoxCollider().Bounds().Contains(MiddleOf(*other)))
                << piece->Name() << " hides " << other->Name();
    }
}

TEST_F(FurnishTest, ACounterStandsBeforeTheOthersWhereTheWallIsFull)
{
    Decorate(33);
    const int before = PieceCount();
    // Each tap must add a counter within the view, even when there is no place left along the
    // wall.
    for (int count = 1; count <= 2; ++count) {
        Tap(CellOf("Counter"));
        Wait(0.5);
        ASSERT_EQ(PieceCount(), before + count);
        EXPECT_TRUE(View().Contains(PlaceOf(*Mode::Instance()->HomeAreaItems().back())));
    }
    Piece& last = *Mode::Instance()->HomeAreaItems().back();
    // The old kitchenette marks the line along the wall. A counter let go right on it has to end
    // more than one unit before it.
    const float wall = PlaceOf(PieceNamed("Kitchenette")).y;
    Carry(last, PlaceOf(PieceNamed("Kitchenette")));
    EXPECT_LT(PlaceOf(last).y, wall - 1) << "there it would take the place of the old one";

    // Taken before the home is loaded again, to show that places and draw order survive it.
    const std::map<std::string, std::string> layout = Layout();
    Start(kHome);
    EXPECT_EQ(Layout(), layout);
}

TEST_F(FurnishTest, WhatCannotHangInTheGardenGoesBackIntoTheCatalogue)
{
    Start("RiversideCottageFirstFloor");
    Decorate(-42);
    const int before = PieceCount();
    // Both ways of adding are tried, the tap and the pull. Neither may leave a piece behind where
    // nothing can hang.
    for (const char* name : {"Clock", "PaperLamp"}) {
        Tap(CellOf(name));
        Wait(0.5);
        EXPECT_EQ(PieceCount(), before) << name;
        PullOut(name, {-46, 4});
        Drop();
        EXPECT_EQ(PieceCount(), before) << name;
    }

    LookAt(-6); // with a piece of the living room in view
    Tap(CellOf("Clock"));
    Wait(0.5);
    Piece& clock = PieceNamed("Clock");
    // The clock is let go at -20, in the garden. It may not follow the finger there, but must stay
    // right of -15.2 and in view.
    Carry(clock, {-20, 4});
    EXPECT_GT(PlaceOf(clock).x, -15.2f);
    EXPECT_TRUE(View().Contains(PlaceOf(clock)));
}

TEST_F(FurnishTest, EachLayerKeepsItsPiecesWhereTheyBelong)
{
    Decorate(-29); // the room's end: it cannot scroll while the chairs are carried
    Piece& first = Add("Armchair", {-36, -9.5f});
    Piece& second = Add("Armchair", {-43, -7});
    // The chair is let go 0.1 to the right of the other one, so right is the nearer side. It must
    // end exactly one obstacle width further right, at the same height.
    Carry(second, PlaceOf(first) + Vec2{0.1f, 0});
    EXPECT_AT(PlaceOf(second) - PlaceOf(first), first.PlacementController()->GetObstacleSize().x, 0);

    Piece& lamp = PieceNamed("BathLamp");
    // Sideways the lamp follows the finger, but let go at -5 it has to stay above 2.
    Carry(lamp, {-30, -5});
    EXPECT_NEAR(PlaceOf(lamp).x, -30, 0.03);
    EXPECT_GT(PlaceOf(lamp).y, 2) << "it comes down only as far as its cord is long";
    EXPECT_NEAR(lamp.GetTransform().Position().z, -1, 0.01);

    Piece& mirror = PieceNamed("TowelRail");
    Carry(mirror, {-38, 2}); // into the post between two rooms
    EXPECT_GT(std::abs(PlaceOf(mirror).x + 38), 2);
}

TEST_F(FurnishTest, LeavingTheModeKeepsANewPieceOnlyIfItIsInTheRoom)
{
    const int before = PieceCount();
    // The discarded piece must come first. Were the kept one first, the count in the second round
    // would start one higher than before.
    for (const bool isInRoom : {false, true}) {
        Decorate(-28);
        PullOut("Armchair", {isInRoom ? -32.f : -13.f, -7});
        engine::Touches::Down(1, {500, 5}); // another finger does not end the drag
        Frames(1);
        engine::Touches::Up(1, {500, 5});
        Frames(1);
        // While it is carried, the piece counts already, even the one that will be given up.
        ASSERT_EQ(PieceCount(), before + 1);
        EXPECT_TRUE(PieceNamed("Armchair").IsDragging());
        // The mode ends with the finger still down, so the release comes after the decision and
        // must not change it.
        Mode::Instance()->ConfirmAndExitCustomization();
        Drop();
        EXPECT_EQ(PieceCount(), before + isInRoom);
        EXPECT_FALSE(IsPanelOpen());
    }

    const Vec2 stood = PlaceOf(PieceNamed("Armchair"));
    Decorate(-28);
    PullOut("Beanbag", {-13, -7}); // given up: it must not take the armchair with it
    Drop();
    Start(kHome);
    EXPECT_EQ(PieceCount(), before + 1);
    EXPECT_AT(PlaceOf(PieceNamed("Armchair")), stood);
}

TEST_F(FurnishTest, EveryEntryCanBePlacedAndIsRestored)
{
    // Taken before anything moves, to prove at the end that nothing was lost on the way.
    const std::vector<std::string> things = Census();
    {
        // The log lives only in this block, so it gathers the errors of placing and not those of
        // loading.
        ErrorLog errors;
        Decorate(-4);
        Carry(PieceNamed("NightStand"), {-9, -9});
        // Things to play with and curtains are skipped. The rest go to random places, many of them
        // taken, so that each layer has to find its own way out.
        for (const Entry* entry : AllEntries())
            if (!entry->IsDraggable && entry->Category != DecorCategory::Curtains)
                Add(std::string(entry->Name()), {engine::Random::Number(-45, 55), engine::Random::Number(-10, 8)});
        EXPECT_EQ(errors.Text(), "");
    }
    const auto layout = Layout();
    EXPECT_GT(layout.size(), 90u);
    // Loading twice shows that a restored home is also stored correctly again. The alarm clock was
    // carried along with the night stand and must still belong to it.
    for (int day = 0; day < 2; ++day) {
        Start(kHome);
        EXPECT_EQ(Layout(), layout);
        EXPECT_EQ(Find("I_311_0_AlarmClock").GetInParents<Piece>(), &PieceNamed("NightStand"));
    }
    EXPECT_THAT(Census(), testing::IsSupersetOf(things));
}

TEST_F(FurnishTest, ANewShelfHoldsThingsAndKeepsThem)
{
    Decorate(-28);
    const Vec2 table = PlaceOf(Add("CoffeeTable", {-36, -9.5f}));
    // The roll is moved in play, after the mode is left, and let go 3 units above the table's
    // foot.
    Press("Tools/Done");
    Wait(1);
    Drag("I_344_0_PaperRoll", table + Vec2{0, 3});
    Wait(1);
    Start(kHome);
    EXPECT_EQ(Find("I_344_0_PaperRoll").GetInParents<Piece>(), &PieceNamed("CoffeeTable"));
}

TEST_F(FurnishTest, APieceThatCannotBeLoadedIsSkippedAndItsFileStays)
{
    Decorate(-28);
    const auto idOf = [&](const char* entry) { return Add(entry, {-30, -9}).GetSavableStaticItem()->InstanceID(); };
    const std::string gone = idOf("Armchair"), damaged = idOf("Beanbag");
    const Vec2 stool = PlaceOf(Add("LogStool", {-36, -9}));
    const size_t count = Layout().size();
    // The home is left before its records are altered, so that they have been written and the
    // running home is not in the way. The code below needs each record to exist.
    GoTo("VerurEvezMain");
    // One record names a prefab that cannot be found, the other breaks off in the middle of its
    // JSON. Both must be passed over without harm to the stool beside them.
    for (const auto& [id, json] :
         {std::pair{gone, R"({"prefabPath":"decor_1_0_Gone.prefab"})"}, {damaged, "{\"homeAr"}}) {
        auto record = *DataManager::LoadData<SavableStaticContainerData>(id, kHome);
        record.SetComponentJSON(HomeAreaSavableComponent::RECORD_KEY, json);
        DataManager::SaveData(id, record, kHome);
    }
    GoTo(kHome);
    EXPECT_EQ(Layout().size(), count - 2);
    EXPECT_AT(PlaceOf(PieceNamed("LogStool")), stool);
    GoTo("VerurEvezMain");
    // Leaving the home stores it again, and the records of the two skipped pieces must outlast
    // that.
    for (const std::string& id : {gone, damaged})
        EXPECT_TRUE(DataManager::LoadData<SavableStaticContainerData>(id, kHome)) << id;
}

TEST_F(FurnishTest, TheCatalogueFollowsTheSelectionAndTheScene)
{
    Decorate(8);
    // Compares addresses, so the list must hold the very entry that EntryNamed returns.
    const auto lists = [](const char* name) {
        const auto& entries = Catalogue::Instance()->InfiniteScrollView().DataList();
        return std::ranges::any_of(entries, [&](const auto& data) { return data.itemData.Get() == &EntryNamed(name); });
    };
    Tap(PixelOf(PlaceOf(PieceNamed("HomeSofa")) + Vec2{0.5f, 0.9f}));
    EXPECT_TRUE(lists("Sofa"));
    EXPECT_TRUE(Widget("Panel/Body/Colors").IsActive());
    Tap(PixelOf({0, -10.5f})); // bare floor
    EXPECT_FALSE(Widget("Panel/Body/Colors").IsActive());

    // Each round looks first and travels afterwards: the first sees the catalogue at home, where
    // the oars are missing, and the second sees it in the cottage.
    for (const bool isCottage : {false, true}) {
        Catalogue::Instance()->OpenCategory(EntryNamed("Oars").Room, EntryNamed("Oars").Category);
        EXPECT_EQ(lists("Oars"), isCottage);
        GoTo("RiversideCottageFirstFloor");
        Decorate(0);
    }
}

TEST_F(FurnishTest, AnExactNameWinsOverAPartialMatch)
{
    // The longer name stands first and contains the shorter one. A search that took the first
    // partial match would return 0 for the exact name instead of 1.
    Entry big, plain;
    big.PrefabName = "decor_1_0_SofaBig";
    plain.PrefabName = "decor_1_0_Sofa";
    EXPECT_EQ(IndexOfItemId({&big, &plain}, "decor_1_0_Sofa"), 1u);
    EXPECT_EQ(IndexOfItemId({&big, &plain}, "decor_1_0_So"), 0u);
    EXPECT_EQ(IndexOfItemId({&big, &plain}, "decor_2_0_Bed"), std::nullopt);
}

TEST_F(FurnishTest, AColourMarkHasASliceForEachColour)
{
    Decorate(0);
    Decor::ColorPalette palette;
    ASSERT_TRUE(engine::FromJson(R"({"ColorsData": [{"PartType": 0}, {"PartType": 3}, {"PartType": 5}]})", palette));
    auto& mark = *Catalogue::Instance()
                      ->InfiniteScrollView()
                      .LiveCells()
                      .at(0)
                      ->GetObject()
                      .GetAllInChildren<Decor::ColorButton>(true)
                      .at(0);
    mark.SetColors(palette);
    std::vector<float> fills;
    // The slices are copies of a template, known by the suffix of their names; the template itself
    // is not counted.
    for (const engine::Object* slice : mark.GetObject().Children())
        if (slice->Name().ends_with(engine::kCopySuffix))
            fills.push_back(slice->Get<engine::UiImage>()->Amount());
    // The slices overlap. Filled to 1, 2/3 and 1/3, one on top of the other, they leave a third
    // visible of each colour.
    EXPECT_THAT(fills, testing::Pointwise(testing::FloatNear(0.001f), {1.f, 2 / 3.f, 1 / 3.f}));
}

TEST_F(FurnishTest, ARebuiltIconShowsOnlyItsNewEntryInThePaletteChosenSince)
{
    Decorate(0);
    CellOf("Sofa");
    Decor::DecorIcon& icon = Catalogue::Instance()->InfiniteScrollView().LiveCells<Cell>().front()->Icon();
    const Entry &sofa = EntryNamed("CheckedSofa"), &paint = EntryNamed("PaintMint");
    // The first entry needs more parts than the second. Otherwise parts left over from it could
    // not show up, and the test would prove nothing.
    ASSERT_GT(sofa.AttachmentsData().size(), paint.AttachmentsData().size());

    // No frame passes between the three calls, so the second entry and the palette arrive while
    // the first may still be loading. The last request of each kind has to win.
    icon.UpdateIconAsync(sofa);
    icon.UpdateIconAsync(paint);
    icon.ChangeColor(sofa.GetColorPalette(1));
    Frames(10);

    std::vector<std::string> shown, wanted;
    std::vector<const engine::Material*> materials;
    // Only parts that are switched on count, since an icon may keep spare ones. Their order does
    // not matter.
    for (const engine::UiImage* part : icon.GetAllInChildren<engine::UiImage>())
        if (part->IsOn()) {
            shown.push_back(part->GetSprite()->Path());
            materials.push_back(part->GetMaterial());
        }
    for (const Decor::AttachmentData& part : paint.AttachmentsData())
        if (part.IsIconPart)
            wanted.push_back(paint.GetIconPath(part));
    EXPECT_THAT(shown, testing::UnorderedElementsAreArray(wanted));
    EXPECT_THAT(materials, testing::Contains(sofa.GetColorPalette(1)->GetColorByType(PaintablePartType::Base)));
}

TEST_F(FurnishTest, TheContentChecksFindEmptySlotsMissingLooksAndRepeatedWindows)
{
    const auto& catalogue = *engine::Assets::Find<DecorCategoriesSO>("Shared/Decor/All");
    // The shipped content must have no faults at first, so that the messages below can come only
    // from the damage done here.
    ASSERT_THAT(catalogue.FindFaults(), testing::IsEmpty());
    auto& paints = *engine::Assets::Find<DecorCategorySO>("Shared/Decor/Paint");
    // This changes the shared category that the catalogue refers to, which is why the fault shows
    // up there. Slot 1 is left whole, to show that the index in each message is right.
    paints.DecorItems[0] = nullptr;
    paints.DecorItems[2]->SurfaceProperties = nullptr;
    EXPECT_THAT(catalogue.FindFaults(),
                testing::ElementsAre("Null DecorItem found in category Paint at index 0..",
                                     "Null DecorItemPrefab found in category Paint at index 2.."));

    ASSERT_THAT(Catalogue::Instance()->FindFaults(), testing::IsEmpty());
    // Without a category an entry exists, but no page would lead to it.
    EntryNamed("Fridge").Categories = {};
    EXPECT_THAT(Catalogue::Instance()->FindFaults(), testing::ElementsAre("no page of the catalogue shows Fridge"));

    ASSERT_THAT(CurtainsManager::Instance()->FindFaults(), testing::IsEmpty());
    // Two windows share one id, and the pair must be reported once, not once for each window.
    for (int i = 0; i < 2; ++i)
        engine::FromJson(R"({"id": "twice"})", engine::NewObject("Window").Add<CurtainsHolder>());
    EXPECT_THAT(CurtainsManager::Instance()->FindFaults(),
                testing::ElementsAre("CurtainsHolder with ID twice is not unique!"));
}
