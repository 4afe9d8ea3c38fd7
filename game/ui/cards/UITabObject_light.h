#pragma once

#include <string>

#include "engine/base/Handler.h"
#include "engine/widgets/Label.h"

// A tab that stands in no list; its screen writes the label and says whether it is chosen.
class UITabObject_light : public engine::Component {
  public:
    engine::Ref<engine::Label> valueLabel;
    engine::Ref<engine::Object> isSelectThis;
    bool isThis = false;
    std::string key;
    engine::Handler<const std::string&> cb;

    void RefreshUI();
    void OnClk() { cb(std::string(key)); }

    void enabled() override { RefreshUI(); }

  private:
    FIELDS(UITabObject_light, engine::Component, valueLabel, isSelectThis, isThis, key)
    ACTIONS(RefreshUI, OnClk)
};
