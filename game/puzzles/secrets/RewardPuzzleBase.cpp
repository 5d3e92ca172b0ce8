/*
 * Gives derived puzzles a reward that comes out once. The derived puzzle decides when it is solved
 * and calls TryGiveReward. State and Restore pass on the record that remembers the spawn.
 */
#include "game/puzzles/secrets/RewardPuzzleBase.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/analytics/Discoveries.h"
#include "game/items/ItemDraggable.h"

#include <utility>

namespace VidorudIvode {

void RewardPuzzleBase::Fields(engine::FieldVisitor& f)
{
    f("rewardItem", rewardItem);
    f("spawnFrom", spawnFrom);
    f("spawnTo", spawnTo);
    f.Shown("saveData", saveData);
}

bool RewardPuzzleBase::TryGiveReward(std::string statName)
{
    // exchange sets the mark and returns its old value: the first call gets false and goes on,
    // while later calls, or a restored true, end here.
    if (std::exchange(saveData.ItemWasSpawned, true))
        return false;
    ItemDraggable::InstantiateItemAtTargetPos(*rewardItem, spawnFrom->GetTransform().Position().XY(),
                                              spawnTo->GetTransform().Position().XY());
    RuvuDiverAnalytics::ReportSecret(std::move(statName));
    return true;
}

void RewardPuzzleBase::Restore(const SecretPuzzleSaveData& record) { saveData = record; }

SecretPuzzleSaveData RewardPuzzleBase::State() const { return saveData; }

} // namespace VidorudIvode
