/*
 * Registers commands by name while constants are being set up, and finds them again when requests
 * arrive.
 */
#include "server/game/Commands.h"

#include <map>

namespace server {

namespace {

std::map<std::string_view, Command>& known() {
    // Made at first use, as constants of other files may register before this file's own would
    // exist.
    static std::map<std::string_view, Command> commands;
    return commands;
}

}  // namespace

Commands::Commands(std::initializer_list<Command> commands) {
    // emplace keeps the first command of a name and ignores later ones.
    for (const Command& command : commands) known().emplace(command.name, command);
}

const Command* findCommand(std::string_view name) {
    const auto found = known().find(name);
    return found == known().end() ? nullptr : &found->second;
}

}  // namespace server
