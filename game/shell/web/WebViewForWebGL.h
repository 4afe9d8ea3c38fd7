#pragma once

#include <string>

#include "engine/base/Handler.h"
#include "engine/draw/Camera.h"
#include "engine/widgets/Input.h"
#include "engine/widgets/Label.h"

// The web edition's view belongs to the hosting page, which is told by script calls what to show and where.
class WebViewForWebGL : public engine::Component {
  public:
    static WebViewForWebGL& GetInstance();

    engine::Handler<const std::string&> evaluate;  // runs a script in the hosting page

    void ShowURL(const std::string& address, engine::Widget* over, engine::Camera* camera);
    void SetVisibility(bool visible, bool NeedBlank = false);
    void RefreshSize();

  private:
    std::string Margins() const;
    void Run(const std::string& script) const;

    inline static engine::Ref<WebViewForWebGL> instance;
    engine::Ref<engine::Camera> targetCamera;
    engine::Ref<engine::Widget> frameWidget;
};

// Marks the inputs that the web edition fills through a dialog of the browser.
class WebGLNativeInputFieldForVellum : public engine::Component {
    std::string m_DialogTitle = "Input Text";
    engine::Ref<engine::Label> mLabel;
    engine::Ref<engine::Input> mInput;

    FIELDS(WebGLNativeInputFieldForVellum, engine::Component, m_DialogTitle, mLabel, mInput)
};
