/*
 * Stocks groups of spots with copies of randomly picked dishes at the start and refills them
 * later. Taking a dish starts one routine, which winds the timer back, lets it run with a ticking
 * sound, then fills the empty spots with a pause after each new dish. Removals during that time
 * start nothing more, because the routine looks for empty spots afresh and goes round again while
 * some remain.
 */
#include "game/food/machines/BuffetSpawnController.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Routines.h"
#include "engine/time/Time.h"
#include "engine/ui/UiImage.h"
#include "game/core/TransformExtensions.h"
#include "game/core/names/AudioClipName.h"
#include "game/food/ActionCook.h"
#include "game/items/ItemDraggable.h"
#include "game/items/spawning/ItemChange.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <cmath>

using engine::Ref;

namespace VidorudIvode {

namespace {

constexpr auto TIMER_AUDIO_CLIP = SoundSystem::AudioClipName::SFX_CafeteriaTimerWorking;

} // namespace

void BuffetSpawnController::SpawnItemsInfo::Fields(engine::FieldVisitor& f)
{
    f("ItemDraggables", ItemDraggables);
    f("SpawnContainers", SpawnContainers);
    f("SetToCooked", SetToCooked);
}

void BuffetSpawnController::Fields(engine::FieldVisitor& f)
{
    f("spawnInfo", spawnInfo);
    f("timerResetTime", timerResetTime);
    f("delayStartSpawning", delayStartSpawning);
    f("delayBetweenSpawns", delayBetweenSpawns);
    f("timerArrow", timerArrow);
    f("initialArrowRot", initialArrowRot);
    f("targetArrowRot", targetArrowRot);
    f("backCircle", backCircle);
}

void BuffetSpawnController::Started()
{
    for (const SpawnItemsInfo& group : spawnInfo)
        for (const Ref<ItemsContainer>& spot : group.SpawnContainers) {
            spot->OnItemRemoved.Add(this, &BuffetSpawnController::OnDishTaken);
            FillSpot(group, *spot);
        }
}

ItemDraggable* BuffetSpawnController::FillSpot(const SpawnItemsInfo& group, ItemsContainer& spot)
{
    if (spot.HasItemsInside() || group.ItemDraggables.empty())
        return nullptr;
    ItemDraggable& dish = engine::Copy(*engine::Random::Pick(group.ItemDraggables));
    // Dishes without an ActionCook are left as they were copied.
    if (auto* food = dish.GetActionOfType<ActionCook>(); food && group.SetToCooked)
        food->SetCookState(ActionCook::CookState::Baked);
    TransformExtensions::SetPosition(dish.GetTransform(), spot.GetItemsParent()->GetTransform().Position());
    spot.AddItem(dish);
    return &dish;
}

// A spot may be listed in several groups, and the first one that yields a dish wins. A group
// without dishes is passed over: if it and a later, stocked group both list the spot, the later
// one fills it.
ItemDraggable* BuffetSpawnController::FillFromFirstGroup(ItemsContainer& spot) const
{
    for (const SpawnItemsInfo& group : spawnInfo)
        if (std::ranges::find(group.SpawnContainers, &spot, &Ref<ItemsContainer>::Get) != group.SpawnContainers.end())
            if (ItemDraggable* dish = FillSpot(group, spot))
                return dish;
    return nullptr;
}

// A spot listed in two groups appears twice. At its second turn in Refill(), FillSpot() returns
// null if the first dish is still there, so no second pause follows.
std::vector<Ref<ItemsContainer>> BuffetSpawnController::EmptySpots() const
{
    std::vector<Ref<ItemsContainer>> empty;
    for (const SpawnItemsInfo& group : spawnInfo)
        for (const Ref<ItemsContainer>& spot : group.SpawnContainers)
            if (!spot->HasItemsInside())
                empty.push_back(spot);
    return empty;
}

void BuffetSpawnController::OnDishTaken(ItemBase&)
{
    if (!engine::Routines::IsRunning(refillRoutine))
        refillRoutine = StartRoutine(Refill());
}

engine::Routine BuffetSpawnController::Refill()
{
    do {
        co_await MoveTimer(timerResetTime, targetArrowRot.z, initialArrowRot.z, true);
        ticking.Start(TIMER_AUDIO_CLIP, *backCircle);
        co_await MoveTimer(delayStartSpawning, initialArrowRot.z, targetArrowRot.z, false);
        ticking.Stop();

        // The list is a snapshot. A spot that is emptied during the pauses is picked up by the
        // loop condition and waits for another full turn of the timer.
        for (const Ref<ItemsContainer>& spot : EmptySpots())
            if (ItemDraggable* dish = FillFromFirstGroup(*spot)) {
                AnnounceItemChange(*dish, *spot);
                co_await engine::Seconds(delayBetweenSpawns);
            }
    } while (!EmptySpots().empty());
}

// Moves arrow and circle together. For 0 to 90 degrees in 2 seconds, t is 0.25 after half a
// second: the arrow stands at 22.5 and the circle at 0.25, or at 0.75 with reversedFill.
engine::Routine BuffetSpawnController::MoveTimer(float duration, float fromAngle, float toAngle, bool reversedFill)
{
    float elapsed = 0;
    do {
        // A duration of zero counts as finished, which avoids dividing by zero; the routine still
        // waits one frame.
        const float t = duration > 0 ? elapsed / duration : 1;
        TransformExtensions::SetLocalEulerAnglesZ(timerArrow->GetTransform(), std::lerp(fromAngle, toAngle, t));
        backCircle->SetAmount(reversedFill ? 1 - t : t);
        co_await engine::NextFrame();
        elapsed += engine::Time::Delta();
    } while (elapsed < duration);
    // The last t drawn in the loop can fall short of 1, so the arrow is put exactly on its end
    // angle.
    TransformExtensions::SetLocalEulerAnglesZ(timerArrow->GetTransform(), toAngle);
}

} // namespace VidorudIvode
