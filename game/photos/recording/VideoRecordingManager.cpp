/*
 * Runs the recording controls and stands between the game's other features and GameplayRecorder.
 * StartRecording settles the sound source, a countdown follows, and its end resets the display and
 * calls the chosen recorder method. While recording, Update keeps the running time and a routine
 * blinks the indicator. Other features use the static entry points, which check for an instance
 * first. Whether a recording is on or paused is asked of the recorder, not stored here.
 */
#include "game/photos/recording/VideoRecordingManager.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "game/core/names/SceneNames.h"
#include "game/home/HomeAreaManager.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/photos/recording/GameplayRecorder.h"
#include "game/photos/recording/RecordingDevices.h"
#include "game/photos/recording/RecordingPopups.h"
#include "game/photos/recording/TimeCounter.h"
#include "game/photos/recording/VideoRecordingSettings.h"
#include "game/scenes/SceneNamesExtensions.h"

namespace VidorudIvode::VideoRecording {

namespace {

constexpr float WIDTH_FOR_UI_BUTTON = 200;
constexpr float UI_BUTTON_HOME_AREA_Y_OFFSET = -16;

engine::PerRun<engine::Ref<VideoRecordingManager>> instance;

} // namespace

void VideoRecordingManager::Fields(engine::FieldVisitor& f)
{
    f("isSwitchedOff", isSwitchedOff);
    f("btnRecord", btnRecord);
    f("btnStop", btnStop);
    f("safeAreaRectTransform", safeAreaRectTransform);
    f("gameplayRecorder", gameplayRecorder);
    f("fpsCounter", fpsCounter);
    f("timeCounter", timeCounter);
    f("recordTimeText", recordTimeText);
    f("recordIndicator", recordIndicator);
    f("audioSourcePopup", audioSourcePopup);
    f("recordingEndPopup", recordingEndPopup);
}

void VideoRecordingManager::Created()
{
    if (!isSwitchedOff) {
        *instance = this;
        return;
    }
    GetObject().SetActive(false); // or the controls would be drawn in this frame
    engine::Destroy(GetObject());
}

void VideoRecordingManager::Started()
{
    // The setting is read once here, so a later change of the toggle does not reach this counter
    // by itself.
    fpsCounter->SetActive(VideoRecordingSettings::IsFpsEnabled());
    btnRecord->OnClick.Add(this, &VideoRecordingManager::OnRecordClicked);
    btnStop->OnClick.Add(this, &VideoRecordingManager::StopRecording);
}

// Entry points of other features

VideoRecordingManager* VideoRecordingManager::Instance() { return instance->Get(); }

// Pauses are not counted: however many callers have paused, a single successful resume continues
// the recording.
void VideoRecordingManager::TryPauseRecording()
{
    if (Instance())
        Instance()->PauseRecording(true);
}

void VideoRecordingManager::TryUnPauseRecording()
{
    if (Instance() && !SelectionBarController::IsAvatarSelectionActive() &&
        !HomeCustomization::HomeAreaManager::IsDecorating())
        Instance()->PauseRecording(false);
}

void VideoRecordingManager::EnableRecordingUI(bool show)
{
    if (Instance())
        Instance()->safeAreaRectTransform->GetObject().SetActive(show);
}

void VideoRecordingManager::ShowRecordingEndPopup(std::function<void()> actionOnRecordingEnd)
{
    if (Instance())
        Instance()->recordingEndPopup->OpenPopupWith(std::move(actionOnRecordingEnd));
}

bool VideoRecordingManager::TryShowRecordingEndPopup(std::function<void()> action)
{
    // During a recording the popup takes over the action and runs it only if the player stops;
    // otherwise it runs at once. True therefore tells the caller that the action has been put off.
    if (Instance() && GameplayRecorder::IsRecording()) {
        ShowRecordingEndPopup(std::move(action));
        return true;
    }
    if (action)
        action();
    return false;
}

void VideoRecordingManager::OnSceneLoaded(engine::Scene& scene)
{
    // A scene whose name is not in SceneNames leaves the controls and the recording as they are.
    const auto name = engine::FromName<SceneNames>(scene.Name());
    if (!name)
        return;
    // Must precede the resume below, because PauseRecording ignores calls while this object is
    // inactive.
    GetObject().SetActive(SceneNamesExtensions::IsAreaScene(*name));
    if (!GetObject().IsActiveItself())
        return;
    // Moves the right edge inwards by one button's width, 200, or in the home area by two, 400,
    // and the top down by 16.
    const engine::Vec2 topRight = SceneNamesExtensions::IsHomeAreaScene(*name)
                                      ? engine::Vec2{-2 * WIDTH_FOR_UI_BUTTON, UI_BUTTON_HOME_AREA_Y_OFFSET}
                                      : engine::Vec2{-WIDTH_FOR_UI_BUTTON, 0};
    safeAreaRectTransform->SetOffsets(safeAreaRectTransform->OffsetMin(), topRight);
    TryUnPauseRecording();
}

// Starting, pausing and stopping

void VideoRecordingManager::OnRecordClicked()
{
    engine::LogInfo("Start recording button clicked");
    if (!SelectionBarController::IsAvatarSelectionActive())
        RecordingDevices::Get().microphone->RequestPermission(
            engine::Delegate<>(this, &VideoRecordingManager::StartBlinking));
}

void VideoRecordingManager::StartRecording()
{
    gameplayRecorder->GetObject().SetActive(true);
    // Without permission there is no microphone to offer, so the question is skipped and the
    // game's own sound is recorded.
    if (RecordingDevices::Get().microphone->HasPermission())
        audioSourcePopup->OpenPopup();
    else
        RecordWithSceneAudio();
}

void VideoRecordingManager::RecordWithMicrophone() { CountDownTo(&GameplayRecorder::RecordVideoWithAudio); }
void VideoRecordingManager::RecordWithSceneAudio() { CountDownTo(&GameplayRecorder::RecordVideoWithSceneAudio); }
void VideoRecordingManager::RecordWithNoAudio() { CountDownTo(&GameplayRecorder::RecordVideoWithNoAudio); }

// The recorder method is passed as a pointer, so the three kinds of recording share one countdown
// and one way of resetting the display.
void VideoRecordingManager::CountDownTo(void (GameplayRecorder::*record)())
{
    if (SelectionBarController::IsAvatarSelectionActive())
        return;
    // The countdown lasts about four seconds, during which the manager may be destroyed. The
    // callback therefore holds a Ref and tests it before use.
    timeCounter->StartTimer([self = engine::Ref(this), record] {
        if (!self)
            return;
        // Comes before the recorder's method because it activates the recorder's object and zeroes
        // the clock.
        self->OnRecordingStart();
        ((*self->gameplayRecorder).*record)();
    });
}

void VideoRecordingManager::OnRecordingStart()
{
    gameplayRecorder->GetObject().SetActive(true);
    btnRecord->GetObject().SetActive(false);
    btnStop->GetObject().SetActive(true);
    StartBlinking();
    recordTime = 0;
    recordTimeInt = 0;
    // Written by hand, since Update changes the text only when the second changes, which first
    // happens at 1.
    recordTimeText->SetText("00:00");
}

// Has no effect unless this object is active and a recording is running, so callers need not
// check.
void VideoRecordingManager::PauseRecording(bool pause)
{
    if (!GetObject().IsActive() || !GameplayRecorder::IsRecording())
        return;
    if (!pause) {
        engine::Tween::Call(*this, 0, [this] {
            StartBlinking();
            gameplayRecorder->PauseRecording(false);
        });
        return;
    }
    recordTimeText->SetText("PAUSED");
    // Stopped before the indicator is scaled to nothing, or the next blink could show it again.
    // The text stays, because Update returns early during a pause.
    StopRoutine(blink);
    recordIndicator->GetTransform().SetLocalScale({});
    gameplayRecorder->PauseRecording(true);
}

/// Also restores the buttons after the recorder has stopped by itself, on an error.
void VideoRecordingManager::StopRecording()
{
    StopRoutine(blink);
    gameplayRecorder->StopRecording();
    btnRecord->GetObject().SetActive(true);
    btnStop->GetObject().SetActive(false);
}

// The running time

void VideoRecordingManager::Update()
{
    if (!GameplayRecorder::IsRecording() || GameplayRecorder::IsRecordingPaused())
        return;
    recordTime += engine::Time::Delta();
    // Formats only when a new second begins, not in every frame. At 65.4 seconds the text is
    // "01:05".
    if (const int seconds = static_cast<int>(recordTime); std::exchange(recordTimeInt, seconds) != seconds)
        recordTimeText->SetText(fmt::format("{:02}:{:02}", seconds / 60, seconds % 60));
}

// Ends the previous routine first, so that repeated calls never leave two routines scaling the
// indicator.
void VideoRecordingManager::StartBlinking()
{
    StopRoutine(blink);
    blink = StartRoutine(BlinkIndicator());
}

engine::Routine VideoRecordingManager::BlinkIndicator()
{
    // OnRecordingStart starts this routine before the recorder is called. The wait comes first
    // because the loop ends as soon as it finds no recording.
    co_await engine::Seconds(0.5f);
    while (GameplayRecorder::IsRecording()) {
        // Follows the clock instead of toggling: hidden in even seconds, shown in odd ones.
        // Looking twice a second keeps it within half a second of the text.
        const float scale = recordTimeInt % 2 == 1 ? 1 : 0;
        recordIndicator->GetTransform().SetLocalScale({scale, scale, scale});
        co_await engine::Seconds(0.5f);
    }
}

} // namespace VidorudIvode::VideoRecording
