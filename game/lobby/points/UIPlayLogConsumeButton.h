#pragma once

#include <vector>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"
#include "game/masterdata/things/DefPointData.h"

// A button that offers one more use of a counted action, such as new goods in a shop.
class UIPlayLogConsumeButton : public engine::Component {
  public:
    DefPointType type = DefPointType::none;

    // `params` names the shop or the campaign; `cb` runs after a purchase.
    void Setup(std::vector<int> params, engine::Handler<> cb);
    Row<DefPointInformation> GetInfo() const { return defPointInfo; }
    void RecoverPoint();
    void RecoverCallback() { recoverCB(); }

  private:
    std::vector<int> paramList;
    engine::Handler<> recoverCB;
    Row<DefPointInformation> defPointInfo;

    FIELDS(UIPlayLogConsumeButton, Component, type)
    ACTIONS(RecoverPoint)
};
