#pragma once

#include "engine/render/Texture.h"

namespace engine {

class Camera;

/// A texture that a camera renders into with several samples per pixel.
class AntiAliasedTarget {
public:
    /// `samples` is limited to what the device offers; below 2 there is no anti-aliasing.
    AntiAliasedTarget(int width, int height, int samples) : texture(width, height), samples(samples) {}
    ~AntiAliasedTarget();
    AntiAliasedTarget(const AntiAliasedTarget&) = delete;
    AntiAliasedTarget& operator=(const AntiAliasedTarget&) = delete;

    void Render(const Camera& camera);
    const Texture& GetTexture() const { return texture; }

private:
    void CreateBuffers();

    Texture texture;
    int samples;
    uint32_t framebuffer = 0; // 0 until the first multisampled Render
    uint32_t colorBuffer = 0;
    uint32_t stencilBuffer = 0;
};

} // namespace engine
