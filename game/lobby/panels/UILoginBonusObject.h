#pragma once

#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "game/net/apidata/LoginBonus.h"

class UITemplateCard;

// The cell of one day in a login bonus: its reward and its stamps.
class UILoginBonusObject : public engine::Component {
  public:
    int day = 0;

    void Setup(bool isGot, const LoginBonusObject& reward, int today);
    bool IsSetup() const { return isSetup; }
    void Close() { isSetup = false; }

  private:
    engine::Ref<engine::Label> dayLabel;
    engine::Ref<UITemplateCard> bonus;
    engine::Ref<engine::Object> received, todayReceived;
    bool isSetup = false;

    FIELDS(UILoginBonusObject, Component, day, dayLabel, bonus, received, todayReceived)
};
