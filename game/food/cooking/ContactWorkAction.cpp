/*
 * Runs a timer while a tool touches the food and calls the subclass's FinishWork when enough
 * contact time has gathered.
 */
#include "game/food/cooking/ContactWorkAction.h"

#include "engine/time/Time.h"
#include "game/effects/EffectsManager.h"
#include "game/items/ItemBase.h"
#include "game/placement/InteractionsController.h"

#include <utility>

namespace VidorudIvode {

void ContactWorkAction::StartAction(ItemBase& tool)
{
    // A second start replaces the running routine, so time is not counted twice per frame.
    StopRoutine(workRoutine);
    if (EffectsManager* effects = EffectsManager::Instance())
        effects->SpawnWhileDraggingParticles(*selfItem);
    workRoutine = StartRoutine(Work(tool));
}

void ContactWorkAction::StopAction(ItemBase&)
{
    if (EffectsManager* effects = EffectsManager::Instance(); effects && selfItem)
        effects->StopWhileDraggingParticles(*selfItem);
    StopRoutine(std::exchange(workRoutine, 0));
}

engine::Routine ContactWorkAction::Work(engine::Ref<ItemBase> tool)
{
    // StopAction keeps the total: with workAfter 1.5, contacts of 1.0 and 0.6 seconds finish the
    // work during the second.
    while (currentActiveTime < workAfter) {
        currentActiveTime += engine::Time::Delta();
        co_await engine::NextFrame();
    }
    if (selfItem->IsBeingDestroyed())
        co_return;
    if (tool)
        InteractionsController::NoteWork(*tool, *selfItem);
    FinishWork();
}

} // namespace VidorudIvode
