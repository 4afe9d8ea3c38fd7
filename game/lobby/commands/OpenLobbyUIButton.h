#pragma once

#include <string>

#include "engine/scene/Component.h"

// A button that opens a screen of the lobby. Each of its two names is a key of the configuration, or behind a
// "#" the name itself.
class OpenLobbyUIButton : public engine::Component {
  public:
    std::string bundleName, uiName;
    bool isRoot = false;
    std::string specifyDisplayType;
    std::string process_bundle, process_asset;  // as CheckInput has resolved them

    virtual void Trigger() { TriggerGetGO(true); }
    engine::Object* TriggerGetGO(bool active);
    bool CheckInput();

    // The player's guild, or the entrance for those who have none.
    void OpenKnight() { OpenKnightUI(); }
    static void OpenKnightUI();

  private:
    FIELDS(OpenLobbyUIButton, engine::Component, bundleName, uiName, isRoot, specifyDisplayType)
    ACTIONS(Trigger, OpenKnight)
};
