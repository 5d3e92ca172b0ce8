#pragma once

#include "engine/core/Log.h"
#include "services/haptics/IHapticsImplementation.h"
#include "services/haptics/VibrationEffect.h"

namespace Kivorra::HapticsPackage {

/// For platforms without vibration. Effects go to the log.
class HapticsDummy : public IHapticsImplementation {
public:
    void SimpleClick() override {}
    void SoftClick() override {}
    void VibrateFor(int, float) override {}
    void RunVibrationEffect(const VibrationEffect& effect) override { engine::LogInfo("{}", effect.EffectJson()); }
    void SetEffectLimit(int) override {}
    bool SupportsHaptics() const override { return false; }
    bool HasAmplitudeControl() const override { return false; }
};

} // namespace Kivorra::HapticsPackage
