#pragma once

#include "game/net/apidata/CampaignInfo.h"
#include "game/teams/UITeamForNormal.h"

// Stands before a campaign that needs a team of its own: it proposes one, lets the player change it, and
// saves it when it is closed.
class UIPreCheckCampaignEnter : public UIViewFlow {
  public:
    using AssetIDs = std::vector<std::string>;

    // Without `mapInfo`, for quest 0 of the campaign's area. `isDoubleCheck` lets the first team of the type
    // stand in for an empty one.
    static bool IsValidTeamData(const CampaignInfo* campaignInfo, BattleMapData::Quest mapInfo,
                                bool isDoubleCheck);
    // These two are rules for the formation.
    static std::string SetMemberRule_3v3(int selectCardIdx, const std::string& cardAsset,
                                         const BattleMapData::Quest& mapInfo);
    static AssetIDs SetMembersRule_3v3(const AssetIDs& cIDList, const BattleMapData::Quest& mapInfo);

    void Setup(std::shared_ptr<CampaignInfo> _campaignInfo, engine::Handler<> _closeCallback);

    void enabled() override;
    void Close() override;

  private:
    void NoteStoredTeams();
    void ProposeTeam();
    void OpenFormation();
    void Save();
    void PutStoredTeamsBack();
    void Finish(bool isSaved);

    engine::Ref<UITeamForNormal> teamUI;
    std::shared_ptr<CampaignInfo> campaignInfo;
    BattleMapData::Quest mapInfo;   // none unless there is something to check
    std::vector<Team> storedTeams;  // of the type, as the server has them
    bool isSaving = false;

    FIELDS(UIPreCheckCampaignEnter, UIViewFlow)
};
