#pragma once

#include <memory>
#include <string>

#include "engine/base/Fields.h"
#include "engine/base/Handler.h"
#include "game/masterdata/MasterTable.h"

class BattleUnitData;
class Card;
class CardInformation;
class SkillInformation;

// What the battle's screens ask of components that higher folders build.

// The large painting of a card.
class CardPicture {
  public:
    enum class AnimaitonType { AlwaysDisable = 0, AlwaysEnable = 1, ByPlayerCardData = 2 };

    virtual ~CardPicture() = default;
    virtual void Setup(const Card* card, Row<CardInformation> cardInfo, AnimaitonType type) = 0;

  private:
    INTERFACE(CardPicture)
};
ENUM_NAMES(CardPicture::AnimaitonType, AlwaysDisable, AlwaysEnable, ByPlayerCardData)

// A row of the skill picker. A click calls back with `index`.
class BattleSkillRow {
  public:
    virtual ~BattleSkillRow() = default;
    virtual void Setup(Row<SkillInformation> skill, int level, engine::Handler<int> clickCB, int index) = 0;

  private:
    INTERFACE(BattleSkillRow)
};

// A combatant's widget in the turn battle.
class CombatantWidget {
  public:
    virtual ~CombatantWidget() = default;
    virtual std::shared_ptr<BattleUnitData> GetUnitData() const = 0;

  private:
    INTERFACE(CombatantWidget)
};

// Runs the script of a quest.
class BattleScriptHost {
  public:
    virtual ~BattleScriptHost() = default;
    virtual void Setup(const std::string& script) = 0;
    virtual void InitRandomSeed(int seed) = 0;

  private:
    INTERFACE(BattleScriptHost)
};
