/*
 * Points the graphics context at a texture for the lifetime of one object. The constructor saves
 * the bound framebuffer and the viewport before it changes them, and the destructor puts them
 * back, so nested objects must end in reverse order. The texture starts out transparent and the
 * stencil empty.
 */
#include "engine/draw/RenderTarget.h"

#include <GLES2/gl2.h>
#include <GLES2/gl2ext.h>

RenderTarget::RenderTarget(Texture& texture) {
    const unsigned picture = texture.getHandle();
    const int width = texture.getPixelsWide(), height = texture.getPixelsHigh();
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &lastFramebuffer);
    glGetIntegerv(GL_VIEWPORT, lastViewport);
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture, 0);

    // ES 2 has no joint attachment point for depth and stencil, so the one packed buffer is
    // attached to both.
    glGenRenderbuffers(1, &stencil);
    glBindRenderbuffer(GL_RENDERBUFFER, stencil);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8_OES, width, height);
    for (unsigned part : {GL_DEPTH_ATTACHMENT, GL_STENCIL_ATTACHMENT})
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, part, GL_RENDERBUFFER, stencil);

    glViewport(0, 0, width, height);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

RenderTarget::~RenderTarget() {
    glBindFramebuffer(GL_FRAMEBUFFER, unsigned(lastFramebuffer));
    glViewport(lastViewport[0], lastViewport[1], lastViewport[2], lastViewport[3]);
    glDeleteRenderbuffers(1, &stencil);
    glDeleteFramebuffers(1, &framebuffer);
}
