/*
 * Drives the alarm from two places, a covered button with its lamp and lights, and a counterpart
 * in the main area. Each controller turns the state of its own switch, 0 for off and 1 for
 * ringing, into blinking and shown or lit objects. The sound changes only when the state arrives
 * as a player's click. TryResettingAlarm uses that: it sets the switch again as a click, keeping
 * its state or forcing 0 according to the area the player came from.
 */
#include "game/locations/market/MarketAlarms.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Object.h"
#include "game/core/Switches.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/names/SceneNames.h"
#include "game/effects/FadeBlinkingEffect.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/lights/LightSource.h"
#include "game/scenes/ScenesManagement.h"

namespace VidorudIvode {

namespace {

// The handlers ignore other states, leaving the alarm and the cover's block as they were.
bool IsOffOrOn(int state) { return state == 0 || state == 1; }

/// Sets the state as a player's tap would, so that the loop starts.
void KeepOrReset(ClickActionStateChanger& alarmSwitch, bool keep)
{
    // With the switch at 1, keep sets 1 again and the sound starts; without keep it sets 0, and
    // the handler stops the ringing.
    alarmSwitch.SetClickState(keep ? alarmSwitch.CurrentState() : 0, true);
}

} // namespace

void AlarmButtonController::Fields(engine::FieldVisitor& f)
{
    f("coverClickActionStateChanger", coverClickActionStateChanger);
    f("alarmButtonClickActionStateChanger", alarmButtonClickActionStateChanger);
    f("alarmButtonClickHandler", alarmButtonClickHandler);
    f("alarmLampSpriteRenderer", alarmLampSpriteRenderer);
    f("alarmLampBlinkingEffect", alarmLampBlinkingEffect);
    f("screenBlinkingEffect", screenBlinkingEffect);
    f("alarmLightSources", alarmLightSources);
    f("alarmAudioClipName", alarmAudioClipName);
}

void AlarmButtonController::Created()
{
    // Hidden before the button's state is applied below, so that SetBlinking has the last word on
    // the lamp.
    alarmLampSpriteRenderer->GetObject().SetActive(false);
    coverClickActionStateChanger->OnClickStateChanged.Add(this, &AlarmButtonController::OnCoverStateChanged);
    // Applied once by hand, as the event reports changes and not the state already held. Passing
    // false leaves the sound alone; for the button, TryResettingAlarm is what brings it in.
    OnCoverStateChanged(coverClickActionStateChanger->CurrentState(), false);
    alarmButtonClickActionStateChanger->OnClickStateChanged.Add(this, &AlarmButtonController::OnButtonStateChanged);
    OnButtonStateChanged(alarmButtonClickActionStateChanger->CurrentState(), false);
}

void AlarmButtonController::TryResettingAlarm()
{
    KeepOrReset(*alarmButtonClickActionStateChanger,
                ScenesManagement::Instance()->PreviousAreaScene() == SceneNames::ZudUveRavazoMain);
}

void AlarmButtonController::OnCoverStateChanged(int state, bool)
{
    if (IsOffOrOn(state))
        alarmButtonClickHandler->BlockClick = state == 0;
}

void AlarmButtonController::OnButtonStateChanged(int state, bool playerClicked)
{
    if (!IsOffOrOn(state))
        return;
    const bool ringing = state == 1;
    alarmLampBlinkingEffect->SetBlinking(ringing);
    screenBlinkingEffect->SetBlinking(ringing);
    // Blinking and lights follow each valid state, but a state applied from Created must not start
    // the sound.
    if (playerClicked)
        alarm.SetRinging(ringing, alarmAudioClipName, *this);
    for (const auto& light : alarmLightSources)
        light->SetEmitsLight(ringing);
}

// AlarmButtonMainAreaController

void AlarmButtonMainAreaController::Fields(engine::FieldVisitor& f)
{
    f("stateChanger", stateChanger);
    f("screenBlinkingEffect", screenBlinkingEffect);
    f("enableObjects", enableObjects);
    f("alarmAudioClipName", alarmAudioClipName);
}

void AlarmButtonMainAreaController::Created()
{
    stateChanger->OnClickStateChanged.Add(this, &AlarmButtonMainAreaController::OnStateChanged);
    OnStateChanged(stateChanger->CurrentState(), false);
}

void AlarmButtonMainAreaController::TryResettingAlarm()
{
    const SceneNames left = ScenesManagement::Instance()->PreviousAreaScene();
    // The other half of the button's rule: the alarm is kept on the way in from the security or
    // freezer area, and reset after any other.
    KeepOrReset(*stateChanger, left == SceneNames::ZudUveRavazoSecurity || left == SceneNames::ZudUveRavazoFreezer);
}

void AlarmButtonMainAreaController::OnStateChanged(int state, bool playerClicked)
{
    if (!IsOffOrOn(state))
        return;
    const bool ringing = state == 1;
    // These objects take the place of the lamp and light sources that the button's controller
    // switches.
    SetShown(enableObjects, ringing);
    screenBlinkingEffect->SetBlinking(ringing);
    if (playerClicked)
        alarm.SetRinging(ringing, alarmAudioClipName, *this);
}

} // namespace VidorudIvode
