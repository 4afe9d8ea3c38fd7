/*
 * Holds one table of works by asset type and action, which Actions constants fill while the
 * program starts and "DoAction" looks up.
 */
#include "server/commands/Actions.h"

#include <map>

#include "server/game/Commands.h"
#include "server/rules/Growth.h"

namespace server {

namespace {

// The map lives inside a function so that it exists as soon as the first constant asks for it; the
// order in which files set up their constants isn't fixed.
std::map<std::pair<std::string, std::string>, Actions::Work>& known() {
    static std::map<std::pair<std::string, std::string>, Actions::Work> works;
    return works;
}

void doAction(Call& call) {
    const auto action = known().find({call.text("assetType"), call.text("action")});
    requireValid(action != known().end());
    sendResult(call);  // an action that gives something sends its own
    action->second(call);
    call.sendOwn({"card", "asset", "item"});
}

const Commands actionCommands{{"DoAction", doAction}};

}  // namespace

Actions::Actions(const std::string& assetType, std::initializer_list<std::pair<std::string, Work>> works) {
    // Registering the same pair again replaces the earlier work.
    for (const auto& [action, work] : works) known()[{assetType, action}] = work;
}

}  // namespace server
