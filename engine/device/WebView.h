#pragma once

#include <memory>
#include <string>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

namespace engine {

class HttpRequest;
class Label;
class Sprite;
class UIRoot;

// A web page that lies over the game's picture, hidden at first. On Linux it is a sheet that shows the
// address without its query or, with the setting "device.readsWebPages", the text of the page once that has
// come.
class WebView : public Component {
  public:
    // From the sides of the screen, in pixels.
    struct Margins {
        int left = 0, top = 0, right = 0, bottom = 0;
        bool operator==(const Margins&) const = default;
    };

    Margins margins;
    bool isVisible = false;
    bool isTransparent = false;  // where the page has no background of its own
    bool allowsZoom = false;
    Handler<const std::string&> messageReceived;  // a text from the page; tests call it in the page's place

    void load(std::string address);
    const std::string& address() const { return loaded; }

    void lateFrame() override;

  private:
    void makeSheet();
    void placeSheet();

    std::string loaded;
    std::shared_ptr<HttpRequest> request;
    std::string text;  // of the page
    Ref<UIRoot> root;
    Ref<Sprite> sheet;
    Ref<Label> label;

    FIELDS(WebView, Component)
};

}  // namespace engine
