/*
 * Decides by chance whether a buff fires, looks up its boost for an element, and picks buff rows
 * by id or as knight skills.
 */
#include "game/masterdata/skills/BuffData.h"

#include <algorithm>

#include "game/foundation/BattleFormula.h"
#include "game/masterdata/Bits.h"

// A rate of 0 or less means no chance is involved and the buff fires. At 0.3, a draw of 0.25 fires
// and 0.4 doesn't.
bool BuffInformation::TriggerBuff_random() const {
    return rate <= 0 || rate >= BattleFormula::RandomRange_double(0, 1);
}

bool BuffInformation::GetBit(int value, int shift) {
    return isBitSet(value, shift);
}

double BuffInformation::GetBuffDamageBoostByElement(int element) const {
    switch (element) {
        case 0:
            return rateElem0;
        case 1:
            return rateElem1;
        case 2:
            return rateElem2;
        default:
            return 0;
    }
}

Rows<BuffInformation> BuffData::GetDataInfos(const std::vector<int>& ids) {
    return rowsWithID(ids);
}

Rows<BuffInformation> BuffData::GetKnightSkills() {
    return selectRows([](const BuffInformation& row) { return row.learnPoint > 0; });
}
