#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"

// Level and experience before and after a gain. Its template may leave out any widget.
class UIChangeExperience : public engine::Component {
  public:
    void Setup(int expOrigeTotal, int expCurve, int lvMax, bool isOtherPlayerData);
    // With `cullingWhenMax` the gain stops just short of the end of the highest level.
    void UpdateUI(int64_t expAdder, bool cullingWhenMax);

  private:
    engine::Ref<engine::Label> levelForOrige, levelForOrige_Max, levelForAfter, levelForAfter_Max;
    engine::Ref<engine::ProgressBar> expForOrigeSlider, expForAfterSlider;
    engine::Ref<engine::Label> expForOrigeLabel, expForOrigeLabel_Max, expForAfterLabel, expForAfterLabel_Max;

    int expOrige = 0, expCurve = 0, levelMax = 0;
    bool isOtherPlayerData = false;

    FIELDS(UIChangeExperience, engine::Component, levelForOrige, levelForOrige_Max, levelForAfter,
           levelForAfter_Max, expForOrigeSlider, expForOrigeLabel, expForOrigeLabel_Max, expForAfterSlider,
           expForAfterLabel, expForAfterLabel_Max)
};
