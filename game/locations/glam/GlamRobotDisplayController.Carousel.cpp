// The shown entries, and their steps from slot to slot.

#include "game/locations/glam/GlamRobotDisplayController.h"

#include "engine/core/Log.h"
#include "engine/time/Tween.h"
#include "game/locations/glam/DiziVediruRobotController.h"
#include "game/locations/glam/GlamRobotHairstyleEntry.h"

#include <algorithm>

using engine::Ease;
using engine::Tween;

namespace VidorudIvode {

namespace {

// Divides animateTime for the steps of a scroll: 0.5 s becomes 0.25 s a step.
constexpr float FAST_SCROLL_ANIMATION_MAGNITUDE = 2;
constexpr float SCALE_ANIMATION_MAGNITUDE = 2;
constexpr engine::Vec3 kGone{0, 0, 1};

} // namespace

GlamRobotHairstyleEntry* GlamRobotDisplayController::CurrentHairstyle() const
{
    // The copy in the middle slot is the one a tap applies; null when no entries were made.
    return currentItems.empty() ? nullptr : currentItems[Middle()].Get();
}

bool GlamRobotDisplayController::HasEntries() const
{
    if (unlockedHairstyles.empty())
        engine::LogWarning("No unlocked hairstyles available.");
    return !unlockedHairstyles.empty() && !displayPositions.empty();
}

/// Also ends a running step or scroll.
void GlamRobotDisplayController::Rebuild()
{
    StopAllRoutines();
    // A stopped Step never reaches its own reset of this flag, and a flag left true would block
    // later steps and taps.
    isAnimating = false;
    isCycleChanged = false;
    currentItems.clear();
    // The loop walks a copy of the child list, because destroying a child changes the list itself.
    for (engine::Object* shown : std::vector(entriesHolder->Children()))
        engine::DestroyNow(*shown);
    if (!HasEntries())
        return;
    for (size_t slot = 0; slot < displayPositions.size(); ++slot)
        currentItems.push_back(MakeEntry(slot));
    // MakeEntry leaves the copies at zero width and height; this gives them their visible scales
    // at once.
    LayOut();
}

GlamRobotDisplayController::Entry GlamRobotDisplayController::MakeEntry(size_t slot)
{
    // The cycle wraps round, so few styles can fill many slots: with 3 styles, 5 slots and
    // currentIndex 2, the slots show 2, 0, 1, 2, 0.
    const Entry& original = unlockedHairstyles[(currentIndex + slot) % unlockedHairstyles.size()];
    GlamRobotHairstyleEntry& entry = engine::Copy(*original, entriesHolder.Get());
    entry.GetTransform().SetLocal(displayPositions[slot], {}, kGone);
    entry.SetColors(CurrentColors());
    return entry;
}

void GlamRobotDisplayController::LayOut()
{
    for (size_t slot = 0; slot < currentItems.size(); ++slot) {
        Tween::CancelAll(currentItems[slot]->GetObject());
        currentItems[slot]->GetTransform().SetLocal(displayPositions[slot], {},
                                                    slot == Middle() ? centerScale : sideScale);
    }
}

void GlamRobotDisplayController::TryStep(Direction direction)
{
    // A request made during a step is dropped, not queued. HasEntries comes last, so its warning
    // appears only when nothing else forbids the step.
    if (!isAnimating && glamRobotController->CurrentGlamRobotState() != GlamRobotState::Working && HasEntries())
        StartRoutine(Step(direction, animateTime));
}

// Runs in two halves. Forward with five slots, slot 0 shrinks away while 1 to 4 slide down one
// place; half way a new copy joins at slot 4, and the new middle one grows.
engine::Routine GlamRobotDisplayController::Step(Direction direction, float seconds)
{
    const bool isForward = direction == Direction::Forward;
    const size_t last = currentItems.size() - 1;
    const size_t outSlot = isForward ? 0 : last, inSlot = last - outSlot;
    const float scaleSeconds = seconds / SCALE_ANIMATION_MAGNITUDE;
    // Held apart from the list, because the entry is still needed for the erase and the
    // destruction after its slot is gone.
    const Entry outgoing = currentItems[outSlot];

    isAnimating = true;
    for (size_t slot = 0; slot <= last; ++slot)
        if (slot != outSlot)
            Tween::MoveLocal(*currentItems[slot], displayPositions[isForward ? slot - 1 : slot + 1], seconds)
                .Ease(Ease::OutBack);
    Tween::Scale(*currentItems[Middle()], sideScale, scaleSeconds).Ease(Ease::OutBack);
    Tween::Scale(*outgoing, kGone, scaleSeconds).Ease(Ease::OutExpo);
    co_await engine::Seconds(scaleSeconds);

    const size_t count = unlockedHairstyles.size();
    // Must precede MakeEntry, which reads currentIndex to pick the template. Adding count - 1
    // steps back without an unsigned value falling below zero: 0 of 5 becomes 4.
    currentIndex = (currentIndex + (isForward ? 1 : count - 1)) % count;
    std::erase(currentItems, outgoing);
    currentItems.insert(isForward ? currentItems.end() : currentItems.begin(), MakeEntry(inSlot));
    engine::Destroy(outgoing->GetObject());
    Tween::Scale(*currentItems[inSlot], sideScale, scaleSeconds).Ease(Ease::OutBack);
    Tween::Scale(*currentItems[Middle()], centerScale, scaleSeconds).Ease(Ease::OutBack);
    co_await engine::Seconds(scaleSeconds);

    // Ends tweens that are still running and sets exact positions and scales, so that small timing
    // differences don't add up over many steps.
    LayOut();
    isAnimating = false;
}

void GlamRobotDisplayController::ScrollToHairstyle(const std::string& name) { StartRoutine(Scroll(name)); }

// The name is taken by value, since the routine outlives the call that started it.
engine::Routine GlamRobotDisplayController::Scroll(std::string name)
{
    co_await engine::Until([this] { return !isAnimating; });
    const auto found = std::ranges::find(unlockedHairstyles, name, &GlamRobotHairstyleEntry::HairstyleName);
    if (found == unlockedHairstyles.end()) {
        engine::LogError("Hairstyle '{}' not found in unlockedHairstyles.", name);
        co_return;
    }
    const size_t count = unlockedHairstyles.size(), index = static_cast<size_t>(found - unlockedHairstyles.begin());
    const size_t middle = (currentIndex + Middle()) % count;
    // With 6 styles, the middle at 0 and the target at 4, forward is 4 and backward is 2, so it
    // takes two steps back. Adding count first keeps the unsigned differences from wrapping.
    const size_t forward = (count + index - middle) % count, backward = (count - index + middle) % count;
    for (size_t steps = std::min(forward, backward); steps > 0; --steps)
        co_await Step(forward <= backward ? Direction::Forward : Direction::Backward,
                      animateTime / FAST_SCROLL_ANIMATION_MAGNITUDE);
}

} // namespace VidorudIvode
