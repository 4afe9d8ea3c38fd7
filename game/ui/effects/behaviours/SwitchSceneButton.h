#pragma once

#include "game/ui/screens/UIPopUp_.h"

// A button that leads to another scene.
class SwitchSceneButton : public engine::Component {
  public:
    int GoScene = 0;               // the number of a MySceneManager::Type; 0 is none and only apologises
    engine::Ref<UIPopUp_> MsgBox;  // for that; none: the scene's dialog

    void Click();

  private:
    FIELDS(SwitchSceneButton, Component, GoScene, MsgBox)
    ACTIONS(Click)
};
