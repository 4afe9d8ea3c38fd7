#pragma once

#include "game/ui/screens/UIViewFlow.h"

class BaseScrollView;
class UICampaignContent;

// The campaigns that are running: their banners, and the content of the selected one.
class UICampaignListPanel : public UIViewFlow {
  public:
    void Refresh();

    void enabled() override;

  private:
    engine::Routine<> RefreshUI();
    void SetLoading(bool active);
    void ClickBannerCallback(UICampaignContent* entry);

    engine::Ref<BaseScrollView> BannerView;
    engine::Ref<UICampaignContent> selectContent;
    engine::Ref<engine::Object> loadingUI;
    engine::Ref<UICampaignContent> selectBanner;

    FIELDS(UICampaignListPanel, UIViewFlow, BannerView, selectContent, loadingUI)
    ACTIONS(Refresh)
};
