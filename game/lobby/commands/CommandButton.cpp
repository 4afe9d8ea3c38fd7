/*
 * Turns the values stored in a button's template into a command and executes it on a click.
 */
#include "game/lobby/commands/CommandButton.h"

#include "game/lobby/commands/CommandManager.h"

void CommandButton::OnClk() {
    CommandData command(type, param1, param2);
    command.strParam1 = strParam1;
    command.strParam2 = strParam2;
    command.strParam3 = strParam3;
    command.atlasName = atlasName;
    command.iconName = iconName;
    command.displayContent = displayContent;
    // A bound field replaces param1 only if it reads as an integer; otherwise a template value of
    // 7 stays 7.
    if (const auto bound = paramContent.param1_reference.read())
        command.param1 = static_cast<int>(bound->integer().value_or(param1));
    CommandManager::Execute(command);
}
