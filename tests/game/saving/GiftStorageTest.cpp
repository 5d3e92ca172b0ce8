/*
 * Puts an item that was already persistent and one that was not into a persistent storage, takes
 * both out, and checks that just the first is still persistent.
 */
#include "game/items/looks/OrderController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableItem.h"
#include "tests/support/Stage.h"

using namespace VidorudIvode;

class GiftStorageTest : public Stage {};

TEST_F(GiftStorageTest, AnItemTakenOutIsAGiftOnlyIfItWasOneBefore)
{
    ItemsContainer& shelf = *Make(R"({"name": "Storage", "components": {
        "ItemBase": {}, "ItemsContainer": {"itemsParent": "."}, "PersistentStorage": {}}})")
                                 .Get<ItemsContainer>();
    const auto add = [](const char* name) -> ItemDraggable& {
        ItemDraggable& thing = Thing(name, {2, 0});
        auto& savable = thing.GetObject().Add<SavableItem>();
        // The component is added after Thing has made the item, so the reference to it is set by
        // hand.
        Field<engine::Ref<SavableItem>>(thing, "savableItem") = savable;
        return thing;
    };
    ItemDraggable &gift = add("Gift"), &cup = add("Cup");
    // This earlier entry is what must survive the stay on the shelf.
    PersistentItemsData::SaveToList(gift);
    for (ItemDraggable* thing : {&gift, &cup}) {
        shelf.AddItem(*thing);
        EXPECT_TRUE(PersistentItemsData::IsItemPersistent(thing->InstanceID()));
        // Takes the item off the shelf again, which must undo the entry of the cup but not that of
        // the gift.
        thing->GetOrderController()->ResetOrder(*thing);
    }
    EXPECT_TRUE(PersistentItemsData::IsItemPersistent(gift.InstanceID()));
    EXPECT_FALSE(PersistentItemsData::IsItemPersistent(cup.InstanceID()));
}
