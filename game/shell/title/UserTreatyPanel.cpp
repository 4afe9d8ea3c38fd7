/*
 * Shows the treaty page and holds back the confirmation until the box is ticked, if a box is
 * needed. Open stores both answers, activates the panel and loads the page; the OK and No
 * callbacks then run one answer and close everything.
 */
#include "game/shell/title/UserTreatyPanel.h"

#include "engine/widgets/Sprite.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/shell/web/WebViewPage.h"
#include "game/ui/screens/UIPopUp_.h"

void UserTreatyPanel::enabled() {
    object()->setLocalScale(localScale);
    // Runs at each activation, so a tick from an earlier showing never counts as consent.
    Checked->object()->setActive(false);
    MiscUtilities::SwitchState(checkBoxRoot, needCheckBox);
}

void UserTreatyPanel::Open(Answer confirm, Answer cancel) {
    Confirm = std::move(confirm);
    Cancel = std::move(cancel);
    object()->setActive(true);
    OnWebLink();
}

void UserTreatyPanel::Close() {
    webViewPage->CloseWebview();
    object()->setActive(false);
}

void UserTreatyPanel::OnWebLink() {
    webViewPage->OpenWebview(Caption::Get("2_lobby_system_UserTreaty"),
                             ConfigStringData::GetConfig("0_title_userTreatyURL@"));
}

bool UserTreatyPanel::AgreeTreaty() const {
    return Checked->object()->isActive();
}

void UserTreatyPanel::SetCheckBox() {
    Checked->object()->setActive(!AgreeTreaty());
}

void UserTreatyPanel::OnOkCallback() {
    // With needCheckBox set and no tick, neither answer runs: the panel stays, and the dialog gets
    // OnWebLink to bring the page back.
    if (!needCheckBox || AgreeTreaty()) {
        Confirm(object());
        return Close();
    }
    webViewPage->CloseWebview();  // it would lie over the dialog
    UIPopUp_::Open(Caption::Get("0_title_ui_userTreaty"), Caption::Get("0_title_userTreatyURL_warning"),
                   {this, &UserTreatyPanel::OnWebLink});
}

void UserTreatyPanel::OnNoCallback() {
    Cancel(object());
    Close();
}
