#pragma once

#include "engine/skeleton/Tracks.h"

namespace VidorudIvode {

// TODO(creation): the height and age slider of the dress-up screen.
class AvatarHeightController {
public:
    // One scale tells height and age.
    static constexpr float MAX_ADULT_ALPHA_VALUE = 1;
    static constexpr float MAX_ADULT_SLIDER_VALUE = 1.1f;
    static constexpr float TODDLER_SLIDER_VALUE = 1.5f;
    static constexpr float BABY_SLIDER_VALUE = 2;
    static constexpr std::string_view HEIGHT_ALPHA_ANIMATION_NAME = "05miscellaneous/height/height";

    /// The one way to give a skeleton a height. Pass the returned entry to the next call. A toddler's or
    /// baby's value changes nothing, and gives null.
    static engine::Tracks::Entry SetHeight(engine::Skeleton* skeleton, float alpha,
                                           engine::Tracks::Entry heightTrackEntry, float updateDelta);
    static float GetClampedAdultHeight(float value);
};

} // namespace VidorudIvode
