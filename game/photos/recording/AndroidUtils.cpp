/*
 * Passes recording, permission, toast and sharing requests on to the Android activity and brings
 * its answers back as callbacks. The static methods reach one shared activity, which is the base
 * class that does nothing until SetActivity replaces it. A permission request leaves its three
 * callbacks in the shared state, and whichever answer comes takes them out and runs one. Recorder
 * messages instead go to the callbacks of the component that receives them.
 */
#include "game/photos/recording/AndroidUtils.h"

#include "engine/core/PerRun.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scenes.h"

#include <algorithm>

namespace VidorudIvode::VideoRecording {

namespace {

constexpr std::string_view START_RECORD = "start_record";
constexpr std::string_view STOP_RECORD = "stop_record";
constexpr int SCREEN_WIDTH = 720;
constexpr int kFrameRate = 30;

struct PermissionRequest {
    AndroidUtils::Callback onAllowCallback;
    AndroidUtils::Callback onDenyCallback;
    AndroidUtils::Callback onDenyAndNeverAskAgainCallback;
};

struct PlatformState {
    std::unique_ptr<AndroidActivity> androidRecorder = std::make_unique<AndroidActivity>();
    PermissionRequest pending;
};
engine::PerRun<PlatformState> platformState;

AndroidActivity& Activity() { return *platformState->androidRecorder; }

void Call(const AndroidUtils::Callback& callback)
{
    // Calling an empty std::function throws, and callers may leave callbacks unset.
    if (callback)
        callback();
}

} // namespace

void AndroidUtils::SetActivity(std::unique_ptr<AndroidActivity> activity)
{
    // The activity must not be null, because Activity() dereferences it unchecked. Set it before
    // the component starts, as Started sends the video settings only once.
    platformState->androidRecorder = std::move(activity);
}

void AndroidUtils::Started()
{
    engine::Scenes::Keep(GetObject());
    const engine::Vec2 screen = engine::Screen::Size();
    const int width = std::min(static_cast<int>(screen.x), SCREEN_WIDTH);
    // Multiplies before dividing to keep the proportions in whole numbers. A 1080 by 2400 screen
    // gives width 720 and height 2400 * 720 / 1080 = 1600; dividing first would give 1440. The bit
    // rate is then 19,353,600.
    const int height = static_cast<int>(screen.y) * width / static_cast<int>(screen.x);
    const int bitRate = static_cast<int>(width * height / 100.0 * 240 * 7);
    Activity().setupVideo(width, height, bitRate, kFrameRate, true, engine::NameOf(VideoEncoder::H264));
}

void AndroidUtils::StartRecording()
{
    const auto start = [] { Activity().startRecording(); };
    const auto explain = [] { ShowToast("Need RECORD_AUDIO permission to record voice"); };
    // Without the permission nothing starts here: start runs later from OnAllow, and both kinds of
    // refusal show the toast.
    if (IsPermitted(AndroidPermission::RECORD_AUDIO))
        start();
    else
        RequestPermission(AndroidPermission::RECORD_AUDIO, start, explain, explain);
}

void AndroidUtils::StopRecording() { Activity().stopRecording(); }

void AndroidUtils::VideoRecorderCallback(std::string_view message) const
{
    if (message == START_RECORD)
        Call(onStartRecord);
    else if (message == STOP_RECORD)
        Call(onStopRecord);
}

std::string AndroidUtils::GetPermissionStrr(AndroidPermission permission)
{
    // The enumerator's name becomes part of the permission, as in android.permission.RECORD_AUDIO,
    // so new enumerators must be spelled as Android spells them.
    return "android.permission." + std::string(engine::NameOf(permission));
}

bool AndroidUtils::IsPermitted(AndroidPermission permission)
{
    return Activity().hasPermission(GetPermissionStrr(permission));
}

void AndroidUtils::RequestPermission(AndroidPermission permission, Callback onAllow, Callback onDeny,
                                     Callback onDenyAndNeverAskAgain)
{
    // Stored before asking, so that an immediate answer finds the callbacks. There is one slot: a
    // new request replaces one that is still unanswered.
    platformState->pending = {std::move(onAllow), std::move(onDeny), std::move(onDenyAndNeverAskAgain)};
    Activity().requestPermission(GetPermissionStrr(permission));
}

// Empties the slot before the callback runs, so the callback may request another permission
// without losing it, and a repeated answer runs nothing.
void AndroidUtils::OnAllow() { Call(std::exchange(platformState->pending, {}).onAllowCallback); }
void AndroidUtils::OnDeny() { Call(std::exchange(platformState->pending, {}).onDenyCallback); }
void AndroidUtils::OnDenyAndNeverAskAgain()
{
    Call(std::exchange(platformState->pending, {}).onDenyAndNeverAskAgainCallback);
}

void AndroidUtils::ShowToast(const std::string& message) { Activity().showToast(message); }

void AndroidUtils::ShareAndroid(const std::string& body, const std::string& subject, const std::string& url,
                                const std::string& filePath, const std::string& mimeType, bool chooser,
                                const std::string& chooserText)
{
    ShareIntent intent{mimeType, subject, body, url, std::nullopt};
    if (url.empty() && !filePath.empty())
        intent.streamUri = "file://" + filePath;
    if (chooser)
        intent.chooserTitle = chooserText;
    Activity().startActivity(intent);
}

} // namespace VidorudIvode::VideoRecording
