/*
 * Creates and stores what identifies an install to analytics: a random user id, a share between 0
 * and 1, and the install time. UserID and UserPercentage draw a missing value themselves. The
 * install time needs an order of calls: Init has to leave its mark before InstallTimestamp first
 * runs.
 */
#include "services/analytics/client/InstallIdentity.h"

#include "engine/core/Random.h"
#include "services/base/MathUtils.h"
#include "services/base/SavedData.h"
#include "services/base/TextUtils.h"

#include <openssl/rand.h>

#include <algorithm>
#include <cmath>

namespace Kivorra::RuvuDiverPackage {

namespace {

constexpr const char* kUserIdKey = "kivo_pulse_pseudo_id_long";
constexpr const char* kPercentageKey = "kivo_pulse_percentage";
constexpr const char* kInstallTimeKey = "kivo_pulse_install_timestamp";
constexpr const char* kInstallTimePendingKey = "kivo_pulse_install_timestamp_init";

/// Not from the game's seeded generator: installs that share a seed must not share an id.
int64_t DrawUserId()
{
    int64_t id = 0;
    // RAND_bytes returns 1 only on success; otherwise the engine's generator steps in. The bytes
    // cover the full 64-bit range, so an id can be negative.
    if (RAND_bytes(reinterpret_cast<unsigned char*>(&id), sizeof id) != 1)
        id = static_cast<int64_t>(engine::Random::Next());
    return id;
}

} // namespace

void InstallIdentity::Init()
{
    if (SavedData::FirstRun())
        SavedData::SetString(kInstallTimePendingKey, "1");
}

int64_t InstallIdentity::UserID()
{
    // A stored text that does not parse counts as missing, and a new id overwrites it.
    if (const auto stored = MathUtils::ParseWhole(SavedData::GetString(kUserIdKey)))
        return *stored;
    const int64_t id = DrawUserId();
    SavedData::SetString(kUserIdKey, std::to_string(id));
    return id;
}

double InstallIdentity::UserPercentage()
{
    if (!SavedData::HasKey(kPercentageKey))
        SavedData::SetDouble(kPercentageKey, engine::Random::Fraction());
    return SavedData::GetDouble(kPercentageKey);
}

std::string InstallIdentity::UserPercentageString() { return TextUtils::Decimal(UserPercentage(), 10); }

void InstallIdentity::SetUserEventsPercentage(double percentage)
{
    // NaN is tested separately because clamp would let it through.
    SavedData::SetDouble(kPercentageKey, std::isnan(percentage) ? 0 : float(std::clamp(percentage, 0.0, 1.0)));
}

std::string InstallIdentity::InstallTimestamp(int64_t configTimestamp)
{
    if (SavedData::GetString(kInstallTimePendingKey) == "1") {
        SavedData::SetString(kInstallTimeKey, std::to_string(configTimestamp));
        // Without the mark this branch is not taken again, so later configurations leave the
        // stored time as it is.
        SavedData::DeleteKey(kInstallTimePendingKey);
    }
    const auto stored = MathUtils::ParseWhole(SavedData::GetString(kInstallTimeKey));
    // The first launch is in seconds: 1,700,000,000 becomes 1,700,000,000,000. The cast comes
    // before the multiplication because the product does not fit in 32 bits.
    return std::to_string(stored.value_or(static_cast<int64_t>(SavedData::FirstLaunchTimestamp()) * 1000));
}

} // namespace Kivorra::RuvuDiverPackage
