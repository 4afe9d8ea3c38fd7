/*
 * Builds script calls that place a web page over a widget and passes them to evaluate. ShowURL
 * remembers the widget and camera, from which Margins works out the area again whenever
 * RefreshSize is called.
 */
#include "game/shell/web/WebViewForWebGL.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Object.h"
#include "game/foundation/WebAddress.h"

WebViewForWebGL& WebViewForWebGL::GetInstance() {
    if (instance) return *instance;
    instance = engine::createObject("WebViewForWebGL")->add<WebViewForWebGL>();
    // Keeps the one instance, and its evaluate handler, across scene changes.
    instance->object()->surviveLoads();
    return *instance;
}

void WebViewForWebGL::ShowURL(const std::string& address, engine::Widget* over, engine::Camera* camera) {
    frameWidget = over;
    targetCamera = camera;
    const std::string url = MiscUtilities::AppendNeededURL(address);
    engine::logInfo("[WebView For WebGL] ShowURL: " + url);
    // writeJson puts the address in quotes and escapes it, so it stays one script argument.
    // Margins needs both the widget and the camera.
    Run("ShowURL(" + engine::writeJson(url) + "," + Margins() + ")");
}

void WebViewForWebGL::SetVisibility(bool visible, bool) {
    Run(engine::compose("SetVisibility_ForWebGL(\"{0}\")", visible));
}

void WebViewForWebGL::RefreshSize() {
    if (frameWidget && targetCamera) Run("SetMargins_ForWebGL(" + Margins() + ")");
}

// Left, top, width and height in percent.
std::string WebViewForWebGL::Margins() const {
    const auto corners = frameWidget->worldCorners();
    const glm::vec3 low = targetCamera->worldToViewport(corners[0]) * 100.f;
    const glm::vec3 high = targetCamera->worldToViewport(corners[2]) * 100.f;
    // The viewport counts upwards, the page from the top: corners at (10, 20) and (90, 80) percent
    // give 10,20,80,60.
    return engine::compose("{0},{1},{2},{3}", low.x, 100 - high.y, high.x - low.x, high.y - low.y);
}

void WebViewForWebGL::Run(const std::string& script) const {
    engine::logInfo(script);
    evaluate(script);
}
