#pragma once

#include "engine/draw/Texture.h"

namespace engine {

// A texture that cameras draw into.
class RenderTexture : public Texture {
  public:
    explicit RenderTexture(glm::ivec2 size, int depthBits = 0, int antiAliasing = 1);
    ~RenderTexture() override;

    int depthBits() const { return depth; }
    int antiAliasing() const { return samples; }

    void clear(const glm::vec4& colour);  // and the depth
    void release();                       // gives back the memory; the next use makes it anew, empty
    void resize(glm::ivec2 size);         // the picture is lost

    Image capture();  // what it shows; empty while drawing is switched off

    unsigned handle() override;

    // For the painter: what is drawn between the two calls goes into this texture.
    void bind();
    void finish();

  private:
    void make();

    int depth;
    int samples;
    unsigned frame = 0, depthBuffer = 0;
    unsigned smoothFrame = 0, smoothColour = 0;  // with anti-aliasing: drawn here first
};

}  // namespace engine
