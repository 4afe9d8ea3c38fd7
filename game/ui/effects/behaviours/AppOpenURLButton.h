#pragma once

#include <string>

#include "engine/scene/Component.h"

// Opens an address in the device's browser or store: http, https and market, nothing else.
class AppOpenURLButton : public engine::Component {
  public:
    std::string url;  // or "#" and the key of a configured one

    void OnClk();

  private:
    FIELDS(AppOpenURLButton, Component, url)
    ACTIONS(OnClk)
};
