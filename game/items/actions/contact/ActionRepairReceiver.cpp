/*
 * Runs a repair as a small state machine of Broken, Repairing and Repaired. SetStage is the one
 * method that changes the stage, and it brings visuals, blocks, sparks and repair effects in line
 * with it. StartAction remembers the tool and starts the Repair routine, which counts down the
 * duration and ends in Repaired. Stopping the action or switching the component off goes through
 * CancelRepair, which falls back to Broken and loses the progress.
 */
#include "game/items/actions/contact/ActionRepairReceiver.h"

#include "engine/core/Random.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/EffectsManager.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/clicks/ClickActionBase.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

void ActionRepairReceiver::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("unRepairedVisual", unRepairedVisual);
    f("repairedVisual", repairedVisual);
    f("repairDuration", repairDuration);
    f("blockClickActions", blockClickActions);
    f("blockPlacements", blockPlacements);
    f("repairParticles", repairParticles);
    f("onRepairParticles", onRepairParticles);
    f("sparkParticles", sparkParticles);
    f("delayBetweenSparkPlay", delayBetweenSparkPlay);
    f("onRepairFinishAudioClip", onRepairFinishAudioClip);
    f("OnRepairFinished", OnRepairFinished);
    f.Getter("IsRepaired", this, &ActionRepairReceiver::IsRepaired);
}

void ActionRepairReceiver::Created()
{
    ActionBase::Created();
    // The stage stays as it is; the call applies it to the visuals, the blocks and the sparks.
    SetStage(stage);
}

bool ActionRepairReceiver::CanInteractWith(ItemBase& other) const
{
    return other.HasActionOfType<ActionRepairProvider>();
}

void ActionRepairReceiver::StartAction(ItemBase& other)
{
    if (IsRepaired())
        return;
    // A second contact during a repair starts it from the beginning, so two routines never count
    // down side by side.
    CancelRepair();
    tool = other;
    SetStage(Stage::Repairing);
    repairCoroutine = StartRoutine(Repair());
}

void ActionRepairReceiver::CancelRepair()
{
    if (stage != Stage::Repairing)
        return;
    StopRoutine(repairCoroutine);
    SetStage(Stage::Broken);
}

engine::Routine ActionRepairReceiver::Repair()
{
    // With a duration of 1 and frames of 0.25 seconds, the loop waits for four frames. A duration
    // of 0 finishes without waiting.
    for (float remaining = repairDuration; remaining > 0;) {
        remaining -= engine::Time::Delta();
        co_await engine::NextFrame();
    }
    if (onRepairParticles)
        onRepairParticles->Play();
    if (tool)
        InteractionsController::NoteWork(*tool, *selfItem);
    SetStage(Stage::Repaired);
    // Raised after SetStage, so listeners already see IsRepaired as true.
    OnRepairFinished();
    SoundSystem::PlayOn(onRepairFinishAudioClip, *this);
}

void ActionRepairReceiver::SetStage(Stage next)
{
    // This has to test the old stage, before the assignment below overwrites it.
    if (stage == Stage::Repairing)
        StopRepairEffects();
    stage = next;

    // Taps and placements stay blocked during Repairing too, not just while Broken.
    for (const engine::Ref<ClickActionBase>& action : blockClickActions)
        if (action)
            action->BlockInteraction = !IsRepaired();
    for (const engine::Ref<PlacementBase>& placement : blockPlacements)
        if (placement)
            placement->BlockInteraction = !IsRepaired();
    if (unRepairedVisual)
        unRepairedVisual->SetActive(!IsRepaired());
    if (repairedVisual)
        repairedVisual->SetActive(IsRepaired());

    if (stage == Stage::Broken)
        ScheduleSparks();
    else
        StopSparks();
    if (stage == Stage::Repairing)
        StartRepairEffects();
}

void ActionRepairReceiver::StartRepairEffects()
{
    if (repairParticles)
        repairParticles->Play();
    repairSound.Start(SoundSystem::AudioClipName::SFX_ToolRepair, *this);
}

void ActionRepairReceiver::StopRepairEffects()
{
    if (EffectsManager* effects = EffectsManager::Instance(); effects && tool)
        effects->StopWhileDraggingParticles(*tool);
    if (repairParticles)
        repairParticles->Stop();
    repairSound.Stop();
}

void ActionRepairReceiver::ScheduleSparks()
{
    if (!sparkParticles)
        return;
    // Only one timer may be pending; otherwise entering Broken twice would leave two chains of
    // sparks running.
    engine::Tween::Cancel(sparkDelayTweenId);
    const float pause = engine::Random::Number(delayBetweenSparkPlay.x, delayBetweenSparkPlay.y);
    // With particles that last 2 seconds and delays from 1 to 3, sparks come every 3 to 5 seconds.
    // The first ones wait as long.
    sparkDelayTweenId = engine::Tween::Call(*this, sparkParticles->Duration() + pause, [this] {
        if (sparkParticles && IsOn())
            sparkParticles->Play();
        // The chain goes on even if this turn was skipped because the component is off, so sparks
        // return when it is on again.
        ScheduleSparks();
    });
}

void ActionRepairReceiver::StopSparks()
{
    engine::Tween::Cancel(sparkDelayTweenId);
    if (sparkParticles)
        sparkParticles->Stop();
}

void ActionRepairReceiver::Restore(const RepairData& record)
{
    // SetStage does not stop the routine. A repair left running would later overwrite the restored
    // stage with Repaired.
    CancelRepair();
    SetStage(record.isRepaired ? Stage::Repaired : Stage::Broken);
}

RepairData ActionRepairReceiver::State() const { return {IsRepaired()}; }

} // namespace VidorudIvode
