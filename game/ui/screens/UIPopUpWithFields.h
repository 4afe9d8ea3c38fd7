#pragma once

#include "game/ui/screens/DialogField.h"
#include "game/ui/screens/UIPopUp_.h"

// What the dialogs with text fields share: the hint that a text has the wrong length.
class UIPopUpWithFields : public UIPopUp_ {
  protected:
    // The hint plays anew at every fault, by being hidden and shown.
    void ShowError(const std::string& text);
    void HideError();

  private:
    engine::Ref<engine::Object> ErrorSceneObject;
    engine::Ref<engine::Label> ErrorCaption;

    FIELDS(UIPopUpWithFields, UIPopUp_, ErrorSceneObject, ErrorCaption)
};
