/*
 * Records the game's picture and sound into a video file. Update draws renderCamera into an
 * off-screen target and gives the frame to the video writer, while the audio filters deliver sound
 * beside it. In microphone mode SceneAudioRecorder leaves the game's sound in the
 * VideoRecordingManager and GameplayRecorder mixes it into the microphone's; otherwise
 * SceneAudioRecorder writes the game's sound directly. Both classes read the same recorderState,
 * so its flags decide which path a block of samples takes. Frames and sound share one clock,
 * TimeStamp, which leaves out pauses.
 */
#include "game/photos/recording/GameplayRecorder.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Screen.h"
#include "engine/render/gpu/AntiAliasedTarget.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Time.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/photos/recording/RecordingDevices.h"
#include "game/photos/recording/RecordingPopups.h"
#include "game/photos/recording/VideoRecordingManager.h"
#include "game/photos/recording/VideoRecordingSettings.h"
#include "services/base/SavedData.h"

#include <algorithm>
#include <filesystem>

using engine::Time;
using Kivorra::SavedData;

namespace VidorudIvode::VideoRecording {

namespace {

constexpr const char* VIDEO_NAME = "/VidorudIvode";
constexpr const char* VIDEO_EXTENSION = ".mov";
constexpr const char* LAST_VIDEO_ID = "last_video_id";
constexpr float GAME_AUDIO_VOLUME = 0.5f;
constexpr int kSampleRate = 48'000;

struct RecorderState {
    double startTime = 0;
    std::unique_ptr<engine::AntiAliasedTarget> target;
    bool isRecording = false;
    bool isPaused = false;
    bool isMicrophoneRecording = false;
    bool recordAudio = false;
};
engine::PerRun<RecorderState> recorderState;

// Needs a target, so code that may run without one asks IsTextureValid first.
const engine::Texture& VideoFrame() { return recorderState->target->GetTexture(); }
VideoWriter& Writer() { return *RecordingDevices::Get().videoWriter; }
Microphone& Mic() { return *RecordingDevices::Get().microphone; }

void ReportRecording()
{
    using namespace RuvuDiverAnalytics;
    RuvuDiverWrapper::SendIntervalEvent(
        {EventNames::PLAYER_BEHAVIOUR, Categories::SCREEN_RECORDING, SubCategories::RECORDING_TIMES, "screen_recorded"},
        Intervals::INTERVAL_5, Limits::LIMIT_25);
}

} // namespace

void GameplayRecorder::Fields(engine::FieldVisitor& f)
{
    f("renderCamera", renderCamera);
    f("audioSource", audioSource);
    f("videoRecordedPopup", videoRecordedPopup);
}

bool GameplayRecorder::IsRecording() { return recorderState->isRecording; }
bool GameplayRecorder::IsRecordingPaused() { return recorderState->isPaused; }
bool GameplayRecorder::IsMicrophoneRecording() { return recorderState->isMicrophoneRecording; }
bool GameplayRecorder::RecordAudio() { return recorderState->recordAudio; }

bool GameplayRecorder::IsTextureValid()
{
    // The target is tested first because VideoFrame dereferences it. A main camera is required
    // since WriteFrame copies its position.
    return recorderState->target && VideoFrame().Width() > 0 && VideoFrame().Height() > 0 && engine::Camera::Main();
}

int64_t GameplayRecorder::TimeStamp()
{
    // Seconds become microseconds: with startTime 10.0, at 12.5 the result is 2,500,000 plus
    // START_TIME_OFFSET.
    return static_cast<int64_t>((Time::Now() - recorderState->startTime) * 1e6) + START_TIME_OFFSET;
}

/// Not left to Started: the manager switches the recorder on and starts it within one frame.
void GameplayRecorder::Created()
{
    // Each scene load replaces the target, so its size follows the current screen and settings.
    engine::Scenes::OnLoaded().Add(this, [this](engine::Scene&) { BuildRenderTarget(); });
    BuildRenderTarget();
    // The number goes up once for each recorder created, not for each recording. With nothing
    // saved it is -1 + 1 = 0, and it is padded to three digits, as in 007.
    const int videoId = SavedData::GetInt(LAST_VIDEO_ID, -1) + 1;
    SavedData::SetInt(LAST_VIDEO_ID, videoId);
    // With an error code the call returns an empty path on failure instead of throwing.
    std::error_code ignored;
    cachePath = fmt::format("file://{}{}{:03}{}", std::filesystem::temp_directory_path(ignored).string(), VIDEO_NAME,
                            videoId, VIDEO_EXTENSION);
}

void GameplayRecorder::BuildRenderTarget()
{
    const engine::Vec2 screen = engine::Screen::Size();
    // The limit applies to the height, and the cap of 1 prevents enlarging. With a limit of 540, a
    // 1920 by 1080 screen gives scale 0.5 and a target of 960 by 540.
    const float scale = std::min(static_cast<float>(VideoRecordingSettings::MaxResolution()) / screen.y, 1.0f);
    recorderState->target = std::make_unique<engine::AntiAliasedTarget>(
        static_cast<int>(scale * screen.x), static_cast<int>(scale * screen.y), VideoRecordingSettings::AntiAliasing());
    renderCamera->GetObject().SetActive(true);
}

// Starting and stopping

void GameplayRecorder::RecordVideoWithAudio()
{
    if (!IsRecording())
        StartRoutine(StartWithMicrophone());
}

engine::Routine GameplayRecorder::StartWithMicrophone()
{
    // Set before the wait, so both filters already treat the sound as a microphone recording and
    // silence it. WriteAudio drops the samples until isRecording is set.
    recorderState->isMicrophoneRecording = true;
    audioSource->SetClip(Mic().Start(1, kSampleRate));
    audioSource->loop = true;
    co_await engine::Until([] { return Mic().Position() >= 0; });
    // Starts the clock only now, so the wait for the microphone does not count as video time.
    StartRecording(true);
    audioSource->Play();
}

void GameplayRecorder::RecordVideoWithSceneAudio()
{
    if (IsRecording())
        return;
    // Sends the game's sound straight from SceneAudioRecorder to the writer.
    recorderState->isMicrophoneRecording = false;
    StartRecording(true);
}

void GameplayRecorder::RecordVideoWithNoAudio()
{
    if (!IsRecording())
        StartRecording(false);
}

void GameplayRecorder::StartRecording(bool withAudio)
{
    // The writer is opened before isRecording is set, so Update and the filters do not write to it
    // too early. A silent video declares no channels and no sample rate.
    Writer().Start({cachePath, "h264", VideoFrame().Width(), VideoFrame().Height(), withAudio ? 1 : 0,
                    withAudio ? kSampleRate : 0},
                   START_TIME_OFFSET);
    recorderState->recordAudio = withAudio;
    recorderState->startTime = Time::Now();
    // Both go back to 0, or the new recording's first stamps could be dropped as older than the
    // last one's.
    lastVideoTime = lastAudioTime = 0;
    recorderState->isRecording = true;
    recorderState->isPaused = false;
}

void GameplayRecorder::PauseRecording(bool pause)
{
    // Repeating the current state must not move pauseStartTime or shift the clock twice.
    if (std::exchange(recorderState->isPaused, pause) == pause)
        return;
    if (pause)
        pauseStartTime = Time::Now();
    else
        recorderState->startTime += Time::Now() - pauseStartTime;
}

void GameplayRecorder::StopRecording()
{
    // Clears the flag first, so a second stop returns here and the writer is finished once.
    if (!std::exchange(recorderState->isRecording, false))
        return;
    if (audioSource)
        audioSource->Stop();
    if (std::exchange(recorderState->isMicrophoneRecording, false))
        Mic().End();
    // An empty string means success. After a failure neither the popup nor the analytics event
    // follows.
    if (const std::string error = Writer().FinishAndSave(cachePath); !error.empty()) {
        engine::LogError("The video was not saved: {}", error);
        return;
    }
    if (videoRecordedPopup)
        videoRecordedPopup->ShowPopup();
    ReportRecording();
}

// Frames and audio

void GameplayRecorder::Update()
{
    if (!IsRecording())
        return;
    if (!IsTextureValid()) {
        engine::LogError("Texture is not valid, stopping recording");
        // Losing the main camera or the target ends the recording and saves what was written so
        // far.
        StopRecording();
    } else if (!IsRecordingPaused() && Writer().IsRecording()) {
        WriteFrame();
    }
}

void GameplayRecorder::WriteFrame()
{
    renderCamera->GetTransform().SetPosition(engine::Camera::Main()->GetTransform().Position());
    const int64_t time = TimeStamp();
    // Stamps must rise from frame to frame, so a frame at the same time as the last is skipped
    // before it is rendered.
    if (time <= lastVideoTime)
        return;
    lastVideoTime = time;
    recorderState->target->Render(*renderCamera);
    if (const std::string error = Writer().WriteVideo(VideoFrame(), time); !error.empty()) {
        engine::LogError("An error occurred while writing video: {}", error);
        StopRecording();
    }
}

void GameplayRecorder::OnAudioFilterRead(std::span<float> samples)
{
    // Outside microphone mode this filter leaves the samples untouched, and SceneAudioRecorder
    // does the writing.
    if (!IsMicrophoneRecording())
        return;
    if (VideoRecordingManager* manager = VideoRecordingManager::Instance(); manager && manager->SceneAudioData) {
        // Blocks are mixed sample by sample, so their lengths must match; otherwise the microphone
        // is written alone. A microphone sample of 0.2 and a scene sample of 0.4 give 0.2 + 0.4 *
        // 0.5 = 0.4.
        if (const std::vector<float>& scene = *manager->SceneAudioData; scene.size() == samples.size()) {
            for (size_t i = 0; i < samples.size(); ++i)
                samples[i] += scene[i] * GAME_AUDIO_VOLUME;
            // Used up, so that the next microphone block does not mix the same sound again.
            manager->SceneAudioData.reset();
        } else {
            engine::LogWarning("The arrays are of different lengths!");
        }
    }
    WriteAudio(samples);
    // Silenced after writing, so the player does not hear the microphone played back.
    std::ranges::fill(samples, 0.0f);
}

void GameplayRecorder::WriteAudio(std::span<const float> samples)
{
    if (IsRecordingPaused() || !IsTextureValid() || !IsRecording() || !RecordAudio())
        return;
    // Sound has its own last stamp, so frames and sound blocks do not push each other out.
    if (const int64_t time = TimeStamp(); time > lastAudioTime) {
        lastAudioTime = time;
        Writer().WriteAudio(samples, time);
    }
}

void SceneAudioRecorder::Fields(engine::FieldVisitor& f) { f("gameplayRecorder", gameplayRecorder); }

void SceneAudioRecorder::OnAudioFilterRead(std::span<float> samples)
{
    // Here the samples stay as they are and the player goes on hearing the game. WriteAudio itself
    // checks whether a recording is running.
    if (!GameplayRecorder::IsMicrophoneRecording()) {
        gameplayRecorder->WriteAudio(samples);
        return;
    }
    VideoRecordingManager* manager = VideoRecordingManager::Instance();
    // Holds one block only: a new one replaces a block that was not mixed yet.
    if (manager && GameplayRecorder::IsTextureValid() && GameplayRecorder::IsRecording() &&
        !GameplayRecorder::IsRecordingPaused())
        manager->SceneAudioData.emplace(samples.begin(), samples.end());
    std::ranges::fill(samples, 0.0f); // the microphone must not hear the game
}

} // namespace VidorudIvode::VideoRecording
