#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace VidorudIvode {

/// The files of the player's records: texts by their paths in the data folder. What cannot be read
/// counts as missing, and is set aside before something is written in its place.
///
/// By itself each change reaches the disk at once. Changes that belong together are made while a
/// SaveTogether lives. When the disk takes none, they stay in memory, and the next save tries again.
class RecordFiles {
public:
    /// False for a path that would lead to other files, or to more than is meant.
    static bool IsPath(std::string_view path);

    static std::optional<std::string> Read(const std::string& path);
    /// Logs once for each file.
    static void ReportDamage(const std::string& path);
    /// Grows with every read that meets damage.
    static int DamageCount();
    static void Write(const std::string& path, std::string text);
    static void Delete(const std::string& path);
    static void DeleteFolder(const std::string& path);
    static void Move(const std::string& from, const std::string& to);
    static bool Exists(const std::string& path);
    /// The names of the files, sorted; none when there is no such folder.
    static std::optional<std::vector<std::string>> List(const std::string& folder);

    // A value of SavedData that must agree with the records: it changes when they do. May be JSON.
    static std::string Value(std::string_view key);
    static int WholeValue(std::string_view key, int fallback = 0);
    static void SetValue(std::string_view key, std::string text);

    /// Drops the changes that wait for a save.
    static void Forget();
    /// A save that the last run did not get to the end of. Before anything is read.
    static void FinishInterrupted();
};

/// The changes made while one lives reach the disk as one when the outermost ends: a game that is killed finds all
/// of them or none. Changes that already wait for the scene's save keep waiting, and so does a group that builds on
/// one of them.
class SaveTogether {
public:
    SaveTogether();
    ~SaveTogether();
    SaveTogether(const SaveTogether&) = delete;
    SaveTogether& operator=(const SaveTogether&) = delete;
};

/// A SaveTogether that takes along all that waits. Only for the moment at which the records agree with the scene.
class SaveScene : SaveTogether {
public:
    SaveScene();
};

/// Changes made while one lives can be read at once, and wait for the next SaveScene: what happens to things in a
/// scene is true for good only when that is saved.
class SaveWithNext {
public:
    SaveWithNext();
    ~SaveWithNext();
    SaveWithNext(const SaveWithNext&) = delete;
    SaveWithNext& operator=(const SaveWithNext&) = delete;
};

} // namespace VidorudIvode
