#pragma once

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "engine/widgets/Widget.h"

namespace engine {

enum class BarDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom };
ENUM_NAMES(BarDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom)

// Shows a value from 0 to 1 as a part of its foreground, whose size stays as it is.
class ProgressBar : public Component {
  public:
    Event<float> onChange;  // whenever the value really changes, by hand or by code

    float value() const { return ownValue; }
    void setValue(float value);

    Widget* foreground() const { return ownForeground; }
    BarDirection direction() const { return ownDirection; }
    void setDirection(BarDirection direction);

    void created() override;

  protected:
    virtual void show();
    void showPart(float from, float to);  // of the way from start to end
    bool isHorizontal() const;
    // How far along the foreground a point of the world lies, from 0 to 1 between its ends.
    float placeOf(const glm::vec3& point) const;

  private:
    float ownValue = 0;
    Ref<Widget> ownForeground;
    BarDirection ownDirection = BarDirection::LeftToRight;

    FIELDS(ProgressBar, Component, (value, value, setValue), (foreground, ownForeground),
           (direction, direction, setDirection), onChange)
};

}  // namespace engine
