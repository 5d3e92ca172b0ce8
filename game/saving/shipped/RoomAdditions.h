#pragma once

#include "game/saving/SceneData.h"

#include <map>
#include <string>
#include <vector>

namespace VidorudIvode {

/// What an update adds to a room that the player already has: its newer items that the player never got.
class RoomAdditions {
public:
    /// `shipped` must outlive this object.
    RoomAdditions(SceneData& shipped, float lastVersion);
    void CopyTo(const std::string& sceneName) const;

private:
    std::vector<std::string> Copy(const std::vector<std::string>& ids) const;
    bool AreIn(const SavableStaticContainerData& holder) const;
    void CopyInto(SavableStaticContainerData& own, const SavableStaticContainerData& holder) const;

    SceneData& shipped;
    float lastVersion;
    std::map<std::string, SavableItemData*> items;
};

} // namespace VidorudIvode
