#pragma once

#include "engine/reflection/Enum.h"
#include "game/core/log/LogArea.h"

#include <array>
#include <string_view>
#include <vector>

namespace VidorudIvode {

/// The logical tracks on which an avatar plays animations side by side. Saved records hold the values.
ENGINE_ENUM(TrackName, None = -1, Idle = 0, Emote = 1, Item = 2, PoseLower = 3, PoseUpper = 4, PoseBody = 5, Social = 6,
            Blink = 7, OverrideHandAnimations = 8, OverrideLowerOffset = 9, RampAnimations = 10, BabyHold = 11,
            HeightTrack = 20, Aura = 21)

/// The tabs of the pose and emote panel.
ENGINE_ENUM(AnimationCategory, Emote = 0, Pose = 1, ItemRight = 2, Social = 3, ItemLeft = 4, StylingItem = 5,
            NotSet = 100)

class TrackNameIndexExtensions {
public:
    /// The skeleton track of a logical track; a higher one covers the lower. -1 for none.
    static int Index(TrackName track);
    static TrackName FromIndex(int index);
};

class TrackNameExtensions {
public:
    /// In the order in which a drag pauses them.
    static constexpr std::array POSE_TRACK_NAMES{TrackName::Item, TrackName::PoseBody, TrackName::PoseLower,
                                                 TrackName::PoseUpper};

    static bool IsPoseTrack(TrackName track, bool includeItemCategory);
    /// The tracks that must stop before this one plays. Item lists itself.
    static std::vector<TrackName> GetIncompatibleTracks(TrackName track);
    static AnimationCategory GetAnimationCategory(TrackName track);
    static LogArea GetLogArea(TrackName track, std::string_view clipName = {});
};

} // namespace VidorudIvode
