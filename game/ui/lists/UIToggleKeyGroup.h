#pragma once

#include <string>
#include <vector>

#include "engine/widgets/Toggle.h"

// Makes some toggles, each with a key, one radio group.
class UIToggleKeyGroup : public engine::Component {
  public:
    int group = 0;
    std::vector<std::string> key;
    std::vector<engine::Ref<engine::Toggle>> list;

    void started() override;

  private:
    void Refuse(std::string_view warning);

    FIELDS(UIToggleKeyGroup, engine::Component, group, key, list)
};
