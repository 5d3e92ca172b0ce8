/*
 * Measures the frame rate and recent frame times, and draws them behind the ImGui windows. The
 * first component to start passes its settings to a copy on a new object and then removes itself,
 * as do later ones; `created` marks the copy. The copy's Update fills a ring of frame times and
 * switches the bars on and off, and its Draw reads the results.
 */
#include "services/devtools/performance/PerformanceMonitor.h"

#include "engine/core/PerRun.h"
#include "engine/input/Touches.h"
#include "engine/reflection/Fields.h"
#include "engine/reflection/Records.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Time.h"
#include "services/base/TimeUtils.h"
#include "services/devtools/console/Widgets.h"

#include <fmt/format.h>
#include <imgui/imgui.h>

#include <algorithm>

using engine::Screen;

namespace Kivorra {

namespace {

// In shares of the screen
constexpr engine::Vec2 kToggleCorner{0.12f, 0.935f};
constexpr float kMargin = 0.025f;
constexpr float kFontSize = 2.0f / 30;
// In shares of the bars' total width
constexpr float kBarHeight = 0.3f;
constexpr float kBarsLift = 0.1f;

constexpr engine::Color kTextColor{0, 0, 0.5f, 1};

engine::PerRun<engine::Ref<PerformanceMonitor>> instance;

} // namespace

void PerformanceMonitor::Fields(engine::FieldVisitor& f)
{
    f("maxDeltaTime", maxDeltaTime);
    f("fpsUpdateRate", fpsUpdateRate);
    f("maxMsCount", maxMsCount);
    f("backgroundColor", backgroundColor);
}

void PerformanceMonitor::Started()
{
    // The copy gets here as well and must stop, or it would find the instance taken and destroy
    // itself.
    if (created)
        return;
    if (!*instance) {
        engine::Object& canvas = engine::NewObject("PerformanceMonitorCanvas");
        engine::Scenes::Keep(canvas);
        auto& monitor = canvas.Add<PerformanceMonitor>();
        engine::CopyValue(engine::ValueOf(monitor), engine::ValueOf(*this));
        // At least one slot, because Update writes to the ring and takes a remainder by its size.
        monitor.frameTimes.resize(static_cast<size_t>(std::max(maxMsCount, 1)));
        monitor.created = true;
        *instance = monitor;
    }
    // Reached whether or not a copy was made: the component that started is no longer needed.
    SetEnabled(false);
    engine::Destroy(*this);
}

void PerformanceMonitor::Update()
{
    ++frames;
    time += Utils::TimeUtils::CappedUnscaledDeltaTime();
    if (time > 1 / fpsUpdateRate) {
        fps = static_cast<float>(frames) / time;
        frames = 0;
        // Carries the excess into the next period. At a rate of 4 a period is 0.25 s: 16 frames in
        // 0.26 s show as 61.5 fps and leave 0.01 s.
        time -= 1 / fpsUpdateRate;
    }
    frameTimes[msCount] = engine::Time::RealDelta();
    // msCount is the next slot to write, which holds the oldest time once the ring is full.
    msCount = (msCount + 1) % frameTimes.size();

    const engine::Touch* press = engine::Touches::PrimaryPress();
    // On a screen of 1000 by 2000, a press with x up to 120 and y from 1870 on toggles the bars.
    if (press && press->position.x <= kToggleCorner.x * Screen::Size().x &&
        press->position.y >= kToggleCorner.y * Screen::Size().y)
        areBarsShown = !areBarsShown;
}

void PerformanceMonitor::Draw()
{
    // The component that is about to be replaced has no measurements to show.
    if (!created)
        return;
    // The size follows the screen height: 72 pixels at 1080.
    ImGui::GetBackgroundDrawList()->AddText(nullptr, Screen::Size().y * kFontSize, {0, 0}, kTextColor.Packed(),
                                            fmt::format("{:.1f} fps", fps).c_str());
    if (areBarsShown)
        DrawBars();
}

void PerformanceMonitor::DrawBars() const
{
    ImDrawList& list = *ImGui::GetBackgroundDrawList();
    // Each frame time gets a bar one pixel wide. 200 of them make a field 200 wide and 60 high,
    // whose lower edge is 20 pixels above the margin.
    const auto width = static_cast<float>(frameTimes.size());
    const float height = width * kBarHeight;
    const float bottom = (1 - kMargin) * Screen::Size().y - width * kBarsLift;
    float x = kMargin * Screen::Size().x;
    list.AddRectFilled({x, bottom - height}, {x + width, bottom}, backgroundColor.Packed());
    for (size_t i = 0; i < frameTimes.size(); ++i, ++x) {
        // Starts at the oldest slot, so the newest time is at the right: with 4 slots and msCount
        // 1 the order is 1, 2, 3, 0. Times of maxDeltaTime or more fill the full height, and slots
        // not yet written are zero and show no bar.
        const float share = std::min(frameTimes[(msCount + i) % frameTimes.size()] / maxDeltaTime, 1.0f);
        list.AddRectFilled({x, bottom - share * height}, {x + 1, bottom}, Widgets::kGreen.Packed());
    }
}

} // namespace Kivorra
