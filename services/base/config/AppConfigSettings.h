/*
 * Holds the remote settings as plain data, with a default for each value, so that a setting that
 * was not served still reads as something defined. AppConfigSettings is the root: its ad lists
 * hold types from AppConfigAds.h, and ab_tests nests tests, which in turn nest variants. Each
 * struct offers a Fields method through which an engine::FieldVisitor can walk its members. The
 * privacy code takes its overrides and the policy link from here.
 */
#pragma once

#include "services/base/config/AppConfigAds.h"

#include <string>
#include <vector>

// The "settings" part of the remote configuration. Members are named after their JSON keys.
namespace Kivorra {

// One arm of an AppConfigABTest. An id of 0 is also what a variant has before anything fills it
// in.
struct AppConfigABTestVariant {
    int variant_id = 0;
    std::string parameters; // opaque to the service layer

    void Fields(engine::FieldVisitor& f);
};

struct AppConfigABTest {
    int test_id = 0;
    // A quarter is written 0.25 here, not 25.
    double percentage = 0;         // a fraction of 1
    std::string enabled_countries; // "ALL", or codes joined by ";"
    std::vector<AppConfigABTestVariant> variants;

    void Fields(engine::FieldVisitor& f);
};

// Country lists exist on two levels under the same name, here and in each AppConfigABTest, so
// check which one a piece of code reads before changing it.
struct AppConfigABTests {
    std::string enabled_countries;
    std::vector<AppConfigABTest> tests;

    void Fields(engine::FieldVisitor& f);
};

// Spelling follows the served keys even where it is uneven, so tidying a member's name would part
// it from its key.
struct AppConfigSettings {
    // Ad mediation
    bool ads_enabled = false;
    bool interstitial_ads_enabled = false;
    bool rewarded_ads_enabled = false;
    // Not the same switch as ad_tracker_enabled further down, which this app leaves unread.
    bool ad_requests_tracker_enabled = false;
    int first_ad_delay = 0;    // seconds
    int next_ad_delay = 0;     // seconds
    // With 10, a show that lasted 12 seconds counts as completed. A default of 0 would let a show
    // count as soon as it began.
    float ad_reward_time = 10; // seconds after which any show counts as completed
    std::vector<AppConfigAdPriorities> ad_priorities;
    std::vector<AppConfigSettingsAdImpressionRateByNetwork> ad_rates_by_ad_network;

    // Passed on to the own ad network's native library
    bool kivo_ads_debug_enabled = false;
    int kivo_ads_cache_idle_timeout = 0;
    int kivo_ads_cache_failed_timeout = 0;
    int kivo_ads_cache_handle_timeout = 0;
    int kivo_ads_connection_timeout = 0;
    // This is the address that is passed on; kivo_ads_vast_url below looks alike but is not read.
    std::string kivo_ads_get_vast_url;
    int kivo_ads_cache_static_limit = 0;
    int kivo_ads_cache_video_limit = 0;
    int kivo_ads_cache_panel_limit = 0;
    bool kivo_ads_auto_cache_static_enabled = false;
    bool kivo_ads_auto_cache_video_enabled = false;
    bool kivo_ads_auto_cache_panel_enabled = false;
    std::string kivo_ads_install_tracking_url;
    bool kivo_ads_closable_video_enabled = false;
    int kivo_ads_video_interstitial_duration = 0;
    bool kivo_ads_capping_campaign_capping_enabled = false;
    bool kivo_ads_capping_creative_capping_enabled = false;
    bool kivo_ads_capping_game_capping_enabled = false;
    // Lacks the extra "capping_" after "kivo_ads_" that its creative and game counterparts carry.
    bool kivo_ads_campaigns_in_a_row_capping_enabled = false;
    bool kivo_ads_capping_creative_in_a_row_capping_enabled = false;
    bool kivo_ads_capping_game_in_a_row_capping_enabled = false;
    bool kivo_ads_capping_max_campaigns_per_session_capping_enabled = false;
    bool kivo_ads_capping_max_creatives_per_session_capping_enabled = false;
    bool kivo_ads_capping_max_game_per_session_capping_enabled = false;
    bool kivo_ads_capping_campaigns_capped_by_ad_type = false;
    bool kivo_ads_capping_creatives_capped_by_ad_type = false;
    bool kivo_ads_capping_games_by_ad_type = false;
    // Limits and switches are separate members: serving a switch as true without its limit leaves
    // the limit at 0.
    int kivo_ads_capping_limit_campaigns_in_a_row = 0;
    int kivo_ads_capping_limit_creatives_in_a_row = 0;
    // Ends in "in_row", unlike the two limits above.
    int kivo_ads_capping_limit_games_in_row = 0;
    int kivo_ads_capping_by_campaign_limit = 0;
    int kivo_ads_capping_by_creative_limit = 0;
    int kivo_ads_capping_by_game_limit = 0;
    bool kivo_ads_singular_enabled = false;
    bool kivo_ads_queue_enabled = false;
    int kivo_ads_queue_limit = 0;
    // Starts as true, so a configuration that omits the key leaves it on; turning it off takes an
    // explicit false.
    bool kivo_ads_installed_apps_tracking_enabled = true;

    // Privacy
    bool override_privacy_comp = false;
    // Has an effect in PrivacySettings only together with override_privacy_comp. Consent then
    // stays as it is in memory when a player answers, though the answer is still saved.
    bool override_data_settings = false;
    // The same for the age limit and the user's age, again only with override_privacy_comp.
    bool override_age_settings = false;
    // Used by PrivacyPolicyController if it is a web address; otherwise the page from the service
    // settings is shown.
    std::string privacy_policy_link;
    bool allow_webview_navigation = false;

    // Measuring
    AppConfigABTests ab_tests;
    // Not 0 by default, so that a usable cap exists before a configuration is applied.
    float unscaled_delta_time_cap = 5; // seconds
    bool ga_disabled = false;
    std::string ga_disabled_countries;
    std::string singular_api_key;
    std::string singular_api_secret;

    // Served for other apps; this one does not read them
    double ga_track_amount = 1;
    std::string kivo_ads_vast_url;
    std::string kivo_ads_shared_data_suite_name;
    std::string adjust_app_token;
    std::string ad_tracker_link;
    std::string tracker_link;
    std::string target_age;
    std::string target_gender;
    std::string gift_box_item_frequent;
    std::string gift_box_item_infrequent;
    std::string gift_box_item_special;
    std::string gift_box_item_very_rare;
    std::string kidoz_app_token;
    std::string app_key;
    std::string flurry_app_key;
    std::string flurry_id;
    std::string ga_id;
    std::string global_ga_id;
    std::string push_notifications;
    std::string soomla_app_key;
    std::string fb_app_id;
    std::string fb_client_token;
    std::string app_version_live;
    std::string update_image_live;
    std::string iron_source_analytics_app_key;
    std::string mintegral_api_key;
    std::string mintegral_interstitial_placement_id;
    std::string mintegral_rewarded_placement_id;
    std::string kivo_pulse_config_endpoint;
    std::string ump_enabled_countries;
    std::string sfbx_app_key;
    std::string custom_game_settings;
    std::string scheduled_notifications_data;
    bool ad_tracker_enabled = false;
    bool branch_tracker_enabled = false;
    bool disable_external_ads = false;
    bool kidoz_enabled = false;
    bool more_apps_enabled = false;
    bool players_tracker_enabled = false;
    bool promo_tracker_enabled = false;
    // Does not decide whether the policy can be shown: PrivacyPolicyController::IsAvailable looks
    // at the handler and the address instead.
    bool show_privacy_policy = false;
    bool stats_tracker_enabled = false;
    bool tracker_enabled = false;
    bool super_awesome_skipable_ads = false;
    bool scheduled_notifications_enabled = false;
    int branch_lock_with_video_ad_timeout = 0;
    int branch_video_ad_count = 0;
    int first_banner_delay = 0;
    int forced_video_ad_interval = 0;
    int kidoz_publisher_id = 0;
    int next_banner_delay = 0;
    int ownership = 0;
    int rate_dialog_interval = 0;
    int rewarded_video_reward = 0;
    int show_rate_us = 0;
    int sk_ad_network_controller_type = 0;
    int sk_ad_network_controller_measurement_period = 0;

    // A visitor sees just the members that Fields hands to it, so a new setting needs an entry
    // there as well as a declaration here.
    void Fields(engine::FieldVisitor& f);
};

} // namespace Kivorra
