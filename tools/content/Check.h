#pragma once

#include "tools/content/Source.h"

#include <functional>

namespace engine {
class Types;
}

namespace content {

/// Loads each piece as the game would, and names whatever it would trip over: unknown fields and
/// types, values that do not fit, references to nothing.
void Check(const std::vector<Product>& products, void (*registerTypes)(engine::Types&), Faults& faults);

} // namespace content
