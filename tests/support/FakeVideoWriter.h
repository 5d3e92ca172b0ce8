#pragma once

#include "game/photos/recording/RecordingDevices.h"

#include <vector>

/// A video writer that keeps what it is given.
struct FakeVideoWriter : VidorudIvode::VideoRecording::VideoWriter {
    /// Replaces the platform's writer for this run of the game.
    static FakeVideoWriter& Install()
    {
        auto& writer = VidorudIvode::VideoRecording::RecordingDevices::Get().videoWriter;
        writer = std::make_unique<FakeVideoWriter>();
        return static_cast<FakeVideoWriter&>(*writer);
    }

    void Start(const VidorudIvode::VideoRecording::MovieFormat& started, int64_t) override { format = started; }
    bool IsRecording() const override { return true; }
    std::string WriteVideo(const engine::Texture&, int64_t time) override
    {
        times.push_back(time);
        return error;
    }
    void WriteAudio(std::span<const float> samples, int64_t) override
    {
        audio.emplace_back(samples.begin(), samples.end());
    }
    std::string FinishAndSave(const std::string& path) override
    {
        savedPath = path;
        return {};
    }

    VidorudIvode::VideoRecording::MovieFormat format;
    std::vector<int64_t> times; // of the frames
    std::vector<std::vector<float>> audio;
    std::string savedPath;
    std::string error; // the answer to every frame
};
