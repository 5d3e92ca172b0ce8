/*
 * Plays the shop's dressing figures through simulated touches and checks three things: what each
 * figure wears, which loose garments lie in the scene, and what its saved record says. Most tests
 * follow one path: enter the scene, dress, strip or paint a figure, then enter again, so that the
 * second look shows what was stored. Loose garments are counted before and after, because absolute
 * numbers depend on what else the scene holds. The waits matter, since outfits, drops and brush
 * strokes take effect over time and not in the frame of the call.
 */
#include "engine/skeleton/Skeleton.h"
#include "game/care/MakeupBrush.h"
#include "game/core/records/DataManager.h"
#include "game/mannequins/MannequinController.h"
#include "game/mannequins/MannequinDataController.h"
#include "game/mannequins/MannequinMakeupReceivers.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/saving/SavableItemData.h"
#include "tests/support/Boutique.h"
#include "tests/support/Taps.h"

#include <gmock/gmock.h>

using namespace VidorudIvode;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

constexpr const char* kShop = "ZinnabelFirstFloor";
constexpr const char* kUpstairs = "ZinnabelSecondFloor";
constexpr const char* kSmart = "SmartMannequin";

class MannequinTest : public Boutique {
protected:
    // Calling it while already in the scene enters that scene again, which is how the tests check
    // what was kept. The wait gives the figures time to put their outfits on.
    void Visit(const std::string& scene = kShop)
    {
        Enter(scene);
        Wait(0.3);
    }

    static bool ShowsBody(const std::string& name)
    {
        // An enabled skeleton is not enough: the head slot must also hold an attachment, or the
        // figure would count as shown while its head is missing.
        engine::Skeleton& skeleton = Outfit(name).GetSkeleton();
        return skeleton.IsEnabled() && skeleton.ShownBy(skeleton.Data()->FindSlot("head_01")).attachment;
    }

    void RubOn(const std::string& name, const ItemDraggable& tool)
    {
        // Both points are read before the pick-up, because the tool's own position changes once it
        // is carried. Going back to the start means the tool is let go away from the face.
        const Vec2 face = Marker(name, "Head/Face"), from = Middle(tool);
        PickUp(tool);
        CarryTo(face, 1.2);
        CarryTo(from, 0.5);
        Release(from);
    }

    /// Replaces the record on disk. Call it in another room.
    static void StoreRecord(const std::string& json)
    {
        // Loads the whole record and swaps the JSON of one component, so the other components keep
        // their data. The result is dereferenced at once, so the figure must already have a
        // record: visit the shop first.
        auto record = *DataManager::LoadData<SavableStaticItemData>(kSmart, kShop);
        record.componentsData["MannequinDataController"] = json;
        DataManager::SaveData(kSmart, record, kShop);
    }
};

TEST_F(MannequinTest, WearsItsDefaultsOnTheFirstVisitAndKeepsTheirColors)
{
    // The second pass enters the same scene again, so the outfit and the Coral palette must
    // survive a reload and not just the first dressing.
    for (int visit = 0; visit < 2; ++visit) {
        Visit();
        EXPECT_THAT(Worn("SummerMannequin"), UnorderedElementsAre("DressSun_Dots", "SunHat", "Pearls", "Sandal"));
        EXPECT_EQ(PaletteOf("SummerMannequin", Category::Dresses), "Coral");
        EXPECT_TRUE(ShowsBody("SummerMannequin"));
    }
    const auto& data = The<MannequinDataController>("BeautyMannequin");
    // Putting on the defaults does not count as a modification, although the record already lists
    // them.
    EXPECT_EQ(data.IsModified(), ComponentState::Unmodified);
    // The fragment also fixes the order: Hoops is the last item in the list, and the flag follows
    // directly after it and closes the object.
    EXPECT_THAT(data.GetComponentDataJSON(),
                HasSubstr(R"({"<ItemID>k__BackingField":"Hoops","<Category>k__BackingField":5}],)"
                          R"("<HasEverLoadedDefaults>k__BackingField":true})"));
    EXPECT_THAT(data.GetComponentDataJSON(), testing::Not(HasSubstr("Eyes_Winged"))); // forced
}

TEST_F(MannequinTest, StrippedOnTheFirstVisitItStaysBare)
{
    Visit();
    const size_t blazers = Garments("Blazer").size();
    // Chest comes twice because one pull takes one piece: first the blazer, then the shirt under
    // it. With the bow tie, trousers and boots that makes the five default pieces.
    for (const char* marker : {"Chest/Collar", "Chest", "Chest", "Hips/Knees", "Feet"})
        PullOff(kSmart, marker);
    EXPECT_THAT(Worn(kSmart), IsEmpty());
    EXPECT_TRUE(ShowsBody(kSmart));

    // Switching the object off and on must not dress it in its defaults again. The half second
    // leaves time for such a dressing to show.
    At(kSmart).SetActive(false);
    At(kSmart).SetActive(true);
    Wait(0.5);
    EXPECT_THAT(Worn(kSmart), IsEmpty());

    Visit();
    EXPECT_THAT(Worn(kSmart), IsEmpty());
    EXPECT_TRUE(ShowsBody(kSmart));
    // The blazer that was pulled off is still lying there after the reload, once: neither lost nor
    // doubled.
    EXPECT_EQ(Garments("Blazer").size(), blazers + 1);
}

TEST_F(MannequinTest, AFingerPullsOffTheNearestPieceButNotFromTheFaceOrByATap)
{
    Visit();
    // Neither a pull at the chin nor a tap beside the figure may remove anything, so one count of
    // the five default pieces covers both.
    PullOff(kSmart, "Head/Chin");
    Tap(Marker(kSmart, "Hips/Knees") + Vec2(-1.55f, -0.6f)); // beside the figure
    EXPECT_EQ(Worn(kSmart).size(), 5u);
    Dress("SummerMannequin", "Scarf"); // hangs down to the chest
    PullOff("SummerMannequin", "Chest/ScarfEnd");
    EXPECT_FALSE(Outfit("SummerMannequin").IsItemSelected(Category::Neck_Accessories));
    EXPECT_TRUE(Outfit("SummerMannequin").IsItemSelected(Category::Dresses));

    const Vec2 chest = Marker(kSmart, "Chest");
    // The finger is never lifted here. Holding it for the lift time must already take the blazer
    // off the outfit and put it in the drag.
    engine::Touches::Down(0, engine::Camera::Main()->WorldToScreen(chest + Vec2(0.3f, 0)));
    Wait(LiftSeconds());
    // Relies on a newly dropped garment being last in the list.
    const ItemDraggable& blazer = *Garments("Blazer").back();
    EXPECT_TRUE(blazer.IsDragging());
    EXPECT_FALSE(Outfit(kSmart).IsItemSelected(Category::Jacket));
}

TEST_F(MannequinTest, EveryPieceThatANewOneTakesOffDropsOnce)
{
    Visit();
    const size_t shirts = Garments("Shirt").size(), trousers = Garments("Trousers_Checks").size();
    const size_t blazers = Garments("Blazer").size();
    Dress(kSmart, "Gown");
    Wait(1);
    EXPECT_EQ(Garments("Shirt").size(), shirts + 1);
    EXPECT_EQ(Garments("Trousers_Checks").size(), trousers + 1);
    // Two pieces pushed off by the same gown must land more than 3 units apart, not in one heap.
    EXPECT_GT(Distance(Place(*Garments("Shirt").back()), Place(*Garments("Trousers_Checks").back())), 3);

    PullOff(kSmart, "Hips/Knees"); // the gown
    Dress(kSmart, "Blazer");       // a new jacket must not bring the shirt back
    Wait(1);
    EXPECT_THAT(Worn(kSmart), UnorderedElementsAre("Blazer", "BowTie", "Boot"));
    // One blazer is worn and one more than at the start lies loose, so the old jacket dropped
    // exactly once.
    ASSERT_EQ(Garments("Blazer").size(), blazers + 1);
    const Vec2 landed = Place(*Garments("Blazer").back());
    // The absolute value allows a fall to either side, 2.2 to 2.8 units from the chest.
    EXPECT_NEAR(std::abs(landed.x - Marker(kSmart, "Chest").x), 2.5, 0.3);
    EXPECT_LT(landed.y, -5);
    EXPECT_TRUE(ShowsBody(kSmart));
}

TEST_F(MannequinTest, ABrushActsOnlyWhenItStaysLongEnoughAndItsColorIsSaved)
{
    Visit();
    LookAt("SmartMannequin/Tap");
    ItemDraggable& brush = Spawn("I_4301_0_MakeupBrush", {-43, -10});
    brush.GetActionOfType<ActionMakeupBrushItemReceive>()->SetupItem(
        &Item("Paint_Stars"), {engine::Assets::Find<ColorPalette>("Wardrobe/Palettes/Teal")});
    auto& receiver = The<ActionMannequinDressUpBrushReceive>("SmartMannequin/Figure/Head/Face/Brush");
    // Calls the receiver directly to control the timing. The brush stays for 0.4 seconds, which is
    // too short; the second wait would expose a stroke that still finishes after the stop.
    receiver.StartAction(brush);
    Wait(0.4);
    receiver.StopAction(brush);
    Wait(0.4);
    EXPECT_FALSE(Outfit(kSmart).IsItemSelected(Category::Face_Paint));

    RubOn(kSmart, brush);
    EXPECT_TRUE(ShowsBody(kSmart));
    Visit();
    ASSERT_TRUE(Outfit(kSmart).IsItemSelected("Paint_Stars"));
    EXPECT_EQ(PaletteOf(kSmart, Category::Face_Paint), "Teal");
}

TEST_F(MannequinTest, ASecondStrokeRecoloursTheEyeshadow)
{
    const std::string head = "BeautyMannequin";
    Visit();
    ItemDraggable& brush = Spawn("I_4301_0_MakeupBrush", {19, -10.4f});
    // The item is the same both times and only the palette changes, so Teal at the end proves that
    // the second stroke was not ignored because eyeshadow was already on.
    for (const char* color : {"Wardrobe/Palettes/Lilac", "Wardrobe/Palettes/Teal"}) {
        brush.GetActionOfType<ActionMakeupBrushItemReceive>()->SetupItem(&Item("Eyeshadow"),
                                                                         {engine::Assets::Find<ColorPalette>(color)});
        RubOn(head, brush);
    }
    Visit();
    ASSERT_TRUE(Outfit(head).IsItemSelected(Category::Eyeshadow));
    EXPECT_EQ(PaletteOf(head, Category::Eyeshadow), "Teal");
}

TEST_F(MannequinTest, LipstickAndSprayColorAHeadAndWipesBringItsOwnLipsBack)
{
    const std::string head = "BeautyMannequin";
    Visit();
    RubOn(head, Spawn("I_510_3_Lipstick", {19, -10.4f}));
    RubOn(head, Spawn("I_5510_1_HairSpray", {17, -10.4f}));
    EXPECT_TRUE(ShowsBody(head));
    Visit();
    EXPECT_EQ(PaletteOf(head, Category::Mouth), "Plum");
    EXPECT_EQ(PaletteOf(head, Category::Hair_Back), "Blond");

    RubOn(head, Spawn("I_4302_0_Wipes", {15, -10.4f}));
    Visit();
    EXPECT_EQ(PaletteOf(head, Category::Mouth), "Cherry");
}

TEST_F(MannequinTest, ADamagedRecordRestoresWhatItCanAndHidesNobody)
{
    // The first record is valid JSON with an unknown item: Gone is skipped and Cap is kept, which
    // leaves 1 piece. The second breaks off inside a key, so nothing can be read and the 5
    // defaults come back.
    const std::pair<const char*, size_t> cases[] = {
        {R"({"<Items>k__BackingField":[{"<ItemID>k__BackingField":"Gone","<Category>k__BackingField":2},)"
         R"({"<ItemID>k__BackingField":"Cap","<Category>k__BackingField":17}]})",
         1},
        {R"({"<Items>k__BackingField":[{"<ItemID>k__Back)", 5}, // the defaults
    };
    // This visit makes sure there is a record for StoreRecord to load and change.
    Visit();
    for (const auto& [json, pieces] : cases) {
        Visit(kUpstairs);
        StoreRecord(json);
        Visit();
        EXPECT_EQ(Worn(kSmart).size(), pieces) << json;
        EXPECT_TRUE(ShowsBody(kSmart)) << json;
    }
}

TEST_F(MannequinTest, ASaveBeforeTheOutfitIsOnKeepsTheRecord)
{
    Visit();
    PullOff(kSmart, "Chest");
    const std::string json = The<MannequinDataController>(kSmart).GetComponentDataJSON();

    engine::Object& fresh = engine::Copy(engine::Assets::Find<engine::Template>("Mannequin")->Root());
    auto& data = *fresh.Get<MannequinDataController>();
    // Between loading and dressing the figure wears nothing yet. Saving at that moment must return
    // the loaded JSON unchanged, or the outfit would be lost. After the wait, the five defaults
    // less the one pulled off give 4 pieces.
    data.LoadComponentDataFromJSON(json);
    EXPECT_EQ(data.IsModified(), ComponentState::Unmodified);
    EXPECT_EQ(data.GetComponentDataJSON(), json);
    Wait(0.3);
    EXPECT_EQ(fresh.Get<AttachmentsHandler>()->GetItems().size(), 4u);
}

TEST_F(MannequinTest, TheLongNecksOpenTheirDoorOnceAndItStaysAsItWasLeft)
{
    const auto headHeight = [&] { return Marker("GlassesMannequin", "Head").y; };
    Visit(kUpstairs);
    Wait(1);
    const float raised = headHeight();
    Dress("HatMannequin", "Cap");
    Dress("ScarfMannequin", "Scarf");
    // With two of the three figures dressed, a tap on the door does nothing. The third piece opens
    // it without a tap and lowers the raised neck.
    TapOn("SecretCloset/Door/Touch");
    EXPECT_EQ(StateOf("SecretCloset/Door"), 0);

    Dress("GlassesMannequin", "Sunglasses");
    Wait(1);
    EXPECT_LT(headHeight(), raised - 2);
    EXPECT_EQ(StateOf("SecretCloset/Door"), 1);
    EXPECT_THAT(events, testing::Contains(HasSubstr("solved_mannequins_puzzle")));

    Visit(kUpstairs);
    Wait(1);
    EXPECT_EQ(StateOf("SecretCloset/Door"), 1);
    // Taking a piece off shuts the door again. Dressing the figure anew does not reopen it by
    // itself, but a tap then does.
    PullOff("HatMannequin", "Head/Crown");
    EXPECT_EQ(StateOf("SecretCloset/Door"), 0);

    Dress("HatMannequin", "Bow");
    EXPECT_EQ(StateOf("SecretCloset/Door"), 0);
    TapOn("SecretCloset/Door/Touch");
    EXPECT_EQ(StateOf("SecretCloset/Door"), 1);
}

} // namespace
