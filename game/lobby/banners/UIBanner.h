#pragma once

#include <string>

#include "engine/base/Handler.h"
#include "engine/widgets/Picture.h"
#include "game/masterdata/features/BannerData.h"
#include "game/ui/lists/BaseScrollViewObject.h"

// One banner: a picture, and where a tap on it leads.
class UIBanner : public BaseScrollViewObject {
  public:
    using Callback = engine::Handler<const std::string&>;  // gets the target

    static std::string UIDOf(int index);  // banners and their dots are sorted by it

    void Initialize(int idx, const BannerInformation& info, Callback cb);
    void Initialize(int idx, const std::string& url, const BannerInfo& banner, Callback cb);
    void OnClk() { clkCB(std::string(URL)); }
    int GetIndex() const { return index; }
    void Clear();

  private:
    engine::Ref<engine::Picture> texture;
    engine::Ref<engine::Object> goButton;  // marks a target inside the game
    engine::Ref<engine::Object> templateObject;
    Callback clkCB;
    std::string URL;
    int index = 0;  // the place in the carousel; in the pop-up the banner's id

    FIELDS(UIBanner, BaseScrollViewObject, texture, goButton)
    ACTIONS(OnClk)
};
