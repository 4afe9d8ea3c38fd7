#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/widgets/Widget.h"

// Shows the variant of a picture for the language that the player had when the screen was built: the asset
// with the language's tag as its ending. Without such a variant the picture stays as it is.
class Localizer_Vellum2D : public engine::Component {
  public:
    engine::Ref<engine::Widget> target;  // on the object of the picture
    std::string bundleName, assetName;

    void created() override;
    void LoadLocalizer2D();

  private:
    std::string langTag;

    FIELDS(Localizer_Vellum2D, engine::Component, target, bundleName, assetName)
    ACTIONS(LoadLocalizer2D)
};
