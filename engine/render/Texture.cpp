#include "engine/render/Texture.h"

#include "engine/render/DrawList.h"
#include "engine/render/RenderDevice.h"
#include "engine/time/Time.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <atomic>

namespace engine {

namespace {

std::vector<const Texture*> packedOnDevice;
std::atomic<int> liveCount;

int LevelsFor(Texture::Look look) { return look == Texture::Look::Smooth ? PageFormat::kLevels : 1; }

} // namespace

Texture::Texture(const Image& image, Look look) : width(image.Width()), height(image.Height()), look(look)
{
    ++liveCount;
    Replace(image);
}

Texture::Texture(std::span<const char> packedPage) : packed(packedPage)
{
    ++liveCount;
    if (const auto size = PageFormat::ReadSize(packedPage)) {
        width = size->width;
        height = size->height;
    }
}

Texture::Texture(int width, int height) : width(width), height(height) { ++liveCount; }

Texture::~Texture()
{
    --liveCount;
    DrawList::TextureGone(*this);
    std::erase(packedOnDevice, this);
    if (name != 0)
        glDeleteTextures(1, &name);
}

int Texture::Count() { return liveCount; }

void Texture::FreeUnseen()
{
    std::erase_if(packedOnDevice, [](const Texture* page) {
        if (Time::SinceStart() - page->lastDrawn < 1 || page->packed.empty())
            return false;
        glDeleteTextures(1, &page->name);
        page->name = 0;
        return true;
    });
}

void Texture::Replace(const Image& image, int x, int y)
{
    if (x == 0 && y == 0 && image.Width() == width && image.Height() == height)
        pending.clear();
    pending.push_back({PageFormat::Prepare(image, LevelsFor(look)), x, y});
}

uint32_t Texture::DeviceName() const
{
    if (name == 0)
        Create();
    if (!pending.empty())
        Upload();
    lastDrawn = Time::SinceStart();
    return name;
}

void Texture::Create() const
{
    if (!packed.empty()) {
        packedOnDevice.push_back(this);
        if (auto page = PageFormat::Read(packed))
            pending.push_back({std::move(*page), 0, 0});
    }
    const int levels = pending.empty() ? 1 : static_cast<int>(pending.front().pixels.levels.size());
    const GLint large = look == Look::Smooth ? GL_LINEAR : GL_NEAREST;
    const GLint small = levels > 1 ? GL_LINEAR_MIPMAP_LINEAR : large;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, width, height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, large);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, small);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

void Texture::Upload() const
{
    glBindTexture(GL_TEXTURE_2D, name);
    for (const Part& part : pending)
        for (int i = 0; const PageFormat::Level& level : part.pixels.levels) {
            glTexSubImage2D(GL_TEXTURE_2D, i, part.x >> i, part.y >> i, level.width, level.height, GL_RGBA,
                            GL_UNSIGNED_BYTE, level.pixels);
            ++i;
        }
    pending.clear();
}

Image Texture::Read() const
{
    Image image(width, height);
    if (!RenderDevice::Start())
        return image;
    GLuint framebuffer;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, DeviceName(), 0);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, image.Pixels().data());
    glDeleteFramebuffers(1, &framebuffer);

    const auto straight = [](int part, int alpha) {
        return static_cast<uint8_t>(std::min((part * 255 + alpha / 2) / alpha, 255));
    };
    for (Pixel& p : image.Pixels())
        if (p.a != 0 && p.a != 255)
            p = {straight(p.r, p.a), straight(p.g, p.a), straight(p.b, p.a), p.a};
    return image;
}

} // namespace engine
