/*
 * Passes a component's calls on to its object, to Lifecycle and to Routines, and casts to bases
 * and interfaces through a cache. SetEnabled and SetFrames store the wish first, then let
 * Lifecycle act on it if the component's state allows. The cache belongs to the type, so a result
 * found by one component serves the others of that type.
 */
#include "engine/scene/Component.h"

#include "engine/scene/Lifecycle.h"
#include "engine/scene/Types.h"
#include "engine/time/Routines.h"

namespace engine {

namespace detail {

int NextCastIndex()
{
    // Each call uses up a number, so a caller must keep the one it got.
    static int next = 0;
    return next++;
}

} // namespace detail

Transform& Component::GetTransform() const { return object->GetTransform(); }
Scene& Component::GetScene() const { return object->GetScene(); }
const std::string& Component::Name() const { return object->Name(); }

void* Component::CastByOffset(int castIndex, void* (*cast)(Component*))
{
    // A base has the same offset in every component of one type, so the result of one dynamic_cast is cached.
    constexpr int16_t unknown = INT16_MIN, no = INT16_MIN + 1;
    auto& offsets = type->castOffsets;
    const auto index = static_cast<size_t>(castIndex);
    if (index >= offsets.size())
        offsets.resize(index + 1, unknown);
    if (offsets[index] == unknown) {
        void* base = cast(this);
        // Offset 0 is a valid result, hence the two special values. A base 16 bytes in is stored
        // as 16.
        offsets[index] = base ? static_cast<int16_t>(static_cast<char*>(base) - reinterpret_cast<char*>(this)) : no;
    }
    return offsets[index] == no ? nullptr : reinterpret_cast<char*>(this) + offsets[index];
}

void Component::SetEnabled(bool newEnabled)
{
    enabled = newEnabled;
    // A template keeps the flag for its copies and runs no hooks.
    if (object->IsTemplate())
        return;
    if (enabled)
        Lifecycle::Wake(*this);
    else
        Lifecycle::PutToRest(*this);
}

bool Component::IsBeingDestroyed() const { return destroying || object->IsBeingDestroyed(); }

void Component::SetFrames(bool wanted)
{
    // Kept while off or not started: Wake and StartPending read it later.
    framesWanted = wanted;
    if (on && started)
        Lifecycle::SetFrames(*this, wanted);
}

RoutineId Component::StartRoutine(Routine routine) { return Routines::Start(std::move(routine), this); }
void Component::StopRoutine(RoutineId id) { Routines::Stop(id); }
void Component::StopAllRoutines() { Routines::StopAll(*this); }

} // namespace engine
