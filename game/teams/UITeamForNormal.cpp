/*
 * Shows the player's stored teams, one type at a time. The lists of the base point into a Team
 * from ClientData, so an edit of the lists is an edit of that team. An opener's set-up chooses the
 * types, binds the team, and only then sets supporter, cost cap and callback. A later switch of
 * team or group goes through UpdateTeammateCallback, which redraws the slots, recounts the totals
 * and informs the opener.
 */
#include "game/teams/UITeamForNormal.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/assets/FileManager.h"
#include "game/foundation/SceneHelpers.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/teams/rules/TeamCandidates.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/userdata/ClientData.h"

void UITeamForNormal::created() {
    // The list is static and outlives the screens, so entries that have become null are cleared
    // out whenever a screen registers.
    std::erase(teamUIList, nullptr);
    teamUIList.emplace_back(this);
}

UITeamForNormal* UITeamForNormal::GetActiveUITeam() {
    for (UITeamForNormal* screen : teamUIList)
        if (screen && !screen->isPreview && screen->object()->isActiveInScene()) return screen;
    return nullptr;
}

std::string UITeamForNormal::ShownSupporter() {
    const UITeamForNormal* screen = GetActiveUITeam();
    return screen ? screen->supporterUID : "";
}

// A team that the server doesn't keep, and may not take, locks nobody in.
void UITeamForNormal::Close() {
    const std::shared_ptr<Team> team = StoredTeam();
    if (team->member.empty() && isAmong(team, ClientData::instance().myTeams))
        return Refuse("2_lobby_choose_team_cantEmpty");
    CloseWithOpener();
}

// Leaves without the check for an empty team that Close makes first.
void UITeamForNormal::CloseWithOpener() {
    for (UIMember* member : targetMembers()) member->setEnabled(false);
    UITeam::Close();
}

// -- Set-up --

void UITeamForNormal::SetupForQuest(const BattleMapData::Quest& quest, Action cb, const std::string& type) {
    // The order matters. SetupByQuest fixes the mode, from which Setup derives the member limit,
    // and it also clears the old callback, so the new one is set last. The quest must not be null,
    // as it is dereferenced right after.
    SetupByQuest(quest);
    SetupBonusForMember(quest->areaID, quest->questID);
    Setup({{type.empty() ? quest->teamType() : type}});
    SetupAbountMapInfo(quest, std::move(cb));
}

void UITeamForNormal::SetupFreeEditor() {
    SetupWithOutQuest(false);
    // The flag is static and still holds the last quest's answer, so the editor sets it itself.
    hasMemoryCard = true;
    SetupBonusForMember(-1, -1);
    Setup(std::nullopt);
    SetupFriendStatus(false, TeamCandidates::NO_CAP, {});
}

void UITeamForNormal::ForgetOpener() {
    UITeam::ForgetOpener();
    skipUpdateTeammate = false;
    updateTeamCB = nullptr;
}

void UITeamForNormal::Setup(std::optional<std::vector<std::string>> types) {
    isFreeEditor = !types;
    teamTypeList = types.value_or(ProjectConfig::teamTypeList());
    OptionalWidgets::Show(changeTeamTypeUIRoot, !teamTypeList.empty());
    UpdateTeamUI();
}

void UITeamForNormal::SwitchTeamType(int step) {
    teamTypeIdx += step;
    UpdateTeamUI();
}

void UITeamForNormal::UpdateTeamUI() {
    const int count = static_cast<int>(teamTypeList.size());
    if (count == 0) return;
    // The index survives from the previous opener, whose list may have been longer: index 3 with a
    // single type becomes 0. Unlike teams, types don't wrap around, hence the buttons that vanish
    // at either end.
    teamTypeIdx = std::clamp(teamTypeIdx, 0, count - 1);
    teamType = teamTypeList[teamTypeIdx];
    OptionalWidgets::Show(nextTeamTypeBtn, teamTypeIdx + 1 < count);
    OptionalWidgets::Show(lastTeamTypeBtn, teamTypeIdx >= 1);
    OptionalWidgets::Write(teamTypeLabel, Caption::Get("2_lobby_teamType_" + engine::toLowerAscii(teamType)));

    ShowFirstGroup();
    // Null lists and -1 stand for the stored team and the configured limits, which the override
    // below fills in.
    Setup(nullptr, nullptr, -1, -1, -1);
    object()->setActive(true);
    Refresh();
}

// The team is always the one that was last chosen of the type.
void UITeamForNormal::Setup(SharedList member, SharedList memoryCard, int memMax, int teams,
                            int /*selectId*/) {
    if (memMax == -1) memMax = IsMulti() ? Formation::MULTI_SIZE : static_cast<int>(targetMembers().size());
    if (teams == -1) teams = ConfigIntData::GetConfig("team_" + teamType + "_max_size");
    // Noted before the move, after which member would be null in either case.
    const bool hasLists = member != nullptr;
    UITeam::Setup(std::move(member), std::move(memoryCard), memMax, teams,
                  ClientData::instance().GetTeamStatus(teamType));
    if (!hasLists) BindStoredTeam();

    FixMemberCount();
    SetVisibleByTeamType();
    UpdateExtraBG("");
}

void UITeamForNormal::SetupAbountMapInfo(const BattleMapData::Quest& map, Action cb) {
    if (!map) return;
    UpdateExtraBG(map->previewTeamBG);
    SetupFriendStatus(map->canSupport, map->teamCostMax, std::move(cb));
}

void UITeamForNormal::SetupFriendStatus(bool canSupport, int costMax, Action cb) {
    // With fewer than two cards there is nothing to exchange.
    for (UIButton* button : {changeAllBtn.get(), autoTeamBtn.get()})
        if (button) button->SetStateCustom(ClientData::instance().myCards.size() > 1);
    // A friend chosen under the previous opener must not carry over to this one.
    DropSupporter();
    if (supportBtn) supportBtn->SetStateCustom(canSupport);
    teamCostMax = costMax;
    updateTeamCB = std::move(cb);
    UpdateCostUI();
}

void UITeamForNormal::SetVisibleByTeamType() {
    const std::string hiddenFor = ConfigStringData::GetConfig("ui_teamPanel_invisibleTeamType");
    // Without a configured list, or before a type is chosen, the objects stay as they are.
    if (hiddenFor.empty() || teamType.empty()) return;
    const bool isHidden = isAmong(teamType, engine::split(hiddenFor, ","));
    for (engine::Object* object : invisibleObj) OptionalWidgets::Show(object, !isHidden);
}

// Each screen has a copy of its own, which the lobby does not close with its screens.
void UITeamForNormal::UpdateExtraBG(const std::string& path) {
    const std::string& wanted = path.empty() ? ProjectConfig::DEFAULT_PREVIEW_TEAM_BG : path;
    // An unchanged path keeps the copy that is there, which spares destroying and loading it
    // again.
    if (!extraBGRoot || wanted == extraBGPath) return;
    if (extraBG) extraBG->destroy();

    extraBGPath = wanted;
    const auto [bundle, asset] = FileManager::AnalysisPath(wanted);
    extraBG = FileManager::OpenUI(bundle, asset, extraBGRoot, true);
    if (extraBG) MiscUtilities::ResetLocalTransformation(extraBG);
}

// -- The stored team --

std::shared_ptr<Team> UITeamForNormal::StoredTeam() const {
    std::shared_ptr<Team> team = ClientData::instance().GetTeam(teamType, selectTeamID);
    team->SetTeamType(teamType);  // one that is not stored yet has none
    return team;
}

// Merges and the replies to saves replace the stored team, so the lists are taken anew before each use.
std::shared_ptr<Team> UITeamForNormal::BindStoredTeam() {
    std::shared_ptr<Team> team = StoredTeam();
    // These pointers share ownership of the whole Team while pointing at one of its lists. Even if
    // ClientData puts another Team in its place, the old one lives on until the lists are bound
    // again.
    memberList = SharedList(team, &team->member);
    memoryCardList = SharedList(team, &team->memoryCard);
    return team;
}

engine::Routine<> UITeamForNormal::UpdateTeamList() {
    if (!teamType.empty()) {
        // Comes before the base's routine, which takes the team number and the cards from what is
        // set here.
        selectTeamID = ClientData::instance().GetTeamStatus(teamType);
        BindStoredTeam();
    }
    ShowSupporter();
    co_await UITeam::UpdateTeamList();
}

void UITeamForNormal::TeamSwitched() {
    // ClientData must know the choice first: UpdateTeamList reads selectTeamID back from there,
    // and would otherwise return to the old team.
    ClientData::instance().UpdateTeam(teamType, selectTeamID);
    UpdateTeammateCallback();
}

void UITeamForNormal::UpdateTeammateCallback() {
    Refresh();
    // An own member has the supporter's slot after a pick, in another team, or when a save was taken back.
    if (!Formation::At(*memberList, ProjectConfig::SUPPORT_INDEX).empty()) DropSupporter();
    // The refresh reaches its own totals only after a frame for each slot, so they are brought up
    // to date here at once.
    RefreshUI_loopMembers();
    updateTeamCB();
    UpdateCostUI();
}

void UITeamForNormal::UpdateCostUI() {
    if (!nowTeamCost) return;
    // A cap of 0 or less means none. Reaching the cap is still allowed: with a cap of 100, a total
    // of 100 stays white and 101 turns red.
    const bool isTooMuch = teamCostMax > 0 && StoredTeam()->GetTotalCost() > teamCostMax;
    nowTeamCost->setColour(isTooMuch ? glm::vec4(1, 0, 0, 1) : glm::vec4(1));
}

void UITeamForNormal::GetOtherWaveOrBattleTeam(int teamNumber, engine::Toggle* toggle) {
    // The tab that is switched off reports too; only the one switched on selects a group. Numbers
    // start at 1, so 2 shows list positions 4 to 7.
    if (!toggle || !toggle->value()) return;
    multiMemberCurrentNumber = teamNumber;
    UpdateTeammateCallback();
}
