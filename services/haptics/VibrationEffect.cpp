#include "services/haptics/VibrationEffect.h"

#include "engine/reflection/Records.h"
#include "services/haptics/Haptics.h"

#include <stdexcept>

namespace Kivorra::HapticsPackage {

void VibrationPoint::Fields(engine::FieldVisitor& f)
{
    f("pattern", pattern);
    f("startIntensity", startIntensity);
    f("endIntensity", endIntensity);
    f("duration", duration);
    f("delay", delay);
}

VibrationEffect& VibrationEffect::AddComposition(CurvePattern pattern, double startIntensity, double endIntensity,
                                                 int duration, int delay)
{
    if (IsBuilt())
        throw std::logic_error("Adding effect to already built effect!");
    vibrationPoints.push_back({pattern, startIntensity, endIntensity, duration, delay});
    return *this;
}

VibrationEffect& VibrationEffect::Build()
{
    if (IsBuilt())
        throw std::logic_error("Vibration Effect is already built!");
    effectJson = engine::ToJson(vibrationPoints);
    return *this;
}

void VibrationEffect::Play() const
{
    if (!IsBuilt())
        throw std::logic_error("Vibration Effect is not built! Call Build() method on this object!");
    Haptics::Instance().RunVibrationEffect(*this);
}

} // namespace Kivorra::HapticsPackage
