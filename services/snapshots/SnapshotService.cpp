/*
 * Builds the requests of the snapshot service, sends them and turns its file list into
 * GameSnapshot values. The builders only fill in a WebRequest; Send takes it, waits for the answer
 * and folds transport and HTTP failures into one error text. The Fields methods name the members
 * of each answer for a visitor, and GetGameSnapshots then converts the dates to UTC milliseconds.
 */
#include "services/snapshots/SnapshotService.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "services/base/ServiceSettings.h"
#include "services/base/SystemUtils.h"

#include <fmt/format.h>

#include <cstdio>
#include <memory>

using engine::Web;
using engine::WebAnswer;
using engine::WebRequest;

namespace Kivorra::SavedDataManager {

namespace {

constexpr std::string_view GET_SESSION_TOKEN_URL = "/saved_data_manager/login";
constexpr std::string_view GET_SNAPSHOTS_URL = "/saved_data_manager/get";
constexpr std::string_view CREATE_SNAPSHOT_URL = "/saved_data_manager/upload";
constexpr std::string_view DELETE_SNAPSHOTS_URL = "/saved_data_manager/delete";

constexpr size_t kLargestList = 1'000'000;        // bytes
constexpr size_t kLargestArchive = 1'000'000'000; // it is unpacked from memory

/// A redirection would hand the login's headers to another address.
WebRequest RequestTo(std::string_view endpoint, const std::string& query = {})
{
    // The parts are joined unchanged, so a query must bring its own question mark and escaping.
    return {.url = fmt::format("{}{}{}", ServiceSettings::Get().snapshotService, endpoint, query),
            .followsRedirections = false};
}

std::string Query(const std::string& token) { return "?SID=" + token + "&bundle_id=" + SystemUtils::GetBundleID(); }

/// Minutes ahead of UTC, if the time of day ends with "Z" or an offset like "+02:00".
std::optional<int> ZoneOf(const std::string& dateAndTime)
{
    // Searching from the first colon skips the hyphens of the date. "10:00:00+02:00" gives 120 and
    // "-03:30" gives -210; after "Z" nothing is read and both numbers stay 0.
    const size_t at = dateAndTime.find_first_of("Z+-", dateAndTime.find(':'));
    if (at == dateAndTime.npos)
        return {};
    int hours = 0, minutes = 0;
    std::sscanf(dateAndTime.c_str() + at + 1, "%2d:%2d", &hours, &minutes);
    return (dateAndTime[at] == '-' ? -1 : 1) * (hours * 60 + minutes);
}

/// In UTC milliseconds. A text that names no zone is in the device's.
std::optional<int64_t> ParseDate(const std::string& text)
{
    const auto clock = SystemUtils::TryParseDateTime(text);
    if (!clock)
        return {};
    const int64_t milliseconds = clock->time_since_epoch().count() * 1000;
    // Local time minus its offset is UTC: 12:00 at +02:00 is 43,200,000 - 60,000 * 120 =
    // 36,000,000 ms into the day, or 10:00.
    return milliseconds - int64_t{60'000} * ZoneOf(text).value_or(engine::Time::ZoneOffset(milliseconds));
}

} // namespace

void Data::BaseResponse::Fields(engine::FieldVisitor& f) { f("status", status); }

void Data::LoginResponse::Fields(engine::FieldVisitor& f)
{
    // Fields is not virtual and hides the base's, so without this call the status would be left
    // out.
    BaseResponse::Fields(f);
    f("SID", SID);
}

void Data::GetSnapshotsResponse::File::Fields(engine::FieldVisitor& f)
{
    f("creation_date", creation_date);
    f("name", name);
    f("url", url);
}

void Data::GetSnapshotsResponse::Fields(engine::FieldVisitor& f)
{
    BaseResponse::Fields(f);
    f("files", files);
}

// An empty list gives an empty vector, which callers can tell from nullopt.
std::optional<std::vector<GameSnapshot>> Data::GetSnapshotsResponse::GetGameSnapshots() const
{
    std::vector<GameSnapshot> snapshots;
    for (const File& file : files) {
        const auto date = ParseDate(file.creation_date);
        if (!date)
            return {};
        // The address takes the position that holds the folder in a local snapshot.
        snapshots.push_back({SnapshotStorageType::Online, *date, file.name, file.url});
    }
    return snapshots;
}

WebRequest SnapshotService::Login(const std::string& username, const std::string& password)
{
    WebRequest request = RequestTo(GET_SESSION_TOKEN_URL);
    request.headers = {{"login-username", Web::Escape(username)}, {"login-password", Web::Escape(password)}};
    return request;
}

WebRequest SnapshotService::List(const std::string& token)
{
    WebRequest request = RequestTo(GET_SNAPSHOTS_URL, Query(token));
    request.largestAnswer = kLargestList;
    return request;
}

WebRequest SnapshotService::Upload(const std::string& token, const std::string& name, std::string archive)
{
    WebRequest request = RequestTo(CREATE_SNAPSHOT_URL, Query(token));
    // A snapshot "a" is sent as field "a" with file name "a.zip". The archive is moved to avoid
    // another copy of a large string.
    request.form.push_back({name, name + ".zip", std::string(CONTENT_TYPE_ZIP), std::move(archive)});
    request.isLongTransfer = true;
    return request;
}

WebRequest SnapshotService::Download(const std::string& url)
{
    // Bypasses RequestTo: the address is already complete, no token is added, and redirections
    // keep the default setting.
    return {.url = url, .isLongTransfer = true, .largestAnswer = kLargestArchive};
}

WebRequest SnapshotService::Delete(const std::string& token, const std::string& name)
{
    // Unescaped, a name like "a&b" would end the parameter after "a".
    return RequestTo(DELETE_SNAPSHOTS_URL, Query(token) + "&file=" + Web::Escape(name));
}

engine::Task<WebAnswer> SnapshotService::Send(WebRequest request)
{
    if (!Web::IsConfidential(request.url))
        co_return WebAnswer{.error = "The snapshot service needs an HTTPS address"};
    // Shared with the callback, which can then still store an answer if this task is gone. The
    // optional stays empty until one arrives.
    const auto arrived = std::make_shared<std::optional<WebAnswer>>();
    Web::Send(std::move(request), [arrived](const WebAnswer& answer) { *arrived = answer; });
    co_await engine::Until([arrived] { return arrived->has_value(); });

    WebAnswer answer = std::move(**arrived);
    // An error already set is kept. A 302 that was not followed counts as a failure here, just
    // like a 404.
    if (answer.error.empty() && answer.status >= 300)
        answer.error = fmt::format("HTTP status {}", answer.status);
    co_return answer;
}

} // namespace Kivorra::SavedDataManager
