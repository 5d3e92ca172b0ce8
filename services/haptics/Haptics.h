#pragma once

#include "services/haptics/IHapticsImplementation.h"

#include <memory>

namespace Kivorra::HapticsPackage {

/// Vibration feedback. Nothing vibrates while the player's vibration switch is off.
class Haptics final : public IHapticsImplementation {
public:
    Haptics();
    static Haptics& Instance();
    /// For a platform that has vibration; until then it is HapticsDummy.
    void SetImplementation(std::unique_ptr<IHapticsImplementation> platform) { implementation = std::move(platform); }

    void SimpleClick() override;
    void SoftClick() override;
    void VibrateFor(int milliseconds, float intensity) override;
    void RunVibrationEffect(const VibrationEffect& effect) override;
    void SetEffectLimit(int limit) override { implementation->SetEffectLimit(limit); }
    bool SupportsHaptics() const override { return implementation->SupportsHaptics(); }
    bool HasAmplitudeControl() const override { return implementation->HasAmplitudeControl(); }

private:
    std::unique_ptr<IHapticsImplementation> implementation;
};

} // namespace Kivorra::HapticsPackage
