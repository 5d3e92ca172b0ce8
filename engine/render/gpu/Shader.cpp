/*
 * Builds the two shader programs that triangles are drawn with and sets their view transform. Both
 * share one vertex shader, which outputs premultiplied colour; Plain multiplies it by the texture,
 * Mask only decides which pixels survive. Each program is compiled on first use, so a GL context
 * must be current by then.
 */
#include "engine/render/gpu/Shader.h"

#include "engine/core/Log.h"

#include <epoxy/gl.h>

#include <string>

namespace engine {

namespace {

// Passed as the first of the two source strings, because GLSL accepts nothing but blanks and
// comments before #version.
constexpr char kHead[] = "#version 300 es\nprecision highp float;\n";

// Converts straight vertex colours to premultiplied alpha.
constexpr char kVertex[] = R"(
uniform vec4 view; // scale and offset
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
out vec2 place;
out vec4 tint;
void main() {
    place = uv;
    tint = vec4(color.rgb * color.a, color.a);
    gl_Position = vec4(position * view.xy + view.zw, 0.0, 1.0);
}
)";

// Mipmap bias of -0.5: on screens with fewer than 1080 rows
// everything is slightly minified, and fine lines would blur.
constexpr char kPlain[] = R"(
uniform sampler2D picture;
in vec2 place;
in vec4 tint;
out vec4 pixel;
void main() { pixel = texture(picture, place, -0.5) * tint; }
)";

// A discarded pixel leaves the stencil buffer untouched too. Only the texture's own alpha counts
// here, not the vertex colour.
constexpr char kMask[] = R"(
uniform sampler2D picture;
in vec2 place;
out vec4 pixel;
void main() {
    if (texture(picture, place).a < 0.5) discard;
    pixel = vec4(1.0);
}
)";

GLuint Compile(GLenum kind, const char* source)
{
    const GLuint shader = glCreateShader(kind);
    const char* parts[] = {kHead, source};
    glShaderSource(shader, 2, parts, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (!compiled) {
        std::string message(1000, '\0');
        glGetShaderInfoLog(shader, static_cast<GLsizei>(message.size()), nullptr, message.data());
        LogError("a shader failed to compile: {}", message.c_str());
    }
    return shader;
}

} // namespace

Shader::Shader(const char* vertex, const char* fragment) : program(glCreateProgram())
{
    glAttachShader(program, Compile(GL_VERTEX_SHADER, vertex));
    glAttachShader(program, Compile(GL_FRAGMENT_SHADER, fragment));
    glLinkProgram(program);
    viewPlace = glGetUniformLocation(program, "view");
}

const Shader& Shader::Plain()
{
    static const Shader shader(kVertex, kPlain); // lives as long as the GL context
    return shader;
}

const Shader& Shader::Mask()
{
    static const Shader shader(kVertex, kMask);
    return shader;
}

void Shader::Use(const Rect& view) const
{
    // Clip space runs from -1 to 1, hence the 2. For a view from x = 0 to 10 the scale is 0.2 and
    // the offset -5 * 0.2 = -1, so 0 lands on -1 and 10 on 1. The view must not be empty.
    const Vec2 scale{2 / view.Width(), 2 / view.Height()};
    const Vec2 center = view.Center();
    glUseProgram(program);
    glUniform4f(viewPlace, scale.x, scale.y, -center.x * scale.x, -center.y * scale.y);
}

} // namespace engine
