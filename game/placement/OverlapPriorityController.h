#pragma once

#include "engine/core/Ref.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// What stands on a thing is asked before that thing, whatever their priorities: the cup goes onto
/// the tray, not onto the table below it.
class OverlapPriorityController final : public engine::Referable {
public:
    using Overlaps = std::vector<engine::Ref<OverlapInteraction>>;

    OverlapPriorityController(ItemsContainer& container, Overlaps prioritizeOverOverlaps);

private:
    void OnPlaced(ItemBase& item);
    void OnRemoved(ItemBase& item);

    ItemsContainer& selfContainer; // its owner
    Overlaps prioritizeOverOverlaps;
};

} // namespace VidorudIvode
