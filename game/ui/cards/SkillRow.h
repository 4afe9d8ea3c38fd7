#pragma once

#include <memory>

#include "engine/base/Fields.h"
#include "engine/base/Handler.h"
#include "game/masterdata/MasterTable.h"

namespace engine {
class Object;
}

class Card;
class CardInformation;
struct CardSkillLimited;

// The row that tells of one skill of a card, as the folders below game/cards see it.
class SkillRow {
  public:
    using Request = engine::Handler<int>;  // with the skill's id

    virtual ~SkillRow() = default;

    // Without `isUseMyCards` the card counts as new: level 1, no limit break.
    virtual void Setup(engine::Object* parentUI, std::shared_ptr<Card> card, Row<CardInformation> cardInfo,
                       const CardSkillLimited& skillLimited, int idx, bool isUseMyCards,
                       Request refineCB = {}, Request awakenCB = {}) = 0;

  private:
    INTERFACE(SkillRow)
};
