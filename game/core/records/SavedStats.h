#pragma once

#include <string>
#include <string_view>

namespace VidorudIvode {

/// Counters and texts of the game by name, kept in memory. DataHandler has them written now and then.
class SavedStats {
public:
    static int GetInt(std::string_view statName, int defaultValue = 0);
    static std::string GetString(std::string_view statName, std::string_view defaultValue = {});
    static void SetInt(std::string_view statName, int value);
    static void SetString(std::string_view statName, std::string_view value);
    static void SaveStats();
    static void Reload(); // forgets what was not saved
};

} // namespace VidorudIvode
