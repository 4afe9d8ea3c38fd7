/*
 * Shows the stored switches when the screen is enabled and passes the player's changes on. The
 * story switch goes through DeviceSettings, while the wipe switch and the event name belong to the
 * private profile: both copy it, change one field and go through SendProfile. The buttons for
 * pop-ups and support hand over to the lobby and do nothing where there is none.
 */
#include "game/lobby/settings/UISystem.h"

#include "game/foundation/ClientConfig.h"
#include "game/foundation/ClientConfigKey.h"
#include "game/foundation/SceneHelpers.h"
#include "game/foundation/WebAddress.h"
#include "game/lobby/LobbyMode.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/shell/settings/DeviceSettings.h"
#include "game/shell/title/TitleMode.h"
#include "game/shell/web/WebViewPage.h"
#include "game/ui/lists/SwitchGOButton.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUpInput.h"
#include "game/userdata/ClientData.h"

void UISystem::enabled() {
    UIViewFlow::enabled();
    if (!instance) instance = this;
    HandleCloseUIAtChangePageOrClose();

    // StoreSwitch gets the same key, widgets and field when the switch is pressed, so the two
    // calls must be changed together.
    DeviceSettings::ShowSwitch(ClientConfigKey::ForBool::system_playEventWhenMainStory,
                               playEventWhenMainStoryMode, playEventWhenMainStoryMode_btn,
                               playEventWhenMainStory);
    ShowWipeSwitch();
    ShowAccountButtons();
    MiscUtilities::SwitchState(updateAppBtn, MiscUtilities::CheckClientVersionIs({-1}));
    for (engine::Object* button : lobbyOnlyBtns) MiscUtilities::SwitchState(button, LobbyMode::IsInLobby());
    // The layouts are updated last, when the lines above have settled which of the buttons show.
    MiscUtilities::UpdateWidget(btnGrid);
    MiscUtilities::UpdateWidget(tableList);
}

void UISystem::Close() {
    HandleCloseUIAtChangePageOrClose();
    UIViewFlow::Close();
}

// Runs on enabling as well as on closing, so the screen starts with these pages shut however it
// was left. It is also an action of its own.
void UISystem::HandleCloseUIAtChangePageOrClose() {
    for (engine::Object* page : closeAtChangePageOrClose) MiscUtilities::SwitchState(page, false);
    for (SwitchGOButton* button : closeAtChangePageOrClose_goBtn)
        if (button) button->ForceClose();
}

void UISystem::SwitchPlayEventWhenMainStoryMode() {
    DeviceSettings::StoreSwitch(ClientConfigKey::ForBool::system_playEventWhenMainStory,
                                playEventWhenMainStoryMode, playEventWhenMainStoryMode_btn,
                                playEventWhenMainStory);
}

void UISystem::ShowWipeSwitch() {
    const auto profile = ClientData::instance().myProfilePrivate;
    // Until there is a private profile the switch shows on; SwitchDisplayMainCharWipe sends
    // nothing in that state.
    const bool isOn = !profile || profile->displayMainCharOnWipe;
    if (mainCharWipeToggle) mainCharWipeToggle->setSilently(isOn);
    DeviceSettings::RefreshMODEUI(mainCharWipe_btn, isOn);
}

void UISystem::SwitchDisplayMainCharWipe() {
    const auto profile = ClientData::instance().myProfilePrivate;
    // Equal values send nothing: with true in the profile and the toggle at true, no request goes
    // out.
    if (!mainCharWipeToggle || !profile || mainCharWipeToggle->value() == profile->displayMainCharOnWipe)
        return;
    // The request takes a whole profile, so the copy carries the fields that stay as they are.
    UserInfoPrivate changed = *profile;
    changed.displayMainCharOnWipe = mainCharWipeToggle->value();
    SendProfile(changed);
}

void UISystem::ChangeEventName() {
    const auto profile = ClientData::instance().myProfilePrivate;
    if (!profile) return;
    UIPopUpInput::Open(Caption::Get("uipop_change"), Caption::Get("2_profile_personal_changeEventName"),
                       {this, &UISystem::ChangeEventNameYes}, UIPopUp_::Action(),
                       {.value = profile->eventName,
                        .limit = ConfigStringData::GetConfigIntByLang("1_avatar_eventNameSize"),
                        .changeHint = UIPopUpInputData::CanChange});
}

// Runs when the player confirms the pop-up. The profile is read afresh here and not kept from the
// opening, so what changed in it meanwhile is not overwritten with older values.
void UISystem::ChangeEventNameYes(std::string name) {
    UserInfoPrivate changed = *ClientData::instance().myProfilePrivate;
    changed.eventName = std::move(name);
    SendProfile(changed);
}

// The player's own profile changes only with the answer, and the switch then shows what holds.
void UISystem::SendProfile(const UserInfoPrivate& changed) {
    ServerAPI::ChangeProfile(
        *ClientData::instance().myProfile, changed,
        Request(this, FailureDialog::Captioned("2_profile_personal_changeProfile", {this, &UISystem::Close}))
            .Finally({this, &UISystem::ShowWipeSwitch})
            .Merge());
}

void UISystem::OpenLoginBonus() {
    LobbyMode* lobby = LobbyMode::instance();
    if (!lobby) return;
    lobby->popUps.triggerLoginBonusByGetUserData = false;
    lobby->popUps.TriggerLoginBonusPage(true);
}

void UISystem::OpenAnnouncement() {
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->popUps.TriggerAnnouncement(true);
}

void UISystem::ContactUs() {
    if (const LobbyMode* lobby = LobbyMode::instance(); lobby && lobby->webView)
        lobby->webView->OpenWebview(Caption::Get("2_lobby_system_ContactUs@"),
                                    ConfigStringData::GetConfig("0_title_supportURL@"));
}

void UISystem::UpdateApp() {
    TitleMode::ForceUpdateApplication();
}
