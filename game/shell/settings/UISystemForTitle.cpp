/*
 * Shows the title's buttons according to how far start-up has come and passes language changes on
 * to DeviceSettings. UpdateUI can be repeated at any time, since it derives each button's state
 * anew from TitleMode, the config and the platform.
 */
#include "game/shell/settings/UISystemForTitle.h"

#include "engine/base/Settings.h"
#include "engine/widgets/Container.h"
#include "game/foundation/SceneHelpers.h"
#include "game/foundation/WebAddress.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/shell/platform/PlatformSDKManager.h"
#include "game/shell/settings/DeviceSettings.h"
#include "game/shell/sound/MusicManager.h"
#include "game/shell/title/TitleMode.h"
#include "game/shell/web/OpenWebviewButton.h"
#include "game/shell/web/WebViewPage.h"
#include "game/ui/screens/UIPopUpOptions.h"

using MiscUtilities::SwitchState;

namespace {

bool HasTables() {
    return TitleMode::instance && TitleMode::instance->isMasterDataDownloadFinished;
}

WebViewPage* TitlePage() {
    if (!TitleMode::instance) return nullptr;
    return TitleMode::instance->webViewPage;
}

}  // namespace

std::string UISystemForTitle::url_support() {
    return engine::settings().text("links.support");
}

void UISystemForTitle::enabled() {
    UIViewAnimate::enabled();
    UpdateUI();
}

void UISystemForTitle::frame() {
    // The tables may arrive while the screen is open, so the buttons are checked again each frame
    // until this stage of start-up is done.
    if (TitleMode::instance && !TitleMode::instance->isPreparseStartFinished) UpdateUI();
}

void UISystemForTitle::PlayBGM() {
    if (bgmName.empty()) return;
    MusicManager::play(bgmName, 1, 1);
    SwitchState(bgm_playHint, false);
    SwitchState(bgm_stopHint, true);
}

void UISystemForTitle::StopBGM() {
    MusicManager::stop(0);
    SwitchState(bgm_playHint, true);
    SwitchState(bgm_stopHint, false);
}

void UISystemForTitle::ChangeLanguage() {
    // Uses the title's own dialog instead of the one that DeviceSettings would take by default.
    if (settings && TitleMode::instance) settings->ChangeLanguageIn(TitleMode::instance->OptionBox);
}

void UISystemForTitle::CloseUIForFirstTime() {
    if (settings) settings->ChangeLauguageByOption();
}

void UISystemForTitle::UpdateUI() {
    PrepareSocialChannel();
    SwitchState(userTreatyBtn, HasTables());
    SwitchState(socialChannelBtn, HasTables());
    SwitchState(updateAppBtn, HasTables() && MiscUtilities::CheckClientVersionIs({-1}));
    SwitchState(logOutBtn, PlatformSDKManager::CanLogout());
    // IsSet() has to come first, so that the config is not asked before it is there.
    SwitchState(transferBtn,
                ConfigIntData::IsSet() && ConfigIntData::GetConfig("0_title_transferButtonOpen") > 0);
    // Comes after all the switches, so the grids are updated with the final set of buttons.
    MiscUtilities::UpdateWidget(btnGrid);
}

void UISystemForTitle::PrepareSocialChannel() {
    auto* link = socialChannelBtn ? socialChannelBtn->get<OpenWebviewButton>() : nullptr;
    // A link that has its page is left alone. While TitlePage() still gives null, the next
    // UpdateUI tries again.
    if (!link || link->webView) return;
    link->webView = TitlePage();
    link->url = engine::settings().text("links.socialChannel");
}

void UISystemForTitle::ContactUs() {
    if (WebViewPage* page = TitlePage())
        page->OpenWebview(Caption::Get("2_lobby_system_ContactUs@"),
                          HasTables() ? ConfigStringData::GetConfig("0_title_supportURL@") : url_support());
}
