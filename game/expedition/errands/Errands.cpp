/*
 * Answers questions about errands from the master data, the player's records and the server's
 * time. Terms::Of works out what the team on a record earns, and HasFoundMore builds on it. The
 * list functions narrow and choose errands, while Admitted feeds Ranked, and Ranked feeds
 * BestTeam. Nothing here changes the player's data.
 */
#include "game/expedition/errands/Errands.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/expedition/route/Route.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/net/ServerUtil.h"
#include "game/teams/rules/OwnedCards.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

namespace Errands {

namespace {

bool IsRunning(int id) {
    const Expedition* record = Route::RecordOf(id);
    return record && record->isStarted;
}

// A threshold of 0 or less grants no slot. With 5 needed, 4 limit breaks give 0, and 5 or more
// give 1.
int ExtraSlot(int limitBreaksNeeded, int limitBreaks) {
    return limitBreaksNeeded > 0 && limitBreaks >= limitBreaksNeeded ? 1 : 0;
}

// Compares asset IDs, so it looks for the same owned card and not for another copy of it. It stops
// at the first match; an empty list on either side shares nothing.
bool SharesMember(const AssetIDs& away, const AssetIDs& team) {
    for (int i = 0; i < std::ssize(away); ++i) {
        const auto found = std::ranges::find(team, away[i]);
        const int place = found == team.end() ? -1 : static_cast<int>(found - team.begin());
        engine::logWarning(engine::compose(">> [{0}] idx:{1}, bool:{2}", i, place, place != -1));
        if (place != -1) return true;
    }
    return false;
}

}  // namespace

// -- One errand --

Terms Terms::Of(const ExpeditionInformation& info, const Expedition* status) {
    // Sums over the whole team. Cards that the player no longer has add nothing, and without a
    // record both sums stay 0.
    int levels = 0, limitBreaks = 0;
    for (const std::string& assetID : status ? status->assetIDs : AssetIDs())
        if (const auto card = OwnedCards::Find(assetID)) {
            levels += card->GetLevel();
            limitBreaks += card->limit;
        }
    const int mostPeriods = status ? status->GetAccumulateMaxCount() : info.GetAccumulatedMax();

    Terms terms;
    // The reduction is turned into seconds here. If it is 10 and GetPerSecond gives 3600, the
    // period is 3600 - 600 = 3000 seconds, and 8 periods fill up after 24000.
    terms.currentReduceTime = info.GetReduceTimeByLevel(levels) * 60;
    terms.period = info.GetPerSecond() - terms.currentReduceTime;
    terms.expdIntervalMaxSec = terms.period * mostPeriods;
    terms.giftExtraSize = ExtraSlot(info.limitBreakForExtraGiftSize, limitBreaks);
    terms.lootExtraSize = ExtraSlot(info.limitBreakForExtraLootSize, limitBreaks);
    terms.canReceive = status && status->isStarted && status->accumulateCount > 0;
    terms.isFull = status && status->accumulateCount >= mostPeriods;
    return terms;
}

// A started errand stays listed even after its time has expired.
bool IsListed(const ExpeditionInformation& info, const Expedition* status) {
    return info.IsInTime() || !info.time().IsExpiredTime(ServerUtil::serverTime()) ||
           (status && status->isStarted);
}

bool HasFoundMore(const Expedition& status) {
    const auto info = ExpeditionData::GetDataInfo(status.id);
    if (!info || !status.isStarted) return false;
    const Terms terms = Terms::Of(*info, &status);
    const double away = (ServerUtil::serverTime() - status.startDateTime()).totalSeconds();
    // With a period of 3000 seconds and 2 finds on record, this turns true 9000 seconds after the
    // start. A period of 0 or less is ruled out first, because any time away would satisfy the
    // comparison. The 1.0 makes the product a double, which keeps long times from overflowing an
    // int.
    return !terms.isFull && terms.period > 0 && away >= terms.period * (status.accumulateCount + 1.0);
}

const char* RecallQuestion(const Expedition& status) {
    if (status.accumulateCount < 1) return "2_lobby_expedition_settleResultAsk_tooShort";
    return status.accumulateCount > status.GetAccumulateMaxCount()
               ? "2_lobby_expedition_settleResultAsk_reachMax"
               : "2_lobby_expedition_settleResultAsk";
}

// -- The list --

List All() {
    std::vector<int> ids;
    return ExpeditionData::GetAvailableData(ids);
}

List Running(List errands) {
    std::erase_if(errands, [](const auto& info) { return !IsRunning(info->id); });
    return errands;
}

// The origin card comes first and is skipped in the loop, so it appears once even if it is bound
// to itself.
std::vector<int> CardsOfCharacter(int baseCardID) {
    std::vector<int> ids = {baseCardID};
    for (const auto& card : CardData::GetPlayerCardDatas())
        if (card->originIDBind == baseCardID && card->id != baseCardID) ids.push_back(card->id);
    return ids;
}

// Required cards must all be in the filter, of the available ones a single match is enough. With
// the filter {7, 8}, an errand that requires 7 and 9 drops out, and one that admits 8 or 12 and
// requires none stays.
List ForCards(List errands, const std::vector<int>& filterCardList) {
    if (filterCardList.empty()) return errands;
    const auto isInFilter = [&](int id) { return isAmong(id, filterCardList); };
    return LookUp::all(errands, [&](const auto& info) {
        return (info->availableCards.empty() || std::ranges::any_of(info->availableCards, isInFilter)) &&
               std::ranges::all_of(info->requireCards, isInFilter);
    });
}

// The previous choice gives way only if it is in the list but out of its time, or if the list is
// empty. An ID that isn't in the list is returned as it is. Otherwise the first errand in its time
// is taken.
int Choose(const List& errands, int previousID) {
    if (errands.empty()) return NONE;
    const auto previous = LookUp::first(errands, &ExpeditionInformation::id, previousID);
    if (previousID != NONE && (!previous || previous->IsInTime())) return previousID;
    const auto first = LookUp::firstIf(errands, [](const auto& info) { return info->IsInTime(); });
    return first ? first->id : NONE;
}

// A maximum of 0 or less means no cap. Eternal errands don't count, but a started record without
// master data does.
bool IsCapReached() {
    const int processMax = ConfigIntData::GetConfig("2_lobby_expedition_processing_Max");
    const auto running =
        std::ranges::count_if(ClientData::instance().myExpedition, [](const Expedition& record) {
            const auto info = record.isStarted ? ExpeditionData::GetDataInfo(record.id) : nullptr;
            return record.isStarted && !(info && info->isEternal);
        });
    return processMax > 0 && running >= processMax;
}

// -- The team --

AssetIDs FixedTeam(const ExpeditionInformation& info) {
    // Follows the order of the required cards. A card the player lacks is logged and left out, so
    // the team can be shorter than the requirement.
    AssetIDs team;
    for (const int id : info.requireCards)
        if (const auto card = LookUp::first(ClientData::instance().myCards, &Card::id, id))
            team.push_back(card->assetID);
        else
            engine::logWarning("Invalid card ID: " + std::to_string(id));
    return team;
}

AssetIDs Admitted(AssetIDs candidates, const ExpeditionInformation& info) {
    std::erase_if(candidates, [&](const std::string& assetID) {
        const auto card = OwnedCards::Find(assetID);
        // Any other errand's record that names the card blocks it, started or not. This errand's
        // own record doesn't, so its present team remains eligible.
        const auto holdsIt = [&](const Expedition& other) {
            return other.id != info.id && isAmong(assetID, other.assetIDs);
        };
        return !card || std::ranges::any_of(ClientData::instance().myExpedition, holdsIt) ||
               CharBaseData::IsBaseChar(card->id) ||
               (!info.availableCards.empty() && !isAmong(card->id, info.availableCards));
    });
    return candidates;
}

// Unlike Admitted, this looks only at errands that have started. The count is of errands, not of
// cards.
bool IsAnyAway(const AssetIDs& team, int exceptErrandID) {
    int count = 0;
    for (const Expedition& other : ClientData::instance().myExpedition) {
        if (other.id == exceptErrandID)
            engine::logWarning("<skip> same id mission: " + std::to_string(other.id));
        else if (other.isStarted && SharesMember(other.assetIDs, team))
            ++count;
    }
    engine::logWarning("excuted asset list: " + engine::writeJson(team));
    engine::logWarning("excute count:" + std::to_string(count));
    return count > 0;
}

std::vector<std::shared_ptr<Card>> Ranked(const ExpeditionInformation& info) {
    OwnedCards::Cards cards;
    for (const std::string& assetID :
         Admitted(OwnedCards::AssetIDsOf(OwnedCards::OfType(CardData::Type::Unit)), info))
        cards.push_back(OwnedCards::Find(assetID));
    std::ranges::stable_sort(cards, std::greater(), &Card::experience);
    // The partition must be stable to keep the order by experience within both groups. If the
    // sorted cards have levels 20, 40, 25, 30 and the errand asks for 30, the result is 40, 30,
    // 20, 25.
    std::ranges::stable_partition(cards, [&](const auto& card) { return card->GetLevel() >= info.level; });
    return cards;
}

AssetIDs BestTeam(const ExpeditionInformation& info, int memberMax, int costMax) {
    AssetIDs team;
    int cost = 0;
    for (const auto& card : Ranked(info)) {
        if (std::ssize(team) >= memberMax) break;
        // The tag belongs to the next free slot, so it changes only when a card joins. Slots
        // beyond the tag list, and those with -1, take any card.
        const int tag = team.size() < info.limitTag.size() ? info.limitTag[team.size()] : -1;
        if (tag != -1 && !isAmong(tag, CardData::GetDataInfo(card->id)->GetTag())) continue;
        // Skips instead of stopping, since a cheaper card may still fit: at cost 15 of 20, a card
        // of 6 is passed over and a later one of 5 is taken.
        if (costMax != -1 && cost + card->GetCost() > costMax) continue;
        cost += card->GetCost();
        team.push_back(card->assetID);
    }
    return team;
}

}  // namespace Errands
