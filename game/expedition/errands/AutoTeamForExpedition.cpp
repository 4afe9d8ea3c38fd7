/*
 * Hands the team the best cards for the selected errand, and does nothing without a selector, a
 * team or the errand's data.
 */
#include "game/expedition/errands/AutoTeamForExpedition.h"

#include "game/cards/selector/CardSelector.h"
#include "game/expedition/errands/Errands.h"
#include "game/expedition/errands/ExpeditionSelector.h"
#include "game/teams/UITeam.h"

void AutoTeamForExpedition::BtnClick() {
    if (!expeditionSelector || !Team || expeditionSelector->selectorMissionID == Errands::NONE) return;
    const auto errand = ExpeditionData::GetDataInfo(expeditionSelector->selectorMissionID);
    if (!errand) return;
    // A static shared by all selectors, set to units because BestTeam ranks only units.
    CardSelector::targetCardType = CardData::Type::Unit;
    Team->SelectCardCB(Errands::BestTeam(*errand, Team->memberMax, teamCostMax));
}
