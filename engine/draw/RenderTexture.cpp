/*
 * Gives a texture framebuffers to draw into, made at first use and not in the constructor. Drawing
 * happens between begin() and finish(). With anti-aliasing it goes to a multisampled buffer that
 * finish() resolves into the texture, otherwise straight into the texture. Afterwards the default
 * framebuffer is bound, except in handle(), which restores the one it found.
 */
#include "engine/draw/RenderTexture.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <glm/common.hpp>
#include <utility>

#include "engine/draw/Graphics.h"

namespace engine {

// Sides below 1 become 1, because a framebuffer with an empty attachment is incomplete.
RenderTexture::RenderTexture(glm::ivec2 size, int depthBits, int antiAliasing)
    : Texture(glm::max(size, glm::ivec2(1))),
      depthBits(depthBits),
      antiAliasing(antiAliasing) {}

RenderTexture::~RenderTexture() {
    release();
}

void RenderTexture::clear(const glm::vec4& colour) {
    if (!canDraw()) return;
    begin();
    // The colour is stored multiplied by its alpha: (1, 0, 0, 0.5) clears to (0.5, 0, 0, 0.5).
    glClearColor(colour.r * colour.a, colour.g * colour.a, colour.b * colour.a, colour.a);
    glClear(GL_COLOR_BUFFER_BIT);
    finish();
}

void RenderTexture::release() {
    if (!canDraw()) return;
    // The zeros left behind make the next use call make() again, and a second release() harmless,
    // as OpenGL ignores the number 0.
    const unsigned frames[] = {std::exchange(frame, 0), std::exchange(smoothFrame, 0)};
    glDeleteFramebuffers(2, frames);
    const unsigned colour = std::exchange(smoothColour, 0);
    glDeleteRenderbuffers(1, &colour);
    const unsigned texture = std::exchange(number, 0);
    glDeleteTextures(1, &texture);
}

void RenderTexture::resize(glm::ivec2 size) {
    release();
    pixelSize = glm::max(size, glm::ivec2(1));
}

// Asked for in the midst of painting, which has to go on where it was.
unsigned RenderTexture::handle() {
    if (number) return number;
    GLint painted = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &painted);
    make();
    glBindFramebuffer(GL_FRAMEBUFFER, painted);
    return number;
}

void RenderTexture::make() {
    makeHandle();
    // Without data the content is undefined, so the clear below is what makes it empty.
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width(), height(), 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, number, 0);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    if (antiAliasing <= 1) return;

    GLint most = 1;
    // More samples than the driver allows would be an error, so the wish is cut to its limit.
    glGetIntegerv(GL_MAX_SAMPLES, &most);
    glGenRenderbuffers(1, &smoothColour);
    glBindRenderbuffer(GL_RENDERBUFFER, smoothColour);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, std::min(antiAliasing, most), GL_RGBA8, width(),
                                     height());
    glGenFramebuffers(1, &smoothFrame);
    glBindFramebuffer(GL_FRAMEBUFFER, smoothFrame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, smoothColour);
    glClear(GL_COLOR_BUFFER_BIT);
}

void RenderTexture::begin() {
    if (!number) make();
    glBindFramebuffer(GL_FRAMEBUFFER, smoothFrame ? smoothFrame : frame);
    glViewport(0, 0, width(), height());
}

void RenderTexture::finish() {
    // The texture shows nothing of an anti-aliased drawing before this copy, which merges the
    // samples of each pixel.
    if (smoothFrame) {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, smoothFrame);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, frame);
        glBlitFramebuffer(0, 0, width(), height(), 0, 0, width(), height(), GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

Image RenderTexture::capture() {
    if (!canDraw()) return Image();
    if (!number) make();
    // Reads the resolved frame, since pixels can't be read directly from a multisampled one.
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    Image image = readPixels(size());
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    return image;
}

}  // namespace engine
