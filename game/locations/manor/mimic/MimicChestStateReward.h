#pragma once

#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"
#include "game/locations/manor/mimic/MimicChestController.h"

#include <string>
#include <vector>

namespace MimicChest {

struct RewardSaveData {
    std::vector<std::string> spawnedItemsNames; // of templates, in the order given
    void Fields(engine::FieldVisitor& f);
};

/// Spits out the next reward that this chest has not given yet, at an event of its clip.
class MimicChestStateReward final : public MimicChestState, public VidorudIvode::SavableComponent<RewardSaveData> {
public:
    void Enter() override;
    void Exit() override;

    RewardSaveData State() const override;
    void Restore(const RewardSaveData& record) override;
    VidorudIvode::ComponentState IsModified() const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    const VidorudIvode::ItemDraggable* NextReward() const;
    void SpawnReward();
    void Record(const VidorudIvode::ItemDraggable& reward);

    engine::Ref<VidorudIvode::OverlapInteraction> overlap;
    std::string startAnim;
    std::string endAnim;
    std::string notRewardsLeftAnim;
    std::string spawnEvent;
    engine::Ref<engine::Object> spawnFromPos;
    engine::Ref<engine::Object> spawnToPos;
    std::vector<engine::Ref<VidorudIvode::ItemDraggable>> rewardItems; // templates

    RewardSaveData rewardSaveData;
    size_t loadedCount = 0;
};

} // namespace MimicChest
