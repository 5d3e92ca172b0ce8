#pragma once

namespace Kivorra::HapticsPackage {

class VibrationEffect;

/// The vibration motor of one platform.
class IHapticsImplementation {
public:
    virtual ~IHapticsImplementation() = default;

    virtual void SimpleClick() = 0;
    virtual void SoftClick() = 0;
    virtual void VibrateFor(int milliseconds, float intensity) = 0;
    virtual void RunVibrationEffect(const VibrationEffect& effect) = 0;
    virtual void SetEffectLimit(int limit) = 0;
    virtual bool SupportsHaptics() const = 0;
    virtual bool HasAmplitudeControl() const = 0;
};

} // namespace Kivorra::HapticsPackage
