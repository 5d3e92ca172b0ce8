#pragma once

#include "services/base/SavedDataFile.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace Kivorra {

/// What the app remembers under short names, from one launch to the next: whole numbers, doubles,
/// texts and JSON. For records of any size there is the game's record store.
///
/// Reads and writes only touch memory; about a second after the first change the file is written
/// in the background. A copy in the preferences serves when all files are lost.
class SavedData {
public:
    using Pairs = SavedPairs;

    /// The first call reads the file; a forced one reads it again and forgets what memory holds.
    static void Init(bool force = false);

    static bool HasKey(std::string_view key); // reads the file first if need be
    static std::string GetString(std::string_view key, std::string_view fallback = {});
    static int GetInt(std::string_view key, int fallback = 0);
    static double GetDouble(std::string_view key, double fallback = 0);
    static std::string GetJSON(std::string_view key, std::string_view fallback = {});

    // Before the first Init these leave nothing behind.
    static void SetString(std::string_view key, std::string_view value);
    static void SetInt(std::string_view key, int value);
    static void SetDouble(std::string_view key, double value);
    static void SetJSON(std::string_view key, std::string_view json);
    static void DeleteKey(std::string_view key);

    /// Begins to write the file, of the live store or of other pairs with a player's session in them.
    static bool Save();
    static bool Save(const Pairs& pairs);
    /// Returns when the file is written, for what must not be forgotten later; false when it could not be.
    static bool SaveNow();
    /// Writes the live store below the data folder, too.
    static void Export(const std::string& subFolder);
    /// Forgets everything, with the preferences of the whole app.
    static void Clear();
    static std::optional<SavedDataParserPairs> ReadSavedData(const std::string& path);

    static void Update(); // once a frame
    static void SetAutosaveTimeout(double seconds);
    static void SetAutosaveState(bool on);

    // This installation and its launches
    static std::string PlayerId(); // 16 letters and digits
    static bool FirstRun();
    static int SessionNum(); // 1 in the first launch
    static double TotalPlayTime();
    static double FirstLaunchTimestamp(); // in seconds since 1970
    static int FirstLaunchVersionCode();
    static int LastLaunchVersionCode(); // of the launch before this one
    static bool Initialized();
    static bool HasModifications(); // that no save has taken up
};

} // namespace Kivorra
