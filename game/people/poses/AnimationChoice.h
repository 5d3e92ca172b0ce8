#pragma once

#include "game/people/animation/Forward.h"

namespace InfluencerMode {

/// What a tap on an animation's button does. It outlives the button, which may show another animation by the
/// time that an ending has played or a toddler was put down.
class AnimationChoice {
public:
    /// Plays the animation, or stops it if it is active.
    static void Toggle(VidorudIvode::SavableAvatar& avatar, VidorudIvode::AnimationData& animation);
    /// Back to the idle, or to what the avatar's seat asks for.
    static void ResetAll(VidorudIvode::SavableAvatar& avatar);
};

} // namespace InfluencerMode
