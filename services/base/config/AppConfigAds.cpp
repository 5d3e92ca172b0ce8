/*
 * Ties the members of the advertising records to their JSON keys, so that the reflection visitor
 * can fill them from the configuration document. Locations hold ads, networks hold their settings
 * and services hold rates by country; the visitor reaches each inner record through its own
 * listing.
 */
#include "services/base/config/AppConfigAds.h"

#include "engine/reflection/Fields.h"

namespace Kivorra {

// The defaulted comparison covers the members of the struct, not this list, so a member left out
// here still counts when two ads are compared.
void AppConfigAd::Fields(engine::FieldVisitor& f)
{
    f("campaign_id", campaign_id);
    f("ad_id", ad_id);
    f("ad_network_id", ad_network_id);
    f("fill_rate", fill_rate);
    f("priority", priority);
    f("enabled", enabled);
    f("key", key);
    f("key_no_comp", key_no_comp);
    f("type", type);
}

void AppConfigLocation::Fields(engine::FieldVisitor& f)
{
    f("keyword", keyword);
    f("location_id", location_id);
    // A list, although the key is singular.
    f("ad", ad);
}

void AppConfigAdNetworkSettings::Fields(engine::FieldVisitor& f)
{
    f("enabled", enabled);
    f("key1", key1);
    f("key2", key2);
    f("key3", key3);
    f("key1_no_comp", key1_no_comp);
    f("key2_no_comp", key2_no_comp);
    f("key3_no_comp", key3_no_comp);
    f("test_mode", test_mode);
    f("allow_no_comp", allow_no_comp);
    // If this key or one of the five below is absent, the limit stays at -1, which is unlimited. A
    // 0 in the document is not negative and does not lift the limit.
    f("max_interstitial_attempts", max_interstitial_attempts);
    f("max_interstitial_video_attempts", max_interstitial_video_attempts);
    f("max_rewarded_video_attempts", max_rewarded_video_attempts);
    f("max_panel_attempts", max_panel_attempts);
    f("max_banner_attempts", max_banner_attempts);
    f("max_in_game_attempts", max_in_game_attempts);
}

void AppConfigAdNetwork::Fields(engine::FieldVisitor& f)
{
    f("ad_network_id", ad_network_id);
    f("keyword", keyword);
    f("title", title);
    f("settings", settings);
}

void AppConfigAdPriorities::Fields(engine::FieldVisitor& f)
{
    f("type", type);
    f("campaign_id", campaign_id);
    f("campaign_title", campaign_title);
    f("campaign_priority", campaign_priority);
    f("ad_networks", ad_networks);
}

void AppConfigAdImpressionRate::Fields(engine::FieldVisitor& f)
{
    f("country", country);
    f("interstitial", interstitial);
    f("interstitial_video", interstitial_video);
    // The member has an underscore because "static" is a reserved word in C++; the key must stay
    // without it.
    f("static", static_);
    f("video", video);
    f("banner", banner);
    f("more_apps", more_apps);
    f("panel", panel);
    f("playable", playable);
}

void AppConfigSettingsAdImpressionRateByNetwork::Fields(engine::FieldVisitor& f)
{
    // Stays -1 when the key is absent, while the ids of the other records here default to 0.
    f("ad_service_id", ad_service_id);
    f("rates_by_country", rates_by_country);
}

} // namespace Kivorra
