#pragma once

#include "game/people/animation/events/EventActionBase.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// Plays an animation's lists of sounds at the avatar's left hand, until a stop event or the animation's end.
class EventPlaySound final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    /// Stops what that list still plays.
    void PlaySound(AnimationData& data, size_t listIndex);
    void StopSound(const AnimationData& data, size_t listIndex);

private:
    /// Kept here and not in the animation, which all avatars share.
    struct Playing {
        TrackName track;
        size_t listIndex;
        std::string audioSourceID;
    };

    bool IsRepeatedEmote(const AnimationData& data) const;
    void StopAll(AnimationData& data);
    template <class Test>
    void StopWhere(Test isMeant);

    std::vector<Playing> playing;
};

} // namespace VidorudIvode
