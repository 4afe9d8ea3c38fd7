#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/media/AudioClip.h"
#include "game/net/apidata/CampaignInfo.h"
#include "game/net/apidata/EconomyReplies.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIViewFlow.h"

// Base of the four games of the fair. The server decides everything: a game fetches its table when it opens,
// asks for the outcome of each play, and only shows it. Its `displayType` names it to the server.
//
// The routines run on the screen, so closing it ends the show; what was won is merged all the same.
class CasinoGame : public UIViewFlow {
  public:
    void Close() override;

  protected:
    using Settings = CampaignInfo::Casino;
    using Voices = std::vector<engine::AssetPtr<engine::AudioClip>>;
    using ResultPart = std::optional<CasinoResult> APIData::GetCasinoResult::*;

    enum class Play { Dropped, Failed, Decided };  // dropped: the gate was taken and nothing was sent

    // Closes the screen and gives false if there is no fair or it doesn't have this game.
    bool FindCampaign(std::shared_ptr<Settings> CampaignInfo::* game);

    // None after a failure, whose dialog closes the screen. A `rowCount` of 0 takes any number of rows.
    template <class TableRow>
    engine::Routine<std::optional<std::vector<TableRow>>> RequestTable(size_t rowCount = 0);
    // A decided play leaves its outcome in `resultData`; a failed one has had its dialog.
    engine::Routine<Play> RequestPlay(std::string type, ResultPart part,
                                      std::optional<ServerAPI::NumbersByKey> bet = {});
    virtual bool CanShow(const CasinoResult&) const { return true; }

    int CoinID() const { return campaignInfo->items.front(); }
    void PlayMusic(const std::string& track);
    void ShowCoins();
    static void Say(const Voices& voices);

    std::shared_ptr<CampaignInfo> campaignInfo;
    std::shared_ptr<Settings> settings;  // of this game
    std::optional<CasinoResult> resultData;

  private:
    FailureDialog TableFailure();
    static engine::Wait FreeGate();
    void GetCasinoResultCB(const std::optional<CasinoResult>& result);

    engine::Ref<UITemplateCard> coin;  // not one that updates itself: it would tell the prize too early
    bool isGotResultFinish = false;

    FIELDS(CasinoGame, UIViewFlow, coin)
};

template <class TableRow>
engine::Routine<std::optional<std::vector<TableRow>>> CasinoGame::RequestTable(size_t rowCount) {
    using Reply = APIData::GetCasinoData<TableRow>;
    struct Answer {
        bool hasCome = false;
        std::optional<std::vector<TableRow>> rows;
    };
    // Of this opening alone: a late answer to an earlier one must not ready the game.
    const auto answer = std::make_shared<Answer>();
    const auto ServerResponseCB = [this, answer, rowCount](Reply& reply) {
        if (!reply.casinoData || (rowCount > 0 && reply.casinoData->size() != rowCount))
            return TableFailure().Show(ServerAPI::RESULT_EMPTY, "");
        answer->rows = std::move(reply.casinoData);
    };

    co_await FreeGate();
    ServerAPI::GetCasinoData(displayType, Request(this, TableFailure())
                                              .WithoutOverlay()
                                              .Finally([answer] { answer->hasCome = true; })
                                              .template MergeAndRead<Reply>(ServerResponseCB));
    co_await engine::until([answer] { return answer->hasCome; });
    co_return answer->rows;
}
