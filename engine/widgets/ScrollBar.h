#pragma once

#include "engine/widgets/Slider.h"

namespace engine {

// Shows which part of a list is in view: 0 is its start. The player can pull the bar.
class ScrollBar : public Slider {
  public:
    ScrollBar() { setDirection(BarDirection::TopToBottom); }

    float barSize() const { return ownSize; }  // the part of the list that is in view
    void setBarSize(float size);

    void created() override;

  protected:
    void show() override;
    void follow(float place, bool isNew) override;

  private:
    float ownSize = 1;
    float grip = 0;  // where on the bar the finger took it

    FIELDS(ScrollBar, Slider, (barSize, barSize, setBarSize))
};

}  // namespace engine
