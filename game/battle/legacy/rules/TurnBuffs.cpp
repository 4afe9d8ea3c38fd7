/*
 * Joins the buff ids that BuffManager holds for a unit with their rows in BuffData. FindBuff and
 * DrawHoldingBuff build on BuffsOf and so overlook ids without a row, while StacksOf asks the
 * manager directly.
 */
#include "game/battle/legacy/rules/TurnBuffs.h"

#include <algorithm>

#include "game/battle/core/BuffManager.h"
#include "game/foundation/BattleFormula.h"
#include "game/masterdata/cards/CardData.h"

namespace TurnRules {

namespace {

struct Hold {
    int buffID;
    std::optional<int> percent = {};  // none: always, without a draw
};

// Buffs that can stop a unit from acting: 88001 does so whenever it is reached, 88006 when its
// draw is below 30.
constexpr Hold holds[] = {{88001},     {88004},     {88011},     {88019},    {88021},
                          {88006, 30}, {88007, 60}, {88020, 10}, {88022, 20}};

}  // namespace

Rows<BuffInformation> BuffsOf(const BattleUnitData& unit) {
    Rows<BuffInformation> rows;
    BuffManager::GetInstance().ForEachBuff(unit.OwnerID(), [&](int buffID, int) {
        if (BuffRow row = BuffData::GetDataInfo(buffID)) rows.push_back(std::move(row));
        return true;
    });
    return rows;
}

BuffRow FindBuff(const BattleUnitData& unit, int buffID) {
    const Rows<BuffInformation> rows = BuffsOf(unit);
    const auto row = std::ranges::find(rows, buffID, &BuffInformation::id);
    return row == rows.end() ? nullptr : *row;
}

int StacksOf(const BattleUnitData& unit, int buffID) {
    return BuffManager::GetInstance().GetBuffCount(unit.OwnerID(), buffID);
}

void GiveBuff(const BattleUnitData& owner, const BattleUnitData& giver, const BuffInformation& buff) {
    BuffManager::GetInstance().AddBuff(owner.OwnerID(), buff.id, giver.OwnerID(), buff.maxStack, buff.turn);
}

bool Resists(const BattleUnitData& unit, int buffID) {
    // A unit without infoRef resists nothing.
    return unit.infoRef && isAmong(buffID, unit.infoRef->bufResist);
}

// Ends at the first buff that holds, so later ones take no draw.
BuffRow DrawHoldingBuff(const BattleUnitData& unit) {
    for (const BuffRow& buff : BuffsOf(unit)) {
        const Hold* hold = std::ranges::find(holds, buff->id, &Hold::buffID);
        if (hold == std::end(holds)) continue;
        if (!hold->percent || BattleFormula::RandomRange_int(0, 100) < *hold->percent) return buff;
    }
    return nullptr;
}

// A skill listed twice costs two stacks. A matching condition without a listing costs one, and
// under Skill a listing is enough even if departureCond differs.
int StacksLost(const BuffInformation& buff, DepartureCondition condition, int skillID) {
    const int listed = static_cast<int>(std::ranges::count(buff.departureCondSkills, skillID));
    const bool reacts =
        buff.departureCond == condition || (condition == DepartureCondition::Skill && listed > 0);
    return reacts ? std::max(listed, 1) : 0;
}

}  // namespace TurnRules
