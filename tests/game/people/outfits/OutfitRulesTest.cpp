/*
 * Dresses people from lists of item IDs and checks which pieces stay on, come back or change
 * colour under the rules that tie them together. The Dressing fixture supplies the persons; a test
 * then reads the result back as worn IDs, or from the figure through slots and tints. Putting an
 * item on a second time can take it off, so order and repetition within a list are part of what is
 * tested.
 */
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "tests/support/Dressing.h"

using namespace VidorudIvode;
using testing::ElementsAre;
using testing::UnorderedElementsAreArray;

class OutfitRulesTest : public Dressing {};

// Each row starts from a new person, so no row depends on the one before. Items go on from left to
// right: with Hoodie, Gown, Skirt the gown displaces the hoodie, then the skirt displaces the gown
// and the hoodie returns in place of the default Tee.
TEST_F(OutfitRulesTest, WhatIsPutOnBringsAndRemovesOtherItems)
{
    struct Case {
        const char* what;
        Ids putOn;
        Ids worn;
    };
    for (const Case& c : std::vector<Case>{
             {"shorts bring the first top", {"SportShorts"}, {"SportShorts", "Tee"}},
             {"a top brings the first shorts", {"Hoodie"}, {"Hoodie", "Shorts"}},
             {"a swimsuit brings nothing", {"Swimsuit"}, {"Swimsuit"}},
             {"a dress replaces both", {"Hoodie", "Jeans", "Gown"}, {"Gown"}},
             {"the last top comes back", {"Hoodie", "Gown", "Skirt"}, {"Skirt", "Hoodie"}},
             {"the last bottom comes back", {"Jeans", "Gown", "Polo"}, {"Polo", "Jeans"}},
             {"dungarees need no bottom", {"Dungarees", "Polo"}, {"Dungarees", "Polo"}},
             {"a second time takes it off", {"Cap", "Cap"}, {}},
             {"but not what must stay", {"Gown", "Gown"}, {"Gown"}},
             {"footwear excludes footwear", {"Boot", "Sandal"}, {"Sandal"}},
             {"a jacket leaves a swimsuit on", {"Hoodie", "Swimsuit", "Raincoat", "Raincoat"}, {"Swimsuit"}},
             {"a hairdo is its pieces, and no toggle",
              {"Hair_Braids", "Hair_Bob", "Hair_Bob"},
              {"HairMain_Swept", "HairBack_Bob"}},
             {"eyes bring their lashes", {"Eyes_Sparkle", "Eyes_Lashes"}, {"Eyes_Lashes", "Lashes_Flick"}},
             {"or take the old ones off", {"Eyes_Sparkle", "Eyes_Dots"}, {"Eyes_Dots"}},
             {"eyeshadow follows the eyes",
              {"Eyes_Wide", "Eyeshadow", "Eyes_Dots", "Eyes_Almond"},
              {"Eyes_Almond", "Eyeshadow_Narrow"}},
             {"until it is chosen again", {"Eyes_Wide", "Eyeshadow", "Eyeshadow", "Eyes_Almond"}, {"Eyes_Almond"}},
         })
        EXPECT_THAT(Worn(NewPerson(c.putOn)), UnorderedElementsAreArray(c.worn)) << c.what;
}

TEST_F(OutfitRulesTest, EveryPieceThatComesOffIsAnnounced)
{
    AttachmentsHandler& person = NewPerson({"Jeans", "Hoodie", "Eyes_Lashes"});
    Ids removed;
    // Added only after the person is dressed, so just the pieces displaced by the gown and the new
    // eyes are recorded.
    person.OnItemRemoved.Add(this, [&](ItemBaseSO& item) { removed.push_back(item.GetItemID()); });
    PutOn(person, {"Gown", "Eyes_Dots"});
    EXPECT_THAT(removed, ElementsAre("Jeans", "Hoodie", "Lashes_Flick", "Eyes_Lashes"));
}

TEST_F(OutfitRulesTest, AJacketHidesSleevesWhicheverComesFirst)
{
    for (const Ids& order : {Ids{"Blouse", "Blazer"}, Ids{"Blazer", "Blouse"}, Ids{"DressParty", "Blazer"}}) {
        AttachmentsHandler& person = NewPerson(order);
        EXPECT_FALSE(Shown(person, "top_sleeve_left")) << order[0];
        EXPECT_TRUE(Shown(person, "jacket_sleeve_left"));
        // With DressParty no top is worn, so the lookup yields the dress in its place and the
        // colour goes to that category. Colouring under the jacket also shows that the tint is
        // still there once the sleeves return.
        person.SetColor(Palette("Forest"), person.GetDressUpItemOrConflicting(Category::Top)->GetCategory(), true);
        PutOn(person, {"Blazer"});
        EXPECT_TRUE(Shown(person, "top_sleeve_left")) << order[0];
        EXPECT_EQ(Tint(person, "top"), MainColor("Forest"));
    }
}

TEST_F(OutfitRulesTest, AJacketBringsNothingBackThatWasTakenOff)
{
    AttachmentsHandler& person = NewPerson({"Blouse", "Jeans"});
    for (const Category takenOff : {Category::Pants, Category::Top}) {
        person.RemoveCurrentItem(takenOff);
        const Ids left = Worn(person);
        PutOn(person, {"Blazer", "Blazer"}); // on and off
        EXPECT_THAT(Worn(person), UnorderedElementsAreArray(left));
    }
}

TEST_F(OutfitRulesTest, TheRulesFollowAnOutfitThatIsResetOrRestored)
{
    AttachmentsHandler& person = NewPerson({"Blouse", "Blazer"});
    person.ResetAvatar(false);
    PutOn(person, {"Blouse", "Blazer"});
    EXPECT_FALSE(Shown(person, "top_sleeve_left"));

    // Taken while the Blouse is on. After the restore, the Jeans must find the Blouse as the
    // current top and not act on the Hoodie that came in between.
    const AttachmentsHandler::WornItems before = person.GetSkinsData();
    PutOn(person, {"Hoodie"});
    person.SetSkinData(before);
    PutOn(person, {"Jeans"});
    EXPECT_TRUE(person.IsItemSelected("Blouse"));
}

TEST_F(OutfitRulesTest, ARandomHairdoHasOneColourAllOver)
{
    AttachmentsHandler& person = NewPerson();
    bool wasDyed = false;
    // A single draw may land on Chestnut, which does not count as dyed, so ten are made and one
    // other colour among them is enough. Front and back must match on every draw.
    for (int i = 0; i < 10; ++i) {
        person.SetItem(Item("Hair_Long"), {.randomColor = true});
        const std::string_view color = person.GetSkinData(Category::Hair_Main)->ItemData().GetPaletteID(0);
        EXPECT_EQ(person.GetSkinData(Category::Hair_Back)->ItemData().GetPaletteID(0), color);
        wasDyed = wasDyed || color != "Chestnut";
    }
    EXPECT_TRUE(wasDyed);
}

TEST_F(OutfitRulesTest, ARandomColourLeavesThePatternVisible)
{
    AttachmentsHandler& person = NewPerson();
    for (int i = 0; i < 40; ++i) {
        // Without this flag the second draw could take the tee off as a repeated choice, and there
        // would be no top to read the colours from.
        person.SetItem(Item("Tee_Dots"), {.randomColor = true, .tryRemoveSelectedItem = false});
        const DressUpItemData& worn = person.GetSkinData(Category::Top)->ItemData();
        EXPECT_NE(worn.GetPaletteID(0), worn.GetPaletteID(1));
    }
}

TEST_F(OutfitRulesTest, ANewBodyKeepsItsGlovesAndRecoloursItsNose)
{
    // The second body goes on over the mittens: the hand stays red while the nose takes Cocoa.
    // Once the mittens are off, the hand must show the new body's colour and not Ivory.
    AttachmentsHandler& person = NewPerson({"Body_Adult_Ivory", "Nose_Round", "Mittens", "Body_Adult_Cocoa"});
    EXPECT_EQ(Tint(person, "hand_left"), MainColor("Red"));
    EXPECT_EQ(Tint(person, "nose"), MainColor("Cocoa"));
    PutOn(person, {"Mittens"});
    EXPECT_EQ(Tint(person, "hand_left"), MainColor("Cocoa"));
}

TEST_F(OutfitRulesTest, AgeDecidesWhatMayBeWornAndAWrapMakesABaby)
{
    AttachmentsHandler& toddler = NewPerson({}, "Avatar_Toddler");
    AttachmentsHandler& baby = NewPerson({"Body_Baby_Sand", "Wrap"}, "Avatar_Toddler");
    Frames(1);
    EXPECT_EQ(toddler.GetSavableAvatar()->GetAvatarAgeCategory(), AvatarAgeCategory::Toddler);
    EXPECT_EQ(baby.GetSavableAvatar()->GetAvatarAgeCategory(), AvatarAgeCategory::Baby);
    toddler.SetItemExternal(Item("Gown"));
    EXPECT_TRUE(toddler.IsItemSelected("Small_Tee"));
    toddler.SetItemExternal(Item("Small_Gown"));
    EXPECT_FALSE(toddler.IsItemSelected("Small_Tee"));
}

TEST_F(OutfitRulesTest, AnimationsCoverAndHideWhatIsWornWithoutTakingItOff)
{
    AttachmentsHandler& tom = Person("Avatar_Tom");
    engine::SkeletonData& figure = *tom.GetSkeleton().Data();
    const int mouth = figure.FindSlot("mouth");
    const auto shownMouth = [&] { return tom.GetSkeleton().ShownBy(mouth).attachment; };
    const auto own = shownMouth();

    tom.UpdateCustomSkins({"Mouth_Oh"});
    tom.UpdateItemSkins({"Mouth_Cat"}, {Category::Top});
    // Custom skins win over item skins, even though the item skin was set later.
    EXPECT_EQ(shownMouth(), figure.FindSkin("Mouth_Oh")->Find(mouth, "mouth"));
    EXPECT_FALSE(Shown(tom, "top") || Shown(tom, "top_print"));
    EXPECT_TRUE(tom.IsItemSelected(Category::Top));

    // Clearing the upper layer uncovers the item skin, which was kept all along; adding it again
    // therefore returns false.
    tom.UpdateCustomSkins({});
    EXPECT_EQ(shownMouth(), figure.FindSkin("Mouth_Cat")->Find(mouth, "mouth"));
    EXPECT_FALSE(tom.AddItemSkin("Mouth_Cat", true));
    tom.UpdateItemSkins({});
    EXPECT_EQ(shownMouth(), own);
    EXPECT_TRUE(Shown(tom, "top") && Shown(tom, "top_print"));
}
