#include "engine/time/Tween.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "game/core/names/SceneNames.h"
#include "game/hints/HintAnimation.h"
#include "game/hints/NewTagDisplay.h"
#include "game/hints/NewTagIndicatorManager.h"
#include "services/base/SystemUtils.h"
#include "tests/support/TownPlay.h"

using namespace VidorudIvode;
using engine::Camera;
using engine::Screen;
using engine::Vec2;
using Kivorra::SavedData;
using Kivorra::SystemUtils;

namespace {

std::vector<NewTagDisplay*> Tags() { return TownPlay::Find("Town").GetAllInChildren<NewTagDisplay>(); }

long CountVisible()
{
    return std::ranges::count_if(Tags(), [](const NewTagDisplay* tag) { return tag->IsVisible(); });
}

/// The active arrows, in the order of their tags.
std::vector<NewTagIndicator*> Arrows()
{
    return TownPlay::Find("MapInterface/Arrows").GetAllInChildren<NewTagIndicator>();
}

void PutOnScreen(NewTagDisplay& tag, Vec2 pixel)
{
    engine::Tween::CancelAll(tag.GetObject()); // stop the bounce
    tag.GetTransform().SetPosition(Camera::Main()->ScreenToWorld(pixel));
}

} // namespace

TEST(TagsTest, NewPlayersSeeNoTags)
{
    {
        TownPlay giftShop({{"visited_areas_in_total", "1"}, {"SceneVisited_GlimmosGifts", "1"}});
        giftShop.Open();
        EXPECT_EQ(CountVisible(), 0); // every new player visits it
    }
    TownPlay town;
    town.Open();
    EXPECT_EQ(CountVisible(), 0);
    for (const NewTagDisplay* tag : Tags())
        EXPECT_EQ(SavedData::GetInt("block_tag_" + std::string(engine::NameOf(tag->SceneToLoad()))), 1);
    SavedData::SetInt("visited_areas_in_total", 5);
    town.Go(SceneNames::VerurEvezMain);
    town.Go(SceneNames::MainMap);
    EXPECT_EQ(CountVisible(), 0);
}

TEST(TagsTest, ReturningPlayersSeeThemUntilTheyHaveVisited)
{
    TownPlay town({{"map_gift_shop_built", "1"}, {"visited_areas_in_total", "2"}});
    town.Open();
    EXPECT_EQ(CountVisible(), 12);

    // A tag that lies over another house wins the tap.
    auto& cafeTag = *TownPlay::House("CafeHouse").GetInChildren<NewTagDisplay>();
    PutOnScreen(cafeTag, TownPlay::WallOf("HomeHouse"));
    town.play("tap", "x", TownPlay::WallOf("HomeHouse").x, "y", Screen::Size().y - TownPlay::WallOf("HomeHouse").y);
    town.Step(2.2);
    EXPECT_EQ(ScenesManagement::GetActiveSceneNameEnum(), SceneNames::VerurEvezMain);
    EXPECT_EQ(SavedData::GetInt("visited_areas_in_total"), 3);
    town.Go(SceneNames::VerurEvezBakery); // the same area
    EXPECT_EQ(SavedData::GetInt("visited_areas_in_total"), 3);
    town.Go(SceneNames::MainMap);
    EXPECT_EQ(CountVisible(), 11);
}

TEST(TagsTest, ArrowsPointToOffScreenTags)
{
    TownPlay town({{"map_gift_shop_built", "1"}, {"visited_areas_in_total", "2"}});
    town.Open();
    const auto tags = Tags();
    const Vec2 middle = Screen::Size() / 2;
    for (NewTagDisplay* tag : tags)
        PutOnScreen(*tag, middle);
    town.Step(0.2);
    EXPECT_EQ(Arrows().size(), 0u);

    const Vec2 places[] = {{-75, middle.y}, {Screen::Size().x + 200, middle.y}, {-300, middle.y}, {-300, middle.y}};
    for (size_t i = 0; i < std::size(places); ++i)
        PutOnScreen(*tags[i], places[i]);
    town.Step(0.2);
    const auto arrows = Arrows();
    ASSERT_EQ(arrows.size(), 3u); // the size of the arrow pool
    for (size_t i = 0; i < arrows.size(); ++i)
        EXPECT_EQ(arrows[i]->AssociatedTag(), tags[i]);
    EXPECT_NEAR(arrows[0]->Get<engine::UiImage>()->GetColor().a, 0.8, 0.001);
    EXPECT_NEAR(arrows[1]->Get<engine::UiImage>()->GetColor().a, 1, 0.001);
    const auto place = [&](size_t i) { return arrows[i]->GetTransform().Position(); };
    EXPECT_LT(place(0).x, 100);
    EXPECT_GT(place(1).x, Screen::Size().x - 100);
    const auto areApart = [&](size_t one, size_t other) {
        const auto& rect = *arrows[one]->Get<engine::UiRect>();
        return std::abs(rect.Position().y - arrows[other]->Get<engine::UiRect>()->Position().y) > rect.Size().y;
    };
    EXPECT_TRUE(areApart(0, 1));
    for (size_t i = 0; i < arrows.size(); ++i)
        PutOnScreen(*tags[i], {-300, Screen::Size().y}); // all of them want the topmost place
    town.Step(0.2);
    EXPECT_TRUE(areApart(0, 1) && areApart(0, 2) && areApart(1, 2));

    const auto& far = TownPlay::House("ManorHouse");
    PutOnScreen(*tags[0], Camera::Main()->WorldToScreen(far.GetTransform().Position()));
    town.Step(0.2);
    arrows[0]->PointerClick({});
    town.Step(1);
    EXPECT_NEAR(Camera::Main()->WorldToViewport(tags[0]->GetTransform().Position()).x, 0.15, 0.01);
}

TEST(TagsTest, TheNewspaperIsMarkedOncePerVersion)
{
    struct Case {
        const char* seen;
        bool isMarked;
    };
    for (const auto& [seen, isMarked] : {Case{"", true}, Case{"12.0.7", false}, Case{"11.9", true}, Case{"12", true}}) {
        TownPlay town({{"newsletter_seen_version", seen}});
        town.Open();
        const engine::Object& button = TownPlay::Find("MapInterface/NewsButton");
        const auto isShown = [&] { return button.FindChild("Badge")->Get<engine::UiImage>()->GetColor().a > 0; };
        EXPECT_EQ(isShown(), isMarked) << seen;
        button.Get<engine::Button>()->Click();
        EXPECT_FALSE(isShown());
        EXPECT_EQ(SavedData::GetString("newsletter_seen_version"), SystemUtils::GetVersion());
    }
}
