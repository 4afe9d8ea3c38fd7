/*
 * Shows a player's title as an item badge, or the `empty` object if there is none, and sends a
 * newly chosen title to the server. An empty UID stands for the own profile, both in the lookup
 * and in the check before a change.
 */
#include "game/social/players/UIPlayerTitle.h"

#include "game/equipment/items/ItemSelector_title.h"
#include "game/social/players/PlayerTexts.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UIItem.h"
#include "game/ui/screens/Request.h"
#include "game/userdata/ClientData.h"

void UIPlayerTitle::SetUID(const std::string& uid) {
    UID = uid;
    // Switching the object on draws it through enabled(); one that is already active needs the
    // direct call.
    object()->isActiveInScene() ? RefreshUI() : object()->setActive(true);
}

int UIPlayerTitle::TitleID() const {
    const ClientData& data = ClientData::instance();
    if (UID.empty()) return data.myProfile ? data.myProfile->titleID : -1;
    const auto player = data.GetPlayerInfo(UID);
    return player && player->profile ? player->profile->titleID : -1;
}

void UIPlayerTitle::RefreshUI() {
    if (!ui) return;
    const Item title(TitleID(), 1);
    // An id below 1, such as the -1 for no title or no known player, never reaches PreSetup.
    const bool isWorn = title.id >= 1 && ui->PreSetup(&title, 0);
    OptionalWidgets::Show(ui, isWorn);
    OptionalWidgets::Show(empty, !isWorn);
}

void UIPlayerTitle::ChangeTitle() {
    if (!UID.empty() && !IsOwnUID(UID)) return;
    if (auto* selector = ItemSelector_title::Open())
        selector->InitializeSelector({this, &UIPlayerTitle::ChangeTitle_CB}, {});
}

void UIPlayerTitle::ChangeTitle_CB(const Item* title) {
    // The choice goes into a working copy, and the badge is redrawn on the server's reply. No
    // title is sent as -1.
    const auto changed = UserInfo::WorkingCopy(ClientData::instance().myProfile);
    changed->titleID = title ? title->id : -1;
    ServerAPI::ChangeProfile(*changed,
                             Request(this, FailureDialog::Captioned("2_profile_personal_changeProfile"))
                                 .Merge([this](const ServerAPI::UserDataReply&) { RefreshUI(); }));
}
