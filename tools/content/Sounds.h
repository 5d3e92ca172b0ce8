#pragma once

#include "tools/content/Cache.h"
#include "tools/content/Source.h"

namespace content {

/// Renders all sound effects and tunes. Patches are shared across all tables.
std::vector<Product> BuildSounds(const std::vector<Source>& sources, const Cache& cache, Faults& faults);

} // namespace content
