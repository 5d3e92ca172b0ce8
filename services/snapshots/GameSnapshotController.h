#pragma once

#include "engine/core/Color.h"
#include "engine/core/Event.h"
#include "engine/time/Routine.h"
#include "services/snapshots/GameSnapshot.h"
#include "services/snapshots/SnapshotService.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Kivorra::SavedDataManager {

namespace SnapshotFiles {
class StagingFolder;
}

/// A developer's tool: keeps named copies of the data folder, on the device or with the snapshot service, and puts one
/// back in place of the saved data. Local operations end inside the call; online ones report through the events.
/// Nothing is replaced until the new files stand complete beside it.
class GameSnapshotController {
public:
    struct Message {
        enum class Type { Info = 0, Success = 1, Warning = 2, Error = 3 };
        std::string text;
        Type type = Type::Info;

        engine::Color GetTextColor() const;
    };
    using SnapshotsCallback = std::function<void(const std::vector<GameSnapshot>&)>;
    using LoginCallback = std::function<void(const std::optional<Data::LoginResponse>&)>;

    /// Replaces a snapshot of that name. The name must be that of one folder.
    static void CreateSnapshot(const std::string& name, SnapshotStorageType storage);
    static void Load(const GameSnapshot& snapshot);
    static void RemoveSnapshot(const GameSnapshot& snapshot);
    /// `done` is not called when the service's answer cannot be read.
    static void GetSnapshots(SnapshotStorageType storage, SnapshotsCallback done);
    static std::optional<GameSnapshot> GetLocalSnapshot(const std::string& name);
    /// Also clears the preferences, which no snapshot holds.
    static void ResetSavedData();

    static bool HasSessionToken();
    /// `done` gets an empty value for an empty answer, and is not called for one that cannot be read.
    static void Authenticate(const std::string& username, const std::string& password, LoginCallback done);

    // For the console
    static engine::Event<const Message&>& MessageEvent();
    static engine::Event<const GameSnapshot&>& OnSnapshotDeletedEvent();
    static engine::Event<const Message&>& NotAuthenticatedActionEvent();
    static engine::Event<>& FailedCommunicatingWithServerEvent();

    // For the running game
    static engine::Event<>& OnBeforeSnapshot();  // write what only memory holds
    static engine::Event<>& OnBeforeReplacing(); // stop whatever could write old state later
    static engine::Event<>& OnReplaced();        // read everything afresh

private:
    static bool AcceptsName(const std::string& name);
    static bool CreateSnapshotLocal(const std::string& name);
    static void LoadLocal(const GameSnapshot& snapshot);
    static void RemoveSnapshotLocal(const GameSnapshot& snapshot);
    static std::vector<GameSnapshot> GetLocalSnapshots();
    /// Puts the staged files in place of the saved data. On an error it logs, restores the former data and is false.
    static bool ReplaceSavedData(const SnapshotFiles::StagingFolder& staged);

    static engine::Routine GetOnlineSnapshots(SnapshotsCallback done);
    static engine::Routine CreateSnapshotOnline(std::string name);
    static std::optional<std::string> PackSavedData(const std::string& name);
    static engine::Routine LoadOnline(GameSnapshot snapshot);
    static void LoadArchive(const std::string& name, const std::string& archive);
    static engine::Routine RemoveSnapshotOnline(GameSnapshot snapshot);
};

} // namespace Kivorra::SavedDataManager
