#pragma once

#include "tools/content/Source.h"

#include <functional>

namespace engine {
class Scene;
class Types;
} // namespace engine

namespace content {

/// Loads every product as the game would and reports unknown fields and types, invalid values and broken references.
/// `inspect` is called with each loaded scene and its source file.
void Check(const std::vector<Product>& products, void (*registerTypes)(engine::Types&), Faults& faults,
           const std::function<void(const engine::Scene& scene, const std::string& source)>& inspect);

} // namespace content
