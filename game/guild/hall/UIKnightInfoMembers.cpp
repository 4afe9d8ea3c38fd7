/*
 * Fills one scroll view with either the guild's members or the players a search has found.
 * SetupMember runs for each tile and chooses between inviting and asking for friendship. Found
 * players go straight from SearchPlayer into pageFill, past ShowPage, which would list the
 * members. A separate endless routine turns the facts on the tiles.
 */
#include "game/guild/hall/UIKnightInfo.h"

#include "game/masterdata/features/KnightJobData.h"
#include "game/net/apidata/SocialListType.h"
#include "game/social/players/PlayerDialogs.h"
#include "game/social/players/PlayerTexts.h"
#include "game/social/players/UISocialCard.h"
#include "game/social/profile/ProfilePersonal.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UISortNFilterHint.h"
#include "game/ui/effects/time/UIPlayCycleManual.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIButton.h"
#include "game/ui/screens/UILoading.h"
#include "game/userdata/ClientData.h"

// The page of the members, which also lists the players whom a search has found until it is filled again.

namespace {

// Gives 0 without a campaign, without entries under the campaign's type, or when none of them
// carries that type, so the tile still has a number to show.
int RankingPointsOf(const PlayerData& member, const CampaignInfo* campaign) {
    const std::vector<Ranking>* entries = campaign ? member.ranking.get(campaign->type) : nullptr;
    if (!entries) return 0;
    const auto entry = std::ranges::find(*entries, campaign->type, &Ranking::type);
    return entry == entries->end() ? 0 : entry->point;
}

}  // namespace

engine::Routine<> UIKnightInfo::InitializeMembersUI(bool isSearchingPlayer, bool toTop) {
    // Lives in the routine's frame, so the overlay covers the wait for the tiles as well.
    const Hold overlay = UILoading::Open();
    OptionalWidgets::Show(uims_InviteBtn, KnightJobData::CheckPermission(KnightJob::SendKnightInvitation));
    // ShowPage passes false for isSearchingPlayer, so a change on the bar after a search brings
    // the members back.
    uims_SortNFilter->Initialize("KnightMember", {this, [this] { ShowPage(true); }});
    // Cleared before the prefab changes: tiles of the former one mustn't stay among those of the
    // new one.
    uims_ScrollView->Clear();
    uims_ScrollView->ObjectPrefab = isSearchingPlayer ? uims_SearchPrefab : uims_MemberPrefab;
    // The tiles just cleared had been added to it; SetupMember adds the new ones.
    if (playCycleManual) playCycleManual->Clear();

    const Players players =
        isSearchingPlayer
            ? ClientData::instance().GetPlayerInfoByType(engine::enumName(SocialListType::searchlist))
            : ListOf("2_lobby_knight_list_members");
    const auto setup = [this, isSearchingPlayer](UISocialCard& tile,
                                                 const std::shared_ptr<PlayerData>& player) {
        SetupMember(tile, player, isSearchingPlayer);
    };
    co_await ShowPlayers(*uims_ScrollView, uims_SortNFilter, players, toTop, setup);
    // Counted after the fill: 0 or 1 tile leaves nothing to sort, 2 are enough.
    uims_SortNFilter->ForceSwitchStatus(uims_ScrollView->counter() > 1);
}

// All tiles show the same fact at a time.
engine::Routine<> UIKnightInfo::TurnMembersFacts() {
    constexpr double SECONDS_A_FACT = 3;
    while (true) {
        co_await engine::seconds(SECONDS_A_FACT);
        // The clock runs on under the other tabs, so after a return the first turn may come in
        // less than 3 seconds.
        if (Shows(Page::members)) playCycleManual->PlayNext();
    }
}

void UIKnightInfo::SetupMember(UISocialCard& tile, const std::shared_ptr<PlayerData>& player, bool isFound) {
    const std::string& uid = player->profile->UID;
    UISocialCard::Callbacks callbacks{.detail = ProfilePersonal::Open};
    // A found player can be invited. A member can be sent a friend request, except the player and
    // those in speedFriendList, whose tiles get no apply callback.
    if (isFound)
        callbacks.apply = {this, &UIKnightInfo::InvitePlayer};
    else if (!IsOwnUID(uid) && std::ranges::count(ClientData::instance().speedFriendList, uid) == 0)
        callbacks.apply = {this, &UIKnightInfo::Memb_AddFriendCB};
    tile.Setup(player, callbacks);

    OptionalWidgets::Write(tile.knightLatestRankingPoint,
                           std::to_string(RankingPointsOf(*player, campaignInfoCache.get())));
    if (playCycleManual && tile.playCycleInfo) playCycleManual->Added(tile.playCycleInfo);
}

void UIKnightInfo::Memb_AddFriendCB(const std::string& uid) {
    // The uid is copied, as the message comes after this call has returned.
    const auto send = [this, uid](const std::string& message) {
        ServerAPI::AddFriend(uid, message, "", FetchCB("GetMyKnightInfo", false));
    };
    PlayerDialogs::AskForFriendRequest({this, send});
}

void UIKnightInfo::SearchPlayer() {
    const auto search = [this](const std::string& content) {
        ServerAPI::SearchFriend(content,
                                Request(this, FailureDialog::Captioned("2_lobby_social_searchFriendList",
                                                                       {this, &UIKnightInfo::Close}))
                                    .WithoutLobbyDuties()
                                    .Merge([this](const ServerAPI::UserDataReply&) {
                                        pageFill.Start(InitializeMembersUI(true, true));
                                    }));
    };
    PlayerDialogs::SearchPlayer({this, search});
}

void UIKnightInfo::InvitePlayer(const std::string& uid) {
    // Success only brings up a notice; the found players stay listed, so more of them can be
    // invited.
    const FailureDialog failure{.lost = "2_lobby_knight_SendKnightInvitation",
                                .refused = "2_lobby_knight_SendKnightInvitationFail",
                                .ok = {this, &UIKnightInfo::Close}};
    ServerAPI::SendKnightInvitation(
        uid, Request(this, failure).WithoutLobbyDuties().Merge([](const ServerAPI::UserDataReply&) {
            PlayerDialogs::Tell("2_lobby_knight_SendKnightInvitation",
                                "2_lobby_knight_SendKnightInvitationSuccess");
        }));
}
