#pragma once

#include <string>
#include <vector>

#include "game/net/ServerAPI.h"
#include "game/net/apidata/SocialListType.h"
#include "game/social/ListFill.h"
#include "game/ui/screens/UIViewFlow.h"

class PlayerData;
class Request;
class UIButton;
class UISocialCard;
class UISortNFilterHint;
class UITab;

// The friends screen: friends, requests sent and received, recommended players, and under a tab that doesn't
// show the results of a search.
class UISocialPanel : public UIViewFlow {
  public:
    static std::vector<std::string> GetAllSocialType() { return {"mylist", "applylist", "confirmlist"}; }

    void Open() { object()->setActive(true); }
    void SearchPlayer();
    void RefreshRecommandList() { ServerAPI::GetFriendList(selectType, ShowFriendListCB()); }
    void SendFriendsGift();

    void enabled() override;
    void Close() override;

  protected:
    void BeginFetching();
    void StartListing() { listing.Start(ShowList()); }
    virtual engine::Routine<> ShowList();
    void InitializeSortBar();
    void EndListing();

    engine::Ref<BaseScrollView> scrollView;
    engine::Ref<UISortNFilterHint> sortNFilter;
    std::string selectType;   // the list that shows
    bool isFirstTime = true;  // the next fetch is of all lists, and the next listing starts at the top

  private:
    bool Shows(SocialListType type) const { return ParseSocialType(selectType) == type; }
    void Select(SocialListType type);
    void SwitchTabCB();
    void SetupTile(UISocialCard& tile, const std::shared_ptr<PlayerData>& player);
    void ShowSize(int count);
    void RefreshButton();

    void ClickApplyCB(const std::string& uid);
    void ClickRejectCB(const std::string& uid);

    Request ListRequest();
    ServerAPI::callback_sro ShowFriendListCB(std::string notice = "");
    ServerAPI::callback_sro GetAllListAgainCB();

    engine::Ref<engine::Object> refreshListButton;
    engine::Ref<UIButton> sendAllButton;
    engine::Ref<engine::Label> sizeHint, sizeLabel;
    engine::Ref<UITab> uiTab;
    SocialListType specifyType = SocialListType::mylist;  // of a screen without tabs
    ListFill listing;

    FIELDS(UISocialPanel, UIViewFlow, scrollView, sortNFilter, refreshListButton, sendAllButton, sizeHint,
           sizeLabel, uiTab, specifyType)
    ACTIONS(Open, SearchPlayer, RefreshRecommandList, SendFriendsGift)
};
