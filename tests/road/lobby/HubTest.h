/*
 * Gives hub tests short access to the lobby's screens, and a final check, expectFreeHub, that
 * opens the gem info to prove the hub reacts again.
 */
#pragma once

#include "game/lobby/LobbyMode.h"
#include "game/shell/AndroidBackManager.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIPopManager.h"
#include "tests/stage/StageTest.h"

class HubTest : public StageTest {
  public:
    static LobbyMode& lobby() { return *LobbyMode::instance(); }
    static bool isShown(const std::string& screenKey) {
        // The lookup can give null, and a screen can exist while inactive.
        const engine::Object* screen = lobby().GetUIByConfig(screenKey);
        return screen && screen->isActive();
    }

    // No overlay, blocker or pop-up is left, and the next tap works.
    void expectFreeHub() {
        game->settle();
        EXPECT_EQ(UILoading::Counter(), 0);
        EXPECT_FALSE(UIPopManager::GetInstance()->IsPopping());
        game->tap("GemInfo");
        game->answer();
    }
};
