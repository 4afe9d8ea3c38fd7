/*
 * Opens help pages by itself through OpenOnce, which checks and sets the player's flag, or on
 * demand through Trigger, which skips those checks. Without isTargetObjectOpening the attempt is
 * made on enabling; with it, frame waits until the function returns false.
 */
#include "game/lobby/tutorial/TutorialPageTrigger.h"

#include "game/lobby/tutorial/TutorialPage.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/ui/UIHooks.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/userdata/ClientData.h"

void TutorialPageTrigger::started() {
    isStart = true;
    // An enabling before the start does nothing, so it is made up for here.
    enabled();
}

void TutorialPageTrigger::enabled() {
    if (isStart && !isTargetObjectOpening) OpenOnce();
}

void TutorialPageTrigger::frame() {
    if (isTargetObjectOpening && !isPageAlreadyOpened && !isTargetObjectOpening()) OpenOnce();
}

void TutorialPageTrigger::OpenOnce() {
    if (Flag.empty()) return;
    // Set before the checks, so frame makes a single attempt even if one of them refuses. Attempts
    // on enabling ignore this mark.
    isPageAlreadyOpened = true;
    const ClientData& player = ClientData::instance();
    if (!triggerAfterFlag.empty() && !player.HasFlag(triggerAfterFlag)) return;
    if (TutorialSystem::InTutorial() || player.HasFlag(Flag)) return;
    player.SetFlag(Flag);
    Trigger();
}

void TutorialPageTrigger::Trigger() {
    if (Flag.empty()) return;
    if (!Page) {
        const std::string key = hasTex ? "2_lobby_tutorial" : "2_lobby_tutorialNoTex";
        const engine::Object* screen =
            uiHooks.lobby.OpenUI(ConfigStringData::GetConfig(key + "_uiBundle"),
                                 ConfigStringData::GetConfig(key + "_uiAsset"), false, false);
        if (screen) Page = screen->get<TutorialPage>();
    }
    if (!Page) return;
    UIViewFlow::PutUIToTheTop(Page->object());  // each time: all screens share the page
    Page->Open(Flag);
}
