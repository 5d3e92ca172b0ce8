#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"
#include "game/puzzles/PuzzleRecords.h"

#include <string>

namespace VidorudIvode {

/// A puzzle that releases one reward item, once.
class RewardPuzzleBase : public engine::Component, public SavableComponent<SecretPuzzleSaveData> {
public:
    SecretPuzzleSaveData State() const override;
    void Restore(const SecretPuzzleSaveData& record) override;

    void Fields(engine::FieldVisitor& f) override;

protected:
    /// Spawns the reward and reports the secret. False when that has happened before.
    bool TryGiveReward(std::string statName);

private:
    engine::Ref<ItemDraggable> rewardItem;
    engine::Ref<engine::Object> spawnFrom;
    engine::Ref<engine::Object> spawnTo;

    SecretPuzzleSaveData saveData;
};

} // namespace VidorudIvode
