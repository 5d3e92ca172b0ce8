#pragma once

#include "tools/content/Source.h"

namespace engine {
class Scene;
}

namespace content {

/// Bakes the floor grid of a room, so that the game need not sample it on every entry. Adds nothing for other scenes.
void BakeFloor(const engine::Scene& scene, const std::string& source, std::vector<Product>& products);

} // namespace content
