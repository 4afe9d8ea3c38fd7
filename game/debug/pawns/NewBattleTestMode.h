#pragma once

#include <vector>

#include "engine/scene/Component.h"

class BattlePawn;

// A prototype of the lane battle: pawns of two sides walk towards each other along the z axis, the allies
// from the lower end.
class NewBattleTestMode : public engine::Component {
  public:
    static inline engine::Ref<NewBattleTestMode> Instance;

    std::vector<engine::Ref<BattlePawn>> Ally, Enemy;

    // The foremost of a side, the earlier of equals; none if all are far behind their own end of the lane.
    BattlePawn* GetNearestAlly() const;
    BattlePawn* GetNearestEnemy() const;

    void started() override { Instance = this; }

    FIELDS(NewBattleTestMode, Component, Ally, Enemy)
};
