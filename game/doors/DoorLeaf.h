#pragma once

#include "engine/core/Ref.h"
#include "engine/scene/Object.h"

namespace VidorudIvode {

/// The moving part of a door. It is authored in its open pose and starts closed.
class DoorLeaf {
public:
    DoorLeaf() = default;
    explicit DoorLeaf(engine::Object& leaf, engine::Vec3 closedPosition = {});

    void Open(float duration) { MoveTo(openPosition, openScale, duration); }
    void Close(float duration) { MoveTo(closedPosition, {1, 1, 1}, duration); }

private:
    void MoveTo(engine::Vec3 position, engine::Vec3 scale, float duration);

    engine::Ref<engine::Object> leaf;
    engine::Vec3 openPosition;
    engine::Vec3 openScale;
    engine::Vec3 closedPosition;
    int moveTweenId = -1;
    int scaleTweenId = -1;
};

} // namespace VidorudIvode
