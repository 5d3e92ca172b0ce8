/*
 * Exercises deep links from the received address down to the call of a C++ method. The fixture
 * registers one controller whose routes write their arguments into a string, so a test opens a
 * link and compares text. A link reaches its route only if the config enables it for the running
 * platform and the controller declares the same path. The last test leaves the fixture and drives
 * the whole game, first with a link from the command line and then with one sent while it runs.
 */
#include "engine/platform/Links.h"
#include "engine/reflection/Fields.h"
#include "game/saving/SavableItemLoader.h"
#include "game/scenes/BuildScenes.h"
#include "services/deeplinking/DeepLinkingManager.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Launch.h"
#include "tests/support/Play.h"

#include <fmt/ranges.h>

using namespace Kivorra::DeepLinking;
using namespace testing;
using Kivorra::SDKDebug;

namespace {

struct Shop final : engine::Component, IDeepLinkController {
    ENGINE_NESTED_ENUM(Size, Small = 0, Large = 1)

    DLControllerAttribute ControllerAttribute() const override { return {"app", "shop"}; }
    std::vector<RouteMethodInstance> Routes() override
    {
        // The names in braces are looked up in the link's query, and their order is that of the
        // method's parameters. Slashes around a path do not matter: "/buy/" here meets "buy/" in
        // the config and "buy" in a link.
        return {{"/buy/", this, &Shop::Buy, {"item", "count", "gift", "size"}},
                {"list", this, &Shop::List, {"words", "numbers"}},
                {"closed", this, &Shop::Closed, {}}};
    }
    void Buy(const std::string& item, int count, bool gift, Size size)
    {
        calls += fmt::format("{} {} {} {}", item, count, gift, engine::NameOf(size));
    }
    void List(std::vector<std::string> words, std::vector<int> numbers)
    {
        calls += fmt::format("{} {}", words, numbers);
    }
    void Closed() { calls += "closed"; }

    // Appended to rather than assigned, so a route that ran twice would show its text twice.
    std::string calls;
};

class DeepLinkingTest : public LaunchTest {
protected:
    DeepLinkingTest()
    {
        engine::Types::Known().Add<Shop>();
        const DeepLinkData closed{true, "app", "shop", "closed"};
        // "closed" is listed three times and must still not open: its own entry is off, then its
        // platform group is off, then its group is for another platform.
        config.platform_deep_link_data = {
            {true,
             "linux",
             {{true, "App", "SHOP", "buy/"}, {true, "app", "shop", "list"}, {false, "app", "shop", "closed"}}},
            {false, "linux", {closed}},
            {true, "android", {closed}}};
        // The object stays inactive until its config is set, so activation never meets a manager
        // without one.
        engine::Object& object = engine::NewObject("Links");
        object.SetActive(false);
        auto& manager = object.Add<DeepLinkingManager>();
        engine::FieldByName(engine::ValueOf(manager), "deep_link_config").As<engine::Ref<DeepLinkConfigObject>>() =
            config;
        object.SetActive(true);
        shop = engine::NewObject("Shop").Add<Shop>();
        manager.RegisterController(shop.Get());
    }
    // Sends the link through the platform event, as a real one would arrive, and empties the
    // record so that the next link starts from nothing.
    std::string Open(const std::string& link) const
    {
        engine::Links::OnReceived()(link);
        return std::exchange(shop->calls, {});
    }

    DeepLinkConfigObject config;
    engine::Ref<Shop> shop;
};

} // namespace

TEST_F(DeepLinkingTest, EnabledLinksCallTheirRouteWithConvertedParameters)
{
    // The first link shows that the order of the query is free, %20 is decoded while a plus stays,
    // and an unknown name is ignored. In the second, size is given by number and "#count=3" is a
    // fragment, so count keeps 0. An empty list element is kept, and a name given twice stops the
    // call.
    const std::pair<const char*, const char*> cases[] = {
        {"app://shop/buy?size=Large&item=a%20b+c&count=3&gift=TRUE&other=1", "a b+c 3 true Large"},
        {"APP://Shop/buy/?size=1&item=#count=3", " 0 false Large"},
        {"app://shop/list?words=a;b;;c&numbers=1;2", R"(["a", "b", "", "c"] [1, 2])"},
        {"app://shop/Buy", ""},
        {"app://shop/closed", ""},
        {"app://other/buy", ""},
        {"app://shop/buy?item=a&item=b", ""},
        {"no link", ""},
        {"://shop/buy", ""},
    };
    for (const auto& [link, call] : cases)
        EXPECT_EQ(Open(link), call) << link;
    EXPECT_THAT(SDKDebug::TakeLogs(), IsEmpty());
}

TEST_F(DeepLinkingTest, MistakesAreLoggedAndAFailedConversionLeavesTheDefault)
{
    DeepLinkingManager& manager = *DeepLinkingManager::Instance();
    manager.RegisterController(nullptr);
    manager.RegisterController(shop.Get());
    manager.RegisterController(&manager);
    // "3x" is not read as 3. The route is still called, with count at 0 and the other parameters
    // unaffected.
    EXPECT_EQ(Open("app://shop/buy?item=hat&count=3x"), "hat 0 false Small");
    const auto says = [](const char* text) { return Field(&Kivorra::SDKLog::message, HasSubstr(text)); };
    EXPECT_THAT(SDKDebug::TakeLogs(),
                ElementsAre(says("null controller"), says("'Shop' already registered"),
                            says("is missing DLControllerAttribute"), says("count cannot be converted to integer")));
}

TEST(StartLinkTest, ItsRoomComesUpCompleteAfterTheIntroAndCanBeLeft)
{
    // The words of a command line are mutable char pointers, so these strings must outlive the
    // call that reads them.
    std::string program = "town", link = "vidorudivode://deeplink/open?sceneName=ZinnabelFirstFloor";
    char* words[] = {program.data(), link.data()};
    auto options = std::get<town::GameOptions>(town::ReadCommandLine(2, words));
    // Starting in the first build scene makes the linked room wait for the intro.
    options.scene = VidorudIvode::kBuildScenes[0];
    Play play(options);
    const ErrorLog errors;
    // Gives the room at most 900 frames and stops early once it is active.
    for (int i = 0; i < 150 && engine::Scenes::Active().Name() != "ZinnabelFirstFloor"; ++i)
        play.Frames(6);
    play.Frames(5);
    ASSERT_EQ(engine::Scenes::Active().Name(), "ZinnabelFirstFloor");
    EXPECT_THAT(VidorudIvode::SavableItemLoader::LoadedItems(), Not(IsEmpty()));

    play("link", "url", "vidorudivode://deeplink/open?sceneName=MainMap");
    play.Frames(3);
    EXPECT_EQ(engine::Scenes::Active().Name(), "MainMap");
    EXPECT_EQ(errors.Text(), "");
}
