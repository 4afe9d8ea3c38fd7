#pragma once

#include <string>

#include "engine/scene/Object.h"
#include "game/masterdata/features/OshiraseData.h"
#include "game/ui/screens/UIViewAnimate.h"

namespace engine {
class Panel;
}
class BaseScrollView;
class BaseScrollViewObject;
class ServerResponseObject;
class UIOshiraseBanner;
class UIOshiraseCaption;

// The announcements, in the title and in the lobby: a list of banners, and the text of the chosen one. They
// are fetched at every opening.
class UIOshiraseInfo : public UIViewAnimate {
  public:
    void Open() { object()->setActive(true); }
    void Close();
    void SetLoading(bool active);

    // For the rows.
    void ShowContent(const OshiraseInformation& info);
    void ClickBannerCallback(UIOshiraseBanner* newClick);

    void enabled() override;

  private:
    void GetContentCallback(const ServerResponseObject& response);
    void TakeContent(bool isSuccess, const std::string& json);
    engine::Routine<> RefreshUI();
    bool SetupRow(int index, const Row<OshiraseInformation>& info, BaseScrollViewObject* row);
    engine::Routine<> DelayedFrameLambda0Arg(engine::Ref<engine::Object> content);

    Rows<OshiraseInformation> Infos;
    engine::Ref<BaseScrollView> BannerView;
    engine::Ref<engine::Panel> InfoView;  // beside its scroll view
    engine::Ref<UIOshiraseBanner> BannerObj;
    engine::Ref<UIOshiraseCaption> InfoObj;
    engine::Ref<engine::Object> currentInfoObj;
    engine::Ref<engine::Object> loadingUI;
    engine::Ref<UIOshiraseBanner> lastClick;

    FIELDS(UIOshiraseInfo, UIViewAnimate, BannerView, InfoView, BannerObj, InfoObj, loadingUI)
    ACTIONS(Open, Close)
};
