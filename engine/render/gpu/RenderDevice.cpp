/*
 * Sets up OpenGL ES 3 and prepares render targets for drawing. The device is either the window's
 * context, registered by StartOnCurrentContext, or an offscreen one that Start creates;
 * deviceState records which. BeginWindow and BeginFramebuffer clear a framebuffer that already
 * exists, while BeginTexture first attaches the texture to a framebuffer and stencil buffer shared
 * by all target textures. The Begin calls need a current context.
 */
#include "engine/render/gpu/RenderDevice.h"

#include "engine/core/Log.h"
#include "engine/render/Texture.h"

#include <epoxy/egl.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <string_view>

namespace engine {

namespace {

enum class DeviceState { None, Failed, InMemory, InWindow };
DeviceState deviceState = DeviceState::None;

/// Creates a surfaceless context; it renders in software if there is no GPU.
bool MakeContext()
{
    const EGLDisplay display = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, nullptr, nullptr);
    if (!eglInitialize(display, nullptr, nullptr) || !eglBindAPI(EGL_OPENGL_ES_API))
        return false;
    // EGL looks for configs that support windows unless told otherwise, and a surfaceless display
    // may have none, hence the pbuffer bit.
    constexpr EGLint wanted[] = {EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_NONE};
    EGLConfig config;
    EGLint count = 0;
    // Finding no match still counts as success in EGL, so the count is tested too.
    if (!eglChooseConfig(display, wanted, &config, 1, &count) || count == 0)
        return false;
    constexpr EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
    const EGLContext context = eglCreateContext(display, config, EGL_NO_CONTEXT, version);
    return context && eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context);
}

/// Shared framebuffer and stencil buffer, grown to fit the largest target texture.
struct Target {
    GLuint framebuffer = 0;
    GLuint stencil = 0;
    int width = 0;
    int height = 0;

    // Each side grows on its own: after 800 x 100 and 100 x 600 the stencil buffer is 800 x 600.
    // OpenGL ES 3 accepts attachments of different sizes, so smaller textures can share it. New
    // storage loses the old contents, which BeginTexture clears anyway.
    void Fit(int newWidth, int newHeight)
    {
        if (framebuffer == 0) {
            glGenFramebuffers(1, &framebuffer);
            glGenRenderbuffers(1, &stencil);
        }
        if (newWidth <= width && newHeight <= height)
            return;
        width = std::max(width, newWidth);
        height = std::max(height, newHeight);
        glBindRenderbuffer(GL_RENDERBUFFER, stencil);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, width, height);
    }
};
Target currentTarget;

void Clear(int width, int height, Color c)
{
    glViewport(0, 0, width, height);
    // The target holds premultiplied alpha, so half-transparent red (1, 0, 0, 0.5) is cleared to
    // (0.5, 0, 0, 0.5).
    glClearColor(c.r * c.a, c.g * c.a, c.b * c.a, c.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

/// llvmpipe, Mesa's software renderer, keeps the textures of up to 64 drawings until it reuses their slots. Waiting for
/// them now and then, which costs a tenth of a millisecond, lets it reuse the same few.
void LimitTexturesKept()
{
    static const bool isNeeded =
        std::string_view(reinterpret_cast<const char*>(glGetString(GL_RENDERER))).starts_with("llvmpipe");
    constexpr int kDrawingsKept = 16;
    static int drawings = 0;
    if (isNeeded && ++drawings % kDrawingsKept == 0)
        glFinish();
}

} // namespace

void RenderDevice::StartOnCurrentContext() { deviceState = DeviceState::InWindow; }
bool RenderDevice::HasWindow() { return deviceState == DeviceState::InWindow; }

bool RenderDevice::Start()
{
    // The outcome is remembered: a failure is logged once and not retried, and a registered window
    // context is left as it is.
    if (deviceState == DeviceState::None) {
        deviceState = MakeContext() ? DeviceState::InMemory : DeviceState::Failed;
        if (deviceState == DeviceState::Failed)
            LogError("no graphics device or software renderer is available: nothing will be drawn");
    }
    return deviceState != DeviceState::Failed;
}

int RenderDevice::LargestTexture()
{
    GLint side = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &side);
    return side;
}

void RenderDevice::BeginWindow(Vec2 size, Color background)
{
    BeginFramebuffer(0, static_cast<int>(size.x), static_cast<int>(size.y), background);
}

void RenderDevice::BeginFramebuffer(uint32_t framebuffer, int width, int height, Color background)
{
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    Clear(width, height, background);
}

void RenderDevice::BeginTexture(const Texture& texture, Color background)
{
    LimitTexturesKept();
    // Must come before the bind, because the first call creates the framebuffer.
    currentTarget.Fit(texture.Width(), texture.Height());
    glBindFramebuffer(GL_FRAMEBUFFER, currentTarget.framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.DeviceName(), 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, currentTarget.stencil);
    Clear(texture.Width(), texture.Height(), background);
}

} // namespace engine
