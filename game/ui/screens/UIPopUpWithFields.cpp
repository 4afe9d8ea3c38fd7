/*
 * Shows and hides the error hint of dialogs with text fields; the text is written before the hint
 * object is tested for.
 */
#include "game/ui/screens/UIPopUpWithFields.h"

#include "engine/base/Log.h"
#include "game/foundation/SceneHelpers.h"
#include "game/ui/cards/OptionalWidgets.h"

void UIPopUpWithFields::ShowError(const std::string& text) {
    OptionalWidgets::Write(ErrorCaption, text);
    if (!ErrorSceneObject) return engine::logWarning("ErrorHint is null.");
    HideError();
    ErrorSceneObject->setActive(true);
}

void UIPopUpWithFields::HideError() {
    MiscUtilities::SwitchState(ErrorSceneObject, false);
}
