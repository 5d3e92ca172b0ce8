/*
 * Checks the rules an item keeps about its own parts: which actions it finds, who holds it
 * disabled, when its scale may change, which avatar animations it offers, and how placement and id
 * rules judge it. Objects are built from JSON, so a component type defined here has to be
 * registered by name before a Thing uses it. Values that have no setter in use here are written
 * with Field(), which reaches a member by its name. Cases with several settings run as tables, and
 * the case is printed when an expectation fails.
 */
#include "game/items/ItemID.h"
#include "game/items/ItemIDMapper.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/looks/IParticlePlayable.h"
#include "game/items/looks/ItemBaseAnimationsExtensions.h"
#include "game/people/animation/data/AnimationData.h"
#include "tests/support/Stage.h"

using engine::Referable;
using testing::ElementsAre;
using testing::IsEmpty;
using namespace VidorudIvode;

namespace {

// Implements an interface besides its action base, so the tests can look it up by either type. The
// counter shows how often the item passed PlayParticles() on.
class ActionSparkle final : public FlagAction, public IParticlePlayable {
public:
    void PlayParticles() override { ++plays; }
    void StopParticles() override {}
    int plays = 0;
};

class ItemBaseTest : public Stage {
protected:
    ItemBaseTest() { engine::Types::Known().Add<ActionSparkle>(); }
};

} // namespace

TEST_F(ItemBaseTest, ActionsAreFoundByTypeInTheOrderOfTheTree)
{
    ItemDraggable& item = Thing("Wand", {}, R"({"name": "Sparkle", "components": {"ActionSparkle": {}}},
        {"name": "Coin", "components": {"ActionMoneyProvider": {"MoneyAmount": 5}}, "active": false},
        {"name": "Purse", "components": {"ItemBase": {}, "ActionMusicDisc": {}}})");
    EXPECT_EQ(item.GetActionOfType<FlagAction>()->Name(), "Sparkle");
    // The coin's object is inactive, yet its action is found.
    EXPECT_EQ(item.GetActionOfType<ActionMoneyProvider>()->MoneyAmount(), 5);
    // Sparkle and Coin make two. Purse has an ItemBase of its own, so its disc belongs to the
    // purse and not to the wand.
    EXPECT_EQ(item.GetActionsOfType<FlagAction>().size(), 2u); // excludes a nested item's actions
    EXPECT_EQ(item.GetActionOfType<ActionMoneyProvider>()->SelfItem(), &item);
    EXPECT_EQ(item.GetActionOfType<ActionMoneyProvider>()->ToString(),
              "Action: [ActionMoneyProvider]  |  Item: [Wand] ");

    EXPECT_TRUE(item.GetActionOfType<IParticlePlayable>());
    item.PlayParticles();
    EXPECT_EQ(item.GetActionOfType<ActionSparkle>()->plays, 1);
}

TEST_F(ItemBaseTest, StaysDisabledUntilEveryDisablerIsRemoved)
{
    ItemDraggable& item = Thing("Cup", {});
    Referable door, lid;
    std::string changes;
    item.OnDisableClicks.Add(&item, [&] { changes += "-"; });
    item.OnEnableClicks.Add(&item, [&] { changes += "+"; });
    using enum ItemDisableType;
    // Disablers count once for each type however often they are added, so a single removal undoes
    // both of the door's calls. The lid still holds the clicks, and the events fire just at the
    // first disabler and after the last, which gives "-+".
    item.AddDisableState(DisableClicks, door);
    item.AddDisableState(DisableClicks, door);
    item.AddDisableState(DisableClicks, lid);
    item.RemoveDisableState(DisableClicks, door);
    EXPECT_TRUE(item.ClicksDisabled());
    // Without a type, the removal covers whatever this disabler holds.
    item.RemoveDisableState(lid);
    EXPECT_FALSE(item.ClicksDisabled());
    EXPECT_EQ(changes, "-+");

    item.AddDisableState(DisableBoth, door);
    item.AddDisableState(DisableInteractions, lid);
    item.RemoveDisableState(lid);
    EXPECT_TRUE(item.InteractionsDisabled());

    // The lid now switches the whole object off. Removing the door in that state takes no effect
    // yet; it is caught up on when the lid's removal makes the object active again.
    item.AddDisableState(ItemDisableType::DisableObject, lid);
    item.RemoveDisableState(door); // deferred until the object is active
    EXPECT_FALSE(item.GetObject().IsActive());
    EXPECT_TRUE(item.ClicksDisabled());
    item.RemoveDisableState(lid);
    EXPECT_TRUE(item.GetObject().IsActive());
    EXPECT_FALSE(item.ClicksDisabled());

    item.DestroyItem(false, false);
    EXPECT_TRUE(item.IsBeingDestroyed());
    item.AddDisableState(DisableClicks, door);
    item.RemoveDisableState(door);
    EXPECT_FALSE(item.ClicksDisabled());
    // No disabler is left at this point, so it is the started destruction itself that keeps
    // interactions off.
    EXPECT_TRUE(item.InteractionsDisabled());
}

TEST_F(ItemBaseTest, AProtectedScaleAnimationIsNotInterrupted)
{
    ItemDraggable& item = Thing("Cup", {});
    item.AnimateScaleWithoutInterruption({2, 2}, 0.5f, engine::Ease::Linear);
    // Both calls are dropped, not queued: the scale is still 1 here and ends at 2, the target of
    // the animation. Its 0.5 seconds take 30 frames, and one more is run to be past the end.
    item.ResetScale();
    item.SetScale({3, 3});
    EXPECT_EQ(item.GetTransform().LocalScale().x, 1);
    Frames(31);
    EXPECT_EQ(item.GetTransform().LocalScale().x, 2);
    item.SetScale({3, 3});
    EXPECT_EQ(item.GetTransform().LocalScale().x, 3);
}

TEST_F(ItemBaseTest, ListsEachOfItsAvatarAnimationsOnce)
{
    class SettingSeek final : public AnimationSettingBase {};
    SettingSeek seek;
    AnimationData drink, sip, wave;
    AnimationSet set;
    // The null entry is skipped and the second drink is left out, which makes the list drink, sip.
    set.Animations = {drink, nullptr, sip, drink};
    using Settings = std::vector<engine::Ref<AnimationSettingBase>>;
    Field<Settings>(drink, "customSettings") = Field<Settings>(sip, "customSettings") = {seek};
    Field<AvatarAgeCategory>(sip, "avatarAgeCategory") = AvatarAgeCategory::Toddler;

    ItemDraggable& cup = Thing("Cup", {});
    Field<std::vector<engine::Ref<AnimationSet>>>(cup, "animationSets") = {set};
    EXPECT_THAT(cup.InteractionAnimations(), ElementsAre(&drink, &sip));
    EXPECT_TRUE(cup.TryAddSpecificAnimation(wave));
    EXPECT_FALSE(cup.TryAddSpecificAnimation(wave));
    // An animation added on its own goes in front of those from the sets.
    EXPECT_THAT(cup.InteractionAnimations(), ElementsAre(&wave, &drink, &sip));

    using Find = ItemBaseAnimationsExtensions;
    // The first match in list order wins. Wave comes first but lacks the setting, so drink is
    // found; asking for toddlers passes over drink and reaches sip.
    EXPECT_EQ(Find::TryGetAnimationWithSetting<SettingSeek>(cup), &drink);
    EXPECT_EQ(Find::TryGetAnimationWithSetting<SettingSeek>(cup, AvatarAgeCategory::Toddler), &sip);
}

TEST_F(ItemBaseTest, BlockedPlacementsWorkAsABlockListOrAnAllowList)
{
    using enum ActionBlockPlacements::BlockedPlacements;
    struct Case {
        const char* settings;
        bool all, stack, hand;
    };
    // With the block list, just the stack is blocked. As an allow list the same entry blocks the
    // hand and counts as blocking All, since something other than the stack is refused. An empty
    // allow list permits nothing, so even the stack is blocked.
    for (const Case& c : {Case{R"("placements": ["Stack"])", false, true, false},
                          Case{R"("placements": ["Stack"], "actAsBlackList": false)", true, false, true},
                          Case{R"("actAsBlackList": false)", true, true, true}}) {
        // Doubled braces come out of fmt as single JSON braces; the innermost pair is replaced by
        // the settings of the case.
        const auto& action =
            *Make(fmt::format(R"({{"components": {{"ItemBase": {{}}, "ActionBlockPlacements": {{{}}}}}}})", c.settings))
                 .Get<ActionBlockPlacements>();
        EXPECT_EQ(action.IsPlacementBlocked(All), c.all) << c.settings;
        EXPECT_EQ(action.IsPlacementBlocked(Stack), c.stack) << c.settings;
        EXPECT_EQ(action.IsPlacementBlocked(HandPlacement), c.hand) << c.settings;
    }
}

TEST_F(ItemBaseTest, IdRulesAcceptAllVariationsOrOne)
{
    const auto& rules = *Make(R"({"components": {"ItemIDMapperContainer": {"allowedItems": [
            ["AllowOnlySpecific", 12, 1], ["AllowVariation", 13], ["AllowVariation", -1]]}}})")
                             .Get<ItemIDMapperContainer>();
    struct Case {
        int main, variation;
        bool matches;
    };
    // Item 12 needs variation 1 exactly, while 13 passes with 7 or another variation. An id of -1
    // means unset and is refused although a rule names -1.
    for (const Case& c : {Case{12, 1, true}, Case{12, 0, false}, Case{13, 7, true}, Case{-1, 0, false}}) {
        ItemDraggable& item = Thing("Thing", {});
        Field<int>(item.GetItemID(), "mainId") = c.main;
        Field<int>(item.GetItemID(), "variationId") = c.variation;
        EXPECT_EQ(rules.IsMatchingID(item), c.matches) << c.main << " " << c.variation;
    }
}
