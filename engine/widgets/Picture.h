#pragma once

#include <string>

#include "engine/widgets/Widget.h"

namespace engine {

// Shows a whole texture: a picture, or one that a camera draws into. Without one it shows nothing.
class Picture : public Widget {
  public:
    AssetPtr<Texture> texture() const { return ownTexture; }
    void setTexture(AssetPtr<Texture> texture);
    std::string textureName() const { return ownTexture ? ownTexture->name : std::string(); }
    glm::ivec2 textureSize() const { return ownTexture ? ownTexture->size() : glm::ivec2(0); }
    void sizeToPicture();

    // The part of the texture that is shown; beyond 0 to 1 it repeats.
    const Rect& uv() const { return ownUv; }
    void setUv(const Rect& uv);

    // How much of it is there, 0 to 1, clockwise from the top.
    float fillAmount() const { return ownFill; }
    void setFillAmount(float amount);

    // Width and height then always have the proportion of the texture: the one that is set decides.
    bool keepsAspect() const { return hasFixedAspect; }
    void setKeepsAspect(bool keeps);
    void setSize(glm::ivec2 size) override;

  protected:
    void fill(WidgetMesh& mesh) override;

  private:
    AssetPtr<Texture> ownTexture;
    Rect ownUv{{0, 0}, {1, 1}};
    float ownFill = 1;
    bool hasFixedAspect = false;

    FIELDS(Picture, Widget, (texture, texture, setTexture), (uv, uv, setUv),
           (fillAmount, fillAmount, setFillAmount), (keepsAspect, keepsAspect, setKeepsAspect))
};

}  // namespace engine
