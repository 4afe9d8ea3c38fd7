/*
 * Fills the lists of applications, invitations, lower members and logged actions, and carries out
 * what officers do to ticked players. A batch runs from a button through BeginTicking and the
 * ticks on the tiles to MultiOk, which sends the uids and lists the page again on the reply.
 * ShowOfficersButtons has to follow each opening or closing of multiSelect and each fill, since
 * the buttons depend on both the mode and the tile counts. A change of position has one step more,
 * the choice of the position before the ticking.
 */
#include "game/guild/hall/UIKnightInfo.h"

#include "game/foundation/SceneHelpers.h"
#include "game/guild/GuildRules.h"
#include "game/guild/hall/UIKnightLog.h"
#include "game/guild/hall/UIKnightPosition.h"
#include "game/masterdata/features/KnightJobData.h"
#include "game/masterdata/language/Caption.h"
#include "game/social/players/PlayerDialogs.h"
#include "game/social/players/UISocialCard.h"
#include "game/social/profile/ProfilePersonal.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UISortNFilterHint.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/ClientData.h"

// The pages of applications and of management. On both, officers tick players and send them in one request.

using OptionalWidgets::Show;

// -- Lists --

engine::Routine<> UIKnightInfo::InitializeApplyAndInvite(bool toTop) {
    const Hold overlay = UILoading::Open();
    // One after the other, as both fills close multiSelect and redraw the same buttons. Cancelling
    // goes by the count of the second list, so its button settles only after that.
    co_await ShowTickable(uia_ApplyScrollView, uia_ApplySortNFilter, "KnightSocial",
                          ListOf("2_lobby_knight_list_applies"), "2_lobby_social_empty_knightApply", toTop);
    co_await ShowTickable(uia_InviteScrollView, uia_InviteSortNFilter, "KnightSocial",
                          ListOf("2_lobby_knight_list_invitations"), "2_lobby_social_empty_knightInvite",
                          toTop);
}

engine::Routine<> UIKnightInfo::InitializeManagement(bool toTop) {
    const Hold overlay = UILoading::Open();
    Mang_MultiSelectPositionNo();
    Players below = ListOf("2_lobby_knight_list_members");
    // Keeps only members whose position has a greater value than the player's: with an own value
    // of 2, members of 1 and 2 go and 3 stays. Equals go as well, the player among them.
    std::erase_if(below, [](const auto& member) {
        return member->profile->knightPosition <= GuildRules::OwnPosition();
    });
    co_await ShowTickable(uimg_ScrollView, uimg_SortNFilter, "KnightMember", below,
                          "2_lobby_social_empty_knightManage", toTop);
    co_await InitializeLogList();
}

engine::Routine<> UIKnightInfo::ShowTickable(BaseScrollView* list, UISortNFilterHint* sortBar,
                                             std::string displayType, Players players, std::string emptyKey,
                                             bool toTop) {
    // Ends the ticking first, because the tiles it marked are about to be filled anew.
    multiSelect.Close();
    sortBar->Initialize(displayType, {this, [this] { ShowPage(true); }});
    sortBar->ForceSwitchStatus(!players.empty());
    const auto setup = [this](UISocialCard& tile, const std::shared_ptr<PlayerData>& player) {
        const auto toggle = [this](const std::string& uid, UISocialCard* ticked) {
            multiSelect.Toggle(uid, ticked);
        };
        tile.Setup(player, {.detail = ProfilePersonal::Open, .multiSelect = {this, toggle}});
    };
    const engine::Ref<BaseScrollView> filled = list;
    co_await ShowPlayers(*list, sortBar, players, toTop, setup);
    filled->SetEmptyHint(filled->counter(), Caption::Get(emptyKey));
    // After the fill, as the buttons read the number of tiles.
    ShowOfficersButtons();
}

// No coroutine itself: it hands out the routine of ShowList, which InitializeManagement awaits.
engine::Routine<> UIKnightInfo::InitializeLogList() {
    const auto setup = [](int, const KnightActionLog& entry, BaseScrollViewObject* row, bool& res) {
        auto* line = row->object()->get<UIKnightLog>();
        res = line && line->Setup(entry);
    };
    uimg_LogScrollView->SetSort(BaseScrollView::SortByNumericNameDesc);
    return uimg_LogScrollView->ShowList(ClientData::instance().knightActionLog, setup, {},
                                        ScrollTarget::Start);
}

// -- Ticking --

void UIKnightInfo::ShowOfficersButtons() {
    const bool isTicking = multiSelect.IsOpen();
    // Outside ticking, a button needs its right to be visible and at least one tile in its list
    // for the state true. An officer with the right but 0 applications sees the button, with the
    // state false.
    const auto offer = [&](UIButton* button, KnightJob job, const BaseScrollView* list) {
        Show(button, !isTicking && KnightJobData::CheckPermission(job));
        if (button) button->SetStateCustom(list->counter() > 0);
    };
    offer(uia_AgreeBtn, KnightJob::UpdateKnightApply, uia_ApplyScrollView);
    offer(uia_DisagreeBtn, KnightJob::UpdateKnightApply, uia_ApplyScrollView);
    offer(uia_CancelBtn, KnightJob::SendKnightInvitation, uia_InviteScrollView);
    offer(uimg_multiKickOut, KnightJob::KickOutFromKnight, uimg_ScrollView);
    offer(uimg_multiChangePosition, KnightJob::ChangeKnightMember3, uimg_ScrollView);
    Show(uimg_LeaveBtn, !isTicking);
    for (UIButton* button : {uia_multiModeOk, uia_multiModeNo, uia_selectAll, uimg_multiModeOk,
                             uimg_multiModeNo, uimg_selectAll})
        Show(button, isTicking);
    MiscUtilities::UpdateWidget(officersButtonGrids);
}

void UIKnightInfo::BeginTicking(KnightMultiSelectMode mode, BaseScrollView* list, int maxCount) {
    multiSelect.Open(mode, list, maxCount);
    ShowOfficersButtons();
}

void UIKnightInfo::MultiNo() {
    multiSelect.Close();
    ShowOfficersButtons();
}

void UIKnightInfo::MultiOk() {
    using enum KnightMultiSelectMode;
    // Both are read before MultiNo closes the selection; uids is held by value, as selection
    // returns a reference into it.
    const ServerAPI::Texts uids = multiSelect.selection();
    const KnightMultiSelectMode mode = multiSelect.mode();
    // With nothing ticked no request is sent and the ticking goes on.
    if (uids.empty()) return;
    MultiNo();

    // The page is listed from what the client holds after the reply, without a further fetch and
    // without going to the top.
    const auto relisting = [this](const std::string& operation) {
        return RequestFor(operation).Merge([this](const ServerAPI::UserDataReply&) { ShowPage(false); });
    };
    // The two reply modes share the last branch: ReplyApplyYes sends true and ReplyApplyNo false.
    if (mode == KickOut)
        ServerAPI::KickOutFromKnight(uids, relisting("KickOutFromKnight"));
    else if (mode == ChangePosition)
        ServerAPI::ChangePositionOfKnight(uids, multiSelectPosition, relisting("ChangePositionOfKnight"));
    else if (mode == CancelInvite)
        ServerAPI::CancelKnightInvitation(uids, relisting("CancelKnightInvitation"));
    else
        ServerAPI::ReplyApplyOfKnight(uids, mode == ReplyApplyYes, relisting("ReplyApplyOfKnight"));
}

// -- Positions, and leaving --

void UIKnightInfo::Mang_MultiChangePosition() {
    using enum KnightPosition;
    if (!uimg_selectPosition) return;
    const auto setup = [this](int, const KnightPosition& position, BaseScrollViewObject* row, bool& res) {
        auto* choice = row->object()->get<UIKnightPosition>();
        // Assigns and tests at once: res is true only for a row that has a UIKnightPosition.
        if ((res = choice))
            choice->Setup(position, GuildRules::MayAppoint(position),
                          {this, &UIKnightInfo::Mang_MultiSelectPositionOk});
    };
    Show(uimg_selectPosition, true);
    uimg_PosScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    // In positionFill, as pageFill may still be filling the page behind.
    positionFill.Start(uimg_PosScrollView->ShowList(
        std::vector{President, VicePresident, Member1, Member2, Member3}, setup, {}, ScrollTarget::Start));
}

void UIKnightInfo::Mang_MultiSelectPositionOk(KnightPosition position) {
    multiSelectPosition = position;
    Mang_MultiSelectPositionNo();
    // Only President passes the bound of 1; Member1, for instance, passes NO_BOUND, which is -1.
    BeginTicking(KnightMultiSelectMode::ChangePosition, uimg_ScrollView,
                 position == KnightPosition::President ? 1 : KnightMultiSelect::NO_BOUND);
}

void UIKnightInfo::Mang_MultiSelectPositionNo() {
    Show(uimg_selectPosition, false);
}

void UIKnightInfo::Mang_LeaveKnight() {
    const auto leave = [this] {
        // Only the reply leads to the entrance, so the screen stays while the request is under
        // way.
        ServerAPI::LeaveKnight(
            RequestFor("LeaveKnight").Merge([this](const ServerAPI::UserDataReply&) { LeaveForEntrance(); }));
    };
    PlayerDialogs::AskYesOrNo("ui_doubleCheck", Caption::Get("2_lobby_knight_doubleCheckLeaveKnight"),
                              {this, leave});
}
