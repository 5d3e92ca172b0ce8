#pragma once

#include "engine/core/Ref.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// Gives the items in a container drop priority over the receivers they stand on, whatever their priority values: a cup
/// lands on the tray, not on the table under it.
class OverlapPriorityController final : public engine::Referable {
public:
    using Overlaps = std::vector<engine::Ref<OverlapInteraction>>;

    OverlapPriorityController(ItemsContainer& container, Overlaps prioritizeOverOverlaps);

private:
    void OnPlaced(ItemBase& item);
    void OnRemoved(ItemBase& item);

    ItemsContainer& selfContainer; // owns this controller
    Overlaps prioritizeOverOverlaps;
};

} // namespace VidorudIvode
