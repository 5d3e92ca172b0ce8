#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Forward.h"
#include "engine/scene/Layers.h"

#include <vector>

namespace engine {

class Renderer;

/// The object of the world that a touch at this point reaches, or null: of those with a collider there and a
/// PointerTarget or DragTarget, the one whose picture is in front. Where none is drawn, the nearest collider wins.
Object* TouchedAt(Vec2 point, uint32_t layers = Layers::kAll);

/// The same if only these pictures were drawn, or null: what would come before something that is put behind them. They
/// are given from back to front.
Object* TouchedAmong(const std::vector<const Renderer*>& pictures, Vec2 point);

} // namespace engine
