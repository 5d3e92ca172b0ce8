#pragma once

#include "game/core/records/RecordChanges.h"

#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

namespace VidorudIvode {

/// Makes a save atomic. While it is in progress, a journal file in the data folder holds all its changes. Journals are
/// numbered, so that a save need not wait for the previous one to be synced.
class RecordJournal {
public:
    /// Writes a journal, applies the changes and deletes the journal. Returns false on failure.
    /// `isAll`: they include those of all open journals, which are then deleted.
    bool Commit(const RecordChanges& changes, bool isAll);
    /// Writes the changes without a journal. Returns false if a file could not be written or deleted.
    bool Apply(const RecordChanges& changes);
    /// Logs the error, if it is one. A repeated error, such as a full disk, is logged only once.
    bool HasFailed(const std::error_code& error);

    /// Writes a journal in the background and does not apply it: only the next start does, if the game is killed before
    /// the changes are committed. It replaces the one kept before.
    void Keep(const RecordChanges& changes);
    /// True while the next start would replay changes that are not committed.
    bool HasOpen() const { return !open.empty(); }
    void NoteOpen(int number, const RecordChanges& changes);
    void DropOpen();
    /// Drops them and waits until they are gone, so that a kill cannot bring them back into other data.
    void Forget();

    /// True while an applied journal that names this file, or files in this folder, is still on disk. A kill would then
    /// set back a later change that has no journal of its own.
    bool MayRepeat(std::string_view path);

    /// The journals that the last run left, oldest first. New journals are numbered after them.
    std::vector<int> Resume();
    /// A journal's path in the data folder.
    static std::string Name(int number);

private:
    void Finish(std::set<int> numbers);
    void NoteClosing(int number, const RecordChanges& changes);
    void ForgetClosed();

    int nextNumber = 1;
    std::set<int> open;      // journals on disk whose changes are not all applied
    std::optional<int> kept; // the one that Keep replaces
    RecordChanges closing;   // files and folders, without texts, in the applied journals that are still on disk
    int lastClosing = 0;     // number of the newest of these
    std::set<int> finished;  // applied journals that hold values which the file of SavedData lacks
    bool areValuesSaved = true;
    std::string lastFault;
};

} // namespace VidorudIvode
