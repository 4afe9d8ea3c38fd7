/*
 * Finds a card's place on a reward curve and turns a reward into text. RewardSteps walks the curve
 * once and relies on its rows being in ascending order of ordinal.
 */
#include "game/cards/library/LibraryRewards.h"

#include "engine/base/Text.h"
#include "game/foundation/BattleFormula.h"
#include "game/masterdata/language/Caption.h"

RewardSteps::RewardSteps(const Rows<CurveAbilityInformation>& curve, int progress, int mostProgress) {
    // With ordinals 10, 20 and 30, a progress of 20 and a most of 30, current is 20, next is 30
    // and best is 30. Below 10, current stays none and next is the first row; from 30 on, next is
    // none.
    if (!curve.empty()) next = curve.front();
    for (size_t i = 0; i < curve.size(); ++i) {
        if (mostProgress >= curve[i]->ordinal) best = curve[i];
        if (progress < curve[i]->ordinal) continue;
        current = curve[i];
        next = i + 1 < curve.size() ? curve[i + 1] : nullptr;
    }
}

int RewardSteps::NextOrdinal() const {
    if (next) return next->ordinal;
    return current ? current->ordinal : 0;
}

std::string GetCurveAbilityDataString(const CurveAbilityInformation* reward) {
    if (!reward) return "";
    AbilityStatus::ForDouble stats(*reward);
    std::vector<std::string> entries;
    for (const auto& [name, value] : AbilityStatus::ParseToDictionary(AbilityStatus::ParseForView(stats))) {
        if (value == 0) continue;
        // A negative value brings its own minus sign.
        const char* sign = value > 0 ? "+" : "";
        // Target abilities have a caption with a place for the signed value; the others get name,
        // sign and whole number in a row.
        entries.push_back(AbilityStatus::IsTargetAbilityDouble(name)
                              ? engine::compose(Caption::Get("2_lobby_build_extra_" + name),
                                                engine::compose("{0}{1}", sign, value))
                              : engine::compose("{0}{1}{2}", Caption::Get("ability_" + name), sign,
                                                BattleFormula::ToInt(value)));
    }
    return engine::join(entries, " ");
}
