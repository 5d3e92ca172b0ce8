#pragma once

#include "services/ads/AdService.h"

#include <map>

namespace Kivorra {

/// The adapters, ad units and locations that the remote configuration describes.
class AdInventory {
public:
    using Locations = std::vector<std::shared_ptr<AdLocation>>;
    using Units = std::vector<std::shared_ptr<AdData>>;

    /// It is started when the configuration enables its network.
    void Register(std::unique_ptr<AdService> adapter) { adapters.push_back(std::move(adapter)); }
    /// Starts the enabled networks and binds their units. A second read starts no adapter again.
    void ReadAppConfig();
    /// Replaces the units by one of each type, served by this adapter.
    void ServeAllFrom(std::unique_ptr<AdService> adapter);

    /// The started adapters, in the configuration's order.
    const std::vector<AdService*>& Services() const { return adServices; }
    const Units& UniqueAds() const { return uniqueAds; }
    const Locations& AdLocations() const { return adLocations; }

    /// The locations of the keyword that could show an ad now.
    Locations ReadyLocations(AdLocationKeyword keyword) const;
    /// The same in the order in which to try them. Each of the configuration's preferred networks goes first once.
    Locations SelectLocations(AdLocationKeyword keyword);

private:
    void StartNetwork(const AppConfigAdNetwork& network);
    AdService* ServiceOf(const AdData& unit) const; // null when its network has not been started
    void AddLocations();
    std::shared_ptr<AdData> UnitFor(const AppConfigAd& ad);

    std::vector<std::unique_ptr<AdService>> adapters; // started or not
    std::vector<AdService*> adServices;
    Units uniqueAds; // one per network, key and type
    Locations adLocations;
    std::map<std::string, std::vector<int>> adPriorities; // by ad type: the network ids that have not gone first yet
};

} // namespace Kivorra
