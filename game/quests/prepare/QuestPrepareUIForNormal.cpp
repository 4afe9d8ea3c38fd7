/*
 * Offers a quest as a single battle, a mop-up or a run of repeated battles. UpdateGoBattleState
 * stores whether the team costs too much, and UpdateAP stores what the action points pay for and
 * the counts taken from the steppers. The button methods decide by these stored values, so a
 * change of team or points must be followed by the matching update.
 */
#include "game/quests/prepare/QuestPrepareUIForNormal.h"

#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/quests/prepare/Preparing.h"
#include "game/quests/rules/QuestPlays.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/UIPopUp_.h"
#include "game/userdata/ClientData.h"

namespace {

void TellWhyNot(const std::string& captionKey) {
    UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get(captionKey), UIPopUp_::Action());
}

}  // namespace

bool QuestPrepareUIForNormal::Setup(BattleMapData::Quest quest, Action cb,
                                    std::shared_ptr<PlayerData> opponent, std::optional<Ranking> myRanking) {
    using namespace OptionalWidgets;
    // The arguments are moved into the base class here, so what follows reads the member mapInfo
    // instead of quest.
    const bool hasTeam =
        QuestPrepareUI::Setup(std::move(quest), std::move(cb), std::move(opponent), std::move(myRanking));
    Show(noTeamHint, !hasTeam);
    Write(areaTitle, BattleAreaData::GetAreaName(mapInfo->areaID));
    UpdateGoBattleState();

    const int cap = mapInfo->teamCostMax;
    Write(teamCostMax, cap == -1 ? Caption::Get("2_lobby_questInfo_teamCostUnlimit") : std::to_string(cap));
    const bool isCleared = mapInfo->IsPassedThisQuest();
    Show(wasWin, isCleared);
    for (engine::Object* mark : wasWinObjList) Show(mark, isCleared);
    for (engine::Object* mark : bossUI) Show(mark, isAmong(mapInfo->teamType(), ProjectConfig::IS_BOSS_UI));
    return hasTeam;
}

// -- One battle --

void QuestPrepareUIForNormal::UpdateGoBattleState() {
    QuestPrepareUI::UpdateGoBattleState();
    ClientData& data = ClientData::instance();
    const std::string type = mapInfo->teamType();
    // A total equal to the cap passes: with a cap of 100, only 101 or more is refused. The team is
    // looked up last, when a button, a cap and a quest without role play have made it matter.
    costTooMuch = goBattleBtn && mapInfo->teamCostMax != -1 && !mapInfo->IsRolePlay() &&
                  data.GetTeam(type, data.GetTeamStatus(type))->GetTotalCost() > mapInfo->teamCostMax;
}

bool QuestPrepareUIForNormal::IsWithinCostCap() const {
    if (costTooMuch) TellWhyNot("2_lobby_questInfo_costTooMuch");
    return !costTooMuch;
}

void QuestPrepareUIForNormal::GoBattle() {
    if (IsWithinCostCap()) QuestPrepareUI::GoBattle();
}

// -- Several --

// It goes by the damage done, not by victories.
bool QuestPrepareUIForNormal::IsRaidBoss() const {
    return ranking && ranking->type == BATTLE_TYPE::PVE_RB;
}

bool QuestPrepareUIForNormal::CanDisplayMopup() const {
    if (mapInfo->mapSpeedBattleType != MapSpeedBattleType::MopUp) return false;
    // A raid needs no victory, but a highestPoint of 0 still hides the button.
    return !IsRaidBoss() || ranking->highestPoint > 0;
}

void QuestPrepareUIForNormal::UpdateAP() {
    using namespace OptionalWidgets;
    QuestPrepareUI::UpdateAP();
    mapSpeedType = mapInfo->mapSpeedBattleType;
    const bool isMopUp = mapSpeedType == MapSpeedBattleType::MopUp;
    const bool isContinuous = mapSpeedType == MapSpeedBattleType::AutoContinuous;
    // CanDisplayMopup may show the button while this is false; MopUpBattle then explains instead
    // of running. With three entries in starType, two stars are not enough.
    canMopUp = isMopUp && starCounter >= std::ssize(mapInfo->starType) &&
               (mapInfo->IsPassedThisQuest() || IsRaidBoss());
    Show(btnMopUp, CanDisplayMopup());
    Show(btnContinuous, isContinuous);
    Show(cannotMopUpHint, isMopUp && !canMopUp);
    Show(bossMopupHint, isMopUp && mapInfo->IsBossQuest());

    const QuestPlays::Bounds bounds = QuestPlays::RunBounds(*mapInfo, Preparing::ActionPoints());
    // CanPayFor tests against affordable, while the steppers are given most: 35 points at a cost
    // of 10 with 2 plays left give 3 and 2.
    effectByAP = bounds.affordable;
    countMopUp = countAutoContinuous = 0;
    const Stuff cost(ItemData::GetIDByUsage(ItemUsageType::AP), QuestPlays::Cost(*mapInfo));
    if (qualityContinuous && isContinuous) {
        qualityContinuous->Setup(cost, bounds.most,
                                 {this, &QuestPrepareUIForNormal::AddAutoContinuousQuality});
        countAutoContinuous = qualityContinuous->quality;
    }
    if (qualityMopUp && CanDisplayMopup()) {
        qualityMopUp->Setup(cost, bounds.most, {this, &QuestPrepareUIForNormal::AddMopUpQuality});
        countMopUp = qualityMopUp->quality;
    }
}

// The chosen runs stay, as far as they can still be paid for.
void QuestPrepareUIForNormal::CountOn() {
    // UpdateAP overwrites both counts, so they are saved first. If 5 were chosen and the stepper
    // now allows 3, it is set to 3.
    const int mopUps = countMopUp, battles = countAutoContinuous;
    UpdateAP();
    for (const auto& [stepper, chosen] :
         {std::pair(qualityMopUp.get(), mopUps), {qualityContinuous.get(), battles}})
        if (chosen > 0) stepper->ForceUpdateQuality(std::min(chosen, stepper->qualityMax), true);
}

bool QuestPrepareUIForNormal::CanPayFor(int count) {
    if (count < 1) return false;
    // effectByAP is read again after the question, since the callback handed over runs UpdateAP
    // and may have changed it by then.
    if (effectByAP < count)
        Preparing::AskForActionPoints({this, &QuestPrepareUIForNormal::RefreshUICallback});
    return effectByAP >= count;
}

void QuestPrepareUIForNormal::MopUpBattle() {
    if (!canMopUp) return TellWhyNot("2_lobby_questInfo_mopup_hint");
    if (CanPayFor(countMopUp))
        mopUpCB(mapInfo, countMopUp, {this, &QuestPrepareUIForNormal::RefreshUICallback});
}

void QuestPrepareUIForNormal::AutoContinuousBattle() {
    // The points come first, so a player short of points is not also told about the cost cap.
    if (!CanPayFor(countAutoContinuous) || !IsWithinCostCap()) return;
    RecordSupporter();
    autoContinuousCB(countAutoContinuous);
}
