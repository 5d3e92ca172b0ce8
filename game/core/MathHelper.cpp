#include "game/core/MathHelper.h"

#include "engine/core/Log.h"
#include "engine/time/Tween.h"

#include <cctype>

using engine::Vec2;
using engine::Vec3;

namespace VidorudIvode {

namespace {

/// The duration scaled by the ratio of `left` to `whole`.
float Remaining(Vec3 left, Vec3 whole, float fullDuration)
{
    const float length = whole.Length();
    return length > 0 ? fullDuration * engine::Clamp01(left.Length() / length) : fullDuration;
}

Vec3 Turn(Vec3 from, Vec3 to)
{
    using engine::AngleStep;
    return {AngleStep(from.x, to.x), AngleStep(from.y, to.y), AngleStep(from.z, to.z)};
}

} // namespace

Vec3 MathHelper::Parabola(Vec3 start, Vec3 end, Vec2 rise, float t)
{
    return engine::Lerp(start, end, engine::Clamp01(t)) + Vec3(rise * (4 * t - 4 * t * t));
}

Vec3 MathHelper::ParabolaRotated(Vec3 start, Vec3 end, float height, float rotation, float t)
{
    const float angle = rotation * engine::kRadians;
    return Parabola(start, end, Vec2{-std::sin(angle), std::cos(angle)} * height, t);
}

float MathHelper::AngleBetween(Vec2 from, Vec2 to)
{
    return std::atan2(from.x * to.y - from.y * to.x, engine::Dot(from, to)) * engine::kDegrees;
}

std::string HelperUtils::ConvertToSnakeCase(std::string_view name)
{
    std::string snake;
    for (const char letter : name) {
        const auto code = static_cast<unsigned char>(letter);
        if (std::isupper(code) && !snake.empty())
            snake += '_';
        snake += static_cast<char>(std::tolower(code));
    }
    return snake;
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

bool TweenHelper::IsTweenLimitReached()
{
    constexpr int DEFAULT_MAX_TWEENS = 1000;
    const int count = engine::Tween::Count();
    if (count < DEFAULT_MAX_TWEENS)
        return false;
    engine::LogWarning("Tween limit reached! Active tweens: {}, max tweens: {}", count, DEFAULT_MAX_TWEENS);
    return true;
}

} // namespace VidorudIvode
