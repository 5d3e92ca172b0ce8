#pragma once

#include "engine/reflection/Enum.h"

#include <string>
#include <vector>

namespace engine {
class FieldVisitor;
}

namespace Kivorra::HapticsPackage {

ENGINE_ENUM(CurvePattern, None = 0, LinearRise = 1, LinearFall = 2, Thump = 3)

struct VibrationPoint {
    CurvePattern pattern = CurvePattern::None;
    double startIntensity = 0;
    double endIntensity = 0;
    int duration = 0;
    int delay = 0;

    void Fields(engine::FieldVisitor& f);
};

/// A vibration made of curve segments: add them, build once, play any number of times. A call out of this order
/// throws std::logic_error.
class VibrationEffect {
public:
    VibrationEffect& AddComposition(CurvePattern pattern, double startIntensity, double endIntensity, int duration,
                                    int delay);
    VibrationEffect& Build();
    void Play() const;

    /// What the platform's library gets. Empty until built.
    const std::string& EffectJson() const { return effectJson; }

private:
    bool IsBuilt() const { return !effectJson.empty(); }

    std::vector<VibrationPoint> vibrationPoints;
    std::string effectJson;
};

} // namespace Kivorra::HapticsPackage
