/*
 * Gives out the chest's rewards in list order, one visit to this state at a time. Enter plays the
 * start clip, whose spawn event leads to SpawnReward and Record, then the end clip, and returns to
 * Idle. The recorded prefab names are both the save data and the test for what is left, so
 * NextReward needs no index of its own.
 */
#include "game/locations/manor/mimic/MimicChestStateReward.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/records/RecordFiles.h"
#include "game/core/records/RewardFlag.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemID.h"
#include "game/placement/ReceiverBlock.h"

#include <algorithm>

using namespace RuvuDiverAnalytics;
using SoundSystem::AudioClipName;
using VidorudIvode::ComponentState;
using VidorudIvode::ItemDraggable;
using VidorudIvode::ItemID;

namespace MimicChest {

namespace {

constexpr int kMostReported = 50;

/// Each reward counts once on a device, although an area reset lets the chest give it again.
void ReportReward(const std::string& name)
{
    // The flag's key ends in the prefab name, so a reward named Apple is claimed apart from one
    // named Pear.
    const VidorudIvode::RewardFlag claimed("mimic_chest_reward_claimed_item_" + name);
    if (claimed.IsSet())
        return;
    const VidorudIvode::SaveWithNext waiting;
    claimed.Set();
    RuvuDiverWrapper::SendIntervalEvent({EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME, SubCategories::SECRETS,
                                         "received_items_from_mimic_chest"},
                                        Intervals::INTERVAL_1, kMostReported);
}

} // namespace

void RewardSaveData::Fields(engine::FieldVisitor& f) { f("spawnedItemsNames", spawnedItemsNames); }

void MimicChestStateReward::Fields(engine::FieldVisitor& f)
{
    MimicChestState::Fields(f);
    f("overlap", overlap);
    f("startAnim", startAnim);
    f("endAnim", endAnim);
    f("notRewardsLeftAnim", notRewardsLeftAnim);
    f("spawnEvent", spawnEvent);
    f("spawnFromPos", spawnFromPos);
    f("spawnToPos", spawnToPos);
    f("rewardItems", rewardItems);
}

void MimicChestStateReward::Enter()
{
    const auto rest = [this] { controller->SetState(*controller->StateIdle); };
    // With nothing left, one clip plays and the chest rests, without listening for the spawn
    // event.
    if (!NextReward())
        return Perform(AudioClipName::SFX_MimicChestClick, notRewardsLeftAnim, rest);

    // Must be added before the start clip is set, so that none of its events is missed. The state
    // machine calls Exit on the way to Idle, which removes it again; otherwise each visit would
    // add another listener.
    animControl->OnEvent().Add(this, [this](engine::TrackEntry&, const std::string& name) {
        if (name == spawnEvent)
            SpawnReward();
    });
    // The callback takes a copy of rest, because Enter has returned by the time the start clip
    // completes.
    Perform(AudioClipName::SFX_MimicChestStart, startAnim,
            [this, rest] { Perform(AudioClipName::SFX_MimicChestEnd, endAnim, rest); });
}

void MimicChestStateReward::Exit() { animControl->OnEvent().RemoveAll(this); }

const ItemDraggable* MimicChestStateReward::NextReward() const
{
    for (const engine::Ref<ItemDraggable>& reward : rewardItems) {
        const ItemID* id = reward->Get<ItemID>();
        if (!id)
            engine::LogError("ItemID not found while trying to spawn mimic chest reward!");
        // With rewards A, B and C and only A recorded, this returns B; with all three recorded the
        // loop runs out and gives null. Two templates with the same prefab name count as one
        // reward.
        if (!id || std::ranges::count(rewardSaveData.spawnedItemsNames, id->PrefabName()) == 0)
            return reward.Get();
    }
    return nullptr;
}

void MimicChestStateReward::SpawnReward()
{
    // Asked again at the event instead of being kept from Enter, so a clip that fires the event
    // twice moves on to the next recorded reward.
    const ItemDraggable* reward = NextReward();
    if (!reward)
        return;
    // Needs a name: an unnamed temporary would be gone before the item is created.
    const VidorudIvode::ReceiverBlock blocked({overlap});
    ItemDraggable::InstantiateItemAtTargetPos(*reward, spawnFromPos->GetTransform().Position().XY(),
                                              spawnToPos->GetTransform().Position().XY());
    Record(*reward);
}

void MimicChestStateReward::Record(const ItemDraggable& reward)
{
    const ItemID* id = reward.Get<ItemID>();
    if (!id)
        return engine::LogError("ItemID not found while spawning mimic chest reward!");
    rewardSaveData.spawnedItemsNames.push_back(id->PrefabName());
    ReportReward(id->PrefabName());
}

void MimicChestStateReward::Restore(const RewardSaveData& record)
{
    rewardSaveData = record;
    // The baseline for IsModified. Names are only ever appended between restores, so comparing
    // sizes is enough: restored with 2 names, the chest counts as modified once it holds 3.
    loadedCount = record.spawnedItemsNames.size();
}

RewardSaveData MimicChestStateReward::State() const { return rewardSaveData; }

ComponentState MimicChestStateReward::IsModified() const
{
    const bool hasGiven = rewardSaveData.spawnedItemsNames.size() != loadedCount;
    return hasGiven ? ComponentState::Modified : ComponentState::Unmodified;
}

} // namespace MimicChest
