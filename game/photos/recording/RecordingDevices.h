#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>

namespace engine {
class SoundClip;
class Texture;
} // namespace engine

namespace VidorudIvode::VideoRecording {

struct MovieFormat {
    std::string path;
    std::string codec;
    int width = 0;
    int height = 0;
    int audioChannels = 0; // 0: no audio track
    int sampleRate = 0;
};

/// The platform's movie writer. This base is the desktop's, which records nothing.
/// Times are in microseconds. Calls that can fail return the error message, or an empty string.
class VideoWriter {
public:
    virtual ~VideoWriter() = default;

    virtual void Start(const MovieFormat& format, int64_t time);
    virtual bool IsRecording() const { return false; }
    virtual std::string WriteVideo(const engine::Texture& /*frame*/, int64_t /*time*/) { return {}; }
    virtual void WriteAudio(std::span<const float> /*samples*/, int64_t /*time*/) {}
    /// Finishes the movie and saves it to the device's gallery.
    virtual std::string FinishAndSave(const std::string& path);
};

/// The platform's default microphone. This base is the desktop's, which never has permission.
class Microphone {
public:
    virtual ~Microphone() = default;

    virtual bool HasPermission() const { return false; }
    virtual void RequestPermission(std::function<void()> onAnswer) { onAnswer(); }
    /// Records into a looping clip, which the microphone owns.
    virtual engine::SoundClip* Start(int /*seconds*/, int /*sampleRate*/) { return nullptr; }
    /// In samples; negative until the first has arrived.
    virtual int Position() const { return 0; }
    virtual void End() {}
};

/// What the recorder talks to. A platform that has these devices replaces them at start-up, and passes its
/// audio blocks to the OnAudioFilterRead methods on the main thread (see Kivorra::MainThreadExecutor).
struct RecordingDevices {
    static RecordingDevices& Get();

    std::unique_ptr<VideoWriter> videoWriter = std::make_unique<VideoWriter>();
    std::unique_ptr<Microphone> microphone = std::make_unique<Microphone>();
};

} // namespace VidorudIvode::VideoRecording
