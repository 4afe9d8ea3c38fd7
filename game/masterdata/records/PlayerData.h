#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/masterdata/records/Card.h"
#include "game/masterdata/records/Castle.h"
#include "game/masterdata/records/Item.h"
#include "game/masterdata/records/KnightInfo.h"
#include "game/masterdata/records/Ranking.h"
#include "game/masterdata/records/Team.h"
#include "game/masterdata/records/UserInfo.h"

// The occasions on which players show or lend a card. The names are keys of references and dates.
enum class SupportTime {
    none = -1,
    represents_profile = 0,
    represents_battle_normal = 1,
    represents_memoryCard = 2
};
ENUM_NAMES(SupportTime, none, represents_profile, represents_battle_normal, represents_memoryCard)

// A player as the server shows one to others, and a side of a battle.
class PlayerData {
  public:
    std::shared_ptr<UserInfo> profile;
    std::shared_ptr<KnightInfo> knightInfo;
    std::vector<std::shared_ptr<Card>> cards;
    std::vector<Item> items;
    std::vector<std::shared_ptr<Asset>> assets;
    std::vector<Team> teams;
    std::shared_ptr<Castle> castle;
    engine::Dictionary<std::string, std::vector<Ranking>> ranking;
    std::string applyMsg;  // with an application to a guild or as a friend
    engine::Dictionary<std::string, engine::DateTime>
        lastupdate;  // when a card was last borrowed, by SupportTime

    bool IsCDing(SupportTime timing) const;  // is the card for this occasion resting after it was borrowed?
    int64_t GetLastUseTime(SupportTime timing) const;

    FIELDS(PlayerData, void, profile, knightInfo, cards, items, assets, teams, castle, ranking, applyMsg,
           lastupdate)
};
