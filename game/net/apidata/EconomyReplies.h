// What the replies about castles, expeditions, gacha, crafting and the casino hold besides user data.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "game/masterdata/records/Castle.h"
#include "game/masterdata/records/Expedition.h"
#include "game/net/apidata/BattleResult.h"
#include "game/net/apidata/CasinoData.h"
#include "game/net/apidata/CasinoResult.h"
#include "game/net/apidata/ExpeditionReward.h"
#include "game/net/apidata/FarmingCraftingLog.h"
#include "game/net/apidata/Response.h"

namespace APIData {

struct GetCastleResult : Response {
    // Stays none until a list is set, which is different from an empty list. EditCastleResult is
    // the same type, so a change here reaches both replies.
    std::optional<std::vector<Castle>> castle;

    FIELDS(GetCastleResult, Response, castle)
};
using EditCastleResult = GetCastleResult;

struct GetExpeditionResult : Response {
    std::optional<std::vector<Expedition>> list;
    // Independent of `list`: either may be present without the other, so test each before reading
    // it.
    std::optional<std::vector<ExpeditionReward>> rewards;

    FIELDS(GetExpeditionResult, Response, list, rewards)
};

// Also of "RecoverPoint" for the quick idle game.
struct SettleExpeditionResult : Response {
    // Null until a reply brings rewards; check it before use.
    std::shared_ptr<BattleResult> finalRewards;
    bool hasGossip = false;

    FIELDS(SettleExpeditionResult, Response, finalRewards, hasGossip)
};

// Starting one expedition settles the one before.
struct StartExpeditionResult : SettleExpeditionResult {
    // Comes on top of the inherited finalRewards and hasGossip, so one reply carries both the
    // outcome of the old expedition and the new list.
    std::optional<std::vector<Expedition>> expedition;

    FIELDS(StartExpeditionResult, SettleExpeditionResult, expedition)
};

struct GachaResult : Response {
    std::optional<std::vector<int>> cardList;  // the cards drawn, whatever they were turned into

    FIELDS(GachaResult, Response, cardList)
};

// Of "QueryLog" and "FarmingCraftingLog".
template <class Entry>
struct LogResult : Response {
    // Entry decides only what a row holds; the field is called `list` for each kind of log.
    std::optional<std::vector<Entry>> list;

    FIELDS(LogResult, Response, list)
};

template <class Game>
struct GetCasinoData : Response {
    std::optional<std::vector<Game>> casinoData;

    FIELDS(GetCasinoData, Response, casinoData)
};
using GetCasinoData_dice = GetCasinoData<CasinoData::Dice>;
using GetCasinoData_roulette = GetCasinoData<CasinoData::Roulette>;
using GetCasinoData_slot = GetCasinoData<CasinoData::Slot>;
using GetCasinoData_race = GetCasinoData<CasinoData::Race>;

struct GetCasinoResult : Response {
    // One result per game, each none unless set, so a reader can tell which games the reply speaks
    // of.
    std::optional<CasinoResult> roulette, slot, dice, race;

    FIELDS(GetCasinoResult, Response, roulette, slot, dice, race)
};

struct FarmingCraftingResult : Response {
    // Starts as Failed, so an attempt doesn't count as Almost or Successful until a value says so.
    FarmingCraftingResultType resultType = FarmingCraftingResultType::Failed;

    FIELDS(FarmingCraftingResult, Response, resultType)
};

}  // namespace APIData
