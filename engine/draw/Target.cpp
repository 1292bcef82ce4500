/*
 * Lets drawing land in a texture until the object is destroyed. The constructor notes the current
 * framebuffer and viewport, then binds a framebuffer of its own with the texture as colour and a
 * packed depth and stencil buffer. The destructor undoes this, so objects must be destroyed in
 * reverse order of creation.
 */
#include "engine/draw/Target.h"

#include <GLES2/gl2.h>
#include <GLES2/gl2ext.h>

Target::Target(Texture& texture) {
    const unsigned picture = texture.getHandle();
    const int width = texture.getPixelsWide(), height = texture.getPixelsHigh();
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &frameBefore);
    glGetIntegerv(GL_VIEWPORT, viewBefore);
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture, 0);

    glGenRenderbuffers(1, &stencil);
    glBindRenderbuffer(GL_RENDERBUFFER, stencil);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8_OES, width, height);
    for (unsigned part : {GL_DEPTH_ATTACHMENT, GL_STENCIL_ATTACHMENT})
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, part, GL_RENDERBUFFER, stencil);

    // Renderer::draw() derives its scale from the viewport, so a canvas fills the whole texture.
    glViewport(0, 0, width, height);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

Target::~Target() {
    // Rebinding comes first: deleting a bound framebuffer would make framebuffer 0 current,
    // whichever was in use before.
    glBindFramebuffer(GL_FRAMEBUFFER, unsigned(frameBefore));
    glViewport(viewBefore[0], viewBefore[1], viewBefore[2], viewBefore[3]);
    glDeleteRenderbuffers(1, &stencil);
    glDeleteFramebuffers(1, &frame);
}
