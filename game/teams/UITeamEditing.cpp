// How a formation screen asks the card selector, and what it makes of the answer.
#include "game/teams/UITeam.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "game/cards/selector/CardSelector.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/language/Caption.h"
#include "game/teams/AutoTeam.h"
#include "game/teams/rules/OwnedCards.h"
#include "game/teams/rules/TeamCandidates.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

// -- Candidates --

UITeam::AssetIDs UITeam::GetExchangeOneMemberList(const Card* selectCard, const AssetIDs& teammateAssetIDs,
                                                  CardData::Type cardType) {
    return TeamCandidates::ForSlot(selectCard, teammateAssetIDs, cardType);
}

UITeam::AssetIDs UITeam::GetExchangeAllMemberList() {
    return TeamCandidates::ForWholeTeam();
}

UITeam::AssetIDs UITeam::GetExchangeOneForOverride(std::shared_ptr<Card> selectCard,
                                                   const AssetIDs& teammateAssetIDs) {
    // Asked for members only. Candidates for a memory card come straight from
    // GetExchangeOneMemberList, so an override doesn't affect them.
    return GetExchangeOneMemberList(selectCard.get(), teammateAssetIDs, CardData::Type::Unit);
}

// -- Asking --

void UITeam::ClickMember(std::shared_ptr<Card> card, int idx, const AssetIDs& teammateAssetIDs) {
    // The team's first slot holds the leader and can't be emptied, which ApplyPick checks once
    // more. The first slot of a later group is an ordinary one: in group 2 it is position 4.
    const bool canRemove = card && SlotOf(idx) != 0;
    PickOne(idx, GetExchangeOneForOverride(card, teammateAssetIDs), canRemove, CardData::Type::Unit);
}

void UITeam::ClickMemberMemoryCard(std::shared_ptr<Card> card, int idx, const AssetIDs& teammateAssetIDs) {
    // A memory card needs a member in the same position of the other list.
    if (Formation::At(*memberList, SlotOf(idx)).empty())
        return UIPopUp_::Open(Caption::Get("uipop_changeTeam"), "請先配置冒險者。", UIPopUp_::Action());
    const CardData::Type cardType = CardData::Type::MemoryCard;
    PickOne(idx, GetExchangeOneMemberList(card.get(), teammateAssetIDs, cardType), true, cardType);
}

void UITeam::PickOne(int idx, const AssetIDs& candidates, bool canRemove, CardData::Type cardType) {
    CardSelector* selector = CardSelector::GetCardSelectorUI();
    if (!selector) return;
    // The answer arrives later and carries only the card's id, so the slot is remembered here for
    // ApplyPick.
    selectCardIdx = idx;
    isSelectSupporter = false;

    const char* hintKey =
        cardType == CardData::Type::Unit ? "2_lobby_choose_team" : "2_lobby_choose_team_memoryCard";
    // The lambda settles which overload is meant, and as the call is virtual, a subclass can
    // refresh or save after the pick.
    selector->Setup(candidates, canRemove, hintKey,
                    {this, [this](const std::string& assetID) { SelectCardCB(assetID); }},
                    {this, &UITeam::CloseSelectorCB}, cardType);
    OpenSelector(*selector);
}

void UITeam::ExchangeAll() {
    CardSelector* selector = CardSelector::GetCardSelectorUI();
    if (!selector) return;
    AssetIDs chosen = *memberList;
    // Only slots in play are preselected, and the minimum keeps a short list from being padded
    // with blanks. Of 12 stored members with 4 slots in play, the first 4 are handed over.
    chosen.resize(std::min(std::ssize(chosen), static_cast<ptrdiff_t>(SlotsInPlay())));

    const auto report = [this](const AssetIDs& cIDList) { SelectCardCB(cIDList); };
    selector->Setup(CardSelector::Type::TEAM, GetExchangeAllForOverride(), chosen, memberMax, false,
                    "2_lobby_choose_teamAll", {this, report}, {this, &UITeam::CloseSelectorCB});
    OpenSelector(*selector);
}

void UITeam::OpenSelector(CardSelector& selector) {
    // The figures come back through CloseSelectorCB, or once an answer is applied or turned down
    // with a text.
    SwtichSpine(false);
    selector.SetUpBonusHintByAreaQuestID(areaID, questID);
    selector.Open();
}

void UITeam::AutoTeammate() {
    // The window is fetched at first use and kept. It is given this screen before it opens, as its
    // Team must be the one being edited.
    if (!autoUI && LobbyMode::instance())
        autoUI = LobbyMode::instance()->OpenUIByConfig<AutoTeam>("2_lobby_teamAuto");
    if (!autoUI) return;
    autoUI->Team = this;
    autoUI->Open(TeamCandidates::NO_CAP);
}

// -- One card --

int UITeam::SlotsInPlay() const {
    // In multi mode the whole team counts, whatever group is shown. Otherwise the larger number
    // wins: 4 slots with a memberMax of 1 still make 4.
    return IsMulti() ? Formation::MULTI_SIZE : std::max(memberMax, static_cast<int>(targetMembers().size()));
}

void UITeam::SelectCardCB(const std::string& assetID) {
    ApplyPick(assetID);
}

// Puts one card, or "" to empty the slot, into the lists that Edit() wraps. False means that
// neither list was touched, so a caller has nothing to save.
bool UITeam::ApplyPick(const std::string& assetID) {
    const int slot = SlotOf(selectCardIdx);
    // The selector's own target type decides which list is meant, since the id alone doesn't tell.
    const bool isUnit = CardSelector::targetCardType == CardData::Type::Unit;
    if (slot == 0 && assetID.empty() && isUnit) {
        Refuse("2_lobby_choose_team_leaderCantEmpty");
        return false;
    }
    if (slot < 0 || IsVetoed(assetID)) return false;

    SwtichSpine(true);
    if (!assetID.empty()) isSelectSupporter = IsSupportersCard(assetID);
    Formation formation = Edit();
    // An own card changes one list, according to its type; a supporter's card is placed in both.
    // Only a change of members calls for sorting.
    if (isUnit || isSelectSupporter) {
        formation.PlaceMember(slot, assetID);
        formation.SortMembers();
    }
    if (!isUnit || isSelectSupporter) formation.PlaceMemoryCard(slot, assetID);
    return true;
}

bool UITeam::IsVetoed(const std::string& assetID) {
    if (!selectCardSetMemberCallback) return false;
    // The hook gets the position in the whole team, not the one within the group, and is asked
    // about removals too, with an empty id.
    const std::string objection = selectCardSetMemberCallback(SlotOf(selectCardIdx), assetID, mapInfo);
    if (objection.empty()) return false;
    SwtichSpine(true);
    UIPopUpNoReply::Quick(objection);
    return true;
}

// A card's unique id holds that of its owner.
bool UITeam::IsSupportersCard(const std::string& assetID) const {
    const ClientData& data = ClientData::instance();
    // A card with the player's own id in it is no supporter's, and without player data the answer
    // is no as well. What remains is a supporter's unless it carries the id that the team names as
    // its origin.
    if (!data.myLocalDataCache || assetID.find(data.myLocalDataCache->seqID) != assetID.npos) return false;
    const std::string origin = data.GetTeam(teamType, selectTeamID)->UID_origin;
    return origin.empty() || assetID.find(origin) == assetID.npos;
}

void UITeam::Refuse(const std::string& captionKey) {
    UIPopUp_::Open(Caption::Get("uipop_changeTeam"), Caption::Get(captionKey),
                   {this, &UITeam::CloseSelectorCB});
}

// -- Several cards --

bool UITeam::SelectCardCB(const AssetIDs& cIDList) {
    // The automatic team is made in two steps. After the first the lists have already changed, but
    // the answer is still false, which tells overrides to wait for the second.
    return ApplySelection(cIDList) && !AutoTeam::autoTeamNotYetComplete;
}

bool UITeam::ApplySelection(const AssetIDs& cIDList) {
    // Both limits must be exceeded. With 4 slots and a memberMax of 12, ten cards pass and
    // thirteen are turned away.
    if (cIDList.size() > targetMembers().size() && std::ssize(cIDList) > memberMax) {
        engine::logWarning("WTF!? why select so many cards? " + engine::writeJson(cIDList));
        return false;
    }
    std::optional<AssetIDs> chosen = Cleaned(cIDList);
    if (!chosen) return false;

    SwtichSpine(true);
    Formation formation = Edit();
    const bool isDealt = static_cast<bool>(multiSelectCardSetMemberCallback);
    // The hook receives the list already checked for ownership and duplicates; its answer is not
    // checked again.
    if (isDealt) chosen = multiSelectCardSetMemberCallback(*chosen, mapInfo);
    if (CardSelector::targetCardType != CardData::Type::Unit) {
        formation.ReplaceMemoryCards(*chosen);
    } else if (isDealt) {
        // Not sorted, because the hook's order says who stands where. A plain selection, below,
        // has no such order to keep.
        formation.ReplaceMembers(WithRest(*chosen));
    } else {
        formation.ReplaceMembers(*chosen);
        formation.SortMembers();
    }
    return true;
}

// A hook's answer leaves the slots behind it as they are.
UITeam::AssetIDs UITeam::WithRest(AssetIDs members) const {
    // A card that the hook has moved forward leaves a blank behind, so nobody stands twice. With A
    // B C D stored and C A as the answer, the result is C, A, blank, D; B is out.
    for (size_t slot = members.size(); slot < memberList->size(); ++slot) {
        const std::string& kept = (*memberList)[slot];
        members.push_back(isAmong(kept, members) ? "" : kept);
    }
    return members;
}

// Without what the player doesn't own; none if that leaves no team.
std::optional<UITeam::AssetIDs> UITeam::Cleaned(const AssetIDs& cIDList) {
    AssetIDs chosen;
    bool hasCard = false;
    for (const std::string& assetID : cIDList) {
        if (!assetID.empty() && !OwnedCards::Find(assetID)) {
            engine::logWarning("WTF!? cannot find cardData (uuid: " + assetID + ")");
            // An unknown card leaves no gap, so those behind it move up: A, unknown, B becomes A,
            // B. Blanks that were in the selection keep their places.
            continue;
        }
        // Blanks may repeat, cards may not. One duplicate rejects the whole selection and leaves
        // the team as it was.
        if (!assetID.empty() && isAmong(assetID, chosen)) {
            Refuse("2_lobby_choose_team_cantChooseSameCard");
            return std::nullopt;
        }
        chosen.push_back(assetID);
        hasCard |= !assetID.empty();
    }
    if (hasCard) return chosen;
    Refuse("2_lobby_choose_team_cantEmpty");
    return std::nullopt;
}
