/*
 * Puts people, toys and carts where somebody or something already is and checks who stays, who
 * moves aside and who ends on the floor. Person and Spawn let a thing go at a point, so creating
 * one is itself the event under test, and the order in which they are created decides who was
 * there first. HolderOf names what holds an item, with an empty name for the floor, and Apart
 * measures how far two ended from each other. Most loops clear away their people and furniture, as
 * the next round uses the same spot.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/render/Renderer.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/items/looks/OrderController.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/body/AvatarHeightSavableComponent.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/placement/AtRest.h"
#include "game/placement/Picture.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/floor/AreaBoundsManager.h"
#include "tests/support/Playroom.h"

#include <gmock/gmock.h>

#include <cmath>

using namespace VidorudIvode;

namespace {

class MakingRoomTest : public Playroom {
protected:
    // Furniture stands around x -8, where the room is opened.
    MakingRoomTest() { StartAt(kEmptyRoom, -8); }

    // The drop after the copy lets seats, counters and beds at that point take the person as they
    // would after a drag. Among several people in one declaration, those written first arrive
    // first.
    ItemDraggable& Person(Vec2 at, const char* who = "Avatar")
    {
        auto& person = *engine::Copy(engine::Assets::Find<engine::Template>(who)->Root(), at).Get<ItemDraggable>();
        Drop(person, at);
        return person;
    }
    // The part must exist, as the result of the search is used unchecked.
    static Vec2 PartOf(const engine::Object& object, const char* part)
    {
        return object.FindChild(part)->GetTransform().Position().XY();
    }
    static Vec2 PartOf(const ItemBase& item, const char* part) { return PartOf(item.GetObject(), part); }
    // Measures sideways only, so a difference in height between seat and floor does not count.
    static float Apart(const ItemBase& one, const ItemBase& other) { return std::abs(Place(one).x - Place(other).x); }

    void LayDown(const ItemDraggable& person)
    {
        person.Get<AnimationController>()->PlayAnimation(*engine::Assets::Find<AnimationData>(kLying));
        Wait(1);
    }
    /// A parent with a child on the arm.
    std::pair<ItemDraggable*, ItemDraggable*> Family(Vec2 at)
    {
        // The child starts 4 units aside so that it is not dropped on the parent, and is then put
        // on the right arm directly, without a drag.
        ItemDraggable &parent = Person(at), &child = Person(at + Vec2{4, 0}, "Avatar_Toddler");
        parent.Get<SavableAvatar>()->ItemController()->AddItemToHand(child, AnimatedBodyPart::RightArm);
        Wait(1);
        return {&parent, &child};
    }
    /// The share of the face that lies within the box.
    static float FaceIn(const engine::Rect& box, const ItemBase& person)
    {
        // The face is given relative to the person's position, hence the shift before the
        // comparison.
        const engine::Rect face = AtRest::FaceOf(person);
        return Picture{box, 0}.Overlap({{face.min + Place(person), face.max + Place(person)}, 1});
    }

    static constexpr const char* kLying = "Scriptable Objects/Animations/PoseLaying";
};

} // namespace

TEST_F(MakingRoomTest, TheFirstOnASeatEndsBesideTheSecond)
{
    for (const char* name : {"Beanbag", "ManorArmchair", "BistroChair", "ParkTent", "Trapeze"}) {
        engine::Object& seat = Furnish(name, {-8, -7});
        const Vec2 place = seat.FindChild("Seat")->GetTransform().Position().XY();
        // Both are let go on the one seat. The second keeps it, and the first must end on the
        // floor, clear of the seat but still near.
        ItemDraggable &first = Person(place), &second = Person(place);
        EXPECT_EQ(HolderOf(second), seat.Name()) << name;
        EXPECT_EQ(HolderOf(first), "") << name;
        EXPECT_GT(Apart(first, second), 2) << name;
        EXPECT_LT(Apart(first, second), 6) << name;
        first.DestroyItem(false, false);
        second.DestroyItem(false, false);
        engine::DestroyNow(seat);
    }
}

TEST_F(MakingRoomTest, AToyLeavesASeatOrBedOnlyForAPerson)
{
    for (const auto& [name, spot, toy, leaves] : {std::tuple{"BistroChair", "Seat", "I_200_0_Teddy", true},
                                                  {"decor_2617_0_Cot", "Seat", "I_200_0_Teddy", true},
                                                  {"HospitalBed", "Seat", "I_200_0_Teddy", true},
                                                  {"DogSwing", "Basket/Inside", "I_401_0_Dog", false}}) {
        engine::Object& furniture = Furnish(name, {-8, -6});
        const Vec2 place = furniture.FindChild(spot)->GetTransform().Position().XY();
        ItemDraggable &first = Spawn(toy, place), &brought = Spawn("I_12_0_Cup", {4, -9});
        // Compares containers and not the names of their holders, because a toy may move to
        // another spot on the same bed and would still have the same holder.
        const ItemsContainer* seat = first.GetParentContainer();
        ASSERT_EQ(HolderOf(first), furniture.Name());
        // A cup let go on the toy must not drive it away; only the person that follows may. The
        // dog in its basket stays even then.
        Carry(brought, Middle(first));
        EXPECT_EQ(first.GetParentContainer(), seat) << name;
        ItemDraggable& person = Person(place, "Avatar_Toddler");
        EXPECT_EQ(first.GetParentContainer() != seat, leaves) << name;
        for (ItemDraggable* item : {&first, &brought, &person})
            item->DestroyItem(false, false);
        engine::DestroyNow(furniture);
    }
}

TEST_F(MakingRoomTest, AFullHandPutsTheFirstThingDownBesideThePerson)
{
    struct Case {
        const char *name, *side;
    };
    for (const auto& [name, side] : {Case{"I_230_0_Drum", "RightHand"}, Case{"I_217_0_MagicWand", "RightHand"},
                                     Case{"I_12_0_Cup", "RightHand"}, Case{"I_382_0_Thermometer", "LeftHand"}}) {
        ItemDraggable& person = Person({-12, -8});
        engine::Object& hand = *person.GetObject().FindChild(side);
        ItemDraggable &first = Spawn(name, {-4, -8}), &second = Spawn("I_2025_0_CrayonBox", {-2, -8});
        auto& place = *hand.FindChild("Items")->Get<PlacementBase>();
        for (ItemDraggable* thing : {&first, &second}) {
            // Aims at the container of one particular hand, which a drag onto the person could not
            // guarantee.
            thing->StartInteractionFromOutside(place);
            Wait(1);
        }
        EXPECT_EQ(HolderOf(second), person.Name()) << name;
        // Having only the crayon box in the hand shows that the first thing was put out and not
        // merely covered.
        EXPECT_EQ(second.GetParentContainer()->GetItemsCount(), 1) << name;
        if (HolderOf(first).empty()) { // else the other hand has taken it
            EXPECT_GT(Apart(first, person), 1.5f) << name;
            EXPECT_LT(Apart(first, person), 5) << name;
        }
        for (ItemDraggable* thing : {&first, &second, &person})
            thing->DestroyItem(false, false);
    }
}

TEST_F(MakingRoomTest, PeopleLetGoOnTheMiddleOfASofaSitDownSideBySide)
{
    for (const char* name : {"Sofa", "VelvetSofa", "StaffSofa", "Bench", "ManorStoneBench", "SchoolCloakBench"}) {
        engine::Object& sofa = Furnish(name, {-8, -6});
        // The middle of the furniture lies between seats, so neither person is let go exactly on
        // one. The second must not push out the first while there is room for both.
        const Vec2 middle{-8, sofa.FindChild("SeatLeft")->GetTransform().Position().y};
        ItemDraggable &first = Person(middle, "Avatar_Toddler"), &second = Person(middle);
        EXPECT_EQ(HolderOf(first), sofa.Name()) << name;
        EXPECT_EQ(HolderOf(second), sofa.Name()) << name;
        first.DestroyItem(false, false);
        second.DestroyItem(false, false);
        engine::DestroyNow(sofa);
    }
}

TEST_F(MakingRoomTest, WhoSitsOnATakenSeatMovesOverIfTheNextIsFree)
{
    for (const char* name : {"WaitingSeats", "VelvetSofa"}) {
        engine::Object& seats = Furnish(name, {-8, -6});
        const Vec2 place = seats.FindChild("SeatLeft")->GetTransform().Position().XY();
        // Both aim at the left seat. Unlike on a seat for one, the first finds the next place free
        // and stays on the furniture, more than 2 units along.
        ItemDraggable &first = Person(place), &second = Person(place);
        EXPECT_EQ(HolderOf(first), seats.Name()) << name;
        EXPECT_EQ(HolderOf(second), seats.Name()) << name;
        EXPECT_GT(Apart(first, second), 2) << name;
        first.DestroyItem(false, false);
        second.DestroyItem(false, false);
        engine::DestroyNow(seats);
    }
}

TEST_F(MakingRoomTest, WhoIsMovedToTheFootOfTheBedGetsUpAtOnce)
{
    const engine::Object& bed = Furnish("decor_2614_0_Bed", {-8, -6});
    const Vec2 pillow = bed.FindChild("Seat")->GetTransform().Position().XY();
    const ItemDraggable& first = Person(pillow);
    // Lets the first come to rest on the pillow, so that the pose read below belongs to the move.
    Wait(1.5);
    Person(pillow, "Avatar_Toddler");
    ASSERT_EQ(HolderOf(first), bed.Name());
    // Read without a further wait, since the change of pose has to come with the move itself.
    const auto pose = first.Get<AnimationController>()->GetTrackEntry(TrackName::PoseLower);
    ASSERT_TRUE(pose);
    EXPECT_THAT(pose->ClipName(), testing::HasSubstr("laying/bounce"));
}

TEST_F(MakingRoomTest, WhatLiesInABedMakesWayForAChildButIntoNobodysHand)
{
    const engine::Object& bed = Furnish("decor_2614_0_Bed", {-8, -6});
    ItemDraggable &sleeper = Person(bed.FindChild("Seat")->GetTransform().Position().XY()),
                  &teddy = Spawn("I_200_0_Teddy", {-14, -9});
    Wait(1);
    // The teddy is let go on the bed after the sleeper, so it lies there beside somebody with
    // hands free to take it.
    Drop(teddy, bed.FindChild("Top")->GetTransform().Position().XY());
    Wait(1);
    ASSERT_EQ(HolderOf(teddy), bed.Name());
    Person(bed.FindChild("Foot")->GetTransform().Position().XY(), "Avatar_Toddler");
    Wait(1);
    // An empty holder rules out both the bed and the sleeper's hand.
    EXPECT_EQ(HolderOf(teddy), "");
    EXPECT_EQ(HolderOf(sleeper), bed.Name());
}

TEST_F(MakingRoomTest, OnASurfaceForOneTheFirstStepsDownAndOnAWideOneTheyStandSideBySide)
{
    const struct {
        const char* name;
        const char* top;
        bool isForOne;
        float apart; // from the middle of a podium, past the next step
    } cases[] = {{"Podium", "First", true, 5},
                 {"Podium", "Third", true, 2},
                 {"FittingRoom", "Top", true, 2},
                 {"Runway", "Top", false, 2}};
    // The first is tried as an adult and as a toddler, the second is an adult in both cases. On a
    // surface for one the first must reach the floor, while on the runway both stay up and only
    // have to keep 2 units between them.
    for (const auto& [name, top, isForOne, apart] : cases) {
        engine::Object& surface = Furnish(name, {-8, -5.2f});
        const Vec2 place = surface.FindChild(top)->GetTransform().Position().XY();
        for (const char* who : {"Avatar", "Avatar_Toddler"}) {
            // From the top step in the middle of the podium, a distance of more than 5 is asked
            // for, since anything less could end on a neighbouring step.
            ItemDraggable &first = Person(place, who), &second = Person(place);
            EXPECT_EQ(HolderOf(first), isForOne ? "" : surface.Name()) << name << " " << who;
            EXPECT_EQ(HolderOf(second), surface.Name()) << name << " " << who;
            EXPECT_GT(Apart(first, second), apart) << name << " " << who;
            first.DestroyItem(false, false);
            second.DestroyItem(false, false);
        }
        engine::DestroyNow(surface);
    }
}

TEST_F(MakingRoomTest, ACartCarriesOnePersonAndTheFirstEndsBesideIt)
{
    for (const auto& [name, seat, who] : {std::tuple{"I_2053_0_Trolley", "Top", "Avatar_Toddler"},
                                          {"I_2066_0_ToyWagon", "Top", "Avatar_Toddler"},
                                          {"I_2067_0_Wheelbarrow", "Top", "Avatar_Toddler"},
                                          {"I_5612_0_Wheelchair", "Seat", "Avatar"}}) {
        ItemDraggable& cart = Spawn(name, {-8, -9});
        const Vec2 place = PartOf(cart, seat);
        // Two people of the same kind aim at the same place on the cart. The newcomer rides, and
        // the first must be more than 3 units away so that the cart does not cover them.
        ItemDraggable &first = Person(place, who), &second = Person(place, who);
        EXPECT_EQ(HolderOf(first), "") << name;
        EXPECT_EQ(HolderOf(second), cart.Name());
        EXPECT_GT(Apart(first, second), 3) << name;
        for (ItemDraggable* item : {&first, &second, &cart})
            item->DestroyItem(false, false);
    }
}

TEST_F(MakingRoomTest, APushedCartKeepsItsChildAndTakesOne)
{
    for (const char* name : {"I_2053_0_Trolley", "I_2053_1_Trolley"}) {
        ItemDraggable& cart = Spawn(name, {-8, -9});
        // Works out the place anew at each call, because the cart may have moved since the last
        // one.
        const auto at = [&](const char* part) { return PartOf(cart, part); };
        ItemDraggable &child = Person(at("Top"), "Avatar_Toddler"), &parent = Person(at("Handle"));
        // The link between cart and pusher may run either way: the cart holds the parent or the
        // parent holds the cart.
        ASSERT_TRUE(HolderOf(parent) == cart.Name() || HolderOf(cart) == parent.Name()) << name;
        EXPECT_EQ(HolderOf(child), cart.Name());
        // Takes the child off and puts it back while the parent is at the handle, so that getting
        // on is tried on a pushed cart too.
        Drop(child, {2, -9});
        ASSERT_EQ(HolderOf(child), "");
        Drop(child, at("Top"));
        EXPECT_EQ(HolderOf(child), cart.Name());
        for (ItemDraggable* item : {&child, &parent, &cart})
            item->DestroyItem(false, false);
    }
}

TEST_F(MakingRoomTest, ACartReachesTheEndOfTheRoomAsFarAsWhoeverPushesItStaysInside)
{
    const Vec2 sides = AreaBoundsManager::Instance()->AreaBounds();
    for (const char* name : {"I_2053_0_Trolley", "I_2066_0_ToyWagon", "I_5612_0_Wheelchair"}) {
        // Let go 3 units beyond the left end, so where the cart ends up shows how far the room
        // lets it go by itself.
        ItemDraggable &cart = Spawn(name, {sides.x - 3, -9}), &pusher = Person({-8, -9});
        const float alone = Place(cart).x;
        // Brings the cart back to the middle, where there is room for a pusher at the handle.
        Drop(cart, {-8, -9});
        Drop(pusher, PartOf(cart, "Handle"));
        ASSERT_EQ(HolderOf(pusher), cart.Name());
        Drop(cart, {sides.x - 3, -9});
        EXPECT_GE(Place(pusher).x, sides.x - 0.01f) << name;
        // With a pusher the cart stops more than 1 unit further inside than alone, because the
        // room has to hold the pusher as well.
        EXPECT_LT(alone, Place(cart).x - 1) << name;
        pusher.DestroyItem(false, false);
        cart.DestroyItem(false, false);
    }
}

TEST_F(MakingRoomTest, AtTheEndsOfTheRoomAChildOnAnArmStaysInsideIt)
{
    const Vec2 sides = AreaBoundsManager::Instance()->AreaBounds();
    const auto [parent, child] = Family({-8, -9});
    // The two values are the left and the right end of the room, in that order.
    for (const float end : {sides.x, sides.y}) {
        Drop(*parent, {end, -6});
        EXPECT_GE(Place(*child).x, sides.x) << end;
        EXPECT_LE(Place(*child).x, sides.y) << end;
        // Keeps the parent from being moved far into the room just to bring the child inside.
        EXPECT_LT(std::abs(Place(*parent).x - end), 4) << end;
    }
}

TEST_F(MakingRoomTest, WhatRollsGetsOnStagesAndThePlatformLiftWithoutItsPusher)
{
    for (const char* name : {"Stage", "Runway", "ParkBandstand", "PlatformLift"}) {
        engine::Object& platform = Furnish(name, {-8, -5});
        for (const char* cart : {"I_2053_0_Trolley", "I_2066_0_ToyWagon", "I_5612_0_Wheelchair"}) {
            ItemDraggable &rolling = Spawn(cart, {-8, -9.5f}), &pusher = Person(PartOf(rolling, "Handle"));
            ASSERT_EQ(HolderOf(pusher), rolling.Name());
            // Just below the foot of the platform counts as the floor before it, so nothing gets
            // on.
            Drop(rolling, platform.GetTransform().Position().XY() - Vec2{0, 0.8f});
            EXPECT_EQ(HolderOf(rolling), "") << name << " " << cart << " before it";
            Drop(rolling, platform.GetTransform().Position().XY() + Vec2{0, 1});
            EXPECT_EQ(HolderOf(rolling), platform.Name()) << cart;
            // The platform takes the cart alone; the pusher is let go and stands on the floor.
            EXPECT_EQ(HolderOf(pusher), "") << name << " " << cart;
            const engine::Rect pushers = pusher.GetBoundsCollider()->GetBoxCollider().Bounds();
            // The pusher ends near the cart, so the box must leave its middle free for a touch,
            // and on the lift the buttons too. Platforms without buttons pass because the search
            // finds nothing.
            EXPECT_FALSE(pushers.Contains(Middle(rolling))) << name << " " << cart << " is hidden";
            for (const char* button : {"Up", "Down"}) // of the lift
                EXPECT_FALSE(platform.FindChild(button) && pushers.Contains(PartOf(platform, button))) << button;
            rolling.DestroyItem(false, false);
            pusher.DestroyItem(false, false);
        }
        // Not everything flat may go up: a mat let go at the same point must end on the floor.
        ItemDraggable& mat = Spawn("I_6802_0_BeachMat", platform.GetTransform().Position().XY() + Vec2{0, 1});
        EXPECT_EQ(HolderOf(mat), "") << name;
        mat.DestroyItem(false, false);
        engine::DestroyNow(platform);
    }
}

TEST_F(MakingRoomTest, WhoIsLetGoOverACounterServesBehindIt)
{
    for (const char* name : {"SalonDesk", "IceCreamCart", "FastFoodDisplay", "Reception", "Buffet", "ParkSkateShop"}) {
        engine::Object& counter = Furnish(name, {-8, -4.6f});
        const Vec2 place = counter.FindChild("Behind")->GetTransform().Position().XY();
        for (const char* who : {"Avatar", "Avatar_Toddler"}) {
            // The seller is let go at the place behind the counter and belongs to it, while a
            // customer in front at y -9 must be left on the floor.
            ItemDraggable &seller = Person(place, who), &customer = Person({-8, -9}, who);
            EXPECT_EQ(HolderOf(seller), counter.Name()) << name << " " << who;
            EXPECT_EQ(HolderOf(customer), "") << name << " " << who;
            seller.DestroyItem(false, false);
            customer.DestroyItem(false, false);
        }
        engine::DestroyNow(counter);
    }
}

TEST_F(MakingRoomTest, WhoeverServesHoldsUpWhatIsLetGoOnThemAndNotWhatIsPutOnTheCounter)
{
    for (const char* name : {"Reception", "FastFoodDisplay", "GiftsCounter"}) {
        engine::Object& counter = Furnish(name, {-8, -4.6f});
        const Vec2 top = counter.FindChild("Top")->GetTransform().Position().XY();
        ItemDraggable& seller = Person(counter.FindChild("Behind")->GetTransform().Position().XY());
        // The two coins differ only by 0.8 in height: the upper one reaches the person, the lower
        // one the counter top.
        ItemDraggable &given = Spawn("I_319_0_Coin", top + Vec2{0, 0.8f}), &paid = Spawn("I_319_0_Coin", top);
        EXPECT_EQ(HolderOf(given), seller.Name()) << name;
        // In a hand hanging behind the counter the coin would be out of sight, so it has to be
        // held well above the top.
        EXPECT_GT(Middle(given).y, top.y + 0.3f) << name;
        EXPECT_EQ(HolderOf(paid), counter.Name()) << name;
        for (ItemDraggable* item : {&given, &paid, &seller})
            item->DestroyItem(false, false);
        engine::DestroyNow(counter);
    }
}

TEST_F(MakingRoomTest, WhereFurnitureHidesTheHandsBothAreRaisedWithThingsAndOneBesideAChild)
{
    for (const auto& [name, place] : {std::pair{"GiftsCounter", "Behind"}, {"decor_2640_0_Bathtub", "SeatLeft"}}) {
        SCOPED_TRACE(name);
        engine::Object& furniture = Furnish(name, {-8, -4.6f});
        ItemDraggable& person = Person(furniture.FindChild(place)->GetTransform().Position().XY());
        ASSERT_EQ(HolderOf(person), furniture.Name());
        AvatarItemsController& hands = *person.Get<SavableAvatar>()->ItemController();
        // Measured from the person's own position, so that moving the person does not look like a
        // raised hand.
        const auto heightOf = [&](const char* hand) {
            return person.GetObject().FindChild(hand)->GetTransform().Position().y - Place(person).y;
        };
        // The heights with empty hands, against which the later ones are compared.
        const float left = heightOf("LeftHand"), right = heightOf("RightHand");
        ItemDraggable &first = Spawn("I_1057_0_Thread", {0, -9}), &second = Spawn("I_1057_0_Thread", {2, -9}),
                      &child = Person({4, -9}, "Avatar_Toddler");
        hands.AddItemToHand(first, AnimatedBodyPart::LeftArm);
        hands.AddItemToHand(second, AnimatedBodyPart::RightArm);
        Wait(1);
        EXPECT_GT(heightOf("LeftHand"), left + 1);
        EXPECT_GT(heightOf("RightHand"), right + 1);
        // An emptied hand must sink back to its height at rest, within 0.3.
        second.DestroyItem(false, false);
        Wait(1);
        EXPECT_NEAR(heightOf("RightHand"), right, 0.3f);
        ItemDraggable& teddy = Spawn("I_200_0_Teddy", {4, -9});
        // Let go 2 units aside and 1 below the person, before the furniture.
        Drop(teddy, Place(person) + Vec2{2, -1});
        EXPECT_NE(HolderOf(teddy), person.Name()); // what is let go before the furniture stays there
        hands.AddItemToHand(child, AnimatedBodyPart::RightArm);
        Wait(1);
        // The child occupies the right arm, so only the left hand, which still holds its thread,
        // has to be up.
        EXPECT_GT(heightOf("LeftHand"), left + 1);
        for (ItemDraggable* item : {&first, &teddy, &child, &person})
            item->DestroyItem(false, false);
        engine::DestroyNow(furniture);
    }
}

TEST_F(MakingRoomTest, WhoeverLiesStandsUpWhereThereIsOnlyRoomToStand)
{
    for (const auto& [name, spot] : {std::pair{"SalonDesk", "Behind"},
                                     {"Reception", "Behind"},
                                     {"Podium", "First"},
                                     {"HeightScale", "Stand"},
                                     {"FittingRoom", "Top"}}) {
        engine::Object& furniture = Furnish(name, {-8, -4.6f});
        ItemDraggable& person = Person({0, -9});
        // Lies down on the open floor first, so that standing up is caused by the place and not by
        // the drag.
        LayDown(person);
        Carry(person, furniture.FindChild(spot)->GetTransform().Position().XY() + Vec2{0, 1});
        Wait(1);
        EXPECT_EQ(HolderOf(person), furniture.Name()) << name;
        // An inactive lower pose track means that the person stands again.
        EXPECT_FALSE(person.Get<AnimationController>()->IsAnimationActive(TrackName::PoseLower)) << name;
        person.DestroyItem(false, false);
        engine::DestroyNow(furniture);
    }
}

TEST_F(MakingRoomTest, WhoeverLiesOnTheFloorShowsTheFaceBesideFurniture)
{
    for (const char* name : {"decor_2623_0_ToyChest", "HospitalToyBox"}) {
        engine::Object& furniture = Furnish(name, {-8, -9});
        const engine::Rect picture = furniture.GetInChildren<engine::Renderer>()->Bounds();
        for (const float aside : {-2.0f, 0.0f, 2.0f}) {
            ItemDraggable& person = Person({0, -9});
            LayDown(person);
            // Let go well above the furniture, at its middle and 2 units to either side, the
            // person comes down around it.
            Carry(person, {-8 + aside, -5});
            Wait(1);
            // If the person had stood up, the test of the face would prove nothing about lying.
            ASSERT_TRUE(person.Get<AnimationController>()->IsAnimationActive(TrackName::PoseLower)) << name;
            // Less than half the face may overlap the picture of the furniture, so the body may
            // still lie against it.
            EXPECT_LT(FaceIn(picture, person), 0.5f) << name << " " << aside;
            person.DestroyItem(false, false);
        }
        engine::DestroyNow(furniture);
    }
}

TEST_F(MakingRoomTest, NobodyHidesTheChildOnAParentsArm)
{
    for (const auto& [name, spot, next] : {std::tuple{"StaffSofa", "SeatMiddle", "SeatLeft"},
                                           {"StaffSofa", "SeatMiddle", "SeatRight"},
                                           {"Stage", "Top", "Top"},
                                           {"", "", ""}}) { // the floor
        // An empty name in the table stands for a round on the floor, with no furniture at all.
        engine::Object* furniture = *name ? &Furnish(name, {-8, -5}) : nullptr;
        const auto placeOf = [&](const char* child) {
            return furniture ? furniture->FindChild(child)->GetTransform().Position().XY() : Vec2{-8, -8};
        };
        const auto [parent, child] = Family({0, -9});
        Drop(*parent, placeOf(spot));
        // On the floor the other person is let go half a unit below the child, which is in front
        // of it and where covering the face is likeliest.
        ItemDraggable& other = Person(furniture ? placeOf(next) : Place(*child) - Vec2{0, 0.5f});
        Wait(1);
        ASSERT_EQ(HolderOf(*child), parent->Name());
        EXPECT_EQ(HolderOf(other), furniture ? furniture->Name() : "");
        // Uses the box of the other person as the area that covers, so at least half of the
        // child's face stays clear of it.
        EXPECT_LT(FaceIn(other.GetBoundsCollider()->GetBoxCollider().Bounds(), *child), 0.5f) << name << " " << next;
        for (ItemDraggable* person : {child, parent, &other})
            person->DestroyItem(false, false);
        if (furniture)
            engine::DestroyNow(*furniture);
    }
}

TEST_F(MakingRoomTest, ParentsWhoHoldTheirChildrenBetweenThemStandApart)
{
    ItemDraggable &left = Person({-10, -8}), &right = Person({-5.5f, -8});
    right.Get<FlipOnDragController>()->SetOrientation(false);
    // The return type has to be written out, as otherwise the lambda would return the child by
    // value.
    const auto giveChild = [&](ItemDraggable& parent, float from) -> ItemDraggable& {
        ItemDraggable& child = Person({from, -10}, "Avatar_Toddler");
        // Each child is let go on the side that faces the other parent, 1.2 from the middle, so
        // that both end up in the gap between the two.
        Carry(child, Middle(parent) + Vec2{&parent == &left ? 1.2f : -1.2f, 0});
        Wait(1);
        EXPECT_EQ(HolderOf(child), parent.Name());
        return child;
    };
    const ItemDraggable &one = giveChild(left, -16), &other = giveChild(right, 0);
    constexpr float kHead = 2; // a toddler's width, with its hair
    // Closer than a head's width, the two children would overlap.
    EXPECT_GT(Distance(Place(one), Place(other)), kHead);
}

TEST_F(MakingRoomTest, AParentWhoStepsAsideStaysCloseByAndStandsBeforeNoToy)
{
    constexpr float kToys = -8.3f;
    // Twelve teddies 1.2 apart, from x -17 to -3.8, leave no gap in which to stand before the row
    // without covering one.
    for (int i = 0; i < 12; ++i)
        Spawn("I_200_0_Teddy", {-17 + 1.2f * static_cast<float>(i), kToys});
    ItemDraggable &left = Person({-10, -9}), &right = Person({-7, -9});
    // Taken after both parents have found their places, so that what is measured is the step aside
    // caused by the children.
    const Vec2 before = Place(left);
    for (ItemDraggable* parent : {&left, &right}) {
        ItemDraggable& child = Person({parent == &left ? 0.0f : 3.0f, -10}, "Avatar_Toddler");
        // Both children go into the gap of about 3 units between the parents, which is too narrow
        // for them, so the left parent has to give way.
        Carry(child, Middle(*parent) + Vec2{parent == &left ? 1.2f : -1.2f, 0});
        Wait(1);
        ASSERT_EQ(HolderOf(child), parent->Name());
    }
    EXPECT_NE(Place(left), before);
    EXPECT_LE(Distance(Place(left), before), 3);
    // A higher y is further back: the parent began in front of the toys and has to end behind
    // them.
    EXPECT_GT(Place(left).y, kToys);
}

TEST_F(MakingRoomTest, WhoMakesRoomOnAFullSofaPushesNobodyElseAway)
{
    const engine::Object& sofa = Furnish("StaffSofa", {-8, -5});
    const auto placeOf = [&](const char* seat) { return sofa.FindChild(seat)->GetTransform().Position().XY(); };
    // Three people fill the three seats, then the newcomer aims at the right one. Only the person
    // sitting there gets up; moving over would throw out the middle or the left one.
    const ItemDraggable &left = Person(placeOf("SeatLeft")), &middle = Person(placeOf("SeatMiddle")),
                        &right = Person(placeOf("SeatRight")), &newcomer = Person(placeOf("SeatRight"));
    for (const ItemDraggable* person : {&left, &middle, &newcomer})
        EXPECT_EQ(HolderOf(*person), sofa.Name());
    EXPECT_EQ(HolderOf(right), "");
}

TEST_F(MakingRoomTest, AParentHoldsTheChildAsFarAsideOnMirroredFurniture)
{
    float aside = 0;
    for (const float side : {1.0f, -1.0f}) {
        engine::Object& chair = Furnish("Chair", {-8, -6});
        // A scale of -1 mirrors the chair and with it whatever hangs on it, including the person's
        // sides.
        chair.GetTransform().SetLocalScale({side, 1, 1});
        const auto [parent, child] = Family({0, -9});
        Drop(*parent, chair.FindChild("Seat")->GetTransform().Position().XY());
        Wait(1);
        ASSERT_EQ(HolderOf(*parent), chair.Name());
        // The first round records the distance on the plain chair, and the second compares the
        // mirrored one with it.
        if (side > 0)
            aside = Apart(*parent, *child);
        EXPECT_NEAR(Apart(*parent, *child), aside, 0.2f);
        child->DestroyItem(false, false);
        parent->DestroyItem(false, false);
        engine::DestroyNow(chair);
    }
}

TEST_F(MakingRoomTest, WhatLiesInFrontOfAPersonOnTheSameFurnitureIsTouchedFirst)
{
    for (const auto& [name, spot] :
         {std::pair{"SalonDesk", "Behind"}, {"Reception", "Behind"}, {"HospitalBed", "Seat"}}) {
        engine::Object& furniture = Furnish(name, {-8, -4.6f});
        // The coin is there before the person, so its being in front cannot come from having
        // arrived last.
        ItemDraggable& coin = Spawn("I_319_0_Coin", furniture.FindChild("Top")->GetTransform().Position().XY());
        ItemDraggable& person = Person(furniture.FindChild(spot)->GetTransform().Position().XY());
        ASSERT_EQ(HolderOf(coin), furniture.Name());
        ASSERT_EQ(HolderOf(person), furniture.Name());
        // A smaller z is nearer to the viewer and gets the touch first.
        EXPECT_LT(coin.GetTransform().Position().z, person.GetTransform().Position().z) << name;
        coin.DestroyItem(false, false);
        person.DestroyItem(false, false);
        engine::DestroyNow(furniture);
    }
}

TEST_F(MakingRoomTest, ACoinInTheSandIsNotHiddenByAShellInFrontOfIt)
{
    const engine::Object& sandbox = Furnish("Sandbox", {-8, -6});
    const Vec2 middle = sandbox.FindChild("Top")->GetTransform().Position().XY();
    const ItemDraggable& shell = Spawn("I_1505_0_Shell", middle - Vec2{0, 0.3f});
    // The coin aims almost straight behind the shell, 0.4 higher and thus further back, where the
    // shell would cover it. It has to move sideways by more than 0.4.
    const ItemDraggable& coin = Spawn("I_319_0_Coin", middle + Vec2{0, 0.1f});
    ASSERT_EQ(HolderOf(shell), sandbox.Name());
    EXPECT_EQ(HolderOf(coin), sandbox.Name());
    EXPECT_GT(Apart(coin, shell), 0.4f) << Place(coin).x << " " << Place(coin).y << ", " << Place(shell).x << " "
                                        << Place(shell).y;
}

TEST_F(MakingRoomTest, WhatLiesFurtherForwardInTheSandIsTouchedFirstEvenAfterSomethingWasTakenOut)
{
    const engine::Object& sandbox = Furnish("Sandbox", {-8, -6});
    const Vec2 middle = sandbox.FindChild("Top")->GetTransform().Position().XY();
    const ItemDraggable& shell = Spawn("I_1505_0_Shell", middle + Vec2{0, 0.3f});
    ItemDraggable& coin = Spawn("I_319_0_Coin", middle - Vec2{2, 0});
    // Taking the coin out changes the contents between the arrivals of shell and basket. The
    // basket must still get its depth from where it lies.
    Drop(coin, {0, -9});
    // At 0.6 below the shell, the basket is further forward.
    const ItemDraggable& basket = Spawn("I_308_0_Basket", middle - Vec2{0, 0.3f});
    ASSERT_EQ(HolderOf(shell), sandbox.Name());
    ASSERT_EQ(HolderOf(basket), sandbox.Name());
    EXPECT_LT(basket.GetTransform().Position().z, shell.GetTransform().Position().z);
}

TEST_F(MakingRoomTest, OnAFullFridgeNothingCoversAnotherThingEntirely)
{
    const engine::Object& fridge = Furnish("Fridge", {-8, -6});
    const Vec2 top = fridge.FindChild("Top")->GetTransform().Position().XY();
    // Two baskets of the same size aim at the same point, so without a shift the second would hide
    // the first completely.
    const ItemDraggable &first = Spawn("I_308_0_Basket", top), &second = Spawn("I_308_0_Basket", top);
    EXPECT_EQ(HolderOf(second), fridge.Name());
    EXPECT_GT(Apart(first, second), 0.5f);
}

TEST_F(MakingRoomTest, WhoeverIsLetGoOverASeatSitsDownAndWhoStandsInFrontDoesNot)
{
    for (const char* name : {"Swings", "Trapeze", "CarouselHorse", "BistroChair", "Sofa"}) {
        engine::Object& furniture = Furnish(name, {-8, -5});
        // Kept as a transform and read again for each drop, because the seat may have moved
        // meanwhile.
        const engine::Transform& seat = furniture.GetInChildren<PlacementBase>()->GetTransform(); // it may sway
        for (const char* who : {"Avatar", "Avatar_Toddler"}) {
            ItemDraggable& person = Person({0, -9}, who);
            const float height = person.GetBoundsCollider()->GetSize(true).y;
            // The places of the feet depend on the person's height, so adult and toddler touch the
            // seat with the same part of the body. For a height of 5 the feet are 1.5, 2, 0 and 4
            // below the seat.
            const struct {
                Vec2 feet; // from the seat
                bool sits;
            } cases[] = {{{0, -0.3f * height}, true},     // the hips are over it
                         {{-1.6f, -0.4f * height}, true}, // the belly is
                         {{1.6f, 0}, true},               // the feet are
                         {{0, -0.8f * height}, false}};   // the floor in front
            for (const auto& [feet, sits] : cases) {
                // The person is not reset between the cases, so the last one also shows that
                // somebody who sits gets up when let go on the floor in front.
                Drop(person, seat.Position().XY() + feet);
                EXPECT_EQ(HolderOf(person), sits ? furniture.Name() : "")
                    << name << ", " << who << " at " << feet.x << ", " << feet.y;
            }
            // Back to the floor, so that the carry below starts with somebody who is not on the
            // seat.
            Drop(person, {0, -9});
            Carry(person, seat.Position().XY()); // held by the chest
            EXPECT_EQ(HolderOf(person), furniture.Name()) << name << ", " << who << " under the finger";
            person.DestroyItem(false, false);
        }
        engine::DestroyNow(furniture);
    }
}

TEST_F(MakingRoomTest, WhoIsLetGoBeforeACounterAStageOrWaterStandsBeforeIt)
{
    for (const char* name : {"Reception", "Checkout", "Fountain", "Runway", "Podium"}) {
        engine::Object& furniture = Furnish(name, {-8, -5});
        const Vec2 foot = furniture.GetTransform().Position().XY();
        // A point 0.8 below the foot is the floor in front, and 2 above it is on or behind the
        // furniture. The same person is tried at both, so only the place can make the difference.
        ItemDraggable& person = Person(foot - Vec2{0, 0.8f});
        EXPECT_EQ(HolderOf(person), "") << name;
        Drop(person, foot + Vec2{0, 2});
        EXPECT_EQ(HolderOf(person), furniture.Name());
        person.DestroyItem(false, false);
        engine::DestroyNow(furniture);
    }
}

TEST_F(MakingRoomTest, AChildLiftedForAMomentFromAnArmReturnsToItAlsoBeforeWater)
{
    const engine::Object& fountain = Furnish("Fountain", {-8, -5});
    // The parent stands on the floor right before the water, so the fountain is near enough to
    // claim the child when it is let go.
    const auto [parent, child] = Family(fountain.GetTransform().Position().XY() - Vec2{0, 0.8f});
    ASSERT_EQ(HolderOf(*parent), "");
    // Remembered before the lift, because the child follows the finger afterwards.
    const Vec2 middle = Middle(*child);
    PickUp(*child);
    Release(middle);
    Wait(1);
    EXPECT_EQ(HolderOf(*child), parent->Name());
}

TEST_F(MakingRoomTest, WhoSitsDownBeforeACounterDoesNotGetBehindIt)
{
    Furnish("Reception", {-8, -4.4f});
    const engine::Object& stool = Furnish("JuiceStool", {-8, -6.6f});
    // The stool stands 2.2 in front of the counter, so somebody on it is within reach of the
    // counter's place as well. The stool must win.
    const ItemDraggable& person = Person(stool.FindChild("Seat")->GetTransform().Position().XY());
    EXPECT_EQ(HolderOf(person), stool.Name());
}

TEST_F(MakingRoomTest, WhoStopsBesideATakenSeatDoesNotTakeIt)
{
    engine::Object& chair = Furnish("BistroChair", {-8, -5});
    const Vec2 seat = chair.GetInChildren<PlacementBase>()->GetTransform().Position().XY();
    ItemDraggable &first = Person({0, -9}, "Avatar"), &second = Person({4, -9}, "Avatar");
    Drop(first, seat);
    ASSERT_EQ(HolderOf(first), chair.Name());
    // The same offset seats a person on a free chair in the test of the seats above. Here the
    // chair is taken, and so vague an aim must not drive anybody out of it.
    Drop(second, seat + Vec2{-1.6f, -0.4f * second.GetBoundsCollider()->GetSize(true).y});
    EXPECT_EQ(HolderOf(second), "");
    EXPECT_EQ(HolderOf(first), chair.Name());
}

TEST_F(MakingRoomTest, AChildThatIsGivenToSomebodyWhoSitsLandsOnTheirArm)
{
    for (const char* name : {"Chair", "Sofa", "JuiceStool"}) {
        engine::Object& furniture = Furnish(name, {-8, -6});
        ItemDraggable& parent = Person(furniture.GetInChildren<PlacementBase>()->GetTransform().Position().XY());
        ASSERT_EQ(HolderOf(parent), furniture.Name());
        ItemDraggable& child = Person({0, -9}, "Avatar_Toddler");
        // Aims at the parent's middle, which lies over the furniture too, so the arm has to win
        // over the seat.
        Carry(child, Middle(parent));
        Wait(1);
        EXPECT_EQ(HolderOf(child), parent.Name()) << name;
        // Receiving the child must not make the parent get up.
        EXPECT_EQ(HolderOf(parent), furniture.Name());
        child.DestroyItem(false, false);
        parent.DestroyItem(false, false);
        engine::DestroyNow(furniture);
    }
}

TEST_F(MakingRoomTest, AChildThatIsGivenToOneOfTwoOnASofaIsSeen)
{
    const engine::Object& sofa = Furnish("Sofa", {-8, -6});
    const auto placeOf = [&](const char* seat) { return sofa.FindChild(seat)->GetTransform().Position().XY(); };
    ItemDraggable &parent = Person(placeOf("SeatLeft")), &other = Person(placeOf("SeatRight"));
    ItemDraggable& child = Person({0, -9}, "Avatar_Toddler");
    Carry(child, Middle(parent));
    Wait(1);
    ASSERT_EQ(HolderOf(child), parent.Name());
    ASSERT_EQ(HolderOf(other), sofa.Name());
    // Stricter than the half allowed elsewhere: hardly any of the face may be behind the neighbour
    // on the sofa.
    EXPECT_LT(FaceIn(other.GetBoundsCollider()->GetBoxCollider().Bounds(), child), 0.1f);
}

TEST_F(MakingRoomTest, WhoIsLiftedALittleFromASeatSitsDownAgain)
{
    for (const char* name : {"JuiceStool", "Beanbag", "HospitalBed"}) {
        const engine::Object& seat = Furnish(name, {-8, -6});
        for (const float height : {0.0f, 1.0f}) { // tall and short
            ItemDraggable& person = Person({0, -9});
            // The height is set on the floor before sitting down, so the seat deals with the final
            // size of the body.
            person.GetInChildren<AvatarHeightSavableComponent>()->SetHeightAlpha(height);
            Drop(person, seat.FindChild("Seat")->GetTransform().Position().XY());
            ASSERT_EQ(HolderOf(person), seat.Name());
            // Up, to the right and down by 1.2 units each, small enough to count as the same seat.
            for (const Vec2 way : {Vec2{0, 1.2f}, Vec2{1.2f, 0}, Vec2{0, -1.2f}}) {
                // Read anew for each way, since the person may sit slightly differently after the
                // last return.
                const Vec2 middle = Middle(person);
                PickUp(person);
                CarryTo(middle + way, 0.3);
                Release(middle + way);
                Wait(1);
                EXPECT_EQ(HolderOf(person), seat.Name()) << name << " " << height << ": " << way.x << " " << way.y;
            }
            person.DestroyItem(false, false);
        }
    }
}

TEST_F(MakingRoomTest, WhoIsLetGoBetweenTwoSwingsThrowsNobodyOffThem)
{
    const engine::Object& tree = Furnish("SwingTree", {-8, -4.6f});
    const ItemDraggable& swinging = Person(tree.FindChild("RightSwing")->GetTransform().Position().XY());
    ASSERT_EQ(HolderOf(swinging), tree.Name());
    for (const float aside : {0.0f, 0.8f, 1.6f}) {
        // The newcomers are not removed, so the later ones also meet those who came before.
        // Whoever is on the right swing must keep it each time.
        Person(tree.FindChild("Hollow")->GetTransform().Position().XY() + Vec2{aside, 0.5f});
        EXPECT_EQ(HolderOf(swinging), tree.Name()) << aside;
    }
}

TEST_F(MakingRoomTest, NothingOnASofaIsHiddenBehindWhoSitsThere)
{
    engine::Object& sofa = Furnish("Sofa", {-8, -6});
    const Vec2 seat = sofa.FindChild("SeatLeft")->GetTransform().Position().XY();
    // The teddy is let go slightly above the seat and lies where the person is going to sit.
    ItemDraggable& before = Spawn("I_200_0_Teddy", seat + Vec2{0, 0.4f});
    ASSERT_EQ(HolderOf(before), sofa.Name());
    ItemDraggable& person = Person(seat);
    Wait(1);
    EXPECT_EQ(HolderOf(person), sofa.Name());
    // It does not matter whether the teddy stays on the sofa, as long as it is more than 1 unit to
    // the side.
    EXPECT_GT(Apart(before, person), 1);
}

TEST_F(MakingRoomTest, SomebodyCarriedAlongTheWallDoesNotFlicker)
{
    ItemDraggable& person = Person({-14, -8});
    PickUp(person);
    // The distance from the feet to the point under the finger. Adding it makes the position of
    // the person follow the path and not the finger.
    const Vec2 grip = Middle(person) - Place(person);
    int changes = 0;
    bool wasInFront = true;
    for (int step = 0; step < 60; ++step) {
        // Swings between -5.4 and -4.6 about once in ten steps while the person moves 0.2 to the
        // right at each step. A draw order that followed every swing would change many times in 60
        // steps.
        const float height = -5 + 0.4f * std::sin(static_cast<float>(step) * 0.6f);
        CarryTo(Vec2{-14 + 0.2f * static_cast<float>(step), height} + grip, 0.1);
        const bool isInFront =
            person.GetOrderController()->GetSortingOrder() == OrderController::DRAGGING_SORTING_ORDER;
        // The exchange returns the previous state and stores the new one in the same step.
        changes += isInFront != std::exchange(wasInFront, isInFront);
    }
    // One change is allowed, for the moment when the person first gets in front of or behind the
    // wall's things.
    EXPECT_LE(changes, 1);
    Release({-2, -8});
}

TEST_F(MakingRoomTest, ThingsAndPeopleAtOneHeightKeepTheirDrawOrderAfterARestart)
{
    const auto inOrder = [](std::vector<ItemDraggable*> items) {
        // The largest z, which is furthest back, comes first, so the last id belongs to what is in
        // front.
        std::ranges::sort(items, std::greater(), [](const auto* item) { return item->GetTransform().Position().z; });
        std::vector<std::string> ids;
        for (const ItemDraggable* item : items)
            ids.push_back(item->InstanceID());
        return ids;
    };
    ItemDraggable &cup = Spawn("I_12_0_Cup", {-14, -8}), &teddy = Spawn("I_200_0_Teddy", {-18, -8});
    const auto& people = SavableItemLoader::LoadedAvatars();
    ASSERT_FALSE(people.empty());
    ItemDraggable& person = *people.front()->Get<ItemDraggable>();
    // The person is dropped after both things were spawned and the cup is dropped once more, so
    // the cup is the newest and has to be in front.
    Drop(person, {-9, -8});
    Drop(cup, {-3, -8}); // in front of both again
    // With different heights the order would follow from the heights, and the test would say
    // nothing about equal ones.
    ASSERT_EQ(Place(cup).y, Place(person).y);
    const std::vector<std::string> before = inOrder({&cup, &teddy, &person});
    ASSERT_EQ(before.back(), cup.InstanceID());

    // From here on the references to the items before the restart must not be used, which is why
    // their ids were kept.
    StartAt(kEmptyRoom, -8);
    std::vector<ItemDraggable*> restored;
    // Things and avatars are in separate lists, so both are searched. The order of collecting does
    // not matter, as the result is sorted by depth again, and an item that did not come back makes
    // the lists differ.
    for (const std::string& id : before)
        for (const auto& savable : SavableItemLoader::LoadedItems())
            if (savable->InstanceID() == id)
                restored.push_back(savable->Get<ItemDraggable>());
    for (const auto& avatar : SavableItemLoader::LoadedAvatars())
        if (std::ranges::count(before, avatar->InstanceID()) > 0)
            restored.push_back(avatar->Get<ItemDraggable>());
    EXPECT_EQ(inOrder(restored), before);
}

TEST_F(MakingRoomTest, AMatIsSpreadWhereNoFurnitureHidesIt)
{
    const engine::Rect sofa = Furnish("VelvetSofa", {-8, -9}).FindChild("Picture")->Get<engine::Renderer>()->Bounds();
    // Let go 1 unit above the sofa's position, where its picture would cover a flat mat on the
    // floor.
    const ItemDraggable& mat = Spawn("I_6802_0_BeachMat", {-8, -8});
    // Only the middle has to be clear of the picture; the edges of the mat may reach behind it.
    EXPECT_FALSE(sofa.Contains(Middle(mat))) << Middle(mat).x << " " << Middle(mat).y;
}

TEST_F(MakingRoomTest, WhatIsLetGoOverAShelfLiesBesideWhoStandsInFrontOfIt)
{
    const engine::Object& stand = Furnish("FruitStand", {-8, -4.4f});
    const Vec2 top = stand.FindChild("Top")->GetTransform().Position().XY();
    // The person stands 1.3 in front of the stand at the same x as its middle, and so covers the
    // point at which the coin is let go. The coin must stay on the stand but move sideways.
    const ItemDraggable &person = Person({-8, -5.7f}), &coin = Spawn("I_319_0_Coin", top);
    EXPECT_EQ(HolderOf(coin), stand.Name());
    EXPECT_GT(Apart(coin, person), 1);
}
