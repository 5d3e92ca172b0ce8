#pragma once

#include "tools/content/Cache.h"
#include "tools/content/IconSets.h"
#include "tools/content/Picture.h"

namespace content {

/// Draws all pictures onto texture pages. Those of one top folder of a pack lie together: they are
/// seen together, and made anew together when one of them changes.
std::vector<Product> BuildPictures(std::vector<Picture> pictures, IconSets& icons, const Cache& cache, Faults& faults);

} // namespace content
