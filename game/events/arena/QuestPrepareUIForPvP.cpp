/*
 * Holds the chosen team to two rules. The cost cap is judged whenever UpdateGoBattleState runs,
 * the manning of a relay's battles only when the button is pressed. Both look the team up afresh
 * and read mapInfo, so the base's Setup has to come first.
 */
#include "game/events/arena/QuestPrepareUIForPvP.h"

#include "game/events/arena/RelayRules.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUpNoReply.h"
#include "game/userdata/ClientData.h"

bool QuestPrepareUIForPvP::Setup(BattleMapData::Quest quest, Action cb, std::shared_ptr<PlayerData> opponent,
                                 std::optional<Ranking> myRanking) {
    const bool hasTeam =
        QuestPrepareUI::Setup(std::move(quest), std::move(cb), std::move(opponent), std::move(myRanking));
    OptionalWidgets::Show(AutoLoopToggle, true);
    for (engine::Container* layout : {AutoGrid.get(), AutoTable.get()})
        if (layout) layout->layOutLater();
    UpdateGoBattleState();
    const int cap = mapInfo->teamCostMax;
    OptionalWidgets::Write(
        teamCostMax, cap == -1 ? Caption::Get("2_lobby_questInfo_teamCostUnlimit") : std::to_string(cap));
    return hasTeam;
}

void QuestPrepareUIForPvP::UpdateGoBattleState() {
    // -1 means no cap. Otherwise a cost equal to the cap still passes: with a cap of 100, a team
    // of 100 may fight and one of 101 finds the button greyed.
    const int cap = mapInfo->teamCostMax;
    OptionalWidgets::Enable(goBattleBtn, cap == -1 || ChosenTeam()->GetTotalCost() <= cap);
}

void QuestPrepareUIForPvP::GoBattle() {
    if (RelayRules::HasMemberInEachBattle(ChosenTeam()->member, *mapInfo)) return QuestPrepareUI::GoBattle();
    UIPopUpNoReply::Quick(Caption::Get("2_lobby_knight_pvp_invalidTeammate"));
}

std::shared_ptr<Team> QuestPrepareUIForPvP::ChosenTeam() const {
    ClientData& data = ClientData::instance();
    return data.GetTeam(teamType, data.GetTeamStatus(teamType));
}
