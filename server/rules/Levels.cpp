/*
 * Adds experience and bond up to their caps and reports the growth of cards to the tasks. Action
 * points are stored with the time of their last settling, and those that have come back since are
 * worked out on reading. Whoever changes the stored points has to settle them first through
 * addActionPoints, which also restarts the clock.
 */
#include "server/rules/Levels.h"

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ExpCurveData.h"
#include "game/masterdata/records/AttributeKey.h"
#include "server/game/Clock.h"
#include "server/game/Refusal.h"
#include "server/rules/Growth.h"

namespace server {

namespace {

int playerCurve() {
    return ConfigIntData::GetConfig("playerExpCurve", 0);
}

// The total of a level is the first experience of the next.
int gainUpTo(int& experience, int amount, int level, int curve) {
    // If the total of the top level is 1000, a card at 990 that gets 50 has room for 9 and ends at
    // 999. One already past the cap gains 0 and loses nothing.
    const int room = ExpCurveData::GetTotalExpByLevel(level, curve) - 1 - experience;
    const int gained = std::max(0, std::min(amount, room));
    experience += gained;
    return gained;
}

}  // namespace

int highestPlayerLevel() {
    return UserInfo::GetLevelMax();
}

int levelOf(const Player& player) {
    return ExpCurveData::GetLevelByExp(player.userdata.experience, playerCurve());
}

int gainExperience(Player& player, int amount) {
    const int levelBefore = levelOf(player);
    addActionPoints(player, 0);  // those that came back under the old maximum
    const int gained = gainUpTo(player.userdata.experience, amount, highestPlayerLevel(), playerCurve());
    double& points = player.userdata.point[UserInfo::AP_KEY];
    // Fills up to the new maximum; points above it stay.
    if (levelOf(player) > levelBefore) points = std::max<double>(points, mostActionPoints(player));
    return gained;
}

int gainExperience(Call& call, Card& card, int amount) {
    const Row<CardInformation> info = CardData::GetDataInfo(card.id);
    if (!info) return 0;
    const int levelBefore = card.GetLevel();
    const int gained = gainUpTo(card.experience, amount, CardData::GetMaxLevel(card, false), info->expCurve);
    // Any gain counts here, even within a level, whereas gainBond reports only a new level.
    if (gained > 0) countForTasks(call, deedOf("cardenhance", card, levelBefore, card.GetLevel()));
    return gained;
}

int gainBond(Call& call, Card& card, int amount) {
    const Row<CardInformation> info = CardData::GetDataInfo(card.id);
    if (!info) return 0;
    const int levelBefore = card.GetKizunaLevel();
    const int gained = gainUpTo(card.attribute[AttributeKey::Card::kizuna], amount, info->GetKizunaMax(),
                                info->GetKizunaCurve());
    Deed deed = deedOf("cardenhance", card, levelBefore, card.GetKizunaLevel());
    deed.condition2 = AttributeKey::Card::kizuna;
    deed.isIncidental = true;
    if (deed.level > levelBefore) countForTasks(call, deed);
    return gained;
}

int mostActionPoints(const Player& player) {
    return player.userdata.FindMaxActionPoint();
}

double actionPoints(const Player& player) {
    const double stored = player.userdata.GetPoint(UserInfo::AP_KEY);
    const engine::DateTime* since = player.userdata.point_lastupdate.get(UserInfo::AP_KEY);
    if (!since) return stored;
    const double back = (now() - *since).totalSeconds() / UserInfo::GetAPInterval();
    // At 300 seconds a point, 10 stored points are 13 after 900 seconds. The outer max keeps a
    // surplus: 120 stored with a maximum of 100 stay 120.
    return std::max(stored, std::min<double>(stored + back, mostActionPoints(player)));
}

void addActionPoints(Player& player, int amount) {
    // Fractions of a point are kept, so frequent calls lose no waiting time. A negative amount
    // takes points without a check; that is the work of requireActionPoints.
    const double points = actionPoints(player) + amount;
    player.userdata.point[UserInfo::AP_KEY] = points;
    player.userdata.point_lastupdate[UserInfo::AP_KEY] = now();
}

void requireActionPoints(const Player& player, int64_t amount) {
    require(actionPoints(player) >= static_cast<double>(amount), "server_notEnoughPoints",
            ErrorCode::NotEnoughPoints);
}

}  // namespace server
