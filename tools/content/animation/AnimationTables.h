#pragma once

#include "tools/content/Picture.h"

namespace content {

/// Builds the avatar animations from all NAME.animations.json (format:
/// docs/people-animation.md): a skeleton part with the clips of each table, an AnimationData for
/// each row, and the catalogue lists. `products` must already hold the hand-written skeleton
/// parts and catalogues. Returns the pose panel's icons, which still have to be rendered.
std::vector<Picture> BuildAnimations(const std::vector<Source>& sources, std::vector<Product>& products,
                                     Faults& faults);

} // namespace content
