/*
 * Plays a salon room and checks what makeup tools do to the person in it. A typical test notes
 * what Wears reports for a category, carries a tool to the face or puts it in a hand, lets time
 * pass and compares. Tools work over time, so the length of each wait decides whether a change is
 * expected. Starting the room again shows whether a change was saved or only shown.
 */
#include "engine/render/SpriteRenderer.h"
#include "game/care/DressUpColorActions.h"
#include "game/care/DressUpItemActions.h"
#include "game/care/MakeupBrush.h"
#include "game/core/records/DataManager.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacementBase.h"
#include "game/people/outfits/colors/PalettesManager.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Salon.h"

using namespace VidorudIvode;
using testing::EndsWith;
using testing::StartsWith;

namespace {

class MakeupTest : public Salon {};

// The first visit lasts 0.3 seconds, too short for the lipstick, so the mouth keeps its look. In
// the second part the lipstick is already at the face when pointer 1 brings the mask, so the mask
// is refused with a single log line, while the lipstick gets its full time and its colour survives
// a restart.
TEST_F(MakeupTest, NeedsItsWholeDelayRefusesASecondToolMeanwhileAndIsSaved)
{
    const std::string own = Wears(Category::Mouth);
    const ItemDraggable& lipstick = Tool("I_510_1_Lipstick");
    Bring(lipstick);
    Wait(0.3);
    PutBack();
    EXPECT_EQ(Wears(Category::Mouth), own);

    const ItemDraggable& mask = Tool("I_4303_0_FaceMask");
    const ErrorLog log;
    // Pointer 1 is moved with PickUp and CarryTo instead of Bring, so its starting place is noted
    // by hand before PutBack(1).
    cameFrom[1] = Middle(mask);
    PickUp(mask, 1);
    Bring(lipstick);
    CarryTo(Face(), 0.6, 1);
    EXPECT_EQ(log.Text(), "Tween item not null\n");
    EXPECT_EQ(Wears(Category::Face_Care), "");
    PutBack(1);
    PutBack();
    Start(kRoom);
    EXPECT_EQ(Wears(Category::Mouth), "Mouth_Lips:Fuchsia");
}

TEST_F(MakeupTest, WipesRestoreTheOutfitForGoodAndAreCountedOnceForEachPickUp)
{
    const std::vector categories{Category::Mouth, Category::Brows, Category::Eyelashes, Category::Face_Care};
    std::vector<std::string> own;
    for (const Category category : categories)
        own.push_back(Wears(category));
    for (const char* tool : {"I_4303_1_FaceMask", "I_510_1_Lipstick", "I_4305_0_BrowPencil"})
        Use(Tool(tool));
    EXPECT_THAT(Wears(Category::Brows), EndsWith(":Candy"));
    EXPECT_EQ(Wears(Category::Face_Care), "FaceCream:Blush");
    // The mask is used up by its one application, while the wipes further down can be put back.
    EXPECT_TRUE(Items("FaceMask").empty());

    ItemDraggable& wipes = Tool("I_4302_0_Wipes");
    auto& powder = *Sam().GetObject().FindChild("Figure/Head/Care/Powder")->Get<engine::ParticleSystem>();
    // Black serves as a marker: white can only be read back later if the wipes themselves set the
    // start colour.
    powder.SetStartColor(engine::kBlack);
    Bring(wipes);
    Wait(0.7);
    EXPECT_EQ(powder.GetStartColor().first, engine::kWhite) << "wipes have no colour";
    // The gate closes once the wipes have worked and opens again when they are put back, so one
    // pick-up counts once however long it lasts.
    const TrackOnceHelper& gate = wipes.GetActionOfType<ActionDressUpItemProvide>()->GetTrackOnceHelper();
    EXPECT_FALSE(gate.CanTrackAnalytics());
    PutBack();
    EXPECT_TRUE(gate.CanTrackAnalytics());
    // The first pass checks the running room, the second the same room after a restart, so a
    // restoration that was not saved fails on visit 1.
    for (int visit = 0; visit < 2; ++visit) {
        for (size_t i = 0; i < categories.size(); ++i)
            EXPECT_EQ(Wears(categories[i]), own[i]) << "visit " << visit;
        Start(kRoom);
    }
}

// Wiping goes back to the saved Rose of the lips, not to the look of the bare asset, yet it does
// not bring back the saved face paint.
TEST_F(MakeupTest, WipesRestoreRecolouredLipsAndTakeThePaintOfTheSavedOutfitOffForGood)
{
    const DressUpItemData paint = DressUpItemData::Of(*engine::Assets::Find<ItemBaseSO>("Wardrobe/Items/Paint_Hearts"));
    // Both records are written before StartAt, so that the room opens with them already worn.
    DataManager::SaveData(paint.itemID, paint, kSam);
    const std::string own = "Mouth_Lips:Rose";
    DressUpItemData lips = DressUpItemData::Of(*engine::Assets::Find<ItemBaseSO>("Wardrobe/Items/Mouth_Lips"));
    lips.SetSliderValue(0, 0, "Rose");
    DataManager::SaveData(lips.itemID, lips, kSam);
    StartAt(kRoom, -4);
    // Without the Rose lips and the paint in place the later checks would prove nothing, so the
    // test stops here if either is absent.
    ASSERT_EQ(Wears(Category::Mouth), own);
    ASSERT_NE(Wears(Category::Face_Paint), "");

    Use(Tool("I_510_1_Lipstick"));
    EXPECT_EQ(Wears(Category::Mouth), "Mouth_Lips:Fuchsia");
    Use(Tool("I_4302_0_Wipes"));
    Start(kRoom);
    EXPECT_EQ(Wears(Category::Mouth), own);
    EXPECT_EQ(Wears(Category::Face_Paint), "");
}

TEST_F(MakeupTest, AHairSprayDyesSomebodyWhoStandsAnywhereForGood)
{
    Use(Tool("I_5510_0_HairSpray"));
    Start(kRoom);
    EXPECT_THAT(Wears(Category::Hair_Main), EndsWith(":Candy"));
}

// The lipstick is released after 0.2 seconds, before holding it at the face could have any effect.
// About a second later it is in a hand and the mouth is still unchanged; the colour arrives only
// while the clip plays on.
TEST_F(MakeupTest, ALipstickDroppedOnTheFaceIsTakenInHandAndAppliedByItsClip)
{
    const std::string own = Wears(Category::Mouth);
    const ItemDraggable& lipstick = Tool("I_510_2_Lipstick");
    Bring(lipstick);
    Wait(0.2);
    Release(Face());
    Wait(0.9);
    EXPECT_NE(HandPlacementBase::Holding(lipstick), nullptr);
    EXPECT_EQ(Wears(Category::Mouth), own);
    Wait(2);
    EXPECT_EQ(Wears(Category::Mouth), "Mouth_Lips:Apricot");
}

TEST_F(MakeupTest, AToolDroppedOnTwoFacesIsTakenByOnePersonOnly)
{
    // The second person stands 0.8 to the side and the tool is dropped 0.4 to that side, halfway
    // between the two faces.
    Spawn("Avatar", Place(Sam()) + Vec2{0.8f, 0.5f});
    // The ID is copied because the item is looked for again after the room has been restarted.
    const std::string id = Tool("I_510_2_Lipstick").InstanceID();
    Bring(ItemById(id));
    Release(Face() + Vec2{0.4f, 0});
    Wait(4);
    Start(kRoom);
    EXPECT_EQ(Items("Lipstick").size(), 1u);
    EXPECT_EQ(std::ranges::count(Census(), id), 1);
}

TEST_F(MakeupTest, HeldToolsWorkThroughTheEventsOfTheirClips)
{
    AvatarItemsController& hands = *Sam().Get<AvatarItemsController>();
    const auto use = [&](const char* tool) {
        // Only the left arm is emptied, so whatever the right arm holds stays there for the next
        // tool.
        hands.RemoveItemsFromHand(AnimatedBodyPart::LeftArm);
        hands.AddItemToHand(Tool(tool), AnimatedBodyPart::LeftArm);
        Wait(3);
    };
    use("I_4305_0_BrowPencil");
    EXPECT_THAT(Wears(Category::Brows), EndsWith(":Candy"));
    // The brush gets its paint from the box in the other hand, so the box has to be held before
    // the brush is used.
    hands.AddItemToHand(Tool("I_4300_2_MakeupBox"), AnimatedBodyPart::RightArm);
    use("I_4301_0_MakeupBrush");
    EXPECT_EQ(Wears(Category::Face_Paint), "Paint_Blush:Pink");
    use("I_4302_0_Wipes");
    EXPECT_EQ(Wears(Category::Face_Paint), "");
}

// A tip with alpha 0 carries no colour. The brush stays empty after a full second over the closed
// box and after 0.3 seconds over the open one, but 0.8 seconds over the open one load it with
// Teal.
TEST_F(MakeupTest, ABrushLoadsOnlyFromAnOpenBoxAndASecondStrokeKeepsTheEyeshadow)
{
    const ItemDraggable& box = Tool("I_4300_1_MakeupBox");
    const ItemDraggable& brush = Tool("I_4301_0_MakeupBrush");
    const auto& tip = *brush.GetObject().FindChild("Tip")->Get<engine::SpriteRenderer>();
    const auto dip = [&](double seconds) {
        cameFrom[0] = Middle(brush);
        PickUp(brush);
        CarryTo(Middle(box), seconds);
        PutBack();
    };
    dip(1);
    Use(brush);
    EXPECT_EQ(tip.GetColor().a, 0);
    EXPECT_EQ(Wears(Category::Eyeshadow), "");

    Tap(Middle(box));
    dip(0.3);
    EXPECT_EQ(tip.GetColor().a, 0);
    dip(0.8);
    EXPECT_EQ(tip.GetColor(), PalettesManager::GetColorPaletteByID("Teal")->BaseColorData().MainColor);
    Use(brush);
    // The second stroke must leave the eyeshadow on rather than toggle it off.
    Use(brush);
    Start(kRoom);
    EXPECT_THAT(Wears(Category::Eyeshadow), testing::AllOf(StartsWith("Eyeshadow_"), EndsWith(":Teal")));
}

TEST_F(MakeupTest, AColourForHairAndMouthRecoloursBothWithOneShimmer)
{
    Use(Tool("I_510_0_Lipstick")); // a mouth that takes a colour
    Wait(3);
    const ItemDraggable& pencil = Tool("I_4305_0_BrowPencil");
    // The pencil is given several categories at once; the sound is counted while it is still at
    // the face, and one shimmer has to do for all of them.
    Configure(*pencil.GetActionOfType<ActionDressUpItemColorProvide>(), R"({"categories": [10, 15, 8]})");
    Bring(pencil);
    Wait(0.55);
    EXPECT_EQ(Playing("SFX_Shimmer"), 1);
    PutBack();
    Start(kRoom);
    EXPECT_THAT(Wears(Category::Mouth), EndsWith(":Candy"));
    EXPECT_THAT(Wears(Category::Hair_Main), EndsWith(":Candy"));
}

// Three shade values yield three palette entries, and the Candy palette ends up at 0.75, the last
// value, not at 0.2 or -0.5.
TEST_F(MakeupTest, ShadeValuesFillUpThePalettesAndTheLastOneStays)
{
    auto& dye = *Tool("I_4305_0_BrowPencil").GetActionOfType<ActionDressUpItemColorProvide>();
    Configure(dye, R"({"sliderValues": [0.2, -0.5, 0.75]})");
    dye.Started();
    EXPECT_EQ(dye.ColorPalettes().size(), 3u);
    EXPECT_FLOAT_EQ(PalettesManager::GetColorPaletteByID("Candy")->SliderValue(), 0.75f);
}

} // namespace
