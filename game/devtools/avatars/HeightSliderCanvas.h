#pragma once

#include "engine/skeleton/Skeleton.h"
#include "services/devtools/console/DevOverlay.h"

namespace VidorudIvode {

/// A slider for the height of the avatar that the pose panel is bound to: 0 is the tallest. Toddlers and babies have no
/// height to change.
class HeightSliderCanvas final : public Kivorra::DevOverlay {
public:
    void OnSliderValueChanged(float value);
    void Update() override;

private:
    void Draw() override;

    float slider = 0;
    engine::Ref<engine::Skeleton> skeletonAnimation; // of the avatar that was changed last
    engine::Tracks::Entry heightTrackEntry;
};

} // namespace VidorudIvode
