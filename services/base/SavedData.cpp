/*
 * Keeps the key-value pairs in memory and persists them twice: in files, and as a mirror in the
 * preferences. Init fills the map from the first valid file or else from the mirror, and sets up
 * the session. Setters change map and mirror together and mark the store modified, which Update
 * turns into a Save once the timeout has passed. Save writes a copy in the background, keyed by
 * the file's path, and EndWriting marks the store modified again if that fails. The functions
 * share storeState, and setters have no effect until Init has created its map.
 */
#include "services/base/SavedData.h"

#include "engine/core/PerRun.h"
#include "engine/platform/Background.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Web.h"
#include "services/analytics/AppAnalytics.h"
#include "services/base/KivoLogger.h"
#include "services/base/MathUtils.h"
#include "services/base/SavedDataSession.h"
#include "services/base/ServiceSettings.h"
#include "services/base/SystemUtils.h"
#include "services/base/TimeUtils.h"

#include <algorithm>
#include <filesystem>
#include <utility>

using engine::Background;
using engine::Preferences;
using Kivorra::Logging::KivoLogger;

namespace Kivorra {

namespace {

constexpr const char* kFolderKey = "android_persistentDataPath"; // data folder of the previous launch
constexpr const char* kMirrorKey = "PlayerPref_has_backup";      // "1" once the preferences hold a mirror
// Neither key above starts with this, so a restore does not take them for saved values.
constexpr std::string_view kMirrorPrefix = "SavedData/";         // prefix of the mirror's keys
constexpr int kErrorLimit = 5;

using Pair = std::pair<std::string, std::string>;

struct StoreState {
    std::optional<SavedData::Pairs> pairs; // empty until the first Init
    SavedDataSession session;
    bool isInitialized = false;
    double autosaveTimeout = 1;
    bool autosaves = true;
    bool isModified = false;
    double sinceFirstModification = 0;
    int errorsSent = 0;
    std::string lastFault; // last write error, so that a full disk is reported only once
};
engine::PerRun<StoreState> storeState;

SavedDataFile File() { return SavedDataFile(engine::Folders::Get().data); }

std::string MirrorKey(std::string_view key) { return std::string(kMirrorPrefix) += key; }

void MarkModified()
{
    // The timer counts from the first change and later ones do not restart it, so steady changes
    // cannot postpone the save.
    if (storeState->isModified)
        return;
    storeState->isModified = true;
    storeState->sinceFirstModification = 0;
}

/// The maker gets these too, so a fault names files and lines, but no folders (the user's name) or saved values.
void Report(const std::string& fault)
{
    KivoLogger::LogError(fault);
    const std::string& address = ServiceSettings::Get().savedDataErrors;
    // After the fifth fault sent since Init, further ones are only logged.
    if (address.empty() || storeState->errorsSent == kErrorLimit)
        return;
    ++storeState->errorsSent;
    engine::Web::Send(
        {.url = address + SystemUtils::GetBundleID() +
                "&param1=saved_data_error_v2&param2=error_message&event_data=" + engine::Web::Escape(fault)},
        [](const engine::WebAnswer&) {});
}

void EndWriting(const std::string& fault)
{
    if (!fault.empty()) {
        MarkModified(); // so that it is retried
        if (fault != storeState->lastFault)
            Report(fault);
    }
    // Success stores an empty text, so the same fault is reported again if it returns after a good
    // write.
    storeState->lastFault = fault;
}

/// Reads the first valid file in the current data folder, or else in that of the previous launch.
SavedData::Pairs ReadFiles(const std::string& lastFolder)
{
    std::vector<std::string> paths = File().Paths();
    if (lastFolder != engine::Folders::Get().data)
        std::ranges::copy(SavedDataFile(lastFolder).Paths(), std::back_inserter(paths));
    // A valid file without pairs ends the search too; Init then turns to the mirror if there is
    // one.
    for (const std::string& path : paths)
        if (const auto document = SavedData::ReadSavedData(path))
            return document->ToDictionary();
    return {};
}

void RestoreFromMirror()
{
    for (const std::string& key : Preferences::Keys(kMirrorPrefix))
        storeState->pairs->emplace(key.substr(kMirrorPrefix.size()), Preferences::Text(key));
}

void WriteMirror()
{
    for (const auto& [key, value] : *storeState->pairs)
        Preferences::Set(MirrorKey(key), value);
}

/// Background writes run one at a time, in call order.
void BeginWriting(const SavedData::Pairs& pairs)
{
    // The same path is passed to WaitFor, which lets other functions wait for this write. The
    // pairs are copied because the live map may change meanwhile.
    Background::Do(
        File().Path(),
        [file = File(), copy = std::vector<Pair>(pairs.begin(), pairs.end())]() mutable {
            return file.Write(std::move(copy));
        },
        EndWriting);
    Preferences::Flush();
    // Cleared at the start of the write, so that a change made while it runs marks the store for
    // another save.
    storeState->isModified = false;
}

} // namespace

void SavedData::Init(bool force)
{
    StoreState& s = *storeState;
    if (s.isInitialized && !force)
        return;
    // A write still running could otherwise change the files while they are read.
    Background::WaitFor(File().Path());
    s.pairs.emplace();
    s.session = {};
    s.isModified = false;
    s.errorsSent = 0;

    const std::string& folder = engine::Folders::Get().data;
    // Must be read before the key is overwritten below; the default makes a first launch look
    // unmoved.
    const std::string lastFolder = Preferences::Text(kFolderKey, folder);
    if (lastFolder != folder)
        AppAnalytics::LogEvent("saved_data_recovered", "error_cause", "data_path_changed");
    Preferences::Set(kFolderKey, folder);
    s.pairs = ReadFiles(lastFolder);

    const int version = SystemUtils::ConvertVersionStringToCode(SystemUtils::GetVersion());
    const bool hasMirror = Preferences::Text(kMirrorKey, "0") != "0";
    // A new store is made only if there are neither pairs nor a mirror. With a mirror but no pairs
    // the values are restored; with pairs but no mirror the mirror is filled.
    if (s.pairs->empty() && !hasMirror) {
        KivoLogger::Log("SavedData doesn't exist, creating new.");
        s.session = SavedDataSession::First(version);
    } else {
        if (s.pairs->empty()) {
            RestoreFromMirror();
            AppAnalytics::LogEvent("saved_data_recovered", "error_cause",
                                   SavedDataFile(lastFolder).Exists() ? "file_parse_failed" : "file_does_not_exist");
        } else if (!hasMirror) {
            WriteMirror();
        }
        s.session = SavedDataSession::AfterStored();
    }
    // Set after AfterStored, so the store still holds the previous launch's code during that call.
    SetInt("last_launch_version_code", version);
    Save();
    // Raised once the mirror is filled, as later launches rely on it to restore instead of
    // starting anew.
    Preferences::Set(kMirrorKey, "1");
    s.isInitialized = true;
}

bool SavedData::HasKey(std::string_view key)
{
    Init();
    return storeState->pairs->contains(key) || Preferences::Has(MirrorKey(key));
}

std::string SavedData::GetString(std::string_view key, std::string_view fallback)
{
    if (storeState->pairs)
        if (const auto found = storeState->pairs->find(key); found != storeState->pairs->end())
            return found->second;
    // Reached before Init too, so values from the mirror can be read early, and for keys the map
    // lacks.
    return Preferences::Text(MirrorKey(key), fallback);
}

int SavedData::GetInt(std::string_view key, int fallback)
{
    const auto number = MathUtils::ParseWhole(GetString(key));
    // A missing key reads as empty text and gives the fallback, as does a number beyond int, such
    // as 3000000000.
    return number && std::in_range<int>(*number) ? static_cast<int>(*number) : fallback;
}

double SavedData::GetDouble(std::string_view key, double fallback)
{
    return MathUtils::ParseDouble(GetString(key), fallback);
}

std::string SavedData::GetJSON(std::string_view key, std::string_view fallback)
{
    std::string json = GetString(key, fallback);
    // Drops the backslash before each quote and goes on behind that quote, so one that belonged to
    // the JSON stays: stored \\" becomes \".
    for (size_t at = 0; (at = json.find("\\\"", at)) != json.npos; ++at)
        json.erase(at, 1);
    return json;
}

void SavedData::SetString(std::string_view key, std::string_view value)
{
    if (!storeState->pairs)
        return;
    if (const auto found = storeState->pairs->find(key); found != storeState->pairs->end())
        found->second = value;
    else
        storeState->pairs->emplace(key, value);
    Preferences::Set(MirrorKey(key), value);
    MarkModified();
}

void SavedData::SetInt(std::string_view key, int value) { SetString(key, std::to_string(value)); }
void SavedData::SetDouble(std::string_view key, double value) { SetString(key, MathUtils::ToText(value)); }

void SavedData::SetJSON(std::string_view key, std::string_view json)
{
    std::string escaped;
    for (const char c : json) {
        // Escapes quotes alone, the reverse of GetJSON: {"a":1} is stored as {\"a\":1}.
        if (c == '"')
            escaped += '\\';
        escaped += c;
    }
    SetString(key, escaped);
}

void SavedData::DeleteKey(std::string_view key)
{
    if (!storeState->pairs)
        return;
    if (const auto found = storeState->pairs->find(key); found != storeState->pairs->end())
        storeState->pairs->erase(found);
    // Otherwise GetString and HasKey would still find the value in the mirror.
    Preferences::Delete(MirrorKey(key));
    MarkModified();
}

bool SavedData::Save()
{
    if (!storeState->pairs) // not initialised: nothing to write
        return false;
    storeState->session.Store();
    BeginWriting(*storeState->pairs);
    return true;
}

bool SavedData::Save(const Pairs& pairs)
{
    // Nothing is written unless the session accepts the pairs. They go to the file without
    // replacing the live map.
    if (!storeState->session.Adopt(pairs)) {
        KivoLogger::LogError("Failed parsing save parameters");
        KivoLogger::LogError("Failed saving data.");
        return false;
    }
    storeState->session.Store();
    BeginWriting(pairs);
    return true;
}

bool SavedData::SaveNow()
{
    if (!storeState->pairs)
        return false;
    storeState->session.Store();
    storeState->isModified = false;
    // An older background write must finish first, or it could replace the newer file afterwards.
    Background::WaitFor(File().Path());
    const std::string fault = File().Write({storeState->pairs->begin(), storeState->pairs->end()});
    EndWriting(fault);
    Preferences::Flush();
    return fault.empty();
}

void SavedData::Export(const std::string& subFolder)
{
    const std::string folder = engine::Folders::Get().data + "/" + subFolder;
    // Before Init this exports an empty store.
    const Pairs live = storeState->pairs.value_or(Pairs());
    Background::Do(
        folder,
        [folder, copy = std::vector<Pair>(live.begin(), live.end())]() mutable {
            std::error_code ignored; // the write reports the error
            std::filesystem::create_directories(folder, ignored);
            return SavedDataFile(folder).Write(std::move(copy));
        },
        [](const std::string& fault) {
            // Does not go through EndWriting, as a failed export says nothing about whether the
            // live store is saved.
            if (!fault.empty())
                Report(fault);
        });
}

void SavedData::Clear()
{
    // A pending write could recreate the files after their deletion.
    Background::WaitFor(File().Path());
    for (const std::string& name : File().Delete())
        KivoLogger::Log("Data cleared from " + name);
    // Also removes the mirror flag and the folder key, so an Init without files starts a new
    // store.
    Preferences::DeleteAll();
    Preferences::FlushNow(); // else the mirror could restore the cleared data
    // The map is emptied, not reset, so setters keep working without another Init.
    if (storeState->pairs)
        storeState->pairs->clear();
}

std::optional<SavedDataParserPairs> SavedData::ReadSavedData(const std::string& path)
{
    std::error_code ignored;
    if (!std::filesystem::exists(path, ignored))
        return {};
    std::string error;
    auto document = SavedDataFile::Read(path, error);
    if (!document)
        Report(fmt::format("SavedData::GetSavedData: Failed To read {} {}",
                           std::filesystem::path(path).filename().string(), error));
    return document;
}

void SavedData::Update()
{
    StoreState& s = *storeState;
    const double passed = Utils::TimeUtils::CappedUnscaledDeltaTime();
    s.session.playTime += passed;
    if (!s.isModified)
        return;
    s.sinceFirstModification += passed;
    // With a timeout of 1 s and frames of 0.25 s, the fourth update after a change saves. The time
    // adds up even with autosave off, so turning it on can save at the next update.
    if (s.autosaves && s.sinceFirstModification >= s.autosaveTimeout)
        Save();
}

void SavedData::SetAutosaveTimeout(double seconds) { storeState->autosaveTimeout = seconds; }
void SavedData::SetAutosaveState(bool on) { storeState->autosaves = on; }

std::string SavedData::PlayerId() { return storeState->session.playerId; }
bool SavedData::FirstRun() { return storeState->session.isFirstRun; }
int SavedData::SessionNum() { return storeState->session.number; }
double SavedData::TotalPlayTime() { return storeState->session.playTime; }
double SavedData::FirstLaunchTimestamp() { return storeState->session.firstLaunch; }
int SavedData::FirstLaunchVersionCode() { return storeState->session.firstVersion; }
int SavedData::LastLaunchVersionCode() { return storeState->session.lastVersion; }
bool SavedData::Initialized() { return storeState->isInitialized; }
bool SavedData::HasModifications() { return storeState->isModified; }

} // namespace Kivorra
