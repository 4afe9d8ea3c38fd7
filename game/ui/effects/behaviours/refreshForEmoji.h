#pragma once

#include "engine/widgets/Panel.h"
#include "engine/widgets/UIRoot.h"

// Lets anybody have the panel with the emoji drawn anew.
class refreshForEmoji : public engine::Component {
  public:
    engine::Ref<engine::UIRoot> uIRoot;
    engine::Ref<engine::Panel> uIPanel;

    static void Refresh();

    void started() override { instance = this; }

  private:
    inline static engine::Ref<refreshForEmoji> instance;

    FIELDS(refreshForEmoji, Component, uIRoot, uIPanel)
};
