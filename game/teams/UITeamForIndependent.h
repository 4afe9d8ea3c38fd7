#pragma once

#include "game/teams/UITeam.h"

// A formation screen that edits its caller's lists and saves nothing.
class UITeamForIndependent : public UITeam {
  public:
    using ExchangeOne =
        std::function<AssetIDs(std::shared_ptr<Card> selectCard, const AssetIDs& teammateAssetIDs)>;
    using ExchangeAllList = std::function<AssetIDs()>;

    // A `memMax` of -1 is one for each slot. The functions give the candidates in place of the usual ones.
    void Setup(SharedList member, SharedList memoryCard, int memMax, ExchangeOne exchangeOne,
               ExchangeAllList exchangeAll);
    using UITeam::Setup;

    AssetIDs GetExchangeOneForOverride(std::shared_ptr<Card> selectCard,
                                       const AssetIDs& teammateAssetIDs) override;
    AssetIDs GetExchangeAllForOverride() override;
    void SelectCardCB(const std::string& assetID) override;
    bool SelectCardCB(const AssetIDs& cIDList) override;

  private:
    ExchangeOne overwriteGetExchangeOne;
    ExchangeAllList overwriteGetExchangeAll;

    FIELDS(UITeamForIndependent, UITeam)
};
