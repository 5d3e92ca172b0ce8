#pragma once

#include <cstddef>
#include <vector>

namespace content {

/// A place on a texture page, in pixels from its bottom left.
struct PagePlace {
    int width;
    int height;
    size_t page = 0;
    int x = 0;
    int y = 0;
};

struct PageSize {
    int width = 0;
    int height = 0;
};

inline constexpr int kLargestPage = 2048; // every device can hold one of these

/// Gives each of the places, whose sizes stand, its page and corner, and tells how large the pages
/// are. Neighbours in the list come to lie on one page as far as they fit.
std::vector<PageSize> ArrangeOnPages(const std::vector<PagePlace*>& places);

} // namespace content
