#pragma once

#include "game/shell/platform/StandInSDK.h"
#include "tests/stage/StageTest.h"

// The scenes before the lobby.
class ScenesTest : public StageTest {
  public:
    void openTitle() {
        restart();
        game->startAtTitle();
    }

    static LocalDataCacheObject identity() { return *ClientData::instance().myLocalDataCache; }
    static auto& platform() { return Tavrin::TavrinSDK::StandInSDK::current(); }
};
