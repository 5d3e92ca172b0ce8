/*
 * Holds four small reactions to a tap: showing an object, shaking one, writing a log message and
 * sending an analytics event. Each adds its own settings to those of ClickActionBase in Fields and
 * does its work in ExecuteClickAction. They share no state with each other, and cancelling does
 * nothing in any of them, so a timed object still hides when its time is up.
 */
#include "game/items/clicks/feedback/ClickFeedback.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Tween.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/Colors.h"
#include "game/core/log/Log.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

void ClickActionShowObject::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("objectToShow", objectToShow);
    f("hasDuration", hasDuration);
    f("showDuration", showDuration);
}

void ClickActionShowObject::ExecuteClickAction()
{
    if (!objectToShow)
        return engine::LogWarning("[{}] Object to show is not set!", Name());
    // The old timer must go first, or it would hide the object too early. With a duration of 5 and
    // taps at 0 and 3, the object hides at 8.
    engine::Tween::Cancel(hideTweenId);
    objectToShow->SetActive(true);
    // The callback holds its own reference to the object and tests it, since the object may be
    // gone by the time the timer ends.
    if (hasDuration)
        hideTweenId = engine::Tween::Call(*this, showDuration, [shown = objectToShow] {
            if (shown)
                shown->SetActive(false);
        });
}

void ClickActionShake::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("shakeEffect", shakeEffect);
    f("playShakeAudioClip", playShakeAudioClip);
    f("shakeAudioClip", shakeAudioClip);
    f("checkStateChanger", checkStateChanger);
    f("stateChanger", stateChanger);
    f("stateToAllowShake", stateToAllowShake);
}

void ClickActionShake::ExecuteClickAction()
{
    // The state changer is needed only when checkStateChanger is set; then it must be assigned, as
    // it is used without a test.
    if (checkStateChanger && stateChanger->CurrentState() != stateToAllowShake)
        return;
    shakeEffect->PlayShakeEffect();
    if (playShakeAudioClip)
        SoundSystem::PlayAt(shakeAudioClip, *shakeEffect);
}

void ClickActionLogMessage::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("message", message);
}

void ClickActionLogMessage::ExecuteClickAction()
{
    Log::Message(message + " | " + Name(), Colors::lightGreen, &GetObject());
}

void ClickActionSendAnalytics::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("eventName", eventName);
}

void ClickActionSendAnalytics::ExecuteClickAction()
{
    using namespace RuvuDiverAnalytics;
    // A tap does not keep count here: sending the event once is left to the wrapper.
    RuvuDiverWrapper::SendOnceEvent(
        {EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME, SubCategories::INTERACTIONS, eventName});
}

} // namespace VidorudIvode
