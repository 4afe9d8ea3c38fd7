/*
 * Fills the scroll view with a tile for each player of the chosen list, and sets what stands
 * around it: sort bar, count, buttons and empty hint. `selectType` drives it all, as it picks the
 * players, the caption keys and the widgets that show. The listing runs as a routine that waits
 * for the tiles, then sets the hint by the view's counter. SetupTile is called back for single
 * tiles during that wait, so the panel must outlive it.
 */
#include "game/social/friends/UISocialPanel.h"

#include "engine/base/Text.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/CurveData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/things/DefPointData.h"
#include "game/social/chat/UIChatPanel.h"
#include "game/social/players/PlayerList.h"
#include "game/social/players/UISocialCard.h"
#include "game/social/profile/ProfilePersonal.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UISortNFilterHint.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/VIP.h"

// Drawing the list and what stands around it.

using OptionalWidgets::Show;
using OptionalWidgets::Write;

namespace {

// The curve's number for the player's level plus the VIP extra: 50 from the curve and 10 from VIP
// allow 60 friends. A level without a curve row adds 0. `myProfile` must be loaded, as it is
// dereferenced here.
int MostFriends() {
    const UserInfo& profile = *ClientData::instance().myProfile;
    const auto ofLevel =
        CurveData::GetDataInfo(ConfigIntData::GetConfig("2_lobby_social_friendCurve"), profile.GetLevel());
    return (ofLevel ? ofLevel->param : 0) + VIP::GetVIPParam(profile, VIPCurveData::TYPE::FriendLimit).param1;
}

}  // namespace

engine::Routine<> UISocialPanel::ShowList() {
    // A named local lives across the co_await until the routine ends; an unnamed result would be
    // gone after this statement.
    const Hold overlay = UILoading::Open();
    InitializeSortBar();
    // The count and the tiles both come from this one local list, so they agree even if ClientData
    // changes during the wait.
    const Players players = ClientData::instance().GetPlayerInfoByType(selectType);
    ShowSize(static_cast<int>(players.size()));
    Show(refreshListButton, Shows(SocialListType::recommandlist));
    RefreshButton();
    // `isFirstTime` is read here, so EndListing may clear it only afterwards.
    co_await ShowPlayers(*scrollView, sortNFilter, players, isFirstTime,
                         std::bind_front(&UISocialPanel::SetupTile, this));
    EndListing();
}

void UISocialPanel::InitializeSortBar() {
    // The bar gets StartListing and not ShowList, so that a listing it asks for goes through
    // `listing` like the others.
    if (sortNFilter) sortNFilter->Initialize("SocialPanel", {this, &UISocialPanel::StartListing});
}

void UISocialPanel::EndListing() {
    // The list's name completes the key: "mylist" gives "2_lobby_social_empty_mylist".
    scrollView->SetEmptyHint(scrollView->counter(), Caption::Get("2_lobby_social_empty_" + selectType));
    isFirstTime = false;
}

// The buttons follow from the lists the player is in, not from the open tab, so a friend found by
// a search still gets a friend's buttons.
void UISocialPanel::SetupTile(UISocialCard& tile, const std::shared_ptr<PlayerData>& player) {
    const std::vector<SocialListType> lists = ClientData::instance().GetPlayerStatus(player->profile->UID);
    const auto isIn = [&](SocialListType list) { return std::ranges::count(lists, list) > 0; };
    const auto caption = [](const std::string& name) { return Caption::Get("2_lobby_social_btn_" + name); };
    const UISocialCard::PlayerAction detail = ProfilePersonal::Open,
                                     apply{this, &UISocialPanel::ClickApplyCB},
                                     reject{this, &UISocialPanel::ClickRejectCB};

    // The first match wins: a player in both mylist and applylist is set up as a friend. The same
    // `reject` handler serves all three lists, and only its label differs.
    if (isIn(SocialListType::mylist)) {
        const auto chatWith = [](const std::string& uid) { UIChatPanel::OpenChat(ChatType::personal, uid); };
        tile.Setup(player, {.detail = detail, .reject = reject, .send = chatWith});
        tile.SetCBButtonLabel("", caption("deleteFriend"));
    } else if (isIn(SocialListType::applylist)) {
        tile.Setup(player, {.detail = detail, .reject = reject});
        tile.SetCBButtonLabel("", caption("cancelApply"));
    } else if (isIn(SocialListType::confirmlist)) {
        tile.Setup(player, {.detail = detail, .apply = apply, .reject = reject});
        tile.SetCBButtonLabel(caption("agreeInvitation"), caption("rejectInvitation"));
    } else {
        tile.Setup(player, {.detail = detail, .apply = apply});
        tile.SetCBButtonLabel(caption("sendApply"), "");
    }
}

void UISocialPanel::ShowSize(int count) {
    if (!sizeLabel) return;
    // Just the three lists of GetAllSocialType have a limit; for others both texts are blanked.
    // With 12 friends of 60 the label reads "12/60".
    const bool hasLimit = std::ranges::count(GetAllSocialType(), selectType) > 0;
    const int limit = Shows(SocialListType::mylist)
                          ? MostFriends()
                          : ConfigIntData::GetConfig("2_lobby_social_invitationMax");
    sizeLabel->setText(hasLimit ? engine::compose("{0}/{1}", count, limit) : "");
    Write(sizeHint, hasLimit ? Caption::Get("2_lobby_social_size_" + selectType) : "");
}

void UISocialPanel::RefreshButton() {
    if (!sendAllButton) return;
    Show(sendAllButton, Shows(SocialListType::mylist));
    const ClientData& data = ClientData::instance();
    // Only a gift row of the "fixed" type changes the button's state; otherwise it stays as it
    // was. With a max_value of 1, a logged count of 0 passes true if the list has players, and a
    // count of 1 passes false.
    if (const auto gifts = DefPointData::GetDataInfo(DefPointType::sp_social_gift);
        gifts && gifts->max_type == "fixed")
        sendAllButton->SetStateCustom(!data.GetPlayerInfoByType(selectType).empty() &&
                                      data.GetPlayLogCount("sp_social_gift") < gifts->max_value);
}
