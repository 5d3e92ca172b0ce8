/*
 * Checks which item a long press picks when one item sits in or on another. Items are dropped into
 * holders, a finger is held down at a chosen point, and the name of whatever is then being dragged
 * tells who won the touch. The tests cover the front of a holder, contents that stick out, an
 * empty basket on a trolley and a seated person.
 */
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/Playroom.h"
#include "tests/support/Taps.h"

using namespace VidorudIvode;

namespace {

class HolderTouchTest : public Playroom {
protected:
    ItemDraggable& PutInto(ItemDraggable& holder, const std::string& prefabName, const char* receiver = "Inside")
    {
        ItemDraggable& item = Spawn(prefabName, {0, -9});
        // Aims at the middle of the receiver's collider; the check below makes sure the holder
        // really took the item, since the later presses depend on it.
        Drop(item, holder.GetObject().FindChild(receiver)->Get<engine::Collider>()->Bounds().Center());
        EXPECT_EQ(item.GetParentContainer()->SelfItem(), &holder) << prefabName;
        return item;
    }
    /// The item that a long press there lifts. It is put back.
    std::string Lifted(Vec2 at)
    {
        engine::Touches::Down(0, engine::Camera::Main()->WorldToScreen(at));
        // The press has to last this long before an item is lifted. If none is, the returned name
        // stays empty.
        Wait(LiftSeconds());
        std::string name;
        for (const ItemDraggable* item : Items(""))
            if (item->IsDragging())
                name = item->GetSavableItem()->PrefabName();
        // Letting go at the same point and waiting a second puts the item back before the next
        // press.
        Release(at);
        Wait(1);
        return name;
    }
};

} // namespace

TEST_F(HolderTouchTest, TheFrontBelongsToTheHolderAndWhatLooksOutToTheContents)
{
    for (const auto& [holderName, name] : {std::pair{"I_308_0_Basket", "I_130_0_Apple"},
                                           {"I_309_0_Bucket", "I_400_0_Cat"},
                                           {"I_4601_0_PaperBag", "I_130_0_Apple"}}) {
        StartAt(kEmptyRoom, -8);
        ItemDraggable& holder = Spawn(holderName, {-10, -8});
        const ItemDraggable& item = PutInto(holder, name);
        const engine::Rect front = holder.GetObject().FindChild("Inside/Area")->Get<engine::Collider>()->Bounds();
        const float top = item.GetBoundsCollider()->Get<engine::Collider>()->Bounds().max.y;
        // This point lies halfway between the upper edge of the holder's front and the top of the
        // contents, where just the contents are seen. The centre of the front must lift the holder
        // instead.
        EXPECT_EQ(Lifted({Middle(item).x, (front.max.y + top) / 2}), name);
        EXPECT_EQ(Lifted(front.Center()), holderName);
    }
}

TEST_F(HolderTouchTest, AnEmptyBasketIsTakenFromATrolley)
{
    StartAt(kEmptyRoom, -8);
    ItemDraggable& trolley = Spawn("I_2053_0_Trolley", {-10, -8});
    const ItemDraggable& basket = PutInto(trolley, "I_308_0_Basket", "Top");
    // The basket stands in a holder too, but a press on its middle must lift the basket and not
    // the trolley.
    EXPECT_EQ(Lifted(Middle(basket)), "I_308_0_Basket");
}

TEST_F(HolderTouchTest, WhoSitsIsTakenByTheFeetToo)
{
    StartAt(kEmptyRoom, 0);
    Furnish("Stool", {-2, -7.4f});
    ItemDraggable& person = Spawn("Avatar", {-8, -9});
    Carry(person, {-2, -1.4f});
    ASSERT_EQ(HolderOf(person), "Stool (copy)");
    const Vec2 shoe = Place(person) + Vec2{-1, -0.35f};
    // The press 0.7 beside the shoe comes first because it should lift nobody, which leaves the
    // person seated for the press on the shoe itself.
    for (const auto& [aside, isTaken] : {std::pair{0.7f, false}, {0.0f, true}}) {
        const Vec2 at = shoe - Vec2{aside, 0};
        engine::Touches::Down(0, engine::Camera::Main()->WorldToScreen(at));
        Wait(LiftSeconds());
        EXPECT_EQ(person.IsDragging(), isTaken) << aside;
        Release(at);
        Wait(1);
    }
}
