#pragma once

#include "game/shell/platform/StandInSDK.h"
#include "tests/stage/StageTest.h"

// The scenes before the lobby. Their players have a head start, or the lobby would lead straight into a
// battle.
class ScenesTest : public StageTest {
  public:
    ScenesTest() { server.order({.headStart = server::HeadStart()}); }

    void openTitle() {
        restart();
        game->startAtTitle();
    }

    static LocalDataCacheObject identity() { return *ClientData::instance().myLocalDataCache; }
    static auto& platform() { return Tavrin::TavrinSDK::StandInSDK::current(); }
};
