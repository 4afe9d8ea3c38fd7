#pragma once

#include <memory>
#include <string_view>

#include "engine/assets/Asset.h"
#include "engine/draw/Image.h"

namespace engine {

// A picture that can be drawn. It needs no display: its pixels wait in memory until it is first drawn.
class Texture : public AssetBase {
  public:
    explicit Texture(Image image) { setImage(std::move(image)); }
    ~Texture() override;

    // From PNG or JPEG bytes; none if they are no such picture.
    static std::shared_ptr<Texture> fromBytes(std::string_view bytes);

    int width() const { return pixelSize.x; }
    int height() const { return pixelSize.y; }
    glm::ivec2 size() const { return pixelSize; }

    // Replaces the whole picture, for moving ones. The size may change.
    void setImage(Image image);

    // Drawn smaller, a picture stays smooth. Not for pictures whose parts are drawn singly, as neighbours
    // would mix, and a waste for moving ones.
    bool shrinksSmoothly = true;

    // The share of its width and height for which there are pixels. The painter asks for more, step by step,
    // before it shows the picture larger than that.
    virtual float detail() const { return 1; }
    virtual void sharpen() {}

    // The number under which OpenGL knows the picture, uploaded by now; for the painter.
    virtual unsigned handle();

  protected:
    explicit Texture(glm::ivec2 size) : pixelSize(size) {}
    void makeHandle();  // leaves it bound
    void upload(Image image);
    void forget();  // what OpenGL has of it

    glm::ivec2 pixelSize{0, 0};
    unsigned number = 0;

  private:
    Image waiting;  // pixels that OpenGL has not got yet
};

}  // namespace engine
