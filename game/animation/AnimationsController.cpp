/*
 * Plays clips on the tracks of a skeleton and remembers one track entry, currentAnimation, for the
 * chained setters to modify. SetAnimation is the one method that assigns this entry, so duration,
 * loop, start time and callbacks must be set after it. Track calls go through GetTracks, which
 * finds the skeleton on demand or supplies a substitute, while clip and skin lookups test for the
 * skeleton themselves.
 */
#include "game/animation/AnimationsController.h"

#include "engine/core/Log.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/animation/SpineExtensions.h"

#include <algorithm>

using engine::TrackEntry;

namespace VidorudIvode {

engine::Skeleton* AnimationsController::GetSkeleton()
{
    if (!skeleton)
        skeleton = Get<engine::Skeleton>();
    return skeleton.Get();
}

// GetSkeleton runs first and fills the skeleton field, so the field can be used right after it.
// Without a skeleton, callers get the member noTracks and need no null check.
engine::Tracks& AnimationsController::GetTracks() { return GetSkeleton() ? skeleton->GetTracks() : noTracks; }

AnimationsController& AnimationsController::SetAnimation(std::string_view name, int trackIndex, bool dontBlend)
{
    const Entry playing = GetTracks().Current(trackIndex);
    // The entry keeps its time and settings, but becomes current again. Setters chained after this
    // call thus reach it even if another track was set in between.
    if (playing && !playing->HasCompleted() && playing->ClipName() == name) {
        currentAnimation = playing;
        return *this;
    }
    // This must come before Play, so that the old clip is gone from the track and there is nothing
    // to blend from.
    if (dontBlend)
        ClearTrack(trackIndex);
    if (GetSkeleton() && skeleton->Data() && skeleton->Data()->FindClip(name))
        currentAnimation = GetTracks().Play(trackIndex, name);
    else
        engine::LogError("SetAnimation   Animation not found: {} on {}", name, Name());
    if (dontBlend && skeleton)
        skeleton->Advance(0); // apply the new pose now
    return *this;
}

void AnimationsController::PlayThenLoop(std::string_view once, std::string_view loop, int trackIndex)
{
    // The lambda keeps its own std::string because the view passed in may no longer be valid when
    // the first clip completes.
    SetAnimation(once, trackIndex)
        .SetOnComplete(this, [this, next = std::string(loop), trackIndex](engine::TrackEntry&) {
            SetAnimation(next, trackIndex).SetLoop(true);
        });
}

AnimationsController& AnimationsController::AddAnimation(int trackIndex, std::string_view name, bool loop)
{
    GetTracks().Queue(trackIndex, name, loop);
    return *this;
}

AnimationsController& AnimationsController::SetLoop(bool loop)
{
    if (currentAnimation)
        currentAnimation->loop = loop;
    return *this;
}

AnimationsController& AnimationsController::SetStartTime(float seconds)
{
    // Keeps the time within the clip: asking for 5 seconds in a 2-second clip gives 2.
    if (currentAnimation)
        currentAnimation->SetTime(std::clamp(seconds, 0.0f, currentAnimation->Duration()));
    return *this;
}

AnimationsController& AnimationsController::SetDuration(float seconds)
{
    // A 2-second clip that should last 4 seconds gets a time scale of 0.5. Zero and negative
    // lengths are ignored, which also avoids dividing by zero.
    if (currentAnimation && seconds > 0)
        currentAnimation->timeScale = currentAnimation->Duration() / seconds;
    return *this;
}

AnimationsController& AnimationsController::RandomizeStartTime(bool randomize)
{
    if (randomize && currentAnimation)
        SpineExtensions::SetRandomStartTime(*currentAnimation);
    return *this;
}

AnimationsController& AnimationsController::SetCompleteCallback(const Callback& callback)
{
    if (currentAnimation) {
        // Handlers are registered under this controller, whoever owns the callback, so this also
        // removes the one that PlayThenLoop added to the same entry.
        currentAnimation->OnCompleted.RemoveAll(this);
        currentAnimation->OnCompleted.Add(this, [callback](TrackEntry& entry) { callback(entry); });
    }
    return *this;
}

AnimationsController& AnimationsController::SetInterruptCallback(const Callback& callback)
{
    if (currentAnimation) {
        currentAnimation->OnInterrupted.RemoveAll(this);
        // The number of completions is stored at registration and compared at the interruption.
        // Registered at 0 and interrupted in the first loop, the callback runs; after one
        // completion, 1 differs from 0 and it doesn't.
        currentAnimation->OnInterrupted.Add(this,
                                            [callback, pass = currentAnimation->Completions()](TrackEntry& entry) {
                                                if (entry.Completions() == pass)
                                                    callback(entry);
                                            });
    }
    return *this;
}

float AnimationsController::GetCurrentAnimationDuration() const
{
    return currentAnimation ? currentAnimation->Duration() : 0;
}

void AnimationsController::SetLoopGlobal(bool loop)
{
    if (engine::Skeleton* own = GetSkeleton())
        own->SetStartClipsLoop(loop);
}

void AnimationsController::SetEmptyAnimation(int trackIndex, float mixDuration)
{
    // A track that is already empty is left alone, so repeated calls don't start the fade again.
    if (const Entry playing = GetTracks().Current(trackIndex); !playing || !playing->IsEmpty())
        GetTracks().FadeOut(trackIndex, mixDuration);
}

void AnimationsController::ClearTrack(int trackIndex) { GetTracks().Clear(trackIndex); }

std::string AnimationsController::GetAnimationName(int trackIndex)
{
    const Entry playing = GetTracks().Current(trackIndex);
    return playing ? playing->ClipName() : std::string();
}

float AnimationsController::GetAnimationDuration(std::string_view name)
{
    // Read from the skeleton's data, so the clip need not be playing. A speed set by SetDuration
    // belongs to the track entry and isn't reflected here.
    const auto clip = GetSkeleton() && skeleton->Data() ? skeleton->Data()->FindClip(name) : nullptr;
    return clip ? clip->seconds : 0;
}

void AnimationsController::SetSkin(std::string_view name)
{
    if (GetSkeleton() && !(skeleton->GetSkin() && skeleton->GetSkin()->Name() == name))
        skeleton->SetSkin(name);
}

void AnimationsController::SetSkin(std::shared_ptr<const engine::Skin> skin, bool skipNameCheck)
{
    const engine::Skin* worn = GetSkeleton() ? skeleton->GetSkin() : nullptr;
    // Skins are compared by name, so a different skin object with the same name is applied only
    // with skipNameCheck. A null skin is passed on whatever is worn.
    if (skeleton && (skipNameCheck || !worn || !skin || worn->Name() != skin->Name()))
        skeleton->SetSkin(std::move(skin));
}

} // namespace VidorudIvode
