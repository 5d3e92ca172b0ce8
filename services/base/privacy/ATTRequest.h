/*
 * Stores one callback for a permission request and one for a status query, and names the status
 * texts that a callback may be given. The two slots are independent, so asking for the status does
 * not displace a waiting request.
 */
#pragma once

#include "engine/core/PerRun.h"

#include <functional>
#include <string_view>

namespace Kivorra {

/// The operating system's app-tracking permission. Only iOS has one: elsewhere the callbacks are kept and never called.
class ATTRequest {
public:
    using Response = std::function<void(std::string_view status)>;

    // Statuses are passed as text, so compare with these constants rather than with retyped
    // literals.
    static constexpr std::string_view AUTHORIZED = "ATTrackingManagerAuthorizationStatusAuthorized";
    static constexpr std::string_view DENIED = "ATTrackingManagerAuthorizationStatusDenied";
    static constexpr std::string_view RESTRICTED = "ATTrackingManagerAuthorizationStatusRestricted";
    static constexpr std::string_view NOT_DETERMINED = "ATTrackingManagerAuthorizationStatusNotDetermined";
    static constexpr std::string_view VERSION_TOO_LOW = "iOSVersionLowerThan14";
    static constexpr std::string_view NOT_SUPPORTED = "ATTrackingManagerNotSupported";
    // Wording for the player, not a status like the constants above.
    static constexpr std::string_view EXPLANATION =
        "By allowing tracking, we'll be able to continue developing the game and improving your in-game experience, "
        "including better tailored-ads";

    // A second call replaces the callback of the first, which is then dropped without being
    // called.
    static void Request(Response response) { *requestResponse = std::move(response); }
    static void GetStatus(Response response) { *statusResponse = std::move(response); }

private:
    static inline engine::PerRun<Response> requestResponse;
    static inline engine::PerRun<Response> statusResponse;
};

} // namespace Kivorra
