/*
 * Lets a caller have its own lists edited in the usual formation screen. The caller may pass
 * functions that supply the candidates; where one is missing, the base's choice applies. The base
 * writes an answer into the lists, and the overrides here then redraw the slots.
 */
#include "game/teams/UITeamForIndependent.h"

void UITeamForIndependent::Setup(SharedList member, SharedList memoryCard, int memMax,
                                 ExchangeOne exchangeOne, ExchangeAllList exchangeAll) {
    overwriteGetExchangeOne = std::move(exchangeOne);
    overwriteGetExchangeAll = std::move(exchangeAll);
    // Has to precede targetMembers(), which might otherwise count the slots of the multi layout.
    usesMultiMembers = false;
    if (memMax == -1) memMax = static_cast<int>(targetMembers().size());
    // A single team, so the team number and the switch buttons stay hidden.
    UITeam::Setup(std::move(member), std::move(memoryCard), memMax, 1, -1);
}

UITeam::AssetIDs UITeamForIndependent::GetExchangeOneForOverride(std::shared_ptr<Card> selectCard,
                                                                 const AssetIDs& teammateAssetIDs) {
    return overwriteGetExchangeOne ? overwriteGetExchangeOne(selectCard, teammateAssetIDs)
                                   : UITeam::GetExchangeOneForOverride(selectCard, teammateAssetIDs);
}

UITeam::AssetIDs UITeamForIndependent::GetExchangeAllForOverride() {
    return overwriteGetExchangeAll ? overwriteGetExchangeAll() : UITeam::GetExchangeAllForOverride();
}

void UITeamForIndependent::SelectCardCB(const std::string& assetID) {
    UITeam::SelectCardCB(assetID);
    Refresh();
}

bool UITeamForIndependent::SelectCardCB(const AssetIDs& cIDList) {
    const bool isFinal = UITeam::SelectCardCB(cIDList);
    // After a refusal, or halfway through the automatic team, there is nothing final to draw.
    if (isFinal) Refresh();
    return isFinal;
}
