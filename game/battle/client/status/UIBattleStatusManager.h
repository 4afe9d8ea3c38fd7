#pragma once

#include "game/battle/client/status/UIBuffInfo.h"

namespace engine {
class Grid;
}
class BattleUnitData;

// The turn battle's overlay of values and buffs. It comes back in each battle as the player has left it.
class UIBattleStatusManager : public engine::Component {
  public:
    inline static engine::Ref<UIBattleStatusManager> ins;
    inline static bool IsShow = false;

    static UIBattleStatusManager* GetInstance() { return ins; }

    void Show() { SetShown(true); }
    void Close() { SetShown(false); }
    void ShowBuff(const BattleUnitData& data);
    void CloseBuff();

    void created() override { ins = this; }
    void started() override;

  private:
    void SetShown(bool isShown);

    engine::Ref<UIBuffInfo> BuffObject;
    engine::Ref<engine::Grid> BuffGrid;
    UIBuffInfo::List listObjs;
    engine::Ref<engine::Object> BuffList;

    FIELDS(UIBattleStatusManager, engine::Component, BuffObject, BuffGrid, BuffList)
    ACTIONS(Show, Close, CloseBuff)
};
