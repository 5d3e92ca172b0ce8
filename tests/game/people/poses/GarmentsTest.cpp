/*
 * Dresses and undresses people by finger, by menu and by direct calls, then checks what is worn,
 * held or left in the room. The fixture opens a room and offers helpers that lay a garment down
 * and carry it onto someone. Many tests start the room again to see what was saved; people and
 * garments are then looked up afresh, since earlier references belong to the room as it was. A
 * second fixture adds a kiss stopped halfway, when a substitute has taken the place of the held
 * frog.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/render/SortingGroup.h"
#include "engine/render/SpriteRenderer.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/people/AvatarRoster.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/clothes/ActionStylingItemReceiver.h"
#include "game/people/clothes/StylingItemController.h"
#include "game/people/clothes/StylingItemDataComponent.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/Posing.h"

using namespace VidorudIvode;
using testing::Contains;
using testing::Not;

namespace {

constexpr const char* kRoom = "DizerovEzavStadium";
constexpr const char* kSam = "Avatar_Sam";

// Opens the room before each test but puts nobody in place; tests do that themselves, since the
// room can be restarted in between.
class GarmentsTest : public Posing {
protected:
    GarmentsTest() { Start(kRoom); }

    // Puts Sam at the same spot on each call, so distances in the tests hold; tests call it again
    // after a restart to bring him back there.
    SavableAvatar& Sam() { return Stand(kSam, {-4, -8}); }
    ItemDraggable& Lay(const std::string& id, Vec2 at)
    {
        ItemDraggable& garment = *SavableItemLoader::SpawnItemDraggable({at, 0}, *Item(id));
        garment.FindNewPlacement();
        Wait(1);
        return garment;
    }
    /// By a finger, so that it is saved.
    void Dress(SavableAvatar& avatar, const std::string& id)
    {
        Carry(Lay(id, PlaceOf(avatar) + Vec2(-8, 1)).GetBoundsCollider()->GetCenterPos(), PlaceOf(avatar) + Vec2(0, 3));
        // A failed ASSERT leaves only this helper, not the test that called it; such macros also
        // need a function that returns void.
        ASSERT_THAT(Worn(*avatar.GetAttachmentsHandler()), Contains(id));
    }
    static Vec2 HeadOf(SavableAvatar& avatar, const char* point)
    {
        return avatar.GetObject().FindChild(std::string("Figure/Head/") + point)->GetTransform().Position().XY();
    }
};

TEST_F(GarmentsTest, AScaledDownGarmentIsLiftedByHalfOfWhatItLost)
{
    ItemDraggable& garment = *SavableItemLoader::SpawnItemDraggable({}, *Item("Jeans"));
    garment.GetObject().FindChild("Visual")->GetTransform().SetLocalScale({0.5f, 0.5f, 1});
    // Height 2 at scale 0.5 leaves 1, so 1 is lost and the garment rises by half of that, from 0
    // to 0.5.
    garment.GetBoundsCollider()->GetBoxCollider().SetSize({1, 2});
    garment.GetInChildren<StylingItemController>()->UpdatePosition();
    EXPECT_FLOAT_EQ(PlaceOf(garment).y, 0.5f);
}

TEST_F(GarmentsTest, ACoatEnclosesItsHangerUntilItIsPickedUp)
{
    Start("ZinnabelFirstFloor");
    Stand("Avatar_Uma", {-36, -9});
    ItemDraggable& coat = *Garments("Raincoat").at(0);
    ItemsContainer* hanger = coat.GetParentContainer();
    const auto orderOf = [&](const std::string& part) {
        return coat.GetObject().FindChild("Visual/Hanging/Figure/" + part)->Get<engine::SortingGroup>()->Order();
    };
    // While the coat hangs, its own sorting group is off, so that rear and front are ordered
    // separately and the hanger can come between -2 and 500. Once the coat leaves the hanger, the
    // group is on again and holds its parts together.
    EXPECT_FALSE(coat.Get<engine::SortingGroup>()->IsEnabled());
    EXPECT_EQ(orderOf("Rear"), -2);
    EXPECT_EQ(orderOf("Front"), 500);

    const Vec2 hung = coat.GetBoundsCollider()->GetCenterPos();
    Carry(hung, {-42, -8});
    EXPECT_FALSE(coat.IsInsideContainer());
    EXPECT_TRUE(coat.Get<engine::SortingGroup>()->IsEnabled());
    Carry(coat.GetBoundsCollider()->GetCenterPos(), hung);
    EXPECT_EQ(coat.GetParentContainer(), hanger);
    EXPECT_FALSE(coat.Get<engine::SortingGroup>()->IsEnabled());
}

TEST_F(GarmentsTest, ARecordOfAnUnknownItemIsKeptAndTheRoomLoads)
{
    ItemDraggable& garment = Lay("Tee", {-4, -9});
    const std::string id = garment.InstanceID();
    // Puts an ID that the catalogue does not have into the garment's record, which the restart
    // then has to save and load.
    garment.GetInChildren<StylingItemDataComponent>()->LoadComponentDataFromJSON(
        R"({"dressUpItemData":{"itemID":"Top_Gone","category":2}})");
    Start(kRoom);
    // Sam plays no part in this test; finding him shows that the room was loaded in spite of the
    // record.
    EXPECT_NE(SavableIDs::Find(kSam), nullptr);
    ASSERT_NE(SavableItemLoader::GetItemByID(id), nullptr);
    EXPECT_THAT(SavableItemLoader::GetItemByID(id)->GetInChildren<StylingItemDataComponent>()->GetComponentDataJSON(),
                testing::HasSubstr("Top_Gone"));
}

TEST_F(GarmentsTest, AFingerPullsOffAHatButNotFromTheFaceOrByATap)
{
    SavableAvatar& sam = Sam();
    Dress(sam, "WitchHat");
    EXPECT_TRUE(Garments("WitchHat").empty());
    // A tap at either point leaves the hat on; it takes a drag from the crown, which must move the
    // hat and not Sam.
    for (const char* tapped : {"Chin", "Crown"}) {
        Tap(HeadOf(sam, tapped));
        EXPECT_THAT(Worn(Person(kSam)), Contains("WitchHat")) << tapped;
    }

    const Vec2 stood = PlaceOf(sam);
    Carry(HeadOf(sam, "Crown"), stood + Vec2(-8, 1));
    EXPECT_EQ(PlaceOf(sam), stood);
    Start(kRoom);
    EXPECT_THAT(Worn(Person(kSam)), Not(Contains("WitchHat")));
    ASSERT_EQ(Garments("WitchHat").size(), 1u);
    EXPECT_NEAR(PlaceOf(*Garments("WitchHat")[0]).x, stood.x - 8, 1);
}

TEST_F(GarmentsTest, AFingerPullsOffGloves)
{
    SavableAvatar& sam = Sam();
    Dress(sam, "Gloves");
    const Vec2 stood = PlaceOf(sam);
    Carry(sam.GetObject().FindChild("LeftHand/Glove")->GetTransform().Position().XY(), stood + Vec2(-8, 1));
    EXPECT_EQ(PlaceOf(sam), stood);
    EXPECT_THAT(Worn(Person(kSam)), Not(Contains("Gloves")));
    EXPECT_EQ(Garments("Gloves").size(), 1u);
}

TEST_F(GarmentsTest, ADispenserGivesOneOfItsGarmentsWhichIsSaved)
{
    const auto dispensed = [] {
        size_t count = 0;
        // Which of the four comes out is left open, so all are counted together.
        for (const char* id : {"Socks", "Socks_Stripes", "Socks_Dots", "Mittens"})
            count += Garments(id).size();
        return count;
    };
    const Vec2 beside = PlaceOf(Sam()) + Vec2(-10, -1);
    engine::Copy(SavableItemLoader::FindPrefabObject("I_2022_0_SockBasket")->GetObject(), beside);
    Wait(1);
    Tap(beside + Vec2(0, 0.7f));
    Wait(1);
    Start(kRoom);
    EXPECT_EQ(dispensed(), 1u);
}

TEST_F(GarmentsTest, APieceHandedToTheRoomIsNotWornAgainOnTheNextVisit)
{
    Dress(Sam(), "Raincoat");
    EXPECT_TRUE(AttachmentHandlerExtensions::TryRemoveDraggableItem(Person(kSam), *Item("Raincoat")));
    // The second call finds nothing to take off; it must say so and not produce another raincoat.
    EXPECT_FALSE(AttachmentHandlerExtensions::TryRemoveDraggableItem(Person(kSam), *Item("Raincoat")));
    Start(kRoom);
    EXPECT_THAT(Worn(Person(kSam)), Not(Contains("Raincoat")));
    EXPECT_EQ(Garments("Raincoat").size(), 1u);
}

TEST_F(GarmentsTest, WhatIsTakenOffLandsInTheHandInItsPresentColoursAndCanBePutOnAgain)
{
    SavableAvatar& sam = Sam();
    Dress(sam, "Raincoat");
    OpenCategory(sam, "Undress");
    EXPECT_TRUE(Garments("Raincoat").empty()) << "the garment behind the icon is not saved";
    // Dyed after the category was opened, so the garment already prepared for the icon must still
    // come out purple.
    AttachmentHandlerExtensions::SetItemColor(Person(kSam), Category::Jacket, {Palette("Purple")}, kSam);
    Wait(0.8);

    Choose("Raincoat");
    Wait(2.5);
    EXPECT_THAT(Worn(Person(kSam)), Not(Contains("Raincoat")));
    Start(kRoom);
    ASSERT_EQ(Garments("Raincoat").size(), 1u);
    EXPECT_TRUE(Avatar(kSam).ItemController()->LeftHandContainer().ContainsItem(*Garments("Raincoat")[0]));
    EXPECT_EQ(ItemOf(*Garments("Raincoat")[0])->GetCustomColorPalette(0)->PaletteID(), "Purple");

    // The way back: the item in the left hand offers the animation that puts it on. The colour
    // must travel along, and neither hand nor room may keep a copy.
    OpenCategory(Sam(), "ItemLeft");
    Choose("PuttingOnUpperBodyClothing");
    Wait(2.5);
    EXPECT_EQ(Tint(Person(kSam), "jacket"), MainColor("Purple"));
    EXPECT_TRUE(Garments("Raincoat").empty());
    EXPECT_TRUE(Avatar(kSam).ItemController()->GetHeldItems().empty());
}

TEST_F(GarmentsTest, ContactLensesComeOutAgainAndTheOwnEyesComeBackForGood)
{
    const std::string made = AvatarRoster::SaveNewAvatarData(AvatarAgeCategory::Adult);
    // Body and eyes are saved and the avatar is assigned to the room before it starts, so that the
    // start finds a complete person to load.
    for (const char* item : {"Body_Adult_Sand", "Eyes_Dots"})
        DataManager::SaveData(item, DressUpItemData::Of(*Item(item)), made);
    AvatarsSceneDataManager::SetAvatarsSceneName(made, kRoom);
    Start(kRoom);
    // Three sources of own eyes: two avatars with either a whole eye item or just an iris, and the
    // one made above from saved data.
    for (const auto& [id, own] :
         {std::pair("Avatar_Hugo", "Eyes_Smiling"), {"Avatar_Lou", "Iris_Ocean"}, {made.c_str(), "Eyes_Dots"}}) {
        SavableAvatar& avatar = Stand(id, {-4, -8});
        Give(avatar, "I_7411_0_ContactLens", AnimatedBodyPart::LeftArm);
        Wait(2.5);
        EXPECT_THAT(Worn(Person(id)), Contains("Iris_Heart"));
        OpenCategory(avatar, "Undress");
        Choose("Iris_Heart");
        Wait(2.5);
        Start(kRoom);
        EXPECT_THAT(Worn(Person(id)), testing::AllOf(Contains(own), Not(Contains("Iris_Heart"))));
        EXPECT_TRUE(Avatar(id).ItemController()->HasItemInHand(AnimatedBodyPart::LeftArm)) << id;
    }
}

TEST_F(GarmentsTest, ABabyCanBeChanged)
{
    const char* const room = "HomeAreaMain";
    const char* const id = "Avatar_Bo";
    Start(room);
    Dress(Stand(id, {-4, -8}), "Small_Diaper");
    for (const char* piece : {"Small_Diaper", "Pacifier"}) {
        OpenCategory(Avatar(id), "Undress");
        Choose(piece);
        Wait(2.5);
    }
    Start(room);
    EXPECT_THAT(Worn(Person(id)),
                testing::AllOf(Contains("Wrap_Stars"), Not(Contains("Small_Diaper")), Not(Contains("Pacifier"))));
    EXPECT_EQ(Garments("Small_Diaper").size() + Garments("Pacifier").size(), 2u);
}

TEST_F(GarmentsTest, WhoLiesIsDressedOnTheBodyAndNotHighAboveIt)
{
    SavableAvatar& sam = Sam();
    sam.GetAnimationController()->PlayAnimation(Animation("PoseLaying"));
    Wait(1);
    // The miss comes first, because once a beret is on, the check could no longer tell whether the
    // second drop did it. Both points are worked out here, after the pose has been taken.
    for (const auto& [at, isOnBody] : {std::pair(PlaceOf(sam) + Vec2(0, 6), false), {HeadOf(sam, "Crown"), true}}) {
        Carry(Lay("Beret", PlaceOf(sam) + Vec2(8, 0)).GetBoundsCollider()->GetCenterPos(), at);
        EXPECT_EQ(Person(kSam).IsItemSelected("Beret"), isOnBody);
    }
}

TEST_F(GarmentsTest, ADressDropsForATopWhichBringsABottomAndToddlersRefuseIt)
{
    SavableAvatar& sam = Sam();
    Dress(sam, "DressSun");
    Dress(sam, "Hoodie_Dog");
    EXPECT_EQ(Garments("DressSun").size(), 1u);
    // Lou is offered the dress that Sam dropped directly, without a finger, so the refusal has to
    // come from the receiver.
    EXPECT_FALSE(
        Avatar("Avatar_Lou")
            .GetItemBase()
            ->GetActionOfType<ActionStylingItemReceiver>()
            ->TryStartActionFromAnimation(*Garments("DressSun")[0]->GetActionOfType<ActionStylingItemProvider>()));
    Start(kRoom);
    EXPECT_THAT(Worn(Person(kSam)), testing::AllOf(Contains("Hoodie_Dog"), Not(Contains("DressSun"))));
    EXPECT_NE(Shown(Person(kSam), "bottom"), nullptr);
    Dress(Sam(), "DressSun");
    EXPECT_EQ(Garments("Hoodie_Dog").size(), 1u);
    EXPECT_TRUE(Garments("Shorts").empty()) << "they came with the hoodie";
}

TEST_F(GarmentsTest, LegsThatWereBaredStayBareUnderANewTop)
{
    Sam();
    // Taking the shorts off on purpose is what differs from a dress covering them: a bottom
    // removed this way is not brought back by the next top.
    ASSERT_TRUE(AttachmentHandlerExtensions::TryRemoveDraggableItem(Person(kSam), *Item("SportShorts")));
    Dress(Avatar(kSam), "Hoodie_Dog");
    Start(kRoom);
    EXPECT_THAT(Worn(Person(kSam)), Contains("Hoodie_Dog"));
    EXPECT_EQ(Shown(Person(kSam), "bottom"), nullptr);
}

TEST_F(GarmentsTest, ATopInPlaceOfAOnesieBringsABottom)
{
    SavableAvatar& lou = Stand("Avatar_Lou", {-4, -8});
    Dress(lou, "Small_Onesie");
    Dress(lou, "Small_Hoodie_Frog");
    EXPECT_NE(Shown(Person("Avatar_Lou"), "bottom"), nullptr);
}

TEST_F(GarmentsTest, DefaultClothesThatADressCoveredComeBackWithTheNextTopOrBottom)
{
    // The second pass goes on from the first: the dress pushes off the hoodie, and the jeans must
    // then bring the default Tee and not that hoodie.
    for (const auto& [next, byDefault] : {std::pair("Hoodie_Dog", "Shorts"), std::pair("Jeans", "Tee")}) {
        Dress(Sam(), "DressSun");
        ASSERT_TRUE(AttachmentHandlerExtensions::TryRemoveDraggableItem(Person(kSam), *Item("DressSun")));
        Start(kRoom);
        Dress(Sam(), next);
        EXPECT_THAT(Worn(Person(kSam)), Contains(byDefault));
        EXPECT_TRUE(Garments(byDefault).empty());
    }
}

TEST_F(GarmentsTest, DefaultShortsThatWereTakenOffStayOffAndLieThereOnce)
{
    SavableAvatar& sam = Sam();
    Lay("Shorts", PlaceOf(sam) + Vec2(4, 0)); // a friend's
    const auto changeDressForTop = [&] {
        Dress(sam, "DressSun");
        Dress(sam, "Hoodie_Dog");
    };
    changeDressForTop();
    // Still just the friend's pair: the default shorts went under the dress and came back without
    // ever lying on the floor.
    EXPECT_EQ(Garments("Shorts").size(), 1u);
    ASSERT_TRUE(AttachmentHandlerExtensions::TryRemoveDraggableItem(Person(kSam), *Item("Shorts")));
    // Sam's own pair now lies in the room as well, which makes two, and the hoodie must not
    // conjure up a third.
    changeDressForTop();
    EXPECT_EQ(Shown(Person(kSam), "bottom"), nullptr);
    Dress(sam, "Jeans"); // from then on the shorts are forgotten
    changeDressForTop();
    EXPECT_NE(Shown(Person(kSam), "bottom"), nullptr);
    // The friend's pair and the one taken off; those now worn are not counted.
    EXPECT_EQ(Garments("Shorts").size(), 2u);
}

TEST_F(GarmentsTest, DefaultClothesInAnotherShadeAreKept)
{
    SavableAvatar& sam = Sam();
    const auto shaded = [](const char* id) {
        // A clone, so that the slider changes this copy and not the catalogue's shorts.
        const std::shared_ptr<ItemBaseSO> garment = Item(id)->Clone();
        garment->GetOwnColorPalette(0)->SetSliderValue(1);
        return garment;
    };
    Dress(sam, "Jeans");
    sam.GetAttachmentsHandler()->SetItem(shaded("Shorts").get());
    Dress(sam, "DressSun");
    // In the default shade they would not be dropped at all; here one pair falls, and the next top
    // must not add a second.
    EXPECT_EQ(Garments("Shorts").size(), 1u);
    Dress(sam, "Hoodie_Dog");
    EXPECT_EQ(Garments("Shorts").size(), 1u);
}

// The kiss is left running, so a test can let it end, leave the room or drag the substitute away.
class FrogKissTest : public GarmentsTest {
protected:
    /// Until the substitute shows.
    ItemDraggable& Kiss(SavableAvatar& avatar)
    {
        ItemDraggable& frog = Give(avatar, "I_4102_0_FrogPrince", AnimatedBodyPart::LeftArm);
        avatar.GetAnimationController()->PlayAnimation(Animation("KissingPrinceFrog"));
        Wait(0.8);
        EXPECT_FALSE(frog.GetObject().IsActive());
        return frog;
    }
};

TEST_F(FrogKissTest, CrownsForGoodDropsWhatWasWornAndIsReportedOnce)
{
    int reports = 0;
    const auto kissToTheEnd = [&] {
        // Added on each kiss, so the second one is heard even if the restart dropped the first
        // handler; the comparison adds 0 or 1.
        RuvuDiverAnalytics::RuvuDiverWrapper::OnEventSend().Add(
            this, [&](const std::string& label) { reports += label.find("kissed_frog") != label.npos; });
        ItemDraggable& frog = Kiss(Sam());
        Wait(3);
        EXPECT_TRUE(frog.GetObject().IsActive());
        EXPECT_TRUE(Avatar(kSam).ItemController()->LeftHandContainer().ContainsItem(frog));
        Avatar(kSam).ItemController()->RemoveAllHeldItems();
    };
    Dress(Sam(), "CatEars");
    kissToTheEnd();
    ASSERT_EQ(Garments("CatEars").size(), 1u);
    EXPECT_FALSE(Garments("CatEars")[0]->IsInsideContainer());

    Start(kRoom);
    EXPECT_THAT(Worn(Person(kSam)), testing::AllOf(Contains("Head__7Ca"), Not(Contains("CatEars"))));
    kissToTheEnd();
    // The second kiss finds Head__7Ca already worn and reports nothing.
    EXPECT_EQ(reports, 1);
}

TEST_F(FrogKissTest, LeavingDuringItSavesTheRealFrogInTheHand)
{
    // The ID is copied before the restart; afterwards it tells the real frog from the substitute,
    // which must not be saved.
    const std::string id = Kiss(Sam()).InstanceID();
    Start(kRoom);
    const std::vector<ItemBase*> held = Avatar(kSam).ItemController()->GetHeldItems();
    ASSERT_EQ(held.size(), 1u);
    EXPECT_EQ(held[0]->InstanceID(), id);
    EXPECT_TRUE(held[0]->GetObject().IsActive());
}

TEST_F(FrogKissTest, DraggingTheSubstituteDragsTheRealFrogEachTime)
{
    SavableAvatar& sam = Sam();
    for (const float aside : {-8.0f, -12.0f}) {
        const ItemDraggable& frog = Kiss(sam);
        // The finger goes to the collider in the left hand, since the real frog is inactive and
        // offers nothing to touch.
        Carry(sam.ItemController()->LeftHandContainer().GetInChildren<BoundsCollider>()->GetCenterPos(),
              PlaceOf(sam) + Vec2(aside, 1));
        EXPECT_TRUE(frog.GetObject().IsActive());
        EXPECT_NEAR(PlaceOf(frog).x, PlaceOf(sam).x + aside, 1);
        EXPECT_THAT(Worn(Person(kSam)), Not(Contains("Head__7Ca")));
    }
}

TEST_F(GarmentsTest, ATurningHoopIsTakenWhereItIsSeen)
{
    for (SavableAvatar* person : {&Sam(), &Stand("Avatar_Lou", {4, -8})}) {
        ItemDraggable& hoop = Give(*person, "I_8216_0_HulaHoop", AnimatedBodyPart::LeftArm);
        person->GetAnimationController()->PlayAnimation(Animation("HulaHoop"));
        Wait(1);
        // Only with the real hoop hidden do the sprite and the collider found in the hand belong
        // to its substitute.
        ASSERT_FALSE(hoop.GetObject().IsActive());
        const ItemsContainer& hand = person->ItemController()->LeftHandContainer();
        const engine::Rect seen = hand.GetInChildren<engine::SpriteRenderer>()->Bounds();
        const engine::Rect taken = hand.GetInChildren<BoundsCollider>()->GetBoxCollider().Bounds();
        EXPECT_LT(Distance(taken.Center(), seen.Center()), 0.1f);
        EXPECT_LT(Distance(taken.Size(), seen.Size()), 0.5f); // it swings
    }
}

TEST_F(GarmentsTest, RandomOutfitsCanBeWornTogether)
{
    for (const AttachmentsHandler* person : {&Person(kSam), &Person("Avatar_Lou")})
        for (int draw = 0; draw < 500; ++draw) {
            int dresses = 0, tops = 0, bottoms = 0;
            for (const ItemBaseSO* item : AttachmentHandlerExtensions::GetRandomClothes(*person, -1)) {
                ASSERT_TRUE(Share(item->Data().avatarAgeCategory, person->GetAvatarAgeCategory())) << item->GetItemID();
                dresses += item->GetCategory() == Category::Dresses;
                tops += CategoryExtensions::IsTopCategory(item->GetCategory());
                bottoms += CategoryExtensions::IsBottomCategory(item->GetCategory());
            }
            // Tops may be layered and are not limited; a second bottom is ruled out, and a dress
            // allows neither.
            ASSERT_LE(bottoms, 1);
            ASSERT_FALSE(dresses > 0 && tops + bottoms > 0);
        }
}

} // namespace
