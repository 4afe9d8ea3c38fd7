#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/Handler.h"

class LobbyScreens;
class UILoginBonusPanel;

// The pop-ups that the player is owed. Each is queued, and shown at once if told so; then it holds the
// queue's turn until it reports its key.
class LobbyPopUps : public engine::Referable {
  public:
    inline static int tmpLastLevel = 1;           // before the last merge that changed it
    inline static bool isLevelUpAnimate = false;  // a level-up sheet is owed from outside the lobby

    explicit LobbyPopUps(LobbyScreens& lobby) : lobby(lobby) {}

    bool triggerLoginBonusByGetUserData = false;  // by the daily duty, not by the player

    void TriggerDailyPopUps();  // level-up, board and login bonus, unless this day has seen them
    void TriggerLevelUp(int before_level);
    void TriggerAnnouncement(bool forceShow);
    void TriggerLoginBonusPage(bool forceShow);
    UILoginBonusPanel* CreateLoginPanel(const std::string& campaignID);
    void TriggerLobbyPopUp(bool forceShow);  // the banners

  private:
    using Action = engine::Handler<>;

    void OpenLoginPanel(bool forceShow);
    bool ShowPopUpBanner(int id, Action done);

    LobbyScreens& lobby;
    std::map<std::string, engine::Ref<UILoginBonusPanel>> loginBonusPanelList;
    std::vector<int> failedBanners;
};
