#pragma once

#include "game/quests/prepare/QuestPrepareUI.h"
#include "game/ui/cards/UIChangeQuality.h"

// The preparation of ordinary quests, memories and campaigns: it adds the cost cap, the mop-up and the
// repeated battle.
class QuestPrepareUIForNormal : public QuestPrepareUI {
  public:
    engine::Handler<const BattleMapData::Quest&, int, const Action&> mopUpCB;  // count, and what to run after
    engine::Handler<int> autoContinuousCB;

    bool Setup(BattleMapData::Quest mapInfo, Action cb, std::shared_ptr<PlayerData> targetData,
               std::optional<Ranking> ranking) override;
    void UpdateAP() override;
    void UpdateGoBattleState() override;
    void GoBattle() override;

    bool CanDisplayMopup() const;
    void MopUpBattle();
    void AutoContinuousBattle();
    void AddMopUpQuality(int /*fakeID*/, int quality) { countMopUp = quality; }
    void AddAutoContinuousQuality(int /*fakeID*/, int quality) { countAutoContinuous = quality; }
    void RefreshUICallback() { UpdateAP(); }

  protected:
    void CountOn() override;

  private:
    bool IsRaidBoss() const;
    // They tell the player why not.
    bool IsWithinCostCap() const;
    bool CanPayFor(int count);

    engine::Ref<engine::Label> areaTitle, teamCostMax;
    engine::Ref<UIButton> goBattleBtn;  // without it the cost cap is not checked
    std::vector<engine::Ref<engine::Object>> bossUI;
    engine::Ref<engine::Object> wasWin;
    std::vector<engine::Ref<engine::Object>> wasWinObjList;
    engine::Ref<engine::Object> noTeamHint;
    engine::Ref<engine::Object> btnMopUp, cannotMopUpHint, bossMopupHint;
    engine::Ref<UIButton> btnContinuous;
    engine::Ref<UIChangeQuality> qualityMopUp, qualityContinuous;

    MapSpeedBattleType mapSpeedType = MapSpeedBattleType::None;
    bool canMopUp = false;
    int countMopUp = 0, countAutoContinuous = 0;
    int effectByAP = 0;  // plays that the action points pay for
    bool costTooMuch = false;

    FIELDS(QuestPrepareUIForNormal, QuestPrepareUI, areaTitle, teamCostMax, goBattleBtn, bossUI, wasWin,
           wasWinObjList, noTeamHint, btnMopUp, qualityMopUp, cannotMopUpHint, bossMopupHint, btnContinuous,
           qualityContinuous)
    ACTIONS(MopUpBattle, AutoContinuousBattle)
};
