#pragma once

#include "tools/content/Source.h"

#include <functional>

namespace engine {
class Scene;
class Types;
} // namespace engine

namespace content {

/// Loads each piece as the game would, and names whatever it would trip over: unknown fields and
/// types, values that do not fit, references to nothing. `inspect` sees each loaded scene and its source file.
void Check(const std::vector<Product>& products, void (*registerTypes)(engine::Types&), Faults& faults,
           const std::function<void(const engine::Scene& scene, const std::string& source)>& inspect);

} // namespace content
