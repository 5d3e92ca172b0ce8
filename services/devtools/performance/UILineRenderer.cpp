#include "services/devtools/performance/UILineRenderer.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"

#include <imgui/imgui.h>

#include <algorithm>

namespace Kivorra {

void GraphVerticalSection::Fields(engine::FieldVisitor& f)
{
    f("value", value);
    f("size", size);
    f("color", color);
    f("indicatorColor", indicatorColor);
}

void UILineRenderer::Fields(engine::FieldVisitor& f)
{
    f("dataLength", dataLength);
    f("lineWidth", lineWidth);
    f("color", color);
    f("startValue", startValue);
}

void UILineRenderer::Init(float secondsToSave, float graphHeight, const std::vector<GraphVerticalSection>& bands)
{
    height = graphHeight;
    minValue = height;
    data.assign(static_cast<size_t>(std::max(dataLength, 0)), height * startValue);
    minTimeForElement = secondsToSave / static_cast<float>(std::max(dataLength, 1));
    sections.assign(bands.rbegin(), bands.rend());
    totalSectionsSize = 0;
    maxVerticalValue = 1;
    for (const GraphVerticalSection& band : sections) {
        totalSectionsSize += band.size;
        maxVerticalValue = std::max(maxVerticalValue, static_cast<float>(band.value));
    }
}

float UILineRenderer::BandHeight(const GraphVerticalSection& band) const
{
    return height * static_cast<float>(band.size) / static_cast<float>(totalSectionsSize);
}

float UILineRenderer::RecalculateValue(float value) const
{
    if (value <= 0 || value >= maxVerticalValue || sections.size() < 2)
        return std::clamp(value / maxVerticalValue, 0.0f, 1.0f) * height;
    float below = 0;
    float lower = 0;
    for (const GraphVerticalSection& band : sections) {
        const auto upper = static_cast<float>(band.value);
        if (upper >= value)
            return below + (value - lower) / (upper - lower) * BandHeight(band);
        below += BandHeight(band);
        lower = upper;
    }
    return below;
}

engine::Color UILineRenderer::GetColorForGraphValue(float pointHeight) const
{
    constexpr float kRounding = 0.001f; // the bands' heights need not add up exactly
    float top = 0;
    for (const GraphVerticalSection& band : sections) {
        top += BandHeight(band);
        if (top > 0 && top + kRounding >= pointHeight)
            return band.indicatorColor;
    }
    return engine::kWhite;
}

void UILineRenderer::AddValue(float value)
{
    if (data.empty())
        return;
    const double now = engine::Time::UnscaledNow();
    const auto steps = static_cast<int>(std::min<double>((now - lastUpdated) / minTimeForElement, dataLength - 1));
    if (steps < 1)
        return;
    lastUpdated = now;
    std::fill(std::shift_left(data.begin(), data.end(), steps), data.end(), RecalculateValue(value));

    const auto [lowest, highest] = std::ranges::minmax(data);
    minValue = lowest;
    maxValue = highest;
    minValueColor = GetColorForGraphValue(lowest);
    maxValueColor = GetColorForGraphValue(highest);
}

void UILineRenderer::Draw(engine::Vec2 bottomLeft, float width, float scale) const
{
    if (data.size() < 2)
        return;
    ImDrawList& list = *ImGui::GetWindowDrawList();
    const float spaceBetweenPoints = width / static_cast<float>(data.size() - 1);
    for (size_t i = 0; i < data.size(); ++i)
        list.PathLineTo({bottomLeft.x + static_cast<float>(i) * spaceBetweenPoints, bottomLeft.y - data[i] * scale});
    list.PathStroke(color.Packed(), ImDrawFlags_None, lineWidth * scale);
}

} // namespace Kivorra
