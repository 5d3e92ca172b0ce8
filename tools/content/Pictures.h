#pragma once

#include "tools/content/Cache.h"
#include "tools/content/IconSets.h"
#include "tools/content/Picture.h"

namespace content {

/// Renders each picture into a sprite entry. They are cached one by one.
std::vector<Product> BuildPictures(const std::vector<Picture>& pictures, IconSets& icons, const Cache& cache,
                                   Faults& faults);

} // namespace content
