/*
 * Resizes an image on the GPU: the source becomes a texture on a quad that fills a target of the
 * requested size, which is then read back. The filter mode only decides how that texture is
 * sampled.
 */
#include "engine/render/pictures/GPUTextureScaler.h"

#include "engine/render/Texture.h"
#include "engine/render/gpu/DrawPass.h"
#include "engine/render/gpu/RenderDevice.h"

#include <epoxy/gl.h>

namespace engine {

Image GPUTextureScaler::GetScaledTexture(const Image& source, int width, int height, FilterMode mode)
{
    // Start is tested last, so a request with nothing to draw creates no context.
    if (width < 1 || height < 1 || source.Pixels().empty() || !RenderDevice::Start())
        return Image(width, height);
    const Texture picture(source, mode == FilterMode::Point ? Texture::Look::Pixels : Texture::Look::Smooth);
    if (mode == FilterMode::Bilinear) { // a smooth texture would use its mipmaps
        glBindTexture(GL_TEXTURE_2D, picture.DeviceName());
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    }

    Recorder quad;
    // Positions equal texture coordinates, so the unit view used below stretches the whole picture
    // over the target.
    quad.Quad(picture, {{{0, 0}, {0, 0}}, {{1, 0}, {1, 0}}, {{1, 1}, {1, 1}}, {{0, 1}, {0, 1}}});
    Meshes meshes;
    Mesh mesh;
    meshes.Store(mesh, quad);
    DrawPass pass;
    pass.Add(meshes, mesh);

    const Texture target(width, height);
    RenderDevice::BeginTexture(target, kClear);
    pass.Draw(meshes, {{0, 0}, {1, 1}});
    return target.Read();
}

} // namespace engine
