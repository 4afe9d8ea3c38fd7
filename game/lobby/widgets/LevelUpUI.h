#pragma once

#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "game/lobby/panels/SuccessUI.h"

class UserInfo;

// The sheet that tells what a new level has brought. It gives way to a tutorial.
class LevelUpUI : public SuccessUI {
  public:
    using Callback = engine::Handler<>;

    void ShowRise(const UserInfo& profile, int before_level);
    void Initialize(const std::vector<std::string>& extraHint, Callback cb);  // keys of captions; shows it
    void Close() { object()->setActive(false); }

    void frame() override;
    void disabled() override { std::exchange(closeCB, {})(); }  // also when a root screen hides it

  private:
    std::vector<engine::Ref<engine::Label>> hint;
    Callback closeCB;

    FIELDS(LevelUpUI, SuccessUI, hint)
    ACTIONS(Close)
};
