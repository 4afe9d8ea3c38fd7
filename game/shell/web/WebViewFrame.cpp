/*
 * Creates a device web view as an object of its own and keeps it aligned with a widget. ShowURL
 * makes the view if needed, loads the address and shows it; lateFrame places it again when the
 * screen size changes. SetVisibility keeps the view, this object and the shared isOpenedNaive flag
 * in step, and a message from the page can hide them.
 */
#include "game/shell/web/WebViewFrame.h"

#include <cmath>

#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Object.h"
#include "game/foundation/WebAddress.h"

namespace {

glm::ivec2 PixelOf(const engine::Camera& camera, const glm::vec3& point) {
    const glm::vec3 onScreen = camera.worldToScreen(point);
    // In the default rounding mode 10.5 becomes 10 and 11.5 becomes 12.
    return {std::lrint(onScreen.x), std::lrint(onScreen.y)};  // halves go to the even number
}

}  // namespace

void WebViewFrame::created() {
    if (!webViewObject) CreateWebView();
}

// The player may have given the window another size.
void WebViewFrame::lateFrame() {
    if (webViewObject && placedOn != engine::device().screenSize) Place();
}

void WebViewFrame::destroyed() {
    if (!webViewObject) return;
    // The flag is shared by all frames, so a hidden one must not clear it for another that is
    // showing.
    if (webViewObject->isVisible) isOpenedNaive = false;
    webViewObject->object()->destroy();
}

void WebViewFrame::ShowURL(const std::string& address) {
    url = MiscUtilities::AppendNeededURL(address);
    engine::logInfo("[WebView] ShowURL: " + url);
    object()->setActive(true);
    // Activation may already have run created() and made the view, hence the test after it.
    if (!webViewObject) CreateWebView();
    webViewObject->load(url);
    SetVisibility(true);
}

void WebViewFrame::SetVisibility(bool visible, bool) {
    if (!webViewObject) return;
    isOpenedNaive = webViewObject->isVisible = visible;
    object()->setActive(visible);
}

void WebViewFrame::CreateWebView() {
    webViewObject = engine::createObject("WebViewObject")->add<engine::WebView>();
    webViewObject->isTransparent = webViewObject->allowsZoom = true;
    webViewObject->messageReceived = {this, &WebViewFrame::OnMessage};
    webViewObject->load(url);
    Place();
}

void WebViewFrame::Place() {
    // Noted before the checks below, so a missing frame or camera is warned about once per screen
    // size and not every frame.
    placedOn = engine::device().screenSize;
    if (!frameWidget) frameWidget = object()->get<engine::Widget>();
    if (!targetCamera) targetCamera = object()->root()->getBelow<engine::Camera>(true);
    if (!frameWidget || !targetCamera)
        return engine::logWarning(description() + " has no frame or no camera");
    frameWidget->updateAnchors();
    const auto corners = frameWidget->worldCorners();
    const glm::ivec2 low = PixelOf(*targetCamera, corners[0]), high = PixelOf(*targetCamera, corners[2]);
    const glm::ivec2 view = targetCamera->pixelSize(), screen = engine::device().screenSize;
    auto& margins = webViewObject->margins;
    // Distances from the edges, not a size: in a 1920 by 1080 view, corners at (100, 50) and
    // (1820, 980) give left 100, top 100, right 100, bottom 50.
    margins = {low.x, std::abs(view.y - high.y), std::abs(view.x - high.x), low.y};

    const std::string line = engine::compose(
        "LT:({0},{1}) ({2},{3}) \ncw:{4} ch:{5}\n fw:{6} fh:{7},\n sw:{8} sh:{9}", margins.left, margins.top,
        margins.right, margins.bottom, view.x, view.y, high.x - low.x, high.y - low.y, screen.x, screen.y);
    engine::logInfo(line);
    if (label) label->setText(line);
}

// Pages also send "updateUserData", "startBGM_" and "startQuest_", which mean nothing to this edition.
void WebViewFrame::OnMessage(const std::string& message) {
    if (message.starts_with("backToHomePage")) SetVisibility(false);
}
