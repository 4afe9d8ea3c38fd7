/*
 * Gives shell tests a fresh configuration and a list of nearly empty scenes, and clears the hooks
 * they share afterwards. Tests run frame by frame with steps, or with stepUntil when the number of
 * frames is not known.
 */
#pragma once

#include <chrono>
#include <thread>

#include "engine/draw/Camera.h"
#include "engine/scene/Object.h"
#include "game/foundation/ClientConfig.h"
#include "game/foundation/FoundationHooks.h"
#include "game/net/NetHooks.h"
#include "game/shell/ShellHooks.h"
#include "tests/engine/scene/SceneTest.h"
#include "tests/game/foundation/DataFolder.h"

using testing::ElementsAre;
using testing::IsEmpty;

// A new device with scenes under the game's names, which hold only a camera.
class ShellTest : public DataFolder, public engine::SceneTest {
  public:
    ShellTest() {
        ClientConfig::ForceReset();
        runtime.scenes().setList(
            {"0_Title", "1_Download_Avatar", "2_Lobby", "4_battle", "80_ForceReLogin"},
            [](const std::string&) { engine::createObject("Camera")->add<engine::Camera>(); });
    }
    ~ShellTest() override {
        ClientConfig::ForceReset();
        netHooks.lobby = {};
        shellHooks = {};
        foundationHooks.serverTime = FoundationHooks().serverTime;
    }

    std::string scene() { return runtime.scenes().active().name(); }

    // For what another thread answers.
    void stepUntil(const std::function<bool()>& condition) {
        // The short sleep gives the other thread real time, as frames alone take hardly any. The
        // loop gives up after 5000 frames, and the failed assertion ends this function, not the
        // test that called it.
        for (int i = 0; i < 5000 && !condition(); ++i) {
            steps(1);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        ASSERT_TRUE(condition());
    }
};
