#pragma once

#include "tools/content/Cache.h"
#include "tools/content/IconSets.h"
#include "tools/content/Picture.h"

namespace content {

/// Renders all pictures onto texture pages. Pictures of one top folder of a pack share pages, since they are shown
/// together, and are rebuilt together when one changes.
std::vector<Product> BuildPictures(std::vector<Picture> pictures, IconSets& icons, const Cache& cache, Faults& faults);

} // namespace content
