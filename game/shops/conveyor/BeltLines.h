#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Forward.h"

#include <vector>

namespace VidorudIvode {

ENGINE_ENUM(ConveyorDirection, Left = 0, Right = 1)

/// -1 or 1, along x.
constexpr float SignOf(ConveyorDirection direction) { return direction == ConveyorDirection::Right ? 1 : -1; }

/// The evenly spaced lines that make a belt look as if it moved.
class BeltLines {
public:
    /// Replaces the lines by new ones from `left` up to `rightX`. Returns the x one spacing past the last.
    float Spawn(const engine::Object& prefab, engine::Vec3 left, float rightX, float spacing, engine::Object* parent);
    /// Lines that pass the end ahead queue up behind the rearmost one.
    void Shift(engine::Vec3 delta, ConveyorDirection direction, float leftX, float rightX);
    /// A line that has wrapped may have to wait outside the belt for a moment.
    void ShowOnlyBetween(float leftX, float rightX);

private:
    std::vector<engine::Ref<engine::Object>> lines;
    float linesSpacing = 0;
};

} // namespace VidorudIvode
