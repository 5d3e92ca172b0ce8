#include "engine/render/Renderer.h"
#include "engine/ui/Control.h"
#include "game/people/bar/Suitcase.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "tests/support/Hands.h"
#include "tests/support/NoPrompts.h"
#include "tests/support/Playroom.h"
#include "tests/support/Worktop.h"

#include <map>
#include <regex>
#include <set>

using namespace VidorudIvode;

namespace {

constexpr int kShares = 6; // so that the run is spread over the cores

// Jars are spread on other food, and the connector belongs on a patient's arm.
const std::set<std::string> kNeitherEatenNorHeld{"I_113_0_Honey", "I_3050_0_JamJar", "I_3051_0_ChocolateSpread",
                                                 "I_5603_0_IVConnector"};
// Tied to their machines by a hose.
const std::set<std::string> kNotPacked{"I_5601_0_OxygenMask", "I_5603_0_IVConnector", "I_5604_0_ShockPad",
                                       "I_5604_1_ShockPad"};

/// One share of the names of all item templates.
std::vector<std::string> ThingNames(int share)
{
    std::vector<std::string> names;
    for (int number = 0; const std::string& path : engine::Assets::List("Assets/Prefabs/Item/Draggables/"))
        if (const auto* prefab = dynamic_cast<engine::Template*>(engine::Assets::Load(path)))
            if (prefab->Name().starts_with("I_") && path.find("/Presets/") == path.npos && number++ % kShares == share)
                names.emplace_back(prefab->Name());
    return names;
}

bool IsSmall(const ItemDraggable& item)
{
    const engine::Vec2 size = item.GetBoundsCollider()->GetSize(true);
    return std::max(size.x, size.y) <= 2.5f;
}

} // namespace

class EveryThingTest : public Hands, public testing::WithParamInterface<int> {
protected:
    EveryThingTest() { SuppressPrompts(); }

    static bool IsVisible(const Item& item)
    {
        return std::ranges::any_of(item.GetAllInChildren<engine::Renderer>(), [](const engine::Renderer* part) {
            return part->IsOn() && part->Bounds().Width() > 0.2f;
        });
    }

    void TryOut(const std::string& name)
    {
        const engine::Ref<Item> item = Thing(name);
        Step(0.2);
        EXPECT_TRUE(IsVisible(*item));
        Grab(*item);
        LetGo();
        Step(0.4);
        ASSERT_TRUE(item);
        if (kNeitherEatenNorHeld.contains(name))
            return;

        if (item->GetItemType() == ItemType::Food) {
            DropOn(*item, "Figure/Head/Mouth");
            Step(0.4);
            EXPECT_NE(Clip(person, TrackName::Item), "") << "cannot be eaten";
        } else if (IsSmall(*item)) {
            DropOn(*item, "LeftHand");
            Step(0.4);
            EXPECT_TRUE(!item || HandOf(*item) != Part::NotSet) << "cannot be held";
        }
    }

    /// Also what the thing has turned into, or handed out.
    void ClearAway()
    {
        for (const engine::Ref<SavableItem>& savable : std::vector(SavableItemLoader::LoadedItems()))
            if (Item* item = savable ? savable->Get<Item>() : nullptr; item && !item->IsAvatar())
                item->DestroyItem(false, false);
        Step(0.8);
    }
};

INSTANTIATE_TEST_SUITE_P(Shares, EveryThingTest, testing::Range(0, kShares));

TEST_P(EveryThingTest, IsSeenAndLiftedAndEatenOrHeld)
{
    const std::vector<std::string> names = ThingNames(GetParam());
    ASSERT_GT(names.size(), 50u);
    for (const std::string& name : names) {
        SCOPED_TRACE(name);
        ClearAway();
        TryOut(name);
    }
}

class EveryThingSavedTest : public Playroom, public testing::WithParamInterface<int> {};

INSTANTIATE_TEST_SUITE_P(Shares, EveryThingSavedTest, testing::Range(0, kShares));

TEST_P(EveryThingSavedTest, IsThereAfterARestart)
{
    Start(kEmptyRoom);
    std::map<std::string, std::string> namesById;
    for (const std::string& name : ThingNames(GetParam())) {
        const Vec2 at{-20 + 0.1f * static_cast<float>(namesById.size()), -10};
        namesById
            [engine::Copy(engine::Assets::Find<engine::Template>(name)->Root(), at).Get<SavableItem>()->InstanceID()] =
                name;
    }
    Frames(2);

    Start(kEmptyRoom);
    for (const auto& [id, name] : namesById) {
        const SavableItem* item = SavableItemLoader::GetItemByID(id);
        EXPECT_EQ(item ? item->PrefabName() : "", name);
    }
}

class EverySmallThingTest : public Playroom, public testing::WithParamInterface<int> {};

INSTANTIATE_TEST_SUITE_P(Shares, EverySmallThingTest, testing::Range(0, kShares));

TEST_P(EverySmallThingTest, FitsIntoTheSuitcase)
{
    constexpr Vec2 kSuitcase{-14, -15};
    StartAt(kEmptyRoom, 0);
    Find("BarButton").Get<engine::Button>()->Click();
    Wait(0.7);
    for (const std::string& name : ThingNames(GetParam())) {
        const engine::Ref<ItemDraggable> item =
            engine::Copy(engine::Assets::Find<engine::Template>(name)->Root(), Vec2{-14, -10}).Get<ItemDraggable>();
        Frames(2);
        if (IsSmall(*item)) {
            item->FindPlacementAtTargetPos(kSuitcase, kSuitcase);
            Wait(0.4);
            ASSERT_TRUE(item) << name;
            EXPECT_EQ(item->GetInParents<ItemsSelectionSlot>() != nullptr, !kNotPacked.contains(name)) << name;
        }
        item->DestroyItem(false, false);
        Frames(2);
    }
}

using EveryCupTest = Worktop;

TEST_F(EveryCupTest, IsFilledFromABottle)
{
    const std::regex cupName("I_.*(Cup|Glass|Mug|Tumbler)");
    ItemDraggable& milk = Spawn("I_151_0_Milk", kLeft);
    int cups = 0;
    for (int share = 0; share < kShares; ++share)
        for (const std::string& name : ThingNames(share)) {
            if (!std::regex_match(name, cupName) || name == "I_4611_0_StarCup") // a trophy
                continue;
            ++cups;
            ItemDraggable& cup = Spawn(name, kMiddle);
            Use(milk, cup, 1.2);
            EXPECT_TRUE(cup.Get<ItemIngredients>() && Contents(cup) != "") << name;
            cup.DestroyItem(false, false);
        }
    EXPECT_GT(cups, 10);
}
