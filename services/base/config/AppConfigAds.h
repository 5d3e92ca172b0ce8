#pragma once

#include "engine/scene/Forward.h"

#include <string>
#include <vector>

// The advertising records of the remote configuration. Members are named after their JSON keys.
namespace Kivorra {

/// One ad of one network at a location.
struct AppConfigAd {
    int campaign_id = 0;
    int ad_id = 0;
    int ad_network_id = 0;
    int fill_rate = 0;
    int priority = 0; // lower is tried first
    bool enabled = false;
    std::string key;
    std::string key_no_comp;
    std::string type;

    bool operator==(const AppConfigAd&) const = default;
    void Fields(engine::FieldVisitor& f);
};

/// A place in the app where ads may appear.
struct AppConfigLocation {
    std::string keyword;
    int location_id = 0;
    std::vector<AppConfigAd> ad;

    void Fields(engine::FieldVisitor& f);
};

struct AppConfigAdNetworkSettings {
    bool enabled = false;
    std::string key1;
    std::string key2;
    std::string key3;
    std::string key1_no_comp;
    std::string key2_no_comp;
    std::string key3_no_comp;
    int test_mode = 0;
    bool allow_no_comp = false; // may serve players above the kids' protection age

    // Load attempts per run; negative means unlimited.
    int max_interstitial_attempts = -1;
    int max_interstitial_video_attempts = -1;
    int max_rewarded_video_attempts = -1;
    int max_panel_attempts = -1;
    int max_banner_attempts = -1;
    int max_in_game_attempts = -1;

    void Fields(engine::FieldVisitor& f);
};

struct AppConfigAdNetwork {
    int ad_network_id = 0;
    std::string keyword;
    std::string title;
    AppConfigAdNetworkSettings settings;

    void Fields(engine::FieldVisitor& f);
};

struct AppConfigAdPriorities {
    std::string type;
    int campaign_id = 0;
    std::string campaign_title;
    int campaign_priority = 0;
    std::vector<int> ad_networks; // network ids, most preferred first

    void Fields(engine::FieldVisitor& f);
};

/// The value of one impression, by ad type.
struct AppConfigAdImpressionRate {
    std::string country; // "all", or codes joined by ";"
    double interstitial = 0;
    double interstitial_video = 0;
    double static_ = 0;
    double video = 0;
    double banner = 0;
    double more_apps = 0;
    double panel = 0;
    double playable = 0;

    void Fields(engine::FieldVisitor& f);
};

struct AppConfigSettingsAdImpressionRateByNetwork {
    int ad_service_id = -1;
    std::vector<AppConfigAdImpressionRate> rates_by_country;

    void Fields(engine::FieldVisitor& f);
};

} // namespace Kivorra
