/*
 * Supplies the desktop fallbacks: starting a movie only logs a notice, and finishing one returns
 * that notice as its error message, while Get hands callers the shared device set.
 */
#include "game/photos/recording/RecordingDevices.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"

namespace VidorudIvode::VideoRecording {

namespace {

constexpr const char* kNotSupported = "This platform is not supported.";

engine::PerRun<RecordingDevices> devices;

} // namespace

void VideoWriter::Start(const MovieFormat&, int64_t) { engine::LogInfo("{}", kNotSupported); }
std::string VideoWriter::FinishAndSave(const std::string&) { return kNotSupported; }

RecordingDevices& RecordingDevices::Get() { return *devices; }

} // namespace VidorudIvode::VideoRecording
