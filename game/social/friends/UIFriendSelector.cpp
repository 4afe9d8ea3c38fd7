/*
 * Offers friends, and guild mates if the config and the player's guild allow it, and reports the
 * chosen uid. enabled() fetches the guild first where it is needed and then enters the usual path
 * of UISocialPanel, which ends in ShowList. A choice goes through SelectFriendCB, which calls the
 * callback and closes the view.
 */
#include "game/social/friends/UIFriendSelector.h"

#include <set>

#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/social/players/PlayerList.h"
#include "game/social/players/PlayerTexts.h"
#include "game/social/players/UISocialCard.h"
#include "game/social/profile/ProfilePersonal.h"
#include "game/ui/cards/UISortNFilterHint.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/ClientData.h"

void UIFriendSelector::enabled() {
    UIViewFlow::enabled();
    // SetCallback has to come before opening; without a callback the view closes again.
    if (!selectCB) return Close();
    canUseKnight = ConfigIntData::GetConfig("2_lobby_support_knightMemberCanUse") == 1 &&
                   !ClientData::instance().myProfile->knightUID.empty();
    if (!canUseKnight) return BeginFetching();
    // Success and failure both go on to BeginFetching, so a failed guild request still leaves the
    // friends to choose from.
    ServerAPI::GetMyKnightInfo(Request(this, FailureDialog::Silent())
                                   .WithoutLobbyDuties()
                                   .OnFailure([this](int, const std::string&) { BeginFetching(); })
                                   .Merge([this](const ServerAPI::UserDataReply&) { BeginFetching(); }));
}

engine::Routine<> UIFriendSelector::ShowList() {
    const Hold overlay = UILoading::Open();
    InitializeSortBar();
    const ClientData& data = ClientData::instance();
    Players players = data.GetPlayerInfoByType(selectType);
    // Compares the shared records themselves, so a guild mate who is also a friend is listed once,
    // as a friend.
    std::set<std::shared_ptr<PlayerData>> friends(players.begin(), players.end());
    if (canUseKnight && !data.myProfile->knightUID.empty())
        for (const auto& mate :
             data.GetPlayerInfoByType(ConfigStringData::GetConfig("2_lobby_knight_list_members")))
            if (!friends.contains(mate) && !IsOwnUID(mate->profile->UID)) players.push_back(mate);

    const bool isAscending = sortNFilter && sortNFilter->order == SortOrder::ASCENDING;
    const auto setup = [&](UISocialCard& tile, const std::shared_ptr<PlayerData>& player) {
        tile.Setup(player,
                   {.detail = ProfilePersonal::Open, .apply = {this, &UIFriendSelector::SelectFriendCB}},
                   playerRepresentTiming);
        // The prefix puts resting players last in either order. Ascending, they get 01_ and the
        // others 00_; descending, they get 00_ and the others 01_.
        tile.SetupUID((player->IsCDing(playerRepresentTiming) == isAscending ? "01_" : "00_") + tile.uid);
        WritePlain(tile.introduction,
                   Caption::Get(friends.contains(player) ? "2_lobby_social_uiHint" : "2_lobby_knight_title"));
    };
    // `setup` refers to locals of this routine, so the call has to be awaited here while they
    // exist.
    co_await ShowPlayers(*scrollView, sortNFilter, players, isFirstTime, setup);
    EndListing();
}

void UIFriendSelector::SelectFriendCB(const std::string& uid) {
    selectCB(uid);
    Close();
}
