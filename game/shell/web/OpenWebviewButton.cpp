/*
 * Turns a click into a web page or a lobby command, depending on what url and command hold.
 * Activation looks up a missing page and hides the button if there is nothing to do; Setup swaps
 * the command at run time.
 */
#include "game/shell/web/OpenWebviewButton.h"

#include "engine/scene/Object.h"
#include "game/foundation/WebAddress.h"
#include "game/masterdata/SerialDataInfo.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/shell/ShellHooks.h"
#include "game/ui/screens/ClickGate.h"

void OpenWebviewButton::Setup(CommandData newCommand) {
    command = std::move(newCommand);
    // Activating runs enabled(), which shows the command; a button already active needs it done
    // here.
    isActive() ? ShowCommand() : object()->setActive(true);
}

void OpenWebviewButton::enabled() {
    if (!webView) webView = shellHooks.lobby.webViewPage();
    if (!webView || (url.empty() && !command)) return object()->setActive(false);
    if (command) ShowCommand();
}

void OpenWebviewButton::ShowCommand() {
    if (iconSprite) SerialDataInfo::GetSprite(iconSprite, command->atlasName, command->iconName, false);
    if (displayLabel) displayLabel->setText(command->displayContent);
}

void OpenWebviewButton::onClick() {
    if (!PassesClickGate(*this, "")) return;
    // "#abc" makes "abc" the title key and replaces url with that configuration string, so later
    // clicks skip this step. If the string is empty, the command is used.
    if (url.starts_with('#')) {
        titleKey = url.substr(1);
        url = ConfigStringData::GetConfig(titleKey);
    }
    if (std::string address; MiscUtilities::IsWebviewURL(url, address)) {
        if (titleKey.empty()) titleKey = "x_webview_title";
        webView->OpenWebview(Caption::Get(titleKey), address);
    } else if (!url.empty()) {
        shellHooks.lobby.ExecuteCommandText(url);
    } else if (command) {
        shellHooks.lobby.ExecuteCommand(*command);
    }
}
