/*
 * Holds back the arena's query until the team is usable. Begin leads to CheckFirstTime, which
 * either queries at once or opens the team check. When that check closes, the team is judged
 * again, and the arena closes if it still falls short.
 */
#include "game/events/arena/UI3v3.h"

#include "game/battle/core/DamageFormula.h"
#include "game/events/EventScreens.h"
#include "game/events/arena/UIPreCheckCampaignEnter.h"

ArenaScreen::Rules UI3v3::GetRules() const {
    return {BattleFormula::pvp_damageRate_3v3(), BattleFormula::pvp_healRate_3v3(),
            "20_pvp_3v3_refreshEnemyCD"};
}

void UI3v3::CheckFirstTime() {
    if (QueryIfTeamIsUsable()) return;
    auto* check = EventScreens::Fetch<UIPreCheckCampaignEnter>("20_precheck_entrance");
    if (!check) return Close();
    check->Setup(UICampaignInfo::FindCampaign(), {this, [this] {
                                                      // The arena may have been closed meanwhile, and must
                                                      // not query or play its music then.
                                                      if (isActive() && !QueryIfTeamIsUsable()) Close();
                                                  }});
}

bool UI3v3::QueryIfTeamIsUsable() {
    // With false, an empty chosen team counts as it is and no first team stands in for it.
    if (!UIPreCheckCampaignEnter::IsValidTeamData(UICampaignInfo::FindCampaign().get(), nullptr, false))
        return false;
    PlayBGM();
    QueryData();
    return true;
}

// The formation's next set-up takes the rules away.
void UI3v3::FormationOpened(UITeamForNormal& formation) {
    formation.selectCardSetMemberCallback = UIPreCheckCampaignEnter::SetMemberRule_3v3;
    formation.multiSelectCardSetMemberCallback = UIPreCheckCampaignEnter::SetMembersRule_3v3;
}
