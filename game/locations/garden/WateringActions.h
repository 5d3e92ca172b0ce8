#pragma once

#include "engine/core/Event.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/actions/PendingCalls.h"
#include "game/locations/garden/Flowers.h"

#include <string>

namespace engine {
class Skeleton;
}

namespace VidorudIvode {

struct PlantSpotData;

/// One stage of a plant. It plays its growing clip when it is created, and takes no water until that has ended.
class ActionGardenPlantStage final : public FlagAction {
public:
    FlowerGrowthStage GrowthStage() const { return growthStage; }
    engine::Skeleton* SkeletonAnimation() const { return skeletonAnimation.Get(); }
    bool CanGrow() const { return !playingGrowingAnimation; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnGrown();

    FlowerGrowthStage growthStage = FlowerGrowthStage::Seed;
    engine::Ref<engine::Skeleton> skeletonAnimation;
    std::string growingAnimation;
    std::string idleAnimation; // optional

    bool playingGrowingAnimation = true;
};

/// Reports water on a seed or plant to the garden, once that has bound it to a spot.
class ActionWateringPotReceive final : public ActionBase {
public:
    /// The spot's record lives as long as the garden, which also holds this item.
    void InjectSpotData(PlantSpotData* spotData);
    void Reset();
    bool CanReceiveWater() const;
    engine::Event<PlantSpotData&> WateringPotReceived;

    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& pot) override;
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<ActionGardenPlantStage> actionGardenPlantStage; // null on a seed

    PlantSpotData* plantSpotData = nullptr;
    bool initialized = false;
};

/// A watering can: waters what it is carried over, again and again.
class ActionWateringPotProvideAfterTime final : public DelayedAction {
public:
    /// Unlike any other action's, this test starts the action. It is repeated during a contact, and so is the watering.
    bool CanInteractWith(ItemBase& item) const override;

protected:
    float Delay() const override { return START_ACTION_TIME; }
    void Perform(ItemBase& plant) override;

private:
    static constexpr float START_ACTION_TIME = 0.1f;
};

} // namespace VidorudIvode
