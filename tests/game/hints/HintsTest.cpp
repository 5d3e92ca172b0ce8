#include "engine/scene/Types.h"
#include "engine/ui/Control.h"
#include "game/hints/HintBase.h"
#include "game/hints/HintDisplayBase.h"
#include "tests/support/TownPlay.h"

using namespace VidorudIvode;

namespace {

class TestHint : public HintDisplayBase {
public:
    /// The same sequence as the real hints use.
    bool TryShow()
    {
        if (!CanShow() || IsBlocked())
            return false;
        RegisterHint();
        SetShowConditions();
        SetVisible(true);
        return true;
    }
    void Show() override { TryShow(); }
    void Hide() override { SetVisible(false); }
    void UpdateVisibility() override {}

    template <class T>
    void Set(const char* field, T value)
    {
        engine::FieldByName(engine::ValueOf(*this), field).As<T>() = value;
    }
};
class OtherHint final : public TestHint {};

} // namespace

TEST(HintsTest, OnlyTheHighestPriorityHintOfEachKindShows)
{
    Play play({.scene = "Kivorra_Intro"});
    play("step", "frames", 1);
    engine::Types::Known().Add<TestHint>();
    engine::Types::Known().Add<OtherHint>();
    engine::Object& original = engine::NewObject("Hint");
    original.SetActive(false);
    original.Add<TestHint>().Set("hintTransform", engine::Ref<engine::Object>(original));
    const auto make = [&](int priority) -> TestHint& {
        auto& hint = *engine::Copy(original).Get<TestHint>();
        hint.Set("priority", priority);
        hint.GetObject().SetActive(true);
        return hint;
    };
    TestHint &first = make(1), &equal = make(1), &higher = make(2);
    EXPECT_TRUE(first.TryShow());
    EXPECT_FALSE(equal.TryShow());
    EXPECT_TRUE(higher.TryShow());
    EXPECT_FALSE(first.IsVisible());
    higher.GetObject().SetActive(false);
    EXPECT_TRUE(equal.TryShow());
    EXPECT_FALSE(higher.CanBeClicked());
}

TEST(HintsTest, OnlyItsOwnerCanClearACondition)
{
    HintCondition condition;
    std::vector<bool> changes;
    condition.OnValueChanged.Add(&condition, [&](bool value) { changes.push_back(value); });
    EXPECT_TRUE(condition.SetValue(true, "a"));
    EXPECT_FALSE(condition.SetValue(false, "b"));
    condition.ClearOwner("b");
    EXPECT_TRUE(condition.Value());
    condition.ClearOwner("a");
    EXPECT_FALSE(condition.Value());
    EXPECT_TRUE(condition.SetValue(false, "b"));
    EXPECT_EQ(changes, (std::vector<bool>{true, false}));
}

TEST(HintsTest, AMarkBesideAButtonStaysUntilThatIsTapped)
{
    TownPlay town;
    town.Open();
    engine::Object& news = TownPlay::Find("MapInterface/NewsButton");
    engine::Object& mark = engine::NewObject("Mark");
    const auto addHint = [&]() -> engine::Object& {
        mark.SetActive(false);
        engine::Object& panel = engine::NewObject("Panel");
        auto& hint = panel.Add<HintBase>();
        engine::FieldByName(engine::ValueOf(hint), "hintObject").As<engine::Ref<engine::Object>>() = mark;
        engine::FieldByName(engine::ValueOf(hint), "targetButton").As<engine::Ref<engine::Button>>() =
            news.Get<engine::Button>();
        panel.SetActive(false); // as a panel that opens later
        panel.SetActive(true);
        town.Frames(2);
        return panel;
    };
    engine::Object& panel = addHint();
    EXPECT_TRUE(mark.IsActive());
    panel.SetActive(false);
    panel.SetActive(true);
    news.Get<engine::Button>()->Click();
    EXPECT_FALSE(mark.IsActive());
    addHint();
    EXPECT_FALSE(mark.IsActive());
}
