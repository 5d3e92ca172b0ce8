/*
 * Covers how changes to a person's outfit are stored, read back and put on. Most tests dress Tom
 * or Ana through GlamUp, restart the game with Start, and then compare the files under GlamChanges
 * with what is worn. Others save records directly for a person and load them with LoadAvatar. A
 * change may wait in memory for a while, so the moment at which a test looks at the disk matters.
 */
#include "engine/platform/Files.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/people/outfits/records/RemovedCategoriesData.h"
#include "game/people/outfits/records/UnlockedItemsData.h"
#include "tests/support/Dressing.h"

#include <filesystem>

using namespace VidorudIvode;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;

class OutfitRecordsTest : public Dressing {
protected:
    // Puts the item on the live person first and then saves the record read back from that person.
    // The item must really be worn by then, because the result of GetDressUpItem is dereferenced
    // unchecked.
    static void GlamUp(const std::string& id, const std::string& item)
    {
        Person(id).SetItemExternal(Item(item));
        AvatarStylingDataManager::SaveAddedDressUpItem(id, *Person(id).GetDressUpItem(item), false, true);
    }
    // Returns file names with their extension. A missing result counts as no files.
    static Ids GlamFiles(const std::string& id)
    {
        return DataManager::GetAllFiles<DressUpItemData>(id, "GlamChanges").value_or(Ids());
    }
    std::string Glam(const std::string& path) const { return DataFolder() + "/GlamChanges/Avatar_Tom/" + path; }
};

TEST_F(OutfitRecordsTest, ConflictingItemsReplaceEachOthersFilesAndAreRemovedTogether)
{
    ASSERT_TRUE(
        engine::FromJson(R"({"conflictingCategoriesData": [{"Categories": ["Top", "Dresses", "Swimwear_OnePiece"]}]})",
                         CategoriesSettingsManager::GetCategoriesSettings()));
    GlamUp("Avatar_Tom", "Hoodie");
    // The gown conflicts with the hoodie, so saving it must also drop Hoodie.data.
    GlamUp("Avatar_Tom", "Gown");
    EXPECT_THAT(GlamFiles("Avatar_Tom"), ElementsAre("Gown.data"));

    AvatarStylingDataManager::RemoveStylingItemFromAvatar(*Item("Gown"), *Person("Avatar_Tom").GetSavableAvatar());
    Start();
    std::string file;
    // Read gives false here although the text did arrive, as the next check shows.
    EXPECT_FALSE(engine::Files::Read(Glam("RemovedCategoriesData/RemovedCategoriesData.data.data"), file));
    // Taking off the gown marks all three categories of the conflict group as removed, so that
    // after the restart Tom's own top does not come back in its place.
    EXPECT_THAT(file, HasSubstr(R"({"categories":[2,23,47]})"));
    EXPECT_FALSE(Person("Avatar_Tom").GetDressUpItemOrConflicting(Category::Top));

    // Adding an item of one category clears the marks of the whole group.
    RemovedCategoriesData::OnCategoryItemAdded(Category::Swimwear_OnePiece, "Avatar_Tom");
    EXPECT_THAT(RemovedCategoriesData::LoadRemovedCategoriesData("Avatar_Tom").categories, ElementsAre());
}

TEST_F(OutfitRecordsTest, AChangeInARoomReachesTheDiskOnlyWithThatRoom)
{
    GlamUp("Avatar_Tom", "Cap");
    EXPECT_FALSE(std::filesystem::exists(Glam("DressUpItemData/Cap.data")));
    (*play)("pause");
    EXPECT_TRUE(std::filesystem::exists(Glam("DressUpItemData/Cap.data")));
}

TEST_F(OutfitRecordsTest, SavedPiecesArePutOnUnseenWithOneNewSkinAndTheEyesFirst)
{
    const Ids saved{"Body_Adult_Sand", "Eyes_Lashes", "Lashes_Long", "Iris_Ocean", "Hoodie", "Jeans", "Blazer", "Boot"};
    int place = 9;
    // Keys run from 9 for the body down to 2 for the boots, so reading them in key order meets
    // Iris_Ocean (6) and Lashes_Long (7) before Eyes_Lashes (8).
    for (const std::string& id : saved) // in reverse: lashes and iris before the eyes
        DataManager::SaveData(std::to_string(place--), DressUpItemData::Of(*Item(id)), "Avatar_3");

    AttachmentsHandler& person = NewPerson({"Cap"});
    engine::Skeleton& skeleton = person.GetSkeleton();
    int skins = 0;
    // Counts skin rebuilds across the reset and the load together. Eight pieces must cost one
    // rebuild, not eight.
    skeleton.OnRebuilt.Add(this, [&] { ++skins; });
    // While pieces are being added the figure must be fully transparent, so no half-dressed state
    // is seen. The white colour checked below shows that it becomes visible again.
    person.OnItemAdded.Add(this,
                           [&](ItemBaseSO&, bool isSingle) { EXPECT_TRUE(!isSingle && skeleton.GetColor().a == 0); });
    person.ResetAvatar(false);
    EXPECT_TRUE(person.LoadAvatar("Avatar_3").isCustom);
    EXPECT_EQ(skins, 1);
    EXPECT_EQ(skeleton.GetSkin()->Name(), "custom-skin");
    EXPECT_EQ(skeleton.GetColor(), engine::kWhite);
    EXPECT_THAT(Worn(person), testing::UnorderedElementsAreArray(saved));
    EXPECT_EQ(Tint(person, "iris"), MainColor("Ocean"));
}

TEST_F(OutfitRecordsTest, AnOwnPersonWithoutRecordsGetsTheDefaultOutfitWhichCountsAsNew)
{
    AttachmentsHandler& person = NewPerson();
    EXPECT_FALSE(person.LoadAvatar("Avatar_3").isCustom);
    EXPECT_THAT(Worn(person), IsSupersetOf({"Body_Adult_Peach", "Tee", "Shorts", "Lashes_Fine"}));
    // A second load must still report the outfit as not custom, so merely having been given the
    // defaults does not count as a change.
    EXPECT_FALSE(NewPerson().LoadAvatar("Avatar_3").isCustom);
    std::vector<DressUpItemData> records = person.GetItems();
    // Moving one slider is enough to make the outfit custom.
    records.back().SetSliderValue(0.5f, 0, "White");
    DataManager::SaveData(records.back().itemID, records.back(), "Avatar_3");
    EXPECT_TRUE(NewPerson().LoadAvatar("Avatar_3").isCustom);

    // A single saved cap does not replace the default outfit: the tee is still put on with it.
    AvatarStylingDataManager::SaveAddedDressUpItem("Avatar_4", *Item("Cap"));
    AttachmentsHandler& dressed = NewPerson();
    dressed.LoadAvatar("Avatar_4");
    EXPECT_THAT(Worn(dressed), IsSupersetOf({"Tee", "Cap"}));
}

TEST_F(OutfitRecordsTest, WhatABrushPaintsOnAToddlerStays)
{
    const Ids painted{"Eyeshadow_Round", "Paint_Stars"};
    for (const std::string& id : painted)
        AvatarStylingDataManager::SaveAddedDressUpItem("Avatar_Mia", *Item(id));
    Start();
    EXPECT_THAT(Worn(Person("Avatar_Mia")), IsSupersetOf(painted));
}

TEST_F(OutfitRecordsTest, BadRecordsStayOnDiskAndTheRestIsWorn)
{
    for (const char* item : {"Cap", "Scarf", "Pearls"})
        GlamUp("Avatar_Tom", item);
    // This record claims the Top category, yet Tom's own Tee_Rocket must stay on, so a record that
    // cannot be worn may not push out another piece.
    DataManager::SaveData("Gone", DressUpItemData{"Gone", Category::Top, {}}, "Avatar_Tom", "GlamChanges");
    // The palette name is the bad part here. The boots are still worn, in their usual Tan.
    DataManager::SaveData("Boot", DressUpItemData{"Boot", Category::Shoes, {{"NoColor", 0, 0}}}, "Avatar_Tom",
                          "GlamChanges");
    // Quitting first puts the records on disk, where they can then be cut short: one to nothing,
    // the other to its first 40 bytes.
    Quit();
    std::filesystem::resize_file(Glam("DressUpItemData/Cap.data"), 0);
    std::filesystem::resize_file(Glam("DressUpItemData/Scarf.data"), 40);
    Start();
    const Ids worn = Worn(Person("Avatar_Tom"));
    EXPECT_THAT(worn, IsSupersetOf({"Pearls", "Tee_Rocket", "Jeans", "Boot"}));
    EXPECT_THAT(worn, Not(Contains("Scarf")));
    EXPECT_EQ(Tint(Person("Avatar_Tom"), "shoe_left"), MainColor("Tan"));
    // Another restart shows that neither loading nor quitting deletes the records that could not
    // be used.
    Start();
    EXPECT_THAT(GlamFiles("Avatar_Tom"),
                ElementsAre("Boot.data", "Cap.data", "Gone.data", "Pearls.data", "Scarf.data"));
}

TEST_F(OutfitRecordsTest, AHiddenItemIsFoundOnce)
{
    Ids announced;
    AvatarStylingDataManager::OnItemFound().Add(
        this, [&](ItemBaseSO& item, const std::string&) { announced.push_back(item.GetItemID()); });
    // The cap is not a hidden item and is not announced. Ana's pirate hat is the second find of
    // the same item, so it stays silent too, and the saved list holds it once.
    GlamUp("Avatar_Tom", "PirateHat");
    GlamUp("Avatar_Tom", "Cap");
    GlamUp("Avatar_Ana", "PirateHat");
    EXPECT_THAT(announced, ElementsAre("PirateHat"));
    Start();
    EXPECT_THAT(UnlockedItemsData::LoadUnlockedItems().unlockedItems, ElementsAre("PirateHat"));
}
