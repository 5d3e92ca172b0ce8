#pragma once

#include <functional>

namespace VidorudIvode {

/// Where game features ask for ads. True when one has started; only then is `onComplete` called, once, at its end.
class AdServicesWrapper {
public:
    using OnComplete = std::function<void(bool completed)>;

    static bool ShowInterstitialAd(OnComplete onComplete = {});
    static bool ShowRewardedAd(OnComplete onComplete = {});
};

} // namespace VidorudIvode
