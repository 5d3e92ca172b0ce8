/*
 * Declares a component that holds a list of clip entries, each tied to one day cycle and one
 * track, and applies the matching ones when a cycle is shown.
 */
#pragma once

#include "game/lights/DayCycleComponent.h"

#include <string>
#include <vector>

namespace VidorudIvode {
class AnimationsController;
}

namespace LightsSystem {

/// Plays different clips by day and by night.
class DayCycleSpineAnimation final : public DayCycleComponent {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    void Show(DayCycle dayCycle, bool animate) override;

private:
    struct AnimationData {
        DayCycle dayCycle = DayCycle::Day;
        int trackIndex = 0;
        bool isEmptyAnim = false; // fades the track out instead
        bool setLoop = false;
        // Ignored while isEmptyAnim is set; otherwise an empty name is logged as an error.
        std::string anim;
        void Fields(engine::FieldVisitor& f);
    };
    // May be null; Show then does nothing.
    engine::Ref<VidorudIvode::AnimationsController> animControl;
    std::vector<AnimationData> animationsData;
};

} // namespace LightsSystem
