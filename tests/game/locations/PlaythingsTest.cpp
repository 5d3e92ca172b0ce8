/*
 * Tries out single toys by dropping them on each other, on the floor, under an avatar or into the
 * bathtub. Items are spawned at a few fixed points or taken from the scene, and checks go by
 * counts, pictures, sounds and effects. After a Reload, items have to be looked up again, as
 * earlier references belong to the scene before it.
 */
#include "game/items/spawning/ActionReplaceItemByAnimation.h"
#include "game/locations/home/BathBomb.h"
#include "game/people/SavableAvatar.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/shops/packing/ActionPackingPaperReceive.h"
#include "tests/support/Worktop.h"

using namespace VidorudIvode;

namespace {

class PlaythingsTest : public Worktop {
protected:
    /// One of the room's avatars, brought to the free floor.
    ItemDraggable& Visitor()
    {
        // The first avatar found is kept and later roots are skipped. The scene must hold at least
        // one.
        SavableAvatar* avatar = nullptr;
        for (engine::Object* root : engine::Scenes::Active().Roots())
            if (!avatar)
                avatar = root->GetInChildren<SavableAvatar>();
        Drop(*avatar->Get<ItemDraggable>(), kLeft);
        return *avatar->Get<ItemDraggable>();
    }
    /// Lets go with the item's feet at that point.
    void SetDown(const ItemDraggable& item, Vec2 feet)
    {
        // The finger holds the middle, so the target is shifted by the distance from feet to
        // middle. With the feet at (0, -10) and the middle at (0, -8), the finger goes to (3, -8)
        // to set the feet at (3, -10).
        const Vec2 grip = Middle(item) - Place(item);
        PickUp(item);
        CarryTo(feet + grip, 0.8);
        Release(feet + grip);
    }
};

TEST_F(PlaythingsTest, ABatteryAndABulbMakeOneCircuit)
{
    DropOn(Spawn("I_1510_0_Battery", kLeft), Spawn("I_1511_0_LightBulb", kMiddle));
    EXPECT_EQ(Count("Circuit"), 1u);
    EXPECT_EQ(Count("Battery") + Count("LightBulb"), 0u);
}

TEST_F(PlaythingsTest, AnItemIsReplacedOnlyByTheAnimationThatItLists)
{
    engine::Object& part = engine::NewObject("Replace", &Spawn("I_131_0_Banana", kMiddle).GetObject());
    auto& action = part.Add<ActionReplaceItemByAnimation>();
    ASSERT_TRUE(engine::FromJson(R"({"data": [["@I_3020_0_Fondue", "ItemShake"]]})", action));
    action.Validate();
    // An animation that is not listed is refused. After the listed one has been accepted, a second
    // call is refused too, so one banana cannot become two fondues.
    EXPECT_FALSE(action.ReplaceItem(AnimationName::ItemDough));
    EXPECT_TRUE(action.ReplaceItem(AnimationName::ItemShake));
    EXPECT_FALSE(action.ReplaceItem(AnimationName::ItemShake));
    Frames(2);
    EXPECT_EQ(Count("Fondue"), 1u);
    EXPECT_EQ(Count("Banana"), 0u);
}

TEST_F(PlaythingsTest, AGiftBoxKeepsItsPaperAndStaysPlainForAnUnknownOne)
{
    auto& box = Action<ActionPackingPaperReceive>(Spawn("I_4608_1_GiftBox", kMiddle));
    // An id without a matching paper is dropped on loading and not written back.
    box.LoadComponentDataFromJSON(R"({"packingPaperID":"nosuch"})");
    EXPECT_EQ(box.GetComponentDataJSON(), R"({"packingPaperID":""})");
    box.ApplyPackingPaper(engine::Assets::Find<PackingPaperDataSO>("Scriptable Objects/PackingPapers/Stars"));
    // Copied by value, because the box does not outlive the Reload.
    const engine::Color tint = box.PackingPaperData()->Color;

    Reload();
    EXPECT_EQ(Picture(Only("GiftBox")).GetColor(), tint);
    // A single child shows that loading did not add a second picture.
    EXPECT_EQ(Action<ActionPackingPaperReceive>(Only("GiftBox")).GetObject().Children().size(), 1u);
}

TEST_F(PlaythingsTest, ANewBathBombFadesTheLastOneOut)
{
    StartAt("HomeAreaMain", -27);
    const auto& tub = *Find("Bathtub").GetInChildren<ActionBathBombReceiver>();
    Carry(Only("I_3140_0_BathBomb"), {-27, -1});
    Carry(Only("I_3140_1_BathBomb"), {-27, -1});
    EXPECT_EQ(Count("BathBomb"), 0u);
    const auto fizz = tub.GetAllInChildren<engine::ParticleSystem>();
    ASSERT_EQ(fizz.size(), 2u);
    // The older effect comes first: it has stopped but is still there while it fades, and 4.2
    // seconds later just the newer one is left.
    EXPECT_TRUE(!fizz[0]->IsPlaying() && fizz[1]->IsPlaying());
    Wait(4.2);
    EXPECT_EQ(tub.GetAllInChildren<engine::ParticleSystem>(), std::vector{fizz[1]});
}

TEST_F(PlaythingsTest, TheCushionSoundsWhenSomeoneLandsOnItButNotWhenTheyPass)
{
    Spawn("I_2058_0_WhoopeeCushion", kMiddle);
    ItemDraggable& avatar = Visitor();
    // Samples ten times, 0.1 seconds apart, and keeps the highest count, so that a short sound is
    // not missed.
    const auto soundsAfterMoveTo = [&](Vec2 feet) {
        SetDown(avatar, feet);
        int most = 0;
        for (int i = 0; i < 10; ++i, Wait(0.1))
            most = std::max(most, Playing("FartPillow"));
        return most;
    };
    EXPECT_EQ(soundsAfterMoveTo(kRight), 0);
    EXPECT_GT(soundsAfterMoveTo(kMiddle + Vec2{0, 0.5f}), 0);
}

TEST_F(PlaythingsTest, AKeyboardDropsWhatIsOnItWhenFoldedAndStaysOpenWhilePlayed)
{
    ItemDraggable& keyboard = Spawn("I_3141_0_Keyboard", kMiddle);
    const auto isOpen = [&] { return Picture(keyboard).GetTransform().LocalPosition().y > 0; };
    const auto tap = [&] {
        // Taps beside the middle, where the banana and the visitor are put.
        Tap(kMiddle + Vec2{2, 0.6f});
        Wait(1);
    };
    tap();
    const ItemDraggable& banana = Spawn("I_131_0_Banana", kMiddle + Vec2{0, 3});
    ASSERT_TRUE(banana.IsInsideContainer());
    tap();
    EXPECT_FALSE(isOpen() || banana.IsInsideContainer());

    tap();
    Drop(Visitor(), kMiddle + Vec2{0, 0.6f});
    ASSERT_TRUE(keyboard.HasItemsInsideContainer());
    Reload();
    // Spelled out instead of using the lambdas, since isOpen refers to the keyboard from before
    // the Reload.
    Tap(kMiddle + Vec2{2, 0.6f});
    EXPECT_GT(Picture(Only("Keyboard")).GetTransform().LocalPosition().y, 0);
}

} // namespace
