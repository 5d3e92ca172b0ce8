/*
 * Binds the settings block of the configuration document, including its A/B tests, to members of
 * the same names. The visitor starts at the settings and descends through the test group and its
 * tests to the variants. The strings are the contract with the server: since unknown keys are
 * ignored, a misspelt one raises no error and just leaves its member at the default.
 */
#include "services/base/config/AppConfigSettings.h"

#include "engine/reflection/Fields.h"

namespace Kivorra {

void AppConfigABTestVariant::Fields(engine::FieldVisitor& f)
{
    f("variant_id", variant_id);
    // Handed on unparsed: ABTesting stores the text with the player's choice and returns it as it
    // came.
    f("parameters", parameters);
}

void AppConfigABTest::Fields(engine::FieldVisitor& f)
{
    // Must not be 0. ABTesting stores this id and on the next run takes 0 for no test, so the
    // player would drop out.
    f("test_id", test_id);
    // A share from 0 to 1, despite the name. ABTesting compares the running sum with a random
    // fraction, so a value of 50 would take every player that the tests before it left over.
    f("percentage", percentage);
    // "ALL" or codes joined by ";". The word must be in capitals here, unlike the "all" of the
    // impression rates.
    f("enabled_countries", enabled_countries);
    // A test without variants is passed over in the draw and its percentage is not added to the
    // sum. Otherwise each variant is a candidate for one random pick, as no weight is read for it.
    f("variants", variants);
}

void AppConfigABTests::Fields(engine::FieldVisitor& f)
{
    f("enabled_countries", enabled_countries);
    // The order matters: shares are added up from the front, so once the sum reaches 1 the tests
    // further down get no players.
    f("tests", tests);
}

// A new setting needs a line here as well as a member, or its value in the document is ignored.
// Each document is read into a fresh object, so a key that is missing falls back to the default
// and not to the value of an earlier document.
void AppConfigSettings::Fields(engine::FieldVisitor& f)
{
    f("ads_enabled", ads_enabled);
    // This switch and the next are written to the log when a document is applied, which helps to
    // check what a device received.
    f("interstitial_ads_enabled", interstitial_ads_enabled);
    f("rewarded_ads_enabled", rewarded_ads_enabled);
    f("ad_requests_tracker_enabled", ad_requests_tracker_enabled);
    f("first_ad_delay", first_ad_delay);
    f("next_ad_delay", next_ad_delay);
    f("ad_reward_time", ad_reward_time);
    f("ad_priorities", ad_priorities);
    f("ad_rates_by_ad_network", ad_rates_by_ad_network);
    f("kivo_ads_debug_enabled", kivo_ads_debug_enabled);
    f("kivo_ads_cache_idle_timeout", kivo_ads_cache_idle_timeout);
    f("kivo_ads_cache_failed_timeout", kivo_ads_cache_failed_timeout);
    f("kivo_ads_cache_handle_timeout", kivo_ads_cache_handle_timeout);
    f("kivo_ads_connection_timeout", kivo_ads_connection_timeout);
    // Not the same key as "kivo_ads_vast_url" further down; both are read, each into its own
    // member.
    f("kivo_ads_get_vast_url", kivo_ads_get_vast_url);
    f("kivo_ads_cache_static_limit", kivo_ads_cache_static_limit);
    f("kivo_ads_cache_video_limit", kivo_ads_cache_video_limit);
    f("kivo_ads_cache_panel_limit", kivo_ads_cache_panel_limit);
    f("kivo_ads_auto_cache_static_enabled", kivo_ads_auto_cache_static_enabled);
    f("kivo_ads_auto_cache_video_enabled", kivo_ads_auto_cache_video_enabled);
    f("kivo_ads_auto_cache_panel_enabled", kivo_ads_auto_cache_panel_enabled);
    f("kivo_ads_install_tracking_url", kivo_ads_install_tracking_url);
    f("kivo_ads_closable_video_enabled", kivo_ads_closable_video_enabled);
    f("kivo_ads_video_interstitial_duration", kivo_ads_video_interstitial_duration);
    f("kivo_ads_capping_campaign_capping_enabled", kivo_ads_capping_campaign_capping_enabled);
    f("kivo_ads_capping_creative_capping_enabled", kivo_ads_capping_creative_capping_enabled);
    f("kivo_ads_capping_game_capping_enabled", kivo_ads_capping_game_capping_enabled);
    // The capping keys do not follow one pattern, and this one lacks the "capping" after the
    // prefix that its neighbours have. Making them uniform here would break the match with the
    // document.
    f("kivo_ads_campaigns_in_a_row_capping_enabled", kivo_ads_campaigns_in_a_row_capping_enabled);
    f("kivo_ads_capping_creative_in_a_row_capping_enabled", kivo_ads_capping_creative_in_a_row_capping_enabled);
    f("kivo_ads_capping_game_in_a_row_capping_enabled", kivo_ads_capping_game_in_a_row_capping_enabled);
    f("kivo_ads_capping_max_campaigns_per_session_capping_enabled",
      kivo_ads_capping_max_campaigns_per_session_capping_enabled);
    f("kivo_ads_capping_max_creatives_per_session_capping_enabled",
      kivo_ads_capping_max_creatives_per_session_capping_enabled);
    // Singular "game", while the two keys above use the plural.
    f("kivo_ads_capping_max_game_per_session_capping_enabled", kivo_ads_capping_max_game_per_session_capping_enabled);
    f("kivo_ads_capping_campaigns_capped_by_ad_type", kivo_ads_capping_campaigns_capped_by_ad_type);
    f("kivo_ads_capping_creatives_capped_by_ad_type", kivo_ads_capping_creatives_capped_by_ad_type);
    // Lacks the "capped" of the two keys above.
    f("kivo_ads_capping_games_by_ad_type", kivo_ads_capping_games_by_ad_type);
    f("kivo_ads_capping_limit_campaigns_in_a_row", kivo_ads_capping_limit_campaigns_in_a_row);
    f("kivo_ads_capping_limit_creatives_in_a_row", kivo_ads_capping_limit_creatives_in_a_row);
    // Reads "in_row", not "in_a_row" as in the two keys above.
    f("kivo_ads_capping_limit_games_in_row", kivo_ads_capping_limit_games_in_row);
    f("kivo_ads_capping_by_campaign_limit", kivo_ads_capping_by_campaign_limit);
    f("kivo_ads_capping_by_creative_limit", kivo_ads_capping_by_creative_limit);
    f("kivo_ads_capping_by_game_limit", kivo_ads_capping_by_game_limit);
    f("kivo_ads_singular_enabled", kivo_ads_singular_enabled);
    f("kivo_ads_queue_enabled", kivo_ads_queue_enabled);
    f("kivo_ads_queue_limit", kivo_ads_queue_limit);
    f("kivo_ads_installed_apps_tracking_enabled", kivo_ads_installed_apps_tracking_enabled);
    f("override_privacy_comp", override_privacy_comp);
    f("override_data_settings", override_data_settings);
    f("override_age_settings", override_age_settings);
    f("privacy_policy_link", privacy_policy_link);
    f("allow_webview_navigation", allow_webview_navigation);
    // ABTesting draws from this group when the document is applied on the first run. Later runs
    // use the stored choice, so changes here do not move players who are already assigned.
    f("ab_tests", ab_tests);
    f("unscaled_delta_time_cap", unscaled_delta_time_cap);
    f("ga_disabled", ga_disabled);
    f("ga_disabled_countries", ga_disabled_countries);
    f("singular_api_key", singular_api_key);
    f("singular_api_secret", singular_api_secret);
    f("ga_track_amount", ga_track_amount);
    f("kivo_ads_vast_url", kivo_ads_vast_url);
    f("kivo_ads_shared_data_suite_name", kivo_ads_shared_data_suite_name);
    f("adjust_app_token", adjust_app_token);
    f("ad_tracker_link", ad_tracker_link);
    f("tracker_link", tracker_link);
    f("target_age", target_age);
    f("target_gender", target_gender);
    f("gift_box_item_frequent", gift_box_item_frequent);
    f("gift_box_item_infrequent", gift_box_item_infrequent);
    f("gift_box_item_special", gift_box_item_special);
    f("gift_box_item_very_rare", gift_box_item_very_rare);
    f("kidoz_app_token", kidoz_app_token);
    f("app_key", app_key);
    f("flurry_app_key", flurry_app_key);
    f("flurry_id", flurry_id);
    // A separate key from "global_ga_id" below, so setting one leaves the other at its default.
    f("ga_id", ga_id);
    f("global_ga_id", global_ga_id);
    f("push_notifications", push_notifications);
    f("soomla_app_key", soomla_app_key);
    f("fb_app_id", fb_app_id);
    f("fb_client_token", fb_client_token);
    f("app_version_live", app_version_live);
    f("update_image_live", update_image_live);
    f("iron_source_analytics_app_key", iron_source_analytics_app_key);
    f("mintegral_api_key", mintegral_api_key);
    f("mintegral_interstitial_placement_id", mintegral_interstitial_placement_id);
    f("mintegral_rewarded_placement_id", mintegral_rewarded_placement_id);
    f("kivo_pulse_config_endpoint", kivo_pulse_config_endpoint);
    f("ump_enabled_countries", ump_enabled_countries);
    f("sfbx_app_key", sfbx_app_key);
    f("custom_game_settings", custom_game_settings);
    f("scheduled_notifications_data", scheduled_notifications_data);
    f("ad_tracker_enabled", ad_tracker_enabled);
    f("branch_tracker_enabled", branch_tracker_enabled);
    // Named for the opposite sense of the "enabled" switches around it, so take care when setting
    // them as a group.
    f("disable_external_ads", disable_external_ads);
    f("kidoz_enabled", kidoz_enabled);
    f("more_apps_enabled", more_apps_enabled);
    f("players_tracker_enabled", players_tracker_enabled);
    f("promo_tracker_enabled", promo_tracker_enabled);
    f("show_privacy_policy", show_privacy_policy);
    f("stats_tracker_enabled", stats_tracker_enabled);
    f("tracker_enabled", tracker_enabled);
    // Spelt with a single "p" in the document too, so the string must stay as it is.
    f("super_awesome_skipable_ads", super_awesome_skipable_ads);
    // Separate from the notification data above: the visitor reads both whatever the value of this
    // switch.
    f("scheduled_notifications_enabled", scheduled_notifications_enabled);
    f("branch_lock_with_video_ad_timeout", branch_lock_with_video_ad_timeout);
    f("branch_video_ad_count", branch_video_ad_count);
    f("first_banner_delay", first_banner_delay);
    f("forced_video_ad_interval", forced_video_ad_interval);
    f("kidoz_publisher_id", kidoz_publisher_id);
    f("next_banner_delay", next_banner_delay);
    f("ownership", ownership);
    f("rate_dialog_interval", rate_dialog_interval);
    f("rewarded_video_reward", rewarded_video_reward);
    f("show_rate_us", show_rate_us);
    f("sk_ad_network_controller_type", sk_ad_network_controller_type);
    // The production id is not among these keys: it is read from the info block, although the XML
    // file that AppConfig writes puts it under settings.
    f("sk_ad_network_controller_measurement_period", sk_ad_network_controller_measurement_period);
}

} // namespace Kivorra
