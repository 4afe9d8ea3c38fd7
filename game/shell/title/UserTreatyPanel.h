/*
 * Declares a panel that receives its two answers through Open and keeps them until a button
 * callback runs one.
 */
#pragma once

#include <glm/vec3.hpp>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
}
class WebViewPage;

// The user treaty as a web page, with a box to tick and two answers.
class UserTreatyPanel : public engine::Component {
  public:
    using Answer = engine::Handler<engine::Object*>;

    void Open(Answer confirm, Answer cancel);
    void Close();
    bool AgreeTreaty() const;

    void OnWebLink();
    void SetCheckBox();
    void OnOkCallback();
    void OnNoCallback();

    void enabled() override;

  private:
    engine::Ref<engine::Sprite> Checked;
    engine::Ref<WebViewPage> webViewPage;
    // When false, the box is switched off and OK confirms without a tick.
    bool needCheckBox = true;
    engine::Ref<engine::Object> checkBoxRoot;
    // Written to the object's scale at each activation.
    glm::vec3 localScale{1};
    // Not among the FIELDS: Open has to supply them before a button is pressed.
    Answer Confirm, Cancel;

    FIELDS(UserTreatyPanel, engine::Component, Checked, webViewPage, needCheckBox, checkBoxRoot, localScale)
    ACTIONS(OnWebLink, SetCheckBox, OnOkCallback, OnNoCallback)
};
