/*
 * Carries the player's choice of a screen from a battle's result or a tutorial over to the lobby.
 * `Trigger` stores the resolved names in file-wide state, which doesn't depend on the tapped
 * button living on; `Follow` uses them up and opens the screen, and `End` forgets it. In a
 * tutorial `Trigger` follows at once, otherwise `Follow` has to be called in the lobby.
 */
#include "game/lobby/commands/WayFromDefeat.h"

#include <utility>

#include "game/battle/client/result/UIBattleRes.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/ScreenName.h"
#include "game/lobby/rules/Progress.h"
#include "game/lobby/tutorial/TutorialSystem.h"

namespace {

// Holds resolved names; an empty asset means that nothing is chosen.
struct Screen {
    std::string bundle, asset;
};
Screen chosen;
engine::Ref<engine::Object> opened;  // dies with the lobby

bool isLobbysBarOpen() {
    return Progress::HasPassedMainQuest(5);
}

}  // namespace

void WayFromDefeat::enabled() {
    if (arrow) arrow->setActive(isLobbysBarOpen());
}

void WayFromDefeat::Trigger() {
    if (!isLobbysBarOpen()) return;
    // Stored before the result is closed or the tutorial skipped, since both leave the place where
    // this button stands.
    chosen = {ScreenName::Resolve(bundleName), ScreenName::Resolve(uiName)};
    if (UIBattleRes* result = object()->getAbove<UIBattleRes>()) result->Close();
    if (TutorialSystem* tutorial = object()->getAbove<TutorialSystem>()) {
        tutorial->Skip();
        Follow();
    }
}

// Compares the names as written, unresolved: a key and a "#" name for the same screen don't match.
WayFromDefeat* WayFromDefeat::ShownFor(const OpenLobbyUIButton& button) {
    if (!TutorialSystem::InTutorial()) return nullptr;
    for (WayFromDefeat* way : TutorialSystem::GetInstance()->object()->getAllBelow<WayFromDefeat>())
        if (way->bundleName == button.bundleName && way->uiName == button.uiName) return way;
    return nullptr;
}

bool WayFromDefeat::Follow() {
    // Taking the choice out makes a second call open nothing more, though it still returns true
    // while the opened screen exists.
    const Screen screen = std::exchange(chosen, {});
    if (!screen.asset.empty())
        opened = LobbyMode::instance()->OpenUI(screen.bundle, screen.asset, true, true);
    return opened != nullptr;
}

bool WayFromDefeat::End() {
    // True once for an opened screen; a further call gives false until `Follow` opens another.
    return std::exchange(opened, nullptr) != nullptr;
}
