// The changes of a stored team: made in place, sent to the server, and taken back if that fails.
#include "game/teams/UITeamForNormal.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/battle/core/BattleDataCache.h"
#include "game/lobby/LobbyMode.h"
#include "game/net/apidata/BattleReplies.h"
#include "game/social/friends/UIFriendSelector.h"
#include "game/teams/AutoTeam.h"
#include "game/teams/rules/TeamCandidates.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/userdata/ClientData.h"

namespace {

// Finds the stored team by type and id and hands back the old lists. It needs a copy taken before
// the edit, since the edits are made in the stored object itself.
void PutBack(const Team& before) {
    ClientData::instance().RevertTeammate(before.GetTeamType(), before.id, before.member, before.memoryCard);
}

// On this device alone, if the player had no such team yet.
void Keep(const std::shared_ptr<Team>& team) {
    auto& teams = ClientData::instance().myTeams;
    if (!isAmong(team, teams)) teams.push_back(team);
}

// Puts the server's answer in the place of the stored team. The list gets a new object, so a
// pointer taken earlier still holds the old team and is no longer among the stored ones, which
// Send's failure path tests for.
void StoreSaved(Team saved) {
    // Gives each member slot a memory card slot, without cutting a longer list: 4 members with 2
    // memory cards get 4, with 6 they keep 6.
    saved.memoryCard.resize(std::max(saved.member.size(), saved.memoryCard.size()));
    auto& teams = ClientData::instance().myTeams;
    // Compares pointers, so a team that GetTeam finds outside the list, or not at all, is appended
    // below.
    const auto stored =
        std::ranges::find(teams, ClientData::instance().GetTeam(saved.GetTeamType(), saved.id));
    if (stored == teams.end()) {
        teams.push_back(std::make_shared<Team>(std::move(saved)));
    } else {
        // Has to come before the move, which may leave the members empty.
        engine::logInfo(
            engine::compose("[UpdateTeam] {0} {1}", saved.GetTeamType(), engine::writeJson(saved.member)));
        *stored = std::make_shared<Team>(std::move(saved));
    }
    if (LobbyMode* lobby = LobbyMode::instance()) lobby->SetRefreshTeaammate();
}

}  // namespace

// -- Candidates --

UITeam::AssetIDs UITeamForNormal::GetExchangeOneForOverride(std::shared_ptr<Card> selectCard,
                                                            const AssetIDs& teammateAssetIDs) {
    // A null card stands for an empty slot, and the result then leaves out the leader.
    return TeamCandidates::ForSlot(selectCard.get(), teammateAssetIDs, CardData::Type::Unit, teamCostMax);
}

UITeam::AssetIDs UITeamForNormal::GetExchangeAllForOverride() {
    return TeamCandidates::ForWholeTeam(teamCostMax);
}

void UITeamForNormal::AutoTeammate() {
    UITeam::AutoTeammate();
    if (autoUI) autoUI->teamCostMax = teamCostMax;
}

// -- Changes --

void UITeamForNormal::SelectCardCB(const std::string& cardID) {
    // Checked before the team is bound, so a vetoed pick leaves no trace.
    if (IsVetoed(cardID)) return;
    const std::shared_ptr<Team> team = BindStoredTeam();
    // A copy by value, taken before ApplyPick so that a failed save can restore it.
    const Team before = *team;
    // A real card for the supporter's slot sends the supporter away. An empty pick does not, which
    // SelectSupporterCB relies on when it clears that slot for a supporter it has just set.
    if (SlotOf(selectCardIdx) == ProjectConfig::SUPPORT_INDEX && !cardID.empty()) DropSupporter();
    if (!ApplyPick(cardID)) return;
    Save(team, before);
}

// True only once the whole selection has gone to Save; a refused selection and the first of two
// automatic steps both give false.
bool UITeamForNormal::SelectCardCB(const AssetIDs& cIDList) {
    const std::shared_ptr<Team> team = BindStoredTeam();
    // Takes the state remembered by a first step and forgets it at once. The second step thus goes
    // back to the team before both steps, while an ordinary selection goes back to the team as it
    // is now.
    const Team before = std::exchange(beforeAutoTeam, std::nullopt).value_or(*team);
    if (!ApplySelection(cIDList)) {
        PutBack(before);
        return false;
    }
    if (!AutoTeam::autoTeamNotYetComplete) {
        Save(team, before);
        return true;
    }
    Keep(team);  // the second step has to find the members of the first
    beforeAutoTeam = before;
    return false;
}

void UITeamForNormal::FixMemberCount() {
    // Looks at the length before binding, so a team that fits is left alone and nothing is sent.
    if (isFreeEditor || isPreview || std::ssize(StoredTeam()->member) <= memberMax) return;
    const std::shared_ptr<Team> team = BindStoredTeam();
    const Team before = *team;
    // Cuts from the end: with memberMax 4, a list of 12 keeps slots 0 to 3. Both lists get the
    // same length, as slots are matched by index.
    team->member.resize(memberMax);
    team->memoryCard.resize(memberMax);
    // Goes straight to Send, so skipUpdateTeammate does not hold this change back.
    Send(team, before);
}

// With skipUpdateTeammate the change stays on this device and the screen's callback runs at once;
// otherwise it waits for the server's answer or a failure.
void UITeamForNormal::Save(const std::shared_ptr<Team>& team, const Team& before) {
    if (!skipUpdateTeammate) return Send(team, before);
    Keep(team);
    UpdateTeammateCallback();
}

// The stored team is put right even if the screen is gone by then.
void UITeamForNormal::Send(const std::shared_ptr<Team>& team, const Team& before) {
    const Action show(this, &UITeamForNormal::UpdateTeammateCallback);
    FailureDialog dialog = FailureDialog::Usual("choose_team", {this, &UITeamForNormal::Close});
    dialog.title = "uipop_changeTeam";
    dialog.okActs = FailureDialog::When::Lost;

    // Holds its own copies because it runs after Send has returned. It ignores its arguments, so
    // the empty reply below can share it.
    const auto failed = [team, before, show](int, const std::string&) {
        // After a lost answer the stored team is the server's already.
        if (isAmong(team, ClientData::instance().myTeams)) PutBack(before);
        show();
    };
    const auto answered = [show, failed, dialog](APIData::UpdateTeamResult& reply) {
        // A reply without a team did arrive, so the dialog is shown by hand here before the usual
        // undoing.
        if (!reply.team) {
            dialog.Show(ServerAPI::RESULT_EMPTY, "");
            return failed(ServerAPI::RESULT_EMPTY, "");
        }
        // Stored before show runs, so that the callback finds the server's team in the list.
        StoreSaved(std::move(*reply.team));
        show();
    };
    ClientData::instance().UpdateTeammate(
        team, Request(nullptr, dialog).OnFailure(failed).Read<APIData::UpdateTeamResult>(answered));
}

// -- The supporter --

void UITeamForNormal::SelectSupporter() {
    LobbyMode* lobby = LobbyMode::instance();
    auto* selector = lobby ? lobby->OpenUIByConfig<UIFriendSelector>("2_lobby_friendSelector") : nullptr;
    if (!selector) return;
    selector->SetCallback({this, &UITeamForNormal::SelectSupporterCB});
    selector->Open();
}

// The former supporter goes first in every case; an empty uid means that nobody takes the place,
// and only the members are drawn anew.
void UITeamForNormal::SelectSupporterCB(const std::string& uid) {
    DropSupporter();
    if (uid.empty()) return RefreshUI_loopMembers();

    ShowFirstGroup();
    supporterUID = uid;
    // Aims the empty pick below at the supporter's slot, so that SelectCardCB clears and saves it
    // like any other change.
    selectCardIdx = ProjectConfig::SUPPORT_INDEX;
    isSelectSupporter = true;
    SelectCardCB(std::string());
    isSelectSupporter = false;
    // A card still standing here means that the pick was vetoed or not applied, so the supporter
    // set above has to go again.
    if (!Formation::At(*memberList, ProjectConfig::SUPPORT_INDEX).empty())
        return DropSupporter();  // the slot was not given up

    // Written only after the slot is known to be empty, so the battle data does not name a
    // supporter whose place is taken.
    BattleDataCache::supporterUID = uid;
    ShowSupporter();
}

void UITeamForNormal::ResetSupporterData() {
    if (selectCardIdx == ProjectConfig::SUPPORT_INDEX) DropSupporter();
    FixMemberCount();
}

// The uid is held twice, by the screen and for the battle, and both have to be cleared together.
void UITeamForNormal::DropSupporter() {
    supporterUID.clear();
    BattleDataCache::supporterUID.clear();
    ShowSupporter();
}

void UITeamForNormal::ShowSupporter() {
    OptionalWidgets::Show(supportUsingHint, !supporterUID.empty());
    // The supporter's view belongs to group 1 and is closed for the others, while the hint above
    // stays on for as long as a supporter is chosen.
    const std::string shown = multiMemberCurrentNumber == 1 ? supporterUID : "";
    // An unchanged uid ends here, which spares a new setup at each call.
    if (!supportUI || supportUI->UID == shown) return;
    shown.empty() ? supportUI->Close() : supportUI->Setup(shown, ProjectConfig::SUPPORT_INDEX);
}
