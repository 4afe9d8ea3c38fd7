/*
 * Gets a campaign's own team into a state that fits its map. Once Setup has kept the campaign and
 * the handler, enabled() notes the stored teams, may put a proposal into ClientData's list, and
 * opens the formation. Close judges the result: a valid team goes through Save to Finish, an
 * invalid one keeps the screen open or goes to Finish unsaved. Finish puts the noted teams back,
 * the saved one among them, and calls the handler last.
 */
#include "game/events/arena/UIPreCheckCampaignEnter.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/cards/selector/CardSelector.h"
#include "game/events/arena/RelayRules.h"
#include "game/masterdata/cards/CharBaseData.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/apidata/BattleReplies.h"
#include "game/quests/prepare/Preparing.h"
#include "game/teams/AutoTeam.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

namespace {

// Gives the team that GetTeamStatus names for this type. orFirst matters only when that team's
// member list is empty: then GetInit3v3Team's is taken.
std::shared_ptr<Team> ChosenTeamOf(const std::string& type, bool orFirst) {
    ClientData& data = ClientData::instance();
    const std::shared_ptr<Team> team = data.GetTeam(type, data.GetTeamStatus(type));
    return orFirst && team->member.empty() ? data.GetInit3v3Team(type) : team;
}

// Null stands for nothing to check: no campaign, no type, no map, or a map made for another team
// type. A map that is passed in has to match the type as well.
BattleMapData::Quest TeamMapOf(const CampaignInfo* campaign, BattleMapData::Quest map = nullptr) {
    if (!campaign || campaign->type.empty()) return nullptr;
    if (!map) map = BattleMapData::GetDataInfo(campaign->areaID, 0);
    return map && map->teamType() == campaign->type ? map : nullptr;
}

// The strongest first.
std::vector<std::string> UnitsForRelay() {
    const std::shared_ptr<Card> mainCard = ClientData::instance().GetMainCard();
    std::vector<std::string> units;
    // Deal keeps this order, so the first units get the first place of each battle.
    for (const auto& card : AutoTeamExpand::GetListAll())
        if (card->cardType == 0 && card != mainCard && !CharBaseData::IsBaseChar(card->id))
            units.push_back(card->assetID);
    return units;
}

}  // namespace

// -- Rules --

bool UIPreCheckCampaignEnter::IsValidTeamData(const CampaignInfo* campaign, BattleMapData::Quest map,
                                              bool isDoubleCheck) {
    map = TeamMapOf(campaign, std::move(map));
    const std::shared_ptr<Team> team = map ? ChosenTeamOf(campaign->type, isDoubleCheck) : nullptr;
    return team && RelayRules::HasMemberInEachBattle(team->member, *map);
}

// An empty string lets the card in; any other is the reason for the refusal. Memory cards pass,
// since the test looks at members alone.
std::string UIPreCheckCampaignEnter::SetMemberRule_3v3(int selectCardIdx, const std::string& cardAsset,
                                                       const BattleMapData::Quest& map) {
    if (!map) return Caption::Get("2_lobby_setMemberFailedReason_invalid_mapdata");
    if (CardSelector::targetCardType == CardData::Type::MemoryCard) return "";
    if (RelayRules::AllowsPick(ChosenTeamOf(map->teamType(), false)->member, selectCardIdx, cardAsset, *map))
        return "";
    return Caption::Get("2_lobby_setMemberFailedReason_invalid_eachBattleNeedOne");
}

UIPreCheckCampaignEnter::AssetIDs UIPreCheckCampaignEnter::SetMembersRule_3v3(
    const AssetIDs& cIDList, const BattleMapData::Quest& map) {
    return map ? RelayRules::Deal(cIDList, *map) : cIDList;
}

// -- Opening --

void UIPreCheckCampaignEnter::Setup(std::shared_ptr<CampaignInfo> _campaignInfo,
                                    engine::Handler<> _closeCallback) {
    campaignInfo = std::move(_campaignInfo);
    closeCB = std::move(_closeCallback);
    object()->setActive(true);
}

void UIPreCheckCampaignEnter::enabled() {
    UIViewFlow::enabled();
    mapInfo = TeamMapOf(campaignInfo.get());
    if (!mapInfo) return Close();

    displayType = campaignInfo->type;
    // These copies must be taken before the proposal replaces a team in the shared list. They are
    // the way back if nothing gets saved.
    NoteStoredTeams();
    if (displayType == CampaignInfo::GetType(CampaignInfo::Type::PLAYER_3v3)) ProposeTeam();
    OpenFormation();
}

void UIPreCheckCampaignEnter::NoteStoredTeams() {
    storedTeams.clear();
    for (const auto& team : ClientData::instance().myTeams)
        if (team->GetTeamType() == displayType) storedTeams.push_back(*team);
}

// On this device alone, in the place of the stored one.
void UIPreCheckCampaignEnter::ProposeTeam() {
    ClientData& data = ClientData::instance();
    const auto team =
        std::make_shared<Team>(data.GetTeamStatus(displayType), SetMembersRule_3v3(UnitsForRelay(), mapInfo));
    if (team->member.empty()) return;
    team->SetTeamType(displayType);
    // The proposal has the chosen team's number and type, so ChosenTeamOf finds it once the stored
    // one is out of the list.
    std::erase(data.myTeams, data.GetTeam(displayType, team->id));
    data.myTeams.push_back(team);
}

void UIPreCheckCampaignEnter::OpenFormation() {
    teamUI = Preparing::FetchFormation();
    if (!teamUI) return;
    teamUI->SetupForQuest(mapInfo, {}, displayType);
    teamUI->skipUpdateTeammate = true;
    // The rule has to follow SetupForQuest, as a set-up clears it. No rule for single picks is set
    // here; Close judges the finished team.
    teamUI->multiSelectCardSetMemberCallback = SetMembersRule_3v3;
    teamUI->ReOpen();
}

// -- Closing --

void UIPreCheckCampaignEnter::Close() {
    // The answer to the save will finish the screen. Another close until then would send the team
    // a second time.
    if (isSaving) return;
    if (IsValidTeamData(campaignInfo.get(), mapInfo, true)) return Save();
    if (mapInfo && mapInfo->IsGvGBattle()) {
        UIPopUpNoReply::Quick(Caption::Get("2_lobby_knight_pvp_invalidTeammate"));
        // When all screens are closed the formation goes first, and with it the means to mend the team.
        const auto best = SetMembersRule_3v3(UnitsForRelay(), mapInfo);
        // A player with too few units can't be kept here: with 2 units for 3 battles even the best
        // deal leaves one battle empty, so the screen closes unsaved. It does so too when the
        // formation is gone.
        const bool canBeMended =
            teamUI && teamUI->isActive() && RelayRules::HasMemberInEachBattle(best, *mapInfo);
        if (canBeMended) return;
    }
    Finish(false);
}

void UIPreCheckCampaignEnter::Save() {
    FailureDialog dialog = FailureDialog::Usual("choose_team");
    dialog.title = "uipop_changeTeam";
    const auto failed = [this](int errorCode, const std::string& errorRes) {
        engine::logWarning(engine::compose("Auto set teammate failed, error code={0}, error result: {1}",
                                           errorCode, errorRes));
        if (FailureDialog::IsLost(errorCode)) NoteStoredTeams();  // they are the server's again
        Finish(false);
    };
    const auto answered = [this, dialog](APIData::UpdateTeamResult& reply) {
        if (!reply.team) dialog.Show(ServerAPI::RESULT_EMPTY, "");
        Finish(static_cast<bool>(reply.team));
    };
    isSaving = true;
    ClientData::instance().UpdateTeammate(ChosenTeamOf(displayType, true),
                                          Request(this, dialog)
                                              .Finally([this] { isSaving = false; })
                                              .OnFailure(failed)
                                              .Read<APIData::UpdateTeamResult>(answered));
    TemperateClose();  // whatever the answer is, or it would cover what opens meanwhile
}

void UIPreCheckCampaignEnter::Finish(bool isSaved) {
    if (const engine::Ref<UITeamForNormal> formation = std::exchange(teamUI, nullptr)) {
        formation->skipUpdateTeammate = false;
        formation->multiSelectCardSetMemberCallback = nullptr;
        formation->CloseWithOpener();
    }
    if (isSaved) {
        // Copied before PutStoredTeamsBack drops the list's teams of this type. With teams 1 and 2
        // noted and 1 saved, the note becomes 2 and the new 1.
        const Team saved = *ChosenTeamOf(displayType, true);
        std::erase_if(storedTeams, [&](const Team& team) { return team.id == saved.id; });
        storedTeams.push_back(saved);
    }
    // Without a map enabled() has noted nothing, and storedTeams and displayType may still be
    // those of an earlier opening.
    if (mapInfo) PutStoredTeamsBack();
    campaignInfo = nullptr;
    mapInfo = nullptr;

    // The opener may close too, and must by then be the screen on top.
    const engine::Handler<> then = std::exchange(closeCB, nullptr);
    // This has to be the base's Close, as this class's own would judge the team again.
    UIViewFlow::Close();
    then();
}

void UIPreCheckCampaignEnter::PutStoredTeamsBack() {
    auto& teams = ClientData::instance().myTeams;
    std::erase_if(teams, [this](const auto& team) { return team->GetTeamType() == displayType; });
    // New objects go into the list, so a pointer to a former Team of this type no longer leads to
    // the one in use.
    for (const Team& team : storedTeams) teams.push_back(std::make_shared<Team>(team));
}
