#pragma once

#include "game/core/MonoSingleton.h"

namespace VidorudIvode {

/// Marks the centre of a scene. Optional.
class WorldCenterPosition final : public MonoSingleton<WorldCenterPosition> {
public:
    engine::Vec3 GetWorldCenterPosition() const { return GetTransform().Position(); }
};

} // namespace VidorudIvode
