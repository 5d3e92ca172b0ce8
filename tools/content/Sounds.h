#pragma once

#include "tools/content/Cache.h"
#include "tools/content/Source.h"

namespace content {

/// Plays all effects and tunes. A patch from any table serves all.
std::vector<Product> BuildSounds(const std::vector<Source>& sources, const Cache& cache, Faults& faults);

} // namespace content
