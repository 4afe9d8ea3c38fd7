#pragma once

#include <map>

#include "game/events/campaign/UICampaignInfo.h"
#include "game/ui/screens/HasQuotes.h"

class UITeamForNormal;

// What the arenas share: the rivals whom the server has drawn, new ones, and the way into a battle with one.
class ArenaScreen : public UICampaignInfo, public HasQuotes {
  public:
    virtual void ClickEnterPVPCB(const std::string& uid);
    virtual void ShowTargetProfile(const std::string& uid);
    void SetDefenceTeam();
    static void ForgetDraws() { lastDraws.clear(); }

    bool RefreshEnemyCB_CheckCanUpdate() const { return IsRunning(); }
    bool RefreshEnemyCB_CheckCanRefresh() const { return !isUpdatingPVPInfo; }
    void RefreshEnemyCB();

    void enabled() override;
    void Close() override;
    void RefreshQuotes() override;  // a draw whose answer was lost has brought other rivals

  protected:
    struct Rules {
        double damageRate = 0, healRate = 0;
        std::string refreshKey;  // of the waiting time for new rivals
    };

    virtual Rules GetRules() const { return {}; }
    virtual void Begin() { QueryData(); }
    virtual void GetPVPInfoCB();
    virtual void FormationOpened(UITeamForNormal&) {}

    void QueryData();
    std::shared_ptr<CampaignInfo> FindCampaign() const override;
    engine::Routine<> RefreshUI() override;

  private:
    ServerAPI::callback_sro Querying(bool isForNewRivals);
    engine::Routine<> ShowRivals();
    void ShowRefreshButtons(const std::string& refreshKey);
    void EnterPVPCB(const StageReply& reply, const std::string& uid);

    // By arena, on the device's clock. The wait goes on while the lobby is gone.
    inline static std::map<std::string, int64_t> lastDraws;

    engine::Ref<UIButton> defenceBtn;
    engine::Ref<BaseScrollView> enemiesScrollView;
    engine::Ref<engine::Label> hint_damageRate, hint_healRate;

    bool isUpdatingPVPInfo = false;
    int drawsLeft = 0;          // as shown
    bool hasDrawnAnew = false;  // the waiting time begins when the new rivals are shown

    FIELDS(ArenaScreen, UICampaignInfo, defenceBtn, enemiesScrollView, hint_damageRate, hint_healRate)
    ACTIONS(SetDefenceTeam)
};
