#pragma once

#include "engine/ui/Control.h"

#include <functional>

namespace VidorudIvode::VideoRecording {

/// Says that the video is in the gallery.
class VideoRecordedPopup final : public engine::Component {
public:
    void ShowPopup() { GetObject().SetActive(true); }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    engine::Ref<engine::Object> popup;
    engine::Ref<engine::Button> btnOk;
};

namespace Popups {

class PopupBase : public engine::Component {
public:
    virtual void OpenPopup();
    virtual void Close();

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::Object> fade; // optional: dims what lies behind
};

/// Asks which sound is to be recorded.
class AudioSourceSelectionController final : public PopupBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    engine::Ref<engine::Button> btnMicrophoneAudio;
    engine::Ref<engine::Button> btnSourceAudio;
    engine::Ref<engine::Button> noAudio;
    engine::Ref<engine::Button> btnClose;
};

/// Asks whether to end the recording or to go on. The recording is paused meanwhile.
class RecordingEndPopup final : public PopupBase {
public:
    /// The action runs if the player ends the recording.
    void OpenPopupWith(std::function<void()> action);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void Continue();
    void StopRecording();

    engine::Ref<engine::Button> btnContinue;
    engine::Ref<engine::Button> btnStopRecording;
    std::function<void()> actionOnRecordingEnd;
};

} // namespace Popups
} // namespace VidorudIvode::VideoRecording
