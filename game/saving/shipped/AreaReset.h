#pragma once

#include <string>

namespace VidorudIvode {

/// Puts places back as they are shipped. What is taken to other places stays there, gifts come back
/// in their storage, and people go where they live, or into the avatar bar.
class AreaReset {
public:
    /// A reset that is cut off is finished before the scene is entered next.
    static void DeleteAreaData(const std::string& sceneName);
    /// All places but the homes, and what was worn, photographed and drawn.
    static void DeleteAllData();

    /// For statistics: what players put back.
    static void Report(const std::string& what);

    /// The first half of a reset: the scene has no records any more.
    static void Clear(const std::string& sceneName);
};

} // namespace VidorudIvode
