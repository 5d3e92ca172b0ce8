#pragma once

#include "engine/core/Rect.h"
#include "engine/render/Texture.h"

#include <memory>

namespace engine {

/// A glyph atlas, filled row by row.
class GlyphPage {
public:
    static constexpr int kSize = 512;

    const std::shared_ptr<Texture>& GetTexture() const { return texture; }
    /// Returns the image's UV rectangle, or an empty one if the page is full.
    Rect Add(const Image& picture);

private:
    std::shared_ptr<Texture> texture = std::make_shared<Texture>(Image(kSize, kSize));
    int x = 0;
    int y = 0;
    int rowHeight = 0;
};

} // namespace engine
