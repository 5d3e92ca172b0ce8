/*
 * Draws coloured bands from the highest value down, the line of values over them and a row of
 * times beneath. Once the fields are set, Init has to run before Draw: it sorts the bands, adds up
 * their heights and passes both to the line renderer. Sizes are in design pixels, which Draw
 * scales to the screen.
 */
#include "services/devtools/performance/Graph.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Screen.h"

#include <fmt/format.h>
#include <imgui/imgui.h>

#include <algorithm>
#include <functional>

namespace Kivorra {

void Graph::Fields(engine::FieldVisitor& f)
{
    f("sections", sections);
    f("lineRenderer", lineRenderer);
    f("secondsToSave", secondsToSave);
    f("bottomPadding", bottomPadding);
    f("timeLabels", timeLabels);
    f("useMaxValueForIndicator", useMaxValueForIndicator);
}

void Graph::Init()
{
    // Draw stacks the bands in this order from the top, so the highest value must come first.
    // Bands with equal values keep their order.
    std::ranges::stable_sort(sections, std::greater(), &GraphVerticalSection::value);
    // Starts from zero so that a second Init doesn't add the heights twice.
    bandsHeight = 0;
    for (const GraphVerticalSection& band : sections)
        bandsHeight += static_cast<float>(band.size);
    lineRenderer.Init(secondsToSave, bandsHeight, sections);
}

engine::Color Graph::GetColorForIndicator() const
{
    return useMaxValueForIndicator ? lineRenderer.MaxValueColor() : lineRenderer.MinValueColor();
}

void Graph::Draw(float width) const
{
    // On a screen twice the design height, a band of size 50 is 100 pixels high.
    const float scale = engine::Screen::Size().y / engine::Screen::kDesignHeight;
    ImDrawList& list = *ImGui::GetWindowDrawList();
    const ImVec2 corner = ImGui::GetCursorScreenPos();
    float top = corner.y;
    for (const GraphVerticalSection& band : sections) {
        const float bottom = top + static_cast<float>(band.size) * scale;
        list.AddRectFilled({corner.x, top}, {corner.x + width, bottom}, band.color.Packed());
        list.AddText({corner.x + ImGui::GetStyle().FramePadding.x, top}, engine::kWhite.Packed(),
                     fmt::format_int(band.value).c_str());
        top = bottom;
    }
    // After the loop `top` is the lower edge of the last band, the base line for both the curve
    // and the legend.
    lineRenderer.Draw({corner.x, top}, width, scale);
    DrawTimeLegend({corner.x, top}, width);
    // Drawing into the list doesn't move ImGui's cursor. This reserves the space, so the window
    // grows to fit and the next widget lands below.
    ImGui::Dummy({width, (bandsHeight + bottomPadding) * scale});
}

void Graph::DrawTimeLegend(engine::Vec2 bottomLeft, float width) const
{
    // At least 1, so that a single label doesn't cause a division by zero.
    const int gaps = std::max(timeLabels - 1, 1);
    for (int i = 0; i < timeLabels; ++i) {
        // 60 seconds and 4 labels have 3 gaps and give -60s, -40s, -20s and -0s. The division is
        // between integers and drops fractions.
        const std::string label = fmt::format("-{}s", static_cast<int>(secondsToSave) * (gaps - i) / gaps);
        const float room = width - ImGui::CalcTextSize(label.c_str()).x; // keeps the outer labels inside
        const float x = bottomLeft.x + room * static_cast<float>(i) / static_cast<float>(gaps);
        ImGui::GetWindowDrawList()->AddText({x, bottomLeft.y}, engine::kWhite.Packed(), label.c_str());
    }
}

} // namespace Kivorra
