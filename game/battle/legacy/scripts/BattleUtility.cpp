/*
 * Lets Lua scripts choose units, read them and change their buffs in the running battle. Scripts
 * name a unit by its hash, which byHash() looks up anew for each call, so no unit is held between
 * calls. Tables reach the script through Lua globals such as "unit" or "buffs", which publish()
 * assigns. Without a battle or a matching unit, the functions give -1, false, zero or the empty
 * table, or do nothing. OpenLib() must run before a script uses the module.
 */
#include "game/battle/legacy/scripts/BattleUtility.h"

#include <algorithm>

#include "game/battle/core/BuffManager.h"
#include "game/battle/legacy/controller/TurnBaseBattleController.h"
#include "game/battle/legacy/screen/TurnBaseBattleUIBase.h"
#include "game/battle/legacy/scripts/ScriptTables.h"

namespace BattleUtility {

namespace {

using engine::LuaLastArgument;
using TurnRules::Unit;
using TurnRules::Units;

// The same -1 has three meanings: no unit as a result, every buff in RemoveBuff(), and both teams
// in GetUnitSurvive().
constexpr int nobody = -1, everyBuff = -1, eitherTeam = -1;

// Null while no battle runs. A unit found by byHash() proves that there is one, so code past that
// check uses battle() without testing it again.
TurnBaseBattleController* battle() {
    return TurnBaseBattleController::Instance;
}

Units living() {
    return battle() ? battle()->StandingUnits() : Units();
}

// Works on its own list, so erasing units here leaves the battle's untouched.
Units livingOf(int team) {
    Units units = living();
    std::erase_if(units, [&](const Unit& unit) { return unit->Team != team; });
    return units;
}

Unit byHash(int hash) {
    return battle() ? battle()->FindShownUnit(hash) : nullptr;
}

// The assignment is run as Lua source: "unit" and "{id=3}" become unit={id=3}. The text must
// therefore be a valid Lua expression, and the next call for the same global replaces it.
LuaLastArgument publish(engine::Lua& lua, const char* global, const std::string& table) {
    lua.run(global + ("=" + table));
    return {};
}

// The keys return double so that points and rates share one signature and fit the same chooser().
double hpOf(const BattleUnitData& unit) {
    return unit.hp;
}

double spOf(const BattleUnitData& unit) {
    return unit.mp;
}

// A unit without maximum HP counts as 0 instead of dividing by zero. The cast keeps the fraction:
// 30 of 120 gives 0.25.
double hpRateOf(const BattleUnitData& unit) {
    return unit.maxHp == 0 ? 0 : static_cast<double>(unit.hp) / unit.maxHp;
}

// Of units with equal keys the first in the battle's list is chosen.
template <class Order>
std::function<int(int)> chooser(double (*key)(const BattleUnitData&), Order order) {
    // min_element serves both directions, since std::greater turns the smallest into the largest.
    // With HP of 50, 20 and 20, std::less picks the first 20 and std::greater the 50. The units
    // are fetched when the script calls, not when the module is set up.
    return [key, order](int team) {
        const Units units = livingOf(team);
        const auto first =
            std::ranges::min_element(units, order, [key](const Unit& unit) { return key(*unit); });
        // A team with nobody standing gives -1, which the script has to expect.
        return first == units.end() ? nobody : (*first)->GetIdentityNumber();
    };
}

int GetID(int hash) {
    const Unit unit = byHash(hash);
    return unit ? unit->id : nobody;
}

// Scripts choose just the effect; it appears at the world's origin in its natural scale.
void CreateFX(const std::string& name) {
    if (battle()) battle()->turnBaseBattleUI->CreateFX(name, glm::vec3(0), glm::vec3(1));
}

void DeleteFX(const std::string& name) {
    if (battle()) battle()->turnBaseBattleUI->DeleteFX(name);
}

int GetTeamMemberCount(int team) {
    return static_cast<int>(livingOf(team).size());
}

// An unknown hash still gives a table, so the global is overwritten and does not keep the previous
// unit's values.
std::string unitTable(int hash) {
    const Unit unit = byHash(hash);
    return unit ? ScriptTables::OfUnit(*unit) : ScriptTables::empty;
}

std::string buffTables(int hash) {
    const Unit unit = byHash(hash);
    return unit ? ScriptTables::OfBuffs(BuffManager::GetInstance().GetBuff(unit->OwnerID()))
                : ScriptTables::empty;
}

// Asks the buff manager directly, with the hash as decimal text for the owner, so no lookup in the
// battle is needed.
int GetBuffCount(int hash, int buffID) {
    return BuffManager::GetInstance().GetBuffCount(std::to_string(hash), buffID);
}

LuaLastArgument AddBuff(int ownerHash, int giverHash, int buffID) {
    const Unit owner = byHash(ownerHash), giver = byHash(giverHash);
    const TurnRules::BuffRow buff = BuffData::GetDataInfo(buffID);
    // Owner, giver and the buff's row must all be found; otherwise nothing changes.
    if (!owner || !giver || !buff) return {};
    TurnRules::GiveBuff(*owner, *giver, *buff);
    battle()->RefreshBuffsOf(owner);
    return {};
}

LuaLastArgument AddBuffMultiStacks(int ownerHash, int giverHash, int buffID, int addStack) {
    const Unit owner = byHash(ownerHash), giver = byHash(giverHash);
    const TurnRules::BuffRow buff = BuffData::GetDataInfo(buffID);
    // Stacks are added in a single call, with their limit and number of turns taken from the
    // buff's row.
    if (owner && giver && buff)
        BuffManager::GetInstance().AddBuff(owner->OwnerID(), buffID, giver->OwnerID(), buff->maxStack,
                                           buff->turn, addStack);
    return {};
}

// No stacks means all of them.
LuaLastArgument RemoveBuff(int hash, int buffID, int stack) {
    const Unit unit = byHash(hash);
    if (!unit) return {};
    BuffManager& buffs = BuffManager::GetInstance();
    // Tested first, so the stack count is ignored here: (-1, 3) removes every buff, (12, 2) two
    // stacks of buff 12, and (12, 0) the whole of buff 12.
    if (buffID == everyBuff) {
        buffs.RemoveBuff(unit->OwnerID());
    } else if (stack != 0) {
        buffs.RemoveBuffStack(unit->OwnerID(), buffID, stack);
    } else {
        buffs.RemoveBuff(unit->OwnerID(), buffID);
    }
    // Comes after the removal, so that the refresh works from the buffs that are left.
    battle()->RefreshBuffsOf(unit);
    return {};
}

// Gives the buff's table as it is afterwards.
std::string lengthenBuff(int hash, int buffID, int turns) {
    const Unit unit = byHash(hash);
    if (!unit) return ScriptTables::empty;
    BuffManager::GetInstance().UpdateTurn(unit->OwnerID(), buffID, turns);
    battle()->RefreshBuffsOf(unit);
    // Read again after the change, so the table holds the new turns; if the unit does not have the
    // buff, the empty table is given.
    const std::vector<Buff> buffs = BuffManager::GetInstance().GetBuff(unit->OwnerID());
    const auto buff = std::ranges::find(buffs, buffID, &Buff::BuffID);
    return buff == buffs.end() ? ScriptTables::empty : ScriptTables::OfBuff(*buff);
}

// Compares the unit's id, which GetID() returns, and not the hash that the other functions take.
bool GetUnitSurvive(int id, int team) {
    return std::ranges::any_of(team == eitherTeam ? living() : livingOf(team),
                               [&](const Unit& unit) { return unit->id == id; });
}

}  // namespace

// The lambdas keep a reference to lua, so that object must stay alive and in place for as long as
// the module can be called.
void OpenLib(engine::Lua& lua) {
    const auto GetMember = [&lua](int team) {
        return publish(lua, "member", ScriptTables::OfUnits(livingOf(team)));
    };
    const auto GetUnit = [&lua](int hash) { return publish(lua, "unit", unitTable(hash)); };
    const auto GetBuff = [&lua](int hash) { return publish(lua, "buffs", buffTables(hash)); };
    const auto UpdateBuffTurn = [&lua](int hash, int buffID, int turn) {
        return publish(lua, "buff", lengthenBuff(hash, buffID, turn));
    };
    // Scripts call the functions by these strings, so a changed spelling here breaks the scripts
    // that use it.
    lua.addModule(LIB_NAME, {{"ChooseLestestHP", chooser(hpOf, std::less())},
                             {"ChooseLestestHPRate", chooser(hpRateOf, std::less())},
                             {"ChooseMostHP", chooser(hpOf, std::greater())},
                             {"ChooseMostHPRate", chooser(hpRateOf, std::greater())},
                             {"ChooseLestestSP", chooser(spOf, std::less())},
                             {"ChooseMostSP", chooser(spOf, std::greater())},
                             {"GetMember", GetMember},
                             {"GetID", GetID},
                             {"CreateFX", CreateFX},
                             {"DeleteFX", DeleteFX},
                             {"GetTeamMemberCount", GetTeamMemberCount},
                             {"GetUnit", GetUnit},
                             {"GetBuff", GetBuff},
                             {"GetBuffCount", GetBuffCount},
                             {"AddBuff", AddBuff},
                             {"AddBuffMultiStacks", AddBuffMultiStacks},
                             {"RemoveBuff", RemoveBuff},
                             {"UpdateBuffTurn", UpdateBuffTurn},
                             {"GetUnitSurvive", GetUnitSurvive}});
}

// Called from C++ and not part of the module. It fills "members" with the standing units of both
// teams, while the script's GetMember fills "member" with one team.
void GetAllMember(engine::Lua& lua) {
    publish(lua, "members", ScriptTables::OfUnits(living()));
}

}  // namespace BattleUtility
