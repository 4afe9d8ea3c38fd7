#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/masterdata/features/BannerInfo.h"
#include "game/masterdata/language/LanguageLoader.h"
#include "game/masterdata/things/GiftContents.h"
#include "game/net/apidata/TimedOffer.h"

// A mode of play for a limited time: an event, a season of PvP, a boss, the casino.
class CampaignInfo : public TimedOffer {
  public:
    enum class Type {
        NONE = 0,
        NORMAL = 1,
        CASTLE = 10,
        PLAYER_CPU = 11,
        PLAYER_3v3 = 12,
        WORLD_BOSS = 20,
        RAID_BOSS = 21,
        CASINO = 23
    };

    // The settings of a casino game; the limit of uses counts its free plays.
    class Casino : public PlayLogLimit {
      public:
        int consume = 0;  // coins for a play or a bet
        int limit = 0;    // of one bet
        double houseAdv = 0;

        FIELDS(Casino, PlayLogLimit, consume, limit, houseAdv)
    };

    int id = 0;
    LanguageDictionary name;
    std::string type;

    // Its entrance in the lobby
    std::string viewDateEnd;
    int entranceOrder = 0;  // 0 and below: none
    std::string lobbyBannerBundle, lobbyBannerAsset;
    bool lobbyBannerIsTexture = false;
    std::string lobbyBannerURL;
    std::string atlasName, iconName;
    std::string uiPrefabBundle, uiPrefabAsset;
    std::string webURL;        // opened instead of the screen
    float lobby_progress = 0;  // below 0: no bar
    std::string lobby_message;

    // Its screen
    std::string bannerBundle, bannerAsset;
    bool bannerIsTexture = false;
    std::string bannerURL;
    std::string bg;
    std::string bgm;  // empty: the edition's MUSIC_CAMPAIGN
    int displayID = 0;
    std::string defPointKey;  // of its own action points
    int areaID = 0;
    std::vector<int> questIDs, shops, items, gachas, tasks, taskGroups, benefits;
    float bonusMax = 0;
    std::string infoFlag;                // of its help page
    std::vector<std::string> extraFlag;  // of its pages of introduction

    // Bosses and defence
    int bossID = 0;
    int bossHPType = 0;
    int bossHP = 0, bossHPMax = 0;
    int bossDead = 0;
    std::string defenceTeamType;
    bool isTeamDefenceEquipAttack = false;
    int defenceTeamCostMax = -1;
    int id_killerGift = 0, rare_killerGift = 0, limit_killerGift = 0, buildID_killerGift = 0,
        buildID_suffix_killerGift = 0, amount_killerGift = 0;
    std::vector<int> breakTimes;
    std::shared_ptr<GiftContents> breakGift;  // a slot for each of breakTimes

    // Rankings of players and of guilds
    bool canRank = false;
    std::string rewardPointType, rewardRankType;
    bool knight_canRank = false;
    std::string knight_rewardRankType;

    std::shared_ptr<Casino> roulette, slot, dice, race;

    TimePeriod viewTime() const { return TimePeriod(dateBegin, viewDateEnd, 0); }  // of its entrance
    bool HasBegun() const { return time().IsArrivedTime(foundationHooks.serverTime()); }
    BannerInfo lobbyBanner() const {
        return {lobbyBannerBundle, lobbyBannerAsset, lobbyBannerIsTexture, lobbyBannerURL};
    }
    BannerInfo banner() const { return {bannerBundle, bannerAsset, bannerIsTexture, bannerURL}; }
    std::string GetName() const { return LanguageLoader::GetCaption(name); }
    static std::string GetType(Type t);  // the text of `type`

    FIELDS(CampaignInfo, TimedOffer, id, name, type, viewDateEnd, entranceOrder, lobbyBannerBundle,
           lobbyBannerAsset, lobbyBannerIsTexture, lobbyBannerURL, atlasName, iconName, uiPrefabBundle,
           uiPrefabAsset, webURL, lobby_progress, lobby_message, bannerBundle, bannerAsset, bannerIsTexture,
           bannerURL, bg, bgm, displayID, defPointKey, areaID, questIDs, shops, items, gachas, tasks,
           taskGroups, benefits, bonusMax, infoFlag, extraFlag, bossID, bossHPType, bossHP, bossHPMax,
           bossDead, defenceTeamType, isTeamDefenceEquipAttack, defenceTeamCostMax, id_killerGift,
           rare_killerGift, limit_killerGift, buildID_killerGift, buildID_suffix_killerGift,
           amount_killerGift, breakTimes, breakGift, canRank, rewardPointType, rewardRankType, knight_canRank,
           knight_rewardRankType, roulette, slot, dice, race)
};
