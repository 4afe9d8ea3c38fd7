/*
 * Lets buttons find their actions by name in a table that belongs to the current runtime. Trigger
 * looks the name up only at the moment of use, so an action may be registered after its button was
 * made, but not after the tap.
 */
#include "game/lobby/widgets/LobbyActionButton.h"

#include <map>

#include "engine/base/Log.h"
#include "engine/scene/Runtime.h"
#include "game/lobby/tutorial/VCTutorial.h"

namespace {

struct LobbyActions {
    std::map<std::string, engine::Handler<>> actionList;

    static auto& current() { return engine::Runtime::current().part<LobbyActions>().actionList; }
};

}  // namespace

void LobbyActionButton::Register(const std::string& functionName, engine::Handler<> action) {
    // try_emplace leaves an existing entry as it is; to replace an action, the table must be
    // cleared first.
    LobbyActions::current().try_emplace(functionName, std::move(action));
}

void LobbyActionButton::Clear() {
    LobbyActions::current().clear();
}

void LobbyActionButton::Trigger() {
    if (functionName.empty()) return engine::logWarning("Function name empty.");
    const auto found = LobbyActions::current().find(functionName);
    if (found == LobbyActions::current().end()) return engine::logWarning("Function name didn't register.");
    found->second();
    // Reached only once an action was found and has run.
    VCTutorial::Done("LobbyChange");
}
