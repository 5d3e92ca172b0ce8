/*
 * Turns install referrers and ad clicks into records and back into text. A referrer string is
 * parsed into its campaign parts, which can be saved as JSON in SavedData and read back later. A
 * click in this app is packed together with the app's own identity into one delimited source
 * string, and the accessors take that string apart again by position.
 */
#include "services/base/tools/InstallData.h"

#include "engine/platform/Web.h"
#include "engine/reflection/Records.h"
#include "engine/time/Time.h"
#include "services/base/SavedData.h"
#include "services/base/SystemUtils.h"
#include "services/base/TextUtils.h"
#include "services/base/config/ABTesting.h"

#include <fmt/format.h>

using Kivorra::SavedData;
using Kivorra::TextUtils::Split;

namespace {

constexpr const char* SAVED_DATA_KEY = "install_referrer_json";
constexpr std::string_view NAME_KEY = "utm_campaign";
constexpr std::string_view MEDIUM_KEY = "utm_medium";
constexpr std::string_view SOURCE_KEY = "utm_source";
constexpr char DELIMITER = ';';

} // namespace

InstallRefererData InstallRefererData::Parse(std::string_view referrer)
{
    InstallRefererData data;
    // Unescaping comes before splitting because a wholly encoded referrer has its separators
    // escaped too: "utm_source%3Dstore%26utm_medium%3Dorganic" gives source "store" and medium
    // "organic".
    const std::string decoded = engine::Web::Unescape(referrer);
    for (const std::string_view part : Split(decoded, '&')) {
        const auto pair = Split(part, '=');
        // A part without '=' carries no value and is skipped; when a key is repeated, the last
        // value stays.
        if (pair.size() < 2)
            continue;
        if (pair[0] == NAME_KEY)
            data.name = pair[1];
        else if (pair[0] == MEDIUM_KEY)
            data.medium = pair[1];
        else if (pair[0] == SOURCE_KEY)
            data.source = pair[1];
    }
    return data;
}

std::optional<InstallRefererData> InstallRefererData::TryGetFromSavedData()
{
    InstallRefererData data;
    return engine::FromJson(SavedData::GetJSON(SAVED_DATA_KEY), data) ? std::optional(data) : std::nullopt;
}

void InstallRefererData::Save() const { SavedData::SetJSON(SAVED_DATA_KEY, engine::ToJson(*this)); }

std::string InstallRefererData::ToString() const
{
    return fmt::format("Name: '{}', medium: '{}', source: '{}'", name, medium, source);
}

void InstallRefererData::Fields(engine::FieldVisitor& f)
{
    f("name", name);
    f("medium", medium);
    f("source", source);
}

namespace Kivorra {

InstallTrackerData InstallTrackerData::OfClick(std::string keyword, std::string target, std::string referrer)
{
    // SourceNumber reads by position, so the order here must stay: "com.a;12;3;1" means version
    // code 12, test 3, variant 1. The timestamp is divided by 1000 to get from milliseconds to
    // seconds.
    return {.source = fmt::format("{1}{0}{2}{0}{3}{0}{4}", DELIMITER, SystemUtils::GetBundleID(),
                                  SystemUtils::ConvertVersionStringToCode(SystemUtils::GetVersion()),
                                  ABTesting::TestId(), ABTesting::VariantId()),
            .referrer = std::move(referrer),
            .keyword = std::move(keyword),
            .target = std::move(target),
            .timestamp = engine::Time::Utc() / 1000};
}

std::string InstallTrackerData::SourceBundleId() const { return source.substr(0, source.find(DELIMITER)); }

// Index 0 is the bundle id, so numbers start at 1. For "com.a;12;3;1" index 2 gives 3, while index
// 4 or text that is no integer gives 0.
int InstallTrackerData::SourceNumber(size_t index) const
{
    const auto parts = Split(source, DELIMITER);
    return index < parts.size() ? TextUtils::ParseInt(parts[index]).value_or(0) : 0;
}

std::string InstallTrackerData::ToJson() const { return engine::ToJson(*this); }

void InstallTrackerData::Fields(engine::FieldVisitor& f)
{
    f("source", source);
    f("referrer", referrer);
    f("keyword", keyword);
    f("target", target);
    f("timestamp", timestamp);
}

} // namespace Kivorra
