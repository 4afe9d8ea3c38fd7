#pragma once

#include <functional>
#include <memory>
#include <string>

namespace engine {
class Object;
}
class BattleLog;

// What the battle asks of the folders above it. Each of them fills in its functions when it starts; until
// then the answers are harmless. Whether the lobby is there, netHooks.lobby tells.
struct BattleClientHooks {
    // game/lobby
    struct Lobby {
        std::function<void(int levelBefore)> TriggerLevelUp = [](int) {};
        std::function<void()> SetLevelUpAnimate = [] {};  // the next visit shows the level-up
        std::function<bool(engine::Object& screen)> IsTutorial = [](engine::Object&) { return false; };
    } lobby;

    // game/battle/legacy
    struct Legacy {
        std::function<void()> ResetUnitList = [] {};
        std::function<int()> TurnCount = [] { return 0; };
        std::function<void(bool isPVP)> SetAnnouncerPVP = [](bool) {};
        std::function<void(const std::string& problem)> SetCheckProblem = [](const std::string&) {};
        std::function<void(const std::shared_ptr<BattleLog>& record)> SaveFailedReplay = [](const auto&) {};
    } legacy;
};

inline BattleClientHooks battleClientHooks;
