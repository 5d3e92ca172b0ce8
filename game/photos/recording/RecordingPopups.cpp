/*
 * Wires the recording popups' buttons and animates their opening. A choice of sound is passed to
 * VideoRecordingManager, after which the popup closes. The end popup asks the manager to pause
 * when it opens; its buttons then either ask it to resume, or stop the recording and run the
 * action left with the popup.
 */
#include "game/photos/recording/RecordingPopups.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/core/Switches.h"
#include "game/photos/recording/VideoRecordingManager.h"

namespace VidorudIvode::VideoRecording {

void VideoRecordedPopup::Fields(engine::FieldVisitor& f)
{
    f("popup", popup);
    f("btnOk", btnOk);
}

void VideoRecordedPopup::Created()
{
    btnOk->OnClick.Add(this, [this] { popup->SetActive(false); });
}

namespace Popups {

void PopupBase::Fields(engine::FieldVisitor& f) { f("fade", fade); }

void PopupBase::OpenPopup()
{
    SetShown(fade, true);
    // Starts from scale zero, so that the tween grows the popup to full size, with a slight
    // overshoot, in 0.3 seconds.
    GetTransform().SetLocalScale({});
    engine::Tween::Scale(*this, {1, 1, 1}, 0.3f).Ease(engine::Ease::OutBack);
    GetObject().SetActive(true);
}

void PopupBase::Close()
{
    SetShown(fade, false);
    GetObject().SetActive(false);
}

void AudioSourceSelectionController::Fields(engine::FieldVisitor& f)
{
    PopupBase::Fields(f);
    f("btnMicrophoneAudio", btnMicrophoneAudio);
    f("btnSourceAudio", btnSourceAudio);
    f("noAudio", noAudio);
    f("btnClose", btnClose);
}

void AudioSourceSelectionController::Created()
{
    // Takes the manager's method as a pointer, so that three buttons share one handler. Without an
    // instance the press just closes the popup.
    const auto wire = [this](engine::Button& button, void (VideoRecordingManager::*record)()) {
        button.OnClick.Add(this, [this, record] {
            if (VideoRecordingManager* manager = VideoRecordingManager::Instance())
                (manager->*record)();
            Close();
        });
    };
    wire(*btnMicrophoneAudio, &VideoRecordingManager::RecordWithMicrophone);
    wire(*btnSourceAudio, &VideoRecordingManager::RecordWithSceneAudio);
    wire(*noAudio, &VideoRecordingManager::RecordWithNoAudio);
    btnClose->OnClick.Add(this, [this] { Close(); });
}

void RecordingEndPopup::Fields(engine::FieldVisitor& f)
{
    PopupBase::Fields(f);
    f("btnContinue", btnContinue);
    f("btnStopRecording", btnStopRecording);
}

void RecordingEndPopup::Created()
{
    btnContinue->OnClick.Add(this, &RecordingEndPopup::Continue);
    btnStopRecording->OnClick.Add(this, &RecordingEndPopup::StopRecording);
}

void RecordingEndPopup::OpenPopupWith(std::function<void()> action)
{
    OpenPopup();
    VideoRecordingManager::TryPauseRecording();
    actionOnRecordingEnd = std::move(action);
}

void RecordingEndPopup::Continue()
{
    Close();
    // The manager may leave the recording paused, for instance while the home is being decorated.
    VideoRecordingManager::TryUnPauseRecording();
}

void RecordingEndPopup::StopRecording()
{
    if (VideoRecordingManager* manager = VideoRecordingManager::Instance())
        manager->StopRecording();
    Close();
    // Moves the action out before running it, so that it runs once and may itself open this popup
    // with a new one. An empty action is skipped, as calling it would throw.
    if (const auto action = std::exchange(actionOnRecordingEnd, {}))
        action();
}

} // namespace Popups
} // namespace VidorudIvode::VideoRecording
