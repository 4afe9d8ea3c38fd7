#pragma once

#include <array>

#include "engine/widgets/Picture.h"

// Continues its object's picture beyond the left and the right edge, where its margins are mirrored, so that a
// screen which is wider than the picture shows no end of it.
class MirroredSides : public engine::Component {
  public:
    void created() override;
    void lateFrame() override;

  private:
    std::array<engine::Ref<engine::Picture>, 2> sides;

    FIELDS(MirroredSides, engine::Component)
};
