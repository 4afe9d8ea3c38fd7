/*
 * Puts the no-room message into a pop-up and hands it the caller's action.
 */
#include "game/shell/NoRoomDialog.h"

#include "game/masterdata/language/Caption.h"

void OpenNoRoomDialog(UIPopUp_::Action again) {
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("error_noRoom"), std::move(again),
                   Caption::Get("ui_tryAgain"));
}
