/*
 * Renders a camera into a multisampled framebuffer and resolves that into a texture with one
 * sample per pixel. With fewer than two samples the camera draws straight into the texture. The
 * first multisampled Render that finds a device makes the framebuffer and its buffers, which then
 * live as long as the object.
 */
#include "engine/render/gpu/AntiAliasedTarget.h"

#include "engine/render/Camera.h"
#include "engine/render/gpu/RenderDevice.h"
#include "engine/render/gpu/ViewDrawing.h"

#include <epoxy/gl.h>

#include <algorithm>

namespace engine {

AntiAliasedTarget::~AntiAliasedTarget()
{
    // The three GL objects are made together, so without a framebuffer there is nothing to delete.
    if (framebuffer == 0)
        return;
    glDeleteFramebuffers(1, &framebuffer);
    glDeleteRenderbuffers(1, &colorBuffer);
    glDeleteRenderbuffers(1, &stencilBuffer);
}

void AntiAliasedTarget::CreateBuffers()
{
    GLint mostSamples = 0;
    glGetIntegerv(GL_MAX_SAMPLES, &mostSamples);
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    const auto attach = [&](GLuint& buffer, GLenum format, GLenum attachment) {
        glGenRenderbuffers(1, &buffer);
        glBindRenderbuffer(GL_RENDERBUFFER, buffer);
        // Both attachments need the same sample count, or the framebuffer is incomplete.
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, std::min(samples, mostSamples), format, texture.Width(),
                                         texture.Height());
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
    };
    attach(colorBuffer, GL_RGBA8, GL_COLOR_ATTACHMENT0);
    attach(stencilBuffer, GL_DEPTH24_STENCIL8, GL_DEPTH_STENCIL_ATTACHMENT);
}

void AntiAliasedTarget::Render(const Camera& camera)
{
    if (samples < 2)
        return camera.RenderInto(texture);
    if (!RenderDevice::Start())
        return;
    if (framebuffer == 0)
        CreateBuffers();

    const int width = texture.Width(), height = texture.Height();
    // The camera's size is half the height of the view: 200 by 100 pixels at size 5 show 20 by 10
    // units.
    const Vec2 viewSize = Vec2{static_cast<float>(width) / static_cast<float>(height), 1} * (2 * camera.Size());
    RenderDevice::BeginFramebuffer(framebuffer, width, height, camera.background);
    const Rect view = Rect::At(camera.View().Center(), viewSize);
    ViewDrawing().Draw(DrawList::Known(), {view, camera.layerMask, DrawOrder::World, camera.hiddenMask});

    // Makes the texture the target, after which the multisampled framebuffer is bound for reading
    // alone. A resolving blit needs source and destination of equal size.
    RenderDevice::BeginTexture(texture, camera.background);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT,
                      GL_NEAREST); // averages the samples
}

} // namespace engine
