/*
 * Provides easing curves, arcs, angles and colour averages as functions without state, and a check
 * on the number of running tweens. Easing derives three variants from one ease-in curve per
 * family. The remaining durations scale a full duration by the part of the way that is left. The
 * tween limit is the only shared state and has to be set by InitTweens before the check can report
 * anything.
 */
#include "game/core/MathHelper.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/time/Ease.h"
#include "engine/time/Tween.h"

#include <cctype>
#include <iterator>

using engine::Vec2;
using engine::Vec3;

namespace VidorudIvode {

namespace {

engine::PerRun<int> maxTweens;

/// The duration scaled by the ratio of `left` to `whole`.
float Remaining(Vec3 left, Vec3 whole, float fullDuration)
{
    const float length = whole.Length();
    // With 6 of 10 units left, a duration of 5 becomes 3. The clamp keeps a point farther away
    // than the start from exceeding the full duration; a way of length 0 gets the full duration,
    // which avoids dividing by 0.
    return length > 0 ? fullDuration * engine::Clamp01(left.Length() / length) : fullDuration;
}

Vec3 Turn(Vec3 from, Vec3 to)
{
    using engine::AngleStep;
    return {AngleStep(from.x, to.x), AngleStep(from.y, to.y), AngleStep(from.z, to.z)};
}

} // namespace

float MathHelper::Ease(EasingFunction easing, float x)
{
    // The enum must keep this order, and its families that of the array below. EaseInOutCubic is
    // 6, so place is 5: 5 / 3 = 1 picks InCubic and 5 % 3 = 2 the in-out variant. Linear gives -1
    // and returns x.
    const int place = static_cast<int>(easing) - 1; // in, out and in-out of each family
    constexpr engine::Ease families[] = {engine::Ease::InQuad,  engine::Ease::InCubic, engine::Ease::InQuart,
                                         engine::Ease::InQuint, engine::Ease::InSine,  engine::Ease::InExpo,
                                         engine::Ease::InCirc,  engine::Ease::InBack,  engine::Ease::InBounce};
    if (place < 0 || place / 3 >= std::ssize(families))
        return x;
    const auto in = [family = families[place / 3]](float t) { return engine::EaseIn(family, t); };
    switch (place % 3) {
    case 0:
        return in(x);
    case 1:
        // Ease-out is ease-in turned by half a circle: OutQuad at 0.25 is 1 - 0.75² = 0.4375.
        return 1 - in(1 - x);
    default:
        // Each half is a curve at half size: InOutQuad at 0.75 is 1 - 0.5² / 2 = 0.875.
        return x < 0.5f ? in(2 * x) / 2 : 1 - in(2 - 2 * x) / 2;
    }
}

Vec3 MathHelper::Parabola(Vec3 start, Vec3 end, float xOffset, float yOffset, float t)
{
    // Only the straight line is clamped. Beyond t = 1 the base stays at the end while the arc goes
    // on falling: a yOffset of 2 gives -6 at t = 1.5.
    return engine::Lerp(start, end, engine::Clamp01(t)) + Vec3(ParabolaHelper(t, xOffset), ParabolaHelper(t, yOffset));
}

Vec3 MathHelper::ParabolaRotated(Vec3 start, Vec3 end, float height, float rotation, float t)
{
    const float angle = rotation * engine::kRadians;
    return Parabola(start, end, -std::sin(angle) * height, std::cos(angle) * height, t);
}

float MathHelper::AngleBetween(Vec2 from, Vec2 to)
{
    // Cross and dot product share the factor of both lengths, so the vectors need not be
    // normalized. From (1, 0) to (0, 1) they are 1 and 0, which gives 90.
    return std::atan2(from.x * to.y - from.y * to.x, engine::Dot(from, to)) * engine::kDegrees;
}

std::string HelperUtils::ConvertToSnakeCase(std::string_view name)
{
    std::string snake;
    for (const char letter : name) {
        const auto code = static_cast<unsigned char>(letter);
        // Every capital but a leading one gets an underscore, so "UIMain" becomes "u_i_main".
        if (std::isupper(code) && !snake.empty())
            snake += '_';
        snake += static_cast<char>(std::tolower(code));
    }
    return snake;
}

Vec3 HelperUtils::NormalizedEulerAngles(Vec3 eulerAngles)
{
    // 270 becomes -90, while exactly 180 stays positive.
    const auto normalized = [](float angle) { return angle > 180 ? angle - 360 : angle; };
    return {normalized(eulerAngles.x), normalized(eulerAngles.y), normalized(eulerAngles.z)};
}

engine::Pixel HelperUtils::AverageColorFromTexture(const engine::Image& image)
{
    const auto mean = [pixels = image.Pixels()](uint8_t engine::Pixel::* channel) {
        uint64_t sum = 0;
        for (const engine::Pixel& pixel : pixels)
            sum += pixel.*channel;
        return static_cast<uint8_t>(sum / pixels.size());
    };
    return {mean(&engine::Pixel::r), mean(&engine::Pixel::g), mean(&engine::Pixel::b), 0};
}

float HelperUtils::GetRemainingPathDuration(Vec3 current, Vec3 start, Vec3 end, float fullDuration)
{
    return Remaining(end - current, end - start, fullDuration);
}

float HelperUtils::GetRemainingTurnDuration(Vec3 current, Vec3 start, Vec3 end, float fullDuration)
{
    return Remaining(Turn(current, end), Turn(start, end), fullDuration);
}

void TweenHelper::InitTweens() { *maxTweens = DEFAULT_MAX_TWEENS; }

bool TweenHelper::IsTweenLimitReached()
{
    const int count = engine::Tween::Count();
    // A limit of 0 means that none has been set. Otherwise it counts as reached at exactly that
    // number of tweens.
    if (*maxTweens == 0 || count < *maxTweens)
        return false;
    engine::LogWarning("Tween limit reached! Active tweens: {}, max tweens: {}", count, *maxTweens);
    return true;
}

} // namespace VidorudIvode
