/*
 * Passes the scene's number on to `uiHooks`, or for 0 shows a message from the captions, in
 * `MsgBox` or else through UIPopUp_::Open.
 */
#include "game/ui/effects/behaviours/SwitchSceneButton.h"

#include "game/masterdata/language/Caption.h"
#include "game/ui/UIHooks.h"

void SwitchSceneButton::Click() {
    if (GoScene != 0) return uiHooks.SwitchScene(GoScene);
    const std::string title = Caption::Get("uipop_system"), text = Caption::Get("uipop_switchSceneError");
    if (MsgBox)
        MsgBox->Msg(title, text, [] {});
    else
        UIPopUp_::Open(title, text, [] {});
}
