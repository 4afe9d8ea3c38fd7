/*
 * Shows a toast through the base dialog's message without buttons and plays the first clip on it.
 */
#include "game/ui/screens/UIPopUpNoReply.h"

#include "engine/motion/ClipPlayer.h"
#include "game/ui/screens/DialogRegistry.h"

UIPopUpNoReply* UIPopUpNoReply::InitUIPopUp(engine::Object* root, const std::string& uiBundle,
                                            const std::string& uiAsset) {
    static DialogRegistry<UIPopUpNoReply> toasts;
    return toasts.Get(DialogAddress("2_lobby_popupNoReply", uiBundle, uiAsset), root);
}

void UIPopUpNoReply::Quick(const std::string& msg) {
    if (UIPopUpNoReply* toast = InitUIPopUp()) toast->QuickMsg(msg);
}

void UIPopUpNoReply::QuickMsg(const std::string& msg) {
    Msg("", msg);
    if (!animate || animate->clips.empty()) return;
    // Stopped first, so that a message arriving in mid-clip gets the clip from its beginning.
    animate->stop();
    animate->play(animate->clips.begin()->first);
}
