#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Small settings that outlive the run: texts and whole numbers by key. One read as the other
/// kind gives the fallback. Changes reach the disk with Flush, and when the run ends.
class Preferences {
public:
    static bool Has(std::string_view key);
    static std::string Text(std::string_view key, std::string_view fallback = {});
    static int Whole(std::string_view key, int fallback = 0);
    static void Set(std::string_view key, std::string_view text);
    static void Set(std::string_view key, int number);
    static void Delete(std::string_view key);
    static void DeleteAll();
    /// Those that begin so, sorted.
    static std::vector<std::string> Keys(std::string_view prefix);

    /// Written in the background, aside, and renamed.
    static void Flush();
};

} // namespace engine
