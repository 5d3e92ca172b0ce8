/*
 * Checks how the effects manager attaches copies of a particle effect to items, sizes them, limits
 * their number and removes them again. One short, non-looping effect stands in for three kinds, so
 * a copy that lives longer than it does, or goes sooner, shows the manager's own timing. The tests
 * count the particle systems found below the item.
 */
#include "game/effects/EffectsManager.h"
#include "game/items/colliders/BoundsCollider.h"
#include "tests/support/Stage.h"

using namespace VidorudIvode;
using engine::ParticleSystem;

namespace {

/// The effects are authored for items of 1 by 1.
class ItemEffectsTest : public Stage {
protected:
    // The members below are initialised before this body runs, so `manager` and `effect` exist
    // already. The frame lets the manager run once with its fields filled.
    ItemEffectsTest()
    {
        Field<engine::Ref<ParticleSystem>>(manager, "itemChangeParticles") = effect;
        Field<engine::Ref<ParticleSystem>>(manager, "whileDraggingParticles") = effect;
        Field<engine::Ref<ParticleSystem>>(manager, "hotItemParticles") = effect;
        Frames(1);
    }
    static ItemDraggable& ThingWithVisuals()
    {
        return Thing("Cup", {1, 2}, R"({"name": "Visuals"})", R"("ItemDraggable.visualContainer": "Visuals")");
    }
    static std::vector<ParticleSystem*> On(const ItemDraggable& item)
    {
        return item.GetObject().GetAllInChildren<ParticleSystem>();
    }

    EffectsManager& manager = engine::NewObject("Effects").Add<EffectsManager>();
    // Emits for 0.5 s and its particles live 0.1 s, so a copy left to itself is over after about
    // 0.6 s.
    ParticleSystem& effect =
        *Make(
             R"({"name": "Steam", "components": {"ParticleSystem": {"duration": 0.5, "loops": false, "lifetime": [0.1, 0.1]}}})")
             .Get<ParticleSystem>();
};

} // namespace

TEST_F(ItemEffectsTest, SteamCoversAThingForAWhileAndIsGone)
{
    ItemDraggable& cup = ThingWithVisuals();
    cup.GetBoundsCollider()->GetObject().GetTransform().SetLocalScale({2, 2, 1});
    manager.SpawnHotItemParticles(cup);
    // A second request while the item already steams must not add another effect.
    manager.SpawnHotItemParticles(cup);
    ASSERT_EQ(On(cup).size(), 1u);
    // The bounds are 2 by 2, four times the area the effect is authored for, so the rate is
    // multiplied by 2 * 2 = 4 to keep the steam equally dense.
    EXPECT_FLOAT_EQ(On(cup)[0]->RateMultiplier(), 4);
    EXPECT_EQ(On(cup)[0]->Shape().scale, Vec3(2, 2, 1));
    EXPECT_EQ(On(cup)[0]->GetTransform().Position().XY(), Vec2({1, 3}));
    // The steam has to last about 5 s, far beyond the 0.5 s of the effect itself.
    Seconds(4.9f);
    EXPECT_TRUE(On(cup)[0]->IsPlaying());
    Seconds(0.4f);
    EXPECT_TRUE(On(cup).empty());

    // Steam from a liquid has no time limit: it is still there after 7 s and goes at once when
    // stopped.
    manager.SpawnHotLiquidParticles(cup);
    Seconds(7);
    EXPECT_EQ(On(cup).size(), 1u);
    manager.StopHotItemParticles(cup);
    EXPECT_TRUE(On(cup).empty());
}

TEST_F(ItemEffectsTest, WorkOnAnItemSpawnsAtMostFiveEffects)
{
    ItemDraggable& dough = ThingWithVisuals();
    for (int stroke = 0; stroke < 6; ++stroke)
        manager.SpawnWhileDraggingParticles(dough);
    EXPECT_EQ(On(dough).size(), 5u);
    // Long enough for the earlier copies to end, which makes room under the limit of five for the
    // next stroke.
    Seconds(0.6f);
    EXPECT_EQ(On(dough).size(), 1u); // the last one is still there
    manager.SpawnWhileDraggingParticles(dough);
    EXPECT_EQ(On(dough).size(), 2u);

    dough.GetObject().SetActive(false); // such as in a cupboard
    // The stop arrives while the item is inactive and must still have cleared everything when the
    // item is shown again.
    manager.StopWhileDraggingParticles(dough);
    Seconds(0.6f);
    dough.GetObject().SetActive(true);
    EXPECT_TRUE(On(dough).empty());
}

TEST_F(ItemEffectsTest, APuffIsRemovedAfterThreeSeconds)
{
    // Far longer than the test, so the removal after 3 s can't come from the effect ending by
    // itself.
    effect.SetDuration(60);
    ItemBase& shelf = *Make(R"({"name": "Shelf", "components": {"ItemBase": {}}})").Get<ItemBase>();
    manager.SpawnItemChangeParticles(shelf); // no effect on static items
    EXPECT_EQ(shelf.GetObject().Children().size(), 0u);
    manager.SpawnChangeParticles(shelf, {3, 4});
    ASSERT_EQ(shelf.GetObject().Children().size(), 1u);
    EXPECT_EQ(shelf.GetObject().Children()[0]->GetTransform().Position(), Vec3(3, 4));
    Seconds(2.9f);
    EXPECT_EQ(shelf.GetObject().Children().size(), 1u);
    Seconds(0.2f);
    EXPECT_EQ(shelf.GetObject().Children().size(), 0u);
}
