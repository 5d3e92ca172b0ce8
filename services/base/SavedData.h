#pragma once

#include "services/base/SavedDataFile.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace Kivorra {

/// Persistent key-value store for integers, doubles, strings and JSON. Large records belong in the
/// game's record store instead.
///
/// Reads and writes only touch memory; the file is written in the background about a second after
/// the first change. A mirror in the preferences is used if all files are lost.
class SavedData {
public:
    using Pairs = SavedPairs;

    /// The first call reads the file. `force` reads it again and discards the values in memory.
    static void Init(bool force = false);

    static bool HasKey(std::string_view key); // calls Init if needed
    static std::string GetString(std::string_view key, std::string_view fallback = {});
    static int GetInt(std::string_view key, int fallback = 0);
    static double GetDouble(std::string_view key, double fallback = 0);
    static std::string GetJSON(std::string_view key, std::string_view fallback = {});

    // These do nothing before the first Init.
    static void SetString(std::string_view key, std::string_view value);
    static void SetInt(std::string_view key, int value);
    static void SetDouble(std::string_view key, double value);
    static void SetJSON(std::string_view key, std::string_view json);
    static void DeleteKey(std::string_view key);

    /// Starts a background write of the live store, or of other pairs, which must include the session keys.
    static bool Save();
    static bool Save(const Pairs& pairs);
    /// Writes the file synchronously, for data that must not be lost. Returns false on failure.
    static bool SaveNow();
    /// Writes a copy of the live store to a subfolder of the data folder.
    static void Export(const std::string& subFolder);
    /// Deletes the store, its files, and all of the app's preferences.
    static void Clear();
    static std::optional<SavedDataParserPairs> ReadSavedData(const std::string& path);

    static void Update(); // once a frame
    static void SetAutosaveTimeout(double seconds);
    static void SetAutosaveState(bool on);

    // Installation and session info
    static std::string PlayerId(); // 16 letters and digits
    static bool FirstRun();
    static int SessionNum(); // 1 in the first launch
    static double TotalPlayTime();
    static double FirstLaunchTimestamp(); // in seconds since 1970
    static int FirstLaunchVersionCode();
    static int LastLaunchVersionCode(); // of the previous launch
    static bool Initialized();
    static bool HasModifications(); // unsaved changes
};

} // namespace Kivorra
