#pragma once

namespace engine {

class Image;

/// Resizes a picture in place on the processor, with the rows spread over threads. Returns when it is done.
class TextureScale {
public:
    static void Point(Image& image, int newWidth, int newHeight);
    static void Bilinear(Image& image, int newWidth, int newHeight);
};

} // namespace engine
