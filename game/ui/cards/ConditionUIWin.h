#pragma once

#include "engine/scene/Component.h"
#include "engine/widgets/Label.h"

class BattleMapInformation;

// A row that tells one of the conditions on which a quest is won.
class ConditionUIWin : public engine::Component {
  public:
    engine::Ref<engine::Label> condition;

    void Setup(int idx, const BattleMapInformation& mapInfo);

  private:
    FIELDS(ConditionUIWin, engine::Component, condition)
};
