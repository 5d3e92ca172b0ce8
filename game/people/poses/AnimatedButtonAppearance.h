#pragma once

#include "engine/scene/Component.h"

namespace VidorudIvode {
class ButtonOnClick;
}

namespace InfluencerMode {

/// A button of the pose panel that pops in and out.
class AnimatedButtonAppearance : public engine::Component {
public:
    /// With a duration of 0 it shows at once, and hiding only stops its tween.
    void ToggleButton(bool enable, float duration, float delay);

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    engine::Ref<VidorudIvode::ButtonOnClick> buttonOnClick;
    bool allowDelay = true;
    int tweenId = -1;
};

} // namespace InfluencerMode
