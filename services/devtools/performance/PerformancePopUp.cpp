#include "services/devtools/performance/PerformancePopUp.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "services/base/tools/KivoTools.h"

#include <imgui/imgui.h>

#include <algorithm>

namespace Kivorra {

namespace {

/// A right-aligned number within a line. Digits that do not fit are dropped.
struct DigitField {
    size_t start;
    size_t width;
    size_t leastDigits = 1; // further leading zeros become spaces

    void Write(std::string& line, int value) const
    {
        for (size_t i = width; i-- > 0; value /= 10)
            line[start + i] = static_cast<char>('0' + value % 10);
        for (size_t i = 0; i + leastDigits < width && line[start + i] == '0'; ++i)
            line[start + i] = ' ';
    }
};

constexpr DigitField kFps{5, 3, 2};
constexpr DigitField kUsedMemory{8, 5};
constexpr DigitField kTotalMemory{19, 5};
constexpr DigitField kPercent{29, 2};
constexpr DigitField kPercentTenths{32, 1};

} // namespace

void Indicator::Fields(engine::FieldVisitor& f) { f("graph", graph); }

void Indicator::SetValue(std::string_view newText, float value)
{
    text = newText;
    graph.AddValue(value);
}

void Indicator::Draw(float graphWidth) const
{
    const float side = ImGui::GetTextLineHeight();
    ImGui::Dummy({side, side});
    ImGui::GetWindowDrawList()->AddRectFilled(ImGui::GetItemRectMin(), ImGui::GetItemRectMax(), Swatch().Packed());
    if (!text.empty()) {
        ImGui::SameLine();
        ImGui::TextUnformatted(text.data(), text.data() + text.size());
    }
    if (isExpanded)
        graph.Draw(graphWidth);
}

void PerformancePopUp::Fields(engine::FieldVisitor& f)
{
    KivoDragableUI::Fields(f);
    f("frameIndicator", frameIndicator);
    f("memoryIndicator", memoryIndicator);
    f.Getter("FrameText", this, &PerformancePopUp::FrameText);
    f.Getter("MemoryText", this, &PerformancePopUp::MemoryText);
}

void PerformancePopUp::Started()
{
    frameIndicator.Init();
    memoryIndicator.Init();
    totalMemory = std::max(KivoTools::Bridge().GetTotalAvailableMemory(), 0); // -1 if the device does not report it
    kTotalMemory.Write(memoryData, totalMemory);
}

void PerformancePopUp::Update()
{
    const float frameTime = engine::Time::RealDelta();
    const int fps = frameTime > 0 ? static_cast<int>(1.0 / frameTime + 1e-3) : 0; // 1/60 s as a float is a bit more
    kFps.Write(frameData, fps);
    frameIndicator.SetValue(frameData, static_cast<float>(fps));

    const int used = std::max(KivoTools::Bridge().GetCurrentlyUsedMemory(), 0);
    const float percent = totalMemory > 0 ? static_cast<float>(used) / static_cast<float>(totalMemory) : 0;
    const auto perMille = totalMemory > 0 ? used * 1000 / totalMemory : 0;
    kUsedMemory.Write(memoryData, used);
    kPercent.Write(memoryData, perMille / 10);
    kPercentTenths.Write(memoryData, perMille);
    memoryIndicator.SetValue(memoryData, percent * 100);
}

void PerformancePopUp::OnExpand()
{
    frameIndicator.Expand();
    memoryIndicator.Expand();
}

void PerformancePopUp::OnCollapse()
{
    frameIndicator.Collapse();
    memoryIndicator.Collapse();
}

void PerformancePopUp::DrawContents()
{
    const float width =
        ImGui::GetTextLineHeight() + ImGui::GetStyle().ItemSpacing.x + ImGui::CalcTextSize(memoryData.c_str()).x;
    frameIndicator.Draw(width);
    memoryIndicator.Draw(width);
}

} // namespace Kivorra
