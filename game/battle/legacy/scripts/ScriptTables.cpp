/*
 * Writes units and buffs as Lua table constructors in plain text. OfUnit and OfBuff each build one
 * table; OfUnits and OfBuffs join such tables with commas inside outer braces, so an empty list
 * still gives a valid `{}`. Unit attributes are cut to whole numbers, and rates are written as
 * percentages.
 */
#include "game/battle/legacy/scripts/ScriptTables.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "engine/base/Number.h"
#include "engine/base/Rounding.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/skills/BuffData.h"

namespace ScriptTables {

namespace {

template <class List>
std::string arrayOf(const List& entries) {
    // Doubled braces are fmt's escape for literal ones: the entries 1 and 2 give `{1,2}`.
    return fmt::format("{{{}}}", fmt::join(entries, ","));
}

void appendRates(std::string& text, const BattleUnitData& unit) {
    const AbilityStatus::ForDouble& all = unit.status_all;
    const std::pair<const char*, double> rates[] = {{",criRate=", unit.final_cri_rate()},
                                                    {",criRateReduce=", all.criRateReduce},
                                                    {",criDamageRate=", all.criDamageRate},
                                                    {",criDamageRateReduce=", all.criDamageRateReduce},
                                                    {",skillPowerRate=", all.skillPowerRate},
                                                    {",skillPowerRateReduce=", all.skillPowerRateReduce},
                                                    {",damageReduceRate=", all.damageReduceRate},
                                                    {",damageReduceRateReduce=", all.damageReduceRateReduce},
                                                    {",penetrationReduce=", all.penetrationReduce}};
    // Rates are fractions here and percentages in the script: 0.12344 is written as 12.34. `text
    // += name` yields `text` itself, so the number lands right behind its name. Each name brings
    // its own comma and therefore needs a field before it.
    for (const auto& [name, rate] : rates) engine::appendNumber(text += name, engine::roundTo(rate * 100, 2));
}

}  // namespace

std::string OfUnit(const BattleUnitData& unit) {
    using engine::cut;
    const CardInformation* card = unit.infoRef.get();
    // The table stays open at the end of this format, because appendRates still adds fields; the
    // brace that closes it comes with the return.
    std::string text = fmt::format(
        "{{hp={},maxHp={},sp={},mag={},atk={},agi={},def={},mdef={},id={},hash={},team={},elem={},tag={},"
        "equipmentType={}",
        int{unit.hp}, int{unit.maxHp}, int{unit.mp}, cut(unit.final_mag()), cut(unit.final_atk()),
        cut(unit.final_agi()), cut(unit.final_def()), cut(unit.final_mdef()), unit.id,
        unit.GetIdentityNumber(), unit.Team, unit.elem, card ? arrayOf(card->GetTag()) : empty,
        card ? arrayOf(card->equipmentType) : empty);
    appendRates(text, unit);
    return text + "}";
}

std::string OfUnits(const TurnRules::Units& units) {
    std::vector<std::string> tables;
    for (const TurnRules::Unit& unit : units) tables.push_back(OfUnit(*unit));
    return arrayOf(tables);
}

std::string OfBuff(const Buff& buff) {
    // `turn` and `maxStack` come from the buff's row, `stack` and `leftTurn` from the buff as it
    // is now.
    const Row<BuffInformation> row = BuffData::GetDataInfo(buff.BuffID);
    if (!row) return empty;
    return fmt::format("{{buffID={},turn={},maxStack={},stack={},leftTurn={}}}", row->id, row->turn,
                       row->maxStack, buff.Stack, buff.LeftTurn);
}

std::string OfBuffs(const std::vector<Buff>& buffs) {
    std::vector<std::string> tables;
    // A table built from a row always has fields, so text equal to `empty` can only mean a missing
    // row.
    for (const Buff& buff : buffs)
        if (std::string table = OfBuff(buff); table != empty) tables.push_back(std::move(table));
    return arrayOf(tables);
}

}  // namespace ScriptTables
