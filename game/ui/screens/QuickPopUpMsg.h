#pragma once

#include <string>

#include "engine/base/Handler.h"
#include "engine/scene/Component.h"

// Opens the dialog from a button, without code: the template gives the texts and what the answers do.
class QuickPopUpMsg : public engine::Component {
  public:
    std::string titleKey, msgKey;  // caption keys, or "#" and the text itself
    std::string yesKey, noKey;     // the buttons' texts; empty for the usual ones
    bool useNoCallback = false;    // Yes and No instead of OK
    engine::Event<> yseCallback, noCallback;

    void TriggerPopUpMsg();

  private:
    FIELDS(QuickPopUpMsg, Component, titleKey, msgKey, yesKey, noKey, useNoCallback, yseCallback, noCallback)
    ACTIONS(TriggerPopUpMsg)
};
