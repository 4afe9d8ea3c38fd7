/*
 * Opens an address in the embedded view or the device's browser and reports the closing through a
 * handler. The CDN keyword is filled in first, then the query decides where the page goes.
 */
#include "game/shell/web/WebViewPage.h"

#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/foundation/ProjectConfig.h"
#include "game/foundation/WebAddress.h"
#include "game/masterdata/MasterDataHooks.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/screens/UIViewFlow.h"

void WebViewPage::OpenWebview(const std::string& titleText, const std::string& url, WCallback closeCB) {
    if (url.empty()) engine::logWarning("URL is empty.");
    if (title) title->setText(titleText.empty() ? Caption::Get("x_webview_title") : titleText);
    // Stored before the address is processed, because the browser branch calls it.
    close = std::move(closeCB);
    const std::string page =
        engine::replaceAll(url, ProjectConfig::KeyWord::CDN, masterDataHooks.GetCDNDomain());
    MiscUtilities::ProcessingURL(page, [this](const std::string& address, const auto& query) {
        const std::string* inBrowser = query.get("openbrowser");
        // Just the exact value "true" leaves the app; "1" or "True" stays in the embedded view.
        if (!inBrowser || *inBrowser != "true") return webView->ShowURL(address);
        close();
        engine::device().openAddress(address);
    });
}

void WebViewPage::CloseWebview() {
    webView->SetVisibility(false);
    close();
}

void WebViewPage::CloseAll() {
    CloseWebview();
    UIViewFlow::CloseAllUI();
}
