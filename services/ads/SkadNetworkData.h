#pragma once

#include <string>
#include <vector>

/// The ad-attribution ids that an iOS build declares for its networks. No platform of this build reads them.
namespace Kivorra {

struct AdNetwork {
    std::string name;
    std::vector<std::string> skadnetworksIds;
};

struct Mediation {
    std::vector<AdNetwork> adNetworks;
};

struct SkadNetworkData {
    Mediation skadnetworks[5]; // one per outside mediation platform
};

/// Only iOS has something to tell the system here.
struct AdNetworksAttribution {
    static void Register() {}
    static void UpdateConversionValue(int) {}
};

} // namespace Kivorra
