#include "game/core/records/RecordFiles.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/platform/Background.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/reflection/Records.h"
#include "services/base/MathUtils.h"
#include "services/base/SavedData.h"

#include <algorithm>
#include <charconv>
#include <filesystem>
#include <limits>
#include <map>
#include <ranges>
#include <set>
#include <utility>

namespace fs = std::filesystem;
using engine::Files;
using Kivorra::SavedData;

namespace VidorudIvode {

namespace {

/// While a save is in progress, a journal file in the data folder holds all its changes. Journals are numbered, so that
/// a save need not wait for the previous one to be synced.
constexpr std::string_view kJournalStem = "UnfinishedSave";
constexpr std::string_view kSetAside = ".damaged"; // suffix

// A file is one string in the binary format [MS-NRBF]: the stream header and string record marker, the length in 7-bit
// groups (lowest first), the text, and the end marker.
constexpr std::string_view kHead("\0\1\0\0\0\xFF\xFF\xFF\xFF\1\0\0\0\0\0\0\0\6\1\0\0\0", 22);
constexpr char kEnd = 0x0B;

std::string Wrap(std::string_view text)
{
    std::string file(kHead);
    file.reserve(kHead.size() + text.size() + 6);
    size_t length = text.size();
    for (; length >= 128; length >>= 7)
        file += static_cast<char>(length | 128);
    file += static_cast<char>(length);
    return file.append(text) + kEnd;
}

std::optional<std::string_view> Unwrap(std::string_view file)
{
    size_t at = kHead.size(), length = 0;
    if (!file.starts_with(kHead))
        return {};
    for (int shift = 0; shift < 35 && at < file.size(); shift += 7) {
        const auto byte = static_cast<unsigned char>(file[at++]);
        length |= static_cast<size_t>(byte & 127) << shift;
        if (byte < 128)
            return at + length + 1 == file.size() && file.back() == kEnd ? std::optional(file.substr(at, length))
                                                                         : std::nullopt;
    }
    return {};
}

bool IsMissing(std::error_code error)
{
    return error == std::errc::no_such_file_or_directory || error == std::errc::not_a_directory;
}

std::string OnDisk(std::string_view path) { return fmt::format("{}/{}", engine::Folders::Get().data, path); }

bool IsIn(std::string_view path, std::string_view folder)
{
    return path.size() > folder.size() && path.starts_with(folder) && path[folder.size()] == '/';
}

/// Pending changes. Folder deletions are applied first.
struct Changes {
    std::vector<std::string> deletedFolders;
    std::map<std::string, std::optional<std::string>, std::less<>> files; // nullopt: delete the file
    std::map<std::string, std::string, std::less<>> values;               // SavedData values

    bool IsEmpty() const { return deletedFolders.empty() && files.empty() && values.empty(); }
    bool InDeletedFolder(std::string_view path) const
    {
        return std::ranges::any_of(deletedFolders, [&](const std::string& f) { return IsIn(path, f) || path == f; });
    }
    void Add(const Changes& later)
    {
        std::erase_if(files, [&](const auto& file) { return later.InDeletedFolder(file.first); });
        std::ranges::copy(later.deletedFolders, std::back_inserter(deletedFolders));
        for (const auto& [path, text] : later.files)
            files[path] = text;
        for (const auto& [key, text] : later.values)
            values[key] = text;
    }
};

/// Changes in the journal's format.
struct ChangesRecord {
    struct Entry {
        std::string name;
        std::string text;
        void Fields(engine::FieldVisitor& f)
        {
            f("name", name);
            f("text", text);
        }
    };
    std::vector<std::string> deletedFolders;
    std::vector<std::string> deletedFiles;
    std::vector<Entry> files;
    std::vector<Entry> values;

    void Fields(engine::FieldVisitor& f)
    {
        f("deletedFolders", deletedFolders);
        f("deletedFiles", deletedFiles);
        f("files", files);
        f("values", values);
    }

    ChangesRecord() = default;
    explicit ChangesRecord(const Changes& changes) : deletedFolders(changes.deletedFolders)
    {
        for (const auto& [path, text] : changes.files)
            if (text)
                files.push_back({path, *text});
            else
                deletedFiles.push_back(path);
        for (const auto& [key, text] : changes.values)
            values.push_back({key, text});
    }
    Changes ToChanges() const
    {
        Changes changes;
        std::ranges::copy_if(deletedFolders, std::back_inserter(changes.deletedFolders), RecordFiles::IsPath);
        for (const std::string& path : deletedFiles)
            if (RecordFiles::IsPath(path))
                changes.files[path] = std::nullopt;
        for (const Entry& file : files)
            if (RecordFiles::IsPath(file.name))
                changes.files[file.name] = file.text;
        for (const Entry& value : values)
            changes.values[value.name] = value.text;
        return changes;
    }
};

struct FilesState {
    Changes changes;
    int waiting = 0; // number of open SaveTogether and SaveWithNext scopes
    int together = 0;
    Changes waitedBefore;  // `changes` when the outermost SaveTogether began
    bool isBehind = false; // the last commit failed; all of `changes` must be retried
    int journal = 1;
    std::vector<int> replayed; // journals of the last run whose changes are not all written yet
    int damageCount = 0;
    std::string lastFault;
    std::set<std::string> damaged; // already reported
};
engine::PerRun<FilesState> filesState;

/// Logs a repeated fault, such as a full disk, only once.
void Report(const std::string& fault)
{
    if (fault != filesState->lastFault)
        engine::LogError("{}: changes are kept in memory only, and are lost on exit", fault);
    filesState->lastFault = fault;
}

bool HasFailed(const std::error_code& error)
{
    if (error)
        Report(fmt::format("{}: {}", engine::Folders::Get().data, error.message()));
    return static_cast<bool>(error);
}

void SetAside(const std::string& file)
{
    std::error_code ignored; // the following write reports any error
    std::string kept = file + std::string(kSetAside);
    for (int number = 2; fs::exists(kept, ignored); ++number)
        kept = fmt::format("{}{}{}", file, kSetAside, number);
    fs::rename(file, kept, ignored);
    engine::LogWarning("{} cannot be read; it is kept as {}", file, kept);
}

/// Creates the folder, setting aside any file that is in its way.
std::error_code MakeFolder(const fs::path& folder)
{
    std::error_code error;
    if (fs::create_directories(folder, error); !error)
        return {};
    for (fs::path at = folder; at.string().size() > engine::Folders::Get().data.size(); at = at.parent_path()) {
        std::error_code ignored;
        if (fs::exists(at, ignored) && !fs::is_directory(at, ignored))
            SetAside(at);
    }
    error.clear();
    fs::create_directories(folder, error);
    return error;
}

std::error_code WriteFile(const std::string& file, std::string_view text)
{
    const std::string content = Wrap(text);
    const std::error_code error = Files::Write(file, content);
    if (!IsMissing(error))
        return error;
    const std::error_code folderError = MakeFolder(fs::path(file).parent_path());
    return folderError ? folderError : Files::Write(file, content);
}

bool IsRecord(std::string_view text)
{
    const auto parsed = engine::Document::Parse(text);
    const auto* document = std::get_if<engine::Document>(&parsed);
    return document && document->Root().IsMap();
}

/// True if the file already holds that text. An unreadable file is set aside.
bool IsWritten(const std::string& file, std::string_view text)
{
    std::string old;
    const std::error_code error = Files::Read(file, old);
    if (IsMissing(error))
        return false;
    const auto oldText = error ? std::nullopt : Unwrap(old);
    if (oldText == text)
        return true;
    if (error || (!old.empty() && !(oldText && IsRecord(*oldText))))
        SetAside(file);
    return false;
}

void DropWhatIsWritten(Changes& changes)
{
    std::erase_if(changes.files, [&](const auto& change) {
        const auto& [path, text] = change;
        if (changes.InDeletedFolder(path))
            return false;
        return text ? IsWritten(OnDisk(path), *text) : !fs::exists(fs::symlink_status(OnDisk(path)));
    });
    std::erase_if(changes.values, [](const auto& value) { return SavedData::GetJSON(value.first) == value.second; });
}

bool Apply(const Changes& changes)
{
    bool isDone = true;
    const auto check = [&](const std::error_code& error) { isDone = !HasFailed(error) && isDone; };
    std::error_code error;
    for (const std::string& folder : changes.deletedFolders) {
        fs::remove_all(OnDisk(folder), error);
        check(error);
    }
    for (const auto& [path, text] : changes.files) {
        if (text)
            error = WriteFile(OnDisk(path), *text);
        else
            fs::remove_all(OnDisk(path), error);
        check(error);
    }
    for (const auto& [key, text] : changes.values)
        SavedData::SetJSON(key, text);
    if (!changes.values.empty())
        isDone = SavedData::SaveNow() && isDone;
    return isDone;
}

std::string JournalName(int number)
{
    return number == 1 ? fmt::format("{}.data", kJournalStem) : fmt::format("{}{}.data", kJournalStem, number);
}

/// The journals that the last run left, oldest first.
std::vector<int> FindJournals()
{
    std::vector<std::string> names;
    Files::List(engine::Folders::Get().data, names);
    std::vector<int> numbers;
    for (const std::string& name : names) {
        int number = 1;
        if (name.starts_with(kJournalStem))
            std::from_chars(name.data() + kJournalStem.size(), name.data() + name.size(), number);
        if (name == JournalName(number) && number < std::numeric_limits<int>::max() / 2)
            numbers.push_back(number);
    }
    std::ranges::sort(numbers);
    return numbers;
}

/// Deletes it in the background, after its changes are synced and after all earlier journals.
void DeleteJournal(int number)
{
    const std::string folder = engine::Folders::Get().data;
    engine::Background::Do(OnDisk(kJournalStem), [folder, file = OnDisk(JournalName(number))] {
        Files::Sync(folder);
        std::error_code ignored; // replaying it at the next start is harmless
        fs::remove(file, ignored);
    });
}

void DeleteReplayedJournals() { std::ranges::for_each(std::exchange(filesState->replayed, {}), DeleteJournal); }

bool Commit(Changes changes)
{
    DropWhatIsWritten(changes);
    if (changes.IsEmpty())
        return true;
    const std::string journal = OnDisk(JournalName(filesState->journal));
    if (std::error_code ignored; fs::is_directory(journal, ignored))
        SetAside(journal);
    if (HasFailed(Files::WriteThrough(journal, Wrap(engine::ToJson(ChangesRecord(changes))))) || !Apply(changes))
        return false;
    filesState->lastFault.clear();
    DeleteReplayedJournals();
    DeleteJournal(filesState->journal++);
    return true;
}

/// The changes in `now` that are not in `before`; nullopt if they overlap and cannot be saved separately.
std::optional<Changes> Beyond(const Changes& now, const Changes& before)
{
    Changes added = now;
    const auto takeOut = [](auto& from, const auto& entries) {
        return std::ranges::all_of(entries, [&](const auto& entry) {
            const auto node = from.extract(entry.first);
            return node && node.mapped() == entry.second;
        });
    };
    if (!takeOut(added.files, before.files) || !takeOut(added.values, before.values) ||
        std::ranges::any_of(added.files, [&](const auto& file) { return before.InDeletedFolder(file.first); }))
        return {};
    std::erase_if(added.deletedFolders, [&](const std::string& folder) { return before.InDeletedFolder(folder); });
    return added;
}

void CommitGroup()
{
    FilesState& s = *filesState;
    Changes waited = std::exchange(s.waitedBefore, {});
    const auto own = Beyond(s.changes, waited);
    if (!own)
        return;
    s.isBehind = !Commit(*own);
    if (!s.isBehind)
        s.changes = std::move(waited);
}

/// True inside a save scope, or if a pending change to this path must be applied first.
bool MustWait(const std::string& path)
{
    const FilesState& s = *filesState;
    return s.waiting > 0 || s.changes.files.contains(path) || s.changes.InDeletedFolder(path);
}

} // namespace

bool RecordFiles::IsPath(std::string_view path)
{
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
    const Changes& changes = filesState->changes;
    if (const auto change = changes.files.find(path); change != changes.files.end())
        return change->second;
    if (changes.InDeletedFolder(path))
        return {};
    const std::string file = OnDisk(path);
    std::string content;
    const std::error_code error = Files::Read(file, content);
    if (IsMissing(error))
        return {};
    const auto text = error ? std::nullopt : Unwrap(content);
    if (!text)
        ReportDamage(path);
    return text && !text->empty() ? std::optional<std::string>(*text) : std::nullopt;
}

void RecordFiles::Write(const std::string& path, std::string text)
{
    if (!MustWait(path)) {
        const std::string file = OnDisk(path);
        if (IsWritten(file, text) || !HasFailed(WriteFile(file, text)))
            return;
    }
    filesState->changes.files[path] = std::move(text);
}

void RecordFiles::Delete(const std::string& path)
{
    if (MustWait(path)) {
        filesState->changes.files[path] = std::nullopt;
        return;
    }
    std::error_code error;
    fs::remove_all(OnDisk(path), error);
    HasFailed(error);
}

void RecordFiles::DeleteFolder(const std::string& path)
{
    Changes& changes = filesState->changes;
    std::erase_if(changes.files, [&](const auto& change) { return IsIn(change.first, path); });
    if (filesState->waiting > 0) {
        if (!changes.InDeletedFolder(path) && fs::exists(OnDisk(path)))
            changes.deletedFolders.push_back(path);
        return;
    }
    std::error_code error;
    fs::remove_all(OnDisk(path), error);
    HasFailed(error);
}

void RecordFiles::Move(const std::string& from, const std::string& to)
{
    auto text = Read(from);
    if (!text)
        return;
    Write(to, std::move(*text));
    Delete(from);
}

bool RecordFiles::Exists(const std::string& path)
{
    const Changes& changes = filesState->changes;
    if (const auto change = changes.files.find(path); change != changes.files.end())
        return change->second.has_value();
    std::error_code ignored;
    return !changes.InDeletedFolder(path) && fs::exists(OnDisk(path), ignored);
}

std::optional<std::vector<std::string>> RecordFiles::List(const std::string& folder)
{
    const Changes& changes = filesState->changes;
    std::vector<std::string> names;
    bool exists = !changes.InDeletedFolder(folder) && !Files::List(OnDisk(folder), names);
    const std::string prefix = folder + "/";
    for (auto change = changes.files.lower_bound(prefix);
         change != changes.files.end() && change->first.starts_with(prefix); ++change) {
        const std::string name = change->first.substr(prefix.size());
        if (name.find('/') != name.npos)
            continue;
        const auto place = std::ranges::lower_bound(names, name);
        const bool isListed = place != names.end() && *place == name;
        if (change->second && !isListed)
            names.insert(place, name);
        else if (!change->second && isListed)
            names.erase(place);
        exists = exists || change->second;
    }
    return exists ? std::optional(std::move(names)) : std::nullopt;
}

std::string RecordFiles::Value(std::string_view key)
{
    const auto& values = filesState->changes.values;
    const auto change = values.find(key);
    return change == values.end() ? SavedData::GetJSON(key) : change->second;
}

int RecordFiles::WholeValue(std::string_view key, int fallback)
{
    return static_cast<int>(Kivorra::MathUtils::ParseWhole(Value(key)).value_or(fallback));
}

void RecordFiles::SetValue(std::string_view key, std::string text)
{
    filesState->changes.values.insert_or_assign(std::string(key), std::move(text));
}

void RecordFiles::Forget() { filesState->changes = filesState->waitedBefore = {}; }

void RecordFiles::FinishInterrupted()
{
    for (const int number : FindJournals()) {
        filesState->journal = number + 1;
        ChangesRecord record;
        if (const auto text = Read(JournalName(number)); !text || !engine::FromJson(*text, record)) {
            SetAside(OnDisk(JournalName(number)));
            continue;
        }
        filesState->changes.Add(record.ToChanges());
        filesState->isBehind = !Apply(filesState->changes);
        if (!filesState->isBehind)
            filesState->changes = {};
        filesState->replayed.push_back(number);
    }
    if (!filesState->isBehind)
        DeleteReplayedJournals();
}

SaveTogether::SaveTogether()
{
    ++filesState->waiting;
    if (++filesState->together == 1 && !filesState->isBehind)
        filesState->waitedBefore = filesState->changes;
}

SaveTogether::~SaveTogether()
{
    if (filesState->together == 1)
        CommitGroup();
    --filesState->together;
    --filesState->waiting;
}

SaveScene::SaveScene() { filesState->waitedBefore = {}; }

SaveWithNext::SaveWithNext() { ++filesState->waiting; }
SaveWithNext::~SaveWithNext() { --filesState->waiting; }

} // namespace VidorudIvode
