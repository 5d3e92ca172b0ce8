/*
 * Checks two item tools on the running game: a text field that drops items by typed id, and labels
 * that show the ids on items. Both are switched on from the cheat tab before use and are expected
 * to go on working after a change of scene.
 */
#include "game/devtools/items/ItemIDOverlay.h"
#include "game/devtools/items/SpawnItemByIDManager.h"
#include "game/people/clothes/StylingItemController.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "tests/support/Cheats.h"

#include <algorithm>

using namespace VidorudIvode;
using namespace testing;

namespace {

class ItemToolsTest : public Cheats {
protected:
    void Begin()
    {
        StartWithTab(kEmptyRoom);
        Press("Items/Spawn by id");
    }
    /// The items that the text has brought.
    std::vector<ItemDraggable*> Submit(const std::string& text)
    {
        // The snapshot is taken before the text is submitted, so what remains after removing it is
        // what the text has brought.
        const auto before = Items("");
        engine::FindAll<SpawnItemByIDManager>().at(0)->OnSubmit(text);
        Wait(1);
        auto added = Items("");
        std::erase_if(added, [&](ItemDraggable* item) { return std::ranges::count(before, item) > 0; });
        return added;
    }
    static std::string NameOf(ItemDraggable& item)
    {
        // A garment is named by the id in its catalogue entry, anything else by its prefab.
        const auto* garment = item.GetInChildren<StylingItemController>();
        return garment ? garment->GetItemBaseSO()->GetItemID() : item.GetSavableItem()->PrefabName();
    }
    static engine::Text* LabelOf(const ItemDraggable& item)
    {
        const engine::Object* label = item.GetObject().FindChild("IDOverlayCanvas");
        return label ? label->Get<engine::Text>() : nullptr;
    }
};

} // namespace

TEST_F(ItemToolsTest, TypedIdsDropItemsInFrontOfTheCameraButNotOnTheMap)
{
    Begin();
    // Ids may be partial, differ in case and stand among other words. Empty entries between
    // separators are skipped, one text can match several garments, and a text without a match
    // brings nothing.
    const std::pair<const char*, std::vector<std::string>> cases[] = {
        {"I_201_0,the I_103_0 please", {"I_201_0_Ball", "I_103_0_Cupcake"}},
        {",i_201_0_ball\r\n\n, ", {"I_201_0_Ball"}},
        {"hat_beanie", {"Beanie", "Beanie_Zigzag", "Beanie_Snow"}},
        {"Hair_Main,nothing like it", {}},
    };
    for (const auto& [text, expected] : cases) {
        std::vector<std::string> names;
        for (ItemDraggable* item : Submit(text)) {
            names.push_back(NameOf(*item));
            EXPECT_TRUE(engine::Camera::Main()->View().Contains(Place(*item))) << names.back();
        }
        EXPECT_THAT(names, UnorderedElementsAreArray(expected)) << text;
    }

    GoTo("MainMap");
    Submit("I_201_0");
    EXPECT_THAT(engine::FindAll<ItemDraggable>(), IsEmpty());
}

TEST_F(ItemToolsTest, LabelsFollowNewItemsAndScenesUntilTheyAreSwitchedOff)
{
    Begin();
    Press("Items/Show ids");
    const auto items = Submit("I_201_0,Hat_Beanie_Zigzag");
    // Guards the indexing below, which relies on the items coming in the order of the typed ids.
    ASSERT_THAT(items, SizeIs(2));
    EXPECT_EQ(LabelOf(*items[0])->GetText(), "I_201_0_Ball");
    EXPECT_EQ(LabelOf(*items[1])->GetText(), "Beanie_Zigzag");
    // Mirrors the item. The label's own right side must still point right in the world, or its
    // text would read backwards.
    items[0]->GetTransform().SetLocalScale({-1, 1, 1});
    Frames(1);
    EXPECT_GT(LabelOf(*items[0])->GetTransform().ToWorld({1, 0, 0}).x, Place(*items[0]).x);

    GoTo("VerurEvezMain");
    const ItemDraggable& cupcake = Spawn("I_103_0_Cupcake", {0, -9});
    EXPECT_TRUE(LabelOf(cupcake));
    Press("Items/Show ids");
    // The item is still there; its label object has been removed.
    EXPECT_FALSE(LabelOf(cupcake));
    EXPECT_THAT(engine::FindAll<ItemIDOverlay>(true), IsEmpty());
}
