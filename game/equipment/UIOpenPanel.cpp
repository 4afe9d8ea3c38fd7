/*
 * Runs a frame of tabs in which one tab's screen replaces another's. A click reaches
 * ClickToggleCB, which closes the screens opened before, lets the tab's button produce its own,
 * records it in uiList and has ShowTabScreen fill or activate it. Closing the frame closes those
 * screens first.
 */
#include "game/equipment/UIOpenPanel.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/equipment/list/UIAssetPanel.h"
#include "game/lobby/commands/OpenLobbyUIButton.h"
#include "game/teams/TeamsDoor.h"
#include "game/userdata/ClientData.h"

void UIOpenPanel::created() {
    if (uiToggle.empty()) return Close();
    for (engine::Toggle* tab : uiToggle)
        if (tab) tab->group = static_cast<int>(group);
}

void UIOpenPanel::enabled() {
    UIViewFlow::enabled();
    // Reopens the selected tab when the frame comes back. Until a first screen has opened this is
    // skipped, or the tab would be opened twice.
    if (const int index = GetActiveToggleIndex(); !isFirstTime && index >= 0) ClickToggleCB(uiToggle[index]);
}

void UIOpenPanel::Close() {
    CloseTabScreens();
    UIViewFlow::Close();
}

int UIOpenPanel::GetActiveToggleIndex() const {
    for (int i = 0; i < std::ssize(uiToggle); ++i)
        if (uiToggle[i] && uiToggle[i]->value()) return i;
    return -1;
}

void UIOpenPanel::ClickToggleCB(engine::Toggle* toggle) {
    // A toggle that is off is ignored, so a callback for the tab being left opens nothing.
    if (!toggle || !toggle->value()) return;
    auto* button = toggle->object()->get<OpenLobbyUIButton>();
    if (!button)
        return engine::logWarning("Didn't attach OpenLobbyUIButton. toggle: " + toggle->object()->name);

    // Must come before the trigger: uiList may already hold the screen about to be returned, and
    // closing later would shut it again.
    CloseTabScreens();
    engine::Object* screen = button->TriggerGetGO(false);
    if (!screen) return;
    const std::string key = engine::compose("{0}_{1}", button->bundleName, button->uiName);
    uiList[key] = screen;
    ShowTabScreen(key, *button, *screen);
    isFirstTime = false;
}

void UIOpenPanel::ShowTabScreen(const std::string& key, const OpenLobbyUIButton& button,
                                engine::Object& screen) {
    auto* view = screen.get<UIViewFlow>();
    if (view && !button.specifyDisplayType.empty()) view->displayType = button.specifyDisplayType;
    // If the team editor does not take the screen, the code goes on and activates it below.
    if (key.find("team") != key.npos && OpenFreeTeamEditor(screen)) return;
    if (auto* pieces = key.find("equip") != key.npos ? screen.get<UIAssetPanel>() : nullptr)
        return pieces->Setup(ClientData::instance().GetEquipListByType(button.specifyDisplayType),
                             button.specifyDisplayType, true);
    screen.setActive(true);
}

void UIOpenPanel::CloseTabScreens() {
    for (const auto& [key, screen] : uiList) {
        if (!screen || !screen->isActiveInScene()) continue;
        if (auto* view = screen->get<UIViewFlow>())
            view->CloseWithOpener();
        else
            screen->setActive(false);
    }
}
