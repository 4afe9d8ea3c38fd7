#pragma once

#include "game/ui/screens/UIViewFlow.h"

// Stands for the gacha scene in the lobby's stack of screens: it fetches the gachas, has the scene loaded
// beside the lobby, and puts it away when it closes. Its template shows nothing; its two panels keep the
// drawing orders between them free for the scene.
class BridgeUI_GachaMode : public UIViewFlow {
  public:
    bool isCloseByGachaAnimate = false;  // a reveal has hidden it

    void enabled() override;
    void FirstSetting(bool activeWhenFinished) override;
    engine::Routine<> PrepareState() override;
    bool CheckAllFinished() override { return flag_fadeOutFinished && flag_callAPIFinished; }
    void Close() override;

  private:
    void FetchGachas();
    void SceneHasCome();

    int cacheLobbysCardCGID = 0;  // the hub's full-size picture, if it had one
    int visit = 0;                // counts on at every opening and closing
    bool isOpen = false;          // also while it prepares

    FIELDS(BridgeUI_GachaMode, UIViewFlow)
};
