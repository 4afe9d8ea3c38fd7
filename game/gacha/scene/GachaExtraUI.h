#pragma once

#include "engine/scene/Component.h"

// The further hints of the selected gacha.
class GachaExtraUI : public engine::Component {
  public:
    using HintObjects = std::vector<engine::Ref<engine::Object>>;  // each with a label on or below it

    // Objects beyond the list, and those whose text is empty, are hidden.
    static void SetHint(const std::vector<std::string>* hintList, const HintObjects& hint);

    void RefreshUI();
    void Close();

    void enabled() override { RefreshUI(); }

  private:
    HintObjects hint_fixed, hint_dynamic;

    FIELDS(GachaExtraUI, Component, hint_fixed, hint_dynamic)
    ACTIONS(Close)
};
