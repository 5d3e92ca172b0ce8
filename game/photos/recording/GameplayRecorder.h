#pragma once

#include "engine/render/Camera.h"

#include <span>

namespace engine {
class SoundSource;
}

namespace VidorudIvode::VideoRecording {

class VideoRecordedPopup;

/// Films what the main camera sees and passes frames and audio to the platform's video writer.
/// Dormant: only the VideoRecordingManager starts it, and that is switched off.
class GameplayRecorder final : public engine::Component {
public:
    static constexpr int64_t START_TIME_OFFSET = 6'000'000; // the first time stamp, in microseconds

    static bool IsRecording();
    static bool IsRecordingPaused();
    static bool IsMicrophoneRecording();
    static bool RecordAudio();
    static bool IsTextureValid();
    /// Microseconds of recording, pauses left out, plus START_TIME_OFFSET.
    static int64_t TimeStamp();

    // Ignored during a recording.
    void RecordVideoWithAudio(); // the microphone, mixed with the game's sound
    void RecordVideoWithSceneAudio();
    void RecordVideoWithNoAudio();

    void PauseRecording(bool pause);
    void StopRecording();

    /// A block of microphone samples. It is recorded and then silenced.
    void OnAudioFilterRead(std::span<float> samples);
    void WriteAudio(std::span<const float> samples);

    const std::string& CachePath() const { return cachePath; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Update() override;

private:
    void BuildRenderTarget();
    engine::Routine StartWithMicrophone();
    void StartRecording(bool withAudio);
    void WriteFrame();

    engine::Ref<engine::Camera> renderCamera;
    engine::Ref<engine::SoundSource> audioSource; // plays the microphone's clip
    engine::Ref<VideoRecordedPopup> videoRecordedPopup;

    std::string cachePath;
    int64_t lastVideoTime = 0;
    int64_t lastAudioTime = 0;
    double pauseStartTime = 0;
};

/// The filter on the game's audio output: records it, or hands it to the microphone's filter for mixing.
class SceneAudioRecorder final : public engine::Component {
public:
    void OnAudioFilterRead(std::span<float> samples);

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<GameplayRecorder> gameplayRecorder;
};

/// Recording through the operating system's own screen recorder, which no platform of the game offers.
class ReplayRecorder final : public engine::Component {
public:
    void RecordVideo(bool /*useMicrophone*/) {}
    void StopRecording() {}
};

} // namespace VidorudIvode::VideoRecording
