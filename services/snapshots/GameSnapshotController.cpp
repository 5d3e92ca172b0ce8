/*
 * Creates, loads and removes local snapshots and resets the saved data, while online requests are
 * handed to routines. Creating, loading and resetting first raise an event so that the game can
 * write or stop writing, then finish background work, and only then touch the files. New content
 * is gathered in a StagingFolder and moved into place by renaming, so a failed copy leaves the old
 * state alone. Loading moves the present data aside first and tries to put them back if the new
 * files cannot be moved in.
 */
#include "services/snapshots/GameSnapshotController.h"

#include "engine/core/PerRun.h"
#include "engine/platform/Background.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "services/base/KivoLogger.h"
#include "services/base/SavedData.h"
#include "services/devtools/console/Widgets.h"
#include "services/snapshots/SnapshotFiles.h"

#include <algorithm>

namespace fs = std::filesystem;
using engine::Event;
using Kivorra::Logging::KivoLogger;

namespace Kivorra::SavedDataManager {

namespace {

using Message = GameSnapshotController::Message;
using enum Message::Type;

struct Events {
    Event<const Message&> message;
    Event<const GameSnapshot&> snapshotDeleted;
    Event<const Message&> notAuthenticated;
    Event<> failedCommunicating;
    Event<> beforeSnapshot;
    Event<> beforeReplacing;
    Event<> replaced;
};
// The accessors below return references into this one set, so a listener added through them hears
// what the operations here raise.
engine::PerRun<Events> events;

const Message kWasReset{"Saved data resetted", Success};

const std::string& DataFolder() { return engine::Folders::Get().data; }

bool IsFolderName(const std::string& name)
{
    // The explicit length 3 puts the zero character in the set beside both slashes; a plain
    // literal would end before it. "a.b" passes, "a/b" and ".." do not.
    return !name.empty() && name != "." && name != ".." && name.find_first_of({"/\\\0", 3}) == name.npos;
}

bool Succeeded(std::error_code error, std::string_view step)
{
    if (error)
        KivoLogger::LogError(fmt::format("GameSnapshotController: {} failed: {}", step, error.message()));
    return !error;
}

void FinishWriting()
{
    // Saving comes first, so that work it may leave to the background is finished too.
    if (SavedData::HasModifications())
        SavedData::Save();
    engine::Background::Finish();
}

/// Removes whatever a failed load has moved in.
bool Withdraw()
{
    // Its destructor deletes what was moved here. Moving also takes folders along, which
    // DeleteSnapshotable would leave behind.
    const SnapshotFiles::StagingFolder discarded;
    return Succeeded(SnapshotFiles::MoveSnapshotable(DataFolder(), discarded.Path()), "undoing the load");
}

/// The present data wait beside the data folder until the staged files are all in, and go back if that fails.
bool Exchange(const SnapshotFiles::StagingFolder& staged)
{
    // Once the staged files are in, returning true destroys this object and with it the old data.
    SnapshotFiles::StagingFolder former;
    bool isClear = true;
    // If this stops halfway, isClear is still true and the merge below returns the part that had
    // already moved.
    if (Succeeded(SnapshotFiles::MoveSnapshotable(DataFolder(), former.Path()), "moving the saved data aside")) {
        SavedData::Clear();
        if (Succeeded(staged.MergeInto(DataFolder()), "moving the snapshot in"))
            return true;
        isClear = Withdraw();
    }
    // When the new files could not be withdrawn, the merge is skipped, since it would mix old and
    // new data. The old files then stay in their own folder, named in the log.
    if (!isClear || !Succeeded(former.MergeInto(DataFolder()), "restoring the saved data")) {
        former.Keep();
        KivoLogger::LogError("GameSnapshotController: the previous saved data is kept in " + former.Path().native());
    }
    return false;
}

} // namespace

engine::Color Message::GetTextColor() const
{
    return type == Success   ? Widgets::kGreen
           : type == Warning ? Widgets::kYellow
           : type == Error   ? Widgets::kRed
                             : engine::kWhite;
}

Event<const Message&>& GameSnapshotController::MessageEvent() { return events->message; }
Event<const GameSnapshot&>& GameSnapshotController::OnSnapshotDeletedEvent() { return events->snapshotDeleted; }
Event<const Message&>& GameSnapshotController::NotAuthenticatedActionEvent() { return events->notAuthenticated; }
Event<>& GameSnapshotController::FailedCommunicatingWithServerEvent() { return events->failedCommunicating; }
Event<>& GameSnapshotController::OnBeforeSnapshot() { return events->beforeSnapshot; }
Event<>& GameSnapshotController::OnBeforeReplacing() { return events->beforeReplacing; }
Event<>& GameSnapshotController::OnReplaced() { return events->replaced; }

// Dispatch by storage type

void GameSnapshotController::CreateSnapshot(const std::string& name, SnapshotStorageType storage)
{
    if (storage == SnapshotStorageType::Local)
        CreateSnapshotLocal(name);
    else
        engine::StartRoutine(CreateSnapshotOnline(name));
}

void GameSnapshotController::Load(const GameSnapshot& snapshot)
{
    if (snapshot.storageType == SnapshotStorageType::Local)
        LoadLocal(snapshot);
    else
        engine::StartRoutine(LoadOnline(snapshot));
}

void GameSnapshotController::RemoveSnapshot(const GameSnapshot& snapshot)
{
    if (snapshot.storageType == SnapshotStorageType::Local)
        RemoveSnapshotLocal(snapshot);
    else
        engine::StartRoutine(RemoveSnapshotOnline(snapshot));
}

void GameSnapshotController::GetSnapshots(SnapshotStorageType storage, SnapshotsCallback done)
{
    // A local list reaches the callback before this returns, an online one through a routine.
    if (storage == SnapshotStorageType::Local)
        done(GetLocalSnapshots());
    else
        engine::StartRoutine(GetOnlineSnapshots(std::move(done)));
}

// Local snapshots

bool GameSnapshotController::AcceptsName(const std::string& name)
{
    if (name.empty())
        KivoLogger::LogWarning("GameSnapshotController::CreateSnapshotLocal Empty game snapshot name provided");
    else if (!IsFolderName(name))
        KivoLogger::LogWarning("GameSnapshotController::CreateSnapshotLocal '" + name + "' is not a valid folder name");
    return IsFolderName(name);
}

bool GameSnapshotController::CreateSnapshotLocal(const std::string& name)
{
    if (!AcceptsName(name))
        return false;
    // Raised before FinishWriting, so that what the listeners change is still saved and copied.
    events->beforeSnapshot();
    FinishWriting();

    const SnapshotFiles::StagingFolder staged;
    if (!Succeeded(SnapshotFiles::CopySnapshotable(DataFolder(), staged.Path()), "copying the saved data"))
        return false;
    // The staging folder lies inside the data folder, so this covers the copy before Replace gives
    // up the older snapshot.
    engine::Files::Sync(DataFolder());
    return Succeeded(staged.Replace(SnapshotFiles::SnapshotsFolder() / name), "storing the snapshot");
}

std::optional<GameSnapshot> GameSnapshotController::GetLocalSnapshot(const std::string& name)
{
    const fs::path folder = SnapshotFiles::SnapshotsFolder() / name;
    // The name is checked before the disk is asked: joining an absolute name would discard the
    // snapshots folder from the path.
    if (std::error_code ignored; !IsFolderName(name) || !fs::is_directory(folder, ignored))
        return {};
    return GameSnapshot{SnapshotStorageType::Local, engine::Files::CreationTime(folder), name, folder};
}

std::vector<GameSnapshot> GameSnapshotController::GetLocalSnapshots()
{
    std::vector<GameSnapshot> snapshots;
    std::error_code error;
    // Stray files are skipped, because GetLocalSnapshot accepts only folders. A missing snapshots
    // folder sets the error and so gives an empty list.
    for (fs::directory_iterator entry(SnapshotFiles::SnapshotsFolder(), error), end; !error && entry != end;
         entry.increment(error))
        if (auto snapshot = GetLocalSnapshot(entry->path().filename()))
            snapshots.push_back(std::move(*snapshot));
    // Directory iteration has no defined order.
    std::ranges::sort(snapshots, {}, &GameSnapshot::name);
    return error ? std::vector<GameSnapshot>() : snapshots;
}

void GameSnapshotController::LoadLocal(const GameSnapshot& snapshot)
{
    // The folder may have gone since the snapshot was listed.
    if (std::error_code ignored; !fs::is_directory(snapshot.path, ignored)) {
        const std::string text = "Failed loading '" + snapshot.name + "' snapshot. Path doesn't exist.";
        KivoLogger::LogWarning(text);
        return events->message({text, Warning});
    }
    // The snapshot is copied, not moved, so it can be loaded again.
    const SnapshotFiles::StagingFolder staged;
    if (Succeeded(SnapshotFiles::CopySnapshotable(snapshot.path, staged.Path()), "copying the snapshot") &&
        ReplaceSavedData(staged))
        events->message({"Loaded '" + snapshot.name + "'", Success});
}

void GameSnapshotController::RemoveSnapshotLocal(const GameSnapshot& snapshot)
{
    std::error_code error;
    // remove_all returns the number of entries it deleted, 3 for a folder with two files. It gives
    // 0 without an error when the path does not exist, which must count as a failure here.
    if (fs::remove_all(snapshot.path, error) == 0)
        error = std::make_error_code(std::errc::no_such_file_or_directory);
    if (!error)
        return events->snapshotDeleted(snapshot);
    KivoLogger::Log("GameSnapshotController:RemoveSnapshot, Failed removing snapshot directory. Reason: " +
                    error.message());
    events->message({"Failed removing snapshot directory. Check console for details.", Error});
}

// The saved data

void GameSnapshotController::ResetSavedData()
{
    events->beforeReplacing();
    // Unlike FinishWriting this saves nothing, as pending modifications are about to be discarded.
    engine::Background::Finish();
    SavedData::Clear();
    if (Succeeded(SnapshotFiles::DeleteSnapshotable(DataFolder()), "deleting the saved data"))
        events->message(kWasReset);
    events->replaced();
}

bool GameSnapshotController::ReplaceSavedData(const SnapshotFiles::StagingFolder& staged)
{
    events->beforeReplacing();
    FinishWriting();                   // a failed load falls back on these files
    engine::Files::Sync(DataFolder()); // the new files are on the disk before the old ones go

    const bool isDone = Exchange(staged);
    // Runs after a failure too, because Exchange may have cleared SavedData before it failed.
    SavedData::Init(true);
    if (isDone)
        events->message(kWasReset);
    // Raised for either outcome, so that whatever stopped at beforeReplacing can resume.
    events->replaced();
    return isDone;
}

} // namespace Kivorra::SavedDataManager
