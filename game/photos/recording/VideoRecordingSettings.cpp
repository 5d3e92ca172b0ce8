/*
 * Connects the recording options on screen with the saved data. Started reads the stored numbers,
 * puts them into the sliders and labels, and only then attaches the handlers. From then on each
 * change updates its label and is saved at once, with no confirming step. The static getters read
 * the saved data directly, so other code can use them without this component. Anti-aliasing and
 * resolution are stored as real values and converted from and to slider positions; the other
 * sliders store the position itself.
 */
#include "game/photos/recording/VideoRecordingSettings.h"

#include "engine/reflection/Fields.h"
#include "game/photos/CapturePhotoSettingsSO.h"
#include "services/base/SavedData.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>

using Kivorra::SavedData;

namespace VidorudIvode::VideoRecording {

using namespace Enums;

namespace {

// Changing a key makes the values that players have already saved under it unreachable.
constexpr const char* kAntiAliasingKey = "recording_anti_aliasing";
constexpr const char* kResolutionKey = "recording_max_resolution";
constexpr const char* kFilterModeKey = "recording_filter_mode";
constexpr const char* kFormatKey = "recording_format";
constexpr const char* kRecorderTypeKey = "recorder_type";
constexpr const char* kFpsKey = "fps_enabled";

/// The values of a slider, by its position.
using Steps = std::array<int, 4>;
// The order matters: a slider's position is an index into these arrays. The size is fixed by
// Steps, so a fifth step needs a change there and in the slider's range.
constexpr Steps kAntiAliasingSteps{1, 2, 4, 8};
constexpr Steps kResolutionSteps{720, 1080, 1440, 2160};

// The inverse of ValueAt: 1440 is found at index 2, so the slider goes to 2. A value that is not
// among the steps gives the fallback, which is a position, not a value.
float PositionOf(int value, const Steps& steps, int fallback)
{
    const auto found = std::ranges::find(steps, value);
    return static_cast<float>(found == steps.end() ? fallback : found - steps.begin());
}

// The range is tested before the cast, as a negative float must not be converted to an unsigned
// index. Fractions are cut off: 2.9 picks index 2, which is 1440 for the resolution, while 4 is
// past the end and gives the fallback.
int ValueAt(float position, const Steps& steps, int fallback)
{
    return position >= 0 && position < static_cast<float>(steps.size()) ? steps[static_cast<size_t>(position)]
                                                                        : fallback;
}

template <class E>
std::string Label(std::string_view title, int value)
{
    // A number without a name in the enum yields an empty string here, and the label then shows
    // the number itself.
    const std::string_view name = engine::NameOf(static_cast<E>(value));
    return fmt::format("{}: {}", title, name.empty() ? std::to_string(value) : std::string(name));
}

} // namespace

void VideoRecordingSettings::Setting::Fields(engine::FieldVisitor& f)
{
    f("slider", slider);
    f("label", label);
}

void VideoRecordingSettings::Fields(engine::FieldVisitor& f)
{
    f("antiAliasing", antiAliasing);
    f("filterMode", filterMode);
    f("format", format);
    f("recorderType", recorderType);
    f("resolution", resolution);
    f("fpsToggle", fpsToggle);
}

// Until the player has chosen, 1080 applies, which is slider position 1.
int VideoRecordingSettings::MaxResolution() { return SavedData::GetInt(kResolutionKey, 1080); }
// The default of 4 samples is slider position 2, not 4.
int VideoRecordingSettings::AntiAliasing() { return SavedData::GetInt(kAntiAliasingKey, 4); }
bool VideoRecordingSettings::IsFpsEnabled() { return SavedData::GetInt(kFpsKey) == 1; }

void VideoRecordingSettings::Started()
{
    const int samples = AntiAliasing();
    const int filter = SavedData::GetInt(kFilterModeKey, 1);
    const int pixelFormat = SavedData::GetInt(kFormatKey);
    const int type = SavedData::GetInt(kRecorderTypeKey);

    // Everything in this block is set before the handlers are attached, and silently, so that
    // opening the settings does not write the values back.
    fpsToggle->SetSilently(IsFpsEnabled());
    // The saved number doubles as the fallback position, which mirrors OnAntiAliasingChanged,
    // where a position outside the steps is taken as the number of samples.
    antiAliasing.slider->SetSilently(PositionOf(samples, kAntiAliasingSteps, samples));
    antiAliasing.label->SetText(fmt::format("AntiAliasing: {}", samples));
    filterMode.slider->SetSilently(static_cast<float>(filter));
    filterMode.label->SetText(Label<FilterMode>("Filter Mode", filter));
    format.slider->SetSilently(static_cast<float>(pixelFormat));
    format.label->SetText(Label<RenderTargetFormat>("Format", pixelFormat));
    recorderType.slider->SetSilently(static_cast<float>(type));
    ShowRecorderType(type);
    resolution.slider->SetSilently(PositionOf(MaxResolution(), kResolutionSteps, 0));
    resolution.label->SetText(Label<MaxVideoResolution>("Resolution", MaxResolution()));

    fpsToggle->OnChanged.Add(this, [](bool on) { SavedData::SetInt(kFpsKey, on ? 1 : 0); });
    antiAliasing.slider->OnChanged.Add(this, &VideoRecordingSettings::OnAntiAliasingChanged);
    filterMode.slider->OnChanged.Add(this, &VideoRecordingSettings::OnFilterModeChanged);
    format.slider->OnChanged.Add(this, &VideoRecordingSettings::OnFormatChanged);
    recorderType.slider->OnChanged.Add(this, &VideoRecordingSettings::OnRecorderTypeChanged);
    resolution.slider->OnChanged.Add(this, &VideoRecordingSettings::OnResolutionChanged);
}

void VideoRecordingSettings::OnAntiAliasingChanged(float position)
{
    // Position 3 gives 8 samples. The label and the saved data both take this converted number, so
    // they agree after a restart.
    const int samples = ValueAt(position, kAntiAliasingSteps, static_cast<int>(position));
    antiAliasing.label->SetText(fmt::format("AntiAliasing: {}", samples));
    SavedData::SetInt(kAntiAliasingKey, samples);
}

void VideoRecordingSettings::OnFilterModeChanged(float position)
{
    // The slider's position is the enum's number, so no step table is needed; the cast drops any
    // fraction.
    filterMode.label->SetText(Label<FilterMode>("Filter Mode", static_cast<int>(position)));
    SavedData::SetInt(kFilterModeKey, static_cast<int>(position));
}

void VideoRecordingSettings::OnFormatChanged(float position)
{
    format.label->SetText(Label<RenderTargetFormat>("format", static_cast<int>(position)));
    SavedData::SetInt(kFormatKey, static_cast<int>(position));
}

void VideoRecordingSettings::OnResolutionChanged(float position)
{
    // Stores the value, not the position: slider position 3 is saved as 2160, which MaxResolution
    // returns unchanged.
    const int rows = ValueAt(position, kResolutionSteps, 0);
    resolution.label->SetText(Label<MaxVideoResolution>("Resolution", rows));
    SavedData::SetInt(kResolutionKey, rows);
}

void VideoRecordingSettings::OnRecorderTypeChanged(float position)
{
    ShowRecorderType(static_cast<int>(position));
    SavedData::SetInt(kRecorderTypeKey, static_cast<int>(position));
}

// Shared by Started and the change handler, so that the label and the hidden sliders are the same
// after loading as after a change.
void VideoRecordingSettings::ShowRecorderType(int type)
{
    recorderType.label->SetText(Label<RecorderType>("Recorder", type));
    // Hides the slider objects alone; their labels and saved values are not touched, and the
    // getters go on returning them.
    for (const Setting* setting : {&filterMode, &antiAliasing, &resolution})
        setting->slider->GetObject().SetActive(false);
}

} // namespace VidorudIvode::VideoRecording
