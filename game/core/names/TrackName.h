#pragma once

#include "engine/reflection/Enum.h"

namespace VidorudIvode {

/// What a person does at the same time as other things. Saved records hold the values.
ENGINE_ENUM(TrackName, None = -1, Idle = 0, Emote = 1, Item = 2, PoseLower = 3, PoseUpper = 4, PoseBody = 5, Social = 6,
            Blink = 7, OverrideHandAnimations = 8, OverrideLowerOffset = 9, RampAnimations = 10, BabyHold = 11,
            HeightTrack = 20, Aura = 21)

class TrackNameIndexExtensions {
public:
    /// The track of the skeleton on which that plays; a higher one covers the lower. -1 for none.
    static int Index(TrackName track);
};

} // namespace VidorudIvode
