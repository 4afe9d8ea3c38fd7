/*
 * Carries a contest from challenge to result. challengeRival or challengeBoss prepares the stage
 * and opens a Challenge, enterContest uses it up and takes the pass, and settleContest scores the
 * outcome; then an arena draws new rivals, or a boss takes its wounds. Challenge and Rivals are
 * the sender's own and kept by campaign type, so a new challenge replaces the last of that type. A
 * Boss lies in the common store, where the battles of all players change the same one.
 */
#include "server/rules/Contests.h"

#include <fmt/format.h>

#include "game/battle/core/BattleDataCache.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/things/GetGifts.h"
#include "server/accounts/Residents.h"
#include "server/rules/Gifts.h"
#include "server/rules/Owning.h"
#include "server/rules/PlayLogs.h"
#include "server/rules/Points.h"
#include "server/rules/Rankings.h"

namespace server {

namespace {

constexpr int rivalsOnOffer = 3;
constexpr size_t nearestToDrawFrom = 8;

// The last one in a type of campaign.
struct Challenge {
    bool isOpen = false;  // not yet entered
    int bossHP = 0;
    std::string rivalUID = {};

    FIELDS(Challenge, void, isOpen, bossHP, rivalUID)
};

Challenge& challengeIn(Call& call, const Campaign& campaign) {
    return call.own<Challenge>("challenges/" + campaign.type);
}

Row<Quest> stageOf(const Campaign& campaign) {
    return findQuest(campaign.areaID, campaign.questIDs.at(0));
}

// The places of a type take the cards of a team in their order; those that stay empty are left out.
void fillPlaces(Quest& quest, MapPointType type, const Player& owner, const std::vector<std::string>& cards) {
    size_t place = 0;
    for (MapPoint& point : quest.pointObject) {
        if (point.type() != type || place == cards.size()) continue;
        // A card that can't be found still uses up its place, so those behind it don't move up: if
        // the second of three is missing, the third card still goes to the third place.
        if (const Card* card = findCard(owner, cards[place++])) point.id = card->id;
    }
    std::erase_if(quest.pointObject, [&](const MapPoint& point) {
        return point.type() == type && point.id == MapPoint::playersSlot;
    });
}

bool hasEnemyInEveryBattle(const Quest& quest) {
    return std::ranges::all_of(quest.pointObject, [&](const MapPoint& point) {
        return std::ranges::any_of(quest.pointObject, [&](const MapPoint& other) {
            return other.type() == MapPointType::Enemy && other.battle == point.battle;
        });
    });
}

// None if the rival's team can't defend it.
std::optional<Quest> stageDefendedBy(const Campaign& arena, const Player& rival) {
    for (const Team& team : rival.team) {
        if (team.GetTeamType() != arena.defenceTeamType || team.id != 0) continue;
        Quest stage = *stageOf(arena);
        fillPlaces(stage, MapPointType::Enemy, rival, team.member);
        fillPlaces(stage, MapPointType::EnemyMemory, rival, team.memoryCard);
        if (hasEnemyInEveryBattle(stage)) return stage;
    }
    return std::nullopt;
}

int reportedDamage(Call& call, const Campaign& campaign) {
    const int before = challengeIn(call, campaign).bossHP;
    // Measured from the hit points that the sender met: 1000 before and 300 left make 700. The
    // clamp holds the result between none and all of them, whatever the client reports, and a
    // report without the boss counts as 0.
    for (const auto& unit : call.get<std::vector<BattleDataCache::PointData>>("restPoint"))
        if (unit.id == campaign.bossID) return before - std::clamp(unit.hp, 0, before);
    return 0;
}

// The answer to the first entry may have been lost, or the battle itself.
bool isEnteredAgain(Call& call, const Quest& quest) {
    const std::optional<EnteredBattle>& last = call.player().battle;
    return last && !last->report && last->areaID == quest.areaID && last->questID == quest.questID &&
           last->rivalUID == rivalAt(call, quest);
}

// All who have fought it share the rewards of its falls.
void fellBoss(Call& call, const Campaign& campaign, Boss& boss) {
    // Damage beyond the last hit point isn't carried over. The raised count also keeps bossOf from
    // adding the residents' wounds again.
    boss = {0, boss.timesBeaten + 1};
    if (const auto prize = GetGift<CampaignInfo>(campaign, "", "_killerGift"))
        sendGift(call, call.player(), "server_gift_lastBlow", {*prize});

    const auto mark = std::ranges::find(campaign.breakTimes, boss.timesBeaten);
    if (mark == campaign.breakTimes.end() || !campaign.breakGift) return;
    // With breakTimes of 5 and 20, the twentieth fall gives everybody in the ranking the gift of
    // slot 2, while the falls in between bring no shared gift.
    const int slot = static_cast<int>(mark - campaign.breakTimes.begin()) + 1;
    if (const auto share = GetGift(*campaign.breakGift, "", "_gift{0}", slot))
        for (const std::string& uid : playersByRank(call, campaign))
            sendGift(call, *call.findPlayer(uid), "server_gift_bossBeaten", {*share});
}

void woundBoss(Call& call, const Campaign& campaign, const Team& team, BattleResult& result) {
    result.damage = reportedDamage(call, campaign);
    // Scored before the boss can fall, since fellBoss goes through the ranking. At 100 damage a
    // point, 700 damage make 7 points, while the boss takes all 700.
    score(call, campaign, team, result.damage / campaign.damageForAPoint, result);
    Boss& boss = bossOf(call, campaign);
    boss.wounds += result.damage;
    if (boss.wounds >= campaign.bossHPMax) fellBoss(call, campaign, boss);
}

}  // namespace

Rivals& rivalsIn(Call& call, const Campaign& arena) {
    return call.own<Rivals>("rivals/" + arena.type);
}

void drawRivals(Call& call, const Campaign& arena) {
    std::vector<const Player*> nearest = everybody(call);
    // Leaves out those whom challengeRival would refuse because their team can't defend the stage.
    std::erase_if(nearest, [&](const Player* other) {
        return other == &call.player() || !stageDefendedBy(arena, *other);
    });
    const int ownPoints = rankingOf(call, arena, call.player()).point;
    std::ranges::stable_sort(nearest, {}, [&](const Player* other) {
        return std::abs(rankingOf(call, arena, *other).point - ownPoints);
    });
    nearest.resize(std::min(nearest.size(), nearestToDrawFrom));
    // Of the eight nearest at most, random ones drop out until three are left, so the same points
    // needn't bring the same opponents. If there are three or fewer, all stay.
    while (std::ssize(nearest) > rivalsOnOffer)
        nearest.erase(nearest.begin() + Call::random(0, static_cast<int>(nearest.size())));

    UIDs& uids = rivalsIn(call, arena).uids = {};
    for (const Player* rival : nearest) uids.push_back(rival->uid());
}

// The residents' points stand for what they have done to it before anybody else came.
Boss& bossOf(Call& call, const Campaign& campaign) {
    Boss& boss = call.store.open<Boss>(fmt::format("bosses/{}_{}", campaign.type, campaign.id));
    if (boss.wounds > 0 || boss.timesBeaten > 0) return boss;
    // A resident's 40 points, at a zeal of 3 and 100 damage a point, make 12000 wounds. After the
    // first wound or fall this is no longer reached, so they aren't added twice.
    for (const auto& [uid, points] : settleResidents(call).pointsByUID)
        boss.wounds += points * campaign.zealOfResidents * campaign.damageForAPoint;
    return boss;
}

Quest challengeRival(Call& call, const Campaign& arena, const Player& rival) {
    const std::optional<Quest> stage = stageDefendedBy(arena, rival);
    require(stage && std::ranges::count(rivalsIn(call, arena).uids, rival.uid()) > 0, "server_notARival");
    challengeIn(call, arena) = {.isOpen = true, .rivalUID = rival.uid()};
    return *stage;
}

Quest challengeBoss(Call& call, const Campaign& campaign) {
    const int hp = campaign.bossHPMax - bossOf(call, campaign).wounds;
    // Remembered because others may wound the boss before this battle is reported; reportedDamage
    // has to start from what this sender met.
    challengeIn(call, campaign) = {.isOpen = true, .bossHP = hp};
    Quest stage = *stageOf(campaign);
    for (MapPoint& point : stage.pointObject) {
        if (point.id != campaign.bossID) continue;
        point.hp = point.maxHp = hp;
        point.hpMultiple = -1;
    }
    return stage;
}

void enterContest(Call& call, const Quest& quest) {
    if (!isContest(quest) || quest.isPureStory) return;
    const Campaign* campaign = runningCampaignOf(quest);
    require(campaign, "server_campaignClosed");
    // Closed whatever follows, so that one challenge can't open two battles.
    const bool isChallenged = std::exchange(challengeIn(call, *campaign).isOpen, false);
    // A new challenge to the same rival, made while the last battle is unreported, ends here
    // without taking a pass. This reads the player's stored battle, so the caller may replace that
    // only afterwards.
    if (isEnteredAgain(call, quest)) return;
    require(isChallenged, "server_battleNotEntered");
    if (!campaign->defPointKey.empty()) spendPoints(call.player(), campaign->defPointKey);
}

std::string rivalAt(Call& call, const Quest& quest) {
    const Campaign* campaign = isContest(quest) ? runningCampaignOf(quest) : nullptr;
    return campaign ? challengeIn(call, *campaign).rivalUID : "";
}

// A victory has been counted as that of any quest. Against a boss a defeat counts too, but not a retreat.
void settleContest(Call& call, const Quest& quest, const Team& team, BattleResult& result) {
    const Campaign* campaign = runningCampaignOf(quest);
    if (!campaign) return;
    const auto outcome = static_cast<BATTLE_RESULT>(call.integer("result"));
    if (campaign->isArena()) {
        // In an arena a retreat scores like a defeat. Points come before the draw, because
        // drawRivals looks for opponents with nearly as many.
        if (outcome != BATTLE_RESULT::WIN) score(call, *campaign, team, campaign->pointsForDefeat, result);
        drawRivals(call, *campaign);
    } else if (campaign->hasBoss()) {
        if (outcome == BATTLE_RESULT::LOSE) countUses(call.player(), quest);
        if (outcome == BATTLE_RESULT::LOSE || outcome == BATTLE_RESULT::WIN)
            woundBoss(call, *campaign, team, result);
    }
}

}  // namespace server
