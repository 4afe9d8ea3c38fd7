#pragma once

#include <string>

#include "engine/motion/Tween.h"
#include "engine/widgets/Label.h"

// A typewriter: shows more and more of a text. It counts 16-bit units, but never shows half a character.
class TweenShowLabel : public engine::Tween {
  public:
    engine::Ref<engine::Label> CurrentLable;  // none: that of its object
    std::string CurrentText;
    int from = 0, to = 0;

    static TweenShowLabel* Begin(engine::Object* object, float duration, const std::string& targetText);

    int CurrentIndex() const { return mCurrentIndex; }
    void SetCurrentIndex(int index);

  private:
    void update(float factor, bool finished) override;

    int mCurrentIndex = 0;

    FIELDS(TweenShowLabel, Tween, CurrentLable, CurrentText, from, to)
};
