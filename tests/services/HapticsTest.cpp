/*
 * Checks how a vibration effect turns into JSON and which haptic calls the vibration setting lets
 * through. An effect is filled, built once and then played, and a step out of that order throws.
 * The second test puts a recording implementation behind the shared Haptics object and runs the
 * same calls with the setting on and off.
 */
#include "services/haptics/Haptics.h"
#include "services/base/Indicators.h"
#include "services/haptics/HapticsDummy.h"
#include "tests/support/Launch.h"

#include <stdexcept>

using namespace Kivorra::HapticsPackage;
using namespace Kivorra::Indicators;
using HapticsTest = LaunchTest;

TEST_F(HapticsTest, AnEffectIsBuiltOnceIntoItsJson)
{
    VibrationEffect effect;
    effect.AddComposition(CurvePattern::LinearRise, 0, 1, 100, 0).AddComposition(CurvePattern::Thump, 0.5, 1, 50, 20);
    EXPECT_THROW(effect.Play(), std::logic_error);
    EXPECT_EQ(effect.Build().EffectJson(),
              R"([{"pattern":1,"startIntensity":0.0,"endIntensity":1.0,"duration":100,"delay":0},)"
              R"({"pattern":3,"startIntensity":0.5,"endIntensity":1.0,"duration":50,"delay":20}])");
    EXPECT_THROW(effect.Build(), std::logic_error);
    EXPECT_THROW(effect.AddComposition(CurvePattern::None, 0, 0, 0, 0), std::logic_error);
    EXPECT_EQ(VibrationEffect().Build().EffectJson(), "[]");
}

TEST_F(HapticsTest, TheVibrationSwitchStopsFeedbackButNotSettings)
{
    // Each override leaves a word in one string, so the test sees both which calls came through
    // and their order.
    struct Motor final : HapticsDummy {
        void SimpleClick() override { calls += "click "; }
        void SoftClick() override { calls += "soft "; }
        void VibrateFor(int, float) override { calls += "timed "; }
        void RunVibrationEffect(const VibrationEffect&) override { calls += "effect "; }
        void SetEffectLimit(int) override { calls += "limit"; }
        std::string calls;
    };
    auto owned = std::make_unique<Motor>();
    // Ownership moves to Haptics below, so this reference is valid only while the implementation
    // stays installed.
    Motor& motor = *owned;
    Haptics& haptics = Haptics::Instance();
    haptics.SetImplementation(std::move(owned));
    for (const bool isOn : {true, false}) {
        IndicatorManager::GetController(IndicatorType::Vibration).SetValue(isOn);
        haptics.SimpleClick();
        haptics.SoftClick();
        haptics.VibrateFor(20, 1);
        // An effect without compositions is still handed to the implementation, so an empty one is
        // enough here.
        VibrationEffect().Build().Play();
        // Sets a limit and moves nothing, so it must pass even when vibration is off.
        haptics.SetEffectLimit(3);
        EXPECT_EQ(std::exchange(motor.calls, {}), isOn ? "click soft timed effect limit" : "limit");
    }
}
