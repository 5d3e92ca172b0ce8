#pragma once

namespace Kivorra {

/// Shows ads. There are none: it stays disabled.
class AdServices {
public:
    enum State { Disabled = 0, LoadingConfig = 1, WaitingForPrivacySettings = 2, Enabled = 3, ShowingAd = 4 };

    static void Init() {}
    static void Update() {}
    static void OnApllicationPause(bool) {}
    static State GetState() { return Disabled; }
};

} // namespace Kivorra
