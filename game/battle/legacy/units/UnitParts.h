#pragma once

#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

// Shows the points of a unit's shield.
class UIBattleShield : public engine::Component {
  public:
    engine::Ref<engine::Label> Label;

    void Open() { object()->setActive(true); }
    void Close() { object()->setActive(false); }

    FIELDS(UIBattleShield, Component, Label)
    ACTIONS(Open, Close)
};

// One icon in a unit's row of buffs.
class BuffObject : public engine::Component {
  public:
    engine::Ref<engine::Label> stack;
    engine::Ref<engine::Sprite> Icon;

    FIELDS(BuffObject, Component, stack, Icon)
};

// Where a unit is touched. `Token` marks it while it may be chosen as a target.
class TargetToken : public engine::Component {
  public:
    engine::Ref<engine::Sprite> Token;

    FIELDS(TargetToken, Component, Token)
};
