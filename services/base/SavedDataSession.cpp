/*
 * Builds the session record and copies it to and from the key-value store. A new installation gets
 * a drawn id and the current time as its first launch; a later run is read back with its session
 * number raised by one. Adopt can then replace the record with another set of saved pairs, and
 * Store writes the result. The three share their key names, so a renamed key must change in all of
 * them. Adopt and Store leave lastVersion alone.
 */
#include "services/base/SavedDataSession.h"

#include "engine/core/Random.h"
#include "engine/time/Time.h"
#include "services/base/MathUtils.h"
#include "services/base/SavedData.h"

#include <fmt/format.h>

#include <cmath>

namespace Kivorra {

namespace {

std::string NewPlayerId()
{
    std::string id = fmt::format("{:03}", engine::Time::Utc() % 1000);
    for (int i = 0; i < 13; ++i) {
        // The draw starts at '0' and covers 36 codes. Codes up to '9' stay digits, and the next
        // line closes the gap in ASCII between digits and letters: 58 becomes 'A' and 83 becomes
        // 'Z'.
        const int drawn = engine::Random::Whole('0', '0' + 36);
        id += static_cast<char>(drawn <= '9' ? drawn : drawn - '9' - 1 + 'A');
    }
    return id;
}

} // namespace

SavedDataSession SavedDataSession::First(int version)
{
    // The integer division drops the milliseconds before the cast, so the first launch is in whole
    // seconds. The session number keeps its default of 1.
    return {.playerId = NewPlayerId(),
            .isFirstRun = true,
            .firstLaunch = static_cast<double>(engine::Time::Utc() / 1000),
            .firstVersion = version,
            .lastVersion = version};
}

SavedDataSession SavedDataSession::AfterStored()
{
    return {.playerId = SavedData::GetString("player_id"),
            .number = SavedData::GetInt("session_num") + 1,
            .playTime = static_cast<double>(SavedData::GetInt("total_play_time")),
            .firstLaunch = SavedData::GetDouble("first_launch_timestamp"),
            .firstVersion = SavedData::GetInt("first_launch_version_code"),
            .lastVersion = SavedData::GetInt("last_launch_version_code")};
}

bool SavedDataSession::Adopt(const SavedPairs& pairs)
{
    // A missing key gives an empty view, so the parsers below need no separate case for it.
    const auto find = [&](std::string_view key) {
        const auto found = pairs.find(key);
        return found == pairs.end() ? std::string_view() : std::string_view(found->second);
    };
    const auto newNumber = MathUtils::ParseWhole(find("session_num"));
    const auto newPlayTime = MathUtils::ParseWhole(find("total_play_time"));
    // The fallback of -1 can't be a valid launch time, so the check below catches it together with
    // negative input.
    const double newFirstLaunch = MathUtils::ParseDouble(find("first_launch_timestamp"), -1);
    const auto newFirstVersion = MathUtils::ParseWhole(find("first_launch_version_code"));
    // All checks come before the first assignment, so a refused set leaves the record as it was.
    if (!pairs.contains("player_id") || !newNumber || !newPlayTime || newFirstLaunch < 0 || !newFirstVersion)
        return false;
    playerId = find("player_id");
    number = static_cast<int>(*newNumber);
    playTime = static_cast<double>(*newPlayTime);
    firstLaunch = newFirstLaunch;
    firstVersion = static_cast<int>(*newFirstVersion);
    return true;
}

void SavedDataSession::Store() const
{
    SavedData::SetString("player_id", playerId);
    SavedData::SetInt("session_num", number);
    SavedData::SetInt("total_play_time", static_cast<int>(std::nearbyint(playTime)));
    SavedData::SetDouble("first_launch_timestamp", firstLaunch);
    SavedData::SetInt("first_launch_version_code", firstVersion);
}

} // namespace Kivorra
