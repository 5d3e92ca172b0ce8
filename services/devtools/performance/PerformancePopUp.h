#pragma once

#include "services/devtools/performance/Graph.h"
#include "services/devtools/performance/KivoDragableUI.h"

#include <string>
#include <string_view>

namespace Kivorra {

/// One line of the pop-up: a colour swatch and a text, with a graph below while it is expanded.
class Indicator {
public:
    void Init() { graph.Init(); }
    /// `newText` is not copied. The swatch takes the colour of the worst value in the graph.
    void SetValue(std::string_view newText, float value);
    void Expand() { isExpanded = true; }
    void Collapse() { isExpanded = false; }
    engine::Color Swatch() const { return graph.GetColorForIndicator(); }

    void Draw(float graphWidth) const;
    void Fields(engine::FieldVisitor& f);

private:
    Graph graph;
    std::string_view text;
    bool isExpanded = false;
};

/// Shows the frame rate and the memory in use. Its two lines are rewritten in place, so a frame makes no new strings.
class PerformancePopUp final : public KivoDragableUI {
public:
    std::string_view FrameText() const { return frameData; }
    std::string_view MemoryText() const { return memoryData; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override;

private:
    void OnExpand() override;
    void OnCollapse() override;
    void DrawContents() override;

    Indicator frameIndicator;
    Indicator memoryIndicator;

    std::string frameData = "FPS: ___";
    std::string memoryData = "Memory: _____ MB / _____ MB (__._ %)";
    int totalMemory = 0; // MiB
};

} // namespace Kivorra
