#pragma once

#include "engine/widgets/Label.h"

// Colours the number `value2` by whether it is more or less than `value1`, as in "120 → 135".
class CompareValue_ChangeColor : public engine::Component {
  public:
    engine::Ref<engine::Label> value1, value2;
    glm::vec4 MoreThan{1}, LessThan{1};
    bool moreThanColorUseConfig = false, lessThanColorUseConfig = false;

    void started() override;
    void frame() override;

  private:
    FIELDS(CompareValue_ChangeColor, Component, value1, value2, MoreThan, moreThanColorUseConfig, LessThan,
           lessThanColorUseConfig)
};
