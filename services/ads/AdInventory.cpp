/*
 * Turns the remote configuration into started adapters, shared ad units and locations, and picks
 * the locations to try for a keyword. Reading the configuration starts the networks first, then
 * creates locations and their units, and then drops whatever has no started adapter. Selection
 * works on the result: it filters by readiness, sorts by priority and lets a preferred network go
 * first. The adapters are owned by one list, while the list of started ones holds plain pointers
 * into it.
 */
#include "services/ads/AdInventory.h"

#include "services/base/KivoLogger.h"
#include "services/base/TextUtils.h"
#include "services/base/config/AppConfig.h"
#include "services/base/privacy/PrivacySettings.h"

#include <algorithm>
#include <exception>
#include <set>

namespace Kivorra {

namespace {

/// The network's rate for the player's country, else its rate for "all".
std::optional<AppConfigAdImpressionRate> FindImpressionRate(int networkId)
{
    const std::string country = TextUtils::ToLower(AppConfig::Info().country);
    std::optional<AppConfigAdImpressionRate> forAll;
    for (const auto& network : AppConfig::Settings().ad_rates_by_ad_network) {
        if (network.ad_service_id != networkId)
            continue;
        // A rate may name several countries, as in "us;ca", and the first one that names the
        // player's country wins at once. A rate for "all" is only remembered, since a later entry
        // may still match the country.
        for (const AppConfigAdImpressionRate& rate : network.rates_by_country) {
            const std::string countries = TextUtils::ToLower(rate.country);
            if (!countries.empty() && std::ranges::count(TextUtils::Split(countries, ';'), country) > 0)
                return rate;
            if (countries == "all" && !forAll)
                forAll = rate;
        }
    }
    return forAll;
}

void LogInnerErrors(const std::exception& error)
{
    // Does nothing when no exception is nested, which ends the recursion; otherwise each level
    // logs its inner error and descends.
    try {
        std::rethrow_if_nested(error);
    } catch (const std::exception& inner) {
        Logging::KivoLogger::LogError(fmt::format("Inner Exception: {}", inner.what()));
        LogInnerErrors(inner);
    }
}

} // namespace

void AdInventory::ReadAppConfig()
{
    // Replaces what SelectLocations has used up, so after a read the preferred networks get their
    // turn again.
    for (const AppConfigAdPriorities& priorities : AppConfig::Settings().ad_priorities)
        adPriorities[priorities.type] = priorities.ad_networks;
    for (const AppConfigAdNetwork& network : AppConfig::AdNetworks())
        StartNetwork(network);
    AddLocations();
    // Units without a started adapter must go before the loop below, which uses the result of
    // ServiceOf unchecked. Their locations still hold them and are removed last, once binding has
    // shown which units are served.
    std::erase_if(uniqueAds, [this](const auto& unit) { return !ServiceOf(*unit); });
    for (const auto& unit : uniqueAds)
        ServiceOf(*unit)->Bind(unit);
    std::erase_if(adLocations,
                  [this](const auto& location) { return !location->ad->Service() || !ServiceOf(*location->ad); });
}

AdService* AdInventory::ServiceOf(const AdData& unit) const
{
    const auto service = std::ranges::find(adServices, unit.adNetworkId, &AdService::ServiceId);
    return service == adServices.end() ? nullptr : *service;
}

void AdInventory::StartNetwork(const AppConfigAdNetwork& network)
{
    const auto adapter = std::ranges::find(adapters, network.ad_network_id, &AdService::ServiceId);
    if (!network.settings.enabled || adapter == adapters.end() ||
        (PrivacySettings::AgeOverKidsProtectionLimit() && !network.settings.allow_no_comp))
        return;
    AdService& service = **adapter;
    // Settings and rate are passed on before the check for a started adapter, so a second read
    // still refreshes them.
    service.SetData(network);
    service.SetAdImpressionRate(FindImpressionRate(network.ad_network_id));
    if (std::ranges::count(adServices, &service) > 0)
        return;
    try { // an adapter calls foreign code
        service.Init();
        // Reached only if Init did not throw. An adapter that fails stays out of this list, so
        // ReadAppConfig drops its units, but it remains registered and a later read tries it
        // again.
        adServices.push_back(&service);
    } catch (const std::exception& error) {
        Logging::KivoLogger::LogError(
            fmt::format("Failed to add ad service ID: {} with error: {}", network.title, error.what()));
        LogInnerErrors(error);
    }
}

void AdInventory::AddLocations()
{
    for (const AppConfigLocation& configured : AppConfig::Ads())
        for (const AppConfigAd& ad : configured.ad) {
            if (!ad.enabled)
                continue;
            const auto location = std::make_shared<AdLocation>(AdLocation{.keyword = configured.keyword,
                                                                          .locationId = configured.location_id,
                                                                          .campaignId = ad.campaign_id,
                                                                          .adId = ad.ad_id,
                                                                          .fillRate = double(ad.fill_rate),
                                                                          .priority = ad.priority,
                                                                          .ad = UnitFor(ad)});
            // The unit keeps only a weak pointer back, as the location already owns the unit; two
            // strong ones would keep both alive forever. When locations share a unit, the last one
            // added here is the one it reports.
            location->ad->UpdateAdLocation(location);
            adLocations.push_back(location);
        }
}

std::shared_ptr<AdData> AdInventory::UnitFor(const AppConfigAd& ad)
{
    for (const auto& unit : uniqueAds)
        if (unit->adNetworkId == ad.ad_network_id && unit->key == ad.key && unit->type == ad.type)
            return unit;
    return uniqueAds.emplace_back(std::make_shared<AdData>(ad.ad_network_id, ad.key, ad.key_no_comp, ad.type));
}

void AdInventory::ServeAllFrom(std::unique_ptr<AdService> adapter)
{
    AdService& service = *adapters.emplace_back(std::move(adapter));
    service.Init();
    adServices.push_back(&service);

    uniqueAds.clear();
    AddLocations();
    std::set<std::string> types;
    // The old list is moved out first, because the loop fills uniqueAds again while it runs. The
    // first unit of a type is kept and later ones of that type are skipped.
    for (const auto& unit : std::exchange(uniqueAds, {}))
        if (types.insert(unit->type).second) {
            uniqueAds.push_back(unit);
            for (AdService* each : adServices) // all of them learn of the unit; the last one, the new one, serves it
                each->Bind(unit);
        }
}

AdInventory::Locations AdInventory::ReadyLocations(AdLocationKeyword keyword) const
{
    Locations ready;
    for (const auto& location : adLocations) {
        const AdData& ad = *location->ad;
        const bool isInterstitial = ad.type == AdData::TYPE_INTERSTITIAL ||
                                    ad.type == AdData::TYPE_INTERSTITIAL_VIDEO || ad.type == AdData::TYPE_STATIC;
        const bool isSwitchedOff = (isInterstitial && !AppConfig::Settings().interstitial_ads_enabled) ||
                                   (ad.type == AdData::TYPE_VIDEO && !AppConfig::Settings().rewarded_ads_enabled);
        // A unit may be unbound, so Service() is tested before CanShowAd is called on it.
        if (location->keyword == keyword && !isSwitchedOff && ad.IsReady() && ad.Service() && ad.Service()->CanShowAd())
            ready.push_back(location);
    }
    return ready;
}

AdInventory::Locations AdInventory::SelectLocations(AdLocationKeyword keyword)
{
    Locations candidates = ReadyLocations(keyword);
    // Returns before the preferences are touched: a choice without alternatives uses up no
    // network's turn.
    if (candidates.size() <= 1)
        return candidates;
    // Stable, so that locations of equal priority keep the configuration's order.
    std::ranges::stable_sort(candidates, {}, &AdLocation::priority);
    std::vector<int>& preferred = adPriorities[candidates.front()->ad->type];
    // Ids without a candidate stay in the list for a later call. With preferred networks 4, 2 and
    // candidates from 1, 3, 2, id 4 is passed over, 2 is erased, and the swap gives 2, 3, 1: the
    // former first takes the match's place. The break is needed because erasing invalidates the
    // iterator.
    for (auto id = preferred.begin(); id != preferred.end(); ++id) {
        const auto match = std::ranges::find_if(candidates, [&](const auto& c) { return c->ad->adNetworkId == *id; });
        if (match != candidates.end()) {
            preferred.erase(id);
            std::iter_swap(candidates.begin(), match);
            break;
        }
    }
    return candidates;
}

} // namespace Kivorra
