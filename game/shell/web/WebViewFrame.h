#pragma once

#include <string>

#include "engine/device/WebView.h"
#include "engine/draw/Camera.h"
#include "engine/widgets/Label.h"

// Lays the device's web view over a widget and listens to the page.
class WebViewFrame : public engine::Component {
  public:
    // How pages name a quest.
    struct WebQuest {
        int aid = -1, sid = -1;
        FIELDS(WebQuest, void, aid, sid)
    };

    inline static bool isOpenedNaive = false;  // a web view is shown

    std::string url;
    engine::Ref<engine::WebView> webViewObject;
    engine::Ref<engine::Camera> targetCamera;  // none: the first in its tree
    engine::Ref<engine::Widget> frameWidget;   // none: that of its object
    engine::Ref<engine::Label> label;          // may show where the view lies

    void ShowURL(const std::string& address);  // adds the player's context to it
    void SetVisibility(bool visible, bool NeedBlank = false);

    void created() override;
    void lateFrame() override;
    void destroyed() override;

  private:
    void CreateWebView();
    void Place();
    void OnMessage(const std::string& message);

    glm::ivec2 placedOn{0, 0};  // the screen's size then

    FIELDS(WebViewFrame, engine::Component, url, targetCamera, (frame, frameWidget), label)
};
