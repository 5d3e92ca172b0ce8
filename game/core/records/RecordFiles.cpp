/*
 * Serves record files and saved values from disk overlaid with the changes held in memory, and
 * decides when those changes reach the disk. Reads look at the pending changes first. A file
 * change goes straight to disk if no scope is open and nothing pending affects its path; otherwise
 * it joins the pending set, as value changes do in every case. The end of the outermost
 * SaveTogether hands its part of that set to the journal, and a failed commit leaves everything
 * pending for the next one. FinishInterrupted must run before other reads, since it applies what
 * the last run left in its journals.
 */
#include "game/core/records/RecordFiles.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/platform/Files.h"
#include "game/core/records/RecordDisk.h"
#include "game/core/records/RecordJournal.h"
#include "services/base/MathUtils.h"
#include "services/base/SavedData.h"

#include <algorithm>
#include <filesystem>
#include <optional>
#include <ranges>
#include <set>
#include <utility>

namespace fs = std::filesystem;
using engine::Files;
using Kivorra::SavedData;

namespace VidorudIvode {

using RecordDisk::FullPath;

namespace {

struct FilesState {
    // What the disk does not have yet. Reads must consult it before the disk.
    RecordChanges changes;
    int waiting = 0; // number of open SaveTogether and SaveWithNext scopes
    // Open SaveTogether scopes alone, so that only the outermost one commits.
    int together = 0;
    RecordChanges waitedBefore; // `changes` when the outermost SaveTogether began
    bool isBehind = false;      // the last commit failed; all of `changes` must be retried
    RecordJournal journal;
    // Counts repeated reads of the same file too, unlike the set below.
    int damageCount = 0;
    std::set<std::string> damaged; // already reported
};
engine::PerRun<FilesState> filesState;

// Commits what the group added to the snapshot. With {a} waiting and {a, b} now, b is committed
// and {a} remains. If the two overlap, nothing is committed and the whole group waits. After a
// failure `changes` stays complete while the snapshot is already empty, so the next commit covers
// all of it.
void CommitGroup()
{
    FilesState& s = *filesState;
    RecordChanges waited = std::exchange(s.waitedBefore, {});
    const auto own = s.changes.Beyond(waited);
    if (!own)
        return;
    s.isBehind = !s.journal.Commit(*own, waited.IsEmpty());
    if (!s.isBehind)
        s.changes = std::move(waited);
}

/// Gives a single change its own journal while the next start might still repeat an older save of that file.
std::optional<SaveTogether> JournalIfNeeded(const std::string& path)
{
    // An engaged result raises `waiting`, so the caller's change goes to memory and is committed
    // when the caller's local variable is destroyed. Callers must therefore create it before they
    // test MustWait.
    const bool isNeeded = filesState->waiting == 0 && filesState->journal.MayRepeat(path);
    return isNeeded ? std::optional<SaveTogether>(std::in_place) : std::nullopt;
}

/// True inside a save scope, or if a pending change to this path must be applied first.
bool MustWait(const std::string& path)
{
    // A direct write past a pending change would be undone when the older change is applied.
    const FilesState& s = *filesState;
    return s.waiting > 0 || s.changes.files.contains(path) || s.changes.InDeletedFolder(path);
}

/// Removes a file or folder. After a disk error the caller keeps the deletion in memory.
bool IsRemoved(const std::string& path) { return !filesState->journal.HasFailed(RecordDisk::Remove(FullPath(path))); }

} // namespace

bool RecordFiles::IsPath(std::string_view path)
{
    // A leading, trailing or doubled slash makes an empty segment, so absolute paths fail as well.
    return std::ranges::none_of(std::views::split(path, '/'), [](const auto& range) {
        const std::string_view part(range.begin(), range.end());
        return part.empty() || part == "." || part == "..";
    });
}

void RecordFiles::ReportDamage(const std::string& path)
{
    ++filesState->damageCount;
    if (filesState->damaged.insert(path).second)
        engine::LogError("{} cannot be read and is skipped", path);
}

int RecordFiles::DamageCount() { return filesState->damageCount; }

std::optional<std::string> RecordFiles::Read(const std::string& path)
{
    const RecordChanges& changes = filesState->changes;
    // A pending deletion returns nullopt here, which hides the file still on disk.
    if (const auto change = changes.files.find(path); change != changes.files.end())
        return change->second;
    if (changes.InDeletedFolder(path))
        return {};
    const std::string file = FullPath(path);
    std::string content;
    const std::error_code error = Files::Read(file, content);
    if (RecordDisk::IsMissing(error))
        return {};
    const auto text = error ? std::nullopt : RecordDisk::Unwrap(content);
    if (!text)
        ReportDamage(path);
    // Copies the text, because the view points into the local `content`. An empty text on disk
    // reads as missing.
    return text && !text->empty() ? std::optional<std::string>(*text) : std::nullopt;
}

void RecordFiles::Write(const std::string& path, std::string text)
{
    const auto journaled = JournalIfNeeded(path);
    if (!MustWait(path)) {
        const std::string file = FullPath(path);
        // IsWritten comes first: it spares a write of identical text and sets a damaged file aside
        // before it is replaced. When the write fails, control falls through and the text is kept
        // in memory.
        if (RecordDisk::IsWritten(file, text) || !filesState->journal.HasFailed(RecordDisk::Write(file, text)))
            return;
    }
    filesState->changes.files[path] = std::move(text);
}

void RecordFiles::Delete(const std::string& path)
{
    const auto journaled = JournalIfNeeded(path);
    if (!MustWait(path) && IsRemoved(path))
        return;
    filesState->changes.files[path] = std::nullopt;
}

void RecordFiles::DeleteFolder(const std::string& path)
{
    const auto journaled = JournalIfNeeded(path);
    RecordChanges& changes = filesState->changes;
    // Pending files are applied after folder deletions, so older writes left here would recreate
    // the folder.
    changes.DropFilesIn(path);
    const bool isKept = filesState->journal.HasOpen(); // after a kill it would bring the files back
    if (filesState->waiting == 0 && !isKept && IsRemoved(path))
        return;
    // A deletion is recorded only if it can matter: something may be on disk, or an open journal
    // could restore it. One already covered by a deleted parent is not repeated.
    if (!changes.InDeletedFolder(path) && (isKept || RecordDisk::MayExist(FullPath(path))))
        changes.deletedFolders.push_back(path);
}

void RecordFiles::Move(const std::string& from, const std::string& to)
{
    // Read sees pending text too. If the source is missing or damaged, the target stays untouched.
    auto text = Read(from);
    if (!text)
        return;
    // Writing before deleting means that a kill between two immediate changes leaves both copies.
    Write(to, std::move(*text));
    Delete(from);
}

bool RecordFiles::Exists(const std::string& path)
{
    const RecordChanges& changes = filesState->changes;
    // A pending write makes the file exist before it is on disk, and a pending deletion hides it.
    if (const auto change = changes.files.find(path); change != changes.files.end())
        return change->second.has_value();
    std::error_code ignored;
    return !changes.InDeletedFolder(path) && fs::exists(FullPath(path), ignored);
}

std::optional<std::vector<std::string>> RecordFiles::List(const std::string& folder)
{
    const RecordChanges& changes = filesState->changes;
    std::vector<std::string> names;
    bool exists = !changes.InDeletedFolder(folder) && !Files::List(FullPath(folder), names);
    const std::string prefix = folder + "/";
    // The map is sorted, so the paths with this prefix are adjacent.
    for (auto change = changes.files.lower_bound(prefix);
         change != changes.files.end() && change->first.starts_with(prefix); ++change) {
        const std::string name = change->first.substr(prefix.size());
        // Files in subfolders are not listed: for "Data/A", the path "Data/A/B/x" leaves "B/x".
        if (name.find('/') != name.npos)
            continue;
        // Inserting at the lower bound keeps the names sorted, as the next search needs. Disk
        // names [a, c] with b written and c deleted become [a, b].
        const auto place = std::ranges::lower_bound(names, name);
        const bool isListed = place != names.end() && *place == name;
        if (change->second && !isListed)
            names.insert(place, name);
        else if (!change->second && isListed)
            names.erase(place);
        // A pending write makes the folder exist; a pending deletion does not. A folder on disk
        // whose files are all deleted gives an empty list, not nullopt.
        exists = exists || change->second;
    }
    return exists ? std::optional(std::move(names)) : std::nullopt;
}

void RecordFiles::ReadAll(const std::string& folder, const std::function<void(std::string_view)>& read)
{
    std::error_code error;
    // File contents are passed on unparsed, with the frame bytes around the text, while pending
    // texts below come without them. The callback must cope with both and must not keep the view,
    // as the buffer lasts for one file.
    for (fs::recursive_directory_iterator at(FullPath(folder), error), end; !error && at != end; at.increment(error))
        if (std::string content; at->is_regular_file(error) && !Files::Read(at->path().string(), content))
            read(content);
    const std::string prefix = folder + "/";
    const auto& files = filesState->changes.files;
    for (auto at = files.lower_bound(prefix); at != files.end() && at->first.starts_with(prefix); ++at)
        if (at->second)
            read(*at->second);
}

std::string RecordFiles::Value(std::string_view key)
{
    const RecordChanges& changes = filesState->changes;
    if (const auto change = changes.values.find(key); change != changes.values.end())
        return change->second.value_or("");
    // After a pending clear, the old SavedData value must no longer show through.
    return changes.clearsValues ? "" : SavedData::GetJSON(key);
}

int RecordFiles::WholeValue(std::string_view key, int fallback)
{
    return static_cast<int>(Kivorra::MathUtils::ParseWhole(Value(key)).value_or(fallback));
}

void RecordFiles::SetValue(std::string_view key, std::string text)
{
    // There is no direct route to disk here, so even a value set outside a scope stays pending
    // until a commit includes it.
    filesState->changes.values.insert_or_assign(std::string(key), std::move(text));
}

void RecordFiles::DeleteValue(std::string_view key)
{
    filesState->changes.values.insert_or_assign(std::string(key), std::nullopt);
}

void RecordFiles::ClearValues()
{
    // Values set before the clear are dropped; those set afterwards stay and are written after it.
    filesState->changes.values.clear();
    filesState->changes.clearsValues = true;
}

void RecordFiles::KeepWaiting()
{
    if (!filesState->isBehind)
        return filesState->journal.Keep(filesState->changes);
    // After a failed commit a full save is tried instead: the destructor of this object commits
    // everything pending.
    const SaveScene retried;
}

void RecordFiles::Forget()
{
    // The snapshot goes too, or a scope still open would compare its changes with entries that no
    // longer exist.
    filesState->changes = filesState->waitedBefore = {};
    filesState->journal.Forget();
}

void RecordFiles::FinishInterrupted()
{
    FilesState& s = *filesState;
    bool isCleared = false;
    for (const int number : s.journal.Resume()) {
        const std::string path = RecordJournal::Name(number);
        const auto text = Read(path);
        const auto unfinished = text ? RecordChanges::FromJournal(*text) : std::nullopt;
        if (!unfinished) {
            RecordDisk::SetAside(FullPath(path));
            continue;
        }
        // If an earlier journal could not be applied, its changes are still here and this one is
        // laid over them. Should 1 fail, the next round applies 1 and 2 together, in order.
        s.changes.Add(*unfinished);
        isCleared = isCleared || unfinished->clearsValues;
        s.isBehind = !s.journal.Apply(s.changes);
        if (!s.isBehind)
            s.changes = {};
        s.journal.NoteOpen(number, *unfinished);
    }
    // Journals are dropped only when all changes were applied, so that a failed replay can be
    // repeated.
    if (isCleared)
        Forget(); // neither a retry nor a second kill may clear the values that are set from now on
    else if (!s.isBehind)
        s.journal.DropOpen();
}

SaveTogether::SaveTogether()
{
    ++filesState->waiting;
    // The snapshot separates what already waited from what this group adds. After a failed commit
    // none is taken, so this group's commit retries everything.
    if (++filesState->together == 1 && !filesState->isBehind)
        filesState->waitedBefore = filesState->changes;
}

SaveTogether::~SaveTogether()
{
    // The commit runs while the scope still counts as open. Inner scopes only lower the counters.
    if (filesState->together == 1)
        CommitGroup();
    --filesState->together;
    --filesState->waiting;
}

// The base constructor has just taken the snapshot; emptying it makes the commit include all that
// waited. Inside another SaveTogether, that happens when the outer scope ends.
SaveScene::SaveScene() { filesState->waitedBefore = {}; }

// Raises `waiting` but not `together`, so changes are held in memory and the end of this scope
// commits nothing.
SaveWithNext::SaveWithNext() { ++filesState->waiting; }
SaveWithNext::~SaveWithNext() { --filesState->waiting; }

} // namespace VidorudIvode
