#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Handler.h"
#include "game/masterdata/things/ItemData.h"
#include "game/net/ServerResponseObject.h"
#include "game/net/apidata/FarmingCraftingLog.h"
#include "game/net/apidata/HintType.h"
#include "game/net/apidata/LocalDataCacheObject.h"
#include "game/net/apidata/SocialListType.h"
#include "game/net/apidata/UserDataResponse.h"

namespace APIData {
class ClientInfo;
}

// The one copy on the device of what the server says about the player, and the questions that screens ask of
// it. The merge of replies (ProcessUpdateUserData.h) writes it. A merge replaces whole collections: keep
// shared pointers and copies across one, never plain pointers or references. Lists hold no null.
class ClientData {
  public:
    template <class T>
    using Shared = std::vector<std::shared_ptr<T>>;
    template <class T>
    using Map = engine::Dictionary<std::string, T>;
    template <class T>
    using SharedMap = Map<std::shared_ptr<T>>;
    using Recipe = FarmingCraftingRecipeInformation;
    using RatesByGacha = engine::Dictionary<int, std::vector<GachaRateInfo>>;

    static constexpr auto LOCAL_CACHE_FILE_NAME_USER_DATA = "userDataCache";

    // Who plays; each is none until the title or a merge has set it
    std::shared_ptr<LocalDataCacheObject> myLocalDataCache;
    std::shared_ptr<APIData::ClientInfo> clientInfo;
    std::shared_ptr<UserInfo> myProfile;
    std::shared_ptr<UserInfoPrivate> myProfilePrivate;

    // What the player owns and has arranged
    std::vector<Item> myItems;
    std::vector<Qualify> myQualifies;
    Shared<Card> myCards;
    SharedMap<Asset> myAssets;
    Shared<Team> myTeams;
    SharedMap<Preset> preset;  // may hold null
    Shared<Castle> myCastle;
    int combatGuildSkills = 0;
    int localTotalCardBp = -1;

    // Progress
    QuestProgress myQuestProgress;
    std::optional<std::vector<int>> myOpenArea;  // none until the quest screen has fetched it
    std::vector<TaskProgress> myTask;
    std::vector<Expedition> myExpedition;
    std::vector<ExpeditionReward> myExpeditionReward;
    std::vector<FarmingInfo> myFarming;
    Shared<Recipe> myFarmingCraftingRecipe;
    std::optional<std::vector<FarmingCraftingLog>> farmingCraftingLogs;  // newest first; none until fetched
    std::vector<std::string> flags;
    std::vector<PlayLog> playLogs;
    Benefit::List benefit;

    // Gifts, and the rewards of the last action that had any
    SharedMap<LoginBonus> loginBonus;
    Shared<Gift> giftList;
    Shared<GiftReceived> giftLog;
    std::vector<Stuff> rewardList, bonusList;

    // Offers; those named item_ are of the boxes that items open
    Shared<GachaInfo> gachaList;
    std::vector<GachaRateInfo> gachaRateList, gachaEnsureRateList;
    Map<int> gachaExtraEnsureCountList;
    engine::Dictionary<int, std::shared_ptr<GachaInfo>> item_gachaList;
    RatesByGacha item_gachaRateList, item_gachaEnsureRateList;
    Map<int> item_gachaExtraEnsureCountList;
    Shared<ShopInfo> shopList;
    Map<Shared<GoodsInfo>> goodsList;

    // Other players
    SharedMap<PlayerData> playerProfile;       // by user id; may hold null
    Map<std::vector<std::string>> socialList;  // user ids by type of list
    std::vector<std::string> speedFriendList, social_giftsender, social_giftreceiver;
    std::vector<ChatLog> chatList;
    Map<int> talkID;
    Shared<Card> targetTempPlayerCards;  // of the player whom the detail of a ranking shows
    Shared<Asset> targetTempAsset;

    // Guilds
    std::shared_ptr<KnightInfo> myKnightInfo;
    SharedMap<KnightInfo> knightProfile;  // by guild id
    Map<Shared<KnightInfo>> knightFreeList;
    std::vector<KnightActionLog> knightActionLog;

    // Campaigns, by type
    SharedMap<CampaignInfo> campaignInfo;  // may hold null
    SharedMap<CampaignInfo> pvpInfo, wbInfo;
    Map<std::vector<BattleEnemyData>> battleList;
    Map<std::vector<Ranking>> ranking;
    Map<std::vector<RankingKnight>> rankingKnight;

    // The lobby
    Shared<BannerInformation> popupBanner;
    std::shared_ptr<Notify> myNotify;
    Shared<Notify> noResponseNotify;
    Map<int> myHints;
    Map<engine::DateTime> hintsCameAt;  // by the server's clock; some count seconds down from then
    SharedMap<ButtonControllerDataByServer> buttonList;
    bool hasMergedProfile = false;

    // Creating the state, at the first use and in Reset, takes every handler off the event bus.
    static ClientData& instance();
    static void Reset();

    // What the device keeps, flags and logs (ClientData.cpp)
    void UpdateLocalDataCache(std::string UID, std::string pID, std::string deviceID);
    int GetTeamStatus(const std::string& teamType);  // the team that was last chosen of that type
    void UpdateTeam(const std::string& teamType, int selectID);
    int GetCurrentCombatGuildSkill() const;  // 0 if none is learned
    void SetCurrentCombatGuildSkill(int id);
    bool HasFlag(const std::string& flag) const;
    void SetFlag(const std::string& flag) const;  // it is held once the server has answered
    void AddFarmingCraftingLog(FarmingCraftingLog logData);
    void UpdateFarmingCraftingLogs(std::vector<FarmingCraftingLog> logList);
    void UpdateExpeditionList(const std::vector<Expedition>& list, int64_t updateTicks = -1);
    void UpdateHint(const std::vector<HintType>& updateList) const;
    // Widgets keep the device's ticks of their last refresh and ask whether a collection is newer.
    void SetUpdateTime(const std::string& key, int64_t ticks) { updateTime[key] = ticks; }
    bool NeedUpdate(const std::string& key, int64_t last) const;

    // Names and tags (ClientData.cpp)
    std::string GetEventName() const;
    std::string GetNickName(const std::string& key) const;
    std::vector<int> GetMyWarningTagList() const;
    std::vector<int> GetMyProfileTagList() const;

    // Items and currencies (ClientDataItems.cpp). An item that isn't owned has the amount 0, or what the
    // profile or the guild says if it stands for one of their values.
    Item GetItem(int id, const ItemInformation* info = nullptr) const;
    int GetItemAmount(int id) const { return GetItem(id).amount; }
    int GetStoredAmount(ItemData::UsageType usage) const;  // of that usage's item, as the server lists it
    int GetAmount(int id) const;  // the free gem stands for all gems, a paid one for all that were paid
    int GetGemAmount(ItemData::Currency currency) const;
    bool IsItemEnough(int id, int amount) const { return GetAmount(id) >= amount; }
    bool IsGemEnough(ItemData::Currency currency, int amount) const {
        return GetGemAmount(currency) >= amount;
    }
    bool IsConsumeEnough(int consume_id, int consume_amount) const {
        return GetAmount(consume_id) >= consume_amount;
    }
    bool IsConsumeEnough(const std::vector<Stuff>& costs) const;
    static bool CheckItemIsGem(int id) { return ItemData::IsGem(id); }
    int CountCanUseMaxTimes(int id, int unitPrice) const;  // -1 for what is free
    int CountCanUseMaxTimes(const Stuff* stuff) const;
    std::shared_ptr<Recipe> GetFarmingCraftingRecipe(int id) const;
    std::shared_ptr<Recipe> GetFarmingCraftingRecipeByRewardID(int rewardID) const;
    int GetCraftingMaxAmount(const Recipe* recipeData) const;
    int GetCraftingMaxAmount(int recipeRewardID) const;
    static int GetAPInterval() { return UserInfo::GetAPInterval(); }
    // One entry for each variant of a thing, with the sum of its amounts.
    static std::vector<Stuff> MergeSameContent(const std::vector<Stuff>& target);

    // Cards, teams and presets (ClientDataCards.cpp). A missing team or preset gives an empty one that is not
    // stored.
    std::shared_ptr<Card> GetMainCard(const Shared<Card>* refList = nullptr) const;
    static int cardPerRareProvideGuildPoint();
    int GetCardProvideGuildPoint() const;
    int GetVIPProvideGuildPoint() const;
    static int cardRareUpCondition_kizunaLv();
    static int cardRareUpCondition_progress();
    bool CanRareUpCard(const Card& card) const;
    std::shared_ptr<Team> GetTeam(const std::string& teamType, int id) const;
    std::shared_ptr<Team> GetInit3v3Team(const std::string& teamType) const;  // the first; none without any
    // Without members there was none, so none is left behind.
    void RevertTeammate(const std::string& type, int id, std::vector<std::string> member,
                        std::vector<std::string> memoryCard);
    // Stores the team and sends it.
    void UpdateTeammate(std::shared_ptr<Team> team, engine::Handler<const ServerResponseObject&> cb);
    std::shared_ptr<Preset> GetPreset(int id) const;

    // Runs after every merge, and tells the server of a total that it doesn't have
    // (ClientDataBattlePower.cpp)
    void CalculateTotalCardBp();

    // Assets and equipment (ClientDataAssets.cpp)
    struct AssetSize {
        int equip = 0;
        int isntEquip = 0;
    };
    std::shared_ptr<Asset> GetAsset(const std::string& assetID) const;  // a card too
    Shared<Asset> GetAssets(SerialDataInfo::Type type) const;
    // The ids of `refList`; without one, of the player's equipment or unit cards.
    std::vector<std::string> GetAssets(SerialDataInfo::Type type, const Shared<Asset>* refList) const;
    // `needFilter` names those to leave out.
    Shared<Asset> GetAssetForSpecifyFilter(const std::function<bool(const Asset&)>& needFilter) const;
    Shared<Asset> GetEquipListByType(const std::string& specifyDisplayType) const;
    // A kept selection as it is after a merge, without what is no longer owned.
    Shared<Asset> UpdateEquipListBaseOnTarget(const Shared<Asset>& targetList) const;
    bool HasOtherEquip(int equipmentType) const;  // that nobody wears
    AssetSize GetAssetSize() const;

    // Progress, benefits and gachas (ClientDataProgress.cpp). A parameter of -1 is any.
    bool IsPassedBattle(int area, int quest) const { return ::IsPassedBattle(myQuestProgress, area, quest); }
    const TaskProgress* GetTaskProgress(int id) const;
    int GetPlayLogCount(const std::string& key) const;
    std::vector<int> GetExpeditionReward(int id) const;
    std::shared_ptr<Benefit> GetBenefitByID(int id) const;
    // Since the server sent it, the pass that brought it may have ended, or its own time.
    bool IsGranted(const Benefit& held) const;
    bool IsInForce(const Benefit& held) const;
    Benefit::List GetBenefit(const std::string& condition, const std::string& paramType, int param1 = -1,
                             int param2 = -1) const;
    bool IsBonusCard(int cardID, int areaID = -1, int questID = -1) const;
    std::vector<GachaRateInfo> GetGachaInfoByGachaID(int gachaID) const;
    std::vector<GachaRateInfo> GetGachaInfoEnsureByGachaID(int gachaID) const;
    int GetExtraEnsureRemain(const GachaInfo& gacha) const;

    // Players, guilds, rankings and campaigns (ClientDataSocial.cpp)
    std::shared_ptr<PlayerData> GetPlayerInfo(const std::string& uid) const;
    Shared<PlayerData> GetPlayerInfoByType(const std::string& type) const;
    std::vector<SocialListType> GetPlayerStatus(
        const std::string& UID) const;  // the lists that have the player
    std::shared_ptr<KnightInfo> GetKnightInfo(const std::string& uid) const;
    Shared<KnightInfo> GetKnightInfoByType(const std::string& type) const;
    // From another player's rankings, or without them from the player's own.
    static const Ranking* GetRanking(const std::string& type, int id,
                                     const Map<std::vector<Ranking>>* list = nullptr);
    static const RankingKnight* GetKnightRanking(const std::string& type, int id,
                                                 const std::string& knightUID);
    std::shared_ptr<CampaignInfo> GetPVPInfo(const std::string& type) const;
    std::shared_ptr<CampaignInfo> GetWBInfo(const std::string& type) const;
    std::shared_ptr<CampaignInfo> GetCampaignInfo(const std::string& type,
                                                  int id) const;  // of those two only
    std::shared_ptr<CampaignInfo> GetPVPInfoByArea(int areaID) const;
    std::shared_ptr<CampaignInfo> GetCampaignInfoByArea(int areaID) const;
    const std::vector<BattleEnemyData>* GetBattleList(const std::string& type) const;
    std::shared_ptr<ButtonControllerDataByServer> GetButtonControllerData(const std::string& key) const;

  private:
    ClientData();
    static void watchTotalCardBp();

    Map<int64_t> updateTime;
    std::optional<Map<int>> _teamStatus;
};
