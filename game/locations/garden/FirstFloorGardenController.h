#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/DataManagerBase.h"
#include "game/core/records/SavableComponent.h"
#include "game/locations/garden/PlantSpotData.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class ActionGardenPlantStage;
class ActionGardenSeed;

struct SpotRecord {
    int id = 0;
    FlowerSeedType seedType = FlowerSeedType::None;

    void Fields(engine::FieldVisitor& f)
    {
        f({"ID", "<ID>k__BackingField"}, id);
        f({"FlowerSeedType", "<FlowerSeedType>k__BackingField"}, seedType);
    }
};

struct GardenRecord {
    SerializableList<SpotRecord> spots;
    void Fields(engine::FieldVisitor& f) { f({"Data", "<Data>k__BackingField"}, spots); }
};

/// A flower bed. Each watering replaces the item in a spot by its next stage: seed, sprout, grown sprout, flower.
/// The record holds each spot's kind of seed, and is applied before the spots' items are restored.
class FirstFloorGardenController final : public engine::Component, public SavableComponent<GardenRecord> {
public:
    GardenRecord State() const override;
    void Restore(const GardenRecord& record) override;
    ComponentState IsModified() const override { return state; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnItemLanded(PlantSpotData& spot, ItemBase& item);
    void BurySeed(PlantSpotData& spot, ActionGardenSeed& seed);
    void SetUpSprout(const PlantSpotData& spot, ActionGardenPlantStage& sprout);
    void OnWatered(PlantSpotData& spot);
    void GrowSprout(const ItemDraggable& prefab, ItemBase& watered);
    void GrowFlower(PlantSpotData& spot, ItemBase& watered);
    static void OnItemLeft(const PlantSpotData& spot, ItemBase& item);

    std::vector<PlantSpotData> plantSpotData; // never resized after creation: handlers and receivers point into it
    engine::Ref<ItemDraggable> sproutPrefab;
    engine::Ref<ItemDraggable> grownSproutPrefab;
    engine::Ref<SeedToFlowerDataSO> flowerDataSO;

    ComponentState state = ComponentState::Unmodified;
};

} // namespace VidorudIvode
