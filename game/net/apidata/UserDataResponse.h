#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/masterdata/features/BannerData.h"
#include "game/masterdata/records/Expedition.h"
#include "game/masterdata/records/PlayerData.h"
#include "game/masterdata/records/Qualify.h"
#include "game/masterdata/records/QuestProgress.h"
#include "game/masterdata/records/TaskProgress.h"
#include "game/masterdata/things/FarmingCraftingRecipeData.h"
#include "game/net/apidata/BattleEnemyData.h"
#include "game/net/apidata/Benefit.h"
#include "game/net/apidata/ButtonControllerDataByServer.h"
#include "game/net/apidata/CampaignInfo.h"
#include "game/net/apidata/CardDisplay.h"
#include "game/net/apidata/CashierData.h"
#include "game/net/apidata/ChatLog.h"
#include "game/net/apidata/ExpeditionReward.h"
#include "game/net/apidata/FarmingInfo.h"
#include "game/net/apidata/GachaInfo.h"
#include "game/net/apidata/GachaRateInfo.h"
#include "game/net/apidata/GiftReceived.h"
#include "game/net/apidata/GoodsInfo.h"
#include "game/net/apidata/KnightActionLog.h"
#include "game/net/apidata/LoginBonus.h"
#include "game/net/apidata/Notify.h"
#include "game/net/apidata/PlayLog.h"
#include "game/net/apidata/Preset.h"
#include "game/net/apidata/RankingKnight.h"
#include "game/net/apidata/Response.h"
#include "game/net/apidata/ShopInfo.h"
#include "game/net/apidata/UserInfoPrivate.h"

namespace APIData {

// The reply of most commands: the parts of the player's state that have changed. What the reply leaves out or
// gives as null is none here, and the client keeps what it has; an empty list empties the collection.
// Records behind a shared pointer are the very ones that the client state takes over.
class UserDataResponse : public Response {
  public:
    template <class T>
    using List = std::optional<std::vector<T>>;
    template <class T>
    using SharedList = List<std::shared_ptr<T>>;
    template <class T>
    using Map = std::optional<engine::Dictionary<std::string, T>>;
    template <class T>
    using SharedMap = Map<std::shared_ptr<T>>;

    bool reEnterLobby = false;

    // The player and what the player owns
    std::shared_ptr<UserInfo> userdata;
    std::shared_ptr<UserInfoPrivate> userdataprivate;
    List<Item> item;
    List<Qualify> qualify;
    SharedList<Card> card;
    SharedMap<Asset> asset;
    SharedList<Team> team;
    SharedMap<Preset> preset;
    SharedList<Castle> castle;

    // Progress
    std::optional<QuestProgress> myQuestProgress;
    List<TaskProgress> taskList;
    List<Expedition> myExpedition;
    List<ExpeditionReward> myExpeditionReward;
    List<FarmingInfo> myFarming;
    SharedList<FarmingCraftingRecipeInformation> myFarmingCraftingRecipe;
    List<std::string> flags;
    List<PlayLog> playLogs;
    SharedList<Benefit> benefit;

    // Gifts and rewards
    SharedMap<LoginBonus> loginbonus;
    SharedList<Gift> giftList;
    SharedList<GiftReceived> giftLog;
    List<Stuff> rewardList, bonusList;
    std::string responsePrefab_uiBundle,
        responsePrefab_uiAsset;  // a screen of results for the caller to open

    // Offers
    SharedList<GachaInfo> gachaList;
    List<GachaRateInfo> gachaRateList, gachaEnsureRateList;
    Map<int> gachaExtraEnsureCountList;
    SharedList<ShopInfo> shopList;
    Map<SharedList<GoodsInfo>> goodsList;
    SharedList<CashierData::Product> productList;
    List<CashierData::Price> cashPriceList;

    // Other players and guilds
    List<std::string> speedFriendList;
    Map<SharedList<PlayerData>> socialList;
    List<std::string> social_giftsender, social_giftreceiver;
    bool social_gift_isAdder = false;  // the two lists add to the client's
    List<ChatLog> chatList;
    SharedMap<PlayerData> chatProfile;
    Map<std::optional<int>> talkID;
    std::shared_ptr<KnightInfo> myKnightInfo;
    Map<SharedList<KnightInfo>> knightFreeList;
    List<KnightActionLog> knightActionLog;

    // Campaigns
    SharedMap<CampaignInfo> campaignInfo, pvpInfo;
    SharedMap<CampaignInfo> wbInfo{std::in_place};
    Map<List<BattleEnemyData>> battleList;
    Map<List<Ranking>> ranking;
    Map<List<RankingKnight>> rankingKnight;

    // The lobby
    std::shared_ptr<::Notify> Notify;
    SharedList<::Notify> noResponseNotify;
    SharedList<BannerInformation> popupBanner;
    Map<std::optional<int>> hints;
    SharedMap<ButtonControllerDataByServer> buttonList{std::in_place};

    // Sent, but of no use to the client
    SharedList<Card> memorycard;
    List<CardDisplay> carddisplay;
    std::string heroAssetID;

    bool reEnterTitle() const { return reLogin; }

    FIELDS(UserDataResponse, Response, reEnterLobby, userdata, userdataprivate, item, qualify, card,
           memorycard, asset, team, loginbonus, popupBanner, carddisplay, myKnightInfo, myQuestProgress,
           giftList, giftLog, taskList, myExpeditionReward, myExpedition, myFarming, myFarmingCraftingRecipe,
           gachaList, gachaRateList, gachaEnsureRateList, gachaExtraEnsureCountList, shopList, goodsList,
           castle, speedFriendList, chatList, knightFreeList, knightActionLog, flags, playLogs, benefit,
           preset, ranking, rankingKnight, socialList, social_giftsender, social_giftreceiver,
           social_gift_isAdder, chatProfile, Notify, hints, talkID, heroAssetID, rewardList, bonusList,
           noResponseNotify, responsePrefab_uiAsset, responsePrefab_uiBundle, productList, cashPriceList,
           campaignInfo, pvpInfo, battleList, wbInfo, buttonList)
};

}  // namespace APIData
