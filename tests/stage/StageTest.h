#pragma once

#include <fmt/ranges.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Text.h"
#include "game/assets/AssetBundleManager.h"
#include "game/masterdata/language/Caption.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/ServerProcess.h"
#include "tests/stage/Visit.h"

// A device, the stand-in server, and one run of the game after the other. A logged error, a caught exception
// or a flaw in a snapshot fails the test, unless it is allowed.
//
//     TEST_F(ShopTest, GoodsAreBought) {
//         startInHub({.things = {{10003, 500}}});  // or server::HeadStart veteran()
//         game->tap("Shop");
//         game->snapshot("shop");
class StageTest : public testing::Test {
  public:
    using Fault = ServerProcess::Fault;
    using Kind = Fault::Kind;

    StageTest() { testing::UnitTest::GetInstance()->listeners().Append(&narrator); }
    ~StageTest() override {
        endRun();
        ClientData::Reset();
        testing::UnitTest::GetInstance()->listeners().Release(&narrator);
    }

    // Ends the present run wherever it is; only its files are left.
    void restart(glm::ivec2 screen = upright, const std::string& language = "") {
        endRun();
        game.emplace(StageOptions{.screen = screen, .dataFolder = device.path, .language = language});
    }
    void startInHub(const server::HeadStart& player = {}, glm::ivec2 screen = upright,
                    const std::string& language = "") {
        restart(screen, language);
        game->startInHub(player);
    }
    static server::HeadStart veteran() { return Visit::veteran(); }
    static server::HeadStart regular() { return Visit::regular(); }

    // As if the world had no such bundle.
    static void dropBundle(const std::string& name) {
        for (int uses = AssetBundleManager::ReferenceCount(name); uses > 0; --uses)
            AssetBundleManager::UnloadAssetBundle(name);
    }

    void allow(std::string partOfErrorOrFlaw) { allowed.push_back(std::move(partOfErrorOrFlaw)); }

    // As a dialog shows it.
    static std::string caption(const std::string& key) {
        return engine::replaceAll(Caption::Get(key), "\\n", "\n");
    }
    server::Player serversPlayer() const { return server.player(ClientData::instance().myProfile->UID); }

    static constexpr glm::ivec2 upright{640, 1136}, wide{1280, 800};

    ServerProcess server;
    TemporaryFolder device;
    std::optional<Visit> game;

  private:
    // Tells of each failure what stood on the screen then.
    struct Narrator : testing::EmptyTestEventListener {
        explicit Narrator(const std::optional<Visit>& game) : game(game) {}
        void OnTestPartResult(const testing::TestPartResult& result) override {
            if (result.failed() && game) fmt::print("On the screen: {}\n", game->texts());
        }
        const std::optional<Visit>& game;
    };

    void endRun() {
        if (!game) return;
        // A fault of the server is logged in many words; what was thrown is never its doing.
        for (const auto* lines : {server.hasPlayedFaults() ? &game->exceptions : &game->errors, &game->flaws})
            for (const std::string& line : *lines)
                if (std::ranges::none_of(
                        allowed, [&](const std::string& part) { return line.find(part) != line.npos; }))
                    ADD_FAILURE() << line;
        game.reset();
    }

    std::vector<std::string> allowed{"isInitialComplete"};  // the title logs that as an error
    Narrator narrator{game};
};
