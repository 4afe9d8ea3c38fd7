#pragma once

#include <string>
#include <vector>

#include "engine/base/Dictionary.h"
#include "engine/widgets/Toggle.h"
#include "game/ui/screens/ToggleGroup.h"
#include "game/ui/screens/UIViewFlow.h"

class OpenLobbyUIButton;

// A frame with a row of tabs. Each tab carries an OpenLobbyUIButton, whose screen is opened above the frame.
class UIOpenPanel : public UIViewFlow {
  public:
    void ClickToggleCB(engine::Toggle* toggle);
    int GetActiveToggleIndex() const;  // -1: none

    void created() override;
    void enabled() override;
    void Close() override;

  private:
    void CloseTabScreens();
    static void ShowTabScreen(const std::string& key, const OpenLobbyUIButton& button,
                              engine::Object& screen);

    TOGGLE_GROUP group = TOGGLE_GROUP::UI_ROOT;
    std::vector<engine::Ref<engine::Toggle>> uiToggle;
    engine::Dictionary<std::string, engine::Ref<engine::Object>> uiList;  // the screens opened so far
    bool isFirstTime = true;  // the first tab opens when its toggle starts

    FIELDS(UIOpenPanel, UIViewFlow, group, uiToggle)
    ACTIONS(ClickToggleCB)
};
