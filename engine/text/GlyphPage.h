#pragma once

#include "engine/core/Rect.h"
#include "engine/render/Texture.h"

#include <memory>

namespace engine {

/// A texture that is filled with small pictures, row by row.
class GlyphPage {
public:
    static constexpr int kSize = 512;

    const std::shared_ptr<Texture>& GetTexture() const { return texture; }
    /// Gives back where it stands, 0 to 1; an empty box when the page is full.
    Rect Add(const Image& picture);

private:
    std::shared_ptr<Texture> texture = std::make_shared<Texture>(Image(kSize, kSize));
    int x = 0;
    int y = 0;
    int rowHeight = 0;
};

} // namespace engine
