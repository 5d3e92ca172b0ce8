/*
 * Tests the encrypted key-value store, the install data that comes through the native bridge, and
 * the cipher beneath the store. The fixture replaces the bridge with one that keeps values in
 * memory and only notes asynchronous requests. A test then plays the native side itself by sending
 * the answers as JSON events. Cipher settings and bridge must be in place before the tools start.
 */
#include "services/base/tools/KivoTools.h"
#include "services/analytics/RuvuDiverListener.h"
#include "services/base/tools/AES.h"
#include "tests/support/Services.h"

#include <algorithm>
#include <map>

using namespace Kivorra;
using namespace testing;

namespace {

struct NativeLibrary final : IKivoToolsNativeBridge {
    void RequestDeviceId() override {}
    void RequestInstallReferer() override { ++referrerRequests; }
    void SetValue(Text key, Text value) override { values[key] = value; }
    std::string GetValue(Text key, Text fallback) override { return values.contains(key) ? values[key] : fallback; }
    void RemoveValue(Text key) override { values.erase(key); }
    // Stores the value at once but sends no answer. The noted request has the form of the answer,
    // so a test can send it back when it chooses.
    void SetValueAsync(Text key, Text value) override { asked.push_back({"set", key, values[key] = value}); }
    void GetValueAsync(Text key, Text fallback) override { asked.push_back({"get", key, GetValue(key, fallback)}); }
    std::string GetInstallTrackerByTarget(Text) override { return clicks; }
    void RemoveInstallTackerByTarget(Text) override { clicks.clear(); }

    int referrerRequests = 0;
    std::map<std::string, std::string> values;
    std::vector<KivoToolsAsyncData> asked;
    std::string clicks;
};

class KivoToolsTest : public ServicesTest {
protected:
    KivoToolsTest()
    {
        Set("cipherPassword", "password");
        Set("cipherSalt", "salt");
        Set("cipherVector", "0123456789abcdef");
        Prepare();
        auto bridge = std::make_unique<NativeLibrary>();
        // Kept before the bridge is moved away, because the tools own it from then on.
        native = bridge.get();
        KivoTools::SetBridge(std::move(bridge));
    }
    // Not part of the constructor, so a test can first prepare what the tools read as they start.
    static KivoTools& StartTools()
    {
        SavedData::Init();
        return engine::NewObject("Tools").Add<KivoTools>();
    }
    NativeLibrary* native;
};

} // namespace

TEST(AESTest, MatchesTheStandardCipherAndSurvivesFormEncoding)
{
    const Cryptography::AES aes("password", "salt", "0123456789abcdef");
    // Even an empty text is padded to a full block of 16 bytes, which base64 writes as 24
    // characters.
    EXPECT_EQ(aes.Encrypt("")->size(), 24u);
    EXPECT_EQ(aes.Decrypt(*aes.Encrypt("")), "");

    std::string cipher = "Nh1xcX+cGM7PJnOgCocYSg=="; // from the openssl command line
    EXPECT_EQ(aes.Encrypt("hello town"), cipher);
    // Form decoding turns a plus into a space, and decryption has to accept the text in that
    // state.
    std::ranges::replace(cipher, '+', ' ');
    EXPECT_EQ(aes.Decrypt(cipher), "hello town");

    // "QUJD" is proper base64, but its three bytes are no whole cipher block.
    for (const char* nonsense : {"not base64!", "QUJD", "", "=="})
        EXPECT_EQ(aes.Decrypt(nonsense), std::nullopt) << nonsense;
    EXPECT_EQ(Cryptography::AES("", "", "").Encrypt("secret"), std::nullopt);
}

TEST_F(KivoToolsTest, TheStoreHoldsOnlyCiphersAndRemovesWhatItWrote)
{
    KivoTools& tools = StartTools();
    tools.SetValue("name", "Ida");
    // Exactly one entry, with neither its key nor its value in plain text.
    EXPECT_THAT(native->values, ElementsAre(Pair(Ne("name"), Ne("Ida"))));
    EXPECT_EQ(tools.GetValue("name"), "Ida");
    tools.RemoveValue("name");
    EXPECT_EQ(tools.GetValue("name", "nobody"), "nobody");
}

TEST_F(KivoToolsTest, OperationsOnOneKeyWaitForEachOther)
{
    KivoTools& tools = StartTools();
    std::vector<std::string> results;
    tools.SetValueAsync("name", "Ida", [&](bool success) { results.push_back(success ? "stored" : "failed"); });
    tools.GetValueAsync("name", [&](const std::string& value) { results.push_back(value); });
    // After the first wait only the write has been asked for. Answering it releases the read of
    // the same key, which makes the second request.
    for (const size_t count : {1, 2}) {
        Wait(1);
        ASSERT_EQ(native->asked.size(), count);
        tools.TryInvokeEvent("receivedAsyncValue", engine::ToJson(native->asked.back()));
    }
    Wait(1);
    EXPECT_THAT(results, ElementsAre("stored", "Ida"));
}

TEST_F(KivoToolsTest, AReferrerIsReadDespiteBadPartsAndAskedForOnlyOnce)
{
    KivoTools& tools = StartTools();
    std::vector<std::string> heard;
    KivoTools::OnReceivedInstallReferer().Add(&listener, [&](const auto& data) { heard.push_back(data.ToString()); });
    tools.RequestInstallReferer();
    tools.OnReceiveNativeEvent("{nonsense");
    // The value is percent-decoded and then split at "&". "junk" has no "=" and is skipped, and
    // the medium ends at its second "=", which leaves a"b.
    tools.OnReceiveNativeEvent(
        R"({"key": "receivedInstallReferer", "value": "utm_source%3Dstore&junk&utm_medium=a\"b=c"})");
    // The second request is answered from the referrer already received, so the listener hears it
    // twice while the bridge was asked once.
    tools.RequestInstallReferer();
    EXPECT_THAT(heard, AllOf(SizeIs(2), Each("Name: '', medium: 'a\"b', source: 'store'")));
    EXPECT_EQ(native->referrerRequests, 1);
}

TEST_F(KivoToolsTest, TheFirstRunReportsTheFirstCrossPromotionClick)
{
    struct Client final : IRuvuDiverBaseListener {
        void TrackInstall(const InstallTrackerData& data) override { installs.push_back(data); }
        std::vector<InstallTrackerData> installs;
    };
    const auto client = std::make_shared<Client>();
    RuvuDiverListener::SetListener(client);
    // Must be set before the tools start, since they read the clicks then. "com.other;12" splits
    // into bundle and version, and the absent test id becomes 0. The second click is not reported,
    // yet it is removed with the first.
    native->clicks = R"([{"source": "com.other;12", "keyword": "start"}, {"source": "com.third"}])";
    StartTools();
    ASSERT_EQ(client->installs.size(), 1u);
    EXPECT_EQ(client->installs[0].SourceBundleId(), "com.other");
    EXPECT_EQ(client->installs[0].SourceVersion(), 12);
    EXPECT_EQ(client->installs[0].SourceABTestId(), 0);
    EXPECT_EQ(native->clicks, "");
}
