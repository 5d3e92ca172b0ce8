/*
 * Covers the loading of asset bundles at three levels: from the installed content, through a
 * loader with a slow download, and through the popup the player sees. The fixture runs the game on
 * a private content folder that lacks one bundle, "extra", which a test can add at a chosen
 * moment. Callbacks gather the bundles in `answers`, where a null entry stands for a failed load.
 * The slow download is replaced by SlowBundleData, whose requests wait in a list until the test
 * completes them.
 */
#include "services/assetdelivery/AssetDelivery.h"
#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/platform/Files.h"
#include "services/assetdelivery/AssetLoaderPopup.h"
#include "tests/support/Play.h"

#include <gmock/gmock.h>

using namespace engine;
using namespace Kivorra::AssetDeliveryPackage;
using testing::ElementsAre;

namespace {

/// The game with one bundle missing until WriteExtra is called.
class AssetDeliveryTest : public testing::Test {
protected:
    AssetDeliveryTest() { play("step", "frames", 3); }

    void WriteExtra() const
    {
        PackWriter writer;
        writer.Add("Extra", "bytes", {'x'});
        const std::vector<char> bytes = writer.Bytes();
        // Write's result converts to false on success, so this checks that the pack really is on
        // disk.
        EXPECT_FALSE(Files::Write(content / "extra.pack", {bytes.data(), bytes.size()}));
    }
    // Links every entry of the built content into the test's own folder. Adding extra.pack there
    // leaves the build untouched, and nothing large is copied. The built content lies beside the
    // program's folder: for /b/bin/tests it is /b/content.
    static std::string BuiltContent(const TempFolder& folder)
    {
        const auto built = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "content";
        for (const auto& entry : std::filesystem::directory_iterator(built))
            std::filesystem::create_symlink(entry.path(), folder / entry.path().filename().string());
        return folder.Path();
    }

    // Has to stand before `play`, whose initialiser fills this folder. The reverse order of
    // destruction also keeps the folder until the game has ended.
    TempFolder content;
    Play play{{.folders = {.content = BuiltContent(content)}}};
    std::vector<AssetBundle> answers;
    const std::function<void(AssetBundle)> note = [this](AssetBundle bundle) { answers.push_back(std::move(bundle)); };
};

/// A bundle download that completes when the test says so.
struct SlowBundleData {
    // Static, because the loader creates the data objects itself and the test has no other way to
    // reach them. Both members outlive a test, so they are set at its start and `arriving` is
    // cleared at its end.
    static inline std::vector<std::function<void(bool)>> downloads;
    static inline AssetBundle arriving;

    void Init(const std::string&) {}
    void Preload(std::function<void(bool)> onLoad)
    {
        // Keeps the request instead of answering. The entry holds `this`, so the data object must
        // still exist when the test calls it. The bundle is set before `onLoad`, for a listener
        // that asks for LoadedBundle at once.
        downloads.push_back([this, onLoad = std::move(onLoad)](bool success) {
            bundle = success ? arriving : nullptr;
            onLoad(success);
        });
    }
    AssetBundle LoadedBundle() const { return bundle; }
    float DownloadProgress() const { return bundle ? 1 : 0.5f; }
    // Says true even during a download. The loader's answer of false in the test below is
    // therefore its own decision.
    void CheckIfAvailableLocally(const std::function<void(bool)>& callback) const { callback(true); }
    void Dispose() { bundle = nullptr; }

    AssetBundle bundle;
};

} // namespace

TEST_F(AssetDeliveryTest, AnInstalledBundleIsOpenWhenTheCallReturns)
{
    struct Listener : Referable {
        std::string lines;
    } listener;
    Log::OnLine().Add(&listener, [&](const LogLine& line) { listener.lines += line.text; });
    // The call for the missing pack answers with null before it returns, and the one for the empty
    // name neither answers nor logs a line.
    AssetDelivery::GetAssetBundle("extra", note);
    AssetDelivery::GetAssetBundle("", note);
    EXPECT_THAT(answers, ElementsAre(nullptr)); // none for the empty name
    EXPECT_EQ(listener.lines, "The bundle " + content / "extra.pack" + " cannot be opened: No such file or directory");
    EXPECT_FALSE(AssetDelivery::IsLoading("extra"));

    WriteExtra();
    // Being available and being loaded are different things: the check finds the file but does not
    // open it. The earlier failure is not remembered either.
    AssetDelivery::CheckIfAvailableLocally("extra", [](bool isThere) { EXPECT_TRUE(isThere); });
    EXPECT_FALSE(AssetDelivery::Loaded("extra"));
    AssetDelivery::GetAssetBundle("extra", note);
    AssetDelivery::GetAssetBundle("extra", note);
    ASSERT_EQ(answers.size(), 3u);
    EXPECT_TRUE(answers[1]);
    EXPECT_EQ(answers[1], answers[2]);
    EXPECT_TRUE(AssetDelivery::Loaded("extra"));
    EXPECT_TRUE(Assets::Exists("Extra"));
    // Unloading removes the assets although `answers` still holds two handles to the bundle.
    AssetDelivery::UnloadAsset("extra");
    EXPECT_FALSE(Assets::Exists("Extra"));
}

TEST_F(AssetDeliveryTest, AllCallersOfOneDownloadGetTheSameBundle)
{
    std::string error;
    SlowBundleData::arriving = Pack::FromBytes(PackWriter().Bytes(), error);
    SlowBundleData::downloads.clear();
    AssetBundleDataLoader<SlowBundleData> loader;
    std::vector<std::string> order;
    const auto ask = [&](const char* who) {
        // `who` is captured by value, because it is a parameter of `ask` and gone when the
        // download completes.
        loader.GetAssetBundle("clothes", [&, who](const AssetBundle& bundle) {
            order.push_back(who + std::string(bundle ? " got it" : " got none"));
        });
    };
    ask("A");
    ask("B");
    // A and B wait for one download. When it fails both are told so, and the failure is not kept:
    // C starts a second download, which D joins.
    ASSERT_EQ(SlowBundleData::downloads.size(), 1u);
    EXPECT_TRUE(loader.IsLoading("clothes"));
    EXPECT_EQ(loader.GetDownloadProgress("clothes"), 0.5f);
    loader.CheckIfAvailableLocally("clothes", [](bool isThere) { EXPECT_FALSE(isThere); });
    SlowBundleData::downloads[0](false);
    EXPECT_FALSE(loader.IsLoading("clothes"));
    ask("C");
    ask("D");
    ASSERT_EQ(SlowBundleData::downloads.size(), 2u);
    SlowBundleData::downloads[1](true);
    // E asks after the success and is answered from the loaded bundle, without a download to
    // complete.
    ask("E");
    EXPECT_THAT(order, ElementsAre("A got none", "B got none", "C got it", "D got it", "E got it"));
    SlowBundleData::arriving = nullptr;
}

TEST_F(AssetDeliveryTest, ThePopupStaysForASecondAndLetsThePlayerTryAgain)
{
    const auto isShown = [&](const char* name) {
        const auto found = play("find", "name", name);
        // The count is checked first, so a missing object gives false without reading an entry
        // that is not there.
        return found["objects"].Size() == 1 && found["objects"][0]["active"].Bool();
    };
    AssetLoaderPopup::LoadBundle("extra", note);
    // The bundle is missing from the start, yet the popup shows Parcel at 0.9 seconds and the
    // failure only at 1.1, after its full second.
    play("step", "seconds", 0.9);
    EXPECT_TRUE(isShown("Parcel"));
    play("step", "seconds", 0.2);
    EXPECT_TRUE(isShown("NoNetwork"));
    EXPECT_FALSE(isShown("Parcel"));

    WriteExtra();
    const auto button = play("find", "name", "TryAgain");
    const Node at = button["objects"][0]["screen"];
    play("tap", "x", at[0].Number(), "y", at[1].Number());
    EXPECT_TRUE(isShown("Parcel"));
    // The first failure was not passed on to the caller, who gets one answer in all, after the
    // retry. That retry shows Parcel for a second again.
    EXPECT_TRUE(answers.empty());
    play("step", "seconds", 1.1);
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_TRUE(answers[0]);
    EXPECT_EQ(play("find", "name", "Parcel")["objects"].Size(), 0u);
}
