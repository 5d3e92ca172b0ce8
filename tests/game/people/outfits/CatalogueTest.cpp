/*
 * Checks the shipped outfit data as a whole instead of a few sample items. The tests walk the
 * catalogue or the saved outfits, dress a person with the pieces and then look at what the
 * skeleton holds: sprites found, slots filled, tints equal to a baked skin. Two of them keep an
 * ErrorLog open while they dress people, so a logged complaint fails the test even when the
 * picture looks right.
 */
#include "engine/render/Sprite.h"
#include "game/people/outfits/catalogue/CategoriesSO.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/people/outfits/records/DressUpDataBinarySerializer.h"
#include "tests/support/Dressing.h"
#include "tests/support/ErrorLog.h"

#include <filesystem>
#include <map>
#include <set>

using namespace VidorudIvode;

class CatalogueTest : public Dressing {
protected:
    static std::vector<ItemBaseSO*> AllItems()
    {
        std::vector<ItemBaseSO*> items;
        for (const auto& category : AvatarStylingDataManager::CategoriesData()->Categories())
            for (const auto& item : category->DressupItems())
                items.push_back(item.Get());
        return items;
    }
};

TEST_F(CatalogueTest, EveryItemShowsOnEveryAgeThatMayWearIt)
{
    const ErrorLog errors;
    using enum AvatarAgeCategory;
    for (const AvatarAgeCategory age : {Adult, Toddler, Baby}) {
        // Toddler and Baby share the Avatar_Toddler figure, so only SetAge tells them apart.
        AttachmentsHandler& person = NewPerson({}, age == Adult ? "Avatar" : "Avatar_Toddler");
        person.SetAge(age);
        const AttachmentsHandler::Batch batch(person);
        for (ItemBaseSO* item : AllItems()) {
            if (!DressUpCategoriesSettings::IsAvatarCanUseItem(age, item))
                continue;
            for (const AttachmentData& picture : item->Data().AttachmentsData)
                EXPECT_TRUE(item->GetSprite(picture)) << item->GetPath(picture);
            // One person is reused for the whole catalogue. Without this reset a piece from the
            // previous round could conflict with the new item or fill its slots.
            person.ResetAvatar(false);
            PutOn(person, {"Eyes_Round"});
            person.SetItem(item, {.trySetMissingItem = false, .tryRemoveSelectedItem = false});
            // A Hair_Full item is worn as Hair_Main, so its skin data is sought there.
            const SkinData* worn = person.GetSkinData(item->GetCategory() == Category::Hair_Full ? Category::Hair_Main
                                                                                                 : item->GetCategory());
            EXPECT_TRUE(worn && !worn->Placed().empty()) << item->GetItemID();
        }
    }
    EXPECT_EQ(errors.Text(), "");
}

/// Else the order of dressing would change the look.
TEST_F(CatalogueTest, ItemsThatCanBeWornTogetherShareNoSlot)
{
    const engine::SkeletonData& figure = *Person("Avatar_Tom").GetSkeleton().Data();
    // Maps a slot index to the categories that draw in it. If a Top and a Dresses item both have
    // an entry for slot 5, users[5] holds both and the pair must be declared conflicting. Overlaps
    // with Hair_Full and Gloves are not checked.
    std::map<int, std::set<Category>> users;
    for (const ItemBaseSO* item : AllItems())
        if (item->GetCategory() != Category::Hair_Full && item->GetCategory() != Category::Gloves)
            for (const engine::Skin::Entry& entry : figure.FindSkin(item->Data().SkinName)->Entries())
                users[entry.slot].insert(item->GetCategory());
    // Each pair comes up in both orders, so IsConflicting must be symmetric.
    for (const auto& [slot, categories] : users)
        for (const Category a : categories)
            for (const Category b : categories)
                EXPECT_TRUE(a == b || CategoriesSettingsManager::IsConflicting(a, b))
                    << figure.Slots()[static_cast<size_t>(slot)].name << ": " << engine::NameOf(a) << ", "
                    << engine::NameOf(b);
}

TEST_F(CatalogueTest, EveryShippedOutfitIsWornWholeAndLooksLikeItsBakedSkin)
{
    const ErrorLog errors;
    const auto* townsfolk = engine::Assets::Find<engine::SkeletonData>("People/Townsfolk");
    const Ids files = engine::Assets::List("CustomData/Avatars");
    EXPECT_GE(files.size(), 30u);
    for (const std::filesystem::path file : files) {
        // The folder name is the person's id, which also names the baked skin in Townsfolk.
        const std::string id = file.parent_path().filename();
        const std::vector<DressUpItemData> records = DressUpDataBinarySerializer::LoadDataAll(id);
        // The first record picks the figure for the whole outfit, so the list must not be empty.
        AttachmentsHandler& person =
            NewPerson({}, Item(records.front().itemID)->IsToddlerItem() ? "Avatar_Toddler" : "Avatar");
        person.LoadAvatar(id);
        for (const DressUpItemData& record : records)
            EXPECT_TRUE(person.IsItemSelected(record.itemID)) << id << " " << record.itemID;
        int index = 0;
        for (const engine::Slot& slot : townsfolk->Slots()) {
            // The index must advance for empty slots too. A slot without a baked sprite expects
            // kClear, which catches pieces that the baked skin does not show.
            const auto baked = townsfolk->FindSkin(id)->Find(index++, slot.shows);
            EXPECT_EQ(Tint(person, slot.name), baked && baked->sprite ? baked->color : engine::kClear)
                << id << " " << slot.name;
        }
    }
    EXPECT_EQ(errors.Text(), "");
}
