/*
 * Checks the timing of four visual effects by building a small object from JSON, starting the
 * effect and letting simulated time pass. The component under test sits on the parent and refers
 * to the child "Part" by name, so the tests read the result from that child's alpha, scale or
 * active flag. Durations are mostly checked from both sides, shortly before and shortly after the
 * moment at which the change is due.
 */
#include "engine/render/SpriteRenderer.h"
#include "game/effects/FadeBlinkingEffect.h"
#include "game/effects/FadeEffect.h"
#include "game/effects/PressEffect.h"
#include "game/effects/motion/Pulsate.h"
#include "tests/support/Stage.h"

using namespace VidorudIvode;
using engine::SpriteRenderer;

namespace {

class FadeTest : public Stage {
protected:
    template <class T>
    static T& MakeWith(const char* type, const std::string& fields)
    {
        // Doubled braces are literal ones for fmt. `type` becomes the JSON key of the component
        // and has to name the same class as T, which is then fetched from the new object.
        return *Make(fmt::format(R"({{"name": "Thing", "components": {{"{}": {}}}, "children": [
                {{"name": "Part", "components": {{"SpriteRenderer": {{}}}}}}, {{"name": "Other"}}]}})",
                                 type, fields))
                    .Get<T>();
    }
    static engine::Object& Part(const engine::Component& component) { return *component.GetObject().FindChild("Part"); }
    static float Alpha(const engine::Component& component)
    {
        return Part(component).Get<SpriteRenderer>()->GetColor().a;
    }
    static void SetAlpha(const engine::Component& component, float alpha)
    {
        Part(component).Get<SpriteRenderer>()->SetColor(engine::kWhite.WithAlpha(alpha));
    }
};

} // namespace

TEST_F(FadeTest, HalfAFadeTakesHalfTheTime)
{
    auto& fade = MakeWith<FadeEffect>("FadeEffect", R"({"sr": "Part"})");
    struct Case {
        float from, duration, takes;
    };
    // A fade from 0.5 has half the way to go, so 2 s shrink to (1 - 0.5) * 2 = 1 s. Starting at 1
    // is the exception: nothing is left to fade, yet the callback still comes after the full 2 s.
    // With a duration of 0 it comes within the call, as no time passes before the check.
    for (const Case& c : {Case{0.5f, 2, 1}, Case{0, 2, 2}, Case{1, 2, 2}, Case{0.5f, 0, 0}}) {
        SetAlpha(fade, c.from);
        bool finished = false;
        fade.FadeIn(c.duration, [&] { finished = true; });
        if (c.takes > 0) {
            Seconds(c.takes - 0.05f);
            EXPECT_FALSE(finished) << c.from;
            Seconds(0.1f);
        }
        EXPECT_TRUE(finished) << c.from;
        EXPECT_EQ(Alpha(fade), 1) << c.from;
    }
}

TEST_F(FadeTest, BlinksAndEndsHidden)
{
    // A blink takes 2 s here, so blinkFrequency acts as a period. The ratio gives 0.25 * 2 = 0.5 s
    // to fade in and leaves 1.5 s to fade out.
    auto& blink = MakeWith<FadeBlinkingEffect>(
        "FadeBlinkingEffect", R"({"spriteToFade": "Part", "blinkFrequency": 2, "fadeInOutRatio": 0.25})");
    EXPECT_FALSE(Part(blink).IsActive());
    EXPECT_EQ(Alpha(blink), 0);
    blink.StartBlinking();
    Seconds(0.5f);
    EXPECT_NEAR(Alpha(blink), 1, 0.05);
    Seconds(1.5f);
    EXPECT_NEAR(Alpha(blink), 0, 0.05);
    Seconds(1);
    EXPECT_TRUE(Part(blink).IsActive());
    // At 3 s the second blink is 0.5 s into its fade-out, so alpha is about 1 - 0.5 / 1.5 = 0.67
    // and about 1 s remains. StopBlinking() lets that fade finish before it hides the part.
    const float left = Alpha(blink) * 1.5f; // remaining fade-out time
    blink.StopBlinking();
    Seconds(left - 0.1f);
    EXPECT_TRUE(Part(blink).IsActive());
    Seconds(0.2f);
    EXPECT_FALSE(Part(blink).IsActive());
    EXPECT_EQ(Alpha(blink), 0);

    // With a duration set, the blinking has to end and hide the part without a call to
    // StopBlinking().
    Field<float>(blink, "blinkingDuration") = 1;
    blink.StartBlinking();
    Seconds(3);
    EXPECT_FALSE(Part(blink).IsActive());
}

TEST_F(FadeTest, ABreathingThingReturnsToItsSize)
{
    auto& pulsate = MakeWith<Pulsate>("Pulsate", R"({"autoStart": true, "delay": 1, "pulsateContainer": "Part"})");
    // Set before the delay of 1 s is over. The effect has to swing around this size, 10% either
    // way: 1.8 to 2.2.
    Part(pulsate).GetTransform().SetLocalScale({2, 2, 1});
    const auto size = [&] { return Part(pulsate).GetTransform().LocalScale().x; };
    Seconds(0.9f);
    pulsate.StopPulsate(); // too early to stop it
    EXPECT_EQ(size(), 2);
    float least = 9, most = 0;
    for (int frame = 0; frame < 100; ++frame, Frames(1)) {
        least = std::min(least, size());
        most = std::max(most, size());
    }
    EXPECT_NEAR(least, 1.8, 0.01);
    EXPECT_NEAR(most, 2.2, 0.01);
    pulsate.StopPulsate();
    EXPECT_EQ(size(), 2);
}

TEST_F(FadeTest, APushButtonLooksPressedForAWhile)
{
    auto& press =
        MakeWith<PressEffect>("PressEffect", R"({"defaultGO": "Other", "pressedGO": "Part", "duration": 0.5})");
    press.PlayPressedVisual();
    // The second press comes at 0.4 s and restarts the 0.5 s, so the button is released at 0.9 s:
    // still pressed at 0.8 s, no longer at 1 s.
    Seconds(0.4f);
    press.PlayPressedVisual();
    Seconds(0.4f);
    EXPECT_TRUE(Part(press).IsActive());
    Seconds(0.2f);
    EXPECT_FALSE(Part(press).IsActive());
    EXPECT_TRUE(press.GetObject().FindChild("Other")->IsActive());
}
