#pragma once

#include <string>

#include "game/masterdata/records/KnightInfo.h"
#include "game/net/ServerAPI.h"
#include "game/social/ListFill.h"

class ConditionUIReach;
class Request;
class UIButton;
class UIKnightCard;
class UIKnightFlagIcon;
class UITab;

enum class KnightFreeType { recommand, apply, invite, search };
ENUM_NAMES(KnightFreeType, recommand, apply, invite, search)

// The entrance, for a player without a guild: lists of guilds, a panel to search them and one to found one.
// It hands over to the guild's screen as soon as a reply says that the player is a member.
class UIKnightFree : public engine::Component {
  public:
    static std::string GetUITabType(KnightFreeType type) { return "tab_knight_" + engine::enumName(type); }

    void RefreshRecommandList();
    void Close();

    // -- The two panels (UIKnightFreePanels.cpp) --
    void SearchKnightOpenUI();
    void SearchKnightSetInputNameUI();
    void SearchKnightChangeJoinWay() { ChangeJoinWay(searchKnight.recruitment, search_mode); }
    void SearchKnightChangePolicy() { ChangePolicy(searchKnight.recruitment, search_policy); }
    void SearhcKnightOk();
    void SearchKnightCancel();

    void CreateKnightOpenUI();
    void CreateKnightSetInputNameUI();
    void CreateKnightSetInputRecruitmentMsgUI();
    void CreateKnightChangeJoinWay() { ChangeJoinWay(knightInfo.recruitment, create_mode); }
    void CreateKnightChangePolicy() { ChangePolicy(knightInfo.recruitment, create_policy); }
    void CreateKnightOk();
    void CreateKnightCancel();

    void enabled() override;

  private:
    bool Shows(KnightFreeType type) const;
    void Select(KnightFreeType type);
    void SwitchTabCB();
    engine::Routine<> ShowList();
    void SetupCard(UIKnightCard& card, const KnightInfo& guild);

    void ApplyAdded(const std::string& knightUID);
    void ApplyCancel(const std::string& knightUID) { ServerAPI::CancelKnightApply(knightUID, GetListCB()); }
    void InvitationAgree(const std::string& knightUID);
    void InvitationReject(const std::string& knightUID);

    // An operation's name stands in the captions of its failure and its success.
    Request RequestFor(const std::string& operation);
    ServerAPI::callback_sro GetListCB(const std::string& operation = "");  // by default that of the tab
    ServerAPI::callback_sro JoinKnightSuccessCB(const std::string& operation, const std::string& success);

    static void ChangeJoinWay(KnightInfo::Recruit& recruitment, engine::Label* label);
    static void ChangePolicy(KnightInfo::Recruit& recruitment, engine::Label* label);
    void ShowConditions();

    engine::Ref<BaseScrollView> scrollView, create_conditionScrollView;
    engine::Ref<UITab> uiTab;
    engine::Ref<engine::Object> create_uiRoot, search_uiRoot;
    engine::Ref<UIKnightFlagIcon> create_flag;
    engine::Ref<engine::Label> create_name, create_policy, create_mode, create_recruitmentMsg;
    engine::Ref<engine::Label> search_name, search_policy, search_mode;
    engine::Ref<ConditionUIReach> create_isOpening, search_usePolicy, search_useJoinWay;
    engine::Ref<UIButton> create_btn;
    std::string UIDFormat = "{0}_{1}";

    bool isFirstTime = true;  // the next listing starts at the top
    KnightInfo knightInfo;    // the one to be founded
    KnightInfo searchKnight;
    ListFill listing, conditionListing;

    FIELDS(UIKnightFree, engine::Component, scrollView, uiTab, create_uiRoot, create_flag, create_name,
           create_policy, create_mode, create_recruitmentMsg, create_isOpening, create_conditionScrollView,
           create_btn, search_uiRoot, search_name, search_policy, search_mode, search_usePolicy,
           search_useJoinWay, UIDFormat)
    ACTIONS(RefreshRecommandList, CreateKnightOpenUI, CreateKnightSetInputNameUI,
            CreateKnightSetInputRecruitmentMsgUI, CreateKnightChangeJoinWay, CreateKnightChangePolicy,
            CreateKnightOk, CreateKnightCancel, SearchKnightOpenUI, SearchKnightSetInputNameUI,
            SearchKnightChangeJoinWay, SearchKnightChangePolicy, SearhcKnightOk, SearchKnightCancel, Close)
};
