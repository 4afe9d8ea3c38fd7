/*
 * Takes a click on a tab to a filled page. ClickUITabCB sends the fetch that the active tab needs,
 * the reply ends in ShowPage, and that either sends a player without a guild to the entrance or
 * switches the page roots and starts the routine that fills the lists. The active tab is read anew
 * at each step, so a reply fills whichever page is showing when it arrives.
 */
#include "game/guild/hall/UIKnightInfo.h"

#include "game/guild/GuildRules.h"
#include "game/lobby/commands/OpenLobbyUIButton.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/social/chat/UIChatPanel.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITab.h"
#include "game/ui/screens/Request.h"
#include "game/userdata/ClientData.h"

// The tabs, and the fetch behind each.

void UIKnightInfo::enabled() {
    // Shown from the start, the chat would fetch the conversation of a former guild.
    OptionalWidgets::Show(uii_chat, false);
    UIViewFlow::enabled();
    // The base's Close, since the own one goes through uiTab.
    if (!uiTab) return UIViewFlow::Close();
    for (engine::Object* page : {ui_info, ui_members, ui_applies, ui_manage})
        OptionalWidgets::Show(page, false);
    uiTab->Initialize("KnightInfo", {this, &UIKnightInfo::ClickUITabCB});
    // TurnMembersFacts uses playCycleManual unchecked in its loop, so it is started only where
    // that exists.
    if (playCycleManual) start(TurnMembersFacts());
    ClickUITabCB();
}

void UIKnightInfo::OnFocus() {
    // With what was written there; or the chat was refused to one who is no member any more.
    if (std::exchange(isChatAbove, false)) isEditMode ? ShowOwnChat() : ClickUITabCB();
}

void UIKnightInfo::Close() {
    if (!object()->isActive()) return;  // a failure closes it at once, and its dialog once more
    isReopen = true;
    pageFill.Stop();
    OptionalWidgets::Show(uii_chat, false);
    uiTab->activeTab = GetUITabType(Page::info);
    uiTab->RefreshTabSelection();
    UIViewFlow::Close();
}

void UIKnightInfo::LeaveForEntrance() {
    Close();
    OpenLobbyUIButton::OpenKnightUI();
}

bool UIKnightInfo::Shows(Page page) const {
    return uiTab->activeTab == GetUITabType(page);
}

void UIKnightInfo::ClickUITabCB() {
    // Read and cleared in one step: the first click after opening fetches even for the members
    // page, later ones list the members the client already holds. The information page fetches
    // each time.
    const bool hasMembers = !std::exchange(isReopen, false);
    if (Shows(Page::applies))
        ServerAPI::GetKnightApplyAndInvitationOfPlayers(FetchCB("GetKnightApplyAndInvitationOfPlayers"));
    else if (Shows(Page::manage))
        ServerAPI::GetActionLogOfKnight(FetchCB("GetActionLogOfKnight"));
    else if (Shows(Page::members) && hasMembers)
        ShowPage(true);
    else
        ServerAPI::GetMyKnightInfo(FetchCB("GetMyKnightInfo"));
}

void UIKnightInfo::ShowPage(bool toTop) {
    // Checked whenever a page is shown, as a reply may have ended the membership.
    if (!GuildRules::IsMember()) return LeaveForEntrance();
    if (Shows(Page::info)) return InitializeKnightInfoUI();
    if (!SwitchUI()) return;
    pageFill.Start(Shows(Page::members)   ? InitializeMembersUI(false, toTop)
                   : Shows(Page::applies) ? InitializeApplyAndInvite(toTop)
                                          : InitializeManagement(toTop));
}

bool UIKnightInfo::SwitchUI() {
    for (const auto& [page, root] : {std::pair{Page::info, ui_info},
                                     {Page::members, ui_members},
                                     {Page::applies, ui_applies},
                                     {Page::manage, ui_manage}}) {
        // A missing page root stops the fill; the roots before it in the list have been switched
        // by then.
        if (!root) return false;
        root->setActive(Shows(page));
    }
    return true;
}

Players UIKnightInfo::ListOf(const std::string& configKey) {
    return ClientData::instance().GetPlayerInfoByType(ConfigStringData::GetConfig(configKey));
}

// The operation picks the dialog's caption, so LeaveKnight gives the key
// 2_lobby_knight_LeaveKnight.
Request UIKnightInfo::RequestFor(const std::string& operation) {
    return Request(this,
                   FailureDialog::Captioned("2_lobby_knight_" + operation, {this, &UIKnightInfo::Close}))
        .WithoutLobbyDuties();
}

ServerAPI::callback_sro UIKnightInfo::FetchCB(const std::string& operation, bool toTop) {
    return RequestFor(operation)
        .OnFailure([this](int, const std::string&) { Close(); })
        .Merge([this, toTop](const ServerAPI::UserDataReply&) {
            // The reply may come after the screen has closed.
            if (object()->isActive()) ShowPage(toTop);
        });
}
