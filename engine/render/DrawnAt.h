#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Layers.h"

#include <vector>

namespace engine {

class Renderer;

/// The world's renderers whose pictures hide what is behind them at the point, the frontmost first. `reach` widens each
/// picture, which also finds those too thin to hit. Particles are left out.
std::vector<const Renderer*> DrawnAt(Vec2 point, float reach = 0, uint32_t layers = Layers::kAll);
/// The same of some renderers, which are given from back to front.
std::vector<const Renderer*> DrawnAmong(std::vector<const Renderer*> renderers, Vec2 point, float reach,
                                        uint32_t layers);

} // namespace engine
