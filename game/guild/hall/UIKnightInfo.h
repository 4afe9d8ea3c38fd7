/*
 * Declares the guild screen as one class whose methods are spread over four source files: one for
 * the tabs and fetches, and one each for information, members and officers. The pages share the
 * cached campaign, the flags and the one multiSelect, which serves the applications as well as
 * management. Fetches and sort bars go back through ShowPage, which starts a routine in pageFill
 * for the pages with lists. ACTIONS names the handlers and FIELDS the widgets.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "game/guild/hall/KnightMultiSelect.h"
#include "game/masterdata/records/KnightInfo.h"
#include "game/masterdata/records/KnightPosition.h"
#include "game/net/ServerAPI.h"
#include "game/net/apidata/RankingKnight.h"
#include "game/social/ListFill.h"
#include "game/social/players/PlayerList.h"
#include "game/ui/screens/HasQuotes.h"
#include "game/ui/screens/UIViewFlow.h"

namespace engine {
class ProgressBar;
}

class CampaignInfo;
class ConditionUIReach;
class Request;
class UIButton;
class UIChatPanel;
class UIKnightCard;
class UIPlayCycleManual;
class UIRecoverPointButton;
class UITab;

enum class KnightInfoPageType { info, members, applies, manage, donate };  // the last has no tab
ENUM_NAMES(KnightInfoPageType, info, members, applies, manage, donate)

// The screen of the player's guild, in four pages. It shows each position the buttons that KnightJobData
// allows it, and hands back to the entrance once a reply says that the player is no member.
class UIKnightInfo : public UIViewFlow, public HasQuotes {
  public:
    // The value members gives tab_knight_members. The active tab is compared with this string;
    // donate, which has no tab, uses it only as part of a caption key.
    static std::string GetUITabType(KnightInfoPageType type) {
        return "tab_knight_" + engine::enumName(type);
    }

    void enabled() override;
    void OnFocus() override;
    // Redraws only the level, the contribution figures and the contribution button, so an edit in
    // progress keeps its texts.
    void RefreshQuotes() override { Info_UpdateKnightLvExp(); }
    void Close() override;

    // -- Information (UIKnightInfoInformation.cpp) --
    void ChatWithKnight();
    void DonateKnight();
    virtual void ClickCampaignRankReward_knight();
    void Info_Editing();
    void Info_EditSave();
    void Info_EditCancel();
    void Info_ChangeJoinWay();
    void Info_ChangePolicy();
    void Info_SetRecruitmentMsg();
    void Info_SetBulletinBoard();

    // -- Members (UIKnightInfoMembers.cpp) --
    void SearchPlayer();

    // -- Applications and management (UIKnightInfoOfficers.cpp) --
    void AI_AppliesYes() { BeginTicking(KnightMultiSelectMode::ReplyApplyYes, uia_ApplyScrollView); }
    void AI_AppliesNo() { BeginTicking(KnightMultiSelectMode::ReplyApplyNo, uia_ApplyScrollView); }
    void AI_CancelInvite() { BeginTicking(KnightMultiSelectMode::CancelInvite, uia_InviteScrollView); }
    void Mang_MultiKickOutMode() { BeginTicking(KnightMultiSelectMode::KickOut, uimg_ScrollView); }
    void Mang_MultiChangePosition();
    // Closes the choice of positions without beginning to tick; the routine of the management page
    // calls it too.
    void Mang_MultiSelectPositionNo();
    void Mang_LeaveKnight();
    // Of both pages
    void MultiOk();
    // Drops the ticks and brings the ordinary buttons back; MultiOk uses it as well, once it has
    // copied the selection.
    void MultiNo();
    void SelectAll() { multiSelect.SelectAll(); }

  private:
    using Page = KnightInfoPageType;

    bool Shows(Page page) const;
    void ClickUITabCB();
    // toTop goes down to the lists of the page. It is false after a friend request or a batch of
    // ticks, and true after a tab click or from a sort bar.
    void ShowPage(bool toTop);
    bool SwitchUI();
    void LeaveForEntrance();
    static Players ListOf(const std::string& configKey);
    Request RequestFor(const std::string& operation);
    // Shows the page again; a failure closes the screen.
    ServerAPI::callback_sro FetchCB(const std::string& operation, bool toTop = true);

    void InitializeKnightInfoUI();
    void ShowOwnChat();
    void Info_UpdateKnightLvExp();
    void Info_UpdateEditerInfo();
    // A request to edit counts only with the right to change the recruitment; without it the mode
    // ends up off.
    void Info_SwitchEditMode(bool editing);
    void DonateKnightYes();

    // With isSearchingPlayer the last search's players are listed instead of the members, on tiles
    // of their own prefab.
    engine::Routine<> InitializeMembersUI(bool isSearchingPlayer, bool toTop);
    engine::Routine<> TurnMembersFacts();
    void SetupMember(UISocialCard& tile, const std::shared_ptr<PlayerData>& player, bool isFound);
    void Memb_AddFriendCB(const std::string& uid);
    void InvitePlayer(const std::string& uid);

    engine::Routine<> InitializeApplyAndInvite(bool toTop);
    engine::Routine<> InitializeManagement(bool toTop);
    // The texts and the players are taken by value because a routine may run on after its caller's
    // arguments are gone.
    engine::Routine<> ShowTickable(BaseScrollView* list, UISortNFilterHint* sortBar, std::string displayType,
                                   Players players, std::string emptyKey, bool toTop);
    engine::Routine<> InitializeLogList();
    // Opens multiSelect before the buttons are redrawn, because they follow its state.
    void BeginTicking(KnightMultiSelectMode mode, BaseScrollView* list,
                      int maxCount = KnightMultiSelect::NO_BOUND);
    void Mang_MultiSelectPositionOk(KnightPosition position);
    void ShowOfficersButtons();

    engine::Ref<UITab> uiTab;
    engine::Ref<engine::Object> ui_info, ui_members, ui_applies, ui_manage;

    engine::Ref<engine::Container> ui_buttonGrid;
    engine::Ref<engine::Object> ui_contribute, ui_knightSkill, uii_knight3v3Entrance, uii_Editing;
    engine::Ref<UIKnightCard> uii_InfoCard;
    engine::Ref<engine::ProgressBar> uii_Exp;
    engine::Ref<engine::Label> uii_ExpLabel, uii_BulletinBoard;
    engine::Ref<UIRecoverPointButton> uii_contributeInfo;
    engine::Ref<ConditionUIReach> uii_Opening;
    engine::Ref<UIButton> uii_knightRanking, uii_EditBtn, uii_EditOkBtn, uii_EditNoBtn;
    engine::Ref<UIChatPanel> uii_chat;

    engine::Ref<BaseScrollViewObject> uims_MemberPrefab, uims_SearchPrefab;
    engine::Ref<BaseScrollView> uims_ScrollView;
    engine::Ref<UIPlayCycleManual> playCycleManual;
    engine::Ref<UISortNFilterHint> uims_SortNFilter;
    engine::Ref<UIButton> uims_InviteBtn;

    engine::Ref<BaseScrollView> uia_ApplyScrollView, uia_InviteScrollView;
    engine::Ref<UISortNFilterHint> uia_ApplySortNFilter, uia_InviteSortNFilter;
    engine::Ref<UIButton> uia_AgreeBtn, uia_DisagreeBtn, uia_CancelBtn, uia_multiModeOk, uia_multiModeNo,
        uia_selectAll;

    engine::Ref<BaseScrollView> uimg_ScrollView, uimg_PosScrollView, uimg_LogScrollView;
    engine::Ref<UISortNFilterHint> uimg_SortNFilter;
    engine::Ref<UIButton> uimg_multiKickOut, uimg_multiChangePosition, uimg_multiModeOk, uimg_multiModeNo,
        uimg_selectAll, uimg_LeaveBtn;
    engine::Ref<engine::Object> uimg_selectPosition;
    std::vector<engine::Ref<engine::Container>> officersButtonGrids;

    bool isReopen = true;      // nothing has been fetched since it opened
    bool isChatAbove = false;  // the page's lines are old when that closes
    bool isEditMode = false;   // the page isn't fetched: it would drop what was changed
    // Takes the changes until Info_EditSave sends them. Cancelling leaves it as it is, since
    // Info_Editing fills it anew.
    KnightInfo editKnightInfoCache;
    // Set by the information page and read again for the ranking points on the member tiles, which
    // show 0 while it is null.
    std::shared_ptr<CampaignInfo> campaignInfoCache;  // the team arena's
    // A copy of the guild's entry; empty when there is none, and the ranking button then answers
    // with a short notice.
    std::optional<RankingKnight> knightRankingCache;
    // One for both pages, so filling any tickable list closes it.
    KnightMultiSelect multiSelect;
    // Set before the ticking begins and read by MultiOk, for ChangePosition alone.
    KnightPosition multiSelectPosition = KnightPosition::Undefined;
    // Two, so that the choice of positions has a fill of its own beside the page's, which Close
    // stops.
    ListFill pageFill, positionFill;

    // The widget members are all named here, while the state from isReopen on is not.
    FIELDS(UIKnightInfo, UIViewFlow, uiTab, ui_info, ui_buttonGrid, ui_contribute, ui_knightSkill,
           uii_InfoCard, uii_Exp, uii_ExpLabel, uii_BulletinBoard, uii_contributeInfo, uii_knightRanking,
           uii_knight3v3Entrance, uii_Opening, uii_EditBtn, uii_EditOkBtn, uii_EditNoBtn, uii_Editing,
           uii_chat, ui_members, uims_MemberPrefab, uims_SearchPrefab, uims_ScrollView, playCycleManual,
           uims_SortNFilter, uims_InviteBtn, ui_applies, uia_ApplyScrollView, uia_ApplySortNFilter,
           uia_AgreeBtn, uia_DisagreeBtn, uia_InviteScrollView, uia_InviteSortNFilter, uia_CancelBtn,
           uia_multiModeOk, uia_multiModeNo, uia_selectAll, ui_manage, uimg_ScrollView, uimg_SortNFilter,
           uimg_multiKickOut, uimg_multiChangePosition, uimg_multiModeOk, uimg_multiModeNo, uimg_selectAll,
           uimg_selectPosition, uimg_PosScrollView, uimg_LogScrollView, uimg_LeaveBtn, officersButtonGrids)
    ACTIONS(ChatWithKnight, DonateKnight, ClickCampaignRankReward_knight, Info_Editing, Info_EditSave,
            Info_EditCancel, Info_ChangeJoinWay, Info_ChangePolicy, Info_SetRecruitmentMsg,
            Info_SetBulletinBoard, SearchPlayer, AI_AppliesYes, AI_AppliesNo, AI_CancelInvite,
            Mang_MultiKickOutMode, Mang_MultiChangePosition, Mang_MultiSelectPositionNo, Mang_LeaveKnight,
            MultiOk, MultiNo, SelectAll)
};
