#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

// The hub's strip with the player's name, level and experience.
class LobbyProfileUI : public engine::Component {
  public:
    inline static bool needForceUpdateUI = false;  // set by every merge

    void enabled() override { UpdateUI(); }
    void frame() override;
    void UpdateUI();

  private:
    engine::Ref<engine::Label> MyLvel, MyName, MyExpRate, MyExpLabel;
    engine::Ref<engine::ProgressBar> MyExpProgress;

    FIELDS(LobbyProfileUI, engine::Component, MyLvel, MyName, MyExpProgress, MyExpRate, MyExpLabel)
};
