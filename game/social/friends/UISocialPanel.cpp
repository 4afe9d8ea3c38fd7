/*
 * Runs the tabbed player lists: it requests them, sends the buttons' commands and shows the
 * replies. Opening leads through BeginFetching to SwitchTabCB, which asks for lists or opens the
 * world chat; replies then pass through ListRequest and end in StartListing. The buttons either
 * show the reply to their command directly or reload all lists with GetAllListAgainCB. selectType
 * is shared by all of this: it names the visible list and goes along with the friend commands, so
 * a change of tab must come before the command is sent.
 */
#include "game/social/friends/UISocialPanel.h"

#include "game/lobby/LobbyMode.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/social/chat/UIChatPanel.h"
#include "game/social/players/PlayerDialogs.h"
#include "game/ui/cards/UITab.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

// The tabs, and all that is sent.

void UISocialPanel::enabled() {
    UIViewFlow::enabled();
    BeginFetching();
}

void UISocialPanel::BeginFetching() {
    // With no tabs to move to, a panel fixed to the search list closes before anything is
    // requested.
    if (!uiTab && specifyType == SocialListType::searchlist) return Close();
    if (uiTab) uiTab->Initialize("SocialPanel", {this, &UISocialPanel::SwitchTabCB});
    SwitchTabCB();
}

void UISocialPanel::Close() {
    // The search list doesn't stay selected after closing; the tab goes back to mylist.
    if (uiTab && Shows(SocialListType::searchlist)) Select(SocialListType::mylist);
    UIViewFlow::Close();
}

void UISocialPanel::Select(SocialListType type) {
    selectType = engine::enumName(type);
    if (!uiTab) return;
    // SwitchTabCB reads the type back from the tab, so both have to agree.
    uiTab->activeTab = selectType;
    uiTab->RefreshTabSelection();
}

void UISocialPanel::SwitchTabCB() {
    selectType = uiTab ? uiTab->activeTab : engine::enumName(specifyType);
    // exchange returns the old flag and sets it again. If it was set, all lists are requested,
    // otherwise just the selected one added below; either way the next listing counts as a first
    // one.
    std::vector<std::string> lists =
        std::exchange(isFirstTime, true) ? GetAllSocialType() : ServerAPI::Texts();
    // Adds the selected list if it is missing, without requesting it twice.
    if (std::ranges::count(lists, selectType) == 0) lists.push_back(selectType);
    if (Shows(SocialListType::chatglobal))
        UIChatPanel::OpenChat(ChatType::global, "");
    else
        ServerAPI::GetFriendList(lists, ShowFriendListCB());
    RefreshButton();
}

// -- Replies --

Request UISocialPanel::ListRequest() {
    // The failure text follows the list that is selected when the request is built, not when the
    // reply arrives.
    const char* operation = Shows(SocialListType::searchlist) ? "2_lobby_social_searchFriendList"
                                                              : "2_lobby_social_getFriendList";
    return Request(this, FailureDialog::Captioned(operation, {this, &UISocialPanel::Close}))
        .WithoutLobbyDuties();
}

ServerAPI::callback_sro UISocialPanel::ShowFriendListCB(std::string notice) {
    // The notice is copied into the callback, since the reply comes after this method has
    // returned. An empty one shows nothing.
    return ListRequest().Merge([this, notice](const ServerAPI::UserDataReply& reply) {
        if (reply->rewardList && !reply->rewardList->empty())
            LobbyMode::instance()->rewards.ShowRewards("2_lobby_social_resultTitle_receivedSNSGifts",
                                                       *reply->rewardList);
        if (!notice.empty()) UIPopUpNoReply::Quick(notice);
        StartListing();
    });
}

ServerAPI::callback_sro UISocialPanel::GetAllListAgainCB() {
    // The first reply is merged but not listed; the lists are drawn when the second request, sent
    // from here, has been answered.
    return ListRequest().Merge([this](const ServerAPI::UserDataReply&) {
        ServerAPI::GetFriendList(GetAllSocialType(), ShowFriendListCB());
    });
}

// -- Buttons --

void UISocialPanel::SearchPlayer() {
    // Select comes first, so that the request gets the failure text of a search and the reply is
    // listed under the search tab.
    PlayerDialogs::SearchPlayer({this, [this](const std::string& content) {
                                     Select(SocialListType::searchlist);
                                     ServerAPI::SearchFriend(content, ShowFriendListCB());
                                 }});
}

void UISocialPanel::SendFriendsGift() {
    const ClientData& data = ClientData::instance();
    ServerAPI::Texts targets;
    // Leaves out friends whose uid is already in social_giftsender: of A, B and C with B in it, A
    // and C remain.
    for (const auto& player : data.GetPlayerInfoByType(engine::enumName(SocialListType::mylist)))
        if (std::ranges::count(data.social_giftsender, player->profile->UID) == 0)
            targets.push_back(player->profile->UID);
    if (targets.empty()) return PlayerDialogs::Tell("uipop_system", "2_lobby_social_send_noFriend");

    const FailureDialog failure{.lost = "2_lobby_social_send_failed",
                                .refused = "2_lobby_social_send_failed",
                                .ok = {this, &UISocialPanel::Close}};
    // The reply has been merged into the client data by then, so the list is redrawn without
    // another fetch.
    ServerAPI::SendFriendsGift(
        targets, Request(this, failure).WithoutLobbyDuties().Merge([this](const ServerAPI::UserDataReply&) {
            StartListing();
        }));
}

void UISocialPanel::ClickApplyCB(const std::string& uid) {
    // Applying in the confirm list needs no message, and the reply redraws that same list.
    if (Shows(SocialListType::confirmlist))
        return ServerAPI::AddFriend(uid, "", selectType, ShowFriendListCB());
    // A limit of 0 or below switches the message dialog off: the request goes out with an empty
    // text, and a notice confirms it.
    if (ConfigIntData::GetConfig("2_lobby_social_apply_maxSize") <= 0)
        return ServerAPI::AddFriend(uid, "", selectType,
                                    ShowFriendListCB(Caption::Get("2_lobby_social_btn_sendApplyDONE")));

    const auto send = [this, uid](const std::string& message) {
        // The command carries the newly selected type. An application from the search list is sent
        // as applylist, one from elsewhere as recommandlist.
        Select(Shows(SocialListType::searchlist) ? SocialListType::applylist : SocialListType::recommandlist);
        ServerAPI::AddFriend(uid, message, selectType, GetAllListAgainCB());
    };
    PlayerDialogs::AskForFriendRequest({this, send});
}

void UISocialPanel::ClickRejectCB(const std::string& uid) {
    // Removing an existing friend asks first; the other lists send the command at once.
    if (Shows(SocialListType::mylist))
        return PlayerDialogs::AskYesOrNo(
            "2_lobby_social_btn_deleteFriend", Caption::Get("2_lobby_social_deleteFriend_msg"),
            {this, [this, uid] { ServerAPI::DeleteFriend(uid, selectType, ShowFriendListCB()); }});
    // A rejection from the search list moves to mylist before sending, so DeleteFriend gets that
    // type and the reload shows that tab.
    if (Shows(SocialListType::searchlist)) Select(SocialListType::mylist);
    ServerAPI::DeleteFriend(uid, selectType, GetAllListAgainCB());
}
