#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>

namespace Kivorra {

class AdData;

/// Names a place in the app where an ad may appear. Compared exactly, as the remote configuration spells it.
using AdLocationKeyword = std::string_view;

/// One enabled ad of one configured location. A keyword may have several, with different priorities.
struct AdLocation {
    static constexpr AdLocationKeyword KEYWORD_START = "start";
    static constexpr AdLocationKeyword KEYWORD_BETWEEN_SCENES = "between_scenes";
    static constexpr AdLocationKeyword KEYWORD_MOVIE_THEATER = "movie_theater";
    static constexpr AdLocationKeyword KEYWORD_SCENE_BANNER = "scene_banner";
    static constexpr AdLocationKeyword KEYWORD_BRANCH_END = "forced";
    static constexpr AdLocationKeyword KEYWORD_DRESS_UP_ITEM = "dressup_item";
    static constexpr AdLocationKeyword KEYWORD_DECORATE_ITEM = "decorate_item";
    static constexpr AdLocationKeyword KEYWORD_DRAWING_COLOR = "drawing_color";
    static constexpr AdLocationKeyword KEYWORD_DRAWING_ITEM = "drawing_item";
    static constexpr AdLocationKeyword KEYWORD_MAIN_MAP_PANEL = "main_map_panel";
    static constexpr AdLocationKeyword KEYWORD_MAP_PANEL = "map_panel";
    static constexpr AdLocationKeyword KEYWORD_START_PANEL = "start_panel";
    static constexpr AdLocationKeyword KEYWORD_INCREASE_STATUS = "increase_status";
    static constexpr AdLocationKeyword KEYWORD_DRAG_ITEM = "drag_and_drop_item";
    static constexpr AdLocationKeyword KEYWORD_REWARD_COINS = "reward_coins";
    static constexpr AdLocationKeyword KEYWORD_DOUBLE_COINS = "double_coins";
    static constexpr AdLocationKeyword KEYWORD_TOOL_UNLOCK = "tool_unlock";
    static constexpr AdLocationKeyword KEYWORD_NOT_ENOUGH_COINS = "not_enough_coins";
    static constexpr AdLocationKeyword KEYWORD_TIMED_GIFT = "timed_gift";
    static constexpr AdLocationKeyword KEYWORD_CUSTOM_MORE_APPS = "custom_more_apps";
    static constexpr AdLocationKeyword KEYWORD_WATCH_AD_BUTTON = "watch_ad_button";
    static constexpr AdLocationKeyword KEYWORD_BRANCH_START_END = "branch_start_end";
    static constexpr AdLocationKeyword KEYWORD_IN_GAME = "in_game";
    static constexpr AdLocationKeyword KEYWORD_DEBUG_CONSOLE = "debug_console";

    /// Every keyword that the configuration should serve: all but the console's.
    static constexpr std::array kAllLocations{
        KEYWORD_START,           KEYWORD_BETWEEN_SCENES,   KEYWORD_MOVIE_THEATER, KEYWORD_SCENE_BANNER,
        KEYWORD_BRANCH_END,      KEYWORD_DRESS_UP_ITEM,    KEYWORD_DECORATE_ITEM, KEYWORD_DRAWING_COLOR,
        KEYWORD_DRAWING_ITEM,    KEYWORD_MAIN_MAP_PANEL,   KEYWORD_MAP_PANEL,     KEYWORD_START_PANEL,
        KEYWORD_INCREASE_STATUS, KEYWORD_DRAG_ITEM,        KEYWORD_REWARD_COINS,  KEYWORD_DOUBLE_COINS,
        KEYWORD_TOOL_UNLOCK,     KEYWORD_NOT_ENOUGH_COINS, KEYWORD_TIMED_GIFT,    KEYWORD_CUSTOM_MORE_APPS,
        KEYWORD_WATCH_AD_BUTTON, KEYWORD_BRANCH_START_END, KEYWORD_IN_GAME};

    /// The player has not asked for an ad there, so the forced-ad timer holds it back.
    static bool IsLocationForced(AdLocationKeyword keyword)
    {
        return keyword == KEYWORD_START || keyword == KEYWORD_BETWEEN_SCENES || keyword == KEYWORD_BRANCH_END ||
               keyword == KEYWORD_BRANCH_START_END;
    }
    /// Only these show ads in the paid edition.
    static bool IsLocationSoft(AdLocationKeyword keyword)
    {
        return keyword == KEYWORD_START_PANEL || keyword == KEYWORD_MAIN_MAP_PANEL || keyword == KEYWORD_MAP_PANEL ||
               keyword == KEYWORD_MOVIE_THEATER;
    }

    std::string keyword;
    int locationId = 0;
    int campaignId = 0;
    int adId = 0;
    double fillRate = 0;
    int priority = 0;           // lower is tried first
    std::shared_ptr<AdData> ad; // several locations may share one unit
};

/// How banners are to be loaded.
struct AdPreferences {
    enum class BannerSizeOptions { Small = 0, Large = 1, Smart = 2 };
    enum class BannerPositionOptions { Top = 0, Bottom = 1 };

    static AdPreferences DefaultSettings() { return {BannerSizeOptions::Small, BannerPositionOptions::Bottom}; }

    BannerSizeOptions bannerSize = BannerSizeOptions::Small;
    BannerPositionOptions bannerPosition = BannerPositionOptions::Top;
};

/// Of a panel ad from its usual place.
struct AdOffset {
    int x = 0;
    int y = 0;
};

} // namespace Kivorra
