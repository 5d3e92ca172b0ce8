#pragma once

#include "services/devtools/performance/UILineRenderer.h"

namespace Kivorra {

/// A value over the last minute, on coloured bands with a legend of values and times.
class Graph {
public:
    void Init();
    void AddValue(float value) { lineRenderer.AddValue(value); }
    /// The colour of the band with the worst value in view.
    engine::Color GetColorForIndicator() const;

    /// As the next widget of the current ImGui window, `width` screen pixels wide.
    void Draw(float width) const;
    void Fields(engine::FieldVisitor& f);

private:
    void DrawTimeLegend(engine::Vec2 bottomLeft, float width) const;

    std::vector<GraphVerticalSection> sections;
    UILineRenderer lineRenderer;
    float secondsToSave = 60;
    float bottomPadding = 30; // room for the time legend
    int timeLabels = 4;
    bool useMaxValueForIndicator = false;

    float bandsHeight = 0;
};

} // namespace Kivorra
