#pragma once

#include <string>

#include "engine/base/Handler.h"
#include "game/shell/web/WebViewFrame.h"

// The screen around a web page: its title, and what happens when it closes.
class WebViewPage : public engine::Component {
  public:
    using WCallback = engine::Handler<>;

    engine::Ref<WebViewFrame> webView;
    engine::Ref<engine::Label> title;

    // An address with "openbrowser=true" goes to the device's browser, and the page counts as closed.
    void OpenWebview(const std::string& titleText, const std::string& url, WCallback closeCB = nullptr);
    void CloseWebview();
    void CloseAll();

  private:
    WCallback close;

    FIELDS(WebViewPage, engine::Component, webView, title)
    ACTIONS(CloseWebview, CloseAll)
};
