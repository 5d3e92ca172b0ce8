/*
 * Holds pixels in memory until a draw needs them and then moves them into a GL texture. The image
 * constructor and Replace put parts into a queue; DeviceName creates the texture if there is none,
 * uploads the queue in order and empties it. Packed pictures keep a view of their bytes instead
 * and are placed and removed through the Atlas. Reading goes the other way, from the unpacked
 * block or from the GPU, and ends in straight alpha.
 */
#include "engine/render/Texture.h"

#include "engine/render/DrawList.h"
#include "engine/render/gpu/RenderDevice.h"
#include "engine/render/pictures/Atlas.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <atomic>
#include <cassert>
#include <cstring>

namespace engine {

namespace {

std::atomic<int> liveCount;

} // namespace

Texture::Texture(int width, int height, int levels) : width(width), height(height), levels(levels) { ++liveCount; }

Texture::Texture(const Image& image, Look look) : width(image.Width()), height(image.Height()), look(look)
{
    ++liveCount;
    pending.push_back({Mipmaps(image, look == Look::Smooth ? Mipmaps::kMostLevels : 1), 0, 0});
    levels = pending.back().pixels.LevelCount();
}

// The constructor it delegates to already counts the texture, so liveCount must not be raised
// again here.
Texture::Texture(const PackedPicture& picture) : Texture(picture.width, picture.height)
{
    packedBytes = picture.bytes;
    reachesBorder = picture.ReachesBorder();
}

Texture::~Texture()
{
    --liveCount;
    // Forget empties the packed bytes, so a forgotten picture takes the second branch; Forget
    // itself has removed it from the atlas by then.
    if (IsPacked())
        Atlas::Remove(*this);
    else
        DrawList::TextureGone(*this);
    if (name != 0)
        glDeleteTextures(1, &name);
}

int Texture::Count() { return liveCount; }

void Texture::Forget()
{
    Atlas::Remove(*this);
    packedBytes = {};
}

void Texture::Replace(const Image& image, int x, int y)
{
    // An image that covers everything makes the queued parts pointless. Smaller ones stay queued
    // behind them, and later parts overwrite earlier ones.
    if (x == 0 && y == 0 && image.Width() == width && image.Height() == height)
        pending.clear();
    pending.push_back({Mipmaps(image, levels), x, y});
}

uint32_t Texture::DeviceName() const
{
    // Needed for textures with nothing pending, such as render targets, which would otherwise get
    // no storage. With a name and an empty queue nothing is bound, so callers bind the result
    // themselves.
    if (name == 0)
        Bind();
    for (const Part& part : pending)
        Upload(part.pixels, part.x, part.y);
    pending.clear();
    return name;
}

/// Creates the GL texture if needed.
void Texture::Bind() const
{
    assert(!IsPacked());
    if (name != 0)
        return glBindTexture(GL_TEXTURE_2D, name);
    const GLint large = look == Look::Smooth ? GL_LINEAR : GL_NEAREST;
    const GLint small = levels > 1 ? GL_LINEAR_MIPMAP_LINEAR : large;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    // This storage is immutable: size and level count are fixed from here on, and Upload can just
    // overwrite parts of it.
    glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, width, height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, large);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, small);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

void Texture::Upload(const Mipmaps& pixels, int x, int y) const
{
    Bind();
    for (int i = 0; i < pixels.LevelCount(); ++i) {
        const Mipmaps::Level level = pixels.At(i);
        // The position halves with each level: x = 8 lands at 4 on level 1 and at 2 on level 2. A
        // position that does not divide evenly would shift the smaller levels.
        glTexSubImage2D(GL_TEXTURE_2D, i, x >> i, y >> i, level.width, level.height, GL_RGBA, GL_UNSIGNED_BYTE,
                        level.pixels);
    }
}

Image Texture::ReadPremultiplied() const
{
    if (IsPacked()) {
        // The unpacked block has a margin around the picture, which the crop takes off again.
        const Mipmaps block = Packed().Unpack();
        Image whole(block.At(0).width, block.At(0).height);
        std::memcpy(whole.Pixels().data(), block.At(0).pixels, whole.Pixels().size_bytes());
        return whole.Cropped(PackedPicture::kMargin, PackedPicture::kMargin, width, height);
    }
    Image image(width, height);
    if (!RenderDevice::Start())
        return image;
    GLuint framebuffer;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
    // DeviceName uploads pending parts first, so the result includes the latest Replace.
    glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, DeviceName(), 0);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, image.Pixels().data());
    glDeleteFramebuffers(1, &framebuffer);
    return image;
}

Image Texture::Read() const
{
    Image image = ReadPremultiplied();
    const auto straight = [](int part, int alpha) {
        // Adding half the alpha rounds to nearest: 64 at alpha 128 gives (16320 + 64) / 128 = 128.
        // The limit catches parts larger than their alpha, which would overflow a byte.
        return static_cast<uint8_t>(std::min((part * 255 + alpha / 2) / alpha, 255));
    };
    for (Pixel& p : image.Pixels())
        if (p.a != 0 && p.a != 255)
            p = {straight(p.r, p.a), straight(p.g, p.a), straight(p.b, p.a), p.a};
    return image;
}

} // namespace engine
