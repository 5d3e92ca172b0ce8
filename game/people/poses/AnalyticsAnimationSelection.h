#pragma once

#include "game/people/animation/Forward.h"

namespace RuvuDiverAnalytics {

/// The analytics of the pose panel.
class AnalyticsAnimationSelection {
public:
    static void TrackPlayedAnimation(const VidorudIvode::AnimationData& animation);
    static void SendOpenPageEvent();
};

} // namespace RuvuDiverAnalytics
