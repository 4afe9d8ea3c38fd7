/*
 * Turns the chances of a gacha into the texts and sort keys of its rate list. Row percentages are
 * cut down while sums are rounded, so the displayed rows may add up to slightly less than the
 * displayed sum. The two hints share one opening and differ in the draws they name.
 */
#include "game/gacha/rates/RateRules.h"

#include <cmath>

#include "engine/base/Text.h"
#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/apidata/GachaInfo.h"

namespace RateRules {
namespace {

int RankOfKind(SerialDataInfo::Type kind) {
    switch (kind) {
        case SerialDataInfo::Type::CARD:
            return 9;
        case SerialDataInfo::Type::EQUIPMENT:
            return 8;
        case SerialDataInfo::Type::QUALIFY:
            return 7;
        case SerialDataInfo::Type::ITEM:
            return 6;
        default:
            return 0;
    }
}

std::string Percent(double number) {
    return engine::compose("{0:0.###}%", number);
}

std::string OpeningHint(const GachaInfo& gacha) {
    return Caption::Get("x_gachaInfo_prob_hint1", std::abs(gacha.combo));
}

}  // namespace

Stuff RewardOf(const GachaRateInfo& rate) {
    return {rate.id, rate.amount, rate.rare, rate.limit, rate.buildID, rate.buildID_suffix};
}

// Without the small addition 0.009 would be 899.99… thousandths.
std::string RowPercent(double probability) {
    // 0.0123456 becomes 1234.56, is floored to 1234 and shown as 1.234%.
    return Percent(std::floor(probability * 100000 + 1e-6) / 1000);
}

std::string SumPercent(double probability) {
    return Percent(probability * 100);
}

std::string RowKey(const SerialDataInfo& thing, int index) {
    // The index is turned round so that earlier rows get larger keys: a card of rarity 5 at index
    // 2 starts with 95_9997. Text order matches number order only while the rarity has one digit
    // and the index stays within 9999.
    return engine::compose("{0}{1}_{2:0000}_{3:0000000}", RankOfKind(thing.GetDataType()), thing.rare,
                           9999 - index, thing.order);
}

std::string NormalHint(const GachaInfo& gacha, bool hasEnsured) {
    // With combo 10 the range passed on is 1 to 9 if a draw is ensured, else 1 to 10; a combo of 1
    // or less gets the opening alone.
    if (gacha.combo <= 1) return OpeningHint(gacha);
    return OpeningHint(gacha) + engine::compose(Caption::Get("x_gachaInfo_prob_hint2_combo"), 1,
                                                hasEnsured ? gacha.combo - 1 : gacha.combo);
}

std::string EnsuredHint(const GachaInfo& gacha) {
    return OpeningHint(gacha) + Caption::Get("x_gachaInfo_prob_hint2_comboEnsure", std::abs(gacha.combo));
}

}  // namespace RateRules
