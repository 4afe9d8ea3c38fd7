#pragma once

#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/TouchHandler.h"

namespace engine {

// A bar whose value the player sets by touching or dragging along it.
class Slider : public ProgressBar, public TouchHandler {
  public:
    Ref<Widget> knob;  // moves with the value

    bool isHeld() const { return held; }

    void onPress(bool isDown) override;
    void onDrag(glm::vec2 delta) override;

    void created() override;
    void disabled() override { held = false; }

  protected:
    void show() override;
    virtual void follow(float place, bool isNew);  // the finger, which is there on the bar

  private:
    bool held = false;

    FIELDS(Slider, ProgressBar, knob)
};

}  // namespace engine
