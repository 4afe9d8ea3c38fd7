#pragma once

#include "engine/draw/Texture.h"

namespace engine {

// A texture that cameras draw into. As an asset it is a text of its size and anti-aliasing.
class RenderTexture : public Texture {
  public:
    explicit RenderTexture(glm::ivec2 size, int depthBits = 0, int antiAliasing = 1);
    ~RenderTexture() override;

    const int depthBits;     // only remembered: pictures lie on each other in the order they are drawn
    const int antiAliasing;  // samples for each pixel

    void clear(const glm::vec4& colour = glm::vec4(0));
    void release();                // gives back the memory; the next use makes it anew, empty
    void resize(glm::ivec2 size);  // the picture is lost

    Image capture();  // what it shows; empty while drawing is switched off

    unsigned handle() override;

    // For the painter: what is drawn between the two calls goes into this texture.
    void begin();
    void finish();

  private:
    void make();

    unsigned frame = 0;
    unsigned smoothFrame = 0, smoothColour = 0;  // with anti-aliasing pictures are drawn here first
};

}  // namespace engine
