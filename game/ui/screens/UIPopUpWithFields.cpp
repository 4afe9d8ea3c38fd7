#include "game/ui/screens/UIPopUpWithFields.h"

#include "engine/base/Log.h"
#include "game/foundation/SceneHelpers.h"

void UIPopUpWithFields::ShowError(const std::string& text) {
    SetText(ErrorCaption, text);
    if (!ErrorSceneObject) return engine::logWarning("ErrorHint is null.");
    HideError();
    ErrorSceneObject->setActive(true);
}

void UIPopUpWithFields::HideError() {
    MiscUtilities::SwitchState(ErrorSceneObject, false);
}
