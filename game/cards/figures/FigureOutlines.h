#pragma once

#include <glm/vec4.hpp>

#include "engine/scene/Component.h"

namespace engine {
class Skeleton;
}

class MyUnitSprite;

// Keeps the silhouette of shadow mode and the battle figure's rim up to date. A display widget gets it with
// its first skeleton, so that the many which show only icons cost nothing in a frame.
class FigureOutlines : public engine::Component {
  public:
    static void AddTo(MyUnitSprite& widget);
    static bool IsShadowModeOn();

    void lateFrame() override;

  private:
    // A rim as it was last drawn: drawing one makes new materials.
    struct Rim {
        engine::Ref<engine::Skeleton> figure;
        glm::vec4 colour{0};
        int order = 0;

        void Draw(engine::Skeleton& around, const glm::vec4& inColour);
        void Close();
    };

    void UpdateSilhouette(engine::Skeleton& figure);

    engine::Ref<MyUnitSprite> widget;
    Rim silhouette, battleRim;

    FIELDS(FigureOutlines, engine::Component)
};
