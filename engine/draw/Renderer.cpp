#include "engine/draw/Renderer.h"

#include <GLES2/gl2.h>

#include <cmath>
#include <string>

#include "kit/Log.h"

namespace {

enum Attribute { At, Place, Colour };

constexpr const char* vertexShader = R"(
attribute vec2 at;
attribute vec2 place;
attribute vec4 colour;
uniform vec2 scale;
varying vec2 spot;
varying vec4 tint;
void main() {
    gl_Position = vec4(at * scale - 1.0, 0.0, 1.0);
    spot = place;
    tint = colour;
})";

// Thousands of pixels wide, a texture needs more than the medium precision.
constexpr const char* fragmentHead = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
uniform sampler2D picture;
varying vec2 spot;
varying vec4 tint;
)";

constexpr const char* plain = "void main() { gl_FragColor = texture2D(picture, spot) * tint; }";
constexpr const char* grey = R"(
void main() {
    vec4 c = texture2D(picture, spot) * tint;
    gl_FragColor = vec4(vec3(dot(c.rgb, vec3(0.299, 0.587, 0.114))), c.a);
})";
constexpr const char* alpha = "void main() { gl_FragColor = tint * texture2D(picture, spot).a; }";
constexpr const char* cutShape = R"(
uniform float threshold;
void main() {
    if (texture2D(picture, spot).a * tint.a <= threshold) discard;
    gl_FragColor = tint;
})";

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
    Log::error("a shader does not compile: %s", reason);
    return shader;
}

}  // namespace

Renderer::Program Renderer::build(const char* body) {
    Program made;
    made.handle = glCreateProgram();
    const unsigned shaders[] = {compile(GL_VERTEX_SHADER, vertexShader),
                                compile(GL_FRAGMENT_SHADER, std::string(fragmentHead) + body)};
    for (unsigned shader : shaders) glAttachShader(made.handle, shader);
    glBindAttribLocation(made.handle, At, "at");
    glBindAttribLocation(made.handle, Place, "place");
    glBindAttribLocation(made.handle, Colour, "colour");
    glLinkProgram(made.handle);
    for (unsigned shader : shaders) glDeleteShader(shader);
    made.scale = glGetUniformLocation(made.handle, "scale");
    made.threshold = glGetUniformLocation(made.handle, "threshold");
    return made;
}

Renderer::Renderer() : shadings{build(plain), build(grey), build(alpha)}, cut(build(cutShape)) {
    glGenTextures(1, &white);
    glBindTexture(GL_TEXTURE_2D, white);
    const uint8_t pixel[] = {255, 255, 255, 255};
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixel);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
}

Renderer::~Renderer() {
    for (const Program& shading : shadings) glDeleteProgram(shading.handle);
    glDeleteProgram(cut.handle);
    glDeleteTextures(1, &white);
}

void Renderer::draw(const Canvas& drawn) {
    canvas = &drawn;
    if (canvas->joined.empty()) return;
    glGetIntegerv(GL_VIEWPORT, view);
    const Canvas::Box& window = canvas->clips[0].box;
    scale[0] = float(view[2]) / window.right;
    scale[1] = float(view[3]) / window.top;

    // The driver takes the vertices from where they are: with buffers of its own it would copy them once more.
    glBindBuffer(GL_ARRAY_BUFFER, 0);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, 0);
    const Canvas::Vertex& first = canvas->vertices.front();
    const auto attribute = [](Attribute which, int size, GLenum type, const void* data) {
        glEnableVertexAttribArray(which);
        glVertexAttribPointer(which, size, type, type == GL_UNSIGNED_BYTE, sizeof first, data);
    };
    attribute(At, 2, GL_FLOAT, &first.at);
    attribute(Place, 2, GL_FLOAT, &first.place);
    attribute(Colour, 4, GL_UNSIGNED_BYTE, &first.colour);

    // Others have used the context since the last picture.
    program = texture = stencil = 0;
    blend = Blend::Normal;
    glActiveTexture(GL_TEXTURE0);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);

    uint32_t clip = ~0u;
    for (const Canvas::Joined& group : canvas->joined) {
        if (group.look.clip != clip) apply(canvas->clips[clip = group.look.clip]);
        apply(group.look.style);
        triangles(group.look);
    }
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);
}

void Renderer::triangles(const Canvas::Run& run) {
    glDrawElements(GL_TRIANGLES, GLsizei(run.count), GL_UNSIGNED_INT, &canvas->indices[run.first]);
}

void Renderer::use(const Program& wanted) {
    if (wanted.handle == program) return;
    program = wanted.handle;
    glUseProgram(program);
    const Canvas::Box& window = canvas->clips[0].box;
    glUniform2f(wanted.scale, 2 / window.right, 2 / window.top);
}

void Renderer::apply(const Canvas::Style& style) {
    use(shadings[size_t(style.shading)]);
    const unsigned wanted = style.texture ? style.texture->getHandle() : white;
    if (wanted != texture) glBindTexture(GL_TEXTURE_2D, texture = wanted);
    if (style.blend == blend) return;
    blend = style.blend;
    glBlendFunc(GL_ONE, blend == Blend::Screen ? GL_ONE_MINUS_SRC_COLOR : GL_ONE_MINUS_SRC_ALPHA);
}

// A pixel counts by its middle, as it does for triangles.
void Renderer::scissor(const Canvas::Box& box) {
    const auto pixel = [](float at) { return int(std::ceil(at - 0.5f)); };
    const int left = pixel(box.left * scale[0]), right = pixel(box.right * scale[0]);
    const int bottom = pixel(box.bottom * scale[1]), top = pixel(box.top * scale[1]);
    glScissor(view[0] + left, view[1] + bottom, std::max(0, right - left), std::max(0, top - bottom));
}

void Renderer::apply(const Canvas::Clip& clip) {
    if (clip.stencil != stencil) apply(clip.stencil);
    scissor(clip.box);
}

void Renderer::apply(uint32_t wanted) {
    stencil = wanted;
    if (stencil == 0) return glDisable(GL_STENCIL_TEST);
    scissor(canvas->stencils[stencil].box);
    glEnable(GL_STENCIL_TEST);
    glClear(GL_STENCIL_BUFFER_BIT);
    glColorMask(false, false, false, false);
    const int level = mark(stencil);
    glColorMask(true, true, true, true);
    glStencilFunc(GL_EQUAL, level, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
}

int Renderer::mark(uint32_t which) {
    if (which == 0) return 0;
    const Canvas::Stencil& shape = canvas->stencils[which];
    const int around = mark(shape.around);
    // What is marked counts up from the mark around it. Inverted, all of that counts up and the shapes count down
    // again.
    int from = around;
    GLenum change = GL_INCR;
    if (shape.inverted) {
        glStencilFunc(GL_EQUAL, around, 0xFF);
        glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
        use(shadings[0]);
        triangles({{}, 0, 0, 0, 6, {}});
        from = around + 1;
        change = GL_DECR;
    }
    glStencilFunc(GL_EQUAL, from, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, change);
    for (uint32_t i = shape.first; i < shape.first + shape.count; ++i) {
        const Canvas::Run& run = canvas->shapes[i];
        apply(run.style);
        if (shape.threshold < 1) {
            use(cut);
            glUniform1f(cut.threshold, shape.threshold);
        }
        triangles(run);
    }
    return around + 1;
}
