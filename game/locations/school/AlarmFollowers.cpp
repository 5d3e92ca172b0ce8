/*
 * Lets a loudspeaker and a sprinkler follow the school's alarm. Both subscribe to the alarm's
 * shared event when they are created and react to its state number, where 1 is ringing and 0 is
 * quiet.
 */
#include "game/locations/school/AlarmFollowers.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"
#include "game/locations/school/SchoolAlarmController.h"

namespace VidorudIvode {

void AnnouncementSpeakerController::Fields(engine::FieldVisitor& f)
{
    f("skeletonAnimation", skeletonAnimation);
    f("onAnimation", onAnimation);
    f("offAnimation", offAnimation);
}

void AnnouncementSpeakerController::Created()
{
    SchoolAlarmController::OnAlarmStateChanged().Add(this, &AnnouncementSpeakerController::OnAlarmStateChanged);
}

void AnnouncementSpeakerController::OnAlarmStateChanged(int state)
{
    // Any other state leaves the current clip running. Both clips loop, so the speaker keeps
    // moving or resting until the next change.
    if (state == 0 || state == 1)
        skeletonAnimation->SetAnimation(state == 1 ? onAnimation : offAnimation, 0).SetLoop(true);
}

// FireSprinklerController

void FireSprinklerController::Fields(engine::FieldVisitor& f) { f("sprinklerParticles", sprinklerParticles); }

void FireSprinklerController::Created()
{
    SchoolAlarmController::OnAlarmStateChanged().Add(this, &FireSprinklerController::OnAlarmStateChanged);
}

void FireSprinklerController::OnAlarmStateChanged(int state)
{
    // States other than 0 and 1 leave the particles as they are.
    if (state == 1)
        sprinklerParticles->Play();
    else if (state == 0)
        sprinklerParticles->Stop();
}

} // namespace VidorudIvode
