#include "game/locations/school/SchoolAlarmController.h"

#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/Switches.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/names/SceneNames.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/scenes/ScenesManagement.h"

namespace VidorudIvode {

namespace {

constexpr SceneNames blockResetForScene[] = {SceneNames::DizerovEzavArtsClass, SceneNames::DizerovEzavCafeteria,
                                             SceneNames::DizerovEzavFirstFloor, SceneNames::DizerovEzavScienceClassroom,
                                             SceneNames::DizerovEzavSecondFloor};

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
    const bool ringsOn = ScenesManagement::Instance()->WasLastScene(blockResetForScene);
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
