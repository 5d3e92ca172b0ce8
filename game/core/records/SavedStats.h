#pragma once

#include <string>
#include <string_view>

namespace VidorudIvode {

/// Named counters and strings, kept in memory. DataHandler saves them periodically.
class SavedStats {
public:
    static int GetInt(std::string_view statName, int defaultValue = 0);
    static std::string GetString(std::string_view statName, std::string_view defaultValue = {});
    static void SetInt(std::string_view statName, int value);
    static void SetString(std::string_view statName, std::string_view value);
    static void SaveStats();
    static void Reload(); // discards unsaved changes
};

} // namespace VidorudIvode
