#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/Lua.h"
#include "engine/scene/Component.h"
#include "game/battle/client/BorrowedWidgets.h"

// Holds the scripts of one battle: the quest's own, which leads its enemies, and the functions that all
// battles share. Whatever goes wrong in a script costs a line in the log, and the battle goes on.
class LuaBattleController : public engine::Component, public BattleScriptHost {
  public:
    struct Choice {
        int skill = -1;
        int targetID = -1;  // a unit's identity number

        bool operator==(const Choice&) const = default;
    };

    std::string LuaScriptFile;  // for GetAI

    // Starts afresh. `code` is the body of the function `call(turn, current)`.
    void Setup(const std::string& code) override;
    void InitRandomSeed(int seed) override;

    // What the unit does now; (-1, -1) if the script fails.
    Choice Call(int turn, int hash);
    // What a skill's function makes of its amount; none if it fails.
    std::optional<int> CallSkillFunc(const std::string& functionName, int turn, int hash_caster,
                                     int hash_target, int current_damage);

    // For developers who drive scripts by hand. The first two throw what goes wrong.
    Choice GetAI();
    engine::Lua::Kept StoreMethod(const std::string& name);
    void CallMethod(engine::Lua::Kept funcRef);

  private:
    void renew();
    void attempt(engine::FunctionRef<void()> work);
    Choice ask(int turn, int hash);

    std::unique_ptr<engine::Lua> Lua;

    FIELDS(LuaBattleController, Component, LuaScriptFile)
};
