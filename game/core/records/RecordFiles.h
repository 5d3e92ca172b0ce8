#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace VidorudIvode {

/// The player's record files, addressed by their paths in the data folder. An unreadable file counts
/// as missing, and is renamed to *.damaged before it is overwritten.
///
/// A single change of a file is written immediately. Values that are set outside a SaveTogether scope wait for the
/// scene's save. Make related changes inside such a scope. If a write fails, the changes stay in memory and the next
/// save retries them.
class RecordFiles {
public:
    /// False if a segment is empty, "." or "..", which could reach unintended files.
    static bool IsPath(std::string_view path);

    static std::optional<std::string> Read(const std::string& path);
    /// Logs once for each file.
    static void ReportDamage(const std::string& path);
    /// Number of reads so far that hit a damaged file.
    static int DamageCount();
    static void Write(const std::string& path, std::string text);
    static void Delete(const std::string& path);
    static void DeleteFolder(const std::string& path);
    static void Move(const std::string& from, const std::string& to);
    static bool Exists(const std::string& path);
    /// Sorted file names; nullopt if the folder does not exist.
    static std::optional<std::vector<std::string>> List(const std::string& folder);

    /// Reads every record below the folder, for a search. Those with a waiting change come in both versions.
    static void ReadAll(const std::string& folder, const std::function<void(std::string_view)>& read);

    // SavedData values that must stay consistent with the records: they are committed together. May be JSON.
    static std::string Value(std::string_view key);
    static int WholeValue(std::string_view key, int fallback = 0);
    static void SetValue(std::string_view key, std::string text);
    static void DeleteValue(std::string_view key);
    /// Deletes all of SavedData and the preferences.
    static void ClearValues();

    /// Protects the changes that wait for the scene's save against a kill: writes them to a journal in the background,
    /// for the next start to apply. Call it only when they match the scene.
    static void KeepWaiting();
    /// Discards all uncommitted changes.
    static void Forget();
    /// Replays the journals of saves that the last run did not finish. Call before reading any record.
    static void FinishInterrupted();
};

/// Transaction scope: its changes are committed atomically when the outermost scope ends, so a killed game finds all of
/// them or none. Changes that are already waiting for the scene's save keep waiting, and so does a group that modifies
/// one of them.
class SaveTogether {
public:
    SaveTogether();
    ~SaveTogether();
    SaveTogether(const SaveTogether&) = delete;
    SaveTogether& operator=(const SaveTogether&) = delete;
};

/// A SaveTogether that also commits all waiting changes. Use it only when the records match the scene.
class SaveScene : SaveTogether {
public:
    SaveScene();
};

/// Changes made in this scope are readable at once but are committed only by the next SaveScene, so that they stay
/// consistent with the scene's saved items.
class SaveWithNext {
public:
    SaveWithNext();
    ~SaveWithNext();
    SaveWithNext(const SaveWithNext&) = delete;
    SaveWithNext& operator=(const SaveWithNext&) = delete;
};

} // namespace VidorudIvode
