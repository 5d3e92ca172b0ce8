/*
 * Keeps a row of copied line objects at even distances and recycles them at the end of the belt.
 * Spawn stores the spacing that Shift wraps with, so it has to run first.
 */
#include "game/shops/conveyor/BeltLines.h"

#include "engine/scene/Object.h"
#include "game/lights/LightsUtility.h"

#include <algorithm>
#include <utility>

using engine::Object;
using engine::Ref;
using engine::Vec3;

namespace VidorudIvode {

float BeltLines::Spawn(const Object& prefab, Vec3 left, float rightX, float spacing, Object* parent)
{
    for (const Ref<Object>& line : std::exchange(lines, {}))
        engine::Destroy(*line);
    linesSpacing = spacing;
    float x = left.x;
    // From 0 to 2.2 with spacing 0.5, lines land at 0 to 2 and 2.5 is returned. A spacing of zero
    // or less makes no lines instead of looping forever.
    for (; spacing > 0 && x < rightX; x += spacing) {
        Object& line = engine::Copy(prefab, parent);
        line.GetTransform().SetPosition(left.WithX(x));
        LightsSystem::LightsUtility::SetupLitColor(line);
        lines.emplace_back(line);
    }
    return x;
}

void BeltLines::Shift(Vec3 delta, ConveyorDirection direction, float leftX, float rightX)
{
    const float sign = SignOf(direction);
    const auto progress = [sign](const Ref<Object>& line) { return sign * line->GetTransform().Position().x; };
    const float end = sign * (direction == ConveyorDirection::Right ? rightX : leftX);

    for (const Ref<Object>& line : lines)
        line->GetTransform().SetPosition(line->GetTransform().Position() + delta);
    for (const Ref<Object>& line : lines)
        if (progress(line) > end) {
            // Searched anew for each wrapping line, so that several in one step queue up one after
            // another. Moving left past 0 with spacing 0.5, lines at -0.1, 0.4, 0.9 and 1.4 send
            // the first to 1.9.
            const Vec3 rearmost = (*std::ranges::min_element(lines, {}, progress))->GetTransform().Position();
            line->GetTransform().SetPosition(rearmost - Vec3{sign * linesSpacing, 0});
        }
}

void BeltLines::ShowOnlyBetween(float leftX, float rightX)
{
    for (const Ref<Object>& line : lines) {
        const float x = line->GetTransform().Position().x;
        line->SetActive(x >= leftX && x <= rightX);
    }
}

} // namespace VidorudIvode
