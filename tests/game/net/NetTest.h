/*
 * Gives network tests a logged-in player, a scripted server and a runtime that they advance frame
 * by frame. Commands are sent with a callback such as note, which queues the outcomes; the wait
 * helpers step the runtime until a condition holds, so callbacks run inside those steps. Scene
 * changes and dialogs arrive through global hooks and are recorded in lists instead of being
 * shown.
 */
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/Runtime.h"
#include "game/foundation/ClientConfig.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/NetHooks.h"
#include "game/net/ServerAPI.h"
#include "game/net/ServerUtil.h"
#include "game/net/apidata/LocalDataCacheObject.h"
#include "tests/engine/base/LogRecorder.h"
#include "tests/game/net/ScriptedServer.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

// The player "u1", logged in under the session "s0" with a synchronised clock, and all that the layer above
// is told.
class NetTest : public testing::Test {
  public:
    static constexpr int64_t noon = 1'709'640'000'000;  // of 2024-03-05 in UTC

    struct Dialog {
        std::string text;
        std::function<void()> close;
    };

    NetTest() {
        ClientConfig::ForceReset();
        netHooks.account.myLocalDataCache = [this] { return &identity; };
        netHooks.scenes.ForceReLogin = [this](const std::string& reason) { scenes.push_back(reason); };
        netHooks.scenes.SwitchToTitle = [this] { scenes.push_back("title"); };
        netHooks.dialogs.OpenPopUp = [this](const auto&, const auto& text, const auto& closed) {
            dialogs.push_back({text, closed});
        };
        // Starting from 0 lets a test read the length of its pauses straight from the clock.
        runtime.clock().setRealTime(0);
        ServerUtil::SetServerTime(noon);
        storeSession();
        server.http.start();
    }
    ~NetTest() override {
        // The hooks are global and hold this fixture's address, so they must be emptied before its
        // members go.
        netHooks = {};
        ClientConfig::ForceReset();
    }

    void storeSession() {
        // The key has to come from the server's own function, or the server could not decipher
        // what is sent.
        ServerUtil::SetSession({"s0", ScriptedServer::keyOf("s0"), {}, ServerUtil::GetDefaultGateWay()});
    }

    // Frames of no length let requests go on while the clocks stand still.
    void runUntil(const std::function<bool()>& condition, double frameTime = 0.05) {
        // The limit is in real time, so it also ends a wait whose frames have no length.
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) throw std::runtime_error("waited in vain");
            runtime.step(frameTime);
            // Leaves the server's threads time to answer between two frames.
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
    }
    void runFrames(int count, double frameTime = 0.05) {
        // The count falls with each check: 3 is seen as 3, 2, 1 and 0, which makes three frames.
        // It must not be negative.
        runUntil([&] { return count-- == 0; }, frameTime);
    }
    void awaitPosts(size_t count) {
        runUntil([&] { return server.posts().size() >= count; });
    }
    ServerResponseObject awaitOutcome() {
        // Outcomes that arrived together are handed out one per call, oldest first.
        runUntil([&] { return outcomes.size() > outcomesSeen; });
        return outcomes[outcomesSeen++];
    }

    // Members are destroyed in reverse order: the runtime goes before the server, and the log
    // outlives both.
    LogRecorder log;
    ScriptedServer server;
    engine::Runtime runtime;
    LocalDataCacheObject identity{"u1", "device-secret", "p1"};
    std::vector<std::string> scenes;  // and the reasons of forced re-logins
    std::vector<Dialog> dialogs;
    std::vector<ServerResponseObject> outcomes;
    size_t outcomesSeen = 0;
    ServerAPI::callback_sro note = [this](const ServerResponseObject& outcome) {
        outcomes.push_back(outcome);
    };
};
