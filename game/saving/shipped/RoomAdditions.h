#pragma once

#include "game/saving/SceneData.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace VidorudIvode {

/// What an update adds to a room that the player already has: its newer items that the player never got.
class RoomAdditions {
public:
    /// Adds the items and the furniture that are newer than these versions. With -1 the room gets all that the player
    /// lacks. `shipped` must outlive this object.
    RoomAdditions(SceneData& shipped, float lastVersion, float lastFurniture);
    void CopyTo(const std::string& sceneName) const;

private:
    std::vector<std::string> Copy(const std::vector<std::string>& ids) const;
    bool AreIn(const SavableStaticContainerData& holder) const;
    std::optional<SavableItemData> OwnHolder(const std::string& id, const std::string& sceneName) const;
    void CopyInto(SavableStaticContainerData& own, const SavableStaticContainerData& holder) const;

    SceneData& shipped;
    float lastVersion;
    float lastFurniture;
    std::map<std::string, SavableItemData*> items;
};

} // namespace VidorudIvode
