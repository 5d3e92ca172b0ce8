#pragma once

#include "engine/core/Ref.h"
#include "game/locations/garden/Flowers.h"
#include "game/placement/Forward.h"

namespace engine {
class SortingGroup;
class SpriteRenderer;
} // namespace engine

namespace VidorudIvode {

class ActionWateringPotReceive;

/// One planting hole of a garden.
struct PlantSpotData {
    int ID = 0; // its key in the garden's record
    engine::Ref<PlacementBase> FlowerPlacement;
    engine::Ref<engine::SortingGroup> FlowerRenderGroup;
    engine::Ref<engine::SpriteRenderer> HoleRenderer;
    engine::Ref<engine::SpriteRenderer> DirtPileRenderer;
    int FlowerSortingOrder = 2;

    /// Of the seed last planted here; kept after the flower is picked.
    VidorudIvode::FlowerSeedType FlowerSeedType = VidorudIvode::FlowerSeedType::None;
    engine::Ref<VidorudIvode::ActionWateringPotReceive> ActionWateringPotReceive; // of the item that landed last

    ItemsContainer& Container() const;
    void ShowPlanted(FlowerGrowthStage stage) const;
    void ShowEmpty() const;

    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
