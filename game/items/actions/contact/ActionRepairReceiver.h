/*
 * Holds the saved record and the class of an item that can be repaired. Contact with a tool enters
 * through StartAction and StopAction, saving through State and Restore, and all of them work on
 * the one private stage that IsRepaired reads.
 */
#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "game/core/names/Forward.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/actions/ActionBase.h"
#include "game/placement/Forward.h"
#include "game/sound/Sounds.h"

#include <vector>

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

struct RepairData {
    // Also false while a repair is running, so an unfinished one is restored as broken.
    bool isRepaired = false;
    void Fields(engine::FieldVisitor& f) { f("isRepaired", isRepaired); }
};

/// A broken item: it sparks, and some of its taps do nothing, until an ActionRepairProvider has been
/// held to it for the whole repair duration.
class ActionRepairReceiver final : public ActionBase, public SavableComponent<RepairData> {
public:
    bool IsRepaired() const { return stage == Stage::Repaired; }
    // Raised when a repair runs to its end, not when a repaired item is restored.
    engine::Event<> OnRepairFinished;

    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase&) override { CancelRepair(); }

    RepairData State() const override;
    void Restore(const RepairData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    // An item switched off in mid-repair is broken again; a repaired one stays repaired.
    void SwitchedOff() override { CancelRepair(); }

private:
    enum class Stage { Broken, Repairing, Repaired };

    void SetStage(Stage next);
    void StartRepairEffects();
    void StopRepairEffects();
    void CancelRepair();
    engine::Routine Repair();
    void ScheduleSparks();
    void StopSparks();

    engine::Ref<engine::Object> unRepairedVisual;
    engine::Ref<engine::Object> repairedVisual;
    float repairDuration = 0;
    std::vector<engine::Ref<ClickActionBase>> blockClickActions;
    std::vector<engine::Ref<PlacementBase>> blockPlacements;
    engine::Ref<engine::ParticleSystem> repairParticles;
    engine::Ref<engine::ParticleSystem> onRepairParticles;
    engine::Ref<engine::ParticleSystem> sparkParticles;
    engine::Vec2 delayBetweenSparkPlay; // min and max seconds
    SoundSystem::AudioClipName onRepairFinishAudioClip{};

    Stage stage = Stage::Broken;
    // Set when a repair begins and kept after it ends, until the next one replaces it.
    engine::Ref<ItemBase> tool;
    // The wait before the next sparks, cancelled whenever a stage other than Broken is set.
    int sparkDelayTweenId = -1;
    engine::RoutineId repairCoroutine = 0;
    SoundSystem::LoopingSound repairSound;
};

} // namespace VidorudIvode
