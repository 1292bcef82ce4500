/*
 * Turns the batches of a canvas into OpenGL calls. draw() brings the context into a known state
 * and points it at the canvas's vertices; then, for each batch, it applies the clip if that
 * changed, applies the style and draws the triangles. Shader, texture, blend and stencil are
 * cached to skip repeated calls. The cache holds for one draw() only and is reset at its start
 * together with the state it mirrors. Stencil shapes go through the same functions as visible
 * ones, which keeps the cache true.
 */
#include "engine/draw/Renderer.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <cmath>

// Only the discard matters in this shader: it leaves a pixel's stencil value unchanged. The colour
// is masked off whenever the shader runs.
Renderer::Renderer()
    : alphaTest(Shader::create(R"(
uniform float threshold;
void main() {
    if (texture2D(picture, uv).a * tint.a <= threshold) discard;
    gl_FragColor = tint;
})")) {
    // A white pixel times the tint is the tint, so shapes without a texture can use the plain
    // shader too.
    Pixels pixel = Pixels::blank(1, 1);
    std::fill_n(pixel.data.get(), pixel.size(), 255);
    white = Texture::create(pixel);
}

void Renderer::draw(const Canvas& drawn) {
    canvas = &drawn;
    if (canvas->batches.empty()) return;
    glGetIntegerv(GL_VIEWPORT, viewport);
    const Canvas::Box& window = canvas->clips[0].box;
    scale[0] = float(viewport[2]) / window.right;
    scale[1] = float(viewport[3]) / window.top;

    // Client-side vertex arrays: a buffer object would need one more copy.
    glBindBuffer(GL_ARRAY_BUFFER, 0);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, 0);
    const Canvas::Vertex& first = canvas->vertices.front();
    const auto attribute = [](Attribute which, int size, GLenum type, const void* data) {
        glEnableVertexAttribArray(which);
        glVertexAttribPointer(which, size, type, type == GL_UNSIGNED_BYTE, sizeof first, data);
    };
    attribute(Position, 2, GL_FLOAT, &first.position);
    attribute(TexCoords, 2, GL_FLOAT, &first.texCoords);
    attribute(Colour, 4, GL_UNSIGNED_BYTE, &first.colour);

    // Other code may have changed the context's state since the last frame.
    shader = nullptr;
    texture = stencil = 0;
    blend = Blend::Normal;
    glActiveTexture(GL_TEXTURE0);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);

    uint32_t clip = ~0u;
    for (const Canvas::Batch& batch : canvas->batches) {
        if (batch.merged.clip != clip) apply(canvas->clips[clip = batch.merged.clip]);
        // Applied after the clip, whose stencil shapes may have changed the shader, texture and
        // blend.
        apply(batch.merged.style);
        triangles(batch.merged);
    }
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);
}

void Renderer::triangles(const Canvas::Run& run) {
    glDrawElements(GL_TRIANGLES, GLsizei(run.count), GL_UNSIGNED_INT, &canvas->indices[run.first]);
}

void Renderer::use(Shader& wanted) {
    if (&wanted == shader) return;
    shader = &wanted;
    const Canvas::Box& window = canvas->clips[0].box;
    shader->use({window.right, window.top});
}

void Renderer::apply(const Canvas::Style& style) {
    use(style.shader ? *style.shader : Shader::plain());
    const unsigned wanted = (style.texture ? style.texture : white.get())->getHandle();
    if (wanted != texture) glBindTexture(GL_TEXTURE_2D, texture = wanted);
    if (style.blend == blend) return;
    blend = style.blend;
    glBlendFunc(GL_ONE, blend == Blend::Screen ? GL_ONE_MINUS_SRC_COLOR : GL_ONE_MINUS_SRC_ALPHA);
}

// A pixel is inside if its centre is, as for triangles.
void Renderer::scissor(const Canvas::Box& box) {
    // An edge at 10.5 becomes 10 and one at 10.6 becomes 11. Boxes that share an edge round it
    // alike, so they neither overlap nor leave a gap.
    const auto pixel = [](float at) { return int(std::ceil(at - 0.5f)); };
    const int left = pixel(box.left * scale[0]), right = pixel(box.right * scale[0]);
    const int bottom = pixel(box.bottom * scale[1]), top = pixel(box.top * scale[1]);
    // A negative size would be an OpenGL error and leave the old scissor in force.
    glScissor(viewport[0] + left, viewport[1] + bottom, std::max(0, right - left), std::max(0, top - bottom));
}

void Renderer::apply(const Canvas::Clip& clip) {
    if (clip.stencil != stencil) apply(clip.stencil);
    // Set last, since drawing a stencil leaves the scissor at the stencil's own box.
    scissor(clip.box);
}

void Renderer::apply(uint32_t wanted) {
    stencil = wanted;
    if (stencil == 0) return glDisable(GL_STENCIL_TEST);
    scissor(canvas->stencils[stencil].box);
    glEnable(GL_STENCIL_TEST);
    glClear(GL_STENCIL_BUFFER_BIT);
    glColorMask(false, false, false, false);
    const int level = drawStencil(stencil);
    glColorMask(true, true, true, true);
    glStencilFunc(GL_EQUAL, level, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
}

// The recursion draws the outermost stencil first. Inside a stencil of level 1, shapes raise
// pixels from 1 to 2, and 2 is returned. Overlapping shapes count once, because a raised pixel no
// longer equals 1.
int Renderer::drawStencil(uint32_t which) {
    if (which == 0) return 0;
    const Canvas::Stencil& shape = canvas->stencils[which];
    const int around = drawStencil(shape.enclosing);
    // Shapes increment the value of the enclosing stencil. Inverted, the whole enclosing area is incremented and the
    // shapes decrement it again.
    int from = around;
    GLenum change = GL_INCR;
    if (shape.inverted) {
        glStencilFunc(GL_EQUAL, around, 0xFF);
        glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
        use(Shader::plain());
        triangles({{}, 0, 0, 0, 6, {}});
        from = around + 1;
        change = GL_DECR;
    }
    glStencilFunc(GL_EQUAL, from, 0xFF);
    glStencilOp(GL_KEEP, GL_KEEP, change);
    for (uint32_t i = shape.first; i < shape.first + shape.count; ++i) {
        const Canvas::Run& run = canvas->shapes[i];
        apply(run.style);
        // From 1 up, whole triangles count; below that, pixels with at most this alpha stay out of
        // the stencil.
        if (shape.threshold < 1) {
            alphaTest->set("threshold", shape.threshold);
            shader = nullptr;  // makes use() send the new threshold
            use(*alphaTest);
        }
        triangles(run);
    }
    return around + 1;
}
