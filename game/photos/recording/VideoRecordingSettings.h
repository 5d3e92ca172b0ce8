/*
 * Declares a panel of sliders and a toggle for the recorder, with static getters so that other
 * code can read three of the settings without holding the panel. Each of the five slider settings
 * has its own handler, which receives the slider's position.
 */
#pragma once

#include "engine/reflection/Enum.h"
#include "engine/text/Text.h"
#include "engine/ui/Slider.h"

namespace VidorudIvode::VideoRecording {

namespace Enums {
ENGINE_ENUM(RecorderType, ReplayKit = 0, Gameplay = 1)
ENGINE_ENUM(MaxVideoResolution, HD_720p = 720, FHD_1080p = 1080, QHD_1440p = 1440, UHD_2160p = 2160)
ENGINE_ENUM(FilterMode, Point = 0, Bilinear = 1, Trilinear = 2)
} // namespace Enums

/// A developer's panel for the recorder's saved settings.
class VideoRecordingSettings final : public engine::Component {
public:
    // The enumerators of MaxVideoResolution equal their row counts, so 1080 here corresponds to
    // FHD_1080p.
    static int MaxResolution(); // rows of a video
    static int AntiAliasing();  // samples per pixel
    static bool IsFpsEnabled();

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    struct Setting {
        engine::Ref<engine::Slider> slider;
        engine::Ref<engine::Text> label;
        void Fields(engine::FieldVisitor& f);
    };

    // A position arrives as a float even where the setting has a few fixed choices, such as the
    // three filter modes.
    void OnAntiAliasingChanged(float position);
    void OnFilterModeChanged(float position);
    void OnFormatChanged(float position);
    void OnResolutionChanged(float position);
    void OnRecorderTypeChanged(float position);
    void ShowRecorderType(int type);

    Setting antiAliasing;
    Setting filterMode;
    Setting format;
    Setting recorderType;
    Setting resolution;
    engine::Ref<engine::Toggle> fpsToggle;
};

} // namespace VidorudIvode::VideoRecording
