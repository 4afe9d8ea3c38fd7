/*
 * Registers with CommandManager how two kinds of screen are filled from a command's parameters
 * before they are shown. Nothing happens at the call itself; the lambdas run later, when such a
 * command is executed.
 */
#include "game/lobby/commands/PanelPresets.h"

#include "game/lobby/commands/CommandManager.h"
#include "game/lobby/panels/UILoginBonusPanel.h"
#include "game/lobby/speedaccess/SpeedAccess.h"

void AddPanelPresets() {
    CommandManager::AddPreset<SpeedAccess>(CommandType::SPEED_ACCESS,
                                           [](SpeedAccess& screen, const CommandData& command) {
                                               screen.Setup(Stuff(command.param1, command.param2));
                                           });
    CommandManager::AddPreset<UILoginBonusPanel>(CommandType::CAMPAIGN_UI,
                                                 [](UILoginBonusPanel& panel, const CommandData& command) {
                                                     // `strParam1` and `strParam2` have already served to
                                                     // name the screen. A campaign screen without a
                                                     // UILoginBonusPanel isn't touched, as the typed
                                                     // `AddPreset` skips it.
                                                     if (!panel.Open(command.strParam3))
                                                         panel.ToDestroySelf();  // or it would be shown empty
                                                 });
}
