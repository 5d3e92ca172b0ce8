#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"

#include <functional>
#include <memory>
#include <optional>

namespace VidorudIvode::VideoRecording {

ENGINE_ENUM(AndroidPermission, RECORD_AUDIO = 0)
ENGINE_ENUM(VideoEncoder, DEFAULT = 0, H263 = 1, H264 = 2, HEVC = 3, MPEG_4_SP = 4, VP8 = 5)

/// An ACTION_SEND intent.
struct ShareIntent {
    std::string mimeType;
    std::string subject;
    std::string text;
    std::string streamUri;                   // empty: no attachment
    std::optional<std::string> chooserTitle; // set: started through a chooser
};

/// The app's Android activity. The methods keep their Java names. This base is the desktop's, and does nothing.
class AndroidActivity {
public:
    virtual ~AndroidActivity() = default;

    virtual void setupVideo(int /*width*/, int /*height*/, int /*bitRate*/, int /*frameRate*/, bool /*audio*/,
                            std::string_view /*encoder*/)
    {
    }
    virtual void startRecording() {}
    virtual void stopRecording() {}
    virtual bool hasPermission(const std::string& /*permission*/) { return false; }
    virtual void requestPermission(const std::string& /*permission*/) {}
    /// A short toast, shown on the activity's interface thread.
    virtual void showToast(const std::string& /*message*/) {}
    virtual void startActivity(const ShareIntent& /*intent*/) {}
};

/// The bridge to Android's screen recorder, permission dialog, toasts and share sheet. Dormant: no scene has one.
class AndroidUtils final : public engine::Component {
public:
    using Callback = std::function<void()>;

    /// For the platform's start-up code.
    static void SetActivity(std::unique_ptr<AndroidActivity> activity);

    /// Asks for the microphone permission first, if need be.
    static void StartRecording();
    static void StopRecording();
    static bool IsPermitted(AndroidPermission permission);
    static void RequestPermission(AndroidPermission permission, Callback onAllow, Callback onDeny,
                                  Callback onDenyAndNeverAskAgain);
    static std::string GetPermissionStrr(AndroidPermission permission);
    static void ShowToast(const std::string& message);
    /// Attaches the url, or else the file.
    static void ShareAndroid(const std::string& body, const std::string& subject, const std::string& url,
                             const std::string& filePath, const std::string& mimeType, bool chooser,
                             const std::string& chooserText);

    // Called by the activity, on the main thread.
    void VideoRecorderCallback(std::string_view message) const;
    void OnAllow();
    void OnDeny();
    void OnDenyAndNeverAskAgain();

    Callback onStartRecord;
    Callback onStopRecord;

    void Started() override;
};

} // namespace VidorudIvode::VideoRecording
