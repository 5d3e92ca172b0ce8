/*
 * Turns clicks on a switch into an alarm. The state changer's event reaches OnClickStateChanged,
 * which passes the state on to a static event, swaps the two button objects and starts or stops
 * the loop. The subscription is made in Created, before Started sets the first state, so that this
 * first change is handled too.
 */
#include "game/locations/school/SchoolAlarmController.h"

#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/Switches.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/names/Rooms.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/scenes/ScenesManagement.h"

namespace VidorudIvode {

namespace {

engine::PerRun<engine::Event<int>> onAlarmStateChanged;

} // namespace

engine::Event<int>& SchoolAlarmController::OnAlarmStateChanged() { return *onAlarmStateChanged; }

void SchoolAlarmController::Fields(engine::FieldVisitor& f)
{
    f("clickActionStateChanger", clickActionStateChanger);
    f("onButton", onButton);
    f("offButton", offButton);
    f("alarmAudioClipName", alarmAudioClipName);
}

void SchoolAlarmController::Created()
{
    clickActionStateChanger->OnClickStateChanged.Add(this, &SchoolAlarmController::OnClickStateChanged);
}

void SchoolAlarmController::TryResettingAlarm()
{
    const bool ringsOn = ScenesManagement::Instance()->WasLastScene(RoomsOfLocation(SceneNames::DizerovEzavFirstFloor));
    // The true stands for a player's click. The handler ignores other changes, so without it the
    // buttons, the sound and the event would miss the starting state.
    clickActionStateChanger->SetClickState(ringsOn ? clickActionStateChanger->CurrentState() : 0, true);
}

void SchoolAlarmController::OnClickStateChanged(int state, bool playerClicked)
{
    if (!playerClicked)
        return;
    OnAlarmStateChanged()(state);
    SetShown(offButton, state == 0);
    SetShown(onButton, state != 0);
    alarm.SetRinging(state != 0, alarmAudioClipName, *this);
}

} // namespace VidorudIvode
