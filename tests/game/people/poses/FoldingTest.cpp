/*
 * Moves garments between floor, hands, hooks and piles and checks when they look folded and when
 * open. A garment carries both looks under its Visual child, and the fixture's LooksFolded reads
 * which one is active. Tests act mostly through touches, with waits for the room to settle, and
 * some call the unfolding actions directly. Starting the boutique a second time stands for a new
 * visit; what is checked after that is looked up again by ID or name, not through earlier
 * references.
 */
#include "engine/render/SpriteRenderer.h"
#include "game/care/DressUpItemActions.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/people/clothes/DragActionStylingItemUnfold.h"
#include "game/people/clothes/StylingItemController.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/Posing.h"
#include "tests/support/Taps.h"

using namespace VidorudIvode;
using engine::SpriteRenderer;

namespace {

constexpr const char* kBoutique = "ZinnabelFirstFloor";
constexpr const char* kUma = "Avatar_Uma";

class FoldingTest : public Posing {
protected:
    FoldingTest()
    {
        Start(kBoutique);
        Stand(kUma, {-32, -10});
    }

    // The garment comes without a placement; a test that needs it settled calls a placement method
    // and waits.
    static ItemDraggable& Spawn(const std::string& id)
    {
        return *SavableItemLoader::SpawnItemDraggable({-42, -9, 0}, *Item(id));
    }
    static engine::Object& Visual(const ItemDraggable& garment, const std::string& path)
    {
        return *garment.GetObject().FindChild("Visual/" + path);
    }
    // Also fails the test when both looks or neither are active, so the returned answer stands for
    // the hanging look too.
    static bool LooksFolded(const ItemDraggable& garment)
    {
        EXPECT_NE(Visual(garment, "Folded").IsActive(), Visual(garment, "Hanging").IsActive());
        return Visual(garment, "Folded").IsActive();
    }
    static Vec2 Middle(const ItemDraggable& item) { return item.GetBoundsCollider()->GetCenterPos(); }
    // Leaves the finger down, so the item is still being dragged on return; a touch with "up" ends
    // it.
    void Lift(Vec2 at)
    {
        Touch("down", at);
        Wait(LiftSeconds());
    }
};

TEST_F(FoldingTest, ACoatFoldsOnTheFloorAndIsOpenWhileCarriedHeldOrHungAlsoAfterAReload)
{
    ItemDraggable& coat = *Garments("Raincoat").at(0);
    const std::string id = coat.InstanceID();
    const Vec2 hanger = Middle(coat);
    const float openHeight = coat.GetBoundsCollider()->GetSize(false).y;
    EXPECT_FALSE(LooksFolded(coat));
    Carry(hanger, {-38, -8});
    EXPECT_TRUE(LooksFolded(coat));
    EXPECT_LT(coat.GetBoundsCollider()->GetSize(false).y, openHeight);
    // Asking for a sprite must not change the look of a coat that lies folded.
    coat.GetItemSpriteRenderers()->GetSprite(32);
    EXPECT_TRUE(LooksFolded(coat));

    Lift(Middle(coat));
    EXPECT_FALSE(LooksFolded(coat));
    Touch("up", Middle(coat));
    Wait(1);
    Avatar(kUma).ItemController()->AddItemToHand(coat, AnimatedBodyPart::LeftArm);
    EXPECT_FALSE(LooksFolded(coat));
    Avatar(kUma).ItemController()->RemoveAllHeldItems();
    Wait(1);
    EXPECT_TRUE(LooksFolded(coat));

    coat.FindPlacementAtTargetPos({-38, -8}, {-38, -8});
    Wait(1);
    // The hanger point is where the coat's middle was while it hung, so letting go slightly below
    // it is enough to hang the coat again.
    Carry(Middle(coat), hanger + Vec2(0, -0.4f));
    Start(kBoutique);
    const auto& restored = *SavableItemLoader::GetItemByID(id)->Get<ItemDraggable>();
    EXPECT_TRUE(restored.IsInsideContainer());
    EXPECT_FALSE(LooksFolded(restored));
}

TEST_F(FoldingTest, ADressThatLandsBehindATubLiesThereOnTheNextVisit)
{
    ItemDraggable& dress = *Garments("DressParty_Stars").at(0);
    const std::string id = dress.InstanceID();
    dress.FindPlacementAtTargetPos({22.25f, -5.3f}, {22.25f, -5.3f});
    Wait(1);
    // Measured after the second of waiting, when the dress has come to rest; the next visit must
    // put it within 0.01 of that place.
    const Vec2 place = PlaceOf(dress);
    Start(kBoutique);
    EXPECT_LT(Distance(PlaceOf(*SavableItemLoader::GetItemByID(id)), place), 0.01f);
}

TEST_F(FoldingTest, ShirtsPileUpAndTheBottomOneStaysFoldedUnderTheOthers)
{
    ItemDraggable& bottom = Spawn("Tee_Star");
    bottom.FindNewPlacement();
    ItemDraggable& top = Spawn("Polo");
    top.FindPlacementAtTargetPos({-38, -9}, {-38, -9});
    Wait(1);
    Carry(Middle(top), Middle(bottom) + Vec2(0, 0.5f));
    ASSERT_TRUE(top.IsInsideContainer());
    EXPECT_EQ(top.GetParentContainer()->SelfItem(), &bottom);

    Carry(Middle(top), Middle(top));
    EXPECT_EQ(top.GetParentContainer()->SelfItem(), &bottom) << "back where it was lifted from";

    // Close to the foot of the pile, so that the finger catches the lower shirt and not the one on
    // it. A lone garment would open when lifted, but this one carries another and both stay
    // folded.
    Lift(PlaceOf(bottom) + Vec2(0, 0.2f));
    ASSERT_TRUE(bottom.IsDragging());
    EXPECT_TRUE(LooksFolded(bottom));
    EXPECT_TRUE(LooksFolded(top));
}

TEST_F(FoldingTest, ACapeStaysOpenOnAPlainHook)
{
    const ItemDraggable& cape = *Garments("Cape_Stars").at(0);
    Stand(kUma, {-4, -10});
    const Vec2 hook = Middle(cape);
    Carry(hook, hook + Vec2(-3, 3));
    Carry(Middle(cape), hook + Vec2(0, -0.4f));
    EXPECT_NEAR(Middle(cape).y, hook.y, 0.1);
    EXPECT_FALSE(LooksFolded(cape));
}

TEST_F(FoldingTest, EachKindBuildsItsLookInTheGarmentsColours)
{
    const auto pieces = [](const ItemDraggable& garment) {
        return Visual(garment, "Folded").GetAllInChildren<SpriteRenderer>();
    };
    // The first two pieces take the garment's two palettes; the third keeps white, a tint that
    // leaves the sprite's own colours as drawn.
    const auto shirt = pieces(Spawn("Sweater_Zigzag"));
    ASSERT_EQ(shirt.size(), 3u);
    EXPECT_EQ(shirt[0]->GetColor(), MainColor("Red"));
    EXPECT_EQ(shirt[1]->GetColor(), MainColor("White"));
    EXPECT_EQ(shirt[2]->GetColor(), engine::kWhite);

    ItemDraggable& boots = Spawn("Wellington");
    boots.GetActionOfType<DragActionUnfold>()->OnGetHooked();
    ASSERT_EQ(pieces(boots).size(), 4u);
    EXPECT_EQ(pieces(boots)[2]->GetColor(), MainColor("Green"));
    EXPECT_EQ(pieces(boots)[2]->Order(), pieces(boots)[0]->Order() + 2);

    // The tie is turned by 90 degrees until it is hooked.
    ItemDraggable& tie = Spawn("Tie");
    EXPECT_FLOAT_EQ(Visual(tie, "Hanging").GetTransform().LocalAngles().z, 90);
    tie.GetActionOfType<DragActionUnfold>()->OnGetHooked();
    EXPECT_FLOAT_EQ(Visual(tie, "Hanging").GetTransform().LocalAngles().z, 0);

    ItemDraggable& hat = Spawn("Beret");
    // The attempt to fold has no effect on a hat, which stays open.
    DragActionStylingItemUnfold::TrySetFolded(hat);
    EXPECT_FALSE(LooksFolded(hat));
    EXPECT_TRUE(hat.GetActionOfType<ActionDressUpItemProvide>()->BlockInteraction);
}

TEST_F(FoldingTest, ASpriteCanStandInForTheSkeletonUntilTheNextBuild)
{
    ItemDraggable& shirt = Spawn("Polo");
    // A copy, so the catalogue entry of the Polo keeps its settings.
    FoldableStylingItemData fold = Item("Polo")->Data().stylingDraggableData->foldableData;
    fold.colorChanger.UseSpriteForHangingVisuals = true;
    fold.colorChanger.HangingSpritePath = fold.BaseSpritePath;
    engine::StartRoutine(
        shirt.GetActionOfType<DragActionStylingItemUnfold>()->SetupFoldableAsync(fold, {2, 2}, {0, 1}));
    EXPECT_FALSE(Visual(shirt, "Hanging/Figure").IsActiveItself());
    EXPECT_EQ(Visual(shirt, "Hanging").GetAllInChildren<SpriteRenderer>(true).size(), 1u);
    // The rebuild brings the figure back and removes the sprite.
    shirt.GetInChildren<StylingItemController>()->RefreshSkeleton();
    EXPECT_TRUE(Visual(shirt, "Hanging/Figure").IsActiveItself());
    EXPECT_TRUE(Visual(shirt, "Hanging").GetAllInChildren<SpriteRenderer>(true).empty());
}

TEST_F(FoldingTest, ShowingOtherItemsAHundredTimesLeavesNothingBehind)
{
    ItemDraggable& garment = Spawn("Tee_Dots");
    const auto thereAndBack = [&] {
        // Ends with the item it began with, so the counts of two rounds can be compared.
        for (const char* id : {"Raincoat", "Sneaker_Checks", "Tie", "Beret", "Tee_Dots"})
            garment.GetInChildren<StylingItemController>()->ReplaceItem(*Item(id));
        Frames(1);
        return std::pair(garment.GetAllInChildren<engine::Renderer>(true).size(),
                         garment.GetItemSpriteRenderers()->SpriteRenderers().size());
    };
    const auto first = thereAndBack();
    // One round before, 98 here and one after make a hundred, each of five replacements; a single
    // leaked renderer per round would leave the count 99 too high.
    for (int i = 0; i < 98; ++i)
        thereAndBack();
    EXPECT_EQ(thereAndBack(), first);
    EXPECT_TRUE(LooksFolded(garment));
}

TEST_F(FoldingTest, WhatAGarmentReplacesLiesFoldedButPlainDefaultShoesVanish)
{
    const auto dress = [&](const std::string& id) {
        ItemDraggable& garment = Spawn(id);
        garment.FindNewPlacement();
        Wait(1);
        Carry(Middle(garment), PlaceOf(Avatar(kUma)) + Vec2(0, 3));
    };
    dress("Tee_Star");
    ASSERT_EQ(Garments("DressParty").size(), 1u);
    EXPECT_TRUE(LooksFolded(*Garments("DressParty")[0]));
    constexpr float kSlack = 1.05f; // the random scatter, and one cell of the floor grid
    // The dress may fall to either side, hence the absolute distance: anything from 1.45 to 3.55
    // away passes.
    EXPECT_NEAR(std::abs(PlaceOf(*Garments("DressParty")[0]).x - PlaceOf(Avatar(kUma)).x), 2.5f, kSlack);
    // The boots displace the plain shoes just put on, which must not turn up as a garment, unlike
    // the party dress above.
    dress("Shoe");
    dress("Boot");
    Start(kBoutique);
    EXPECT_THAT(Worn(Person(kUma)), testing::IsSupersetOf({"Tee_Star", "Shorts", "Boot"}));
    EXPECT_TRUE(Garments("Shoe").empty());
    EXPECT_TRUE(Garments("Tee_Star").empty());
}

TEST_F(FoldingTest, TheIconOfAWornPieceIsDrawnAnewOnlyAfterDyeing)
{
    // Asked for anew on each call, so an unchanged result comes from reuse and not from the test
    // holding on to it.
    const auto icon = [] { return Person(kUma).GetDressUpItem("DressParty")->GetStylingItemIcon(kUma, nullptr); };
    const auto before = icon();
    EXPECT_EQ(icon(), before);
    AttachmentHandlerExtensions::SetItemColor(Person(kUma), Category::Dresses, {Palette("Green")}, kUma);
    const auto after = icon();
    EXPECT_NE(after, before);
    EXPECT_EQ(icon(), after);
}

TEST_F(FoldingTest, FairyWingsGrantTheirAnimation)
{
    ItemDraggable& wings = Spawn("FairyWings");
    wings.FindNewPlacement();
    Wait(1);
    Carry(Middle(wings), PlaceOf(Avatar(kUma)) + Vec2(0, 3));
    EXPECT_THAT(Avatar(kUma).ItemController()->GetStylingItemsAnimations(),
                testing::Contains(engine::Ref(Animation("Flutter"))));
}

TEST_F(FoldingTest, ATowelOpensWhileItIsCarriedAndKeepsItsLook)
{
    ItemDraggable& towel = Give(Avatar(kUma), "I_4310_0_BathTowel", AnimatedBodyPart::LeftArm);
    const std::string id = towel.InstanceID();
    // Searches by ID on each call because the towel is read after two different restarts.
    const auto isOpen = [&] { return SavableItemLoader::GetItemByID(id)->GetObject().FindChild("Open")->IsActive(); };
    Start(kBoutique);
    EXPECT_TRUE(isOpen());
    Stand(kUma, {-32, -10});
    // From the hand to the floor; after the next start it must be closed, where the one saved in
    // the hand was open.
    Carry(TouchPointOf(*SavableItemLoader::GetItemByID(id)->Get<ItemDraggable>()), {-42, -8});
    Start(kBoutique);
    EXPECT_FALSE(isOpen());
}

} // namespace
