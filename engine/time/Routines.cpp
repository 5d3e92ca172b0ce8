#include "engine/time/Routines.h"

#include "engine/core/PerRun.h"
#include "engine/scene/Component.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <memory>
#include <vector>

namespace engine {

using Wait = detail::Wait;

struct Strand {
    RoutineId id = 0;
    LifeId owner; // null id: no owner
    Routine routine;
    std::coroutine_handle<> at;
    Wait::For waitingFor = Wait::For::Frame;
    double until = 0;
    std::function<bool()> condition;
    uint64_t sinceFrame = 0;
    bool running = false;
    bool stopped = false;

    bool IsOver() const { return stopped || (owner.index != 0 && !lives::IsAlive(owner)); }
};

namespace {

struct RoutinesState {
    std::vector<std::unique_ptr<Strand>> strands;
    RoutineId lastId = 0;
};
PerRun<RoutinesState> routinesState;

/// Returns false if the routine has ended.
bool Resume(Strand& strand, std::coroutine_handle<> at)
{
    strand.running = true;
    at.resume();
    strand.running = false;
    return strand.at && !strand.IsOver();
}

bool IsDue(const Strand& strand)
{
    switch (strand.waitingFor) {
    case Wait::For::Frame:
        return strand.sinceFrame < Time::Frame();
    case Wait::For::EndOfFrame:
        return false;
    case Wait::For::GameTime:
        return strand.sinceFrame < Time::Frame() && Time::Now() >= strand.until;
    case Wait::For::RealTime:
        return strand.sinceFrame < Time::Frame() && Time::UnscaledNow() >= strand.until;
    case Wait::For::Condition:
        return strand.condition();
    }
    return false;
}

template <class F>
void ResumeWhere(F&& isDue)
{
    auto& strands = routinesState->strands;
    // A routine that unloads scenes shortens the list; those that it skips thereby go on in the next frame.
    for (size_t i = 0, count = strands.size(); i < std::min(count, strands.size()); ++i) {
        Strand& strand = *strands[i]; // stays where it is while others are added
        if (strand.running || strand.IsOver() || !strand.at || !isDue(strand))
            continue;
        strand.stopped = !Resume(strand, std::exchange(strand.at, nullptr));
    }
}

} // namespace

void Wait::Suspend(Strand& strand, std::coroutine_handle<> at)
{
    strand.at = at;
    strand.waitingFor = what;
    strand.sinceFrame = Time::Frame();
    strand.until = seconds + (what == For::RealTime ? Time::UnscaledNow() : Time::Now());
    strand.condition = std::move(condition);
}

RoutineId Routines::Start(Routine routine, Component* owner)
{
    auto made =
        std::make_unique<Strand>(Strand{++routinesState->lastId, owner ? owner->Life() : LifeId{}, std::move(routine)});
    Strand& strand = *made;
    strand.routine.handle.promise().strand = &strand;
    routinesState->strands.push_back(std::move(made)); // before it runs, so that it can stop itself
    const RoutineId id = strand.id;
    strand.stopped = !Resume(strand, strand.routine.handle);
    return strand.stopped ? 0 : id;
}

void Routines::Stop(RoutineId id)
{
    for (const auto& strand : routinesState->strands)
        if (strand->id == id)
            strand->stopped = true;
}

void Routines::StopAll(const Component& owner)
{
    if (!routinesState.Exists())
        return;
    for (const auto& strand : routinesState->strands)
        if (strand->owner == owner.Life())
            strand->stopped = true;
}

bool Routines::IsRunning(RoutineId id)
{
    return std::ranges::any_of(routinesState->strands, [id](const auto& s) { return s->id == id && !s->IsOver(); });
}

void Routines::Step() { ResumeWhere(IsDue); }

void Routines::EndOfFrame()
{
    ResumeWhere([](const Strand& strand) { return strand.waitingFor == Wait::For::EndOfFrame; });
}

void Routines::FreeEnded()
{
    if (!routinesState.Exists())
        return;
    auto& strands = routinesState->strands;
    // A routine that has just lost its owner to a call of its own is still on the stack.
    const auto over = std::stable_partition(strands.begin(), strands.end(),
                                            [](const auto& strand) { return strand->running || !strand->IsOver(); });
    // Destroy them only once the list is consistent: destructors of their locals may start routines.
    const std::vector<std::unique_ptr<Strand>> ended(std::move_iterator(over), std::move_iterator(strands.end()));
    strands.erase(over, strands.end());
}

RoutineId StartRoutine(Routine routine) { return Routines::Start(std::move(routine), nullptr); }

} // namespace engine
