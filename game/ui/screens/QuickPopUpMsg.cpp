/*
 * Binds both answers to this component and opens the dialog with one or two buttons. Titles and
 * messages go through TextOf, while the button texts are handed on as they are.
 */
#include "game/ui/screens/QuickPopUpMsg.h"

#include "game/masterdata/language/Caption.h"
#include "game/ui/screens/UIPopUp_.h"

namespace {

// "#Hello" gives "Hello" itself; "Hello" is looked up as a caption key.
std::string TextOf(const std::string& key) {
    return key.starts_with('#') ? key.substr(1) : Caption::Get(key);
}

}  // namespace

void QuickPopUpMsg::TriggerPopUpMsg() {
    const UIPopUp_::Action yes(this, [this] { yseCallback(); });
    const UIPopUp_::Action no(this, [this] { noCallback(); });
    if (useNoCallback)
        UIPopUp_::Open(TextOf(titleKey), TextOf(msgKey), yes, no, yesKey, noKey);
    else
        UIPopUp_::Open(TextOf(titleKey), TextOf(msgKey), yes, yesKey);
}
