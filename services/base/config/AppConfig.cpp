/*
 * Finds a configuration document, applies it and keeps it for the run. Init builds the addresses
 * and sends the first request; Update polls for the answer, moves on to the next source after a
 * failure and, when every source has failed, pauses and starts over. A null answer while Loading
 * means that no address is left, which leads to the local copies. Documents from all sources are
 * applied through InitData, and reaching Loaded ends the polling.
 */
#include "services/base/config/AppConfig.h"

#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Web.h"
#include "engine/time/Time.h"
#include "services/analytics/RuvuDiverListener.h"
#include "services/base/FileWrapper.h"
#include "services/base/GeneratorConstants.h"
#include "services/base/KivoLogger.h"
#include "services/base/PlatformUtils.h"
#include "services/base/ServiceSettings.h"
#include "services/base/SystemUtils.h"
#include "services/base/TextUtils.h"
#include "services/base/TimeUtils.h"
#include "services/base/config/ABTesting.h"
#include "services/base/privacy/PrivacySettings.h"

#include <algorithm>
#include <memory>
#include <optional>

using Kivorra::Logging::KivoLogger;

namespace Kivorra {

namespace {

constexpr double CONFIG_LOAD_TIMEOUT = 30; // seconds
// Seconds between a round in which every source failed and the next one.
constexpr double kRetryPause = 30;
constexpr size_t kLargestDocument = 1'000'000; // bytes; parsing them takes about two frames
constexpr const char* CONFIG_FILE_NAME = "app_config";
constexpr const char* CONFIG_FILE_NAME_JSON = "app_config.json";
constexpr const char* CONFIG_FILE_NAME_XML = "app_config.xml";

struct Config {
    AppConfig::State state = AppConfig::State::Loading;
    std::optional<AppConfigData> document;
    bool usingEmbeddedConfig = false;
    // Starts with the built-in id and is replaced by the one in the applied document.
    std::string productionAppId{GeneratorConstants::PRODUCTION_APP_ID};

    std::vector<std::string> urls; // without those that the settings leave empty
    size_t urlIndex = 0;
    // The pointer is null when no request was sent; the optional inside is empty until the answer
    // arrives.
    std::shared_ptr<std::optional<engine::WebAnswer>> answer; // of the request in flight; an abandoned one has its own
    double loadTime = 0;
    double retryTimeout = 0;
    double startTime = 0;

    engine::Event<AppConfig::State> onStateChanged;
    engine::Event<> onConfigInitialized;
};
engine::PerRun<Config> config;

const AppConfigData& Document()
{
    // Gives the getters something to refer to before a document is applied. References taken then
    // keep showing the defaults, so callers must fetch them again afterwards.
    static const AppConfigData defaults;
    return config->document ? *config->document : defaults;
}

void SetState(AppConfig::State state)
{
    if (std::exchange(config->state, state) != state)
        config->onStateChanged(state);
}

std::string DataFile(const char* name) { return engine::Folders::Get().data + "/" + name; }

std::string GetConfigUrlWithParameters(const std::string& base)
{
    // Nothing is put between the base and the bundle id, so the base must bring its own separator.
    std::string url =
        fmt::format("{}{}.{}.json?lang={}&cl={}", base, SystemUtils::GetBundleID(), AppConfig::PlatformName(),
                    SystemUtils::GetSystemLanguageISOCode(), SystemUtils::GetSystemLanguageBCPCode());
    // An id of "0" counts as none and is left out of the address.
    if (config->productionAppId != "0")
        url += "&production_app_id=" + config->productionAppId;
    return url;
}

void LoadConfig(size_t urlIndex)
{
    SetState(AppConfig::State::Loading);
    config->urlIndex = urlIndex;
    config->loadTime = 0;
    // Cleared before the range check, because FailedToLoad and Update take a null answer as the
    // sign that the addresses are used up.
    config->answer = nullptr;
    if (urlIndex >= config->urls.size())
        return;
    KivoLogger::Log("Loading config: " + config->urls[urlIndex]);
    config->answer = std::make_shared<std::optional<engine::WebAnswer>>();
    // The callback holds its own reference to the slot. If the request is given up, a late answer
    // lands in a slot that is no longer read and cannot pass for the answer of the next address.
    engine::Web::Send({.url = config->urls[urlIndex], .largestAnswer = kLargestDocument},
                      [slot = config->answer](const engine::WebAnswer& answer) { *slot = answer; });
}

std::optional<AppConfigData> Parse(std::string_view text)
{
    // Turns away replies that are not a JSON object, such as an HTML page served with a success
    // status. Text with a space or byte order mark before the brace is refused too.
    if (!text.starts_with('{'))
        return {};
    const auto parsed = engine::Document::Parse(text);
    if (const auto* error = std::get_if<engine::ParseError>(&parsed)) {
        KivoLogger::Log("AppConfig: Failed to initialize AppConfig with error: " + error->message);
        return {};
    }
    AppConfigData document;
    engine::ReadFields(engine::ValueOf(document), std::get<engine::Document>(parsed).Root());
    return document;
}

/// Applies the document and reports its source. Returns false if the text cannot be parsed.
bool InitData(std::string_view text, const std::string& source)
{
    std::optional<AppConfigData> document = Parse(text);
    // Nothing has been changed yet, so the caller can go on to another source.
    if (!document)
        return false;
    // The document must be in place first, since the test draw reads its settings and country. The
    // draw precedes the event so that listeners find the test already chosen.
    config->document = std::move(document);
    config->productionAppId = AppConfig::Info().production_app_id;
    ABTesting::AssignTest();
    PrivacySettings::Init();
    config->onConfigInitialized();

    const AppConfigSettings& settings = AppConfig::Settings();
    KivoLogger::Log("Config loaded: " + AppConfig::Info().bundle_id);
    KivoLogger::Log(
        fmt::format("App config rewarded_ads_enabled: {}", TextUtils::TrueOrFalse(settings.rewarded_ads_enabled)));
    KivoLogger::Log(fmt::format("App config interstitial_ads_enabled: {}",
                                TextUtils::TrueOrFalse(settings.interstitial_ads_enabled)));
    SetState(AppConfig::State::Loaded);

    KivoLogger::Log("Config loaded from: " + source);
    // Milliseconds since Init: 2.5 seconds are reported as 2500. After a retry this includes the
    // failed rounds and the pauses.
    RuvuDiverListener::TrackConfigLoaded(source, int((engine::Time::SinceStart() - config->startTime) * 1000));
    return true;
}

void WriteConfigToFile(const std::string& text)
{
    // The text is stored as received, so LoadLocalCopy can later parse it like a fresh answer. The
    // XML file carries only the production id, which InitData has already updated by now.
    FileWrapper::WriteFileAsync(DataFile(CONFIG_FILE_NAME_JSON), text);
    FileWrapper::WriteFileAsync(DataFile(CONFIG_FILE_NAME_XML),
                                fmt::format(R"(<?xml version="1.0" encoding="utf-8"?><data><settings>)"
                                            "<production_app_id>{}</production_app_id></settings></data>",
                                            config->productionAppId));
}

void LoadLocalCopy()
{
    std::string cached;
    // Read returns an error, so the negation means success. A missing or unparsable cache falls
    // through to the shipped copy.
    if (!engine::Files::Read(DataFile(CONFIG_FILE_NAME_JSON), cached) && InitData(cached, "cached"))
        return;
    const auto shipped = engine::Assets::Bytes(fmt::format("{}.{}", CONFIG_FILE_NAME, AppConfig::PlatformName()));
    if (InitData({shipped.data(), shipped.size()}, "embedded")) {
        config->document->info.country = "XX"; // only a server knows it
        config->usingEmbeddedConfig = true;
        return;
    }
    config->retryTimeout = kRetryPause;
    SetState(AppConfig::State::Failed);
}

void FailedToLoad()
{
    KivoLogger::Log("Config failed to load");
    // With two addresses, a failure at index 0 sends the request for index 1. A failure there asks
    // for index 2, which sends nothing, and the local copies are tried in the same call.
    LoadConfig(config->urlIndex + 1);
    if (!config->answer)
        LoadLocalCopy();
}

void WatchRequest(double deltaTime)
{
    const std::string& url = config->urls[config->urlIndex];
    config->loadTime += deltaTime;
    // The answer is looked at before the timeout, so one that arrives in the last frame still
    // counts.
    if (const std::optional<engine::WebAnswer>& answer = *config->answer) {
        // A successful reply that cannot be parsed is treated like a failed request, and only text
        // that was applied reaches the cache.
        if (answer->outcome == engine::WebOutcome::Success && InitData(answer->body, url))
            WriteConfigToFile(answer->body);
        else
            FailedToLoad();
    } else if (config->loadTime >= CONFIG_LOAD_TIMEOUT || !engine::Web::IsReachable(url)) {
        // This may free the slot that the answer refers to, so it must not be read afterwards.
        // Lost reachability ends the wait without using up the 30 seconds.
        FailedToLoad();
    }
}

} // namespace

void AppConfig::Init()
{
    KivoLogger::Log("Bundle ID postfix: " + BundleIdPostfix());
    // The addresses are built once, with the built-in production id; an id from a later document
    // does not alter them.
    for (const std::string& base : {ServiceSettings::Get().appConfig, ServiceSettings::Get().appConfigSecondary})
        if (!base.empty())
            config->urls.push_back(GetConfigUrlWithParameters(base));
    // Called even with no addresses: the answer then stays null and the first Update takes a local
    // copy.
    LoadConfig(0);
    config->startTime = engine::Time::SinceStart();
}

void AppConfig::Update()
{
    const double deltaTime = Utils::TimeUtils::CappedUnscaledDeltaTime();
    // Loaded and Disabled match neither branch, so nothing is fetched in those states.
    if (config->state == State::Failed) {
        if ((config->retryTimeout -= deltaTime) <= 0)
            LoadConfig(0);
    } else if (config->state == State::Loading) {
        if (config->answer)
            WatchRequest(deltaTime);
        else
            LoadLocalCopy();
    }
}

AppConfig::State AppConfig::GetState() { return config->state; }
engine::Event<AppConfig::State>& AppConfig::OnStateChanged() { return config->onStateChanged; }
engine::Event<>& AppConfig::OnConfigInitialized() { return config->onConfigInitialized; }

bool AppConfig::IsApplied() { return config->document.has_value(); }
const AppConfigInfo& AppConfig::Info() { return Document().info; }
const AppConfigSettings& AppConfig::Settings() { return Document().settings; }
const std::vector<AppConfigLocation>& AppConfig::Ads() { return Document().ads; }
const std::vector<AppConfigAdNetwork>& AppConfig::AdNetworks() { return Document().ad_networks; }
bool AppConfig::UsingEmbeddedConfig() { return config->usingEmbeddedConfig; }

std::string_view AppConfig::AppId() { return GeneratorConstants::APP_ID; }
const std::string& AppConfig::ProductionAppId() { return config->productionAppId; }
std::string_view AppConfig::PlatformName() { return Utils::PlatformUtils::GetCurrentPlatformName("android"); }

std::string AppConfig::BundleIdPostfix()
{
    const std::string bundle = SystemUtils::GetBundleID();
    const size_t dot = bundle.rfind('.');
    // "com.example.full" gives ".full" and "com.example.game" gives ".game"; an id without a dot
    // counts as free.
    return dot == bundle.npos ? std::string(BUNDLE_ID_POSTFIX_FREE) : bundle.substr(dot);
}

int AppConfig::Account()
{
    const std::string bundle = SystemUtils::GetBundleID();
    const auto& accounts = ServiceSettings::Get().accounts;
    // A listed bundle id beats a prefix in any account. If account 0 has the prefix "com.a." and
    // account 1 lists "com.a.b", then "com.a.b" belongs to 1.
    auto found = std::ranges::find_if(accounts, [&](const auto& a) { return std::ranges::count(a.bundleIds, bundle); });
    if (found == accounts.end())
        found = std::ranges::find_if(
            accounts, [&](const auto& a) { return !a.bundlePrefix.empty() && bundle.starts_with(a.bundlePrefix); });
    // No match gives 0, which callers cannot tell from a match with the first account.
    return found == accounts.end() ? 0 : static_cast<int>(found - accounts.begin());
}

} // namespace Kivorra
