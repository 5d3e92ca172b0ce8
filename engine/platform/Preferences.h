#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Persistent key-value settings: strings and integers. Reading a value as the other type returns the fallback. Changes
/// are written by Flush and at the end of the run.
class Preferences {
public:
    static bool Has(std::string_view key);
    static std::string Text(std::string_view key, std::string_view fallback = {});
    static int Whole(std::string_view key, int fallback = 0);
    static void Set(std::string_view key, std::string_view text);
    static void Set(std::string_view key, int number);
    static void Delete(std::string_view key);
    static void DeleteAll();
    /// The keys with this prefix, sorted.
    static std::vector<std::string> Keys(std::string_view prefix);

    /// Writes the file atomically in the background.
    static void Flush();
    /// Like Flush, but returns only when the file is written.
    static void FlushNow();
};

} // namespace engine
