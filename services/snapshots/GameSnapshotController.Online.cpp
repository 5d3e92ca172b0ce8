#include "services/snapshots/GameSnapshotController.h"

#include "engine/core/PerRun.h"
#include "engine/platform/Files.h"
#include "engine/reflection/Records.h"
#include "services/base/KivoLogger.h"
#include "services/snapshots/SnapshotFiles.h"
#include "services/snapshots/ZipUtils.h"

using engine::Routine;
using engine::WebAnswer;
using Kivorra::Logging::KivoLogger;
using Kivorra::Utils::ZipUtils;

namespace Kivorra::SavedDataManager {

using namespace Data;

namespace {

using Controller = GameSnapshotController;
using enum Controller::Message::Type;

engine::PerRun<std::string> sessionToken; // never stored, shown or logged

void Tell(std::string text, Controller::Message::Type type) { Controller::MessageEvent()({std::move(text), type}); }
void TellNotAuthenticated() { Controller::NotAuthenticatedActionEvent()({"Not authenticated", Error}); }

bool RequireLogin()
{
    if (!Controller::HasSessionToken())
        TellNotAuthenticated();
    return Controller::HasSessionToken();
}

void TellRequestFailed(const std::string& logText, engine::LogKind level = engine::LogKind::Error)
{
    KivoLogger::LogFormat(level, "{}", logText);
    Controller::FailedCommunicatingWithServerEvent()();
}

void TellUploadError(const std::string& name, const std::string& error)
{
    KivoLogger::LogError("Failed creating online snapshot '" + name + "'. Message: " + error);
    Tell("Failed creating snapshot. Check console for details.", Error);
}

/// The log line leaves the body out: it may hold the token.
bool Read(const WebAnswer& answer, auto& response)
{
    const bool isRead = engine::FromJson(answer.body, response);
    if (!isRead)
        KivoLogger::LogError("The snapshot service's response is not a JSON object");
    return isRead;
}

Routine GetSessionToken(engine::WebRequest login, Controller::LoginCallback done)
{
    const WebAnswer answer = co_await SnapshotService::Send(std::move(login));
    if (!answer.error.empty())
        TellRequestFailed(answer.error);
    if (answer.body.empty()) {
        done(std::nullopt);
    } else if (LoginResponse response; Read(answer, response)) {
        *sessionToken = response.status == STATUS_SUCCESS ? response.SID : ""; // a refusal ends an earlier login
        done(response);
    }
}

/// The service has sent a status in place of the archive.
void TellDownloadRefused(const WebAnswer& answer)
{
    BaseResponse response;
    if (!Read(answer, response))
        return;
    if (response.status == STATUS_UNAUTHENTICATED)
        TellNotAuthenticated();
    else if (response.status == STATUS_FAILED)
        Tell("Server failed to return a snapshot.", Error);
    else
        Tell("Unhandled response from server.", Error);
}

} // namespace

bool GameSnapshotController::HasSessionToken() { return !sessionToken->empty(); }

void GameSnapshotController::Authenticate(const std::string& username, const std::string& password, LoginCallback done)
{
    engine::StartRoutine(GetSessionToken(SnapshotService::Login(username, password), std::move(done)));
}

Routine GameSnapshotController::GetOnlineSnapshots(SnapshotsCallback done)
{
    if (!RequireLogin())
        co_return done({});
    const WebAnswer answer = co_await SnapshotService::Send(SnapshotService::List(*sessionToken));
    if (!answer.error.empty())
        TellRequestFailed(answer.error, engine::LogKind::Info);
    GetSnapshotsResponse response;
    if (!answer.body.empty() && !Read(answer, response))
        co_return;

    if (response.status == STATUS_FAILED)
        Tell("Failed retrieving snapshots from server", Error);
    else if (response.status == STATUS_UNAUTHENTICATED)
        TellNotAuthenticated();

    if (response.status != STATUS_SUCCESS)
        done({});
    else if (const auto snapshots = response.GetGameSnapshots())
        done(*snapshots);
    else
        KivoLogger::LogError("The snapshot service's list contains an invalid date");
}

Routine GameSnapshotController::CreateSnapshotOnline(std::string name)
{
    if (!RequireLogin() || !AcceptsName(name))
        co_return;
    Tell("Creating '" + name + "' snapshot...", Info);
    auto archive = PackSavedData(name);
    if (!archive)
        co_return;

    const WebAnswer answer =
        co_await SnapshotService::Send(SnapshotService::Upload(*sessionToken, name, std::move(*archive)));
    BaseResponse response;
    if (!answer.error.empty())
        TellRequestFailed("Failed communicating with server, error: " + answer.error);
    else if (!answer.body.empty() && !engine::FromJson(answer.body, response))
        TellUploadError(name, "the response is not a JSON object");
    else if (response.status == STATUS_SUCCESS)
        Tell("Successfully uploaded game snapshot to server.", Success);
    else
        Tell("Failed uploading to server", Error);
}

/// The temporary files are gone before the upload begins, so quitting during it leaves none behind.
std::optional<std::string> GameSnapshotController::PackSavedData(const std::string& name)
{
    const std::string temporaryName = SnapshotFiles::NewTemporaryName();
    const auto temporary = CreateSnapshotLocal(temporaryName) ? GetLocalSnapshot(temporaryName) : std::nullopt;
    if (!temporary) {
        Tell("Couldn't create local temp snapshot", Error);
        return {};
    }
    const SnapshotFiles::StagingFolder folder;
    const std::string file = folder.Path() / (name + ".zip");
    const bool isZipped = ZipUtils::Zip(temporary->path, file);
    RemoveSnapshot(*temporary);

    std::string archive;
    if (!isZipped)
        Tell("Failed zipping snapshot", Error);
    else if (const std::error_code error = engine::Files::Read(file, archive))
        TellUploadError(name, error.message());
    else
        return archive;
    return {};
}

Routine GameSnapshotController::LoadOnline(GameSnapshot snapshot)
{
    if (!RequireLogin())
        co_return;
    Tell("Loading '" + snapshot.name + "' snapshot...", Info);
    const WebAnswer answer = co_await SnapshotService::Send(SnapshotService::Download(snapshot.path));
    const std::string_view contentType = answer.Header("Content-Type");
    if (!answer.error.empty())
        FailedCommunicatingWithServerEvent()();
    else if (contentType == "application/json")
        TellDownloadRefused(answer);
    else if (contentType != SnapshotService::CONTENT_TYPE_ZIP)
        Tell("Unknown content-type for received file.", Error);
    else if (answer.body.empty())
        Tell("Server returned an empty file", Warning);
    else
        LoadArchive(snapshot.name, answer.body);
}

void GameSnapshotController::LoadArchive(const std::string& name, const std::string& archive)
{
    const SnapshotFiles::StagingFolder staged;
    // An archive must not overwrite what a reset keeps, such as the local snapshots.
    if (ZipUtils::ExtractBytes(archive, staged.Path()) && !SnapshotFiles::DeleteExcluded(staged.Path()) &&
        ReplaceSavedData(staged))
        Tell("Loaded '" + name + "' snapshot", Success);
    else
        Tell("Failed to load '" + name + "'", Error);
}

Routine GameSnapshotController::RemoveSnapshotOnline(GameSnapshot snapshot)
{
    if (!RequireLogin())
        co_return;
    Tell("Removing " + snapshot.name + " snapshot...", Info);
    const WebAnswer answer = co_await SnapshotService::Send(SnapshotService::Delete(*sessionToken, snapshot.name));
    if (!answer.error.empty())
        co_return TellRequestFailed(answer.error);
    BaseResponse response;
    if (!Read(answer, response))
        co_return;

    if (response.status == STATUS_SUCCESS)
        OnSnapshotDeletedEvent()(snapshot);
    else if (response.status == STATUS_FAILED)
        Tell("Failed deleting snapshot", Error);
    else if (response.status == STATUS_UNAUTHENTICATED)
        TellNotAuthenticated();
    else
        Tell("Unhandled response from server", Error);
}

} // namespace Kivorra::SavedDataManager
