/*
 * Keeps the load cycle of an ad unit: Empty, Loading, then Loaded or Empty again. One countdown
 * serves both as the time limit of a load and as the wait before a retry, and IsDueForLoad runs it
 * down.
 */
#include "services/ads/AdData.h"

#include "engine/time/Time.h"
#include "services/ads/AdService.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Kivorra {

namespace {

constexpr double kFirstRetryWait = 3; // seconds
constexpr double kLoadTimeout = 10;

} // namespace

AdData::AdData(int adNetworkId, std::string key, std::string keyNoComp, std::string type)
    : adNetworkId(adNetworkId), key(std::move(key)), keyNoComp(std::move(keyNoComp)), type(std::move(type))
{
}

AdService* AdData::Service() const { return adService.Get(); }

void AdData::SetAdService(AdService& service)
{
    if (adService != &service) {
        state = State::Empty;
        preloadTimeout = 0;
    }
    adService = service;
    maxAttempts = service.MaxAttempts(type);
}

void AdData::SetStartedLoading()
{
    state = State::Loading;
    preloadTimeout = kLoadTimeout;
    loadStart = engine::Time::SinceStart();
}

void AdData::SetLoaded()
{
    state = State::Loaded;
    attempt = -1;
    MeasureLoadTime();
}

void AdData::SetEmpty()
{
    state = State::Empty;
    ++attempt;
    // The second failure in a row gives 3 * 2^1 = 6 seconds. A count of 0, which is SetLoaded's -1
    // raised by one, gives no wait.
    preloadTimeout = attempt < 1 ? 0 : std::ldexp(kFirstRetryWait, attempt - 1);
    MeasureLoadTime();
}

bool AdData::IsDueForLoad(double deltaTime)
{
    if (state == State::Loaded || (preloadTimeout -= deltaTime) > 0)
        return false;
    // The countdown ran out during a load, so this counts as a failure; a retry starts on a later
    // call at the earliest.
    if (state == State::Loading) {
        SetEmpty();
        return false;
    }
    return CanLoadAd();
}

void AdData::MeasureLoadTime()
{
    const double milliseconds = (engine::Time::SinceStart() - loadStart) * 1000;
    // Capped first, because converting a double too large for int is undefined.
    loadTime = static_cast<int>(std::min<double>(milliseconds, std::numeric_limits<int>::max()));
}

} // namespace Kivorra
