#pragma once

#include <span>
#include <string>

namespace Kivorra::Utils {

/// Zip archives of whole folders. Each operation logs its error and answers false.
class ZipUtils {
public:
    static constexpr unsigned kDefaultLevel = 6; // of Deflate: 1 is fastest, 9 smallest

    /// Entries are named by their paths below `folder`. Fails if `archive` exists.
    static bool Zip(const std::string& folder, const std::string& archive, unsigned level = kDefaultLevel,
                    bool includeBaseFolder = false);

    // These stop at an entry that would overwrite a file or lie outside `folder`; earlier entries stay on disk.
    static bool Extract(const std::string& archive, const std::string& folder);
    static bool ExtractBytes(std::span<const char> archive, const std::string& folder);
};

} // namespace Kivorra::Utils
