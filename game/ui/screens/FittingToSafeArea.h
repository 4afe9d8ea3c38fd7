#pragma once

#include <glm/vec2.hpp>

#include "engine/base/Device.h"
#include "engine/base/EnumNames.h"
#include "engine/scene/Component.h"

enum class SafeAreaSide { BottomLeft, Left, TopLeft, Top, TopRight, Right, BottomRight, Bottom };
ENUM_NAMES(SafeAreaSide, BottomLeft, Left, TopLeft, Top, TopRight, Right, BottomRight, Bottom)

// Moves its object out of the screen's notch and rounded corners, once, and then switches itself off.
class FittingToSafeArea : public engine::Component {
  public:
    using Side = SafeAreaSide;

    Side side = Side::Left;  // where the object stands
    glm::vec2 pixelOffset{0, 0};

    void CheckVellum();  // keeps the widget's own anchors from undoing the shift
    static engine::ScreenArea GetSafeArea() { return engine::device().safeArea(); }

    void created() override { CheckVellum(); }
    void enabled() override { CheckVellum(); }
    void frame() override;

  private:
    glm::vec2 Shift() const;

    FIELDS(FittingToSafeArea, Component, side, pixelOffset)
};
