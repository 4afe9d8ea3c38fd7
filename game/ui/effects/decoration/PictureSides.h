#pragma once

#include <array>

#include "engine/widgets/Picture.h"

// Continues its object's picture beyond the left and the right edge, so that a screen which is wider than the
// picture shows no end of it: with what is drawn there, or else with its mirror image. A picture that ends
// with the design goes on to the edge of a taller screen: with more of its texture, or else with its
// outermost row.
class PictureSides : public engine::Component {
  public:
    void created() override;
    void lateFrame() override;

  private:
    struct Side {
        float direction = 1;
        engine::Ref<engine::Picture> picture;
        engine::AssetPtr<engine::Texture> drawn;  // none if the picture ends at its edge
    };

    void LookBeyond(const engine::AssetPtr<engine::Texture>& texture);
    static void Place(const Side& side, const engine::Picture& picture, float room);
    void GoOn(const engine::Picture& picture, int end);

    std::array<Side, 2> sides;
    std::array<engine::Ref<engine::Picture>, 2> ends;  // below and above
    engine::AssetPtr<engine::Texture> continued;

    FIELDS(PictureSides, engine::Component)
};
