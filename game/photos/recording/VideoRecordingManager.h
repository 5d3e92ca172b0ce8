#pragma once

#include "engine/scene/Component.h"

#include <functional>
#include <optional>

namespace engine {
class Button;
class Text;
class UiImage;
class UiRect;
} // namespace engine

namespace VidorudIvode::VideoRecording {

class GameplayRecorder;
class TimeCounter;
namespace Popups {
class AudioSourceSelectionController;
class RecordingEndPopup;
} // namespace Popups

/// The record button, countdown, running time and popups of the gameplay recorder.
/// The feature is switched off: the manager destroys itself when it is created and never becomes the instance.
class VideoRecordingManager final : public engine::Component {
public:
    static VideoRecordingManager* Instance();

    // Without an instance these do nothing.
    static void TryPauseRecording();
    static void TryUnPauseRecording(); // not while the avatar bar is open or the home is being decorated
    static void EnableRecordingUI(bool show);
    static void ShowRecordingEndPopup(std::function<void()> actionOnRecordingEnd);
    /// False if nothing is being recorded; the action has then run.
    static bool TryShowRecordingEndPopup(std::function<void()> action);

    /// Asks for the audio source if the microphone may be used.
    void StartRecording();
    // Each begins with the countdown.
    void RecordWithMicrophone();
    void RecordWithSceneAudio();
    void RecordWithNoAudio();
    void StopRecording();
    /// Shows the controls in rooms only, clear of the room's own buttons.
    void OnSceneLoaded(engine::Scene& scene);

    std::optional<std::vector<float>> SceneAudioData; // waits to be mixed into the microphone's block

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;
    void Update() override;

private:
    void OnRecordClicked();
    void CountDownTo(void (GameplayRecorder::*record)());
    void OnRecordingStart();
    void PauseRecording(bool pause);
    void StartBlinking();
    engine::Routine BlinkIndicator();

    bool isSwitchedOff = true; // only tests clear it
    engine::Ref<engine::Button> btnRecord;
    engine::Ref<engine::Button> btnStop;
    engine::Ref<engine::UiRect> safeAreaRectTransform;
    engine::Ref<GameplayRecorder> gameplayRecorder;
    engine::Ref<engine::Object> fpsCounter;
    engine::Ref<TimeCounter> timeCounter;
    engine::Ref<engine::Text> recordTimeText;
    engine::Ref<engine::UiImage> recordIndicator;
    engine::Ref<Popups::AudioSourceSelectionController> audioSourcePopup;
    engine::Ref<Popups::RecordingEndPopup> recordingEndPopup;

    float recordTime = 0;
    int recordTimeInt = 0;
    engine::RoutineId blink = 0;
};

} // namespace VidorudIvode::VideoRecording
