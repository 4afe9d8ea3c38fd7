#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Text.h"
#include "game/masterdata/language/Caption.h"
#include "game/shell/platform/StandInSDK.h"
#include "game/userdata/ClientData.h"
#include "tests/stage/ServerProcess.h"
#include "tests/stage/Visit.h"

// A device, the stand-in server, and one run of the game after the other.
class ScenesTest : public testing::Test {
  public:
    using Fault = ServerProcess::Fault;
    using Kind = Fault::Kind;

    ~ScenesTest() override {
        if (game) EXPECT_THAT(game->errors, testing::Each(testing::Not(testing::HasSubstr("xception"))));
        game.reset();
        ClientData::Reset();
    }

    // Ends the present run wherever it is; only its files are left.
    void restart(glm::ivec2 screen = {640, 1136}) {
        game.emplace(StageOptions{.screen = screen, .dataFolder = device.path});
    }
    void openTitle() {
        restart();
        game->startAtTitle();
    }

    // As a dialog shows it.
    static std::string caption(const std::string& key) {
        return engine::replaceAll(Caption::Get(key), "\\n", "\n");
    }
    static LocalDataCacheObject identity() { return *ClientData::instance().myLocalDataCache; }
    static auto& platform() { return Tavrin::TavrinSDK::StandInSDK::current(); }

    ServerProcess server;
    TemporaryFolder device;
    std::optional<Visit> game;
};
