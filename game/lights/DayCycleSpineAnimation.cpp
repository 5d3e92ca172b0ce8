/*
 * Turns a day or night value into track changes on an animation controller. Show walks the
 * configured entries and applies those whose cycle matches, so one call can change several tracks.
 * Validate looks up the controller when none is assigned.
 */
#include "game/lights/DayCycleSpineAnimation.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"

namespace LightsSystem {

void DayCycleSpineAnimation::Fields(engine::FieldVisitor& f)
{
    f("animControl", animControl);
    f("animationsData", animationsData);
}

void DayCycleSpineAnimation::AnimationData::Fields(engine::FieldVisitor& f)
{
    f("dayCycle", dayCycle);
    f("trackIndex", trackIndex);
    f("isEmptyAnim", isEmptyAnim);
    f("setLoop", setLoop);
    f("anim", anim);
}

void DayCycleSpineAnimation::Validate()
{
    if (!animControl)
        animControl = Get<VidorudIvode::AnimationsController>();
}

void DayCycleSpineAnimation::Show(DayCycle dayCycle, bool /*animate*/)
{
    if (!animControl)
        return;
    for (const AnimationData& data : animationsData) {
        if (data.dayCycle != dayCycle)
            continue;
        // The empty flag wins over a clip name, so an entry with both clears its track. A missing
        // name is logged, and the entries after it still run.
        if (data.isEmptyAnim)
            animControl->SetEmptyAnimation(data.trackIndex);
        else if (data.anim.empty())
            engine::LogError("Animation name is null or empty for day cycle {} on {}", engine::NameOf(dayCycle),
                             Name());
        else
            animControl->SetAnimation(data.anim, data.trackIndex).SetLoop(data.setLoop);
    }
}

} // namespace LightsSystem
