#pragma once

#include <string>
#include <vector>

#include "game/ui/screens/UIViewAnimate.h"

namespace engine {
class Container;
}
class DeviceSettings;

// The title's settings, as its menu or as the panel of the first start: the device's settings, a music test,
// and those of the title's buttons that make sense at the point which its start-up has reached. What these
// buttons do, the scene binds.
class UISystemForTitle : public UIViewAnimate {
  public:
    static std::string url_support();  // for as long as there are no tables to name the page

    void created() override { StopBGM(); }
    void enabled() override;
    void frame() override;

    void PlayBGM();
    void StopBGM();
    void ChangeLanguage();
    void CloseUIForFirstTime();  // applies the marked language
    void UpdateUI();
    void ContactUs();

  private:
    void PrepareSocialChannel();

    engine::Ref<DeviceSettings> settings;
    std::string bgmName;
    engine::Ref<engine::Object> bgm_playHint, bgm_stopHint;
    std::vector<engine::Ref<engine::Container>> btnGrid;
    engine::Ref<engine::Object> userTreatyBtn, socialChannelBtn, updateAppBtn, logOutBtn, transferBtn;

    FIELDS(UISystemForTitle, UIViewAnimate, settings, bgmName, bgm_playHint, bgm_stopHint, btnGrid,
           userTreatyBtn, socialChannelBtn, updateAppBtn, logOutBtn, transferBtn)
    ACTIONS(PlayBGM, StopBGM, ChangeLanguage, CloseUIForFirstTime, UpdateUI, ContactUs)
};
