/*
 * Packs pictures into rows from left to right and opens a new row when one is full.
 */
#include "engine/text/GlyphPage.h"

#include <algorithm>

namespace engine {

Rect GlyphPage::Add(const Image& picture)
{
    const int width = Mipmaps::UpToGrid(picture.Width()), height = Mipmaps::UpToGrid(picture.Height());
    if (x + width > kSize) {
        x = 0;
        y += rowHeight;
        rowHeight = 0;
    }
    if (x + width > kSize || y + height > kSize)
        return Rect::Empty();
    texture->Replace(picture.Cropped(0, 0, width, height), x, y);
    const auto at = [](int px, int py) { return Vec2{static_cast<float>(px), static_cast<float>(py)} / kSize; };
    // The cell is reserved and written at grid size, but the UVs span only the picture's own width
    // and height.
    const Rect place{at(x, y), at(x + picture.Width(), y + picture.Height())};
    x += width;
    rowHeight = std::max(rowHeight, height);
    return place;
}

} // namespace engine
