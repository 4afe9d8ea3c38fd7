/*
 * Runs a battle's Lua code in one interpreter, replaced whenever Setup or GetAI starts afresh.
 * Setup wraps the quest's code in a global function `call` and adds the shared functions; Call and
 * CallSkillFunc then run functions of that chunk. Both first refresh the script's list of living
 * units, so a script decides on the field as it stands at that moment. Work passed to attempt
 * turns a Lua error into a log line and leaves the caller's preset default as the answer, while
 * GetAI and StoreMethod throw.
 */
#include "game/battle/legacy/scripts/LuaBattleController.h"

#include "engine/assets/TextAsset.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/assets/FileManager.h"
#include "game/battle/legacy/scripts/BattleUtility.h"

namespace {

std::string sharedScript(const std::string& path) {
    const auto script = FileManager::LoadTextAsset(path);
    return script ? script->text : "";
}

}  // namespace

void LuaBattleController::Setup(const std::string& code) {
    renew();
    // A quest script `return 5, 1001` thus becomes skill 5 on unit 1001. The line break before
    // `end` keeps a closing `--` comment in the script from swallowing it.
    const std::string chunk = "sages = require \"csharpLib\"\nfunction call(turn, current)\n" + code +
                              "\nend\n" + sharedScript("script/defaultFunction") + "\n" +
                              sharedScript("script/skillFunction");
    attempt([&] { Lua->run(chunk); });
}

void LuaBattleController::InitRandomSeed(int seed) {
    attempt([&] { Lua->call("InitRandomSeed", {seed}); });
}

// The numbers are the heights of the interpreter's stack before and after the call.
LuaBattleController::Choice LuaBattleController::Call(int turn, int hash) {
    Choice choice;
    engine::logInfo("Call_Start_GetTop( 3");
    // If ask throws, the assignment never happens and `choice` keeps its (-1, -1).
    attempt([&] { choice = ask(turn, hash); });
    engine::logInfo("Call_End_GetTop( 0");
    return choice;
}

std::optional<int> LuaBattleController::CallSkillFunc(const std::string& functionName, int turn,
                                                      int hash_caster, int hash_target, int current_damage) {
    std::optional<int> damage;
    attempt([&] {
        BattleUtility::GetAllMember(*Lua);
        damage = Lua->call(functionName, {turn, hash_caster, hash_target, current_damage}, 1)[0];
    });
    return damage;
}

LuaBattleController::Choice LuaBattleController::GetAI() {
    renew();
    const std::optional<std::string> script = engine::readText(LuaScriptFile);
    if (!script) throw std::runtime_error("cannot open " + LuaScriptFile);
    Lua->run(*script);
    return ask(3, 1000);
}

engine::Lua::Kept LuaBattleController::StoreMethod(const std::string& name) {
    const std::optional<engine::Lua::Kept> kept = Lua ? Lua->keep(name) : std::nullopt;
    if (!kept) throw std::runtime_error(engine::compose("method {0} not found!", name));
    return *kept;
}

void LuaBattleController::CallMethod(engine::Lua::Kept funcRef) {
    attempt([&] { Lua->call(funcRef); });
}

void LuaBattleController::renew() {
    Lua = std::make_unique<engine::Lua>();
    // The library has to be open before any chunk runs, since Setup's begins by requiring it.
    BattleUtility::OpenLib(*Lua);
}

void LuaBattleController::attempt(engine::FunctionRef<void()> work) {
    // Before the first Setup there is no interpreter, so the work is skipped and callers return
    // their defaults.
    if (!Lua) return;
    try {
        work();
    } catch (const engine::LuaError& error) {
        engine::logError(error.traceback);
    }
}

LuaBattleController::Choice LuaBattleController::ask(int turn, int hash) {
    BattleUtility::GetAllMember(*Lua);
    const std::vector<int> results = Lua->call("call", {turn, hash}, 2);
    return {results[0], results[1]};
}
