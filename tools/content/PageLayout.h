#pragma once

#include <cstddef>
#include <vector>

namespace content {

/// A rectangle on a texture page, in pixels from its bottom left.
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

inline constexpr int kLargestPage = 2048; // texture size that every device supports

/// Packs the rectangles, whose sizes must be set, onto pages. Sets their page and position and returns the page sizes.
/// Neighbours in the list share a page where possible.
std::vector<PageSize> ArrangeOnPages(const std::vector<PagePlace*>& places);

} // namespace content
