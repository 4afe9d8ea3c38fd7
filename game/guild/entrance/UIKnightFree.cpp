/*
 * Runs the entrance's tabs: opening one asks the server for its guilds, and the reply fills the
 * list from the client's data. The active tab decides which request is sent, which guilds are
 * listed and which buttons their cards get. Replies also check whether the player has become a
 * member, in which case the guild's screen takes over. The search tab is filled by the search
 * panel's request.
 */
#include "game/guild/entrance/UIKnightFree.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/guild/GuildRules.h"
#include "game/guild/entrance/UIKnightCard.h"
#include "game/lobby/commands/OpenLobbyUIButton.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/social/players/PlayerDialogs.h"
#include "game/ui/UIHooks.h"
#include "game/ui/cards/UITab.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UILoading.h"
#include "game/ui/screens/UIViewFlow.h"
#include "game/userdata/ClientData.h"

// The lists, and what their cards send.

void UIKnightFree::enabled() {
    // Shows and Select use uiTab unchecked, so without it the entrance switches itself off before
    // reaching them.
    if (!uiTab) return object()->setActive(false);
    UIViewFlow::PutUIToTheTop(object());
    uiTab->Initialize("KnightFree", {this, &UIKnightFree::SwitchTabCB});
    // Both panels are hidden first, as they may still be open from the last visit.
    CreateKnightCancel();
    SearchKnightCancel();
    if (Shows(KnightFreeType::search)) Select(KnightFreeType::recommand);  // it was hidden without Close
    SwitchTabCB();
}

void UIKnightFree::Close() {
    // The tab is reset here so that the next visit begins with the recommended guilds.
    if (uiTab) Select(KnightFreeType::recommand);
    object()->setActive(false);
    uiHooks.lobby.handBackControls();
}

bool UIKnightFree::Shows(KnightFreeType type) const {
    return uiTab->activeTab == GetUITabType(type);
}

void UIKnightFree::Select(KnightFreeType type) {
    uiTab->activeTab = GetUITabType(type);
    uiTab->RefreshTabSelection();
}

void UIKnightFree::SwitchTabCB() {
    isFirstTime = true;
    if (Shows(KnightFreeType::recommand)) return ServerAPI::GetRecommandOfKnightList(GetListCB());
    if (Shows(KnightFreeType::apply)) return ServerAPI::GetApplyOfKnightList(GetListCB());
    if (Shows(KnightFreeType::invite)) return ServerAPI::GetInvitationOfKnightList(GetListCB());
    // The search tab sends no request here, as the conditions come from the panel. It lists the
    // guilds that the client already holds for it.
    listing.Start(ShowList());
}

void UIKnightFree::RefreshRecommandList() {
    Select(KnightFreeType::recommand);
    ServerAPI::GetRecommandOfKnightList(GetListCB());
}

// -- Replies --

Request UIKnightFree::RequestFor(const std::string& operation) {
    return Request(this,
                   FailureDialog::Captioned("2_lobby_knight_" + operation, {this, &UIKnightFree::Close}))
        .WithoutLobbyDuties();
}

ServerAPI::callback_sro UIKnightFree::GetListCB(const std::string& operation) {
    // The tab is read when the callback is made, not when the reply arrives, so a caller that
    // changes the tab must do so first. The name picks the caption of the failure. ShowList, in
    // contrast, reads the tab as it is on the reply.
    const char* ofTab = Shows(KnightFreeType::recommand) ? "GetRecommandListOfKnightInfo"
                        : Shows(KnightFreeType::apply)   ? "GetApplyListOfKnightInfo"
                        : Shows(KnightFreeType::invite)  ? "GetInvitationListOfKnightInfo"
                                                         : "SearchKnight";
    return RequestFor(operation.empty() ? ofTab : operation).Merge([this](const ServerAPI::UserDataReply&) {
        // Any of these replies may reveal that the player is a member by now. Close then goes
        // first, so that the entrance is hidden and the controls are handed back before the
        // guild's screen opens.
        if (!GuildRules::IsMember()) return listing.Start(ShowList());
        Close();
        OpenLobbyUIButton::OpenKnightUI();
    });
}

ServerAPI::callback_sro UIKnightFree::JoinKnightSuccessCB(const std::string& operation,
                                                          const std::string& success) {
    // The name is captured by value, since the caller's text may be gone when the reply comes. An
    // application that does not make the player a member at once ends without a dialog.
    return RequestFor(operation).Merge([success](const ServerAPI::UserDataReply&) {
        if (GuildRules::IsMember())
            PlayerDialogs::Tell("uipop_creating", "2_lobby_knight_" + success + "Success",
                                OpenLobbyUIButton::OpenKnightUI);
    });
}

// -- Cards --

engine::Routine<> UIKnightFree::ShowList() {
    // The overlay is held until the routine ends, thus also while it waits for the list.
    const Hold overlay = UILoading::Open();
    const auto setup = [this](int index, const std::shared_ptr<KnightInfo>& guild, BaseScrollViewObject* row,
                              bool& res) {
        auto* card = row->object()->get<UIKnightCard>();
        // Reports through res whether the row has a card; a row without one is logged and not
        // filled.
        if (!(res = card))
            return engine::logWarning("Didn't attach UIKnightCard script. (uid: " + guild->knightUID + ")");
        SetupCard(*card, *guild);
        // The index leads the row's name, as in "3_" before the guild's id, because the list is
        // sorted by the number in the name.
        card->SetupUID(engine::compose(UIDFormat, index, guild->knightUID));
    };
    scrollView->SetSort(NumericNameOrder{.isAscending = uiTab->order == SortOrder::ASCENDING});
    co_await scrollView->ShowList(ClientData::instance().GetKnightInfoByType(uiTab->activeTab), setup, {},
                                  ToStartIf(isFirstTime));
    // An empty list doesn't count as the first one, so the next that has rows still starts at the
    // top.
    if (scrollView->counter() > 0) isFirstTime = false;
}

// A callback left empty hides its button: a guild already applied to can only be cancelled, and
// one that is recommended or found can only be applied to. An invitation shows both buttons.
void UIKnightFree::SetupCard(UIKnightCard& card, const KnightInfo& guild) {
    if (Shows(KnightFreeType::invite))
        card.Setup(guild, {this, &UIKnightFree::InvitationAgree}, "2_lobby_knight_card_invitation_agree",
                   {this, &UIKnightFree::InvitationReject}, "2_lobby_knight_card_invitation_reject");
    else if (Shows(KnightFreeType::apply))
        card.Setup(guild, {}, "", {this, &UIKnightFree::ApplyCancel}, "2_lobby_knight_card_apply_cancel");
    else
        card.Setup(guild, {this, &UIKnightFree::ApplyAdded}, "2_lobby_knight_card_apply_add");
}

void UIKnightFree::ApplyAdded(const std::string& knightUID) {
    // The guild's id is copied into the action, which runs only after the player has confirmed the
    // message.
    const auto send = [this, knightUID](const std::string& message) {
        ServerAPI::SendKnightApply(knightUID, message, JoinKnightSuccessCB("SendKnightApply", "JoinKnight"));
    };
    PlayerDialogs::AskForText("uipop_input", "2_lobby_knight_sendJoin_intro",
                              {.value = Caption::Get("2_lobby_knight_apply_defaultMsg"),
                               .limit = ConfigIntData::GetConfig("2_lobby_knight_apply_msgSize"),
                               .changeHint = UIPopUpInputData::CannotChange},
                              {this, send});
}

void UIKnightFree::InvitationAgree(const std::string& knightUID) {
    ServerAPI::ReplyInvitationOfKnight(
        knightUID, true, JoinKnightSuccessCB("ReplyInvitationOfKnight", "ReplyInvitationOfKnight"));
}

// Refusing makes no member, so the reply redraws the list. The operation is named because the
// tab's own name would pick the wrong failure caption.
void UIKnightFree::InvitationReject(const std::string& knightUID) {
    ServerAPI::ReplyInvitationOfKnight(knightUID, false, GetListCB("ReplyInvitationOfKnight"));
}
