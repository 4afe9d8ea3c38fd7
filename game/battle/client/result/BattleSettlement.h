#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/scene/Routine.h"
#include "game/battle/core/BattleDataCacheCopy.h"
#include "game/foundation/Hold.h"
#include "game/net/ServerAPI.h"
#include "game/net/apidata/BattleReplies.h"

namespace engine {
class Object;
}
class BattleUnitData;
class CampaignInfo;
class UIBattleRes;

// All that follows a decided battle, of either kind: stars and rest records, the report to the server, the
// result screen, and from there the way back to the lobby or into the next battle. A member of the scene's
// controller, which is its host; answers that come after its end are dropped.
//
// BattleSettlement.cpp holds the report and the result screen, BattleSettlementNext.cpp the next battle.
class BattleSettlement : public engine::Referable {
  public:
    // Where the kinds of battle differ.
    class Host {
      public:
        virtual ~Host() = default;

        // What a `PassedInTurns` star is compared with. Only a victory asks.
        virtual int GetPassedTurns() const = 0;
        virtual void PlayEndMusic(BATTLE_RESULT /*result*/) {}
        virtual void OnReportAccepted(BATTLE_RESULT /*result*/) {}
        virtual engine::Object* GetResultPanelParent() const = 0;
        virtual engine::Object* GetFallbackPanel(bool isWin) const = 0;  // without a result template
        virtual void CloseControllUI() = 0;
        virtual void SetBlackMaskActive(bool active) = 0;
        // The next opponent is drawn from the first so many of those listed.
        virtual int CountOpponentCandidates(int listed) const { return listed; }
        // The cache is cleared already; what is left is to switch to the lobby.
        virtual void LeaveBattle(bool isReportAccepted) = 0;
    };

    // The unit as the battle has left it; none for one that never took part.
    using UnitAtEnd = std::function<const BattleUnitData*()>;

    explicit BattleSettlement(Host& host) : host(host) {}

    // While the battle is built: starts the rest records anew, and adds one.
    void Begin(Row<BattleMapInformation> map, std::shared_ptr<PlayerData> supporterData);
    void AddRestPoint(const BattleUnitData& unit, UnitAtEnd atEnd);

    // Reports the battle, unless it is one of practice or memory. Only the first call counts. A replay is
    // judged by the host instead.
    void ExitBattle(BATTLE_RESULT result);
    void BackToLobby();
    void BackToLobbyNoMoreAutoNext();

    void SettleAutoNextCB();
    void SettleAutoAgainCB();
    void SettleAutoLoopCB(const std::string& type);

    // The star conditions that a victory after so many turns or ticks earns.
    static std::vector<int> EarnedStars(const BattleMapInformation& map, int passedTurns);

  private:
    using GatedCommand = bool (*)(ServerAPI::callback_sro);

    engine::Routine<> SendWhenFree(GatedCommand send, ServerAPI::callback_sro cb);
    void Send(GatedCommand send, ServerAPI::callback_sro cb);

    void LeaveUnreported();
    void CompleteRestPoints() const;
    void SendReport();
    void ExitBattleCB(const ServerResponseObject& response);
    void RetrySilently();
    void ShowResult(const APIData::ExitBattleResult& reply);
    engine::Object* OpenResultScreen(bool isWin) const;
    void InitializeResultScreen(UIBattleRes& screen, const std::shared_ptr<BattleResult>& rewards);
    void Leave(bool stopsAutoNext);

    void PrepareNextBattle();
    void EnterQuest(int questID);
    void EnterBattle(BattleStart battle);
    void EnterBattleCB(const ServerResponseObject& response);
    void SetUpdateUserData();
    void GetPVPInfoCB();
    void AutoEnterPVP(const std::string& uid);
    void AutoEnterPVPCB(const ServerResponseObject& response);
    void GetCampaignInfoCB();
    void AutoEnterCampaign(const CampaignInfo& campaign);
    void AutoEnterCampaignCB(const ServerResponseObject& response, const std::string& type);
    std::shared_ptr<APIData::OverwriteMapResult> TakeOverwrite(const ServerResponseObject& response,
                                                               const std::string& failedKey);
    ServerAPI::callback_sro MergeThen(bool triggerLobbyThings, const std::string& failedKey,
                                      ServerAPI::callback_sro next);
    void Fail(const std::string& message);

    Host& host;
    Row<BattleMapInformation> map;
    std::shared_ptr<PlayerData> supporterData;
    std::vector<UnitAtEnd> unitsAtEnd;  // by rest record
    BattleDataCacheCopy cacheCopy;
    int apiRetryTimes = -1;
    int apiRetryTimeMax = -1;
    bool hasEnded = false;
    bool isReportAccepted = false;
    bool hasLeft = false;
    Hold loading;  // on the way to the next rival or boss
};
