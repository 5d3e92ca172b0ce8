#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Forward.h"
#include "game/items/Forward.h"

#include <vector>

namespace Delivery {

/// What a complete order of one size earns.
struct RewardData {
    struct RewardItem {
        engine::Ref<VidorudIvode::ItemDraggable> Item; // a template
        int SpawnCount = 1;
        bool UseStacking = false; // needs a PlacementStackable

        void Fields(engine::FieldVisitor& f);
    };

    int OrderItemCount = 0;
    std::vector<RewardItem> rewardItems;

    /// Of a stack only the lowest item is listed.
    std::vector<engine::Ref<VidorudIvode::ItemDraggable>> InstantiateRewards() const;

    void Fields(engine::FieldVisitor& f);
};

} // namespace Delivery
