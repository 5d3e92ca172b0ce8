#pragma once

#include "tools/content/Source.h"

namespace content {

/// What a JSON file gives to the game: one piece, or one for each row of a family table.
std::vector<Product> BuildTrees(const Source& source, Faults& faults);

} // namespace content
