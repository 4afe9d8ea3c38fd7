#pragma once

#include <optional>

#include "game/masterdata/records/Team.h"
#include "game/teams/UITeam.h"
#include "game/teams/slots/UIMember_friend.h"
#include "game/ui/screens/HasQuotes.h"

// The formation screen of the player's stored teams. Each change is made in the stored team and sent to the
// server at once; one that fails is taken back.
class UITeamForNormal : public UITeam, public HasQuotes {
  public:
    using Action = engine::Handler<>;

    int teamCostMax = -1;             // -1: no cap
    bool skipUpdateTeammate = false;  // the opener saves, when it is done
    Action updateTeamCB;              // after each change of the team, and each change to another

    static UITeamForNormal* GetActiveUITeam();
    static std::string ShownSupporter();  // the friend whose card an open formation shows; "" for none

    // -- Set-up and showing (UITeamForNormal.cpp) --
    // All that a quest needs, in order. Without `teamType`, for the quest's own.
    void SetupForQuest(const BattleMapData::Quest& quest, Action updateTeamCB,
                       const std::string& teamType = "");
    // The team tab: all types, no quest, and of each team only the first four.
    void SetupFreeEditor();

    void Setup(std::optional<std::vector<std::string>> teamTypeList);  // none: all types
    void Setup(SharedList member, SharedList memoryCard, int memMax, int teamMax, int selectId) override;
    void SetupAbountMapInfo(const BattleMapData::Quest& mapInfo, Action updateTeamCB);
    void SetupFriendStatus(bool canSupport, int costMax, Action updateTeamCB);

    engine::Routine<> UpdateTeamList() override;
    void UpdateTeammateCallback();  // reads the stored team anew, and shows it
    void RefreshQuotes() override { UpdateTeammateCallback(); }
    void NextTeamType() { SwitchTeamType(1); }
    void LastTeamType() { SwitchTeamType(-1); }
    void GetOtherWaveOrBattleTeam(int teamNumber, engine::Toggle* toggle);

    std::shared_ptr<Team> StoredTeam() const;

    void created() override;
    void Close() override;  // refuses an empty team
    void CloseWithOpener() override;

    // -- Editing and saving (UITeamForNormalSaving.cpp) --
    AssetIDs GetExchangeOneForOverride(std::shared_ptr<Card> selectCard,
                                       const AssetIDs& teammateAssetIDs) override;
    AssetIDs GetExchangeAllForOverride() override;
    void SelectCardCB(const std::string& cardID) override;
    bool SelectCardCB(const AssetIDs& cIDList) override;
    void AutoTeammate() override;

    void SelectSupporter();
    void SelectSupporterCB(const std::string& uid);  // "": none
    void ResetSupporterData();

  protected:
    void ForgetOpener() override;
    void TeamSwitched() override;

  private:
    void SwitchTeamType(int step);
    void UpdateTeamUI();
    void SetVisibleByTeamType();
    void UpdateExtraBG(const std::string& path);
    void UpdateCostUI();
    std::shared_ptr<Team> BindStoredTeam();

    void FixMemberCount();
    void Save(const std::shared_ptr<Team>& team, const Team& before);
    void Send(const std::shared_ptr<Team>& team, const Team& before);
    void DropSupporter();
    void ShowSupporter();

    inline static std::vector<engine::Ref<UITeamForNormal>> teamUIList;

    // A preview follows the player's choice of team; it never chooses, trims or saves.
    bool isPreview = false;
    engine::Ref<engine::Object> extraBGRoot;
    engine::Ref<UIButton> changeAllBtn, autoTeamBtn;
    engine::Ref<UIMember_friend> supportUI;
    engine::Ref<engine::Object> supportUsingHint;
    engine::Ref<UIButton> supportBtn;
    engine::Ref<engine::Object> changeTeamTypeUIRoot;
    engine::Ref<engine::Label> teamTypeLabel;
    engine::Ref<UIButton> nextTeamTypeBtn, lastTeamTypeBtn;
    std::vector<engine::Ref<engine::Object>> invisibleObj;  // for the types that the configuration names

    engine::Ref<engine::Object> extraBG;
    std::string extraBGPath;
    std::vector<std::string> teamTypeList;
    int teamTypeIdx = 0;
    bool isFreeEditor = false;
    std::optional<Team> beforeAutoTeam;  // between the two steps of the automatic team

    FIELDS(UITeamForNormal, UITeam, isPreview, extraBGRoot, changeAllBtn, autoTeamBtn, supportUI,
           supportUsingHint, supportBtn, changeTeamTypeUIRoot, teamTypeLabel, nextTeamTypeBtn,
           lastTeamTypeBtn, invisibleObj)
    ACTIONS(NextTeamType, LastTeamType, SelectSupporter, ResetSupporterData, GetOtherWaveOrBattleTeam)
};
