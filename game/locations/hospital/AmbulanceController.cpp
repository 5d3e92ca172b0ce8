/*
 * Drives an ambulance away from its parking place and back, and remembers where it was sent. A
 * button starts a drive if the state allows it, the position recorder moves the vehicle, and its
 * arrival callback sets the resting state. SetState is the one place that derives the button
 * visuals, the tire dust and the frame updates from the state. Update turns the wheels during a
 * drive.
 */
#include "game/locations/hospital/AmbulanceController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/Stats.h"
#include "game/core/Switches.h"
#include "game/core/TransformExtensions.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/motion/PositionRecorder.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/sound/Sounds.h"
#include "services/base/SavedData.h"

#include <cmath>

namespace VidorudIvode {

void CallButton::Fields(engine::FieldVisitor& f)
{
    f("ClickHandler", clickHandler);
    f("CanPressVisual", canPressVisual);
    f("CurrAnimatingVisual", currAnimatingVisual);
}

void AmbulanceController::Fields(engine::FieldVisitor& f)
{
    f("showButton", showButton);
    f("hideButton", hideButton);
    f("ambulancePosRecorder", ambulancePosRecorder);
    f("hideAnimDuration", hideAnimDuration);
    f("showAnimDuration", showAnimDuration);
    f("hideWheelRotateSpeed", hideWheelRotateSpeed);
    f("showWheelRotateSpeed", showWheelRotateSpeed);
    f("wheelsGO", wheelsGO);
    f("doorStateChangers", doorStateChangers);
    f("frontLight", frontLight);
    f("tireDustParticles", tireDustParticles);
    f("ambulanceDriveIn", ambulanceDriveIn);
    f("ambulanceDriveOut", ambulanceDriveOut);
}

void AmbulanceController::Started()
{
    // With nothing saved the default 0 means parked.
    const bool isAway = Kivorra::SavedData::GetInt(AMUBLANCE_STATE_KEY, 0) == 1;
    if (isAway)
        CloseDoors(false);
    // Puts the ambulance in place directly, with no drive, sound or light, before the matching
    // state is set.
    ambulancePosRecorder->MoveTo(isAway, false);
    SetState(isAway ? State::Away : State::Parked);

    hideButton.clickHandler->OnClick.Add(this, [this] {
        // A tap during a drive matches neither resting state and is ignored, so two drives can't
        // overlap.
        if (state == State::Parked)
            Drive(true);
    });
    showButton.clickHandler->OnClick.Add(this, [this] {
        if (state == State::Away)
            Drive(false);
    });
}

void AmbulanceController::SetState(State newState)
{
    state = newState;
    SetShown(hideButton.canPressVisual, state == State::Parked);
    SetShown(hideButton.currAnimatingVisual, state == State::DrivingAway);
    SetShown(showButton.canPressVisual, state == State::Away);
    SetShown(showButton.currAnimatingVisual, state == State::DrivingBack);

    const bool isDriving = state == State::DrivingAway || state == State::DrivingBack;
    // Switches Update off at rest, which is what stops the wheels.
    SetFrames(isDriving);
    for (const auto& dust : tireDustParticles)
        if (dust && isDriving)
            dust->Play();
        else if (dust)
            dust->Stop();
}

void AmbulanceController::Drive(bool away)
{
    namespace Stats = RuvuDiverAnalytics::Stats;
    // Leaving the resting state first makes both buttons refuse further taps until arrival.
    SetState(away ? State::DrivingAway : State::DrivingBack);
    if (away)
        CloseDoors(true);
    SoundSystem::PlayAt(away ? ambulanceDriveOut : ambulanceDriveIn, *this);
    frontLight->SetClickState(1, true);

    // Runs at the end of the recorder's animation; without it the state would stay in the drive
    // and both buttons would remain dead.
    const engine::Delegate<> arrive(this, [this, away] {
        frontLight->SetClickState(0, true);
        SetState(away ? State::Away : State::Parked);
    });
    // InQuad starts slowly and speeds up as the ambulance leaves, and OutQuad slows it down as it
    // returns.
    ambulancePosRecorder->TweenType = away ? engine::Ease::InQuad : engine::Ease::OutQuad;
    if (away)
        ambulancePosRecorder->AnimateToTarget(hideAnimDuration, arrive);
    else
        ambulancePosRecorder->AnimateToInitial(showAnimDuration, arrive);

    RuvuDiverAnalytics::ReportFirstUse(away ? Stats::MADE_AMBULANCE_DRIVE_AWAY : Stats::MADE_AMBULANCE_DRIVE_BACK);
    // Saves the destination when the drive begins, not on arrival. If the scene is left halfway,
    // the next start puts the ambulance where it was heading.
    Kivorra::SavedData::SetInt(AMUBLANCE_STATE_KEY, away ? 1 : 0);
}

void AmbulanceController::CloseDoors(bool playerClicked) const
{
    for (const auto& door : doorStateChangers)
        if (door)
            door->SetClickState(0, playerClicked);
}

void AmbulanceController::Update()
{
    // Since Update runs during drives, any state other than DrivingAway here is DrivingBack.
    const float turn = state == State::DrivingAway ? hideWheelRotateSpeed : showWheelRotateSpeed;
    // The turn is added once a frame and wrapped by fmod: 350 plus 20 gives 370, which becomes 10.
    // A negative speed keeps its sign, so -350 minus 20 becomes -10.
    for (const auto& wheel : wheelsGO)
        if (wheel)
            TransformExtensions::SetLocalEulerAnglesZ(wheel->GetTransform(),
                                                      std::fmod(wheel->GetTransform().LocalAngles().z + turn, 360.0f));
}

} // namespace VidorudIvode
