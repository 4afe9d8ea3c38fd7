#pragma once

#include <string>
#include <vector>

#include "engine/widgets/Toggle.h"

// The game's toggle: like its button it sounds and obeys the tutorial.
class UIToggle : public engine::Toggle {
  public:
    inline static std::vector<engine::Ref<UIToggle>> eventToggle;  // those with an id, for the tutorial

    std::string toggleID;
    bool playAudioSFX = true;

    void RegisterID();  // for an id given while the toggle is shown

    void onClick() override;

    void enabled() override;
    void destroyed() override;

  private:
    FIELDS(UIToggle, Toggle, toggleID, playAudioSFX)
};
