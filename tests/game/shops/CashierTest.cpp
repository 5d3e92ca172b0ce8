/*
 * Runs the checkout and the boutique counter with a real cashier, who scans, throws or packs
 * whatever waits in front of her. Each test opens a shop, puts goods down and lets time pass, then
 * looks at which of the counter's containers the goods ended up in. Sending the cashier away first
 * lets goods gather before work starts, and calling her back gives the test a known moment within
 * the scan.
 */
#include "engine/skeleton/Skeleton.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/placement/containers/Contents.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementStackable.h"
#include "game/shops/checkout/ConveyerManager.h"
#include "tests/support/LetGo.h"
#include "tests/support/Playroom.h"

#include <algorithm>
#include <utility>

using namespace engine;
using namespace VidorudIvode;

namespace {

// The counter and the cashier are set by OpenShop(), so a test has to call it before it uses At(),
// Container() or Animations(). Opening another shop within the same test replaces both.
class CashierTest : public Playroom {
protected:
    void OpenShop(const std::string& scene, const std::string& counterName)
    {
        Start(scene);
        Frames(2);
        counter = Find(counterName);
        // The cashier is taken to be the first item in the container behind the counter. The
        // frames stepped above come before this lookup, and an empty container would break it.
        cashier = FirstItemIn(Container("Behind"))->As<ItemDraggable>();
    }

    ItemsContainer& Container(const std::string& part) const
    {
        return *counter->FindChild(part + "/Items")->Get<ItemsContainer>();
    }

    // Positions in these tests are relative to the counter, so the same numbers work wherever a
    // scene places it.
    Vec2 At(Vec2 local) const { return counter->GetTransform().ToWorld(local).XY(); }
    AnimationController& Animations() const { return *cashier->Get<SavableAvatar>()->GetAnimationController(); }
    void SendCashierAway() { Drop(*cashier, At({0, -2})); }

    /// Drops a garment where goods wait to be scanned.
    ItemDraggable& OfferGarment(const std::string& id, float x = 5)
    {
        // The garment is made from its wardrobe data instead of a prefab name, then dropped where
        // it already is, so that the counter receives it as a player's drop.
        const auto* data = Assets::Find<ItemBaseSO>("Wardrobe/Items/" + id);
        ItemDraggable& garment = *SavableItemLoader::SpawnItemDraggable({At({x, 4}), 0}, *data);
        Drop(garment, At({x, 4}));
        return garment;
    }

    void CallCashier()
    {
        LetGoAt(*cashier, At({0, 3}));
        // Returns as soon as the item clip starts, so that callers can count time from there. If
        // no clip starts, it gives up after 90 frames without failing, and the caller's own checks
        // have to notice.
        for (int frame = 0; frame < 90 && !Animations().IsAnimationActive(TrackName::Item); ++frame)
            Frames(1);
    }

    Ref<Object> counter;
    Ref<ItemDraggable> cashier;
};

TEST_F(CashierTest, ScansFasterAndThrowsFurtherTheMoreIsWaiting)
{
    struct Case {
        int waiting;
        float timeScale;
        float throwPower;
    };
    // The clip speed is 1 for one item and 1.9 for both four and six, while the throw still grows
    // from 2 to 2.5. The six-item case thus shows that the speed has stopped rising and the throw
    // has not.
    for (const Case& c : {Case{1, 1, 0.5f}, Case{4, 1.9f, 2}, Case{6, 1.9f, 2.5f}}) {
        SCOPED_TRACE(c.waiting);
        at = std::to_string(c.waiting);
        OpenShop("ZudUveRavazoMain", "Checkout");
        // With the cashier gone, the apples pile up unscanned. Otherwise she would start on the
        // first one and the number waiting would no longer be the one in the case.
        SendCashierAway();
        for (int i = 0; i < c.waiting; ++i)
            Spawn("I_130_0_Apple", At({8.4f, i % 2 == 0 ? 4.2f : 5}));
        Wait(2);
        ASSERT_EQ(Container("Incoming").GetItemsCount(), c.waiting);

        CallCashier();
        // The clip has to be read straight after CallCashier(), while it is still the current one
        // on the item track.
        const auto clip =
            Animations().GetSkeleton().GetTracks().Current(TrackNameIndexExtensions::Index(TrackName::Item));
        ASSERT_TRUE(clip);
        EXPECT_FLOAT_EQ(clip->timeScale, c.timeScale);
        EXPECT_FLOAT_EQ(ConveyerManager::Instance()->ThrowPower(), c.throwPower);

        Wait(12);
        EXPECT_EQ(Container("Outgoing").GetItemsCount(), c.waiting);
        EXPECT_FALSE(ConveyerManager::Instance()->IsConveyerActive());
    }
}

TEST_F(CashierTest, ScansPetsButNotTheChildOnTheArm)
{
    OpenShop("ZudUveRavazoMain", "Checkout");
    SendCashierAway();
    ItemDraggable& child = Spawn("Avatar_Toddler", At({0, -4}));
    // The toddler is put into the cashier's right hand directly. Starting work must leave the
    // child there, although scanning also uses the cashier's hands.
    Animations().Hands().AddItemToHand(child, AnimatedBodyPart::RightArm);
    CallCashier();
    EXPECT_TRUE(Animations().Hands().RightHandContainer().ContainsItem(child));

    ItemDraggable& dog = Spawn("I_401_0_Dog", At({5, 4.5f}));
    Wait(4);
    EXPECT_TRUE(Container("Outgoing").ContainsItem(dog));
    // A count of one shows that the dog went through and the child did not follow it.
    EXPECT_EQ(Container("Outgoing").GetItemsCount(), 1);
    EXPECT_FALSE(child.IsInsideContainer()) << "she stands beside the cashier meanwhile";
}

TEST_F(CashierTest, LosesNothingWhenTakenAwayOrSavedAtAnyStep)
{
    // The three delays interrupt the work at different points after the clip has begun, so the
    // apple may be on the belt, in a hand or already thrown.
    for (const double seconds : {0.1, 0.4, 0.8}) {
        SCOPED_TRACE(seconds);
        at = std::to_string(seconds);
        OpenShop("ZudUveRavazoMain", "Checkout");
        SendCashierAway();
        const Ref<ItemDraggable> apple = Spawn("I_130_0_Apple", At({3, 4.5f}));
        CallCashier();
        Wait(seconds);
        (*play)("pause");
        // The apple must be listed exactly once while the game is paused: zero would mean it was
        // lost, two that it was saved both in the hand and on the belt.
        EXPECT_EQ(std::ranges::count(Census(), apple->InstanceID()), 1);
        (*play)("resume");

        SendCashierAway();
        EXPECT_FALSE(apple->ClicksDisabled());
        EXPECT_TRUE(Animations().Hands().GetHeldItems().empty());
        // An apple that never left the belt must be scanned once the cashier is back. One that had
        // already left it may have landed elsewhere, so in that case the last check passes without
        // asking where it is.
        const bool wasStillOnTheBelt = Container("Incoming").ContainsItem(*apple);
        CallCashier();
        Wait(2);
        EXPECT_TRUE(!wasStillOnTheBelt || Container("Outgoing").ContainsItem(*apple));
    }
}

TEST_F(CashierTest, IsPaidOverAFullBelt)
{
    OpenShop("ZudUveRavazoMain", "Checkout");
    // Eight teddies in two alternating rows fill the outgoing side. Payment is then dropped at the
    // till, where the card, the coin and the banknote must still reach their own containers.
    for (int i = 0; i < 8; ++i)
        Spawn("I_200_0_Teddy", At({-2.5f, i % 2 == 0 ? 4.2f : 5}));
    Wait(4);
    ASSERT_EQ(Container("Outgoing").GetItemsCount(), 8);
    const ItemDraggable& card = Spawn("I_2311_0_BankCard", At({-3.6f, 7}));
    EXPECT_TRUE(Container("Till/CardSlot").ContainsItem(card));
    const ItemDraggable &coin = Spawn("I_319_0_Coin", At({-8.5f, 5.5f})),
                        &banknote = Spawn("I_4600_0_Banknote", At({-8.5f, 5.5f}));
    EXPECT_TRUE(Container("Till/MoneyTray").ContainsItem(coin));
    EXPECT_TRUE(Container("BanknoteSlot").ContainsItem(banknote));
}

TEST_F(CashierTest, GoesOnWithTheNextItemAfterAnInterruptedClip)
{
    OpenShop("ZinnabelFirstFloor", "BoutiqueCounter");
    SendCashierAway();
    const ItemDraggable& shirt = OfferGarment("Shirt");
    CallCashier();
    // Stopping the track cuts the scan short from outside. The shirt must become clickable again,
    // and the work must not hang waiting for a clip that will not finish.
    Animations().StopAnimation(TrackName::Item, false);
    Frames(2);
    EXPECT_FALSE(shirt.ClicksDisabled());

    OfferGarment("Scarf", 7);
    Wait(3);
    // Two items in the first bag mean that the shirt was packed despite the interruption and that
    // the scarf joined it instead of getting a bag of its own.
    EXPECT_EQ(Items("BoutiqueBag").at(0)->GetContainers().at(0)->GetItemsCount(), 2);
}

TEST_F(CashierTest, StacksTwoShoeBoxesAndPutsTheThirdBesideThem)
{
    OpenShop("ZinnabelFirstFloor", "BoutiqueCounter");
    for (const char* shoes : {"Shoe", "Boot", "Sandal"})
        OfferGarment(shoes);
    Wait(4);

    const std::vector<ItemDraggable*> boxes = Items("ShoeBox");
    ASSERT_EQ(boxes.size(), 3u);
    // The first two boxes form a stack. The third has to be found in the packing container itself,
    // and each box holds a single item.
    EXPECT_EQ(boxes[0]->GetActionOfType<PlacementStackable>()->GetTopStackItem(), boxes[1]);
    EXPECT_TRUE(Container("Packed").ContainsItem(*boxes[2]));
    for (const ItemDraggable* box : boxes)
        EXPECT_EQ(box->GetContainers().at(0)->GetItemsCount(), 1);
}

TEST_F(CashierTest, BoxesWearableShoesAndBagsOtherGarments)
{
    OpenShop("ZinnabelFirstFloor", "BoutiqueCounter");
    // Both garments go through the same counter without reopening the shop, so the shoe box from
    // the first round is still there when the jeans are bagged.
    for (const auto& [garment, packaging] : {std::pair{"Sandal", "ShoeBox"}, std::pair{"Jeans", "BoutiqueBag"}}) {
        SCOPED_TRACE(garment);
        ItemDraggable& item = OfferGarment(garment);
        Wait(2);
        ASSERT_EQ(Items(packaging).size(), 1u);
        EXPECT_TRUE(Items(packaging)[0]->GetContainers().at(0)->ContainsItem(item));
    }
}

TEST_F(CashierTest, BagsClothesButNeitherABagNorMoney)
{
    OpenShop("ZinnabelFirstFloor", "BoutiqueCounter");
    const ItemDraggable& shirt = OfferGarment("Shirt");
    Wait(1);
    const ItemDraggable& bag = Spawn("I_4606_0_BoutiqueBag", At({5, 4}));
    Wait(2);
    // The shirt's bag was made first and therefore comes first in the list. The bag added by hand
    // has to be passed on as it is, neither packed into the other bag nor wrapped in a new one.
    EXPECT_EQ(shirt.GetParentContainer()->SelfItem(), Items("BoutiqueBag").at(0));
    EXPECT_TRUE(Container("Packed").ContainsItem(bag));

    const ItemDraggable& card = Spawn("I_2311_0_BankCard", At({5, 4}));
    Wait(2);
    EXPECT_TRUE(Container("MoneyTray").ContainsItem(card));
}

} // namespace
