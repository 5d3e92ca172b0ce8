#pragma once

#include <string>
#include <vector>

namespace VidorudIvode {

/// Resets locations to their shipped state. Items taken elsewhere stay there, gifts return to the gift storage, and
/// avatars return to their home scene or go to the avatar bar. What they held in other rooms stays there.
class AreaReset {
public:
    /// An interrupted reset is completed before the scene is next entered.
    static void DeleteAreaData(const std::string& sceneName);
    static void DeleteAreas(const std::vector<std::string>& sceneNames); // as one reset
    /// Resets all locations except the homes, and deletes styling changes, and the photos and drawings that were there.
    static void DeleteAllData();

    /// Sends the analytics event for a reset.
    static void Report(const std::string& what);

    /// The first half of a reset: deletes the scene's records.
    static void Clear(const std::string& sceneName);
};

} // namespace VidorudIvode
