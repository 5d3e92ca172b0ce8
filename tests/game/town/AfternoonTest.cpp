/*
 * Plays one long afternoon by touch, restarts the game and checks that everything is where it was
 * left. The single test runs the steps in a fixed order, and each step starts in the room where
 * the one before ended. What a step makes is remembered in the members at the bottom, mostly as
 * ids, and the Find steps compare these with the restarted game. The helpers throw when a room or
 * a thing is missing, which ends the test, while a failed EXPECT lets it go on.
 */
#include "engine/render/Texture.h"
#include "engine/scene/FindAll.h"
#include "game/core/names/SceneNames.h"
#include "game/food/ActionCook.h"
#include "game/food/CookingContainer.h"
#include "game/hints/rating/RateUsManager.h"
#include "game/home/catalogue/DecorItem.h"
#include "game/map/MainMapLocation.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/people/clothes/ActionStylingItemProvider.h"
#include "game/people/creation/CustomizationController.h"
#include "game/people/creation/cells/DressUpItem.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/photos/ClickViewPhoto.h"
#include "game/scenes/ScenesManagement.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Finger.h"
#include "tests/support/SetPieces.h"
#include "tests/support/TownPlay.h"
#include "tests/support/Worn.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

using namespace VidorudIvode;
using testing::Contains;
using testing::Not;

namespace {

constexpr const char* kPerson = "Avatar_0";
constexpr const char* kArmchair = "decor_2602_0_Armchair";

/// A child with one finger and a new game. The steps look up where things are, and act by touch only.
class AfternoonTest : public SetPieces {
protected:
    void OpenTheGame()
    {
        Start("Kivorra_Intro");
        // Both are made anew for every start. The finger needs the running play, so it comes after
        // Start.
        errors.emplace();
        finger.emplace(*play);
        ArriveIn("MainMap");
        finger->Tap(Find("StartButton"));
        Wait(5); // in a new game the builders finish the gift shop first
    }

    void Restart()
    {
        // The first run's errors have to be read here, because OpenTheGame puts a fresh log in
        // their place.
        EXPECT_EQ(errors->Text(), "");
        errors.reset();
        OpenTheGame();
    }

    void MakeAPerson()
    {
        finger->Tap(Find("PeopleButton"));
        ArriveIn("AvatarSelection");
        finger->Tap(*Find("AvatarSlot").FindChild("New"));
        ArriveIn("AvatarCustomization");
        finger->Tap(*Find("Tabs").FindChild("Hair"));
        const AttachmentsHandler& figure = CustomizationController::Instance()->GetAttachmentsHandler();
        const std::vector<std::string> plain = WornBy(figure);
        // Picks the fifth hair cell. The outfit must differ from the plain one, or finding it
        // again later would prove nothing.
        finger->Tap(engine::FindAll<DressUpItem>().at(4)->GetObject());
        madeWith = WornBy(figure);
        EXPECT_NE(madeWith, plain);
        finger->Tap(Find("Done"));
        ArriveIn("AvatarSelection");
        // The question may or may not come up at this point; if it does, it is closed before Back
        // is tapped.
        if (const RateUsManager& question = *RateUsManager::Instance(); question.IsPanelActive())
            finger->Tap(*question.GetObject().FindChild("Screen/Panel/Close"));
        finger->Tap(Find("Back"));
        ArriveIn("MainMap");
    }

    void TakeThemToTheBakery()
    {
        Visit("VerurEvezMain");
        // The card goes into the reader before the door is used, and it stays there for the visit
        // after the restart.
        finger->Carry(Thing("I_3600_0_KeyCard"), PointOf("DoorToBakery/Reader"));
        EnterTheBakery();
        FetchThemTo({-19, -6});
    }

    /// From fresh dough. Returns the id of what cools on the counter afterwards.
    std::string Bake(const std::string& pastry, const std::string& filling)
    {
        finger->Tap(Thing("I_3090_0_DoughTub").GetObject());
        // Newest is asked for after each step that makes something: the tap brings the dough, and
        // the filling turns it into the pastry.
        finger->Carry(Thing(filling), Middle(Newest("I_119_0_Dough")));
        ItemDraggable& food = Newest(pastry);
        finger->Carry(food, PointOf("BrickOven/Top"));
        Wait(3);
        finger->Carry(food, PointOf("MarbleCounter/Top"));
        EXPECT_TRUE(IsBaked(food)) << pastry;
        return food.InstanceID();
    }

    void BakeAndEatACroissant()
    {
        // The id is kept although the croissant is eaten, so that the last step can check that it
        // did not come back.
        croissant = Bake("I_100_0_Croissant", "I_122_0_Butter");
        finger->Carry(Known(croissant), OnThem("Figure/Head/Mouth"));
        Wait(6);
        EXPECT_FALSE(SavableItemLoader::GetItemByID(croissant));
    }

    void BakeAPieForLater()
    {
        pie = Bake("I_117_0_Pie", "I_130_0_Apple");
        // Comes after the last baking, which needs the oven on. The oven must still be off after
        // the restart.
        finger->Tap(At("BrickOven/Knob"));
    }

    void PutOnARaincoat()
    {
        Visit("ZinnabelFirstFloor");
        // The target is a function, not a point, because its place on the screen changes while the
        // camera moves.
        finger->SwipeTo([] { return engine::Camera::Main()->WorldToScreen(Vec2{-23, 0}); });
        FetchThemTo({-23, -6});
        finger->Carry(Garment("Raincoat"), Middle(Person()));
        EXPECT_THAT(Outfit(), Contains("Raincoat"));
    }

    void BuyAHat()
    {
        // Goes on in the room where PutOnARaincoat ended, so it has to follow that step.
        ItemDraggable& bought = Garment("BearHat");
        hat = bought.InstanceID();
        finger->Carry(bought, PointOf("BoutiqueCounter/Waiting"));
        Wait(3);
        ItemDraggable& bag = Newest("BoutiqueBag");
        // From here on the hat is in the bag and the bag in the person's left hand. This chain is
        // checked again after the restart.
        EXPECT_EQ(&HolderOf(bought), &bag);
        shoppingBag = bag.InstanceID();
        finger->Carry(bag, OnThem("LeftHand"));
        EXPECT_EQ(&HolderOf(bag), &Person());
    }

    void PostAGiftHome()
    {
        Visit("GlimmosGifts");
        ItemDraggable& toy = Thing("I_200_0_Teddy");
        // The id is taken before the toy is packed; the same id must come out of the box at home.
        teddy = toy.InstanceID();
        finger->Carry(toy, PointOf("PackingRobot/Spot"));
        // The robot needs time to pack before the box can be sent off. Afterwards no box may be
        // left in the shop.
        Wait(4.5);
        finger->Tap(At("SendingStation/Send"));
        Wait(5);
        EXPECT_THAT(Items("GiftBox"), testing::IsEmpty());
    }

    void OpenItAtHome()
    {
        Visit("HomeAreaMain");
        finger->Tap(Thing("GiftBox").GetObject());
        Wait(1);
        finger->Carry(Known(teddy), Finger::PointOf(At("HomeSofa")) + Vec2{0, 3});
    }

    void AddAnArmchair()
    {
        finger->Tap(Find("Decorate"));
        finger->Tap(*Find("Tabs").FindChild("Livingroom"));
        for (const auto* cell : engine::FindAll<HomeCustomization::DecorItem>())
            if (cell->PrefabName() == kArmchair) {
                finger->PullOut(cell->GetObject(), {-1, -9});
                break;
            }
        finger->Tap(*Find("Editor").FindChild("Screen/Tools/Done"));
        // Read after the editor is closed, so it is the place where the armchair really stands and
        // not the point where the finger let go.
        armchairPlace = Find(kArmchair).GetTransform().Position().XY();
        // Let go 5 above the armchair, the person ends up in it, which makes the armchair their
        // holder.
        FetchThemTo(armchairPlace + Vec2{0, 5});
        EXPECT_EQ(&HolderOf(Person()).GetObject(), &Find(kArmchair));
    }

    void TakeAPhoto()
    {
        ItemDraggable& camera = Thing("I_302_0_Camera");
        finger->Carry(camera, armchairPlace + Vec2{-4, 0});
        finger->Tap(camera.GetObject());
        Wait(1);
        print = Newest("I_6300_0_Photo").InstanceID();
        // Keeps the picture itself, since a print with the right id could still show something
        // else after the restart.
        photo = PictureOn(Known(print));
        EXPECT_TRUE(std::filesystem::exists(DataFolder() + "/Photos/Other/photo_instant0.png"));
    }

    void FindItAtHome()
    {
        Visit("HomeAreaMain");
        EXPECT_LT(Distance(Find(kArmchair).GetTransform().Position().XY(), armchairPlace), 0.01f);
        EXPECT_EQ(&HolderOf(Person()).GetObject(), &Find(kArmchair));
        // A superset is enough, because the raincoat has been added to what the person was made
        // with.
        EXPECT_THAT(Outfit(), testing::IsSupersetOf(madeWith));
        EXPECT_THAT(Outfit(), Contains("Raincoat"));
        EXPECT_EQ(&HolderOf(Known(shoppingBag)), &Person());
        EXPECT_EQ(&HolderOf(Known(hat)), &Known(shoppingBag));
        EXPECT_TRUE(SavableItemLoader::GetItemByID(teddy));
        EXPECT_TRUE(PictureOn(Known(print)) == photo);
    }

    void FindItInTheBakery()
    {
        Visit("VerurEvezMain");
        EnterTheBakery(); // the card is still in the reader
        EXPECT_TRUE(IsBaked(Known(pie)));
        EXPECT_FALSE(The<CookingContainer>("BrickOven").IsActive());
    }

    void FindNothingTwice()
    {
        // Person, bag and toy have all changed rooms. An id found twice would mean that a copy
        // stayed behind, and none that the thing was lost.
        const std::vector<std::string> town = Census();
        EXPECT_THAT(town, Not(Contains(croissant)));
        for (const std::string& id : {std::string(kPerson), pie, hat, shoppingBag, teddy, print})
            EXPECT_THAT(town, Contains(id).Times(1));
    }

    // Getting about

    void ArriveIn(const std::string& scene)
    {
        Wait(2.5);
        // Throws instead of noting a failure, because the following steps would otherwise touch
        // things in the wrong room.
        if (engine::Scenes::Active().Name() != scene)
            throw std::runtime_error("in " + engine::Scenes::Active().Name() + " instead of " + scene);
    }

    /// By way of the town.
    void Visit(const std::string& firstRoom)
    {
        if (engine::Scenes::Active().Name() != "MainMap") {
            finger->Tap(Find("TownButton"));
            ArriveIn("MainMap");
        }
        // If no house leads to the room, nothing is tapped and ArriveIn reports that the game is
        // still on the map.
        for (const MainMapLocation* house : engine::FindAll<MainMapLocation>())
            if (engine::NameOf(house->SceneName()) == firstRoom) {
                const auto wall = [name = house->Name()] { return TownPlay::WallOf(name); };
                finger->SwipeTo(wall);
                // The wall is located again after the swipe, which has moved it on the screen.
                finger->TapPixel(wall());
                break;
            }
        ArriveIn(firstRoom);
    }

    void EnterTheBakery()
    {
        finger->Tap(At("DoorToBakery/Way"));
        ArriveIn("VerurEvezBakery");
    }

    void FetchThemTo(Vec2 point)
    {
        // The button opens and closes the bar, so it is tapped first only if the bar is closed.
        // The last tap closes it again.
        if (!SelectionBarController::IsAvatarSelectionActive())
            finger->Tap(Find("BarButton"));
        finger->Carry(Person(), point);
        finger->Tap(Find("BarButton"));
    }

    // Looking

    static ItemDraggable& Known(const std::string& id)
    {
        // Checked first so that a missing thing is reported with its id and the room.
        if (!SavableItemLoader::GetItemByID(id))
            throw std::runtime_error(id + " is not in " + engine::Scenes::Active().Name());
        return ItemById(id);
    }
    // Looked up anew on each call, so no reference is carried over from one room to the next.
    static ItemDraggable& Person() { return Known(kPerson); }
    static ItemDraggable& Thing(const std::string& name)
    {
        for (ItemDraggable* item : Items(name))
            if (item->GetObject().IsActive() && !item->ClicksDisabled())
                return *item;
        throw std::runtime_error("no " + name + " is within reach");
    }
    static ItemDraggable& Newest(const std::string& name)
    {
        // Takes the last entry of Items for the one made last.
        if (Items(name).empty())
            throw std::runtime_error("no " + name + " was made");
        return *Items(name).back();
    }
    static ItemDraggable& Garment(const std::string& id)
    {
        // All garments share the name StylingItem and differ in the id of the clothing they
        // provide.
        for (ItemDraggable* item : Items("StylingItem"))
            if (item->GetActionOfType<ActionStylingItemProvider>()->DressUpItem()->GetItemID() == id)
                return *item;
        throw std::runtime_error("the room has no " + id);
    }
    static ItemBase& HolderOf(const ItemBase& item)
    {
        // Returns the item that owns the container, not the container. Callers compare addresses,
        // so the holder must be that very object and not one of the same kind.
        if (!item.IsInsideContainer())
            throw std::runtime_error(item.Name() + " lies on the floor");
        return *item.GetParentContainer()->SelfItem();
    }
    static Vec2 PointOf(const std::string& path) { return Finger::PointOf(At(path)); }
    static Vec2 OnThem(const std::string& part) { return Finger::PointOf(*Person().GetObject().FindChild(part)); }
    static std::vector<std::string> Outfit() { return WornBy(*Person().Get<AttachmentsHandler>()); }
    static bool IsBaked(const ItemBase& food)
    {
        return food.GetActionOfType<ActionCook>()->CurrentCookState() == ActionCook::CookState::Baked;
    }
    static std::vector<char> PictureOn(const ItemBase& print)
    {
        // Reads the texture back and packs it as PNG without alpha, so that two pictures can be
        // compared byte by byte.
        const engine::Sprite& sprite =
            *print.GetObject().FindChild("Photo")->Get<engine::SpriteRenderer>()->GetSprite();
        return sprite.GetTexture().Read().ToPng(engine::Image::Alpha::Drop);
    }

    // Empty until OpenTheGame fills them, so no other step may run before it.
    std::optional<ErrorLog> errors;
    std::optional<Finger> finger;

    // What the afternoon leaves behind, by id.
    std::vector<std::string> madeWith;
    std::string croissant, pie, hat, shoppingBag, teddy, print;
    Vec2 armchairPlace;
    std::vector<char> photo;
};

TEST_F(AfternoonTest, AllThatAChildDidIsThereAfterARestart)
{
    OpenTheGame();
    MakeAPerson();
    TakeThemToTheBakery();
    BakeAndEatACroissant();
    BakeAPieForLater();
    PutOnARaincoat();
    BuyAHat();
    PostAGiftHome();
    OpenItAtHome();
    AddAnArmchair();
    TakeAPhoto();

    Restart();
    FindItAtHome();
    FindItInTheBakery();
    FindNothingTwice();
    // Covers the second run; Restart has already checked the first.
    EXPECT_EQ(errors->Text(), "");
}

} // namespace
