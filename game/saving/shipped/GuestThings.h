#pragma once

#include "engine/core/Vec.h"
#include "game/items/Forward.h"
#include "game/saving/SavableItemData.h"

#include <string>
#include <string_view>
#include <vector>

namespace VidorudIvode {

/// Where something is to be put on the floor of a scene that is not loaded.
struct FloorPlace {
    engine::Vec3 position;
    std::string besideID; // of furniture, a cart or a person, whose position counts instead, if not empty
    int container = -1;   // of that furniture

    /// That of an avatar in the scene, who may sit somewhere or be carried.
    static FloorPlace Of(const SavableItemData& avatar, const std::string& sceneName);
    void Fields(engine::FieldVisitor& f);
};

/// What somebody held whom a reset has sent home. The next visit to the room puts it on the floor where they were,
/// since only the restored room knows where their seat is and what is in the way.
class GuestThings {
public:
    /// Makes the item or toddler a loose one, if it has a record. An item must also be listed in its scene.
    static bool Leave(const std::string& id, std::string_view folder, const FloorPlace& place);
    /// Those in the restored room that are still to be put down, each moved to where the guest was.
    static std::vector<engine::Ref<ItemDraggable>> Find();
};

} // namespace VidorudIvode
