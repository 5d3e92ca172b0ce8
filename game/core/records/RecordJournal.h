#pragma once

#include "game/core/records/RecordChanges.h"

#include <optional>
#include <string>
#include <system_error>
#include <vector>

namespace VidorudIvode {

/// Makes a save atomic. While it is in progress, a journal file in the data folder holds all its changes. Journals are
/// numbered, so that a save need not wait for the previous one to be synced.
class RecordJournal {
public:
    /// Writes a journal, applies the changes and deletes the journal. Returns false on failure.
    /// `isAll`: they include all that was kept, if anything was.
    bool Commit(RecordChanges changes, bool isAll);
    /// Writes the changes without a journal. Returns false if any of them failed.
    bool Apply(const RecordChanges& changes);
    /// Logs the error, if it is one. A repeated error, such as a full disk, is logged only once.
    bool HasFailed(const std::error_code& error);

    /// Writes a journal in the background and does not apply it: only the next start does, if the game is killed before
    /// the changes are committed. It replaces the one kept before.
    void Keep(const RecordChanges& changes);
    bool KeepsChanges() const { return kept.has_value(); }
    void DropKept();

    /// The journals that the last run left, oldest first. New journals are numbered after them.
    std::vector<int> Resume();
    /// A journal's path in the data folder.
    static std::string Name(int number);
    /// A replayed journal is kept until DeleteReplayed or the next successful commit.
    void NoteReplayed(int number) { replayed.push_back(number); }
    void DeleteReplayed();

private:
    int nextNumber = 1;
    std::vector<int> replayed;
    std::optional<int> kept;
    std::string lastFault;
};

} // namespace VidorudIvode
