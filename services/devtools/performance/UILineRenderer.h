#pragma once

#include "engine/core/Color.h"
#include "engine/core/Vec.h"

#include <vector>

namespace Kivorra {

/// One horizontal band of a graph.
struct GraphVerticalSection {
    engine::Color color;
    engine::Color indicatorColor; // for values inside the band
    int size = 0;                 // height, in pixels of the interface
    int value = 0;                // upper bound, in measured units

    void Fields(engine::FieldVisitor& f);
};

/// The scrolling line of a graph. Its vertical scale is linear within each band.
class UILineRenderer {
public:
    /// `bands` are sorted by their bounds, the largest first.
    void Init(float secondsToSave, float graphHeight, const std::vector<GraphVerticalSection>& bands);
    /// Takes at most one value per point's share of the time. After a gap, the value fills the points that were missed.
    void AddValue(float value);
    /// The height at which a value is drawn.
    float RecalculateValue(float value) const;

    const std::vector<float>& Heights() const { return data; }
    float MinValue() const { return minValue; } // a height, like MaxValue
    float MaxValue() const { return maxValue; }
    engine::Color MinValueColor() const { return minValueColor; }
    engine::Color MaxValueColor() const { return maxValueColor; }

    /// `bottomLeft` and `width` are in ImGui's screen pixels, of which `scale` make one pixel of the interface.
    void Draw(engine::Vec2 bottomLeft, float width, float scale) const;
    void Fields(engine::FieldVisitor& f);

private:
    engine::Color GetColorForGraphValue(float pointHeight) const;
    float BandHeight(const GraphVerticalSection& band) const;

    int dataLength = 60;
    float lineWidth = 3;
    engine::Color color;
    float startValue = 0; // of every point, as a share of the height

    std::vector<float> data;                    // heights, the oldest first
    std::vector<GraphVerticalSection> sections; // from the bottom
    int totalSectionsSize = 0;
    float maxVerticalValue = 1;
    float height = 0;
    float minTimeForElement = 1;
    double lastUpdated = 0;
    float minValue = 0;
    float maxValue = 0;
    engine::Color minValueColor;
    engine::Color maxValueColor;
};

} // namespace Kivorra
