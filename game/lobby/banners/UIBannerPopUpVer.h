#pragma once

#include "game/lobby/banners/UIBanner.h"

// A banner as the lobby's pop-up. Close hides nothing: the SwitchGOButton on its object does.
class UIBannerPopUpVer : public UIBanner {
  public:
    void Initialize(int idx, const BannerInformation& info, Callback clickCB, engine::Handler<> closed);
    void Initialize(int idx, const std::string& url, const BannerInfo& banner, Callback clickCB,
                    engine::Handler<> closed);
    void Close();

  private:
    engine::Handler<> closeCB;

    FIELDS(UIBannerPopUpVer, UIBanner)
    ACTIONS(Close)
};
