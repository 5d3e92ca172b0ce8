#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Forward.h"
#include "game/placement/Forward.h"
#include "game/saving/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class MannequinItemsChangeData;
class PlacementItemsChangeData;

/// One clothes collection: its scene object, and the parts of that which a change deals with.
struct CollectionPreset {
    std::string name;
    engine::Ref<engine::Object> Prefab;
    std::string CollectionID; // stored while it is on display: never change it
    std::vector<engine::Ref<SavableStaticContainer>> SaveContainers;
    std::vector<engine::Ref<MannequinItemsChangeData>> MannequinItemsData;
    std::vector<engine::Ref<PlacementItemsChangeData>> PlacementItemsData;
    std::vector<engine::Ref<OverlapInteraction>> PrefabOverlaps;

    /// Fills each empty list with all such components below `Prefab`.
    void FindParts();
    void BlockOverlaps(bool blocked) const;

    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
