// The order of the steps is a promise: a handler of a change event sees the collections before its own as
// they are now and those after it as they were.
#include "game/userdata/UserDataMerge.h"

#include "engine/scene/Clock.h"
#include "game/foundation/EventNote.h"
#include "game/net/NetHooks.h"
#include "game/net/ServerUtil.h"

using APIData::UserDataResponse;
using EventNote::EventName;

namespace {

// The number of places given to a team that comes without any memory cards.
constexpr size_t MEMORY_CARD_SLOTS = 4;

void logSkipped(const std::string& what) {
    engine::logWarning("[UserData] Skipped " + what);
}

// No list of the state holds null, and neither does a map that is replaced whole.
template <class Collection>
void dropNulls(Collection&) {}

template <class T>
void dropNulls(std::vector<std::shared_ptr<T>>& list) {
    // One warning covers the whole list, however many nulls were removed.
    if (std::erase(list, nullptr) > 0) logSkipped("null in a list");
}

template <class T>
void dropNulls(engine::Dictionary<std::string, std::shared_ptr<T>>& map) {
    for (auto entry = map.begin(); entry != map.end();) {
        if (!entry->second) logSkipped("null under " + entry->first);
        // erase gives the entry after the removed one, so the loop must not advance by itself;
        // that is why its header has no step.
        entry = entry->second ? std::next(entry) : map.erase(entry);
    }
}

void dropNulls(PlayerData& player) {
    dropNulls(player.cards);
    dropNulls(player.assets);
}

// Each of these two tells whether the reply had the collection.
template <class Collection>
bool replace(Collection& held, std::optional<Collection>& sent) {
    if (!sent) return false;
    // Nulls are removed from the reply itself, so those who get the reply later do not see them
    // either. It is then copied, not moved, because ProcessUpdateUserData still hands the reply to
    // its callback.
    dropNulls(*sent);
    held = *sent;
    return true;
}

template <class T>
bool replace(std::shared_ptr<T>& held, const std::shared_ptr<T>& sent) {
    // The record is shared with the reply, not copied: what a later step changes in one shows in
    // the other.
    if (sent) held = sent;
    return sent != nullptr;
}

// Leaves the held entry where the reply has null.
template <class Held, class Sent>
void mergeByKey(engine::Dictionary<std::string, Held>& held, UserDataResponse::Map<Sent>& sent) {
    if (!sent) return;
    // The test asks whether a value was sent, not whether it is zero, so a sent 0 does overwrite.
    // Keys that the reply lacks keep their entries.
    for (auto& [key, value] : *sent)
        if (value) replace(held[key], value);
}

// Stores null too, which takes the entry away for every look-up.
template <class T>
void UpdateClientData(const UserDataResponse::Map<T>& server, engine::Dictionary<std::string, T>& client) {
    if (!server) return;
    for (const auto& [key, value] : *server) client[key] = value;
}

// Carries one reply into the state, step by step. The steps share the reply, the state, one time
// stamp and a list of hints that is worked off at the end. There is no rollback: if a step throws,
// what the earlier ones stored stays. An object is meant for a single run.
class Merge {
  public:
    Merge(UserDataResponse& reply, ClientData& data) : reply(reply), data(data) {}

    // Moving a step changes what event handlers see. A handler of UpdateCard, for instance, finds
    // the new profile and items but still the old assets and teams.
    void run() {
        profile();
        possessions();
        teams();
        progressAndGifts();
        expeditionsAndFarm();
        offers();
        arrangements();
        players();
        guilds();
        countersAndNotices();
        cashierAndRewards();
        campaigns();
        // Expedition is recounted after every merge, the other kinds only when their data came.
        // Counting waits until here so that it sees all collections in their new state.
        hints.push_back(HintType::Expedition);
        data.UpdateHint(hints);
    }

  private:
    void stamp(const char* key) { data.SetUpdateTime(key, updateTime); }

    void profile() {
        if (reply.userdata) {
            // Must come before the assignment, because it compares the new level with the one in
            // the profile still held.
            rememberLevel();
            data.myProfile = reply.userdata;
            // The derived values have to be in place before the event below lets handlers read the
            // profile.
            data.myProfile->SetLvAndAP();
            netHooks.lobby.SetNeedForceUpdateUI();
            stamp("UserData");
            EventNote::TriggerEvent(EventName::UpdateUserData, EventNote::UpdateUserDataEventData());
        }
        if (replace(data.myProfilePrivate, reply.userdataprivate)) netHooks.lobby.SetNeedForceUpdateUI();
    }

    // The lobby shows a level-up some merges after it came, so one that keeps the level must not touch it.
    void rememberLevel() {
        int level = reply.userdata->GetLevel();
        int before = data.myProfile ? data.myProfile->GetLevel() : level;
        // The flag lives in the state, so it outlasts this object. The first profile is reported
        // even without a change; with none held before, its own level serves as the earlier one.
        // Later, going from 7 to 8 reports 7, and 8 to 8 reports nothing.
        bool isFirst = !std::exchange(data.hasMergedProfile, true);
        if (isFirst || before != level) netHooks.lobby.SetTmpLastLevel(before);
    }

    void possessions() {
        if (replace(data.myItems, reply.item)) {
            netHooks.lobby.SetNeedForceUpdateUI();
            stamp("Item");
            EventNote::TriggerEvent(EventName::UpdateItem, EventNote::UpdateItemEventData());
            // These four depend on what the player can pay with items, so a new item list can
            // change their counts.
            hints.insert(hints.end(), {HintType::GuildSkill, HintType::TeamTraining, HintType::Yggdrasill,
                                       HintType::ExpeditionCollection});
        }
        if (replace(data.myQualifies, reply.qualify)) stamp("Qualify");
        if (replace(data.myCards, reply.card)) {
            stamp("Card");
            EventNote::TriggerEvent(EventName::UpdateCard, EventNote::UpdateCardEventData());
        }
        if (replace(data.myAssets, reply.asset)) {
            int place = 0;
            // Numbers the assets from 0 in the order of the collection, anew each time it is
            // replaced. The pointers can be followed because replace has just removed the nulls.
            for (auto& [assetID, asset] : data.myAssets) asset->placeInState = place++;
            stamp("Asset");
        }
    }

    void teams() {
        if (!replace(data.myTeams, reply.team)) return;
        // Only an empty list is filled up, with four empty places; a list that has entries keeps
        // its length.
        for (const std::shared_ptr<Team>& team : data.myTeams)
            if (team->memoryCard.empty()) team->memoryCard.resize(MEMORY_CARD_SLOTS);
        stamp("Team");
    }

    void progressAndGifts() {
        replace(data.myQuestProgress, reply.myQuestProgress);
        replace(data.myKnightInfo, reply.myKnightInfo);
        replace(data.loginBonus, reply.loginbonus);
        replace(data.popupBanner, reply.popupBanner);
        if (replace(data.giftList, reply.giftList)) stamp("Gift");
        replace(data.giftLog, reply.giftLog);
        if (replace(data.myTask, reply.taskList)) {
            stamp("Task");
            EventNote::TriggerEvent(EventName::UpdateTask, EventNote::UpdateTaskEventData());
        }
    }

    void expeditionsAndFarm() {
        if (reply.myExpedition) data.UpdateExpeditionList(*reply.myExpedition);
        replace(data.myExpeditionReward, reply.myExpeditionReward);
        if (replace(data.myFarming, reply.myFarming)) {
            hints.push_back(HintType::Farming);
            EventNote::TriggerEvent(EventName::UpdateFarming, EventNote::UpdateFarmingEventData());
        }
        if (replace(data.myFarmingCraftingRecipe, reply.myFarmingCraftingRecipe)) {
            hints.push_back(HintType::Crafting);
            EventNote::TriggerEvent(EventName::UpdateFarmingCraftingRecipe,
                                    EventNote::UpdateFarmingCraftingRecipeEventData());
        }
    }

    void offers() {
        replace(data.gachaList, reply.gachaList);
        replace(data.gachaRateList, reply.gachaRateList);
        replace(data.gachaEnsureRateList, reply.gachaEnsureRateList);
        replace(data.gachaExtraEnsureCountList, reply.gachaExtraEnsureCountList);
        replace(data.shopList, reply.shopList);
        if (!reply.goodsList) return;
        // Unlike mergeByKey, a shop sent without goods has its list emptied. Shops that the reply
        // does not name keep theirs.
        for (auto& [shop, goods] : *reply.goodsList)
            if (!replace(data.goodsList[shop], goods)) data.goodsList[shop].clear();
        hints.push_back(HintType::Shop);
    }

    void arrangements() {
        UpdateClientData(reply.preset, data.preset);
        // An empty castle is treated like none at all and leaves the held one in place.
        if (reply.castle && !reply.castle->empty()) replace(data.myCastle, reply.castle);
    }

    void players() {
        replace(data.speedFriendList, reply.speedFriendList);
        // The social lists keep only ids, while the players themselves go to playerProfile. A type
        // that is missing or null in the reply keeps its old list.
        if (reply.socialList)
            for (const auto& [type, listed] : *reply.socialList)
                if (listed) data.socialList[type] = storePlayers(*listed);
        socialGifts(data.social_giftreceiver, reply.social_giftreceiver);
        socialGifts(data.social_giftsender, reply.social_giftsender);
        replace(data.chatList, reply.chatList);
        // Cleans the cards and assets inside each player before the records are shared with the
        // state. A null player is passed over here but still stored by UpdateClientData, which
        // hides the entry held so far.
        if (reply.chatProfile)
            for (const auto& [uid, player] : *reply.chatProfile)
                if (player) dropNulls(*player);
        UpdateClientData(reply.chatProfile, data.playerProfile);
        mergeByKey(data.talkID, reply.talkID);
    }

    // Gives their ids.
    std::vector<std::string> storePlayers(const ClientData::Shared<PlayerData>& listed) {
        std::vector<std::string> uids;
        for (const std::shared_ptr<PlayerData>& player : listed) {
            if (!player || !player->profile || player->profile->UID.empty()) {
                logSkipped("a player without an id");
                continue;
            }
            dropNulls(*player);
            uids.push_back(player->profile->UID);
            // Stored under the id just added, so each id in the result has a record behind it. A
            // player already known is replaced.
            data.playerProfile[uids.back()] = player;
        }
        return uids;
    }

    void socialGifts(std::vector<std::string>& held, const UserDataResponse::List<std::string>& sent) const {
        if (!sent) return;
        // With "a" held and "b" sent, an adding reply gives "a", "b" and any other gives just "b".
        // Nothing is checked for duplicates.
        if (!reply.social_gift_isAdder) held.clear();
        held.insert(held.end(), sent->begin(), sent->end());
    }

    void guilds() {
        if (reply.knightFreeList)
            for (const auto& [type, listed] : *reply.knightFreeList)
                if (listed) data.knightFreeList[type] = storeGuilds(*listed);
        replace(data.knightActionLog, reply.knightActionLog);
    }

    // Gives those that could be stored.
    ClientData::Shared<KnightInfo> storeGuilds(const ClientData::Shared<KnightInfo>& listed) {
        ClientData::Shared<KnightInfo> stored;
        for (const std::shared_ptr<KnightInfo>& guild : listed) {
            if (!guild || guild->knightUID.empty()) {
                logSkipped("a guild without an id");
                continue;
            }
            // Unlike the social lists, the list keeps the records themselves, and knightProfile
            // shares the same ones under their ids.
            stored.push_back(guild);
            data.knightProfile[guild->knightUID] = guild;
        }
        return stored;
    }

    void countersAndNotices() {
        replace(data.flags, reply.flags);
        replace(data.playLogs, reply.playLogs);
        replace(data.benefit, reply.benefit);
        // Assigned without asking whether it was sent, so a reply without a notice clears the held
        // one.
        data.myNotify = reply.Notify;  // the server repeats it until it is confirmed
        if (!reply.hints) return;
        mergeByKey(data.myHints, reply.hints);
        // Notes the server's time for each hint that was sent, a count of 0 included. Hints not in
        // the reply keep their earlier time.
        for (const auto& [key, count] : *reply.hints)
            if (count) data.hintsCameAt[key] = ServerUtil::serverTime();
        hints.push_back(HintType::Character);
    }

    void cashierAndRewards() {
        // Goes through a local list because the products are handed over by SetProductList and not
        // assigned to a field here.
        if (CashierData::Products products; replace(products, reply.productList)) {
            CashierData::GetInstance().SetProductList(products);
            hints.push_back(HintType::Cashier);
        }
        replace(CashierData::GetInstance().cashPriceList, reply.cashPriceList);
        replace(data.rewardList, reply.rewardList);
        replace(data.bonusList, reply.bonusList);
        replace(data.noResponseNotify, reply.noResponseNotify);
    }

    void campaigns() {
        // Campaigns can be taken away by a null from the server, while the collections merged by
        // key below keep their entry in that case.
        UpdateClientData(reply.campaignInfo, data.campaignInfo);
        if (reply.campaignInfo) stamp("campaign");
        mergeByKey(data.ranking, reply.ranking);
        mergeByKey(data.rankingKnight, reply.rankingKnight);
        mergeByKey(data.pvpInfo, reply.pvpInfo);
        mergeByKey(data.battleList, reply.battleList);
        mergeByKey(data.wbInfo, reply.wbInfo);
        mergeByKey(data.buttonList, reply.buttonList);
    }

    UserDataResponse& reply;
    ClientData& data;
    // Read once when the object is made, so all collections stamped in one merge carry the same
    // time.
    const int64_t updateTime = engine::time().now().ticks;
    std::vector<HintType> hints;
};

void mergeRates(ClientData::RatesByGacha& held, const UserDataResponse::List<GachaRateInfo>& sent) {
    if (!sent) return;
    // Clearing needs a pass of its own: with two rates for gacha 5, clearing in the loop that adds
    // would leave only the second. Gachas that were not sent keep their rates.
    for (const GachaRateInfo& rate : *sent) held[rate.gachaID].clear();
    for (const GachaRateInfo& rate : *sent) held[rate.gachaID].push_back(rate);
}

}  // namespace

void MergeUserData(UserDataResponse& reply, ClientData& data) {
    Merge(reply, data).run();
}

void MergeGachaBoxes(const UserDataResponse& reply, ClientData& data) {
    // Boxes are added or replaced one by one by id, so those from earlier replies remain.
    if (reply.gachaList)
        for (const std::shared_ptr<GachaInfo>& box : *reply.gachaList)
            if (box) data.item_gachaList[box->id] = box;
    mergeRates(data.item_gachaRateList, reply.gachaRateList);
    mergeRates(data.item_gachaEnsureRateList, reply.gachaEnsureRateList);
    UpdateClientData(reply.gachaExtraEnsureCountList, data.item_gachaExtraEnsureCountList);
}
