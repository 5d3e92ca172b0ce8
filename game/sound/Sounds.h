#pragma once

#include "engine/scene/Forward.h"
#include "game/core/names/Forward.h"

#include <string>

namespace SoundSystem {

// Short forms of the common SoundManager calls. All are silent for None and without a manager,
// and the one-shots also while the room is being restored.

/// At the position that the component has now.
void PlayAt(AudioClipName name, const engine::Component& source);
/// Follows the component's object, and ends with it.
void PlayOn(AudioClipName name, const engine::Component& source);
/// Not spatial: equally loud wherever the camera is.
void PlayEverywhere(AudioClipName name);

/// At most one looping sound.
class LoopingSound {
public:
    // These do nothing while a loop is held.
    void Start(AudioClipName name, const engine::Component& source); // follows the component's object
    void StartEverywhere(AudioClipName name);
    /// Like Start, rising from silence over the manager's default duration.
    void FadeIn(AudioClipName name, const engine::Component& source, float volume);
    bool IsPlaying() const { return !audioSourceId.empty(); }
    /// Fades out over the manager's default duration.
    void Stop();

private:
    std::string audioSourceId;
};

} // namespace SoundSystem
