#include "services/haptics/Haptics.h"

#include "engine/core/PerRun.h"
#include "services/base/Indicators.h"
#include "services/haptics/HapticsDummy.h"

namespace Kivorra::HapticsPackage {

namespace {

engine::PerRun<Haptics> instance;

bool IsVibrationOn()
{
    return Indicators::IndicatorManager::GetController(Indicators::IndicatorType::Vibration).Value();
}

} // namespace

Haptics::Haptics() : implementation(std::make_unique<HapticsDummy>()) {}

Haptics& Haptics::Instance() { return *instance; }

void Haptics::SimpleClick()
{
    if (IsVibrationOn())
        implementation->SimpleClick();
}

void Haptics::SoftClick()
{
    if (IsVibrationOn())
        implementation->SoftClick();
}

void Haptics::VibrateFor(int milliseconds, float intensity)
{
    if (IsVibrationOn())
        implementation->VibrateFor(milliseconds, intensity);
}

void Haptics::RunVibrationEffect(const VibrationEffect& effect)
{
    if (IsVibrationOn())
        implementation->RunVibrationEffect(effect);
}

} // namespace Kivorra::HapticsPackage
