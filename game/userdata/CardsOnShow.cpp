/*
 * Stores and resolves the cards that a player puts on show. The profile holds only asset ids: one
 * reference for each SupportTime, and a list for the lobby. The getters turn these ids into cards
 * from the given list or the player's own. Reading the lobby can also write, since an empty list
 * is filled with the main card first.
 */
#include "game/userdata/CardsOnShow.h"

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace CardsOnShow {

std::shared_ptr<Card> GetRepresentCard(const UserInfo& profile, SupportTime timing, const Cards* cardList,
                                       bool isMemoryCard) {
    const Cards& cards = cardList ? *cardList : ClientData::instance().myCards;
    const std::string* assetID = profile.reference.get(engine::enumName(timing));
    std::shared_ptr<Card> chosen = assetID ? LookUp::first(cards, &Card::assetID, *assetID) : nullptr;
    // A memory card has no default, so the answer may be null here.
    if (chosen || isMemoryCard) return chosen;
    return LookUp::first(cards, &Card::id,
                         ConfigIntData::GetConfig("2_profile_personal_changeDisplay_default"));
}

bool SetRepresentCard(UserInfo& profile, SupportTime timing, const std::string& assetID, bool isMemoryCard) {
    // For a memory card an empty id clears the choice, which needs no card to be found.
    if (isMemoryCard && assetID.empty()) {
        profile.SetReference(engine::enumName(timing), "");
        return true;
    }
    Row<CardInformation> main = CardData::GetDataInfoMain(isMemoryCard);
    // Failures return before the profile is written, so the earlier choice stays.
    if (!main) return false;
    const Cards& cards = ClientData::instance().myCards;
    std::shared_ptr<Card> card = LookUp::first(cards, &Card::assetID, assetID);
    if (!card) card = LookUp::first(cards, &Card::id, main->id);
    if (!card) return false;
    profile.SetReference(engine::enumName(timing), isMemoryCard ? assetID : card->assetID);
    return true;
}

void SetLobbyDisplay(UserInfo& profile, const std::vector<std::string>& assets) {
    int most = ConfigIntData::GetConfig("2_lobbyDisplaySize");
    std::vector<std::string> shown;
    // Empty ids don't use up room: with a limit of 2, the list "", a, b, c becomes a, b.
    for (const std::string& assetID : assets)
        if (!assetID.empty() && std::ssize(shown) < most) shown.push_back(assetID);
    if (shown.empty())
        if (std::shared_ptr<Card> main = ClientData::instance().GetMainCard()) shown.push_back(main->assetID);
    profile.lobbyDisplayList = std::move(shown);
}

// The reference points into the profile, so it shows later changes to the list and must not
// outlive the profile. The list is still empty if there is no main card.
const std::vector<std::string>& GetLobbyDisplayAssetIDs(UserInfo& profile, const Card* mainCard) {
    if (!profile.lobbyDisplayList.empty()) return profile.lobbyDisplayList;
    if (!mainCard) mainCard = ClientData::instance().GetMainCard().get();
    if (mainCard) profile.AddLobbyDisplay(mainCard->assetID);
    return profile.lobbyDisplayList;
}

Cards GetLobbyDisplayCards(UserInfo& profile, const Cards* refList) {
    const ClientData& data = ClientData::instance();
    const Cards& cards = refList ? *refList : data.myCards;
    Cards shown;
    // The main card is taken from the same list as the others. The result keeps the order and
    // length of the ids, so a place in one is the same place in the other.
    for (const std::string& assetID : GetLobbyDisplayAssetIDs(profile, data.GetMainCard(&cards).get()))
        shown.push_back(LookUp::first(cards, &Card::assetID, assetID));
    return shown;
}

}  // namespace CardsOnShow
