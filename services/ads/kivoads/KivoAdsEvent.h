#pragma once

#include "engine/reflection/Enum.h"

#include <string>
#include <string_view>

namespace Kivorra {

/// One report of the native ad library.
struct KivoAdsEvent {
    // The library's own numbers and spellings.
    ENGINE_NESTED_ENUM(EventId, INTERSTITIAL_LOADED = 0, INTERSTITIAL_OPENED, INTERSTITIAL_CLICKED, INTERSTITIAL_CLOSED,
                       INTERSTITIAL_NOFILL, INTERSTITIAL_ERROR, INTERSTITIAL_CACHED, INTERSTITIAL_VIDEO_LOADED = 7,
                       INTERSTITIAL_VIDEO_OPENED, INTERSTITIAL_VIDEO_CLOSED, INTERSTITIAL_VIDEO_COMPLETED,
                       INTERSTITIAL_VIDEO_CLICKED, INTERSTITIAL_VIDEO_NOFILL, INTERSTITIAL_VIDEO_ERROR,
                       INTERSTITIAL_VIDEO_CACHED, REWARDED_VIDEO_LOADED = 15, REWARDED_VIDEO_OPENED,
                       REWARDED_VIDEO_CLOSED, REWARDED_VIDEO_COMPLETED, REWARDED_VIDEO_CLICKED, REWARDED_VIDEO_NOFILL,
                       REWARDED_VIDEO_ERROR, REWARDED_VIDEO_CACHED, PLAYABLE_LOADED = 23, PLAYABLE_OPENED,
                       PLAYABLE_CLOSED, PLAYABLE_COMPLETED, PLAYABLE_CLICKED, PLAYABLE_NOFILL, PLAYABLE_ERROR,
                       PLAYABLE_CACHED, PANEL_LOADED = 31, PANEL_SHOW, PANEL_CLICK, PANEL_NOFILL, PANEL_ERROR,
                       PODUCTION_APP_ID_REQUEST = 36, CONVERSION_MODEL_UPDATE, LOGGED_MESSAGE)
    static constexpr size_t kIdCount = 39;

    /// The name by which the Android library addresses the event: "OnRewardedVideoNoFillCallback".
    static std::string ReceiverName(EventId id);

    EventId id;
    std::string data; // the library's message, unread
};

} // namespace Kivorra
