#pragma once

#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "game/ui/screens/UIViewAnimate.h"

class LoginBonus;
class UILoginBonusObject;

// The calendar of one login bonus. It destroys itself a while after closing, unless it is opened again.
class UILoginBonusPanel : public UIViewAnimate {
  public:
    // False, and closed, if there is nothing to show. `cb` runs once, when the player closes it.
    bool Open(const std::string& campaignID, engine::Handler<bool> cb = {});
    void Close();
    void ToDestroySelf() { object()->destroy(); }

  private:
    const LoginBonus* FindDueBonus(const std::string& campaignID) const;
    void ShowDays(const LoginBonus& campaign);

    engine::Ref<engine::Label> timeLabel;
    std::string timeFormat_begin, timeFormat_end;
    std::vector<engine::Ref<UILoginBonusObject>> bonusList;
    engine::Ref<engine::Label> msg;
    engine::Ref<engine::Object> MsgWidget;
    engine::Handler<bool> closeCB;

    FIELDS(UILoginBonusPanel, UIViewAnimate, timeLabel, timeFormat_begin, timeFormat_end, bonusList, msg,
           MsgWidget)
    ACTIONS(Close, ToDestroySelf)
};
