#pragma once

#include "engine/scene/Component.h"
#include "engine/widgets/Label.h"
#include "game/ui/cards/StarAnimation.h"

class BattleMapInformation;

// One star of a quest, lit once it is earned, and what earns it.
class ConditionUIStar : public engine::Component {
  public:
    engine::Ref<StarAnimation> starReacher;
    engine::Ref<engine::Label> condition;

    void Setup(int idx, const BattleMapInformation& mapInfo, bool isReach);

  private:
    FIELDS(ConditionUIStar, engine::Component, starReacher, condition)
};
