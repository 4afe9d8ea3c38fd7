#pragma once

#include <string>

#include "engine/draw/Atlas.h"
#include "engine/widgets/Widget.h"

namespace engine {

enum class FillDirection { Horizontal, Vertical, Round };
ENUM_NAMES(FillDirection, Horizontal, Vertical, Round)

// A picture of an atlas; without one of its own it uses the theme's. A name that the atlas does not hold
// draws nothing.
class Sprite : public Widget {
  public:
    AssetPtr<Atlas> atlas() const { return ownAtlas; }
    void setAtlas(AssetPtr<Atlas> atlas);
    const std::string& spriteName() const { return ownName; }
    void setSpriteName(std::string name);
    bool isValid() const { return picture() != nullptr; }
    void sizeToPicture();  // makes it as large as its picture was drawn

    // How much of it is there, 0 to 1: from the left, from the bottom, or clockwise from the top. With
    // `fillsBackwards` the other end stays.
    float fillAmount() const { return ownFill; }
    void setFillAmount(float amount);
    FillDirection fillDirection() const { return ownDirection; }
    void setFillDirection(FillDirection direction);
    bool fillsBackwards() const { return isBackwards; }
    void setFillsBackwards(bool backwards);

  protected:
    void fill(WidgetMesh& mesh) override;

  private:
    const AtlasFrame* picture() const;
    const AssetPtr<Atlas>& usedAtlas() const;

    AssetPtr<Atlas> ownAtlas;
    std::string ownName;
    float ownFill = 1;
    FillDirection ownDirection = FillDirection::Horizontal;
    bool isBackwards = false;

    FIELDS(Sprite, Widget, (atlas, atlas, setAtlas), (sprite, spriteName, setSpriteName),
           (fillAmount, fillAmount, setFillAmount), (fillDirection, fillDirection, setFillDirection),
           (fillsBackwards, fillsBackwards, setFillsBackwards))
};

}  // namespace engine
