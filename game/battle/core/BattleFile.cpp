/*
 * Reads a hand-written battle from JSON and turns it into the data that a simulation starts from.
 * Read parses the text in two ways: as a plain tree, which fills the master tables and tells which
 * keys were written, and as a BattleFile. The units are checked and completed before the battle is
 * returned, and ToBattleData then wraps them. Unreadable parts end in an exception.
 */
#include "game/battle/core/BattleFile.h"

#include <stdexcept>

#include "engine/base/Json.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/skills/BuffData.h"
#include "game/masterdata/skills/SkillData.h"
#include "game/masterdata/skills/SkillEffectData.h"

namespace RBattleSystem {

namespace {

using engine::JsonValue;
using Units = std::vector<std::shared_ptr<BattleUnitData>>;

constexpr int longestBattle = 1'000'000;  // ticks per wave, more than four hours

template <class T>
void read(std::string_view json, T& into, const char* what) {
    // `what` leads the message, so the writer of the file learns which part could not be read.
    const engine::JsonResult result = engine::readJson(json, into);
    if (!result.hasValue()) throw std::runtime_error(std::string(what) + ": " + result.message);
}

template <class Table>
void fillTable(const JsonValue& battle, const char* key) {
    const JsonValue* rows = battle.member(key);
    // A missing key counts as an empty table, not as an error.
    const std::string json = rows ? engine::writeJson(*rows) : "[]";
    // These rows are only a trial: malformed ones throw here, before the table is touched.
    std::vector<typename Table::Information> readable;
    read(json, readable, key);
    Table::MasterTable::SetDataInfo(json);  // the cards' own would keep the rows of an earlier file
}

// A unit starts unhurt unless its own maxHp says otherwise.
void completeUnit(BattleUnitData* unit, const JsonValue* written) {
    // With hp 300 and no maxHp, the maximum becomes 300; with a written maxHp of 500 the unit
    // starts hurt. The parsed unit alone could not tell a missing key from a default, hence the
    // look at the tree.
    if (unit && written && !written->member("maxHp")) unit->maxHp = unit->hp;
}

void completeUnits(const Units& units, const JsonValue* written) {
    if (!written || !written->list()) return;
    // Both sides come from the same list of the same text, so the indices match.
    for (size_t i = 0; i < units.size(); i++) completeUnit(units[i].get(), &written->list()->at(i));
}

void checkUnit(const BattleUnitData* unit) {
    if (!unit) throw std::runtime_error("a unit is null");
    for (const auto& skill : unit->SkillList)
        if (!skill) throw std::runtime_error("a unit has a skill that is null");
}

std::shared_ptr<Data::BattleUnit> wrap(const std::shared_ptr<BattleUnitData>& data) {
    // None stays none, so that lists with an entry per wave keep their order.
    return data ? std::make_shared<Data::BattleUnit>(*data) : nullptr;
}

std::vector<std::shared_ptr<Data::BattleUnit>> wrap(const Units& units) {
    std::vector<std::shared_ptr<Data::BattleUnit>> wrapped;
    for (const auto& unit : units) wrapped.push_back(wrap(unit));
    return wrapped;
}

}  // namespace

BattleFile BattleFile::Read(std::string_view json) {
    JsonValue written;
    read(json, written, "battle");
    fillTable<SkillData>(written, "skills");
    fillTable<SkillEffectData>(written, "effects");
    fillTable<BuffData>(written, "buffs");
    fillTable<CardData>(written, "cards");

    BattleFile battle;
    read(json, battle, "battle");
    // Null units and skills are refused here, before the battle reaches a caller.
    battle.check();
    completeUnits(battle.units, written.member("units"));
    completeUnit(battle.heroineUnit.get(), written.member("heroineUnit"));
    completeUnits(battle.enemyHeroineUnits, written.member("enemyHeroineUnits"));
    // Groups exist only if the text had this key, so the member is there whenever the loop runs.
    for (size_t wave = 0; wave < battle.enemyGroups.size(); wave++)
        completeUnits(battle.enemyGroups[wave], &written.member("enemyGroups")->list()->at(wave));
    return battle;
}

void BattleFile::check() const {
    // Both 0 and 1,000,000 are still allowed.
    if (timeLimit < 0 || timeLimit > longestBattle) throw std::runtime_error("timeLimit is out of range");
    for (const auto& unit : units) checkUnit(unit.get());
    for (const Units& group : enemyGroups)
        for (const auto& unit : group) checkUnit(unit.get());
    if (heroineUnit) checkUnit(heroineUnit.get());
    // Unlike the units of a group, a wave's heroine may be null: that wave has none.
    for (const auto& heroine : enemyHeroineUnits)
        if (heroine) checkUnit(heroine.get());
}

// The commands, global buffs, auto flags and expected results are not carried over; whoever plays
// the battle takes them from the BattleFile.
Data::BattleData BattleFile::ToBattleData() const {
    Data::BattleData data;
    data.winType = winType;
    data.timeLimit = timeLimit;
    data.randomSeed = randomSeed;
    data.units = wrap(units);
    data.heroineUnit = wrap(heroineUnit);
    data.heroineSkillIndex = heroineSkillIndex;
    for (const Units& group : enemyGroups) data.enemyGroups.push_back(wrap(group));
    data.enemyHeroineUnits = wrap(enemyHeroineUnits);
    data.settings = settings;
    return data;
}

}  // namespace RBattleSystem
