#pragma once

#include "tools/content/Picture.h"

namespace content {

/// Builds people's animations from all NAME.animations.json (docs/people-animation.md has the format):
/// a skeleton part with the clips of each table, an AnimationData for each row, and the lists of the
/// catalogues. `products` must hold the hand-written skeleton parts and catalogues already.
/// Answers the pose panel's pictures, which have still to be drawn.
std::vector<Picture> BuildAnimations(const std::vector<Source>& sources, std::vector<Product>& products,
                                     Faults& faults);

} // namespace content
