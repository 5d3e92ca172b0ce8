#include "engine/core/Random.h"
#include "engine/physics/Collider.h"
#include "game/home/editor/HomeAreaItemDiscardController.h"
#include "game/home/editor/ItemActionUndoController.h"
#include "game/home/editor/ItemsSelectionController.h"
#include "game/home/editor/ItemsSpawnLimitController.h"
#include "game/home/items/Curtains.h"
#include "game/home/items/ItemFlipController.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Home.h"
#include "tests/support/LetGo.h"
#include "tests/support/Taps.h"

#include <gmock/gmock.h>

#include <algorithm>

using namespace VidorudIvode;
using namespace VidorudIvode::HomeCustomization;

class EditTest : public Home {
protected:
    static HomeAreaItemDiscardController& Bin() { return *HomeAreaItemDiscardController::Instance(); }
    static Vec2 BinPixel() { return Widget("Tools/BinPlace").GetTransform().Position().XY(); }
    static ItemFlipController& FlipOf(const Piece& piece)
    {
        return *piece.GetObject().GetInChildren<ItemFlipController>();
    }
    static std::string IdOf(const Piece& piece) { return piece.GetSavableStaticItem()->InstanceID(); }
    static bool HasRecord(const std::string& id) { return DataManager::HasData<SavableStaticContainerData>(id, kHome); }

    void ThrowAway(Piece& piece)
    {
        Hold(piece, PlaceOf(piece));
        Move(BinPixel(), 2);
        Frames(3);
        Drop();
    }
    void Undo()
    {
        Press("Tools/Undo");
        Wait(0.6);
    }
    void Flip(Piece& piece)
    {
        Tap(PixelOf(MiddleOf(piece)));
        Wait(0.6);
        Tap(PixelOf(Find("ItemButtons").FindChild("Canvas/Flip")->GetTransform().Position().XY()));
        Wait(0.3);
    }
    void Save()
    {
        (*play)("pause");
        (*play)("resume");
    }
};

TEST_F(EditTest, TheBinKeepsTwentyPiecesUntilTheHomeIsLeft)
{
    Decorate(-28);
    std::vector<engine::Ref<Piece>> stools;
    std::vector<std::string> ids;
    for (int i = 0; i < 21; ++i) {
        stools.emplace_back(Add("LogStool", {-36, -9.5f}));
        ids.push_back(IdOf(*stools.back()));
        Save();
        ASSERT_TRUE(HasRecord(ids.back()));
        ThrowAway(*stools.back());
    }
    EXPECT_FALSE(stools.front());
    EXPECT_EQ(Bin().GetDiscardedItemsCount(), 20);
    Undo();
    EXPECT_TRUE(stools.back()->GetObject().IsActive());
    EXPECT_TRUE(View().Contains(PlaceOf(*stools.back())));

    GoTo("VerurEvezMain");
    for (const std::string& id : ids)
        EXPECT_EQ(HasRecord(id), id == ids.back());
}

TEST_F(EditTest, WhatIsInTheBinStaysGoneHoweverTheGameEnds)
{
    Decorate(0);
    const std::vector<std::string> things = Census();
    const std::string stand = IdOf(PieceNamed("NightStand"));
    const std::string clock = Find("I_311_0_AlarmClock").Get<SavableItem>()->InstanceID();
    ThrowAway(PieceNamed("NightStand"));
    ASSERT_EQ(Bin().GetDiscardedItemsCount(), 1);
    (*play)("focus", "on", false);
    Frames(2);
    CopyFiles("killedUnfocused");
    Save();
    CopyFiles("killedPaused");
    Undo();
    Save();
    EXPECT_TRUE(HasRecord(stand));
    ThrowAway(PieceNamed("NightStand"));

    for (const char* end : {"now", "killedUnfocused", "killedPaused"}) {
        SCOPED_TRACE(end);
        Quit();
        at = end;
        Start(kHome);
        EXPECT_FALSE(Find("NightStand").IsActive());
        EXPECT_TRUE(Find("I_311_0_AlarmClock").IsActive());
        EXPECT_THAT(Census(), testing::Contains(clock).Times(1));
        EXPECT_THAT(Census(), testing::IsSupersetOf(things));
    }
}

TEST_F(EditTest, AThingInTheBinIsNotSavedUntilUndoTakesItOut)
{
    Decorate(-28);
    Tap(CellOf("Teddy"));
    Wait(0.6);
    auto& teddy = *Find("I_2800_0_Teddy").Get<ItemDraggable>();
    const auto isSaved = [id = teddy.InstanceID()] { return std::ranges::count(Census(), id) == 1; };
    Save();
    ASSERT_TRUE(isSaved());
    Down(PixelOf(teddy.GetBoundsCollider()->GetCenterPos()));
    Wait(LiftSeconds());
    Move(BinPixel(), 4);
    Frames(3);
    Drop();
    ASSERT_EQ(Bin().GetDiscardedItemsCount(), 1);
    Save();
    EXPECT_FALSE(isSaved());
    Undo();
    Save();
    EXPECT_TRUE(isSaved());
}

TEST_F(EditTest, WhatWasThrownAwayReturnsToItsPlace)
{
    Decorate(-18);
    Piece& shower = PieceNamed("Shower");
    const Vec2 place = PlaceOf(shower);
    Carry(shower, place + Vec2{6, 0});
    const Vec2 next = PlaceOf(shower);
    ThrowAway(shower);
    Undo();
    EXPECT_AT(PlaceOf(shower), next);
    Undo();
    EXPECT_AT(PlaceOf(shower), place);
    ThrowAway(shower);
    Tap(CellOf("Shower"));
    Wait(0.6);
    EXPECT_AT(PlaceOf(*Mode::Instance()->HomeAreaItems().back()), place);
    Tap(CellOf("Shower"));
    Wait(0.6);
    EXPECT_EQ(std::ranges::count_if(Mode::Instance()->HomeAreaItems(),
                                    [&](const auto& piece) {
                                        return piece->GetObject().IsActive() &&
                                               engine::Distance(PlaceOf(*piece), place) < 1;
                                    }),
              1);
}

TEST_F(EditTest, UndoPutsAPieceBackBeforeWhatWasBehindIt)
{
    Decorate(-18);
    Piece& mirror = PieceNamed("Mirror");
    const Vec2 place = PlaceOf(mirror);
    Carry(mirror, PlaceOf(PieceNamed("BathShelf")));
    const Vec2 beforeShelf = PlaceOf(mirror);
    ThrowAway(mirror);
    Undo();
    EXPECT_AT(PlaceOf(mirror), beforeShelf);
    Undo();
    EXPECT_AT(PlaceOf(mirror), place);
}

TEST_F(EditTest, AllPiecesCanBePutBackWhereTheHomesShipThem)
{
    for (const char* home : {kHome, "RiversideCottageFirstFloor", "RiversideCottageSecondFloor"}) {
        GoTo(home);
        for (const engine::Ref<Piece>& piece : Mode::Instance()->HomeAreaItems()) {
            LookAt(PlaceOf(*piece).x);
            piece->ResetObstacleColliders(); // as lifting it would
            EXPECT_TRUE(piece->PlacementController()->IsFree(PlaceOf(*piece))) << home << ": " << piece->Name();
            piece->SetObstacleColliders();
        }
    }
}

TEST_F(EditTest, TheBinHoldsOnToWhatItHasCaught)
{
    Decorate(-28);
    Piece& stool = Add("LogStool", {-36, -9.5f});
    const float unit = PixelOf({1, 0}).x - PixelOf({0, 0}).x;
    const auto holdAway = [&](float distance) {
        Move(BinPixel() + Vec2{0, distance * unit}); // sideways the piece's edge would count
        Wait(0.3);
        return Bin().IsItemCaught();
    };
    Hold(stool, PlaceOf(stool));
    holdAway(6);
    EXPECT_FALSE(holdAway(2.8f)); // it catches at 2.2 and lets go at 3.4
    Drop();
    EXPECT_EQ(Bin().GetDiscardedItemsCount(), 0);
    LetGoAt(stool, {-36, -9.5f}); // it has fallen behind a button

    Hold(stool, PlaceOf(stool));
    EXPECT_TRUE(holdAway(1.5f));
    EXPECT_TRUE(holdAway(2.8f));
    EXPECT_FALSE(holdAway(4));
    EXPECT_TRUE(holdAway(1.5f));
    Drop();
    EXPECT_EQ(Bin().GetDiscardedItemsCount(), 1);
}

TEST_F(EditTest, TheBinTakesWhatEitherOfTwoFingersBrings)
{
    Decorate(-28);
    Piece& stool = Add("LogStool", {-36, -9.5f});
    Piece& chair = Add("Chair", {-28, -9.5f});
    Hold(stool, PlaceOf(stool));
    engine::Touches::Down(1, PixelOf(MiddleOf(chair)));
    Wait(LiftSeconds());
    ASSERT_TRUE(chair.IsDragging());
    Move(BinPixel(), 2);
    Frames(3);
    Drop();
    EXPECT_EQ(Bin().GetDiscardedItemsCount(), 1);
    EXPECT_TRUE(chair.IsDragging());
    engine::Touches::Up(1, PixelOf(MiddleOf(chair)));
    Frames(2);
    EXPECT_EQ(Bin().GetDiscardedItemsCount(), 1);
}

TEST_F(EditTest, UndoTakesBackStepAfterStep)
{
    Decorate(-28);
    const int before = PieceCount();
    Piece& chair = Add("Chair", {-36, -9.5f});
    const std::vector<engine::Collider*> boxes = chair.GetObject().GetAllInChildren<engine::Collider>();
    const auto heights = [&] {
        std::vector<int> all;
        for (const engine::Collider* box : boxes)
            all.push_back(static_cast<int>(std::round(box->Bounds().Height() * 10)));
        return all;
    };
    const std::vector<int> inMidRoom = heights();
    Carry(chair, {-42, -4.5f});
    EXPECT_NE(heights(), inMidRoom) << "nothing can fall behind it";
    Flip(chair);
    ASSERT_TRUE(FlipOf(chair).IsFlipped());
    Carry(chair, PlaceOf(chair)); // leaves nothing to undo

    Undo();
    EXPECT_FALSE(FlipOf(chair).IsFlipped());
    LookAt(0);
    Press("Tools/Undo");
    Frames(2);
    EXPECT_NEAR(View().Center().x, -36 + View().Width() / 4, 0.01);
    EXPECT_LT(PlaceOf(chair).x, -40);
    Wait(0.12);
    EXPECT_AT(PlaceOf(chair), -36, -9.5f);
    Wait(0.5);
    EXPECT_EQ(heights(), inMidRoom);

    Undo();
    Start(kHome);
    EXPECT_EQ(PieceCount(), before);
}

TEST_F(EditTest, ALiftLeavesEarlierMovesToUndo)
{
    Decorate(-28);
    Piece& chair = Add("Chair", {-36, -9.5f});
    Carry(chair, {-42, -4.5f});
    const Vec2 cell = CellOf("Chair"), aside = cell - Vec2{60, 0};
    engine::Touches::Down(1, cell); // a new piece over the catalogue keeps the lift from being recorded
    Frames(1);
    engine::Touches::Move(1, aside);
    Frames(3);
    Carry(chair, PlaceOf(chair));
    engine::Touches::Up(1, aside);
    Frames(2);
    Undo();
    EXPECT_AT(PlaceOf(chair), -36, -9.5f);
}

TEST_F(EditTest, TheFacingIsKeptBothWaysAndWhatLiesOnAPieceIsNotMirrored)
{
    Decorate(36);
    ASSERT_TRUE(FlipOf(PieceNamed("ChairRight")).IsFlipped());
    const float aside = Find("I_200_0_Teddy").GetTransform().Position().x - PlaceOf(PieceNamed("Bed")).x;
    ASSERT_GT(std::abs(aside), 0.1f);
    FlipOf(PieceNamed("ChairRight")).FlipObject(true);
    FlipOf(PieceNamed("Bed")).FlipObject(true);
    for (int day = 0; day < 2; ++day) {
        EXPECT_FALSE(FlipOf(PieceNamed("ChairRight")).IsFlipped());
        EXPECT_TRUE(FlipOf(PieceNamed("Bed")).IsFlipped());
        const engine::Transform& teddy = Find("I_200_0_Teddy").GetTransform();
        EXPECT_NEAR(teddy.Position().x - PlaceOf(PieceNamed("Bed")).x, -aside, 0.01) << day;
        EXPECT_GT(teddy.ToWorld({1, 0}).x, teddy.Position().x) << day;
        Start(kHome);
    }
}

TEST_F(EditTest, CupboardsClickTogetherUntilTheFingerMovesOn)
{
    Decorate(-32);
    Piece& second = PieceNamed("LaundryUnit");
    const Piece& first = Add("Counter", {-35, PlaceOf(second).y});
    const Vec2 beside = PlaceOf(first) + Vec2{3.4f + 0.01f, -0.01f};
    Hold(second, beside + Vec2{0.6f, 0});
    EXPECT_LT(engine::Distance(PlaceOf(second), beside), 0.002f);
    HoldAt(beside + Vec2{7, 0});
    EXPECT_NEAR(PlaceOf(second).x, beside.x + 7, 0.1);
    Move(PixelOf(beside + Vec2{0.6f, 0} + grip), 1); // thrown
    Drop();
    EXPECT_LT(engine::Distance(PlaceOf(second), beside), 0.002f);
}

TEST_F(EditTest, ACurtainTakesItsWindowOnlyWhenItIsPutDown)
{
    Decorate(10);
    const engine::Ref<Piece> old = PieceNamed("GardenCurtains");
    const Vec2 rail = PlaceOf(*old);
    PullOut("DottedCurtains", {2.6f, 5});
    Wait(0.5);
    EXPECT_TRUE(old);
    Drop();
    EXPECT_FALSE(old);
    EXPECT_AT(PlaceOf(PieceNamed("DottedCurtains")), rail);

    LookAt(-28);
    Piece& small = Add("PlainCurtains", {-42, 1});
    EXPECT_EQ(small.GetObject().GetInChildren<CurtainsController>()->ActiveCurtainsType(), CurtainsType::SingleFront);

    Start(kHome);
    EXPECT_FALSE(Find("GardenCurtains").IsActive());
    EXPECT_AT(PlaceOf(PieceNamed("DottedCurtains")), rail);
    EXPECT_EQ(PieceNamed("PlainCurtains").GetObject().GetInChildren<CurtainsController>()->ActiveCurtainsType(),
              CurtainsType::SingleFront);
}

TEST_F(EditTest, TheGableWindowTakesOneMirroredDrapeAtEachSide)
{
    Start("RiversideCottageSecondFloor");
    Decorate(0);
    Piece& left = Add("PlainCurtains", {-14, -1});
    Piece& right = Add("DottedCurtains", {-4, -1});
    for (Piece* drape : {&left, &right}) {
        EXPECT_TRUE(drape->GetObject().FindChild("Visual/Picture/Side")->IsActive());
        EXPECT_EQ(drape->GetActionOfType<ItemFlipController>()->IsFlipped(), drape == &right);
    }
    const engine::Ref<Piece> old = left;
    for (int drape = 0; drape < 2; ++drape) {
        Tap(CellOf("DottedCurtains"));
        Wait(0.5);
    }
    EXPECT_FALSE(old) << "a tap replaces what hangs at a window in view";
}

TEST_F(EditTest, HiddenFurnitureTakesNothingAndADropBringsItOut)
{
    Decorate(0);
    Piece& armchair = Add("Armchair", {-4, -9});
    const Vec2 behindSofa = PlaceOf(PieceNamed("HomeSofa")) + Vec2{0, 0.3f};
    armchair.GetTransform().SetPosition(behindSofa);
    armchair.OnPlaced();
    EXPECT_TRUE(armchair.InteractionsDisabled());
    armchair.PlacementController()->PlaceToAvailablePosition();
    Wait(0.5);
    EXPECT_FALSE(armchair.InteractionsDisabled());
    EXPECT_TRUE(View().Contains(PlaceOf(armchair)));
}

TEST_F(EditTest, ALimitCountsSavedPiecesAndIsFreedByTheBin)
{
    Decorate(-28);
    Tap(CellOf("TvCabinet")); // the home begins with one
    Wait(0.5);
    Start(kHome);
    Decorate(-28);
    const int full = PieceCount();
    Tap(CellOf("TvCabinet"));
    Wait(0.5);
    EXPECT_EQ(PieceCount(), full);
    EXPECT_TRUE(Mode::Instance()->IsMaximumItemsPopUpActive());
    Press("Limit");
    Wait(0.5);

    ThrowAway(PieceNamed("TvCabinet"));
    EXPECT_EQ(ItemsSpawnLimitController::Instance()->GetCurrentItemSpawnLimit(EntryNamed("TvCabinet")), 1);
    const int withoutIt = PieceCount();
    Tap(CellOf("TvCabinet"));
    Wait(0.5);
    EXPECT_EQ(PieceCount(), withoutIt + 1);
}

TEST_F(EditTest, WhatFurnitureCoversCanBeTakenAfterDecorating)
{
    ItemDraggable& ball = *Find("I_201_1_Ball").Get<ItemDraggable>();
    ::LetGoAt(ball, {2, -7});
    Wait(1);
    Decorate(0);
    Hold(PieceNamed("HomeSofa"), {2, -9.5f}, {-0.6f, -1.9f}); // by its front, as things lie on it
    Drop();
    Press("Tools/Done");
    Wait(1);
    Down(PixelOf(ball.GetBoundsCollider()->GetCenterPos()));
    Wait(LiftSeconds());
    EXPECT_TRUE(ball.IsDragging());
    Up();
}

TEST_F(EditTest, NobodyVanishesBehindFurniture)
{
    const auto leo = []() -> ItemDraggable& {
        return *SavableItemLoader::GetItemByID("Avatar_Leo")->Get<ItemDraggable>();
    };
    const auto holder = [&] {
        const ItemsContainer* seat = leo().GetParentContainer();
        return seat ? seat->SelfItem()->Name() : "";
    };
    const auto lieDown = [&] { // as older versions let him, whatever is in front
        leo().StartInteractionFromOutside(
            *PieceNamed("BunkBed").GetObject().FindChild("Seat/Place")->Get<PlacementBase>());
        Wait(1);
    };
    Decorate(4);
    Piece& bed = Add("BunkBed", {4, -5.5f});
    Press("Tools/Done");
    Wait(1);
    lieDown();
    EXPECT_EQ(holder(), bed.Name());

    Decorate(4);
    const Piece& sofa = Add("Sofa", {3, -6.3f});
    Press("Tools/Done");
    Wait(1);
    EXPECT_EQ(holder(), "");
    ::LetGoAt(leo(), PlaceOf(sofa) + Vec2{-1.9f, 1.6f});
    Wait(1);
    EXPECT_EQ(holder(), sofa.Name());
    ::LetGoAt(leo(), {3, -10});
    Wait(1);
    lieDown();
    ASSERT_EQ(holder(), bed.Name());
    Save();
    Start(kHome);
    Wait(1);
    EXPECT_EQ(holder(), "");
}

/// Small children use every finger.
TEST_F(EditTest, WildDecoratingLosesNothing)
{
    using engine::Random;
    Find("I_2321_0_HeliumBottle").Get<ItemDraggable>()->DestroyItem(true, true); // it makes new things of flat balloons
    Save();
    const std::vector<std::string> things = Census();
    for (const char* home : {kHome, "RiversideCottageFirstFloor", "RiversideCottageSecondFloor"}) {
        GoTo(home);
        Wait(1);
        ErrorLog errors;
        for (int frame = 0; frame < 4000; ++frame) {
            if (!Mode::Instance()) // a finger has left by a door
                GoTo(home);
            if (frame % 400 == 0 && !Mode::IsDecorating())
                Mode::Instance()->EnterCustomizationMode();
            if (!Mode::IsDecorating()) {
                Frames(1);
                continue;
            }
            const int finger = Random::Whole(0, 3);
            const Vec2 anywhere = engine::Screen::Size() * Vec2{Random::Number(0, 1), Random::Number(0, 0.96f)};
            const engine::Touch* touch = engine::Touches::Find(finger);
            if (!touch)
                engine::Touches::Down(
                    finger, Random::Whole(0, 8) ? anywhere : Widget("Tools/Undo").GetTransform().Position().XY());
            else if (Random::Whole(0, 6) == 0)
                engine::Touches::Up(finger, touch->position);
            else if (Random::Whole(0, 3) == 0)
                engine::Touches::Move(finger, Random::Whole(0, 5) ? anywhere : BinPixel());
            if (Random::Whole(0, 500) == 0)
                Save();
            Frames(1);
        }
        (*play)("focus", "on", false);
        (*play)("focus", "on", true);
        Wait(2);
        if (!Mode::Instance())
            GoTo(home);
        for (const engine::Ref<Piece>& piece : Mode::Instance()->HomeAreaItems())
            EXPECT_TRUE(!piece->GetObject().IsActive() || (!piece->IsDragging() && std::abs(PlaceOf(*piece).y) < 11))
                << piece->Name();
        EXPECT_EQ(errors.Text(), "");
    }
    GoTo("VerurEvezMain");
    EXPECT_THAT(Census(), testing::IsSupersetOf(things));
}
