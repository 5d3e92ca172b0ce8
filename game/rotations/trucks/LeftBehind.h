#pragma once

#include "game/saving/SavableItemData.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// What the player has left in a truck: all but its shipped contents and its vendor.
struct LeftBehind {
    std::vector<SavableItemData> items; // each with its own contents
    std::vector<std::string> avatars;

    /// Takes them out of the records of a container that is not loaded, also out of shipped items and the vendor's
    /// hands. The caller must give them another place.
    static LeftBehind TakeFrom(const std::string& sceneName, const std::string& containerID,
                               const std::string& vendorID);
};

} // namespace VidorudIvode
