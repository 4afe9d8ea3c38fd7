/*
 * Declares a list row that shows a runner and owns no betting logic: the stake lives in Table,
 * which the race manager reads directly.
 */
#pragma once

#include "engine/widgets/Label.h"
#include "game/cards/figures/MyUnitSprite.h"
#include "game/events/fair/race/CasinoRaceBetArea.h"
#include "game/net/apidata/CasinoData.h"
#include "game/ui/lists/BaseScrollViewObject.h"

// A runner in the list of the race: figure, form, pay and stake.
class CasinoRaceItem : public BaseScrollViewObject {
  public:
    engine::Ref<CasinoRaceBetArea> Table;

    // `idx` is the row's index from 0 and affects only the figure's depth.
    void Setup(const CasinoData::Race& data, int idx);

  private:
    engine::Ref<engine::Label> TitleText, NameText, payValue, staValue, wisValue, powValue, lukValue;
    engine::Ref<MyUnitSprite> Character;

    FIELDS(CasinoRaceItem, BaseScrollViewObject, TitleText, NameText, payValue, staValue, wisValue, powValue,
           lukValue, Character, Table)
};
