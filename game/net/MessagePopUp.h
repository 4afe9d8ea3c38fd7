#pragma once

#include <string>

#include "engine/base/Fields.h"

// A pop-up that shows a short message and needs no answer. The captcha tells its failures through one.
class MessagePopUp {
  public:
    virtual ~MessagePopUp() = default;

    virtual void ShowMessage(const std::string& text) = 0;

  private:
    INTERFACE(MessagePopUp)
};
