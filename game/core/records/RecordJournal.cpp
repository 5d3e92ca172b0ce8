/*
 * Carries out saves so that a kill midway leaves a journal to replay. Commit drops what is already
 * written, puts the rest into a numbered journal, applies it and passes the number to Finish,
 * which deletes journals in the background. The open set holds journals not yet settled, and
 * finished holds applied ones that cannot be deleted until SavedData has saved its values. Replay
 * and deletion both go by ascending number, so Resume has to run before the first Commit or Keep;
 * otherwise new journals could take the names of old ones.
 */
#include "game/core/records/RecordJournal.h"

#include "engine/core/Log.h"
#include "engine/platform/Background.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Preferences.h"
#include "game/core/records/RecordDisk.h"
#include "services/base/SavedData.h"
#include "services/base/SavedDataFile.h"

#include <algorithm>
#include <charconv>
#include <filesystem>
#include <iterator>
#include <limits>
#include <utility>

namespace fs = std::filesystem;
using engine::Files;
using Kivorra::SavedData;

namespace VidorudIvode {

using RecordDisk::FullPath;

namespace {

constexpr std::string_view kJournalStem = "UnfinishedSave";

// Leaves only the changes that still make a difference; an entry without text is a deletion, and
// goes if nothing is there to delete. A file inside a folder to be deleted stays even if its text
// matches, because Apply removes the folder first and the file with it.
void DropWhatIsWritten(RecordChanges& changes)
{
    std::erase_if(changes.files, [&](const auto& change) {
        const auto& [path, text] = change;
        if (changes.InDeletedFolder(path))
            return false;
        return text ? RecordDisk::IsWritten(FullPath(path), *text) : !RecordDisk::MayExist(FullPath(path));
    });
    // If the values are to be cleared first, one that SavedData already holds must still be set
    // again.
    std::erase_if(changes.values, [&](const auto& value) {
        const auto& [key, text] = value;
        return !changes.clearsValues && (text ? SavedData::GetJSON(key) == *text : !SavedData::HasKey(key));
    });
}

} // namespace

/// Deletes applied journals in the background, oldest first, after their changes are synced. While SavedData cannot
/// write its file, they stay for the values in them.
void RecordJournal::Finish(std::set<int> numbers)
{
    // The set may be empty: Commit passes none just to release journals that were held back
    // earlier.
    finished.merge(numbers);
    if (!areValuesSaved || finished.empty())
        return;
    const std::string folder = engine::Folders::Get().data;
    // The task gets its own folder name and numbers and touches no member. Emptying the set here
    // keeps a number from being queued twice.
    engine::Background::Do(FullPath(kJournalStem), [folder, deleted = std::exchange(finished, {})] {
        Files::Sync(folder);
        std::error_code ignored; // replaying them at the next start is harmless
        for (const int number : deleted)
            fs::remove(fmt::format("{}/{}", folder, RecordJournal::Name(number)), ignored);
    });
}

bool RecordJournal::Commit(const RecordChanges& changes, bool isAll)
{
    if (!areValuesSaved) {
        areValuesSaved = SavedData::SaveNow();
        Finish({});
    }
    RecordChanges unwritten = changes;
    DropWhatIsWritten(unwritten);
    // Closing goes ahead even when nothing is left to write, since this journal must replace the
    // open ones before they are deleted.
    const bool isClosing = isAll && HasOpen();
    if (unwritten.IsEmpty() && !isClosing)
        return true;
    const std::string journal = FullPath(Name(nextNumber));
    if (std::error_code ignored; fs::is_directory(journal, ignored))
        RecordDisk::SetAside(journal);
    // After a kill the open journals are replayed first, so this one repeats even what is on disk already.
    const std::string text = RecordDisk::Wrap((isClosing ? changes : unwritten).ToJournal());
    std::error_code error = Files::WriteThrough(journal, text);
    if (error && changes.clearsValues) { // must work on a full disk too: the backup makes room for the journal
        std::error_code ignored;
        fs::remove(Kivorra::SavedDataFile(engine::Folders::Get().data).Paths().back(), ignored);
        error = Files::WriteThrough(journal, text);
    }
    // A commit that clears the values goes on even without a journal. Others stop here, before
    // anything is applied.
    if (HasFailed(error) && !changes.clearsValues)
        return false;
    // Noted before Apply, so that after a failure the number is still in the set and HasOpen
    // returns true.
    open.insert(nextNumber);
    if (!Apply(unwritten))
        return false;
    lastFault.clear();
    NoteClosing(nextNumber, isClosing ? changes : unwritten);
    if (isAll) {
        DropOpen();
    } else {
        open.erase(nextNumber);
        Finish({nextNumber});
    }
    ++nextNumber;
    return true;
}

void RecordJournal::Keep(const RecordChanges& changes)
{
    if (changes.IsEmpty())
        return;
    // For example, if 4 was kept and 5 is finished but still on disk, newer changes in 4 would be
    // replayed before 5 and overwritten by it, so they go into 6.
    if (!kept || (!finished.empty() && *kept < *finished.rbegin())) // it must be replayed after those
        open.insert(*(kept = nextNumber++));
    engine::Background::Do(
        FullPath(kJournalStem),
        [file = FullPath(Name(*kept)), changes] {
            return Files::WriteThrough(file, RecordDisk::Wrap(changes.ToJournal()));
        },
        [](std::error_code error) {
            if (error)
                engine::LogWarning("The room could not be saved in passing: {}", error.message());
        });
}

void RecordJournal::NoteOpen(int number, const RecordChanges& changes)
{
    open.insert(number);
    NoteClosing(number, changes);
}

void RecordJournal::NoteClosing(int number, const RecordChanges& changes)
{
    // Has to come before lastClosing changes, as it looks for the journal with the old number.
    ForgetClosed();
    lastClosing = number;
    for (const auto& [path, text] : changes.files)
        closing.files[path];
    std::ranges::copy(changes.deletedFolders, std::back_inserter(closing.deletedFolders));
}

void RecordJournal::ForgetClosed()
{
    std::error_code ignored;
    if (!closing.IsEmpty() && !fs::exists(FullPath(Name(lastClosing)), ignored)) // they are deleted in order
        closing = {};
}

bool RecordJournal::MayRepeat(std::string_view path)
{
    ForgetClosed();
    // The character after the match must end the name or be a slash: "Rooms/1" matches "Rooms/1/a"
    // but not "Rooms/12".
    return closing.InDeletedFolder(path) || std::ranges::any_of(closing.files, [&](const auto& file) {
               return file.first.starts_with(path) &&
                      (file.first.size() == path.size() || file.first[path.size()] == '/');
           });
}

void RecordJournal::DropOpen()
{
    // The next Keep must take a new number, because the file of this one is about to be deleted.
    kept.reset();
    Finish(std::exchange(open, {}));
}

void RecordJournal::Forget()
{
    // While this is false, Finish would hold the journals back for their values.
    areValuesSaved = true;
    DropOpen();
    engine::Background::WaitFor(FullPath(kJournalStem));
}

bool RecordJournal::Apply(const RecordChanges& changes)
{
    bool isDone = true;
    // HasFailed comes first in the expression, so that later errors are still logged after one
    // failure. Apply carries on past errors.
    const auto check = [&](const std::error_code& error) { isDone = !HasFailed(error) && isDone; };
    // Folders go before files, so that a file can be written anew into a folder that was just
    // deleted.
    for (const std::string& folder : changes.deletedFolders)
        check(RecordDisk::Remove(FullPath(folder)));
    for (const auto& [path, text] : changes.files)
        check(text ? RecordDisk::Write(FullPath(path), *text) : RecordDisk::Remove(FullPath(path)));
    if (changes.clearsValues)
        SavedData::Clear();
    bool isAnyDeleted = false;
    for (const auto& [key, text] : changes.values) {
        text ? SavedData::SetJSON(key, *text) : SavedData::DeleteKey(key);
        isAnyDeleted = isAnyDeleted || !text;
    }
    // A failed save does not make Apply return false. It makes Finish keep the journal, which
    // still has the values.
    if (!changes.values.empty())
        areValuesSaved = SavedData::SaveNow();
    if (isAnyDeleted)
        engine::Preferences::FlushNow(); // their mirror could bring the values back
    return isDone;
}

bool RecordJournal::HasFailed(const std::error_code& error)
{
    if (!error)
        return false;
    const std::string fault = fmt::format("{}: {}", engine::Folders::Get().data, error.message());
    if (fault != lastFault)
        engine::LogError("{}: changes are kept in memory only, and are lost on exit", fault);
    lastFault = fault;
    return true;
}

std::vector<int> RecordJournal::Resume()
{
    std::vector<std::string> names;
    Files::List(engine::Folders::Get().data, names);
    std::vector<int> numbers;
    for (const std::string& name : names) {
        // Stays 1 if no digits follow the stem, which fits "UnfinishedSave.data". Comparing with
        // Name then rejects near misses: "UnfinishedSave012.data" gives 12, whose name has no
        // zero.
        int number = 1;
        if (name.starts_with(kJournalStem))
            std::from_chars(name.data() + kJournalStem.size(), name.data() + name.size(), number);
        // The upper bound leaves room to count on from the highest number without overflow.
        if (name == Name(number) && number < std::numeric_limits<int>::max() / 2)
            numbers.push_back(number);
    }
    std::ranges::sort(numbers);
    if (!numbers.empty())
        nextNumber = numbers.back() + 1;
    return numbers;
}

std::string RecordJournal::Name(int number)
{
    return number == 1 ? fmt::format("{}.data", kJournalStem) : fmt::format("{}{}.data", kJournalStem, number);
}

} // namespace VidorudIvode
