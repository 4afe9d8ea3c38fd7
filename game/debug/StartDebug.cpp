/*
 * Fills one lobby hook and one foundation hook, which set and clear the same static flag in the
 * debug controller.
 */
#include "game/debug/StartDebug.h"

#include "game/debug/tools/DebugPlaceholders.h"
#include "game/foundation/FoundationHooks.h"
#include "game/lobby/LobbyHooks.h"

void StartDebug() {
    lobbyHooks.SetTutorialDebugFlag = [] { DebugLogVellumController::TutorialDebugFlag = true; };
    foundationHooks.resets.tutorialDebugFlag = [] { DebugLogVellumController::TutorialDebugFlag = false; };
}
