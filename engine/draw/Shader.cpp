/*
 * Joins a piece of fragment code with a common vertex shader and head to make a program. init()
 * only stores the source; use() builds the program if it doesn't belong to the current graphics
 * context, then binds it and sends all uniforms again. Source and uniform values stay in memory,
 * so a shader can be rebuilt after its context is lost.
 */
#include "engine/draw/Shader.h"

#include <GLES2/gl2.h>

#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"
#include "kit/Log.h"

namespace {

constexpr const char* vertexShader = R"(
attribute vec2 position;
attribute vec2 texCoords;
attribute vec4 colour;
uniform vec2 scale;
varying vec2 uv;
varying vec4 tint;
void main() {
    gl_Position = vec4(position * scale - 1.0, 0.0, 1.0);
    uv = texCoords;
    tint = colour;
})";

// Coordinates on a texture thousands of pixels wide need more than medium precision.
constexpr const char* fragmentHead = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
uniform sampler2D picture;
varying vec2 uv;
varying vec4 tint;
// The bias prefers the larger mipmap: the smaller one would look blurred.
vec4 colourOfPicture() { return texture2D(picture, uv, -0.4); }
)";

unsigned compile(GLenum kind, const std::string& source) {
    const unsigned shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    int done = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
    if (done) return shader;
    char reason[1024] = "";
    glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
    Log::error("can't compile a shader: %s", reason);
    return shader;
}

}  // namespace

bool Shader::init(const std::string& fragment) {
    source = fragment;
    return !source.empty();
}

Shader::~Shader() {
    // A program ends with its context, and in a new context its number may belong to another
    // program. The number 0 of a shader that was never built is ignored by OpenGL.
    if (programContext == Texture::currentContext()) glDeleteProgram(program);
}

Shader& Shader::plain() {
    // The reference is never deleted, so no destructor calls OpenGL while the process exits.
    static const RefPtr<Shader>& shader =
        *new RefPtr(create("void main() { gl_FragColor = colourOfPicture() * tint; }"));
    return *shader;
}

Shader& Shader::grey() {
    // The colour is premultiplied, so its weighted sum is too, and alpha can stay as it is.
    static const RefPtr<Shader>& shader = *new RefPtr(create(R"(
void main() {
    vec4 c = colourOfPicture() * tint;
    gl_FragColor = vec4(vec3(dot(c.rgb, vec3(0.299, 0.587, 0.114))), c.a);
})"));
    return *shader;
}

void Shader::build() {
    programContext = Texture::currentContext();
    program = glCreateProgram();
    const unsigned parts[] = {compile(GL_VERTEX_SHADER, vertexShader),
                              compile(GL_FRAGMENT_SHADER, fragmentHead + source)};
    for (unsigned part : parts) glAttachShader(program, part);
    // Locations take effect only if bound before linking. All programs share them, so the renderer
    // sets up its vertex arrays once per canvas.
    glBindAttribLocation(program, Renderer::Position, "position");
    glBindAttribLocation(program, Renderer::TexCoords, "texCoords");
    glBindAttribLocation(program, Renderer::Colour, "colour");
    glLinkProgram(program);
    for (unsigned part : parts) glDeleteShader(part);
}

void Shader::use(Size window) {
    if (programContext != Texture::currentContext()) build();
    glUseProgram(program);
    const auto location = [this](const std::string& name) { return glGetUniformLocation(program, name.c_str()); };
    // Maps points to the range -1 to 1: in a window 640 points wide, x = 480 becomes 480 * 2 / 640
    // - 1 = 0.5.
    glUniform2f(location("scale"), 2 / window.width, 2 / window.height);
    // A name that the program doesn't use has location -1, which OpenGL ignores.
    for (const auto& [name, value] : floats) glUniform1f(location(name), value);
    for (const auto& [name, value] : vectors) glUniform2f(location(name), value.x, value.y);
}
