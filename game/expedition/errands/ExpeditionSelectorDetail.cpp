#include "game/expedition/errands/ExpeditionSelector.h"

#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/language/Caption.h"
#include "game/shell/web/OpenWebviewButton.h"
#include "game/teams/UITeamForIndependent.h"
#include "game/teams/rules/OwnedCards.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/cards/UITemplateCard.h"
#include "game/userdata/ClientData.h"
#include "game/userdata/LookUp.h"

void ExpeditionSelector::ResetDetail() {
    using namespace OptionalWidgets;
    if (selectMission) selectMission->ResetMissionInfo();
    Show(prepareUI, false);
    ShowAll({infoRoot, infoBtn}, false);
    Show(missionInfoBtn, false);
    for (const UIButton* button : {goMissionBtn, backMissionBtn, receivedAndContinueBtn, skipCutInBtn})
        Show(button, false);
    Show(skipEventToggle, false);
    Show(noSelectHint, true);
}

// -- The team --

void ExpeditionSelector::ShowFixedTeam(const ExpeditionInformation& info) {
    selectMissionData->assetIDs = Errands::FixedTeam(info);
    const auto first = info.requireCards.empty() ? nullptr : CardData::GetDataInfo(info.requireCards.front());
    OptionalWidgets::Show(fakeCard, first != nullptr);
    if (fakeCard && first) {
        const auto own = LookUp::first(ClientData::instance().myCards, &Card::id, first->id);
        const auto notYetMet = [&] {
            return std::make_shared<Card>("fakeCard_" + std::to_string(first->id), first->id, first->rare, 0,
                                          0, 0);
        };
        fakeCard->Setup(0, own ? own : notYetMet());
    }
    if (prepareUI) prepareUI->Close();
}

void ExpeditionSelector::ShowFreeTeam(const Row<ExpeditionInformation>& info) {
    AssetIDs& team = selectMissionData->assetIDs;
    const auto first =
        selectMissionData->isStarted && !team.empty() ? OwnedCards::Find(team.front()) : nullptr;
    OptionalWidgets::Show(fakeCard, first != nullptr);
    if (fakeCard && first) fakeCard->Setup(0, first);
    if (!prepareUI) return;

    const auto Team_ExchangeOne = [info](std::shared_ptr<Card> card, const AssetIDs& teammates) {
        return Errands::Admitted(
            UITeam::GetExchangeOneMemberList(card.get(), teammates, CardData::Type::Unit), *info);
    };
    const auto Team_ExchangeAll = [info] {
        return Errands::Admitted(UITeam::GetExchangeAllMemberList(), *info);
    };
    prepareUI->Setup(UITeam::SharedList(selectMissionData, &team), nullptr,
                     ConfigIntData::GetConfig("2_lobby_expedition_startCardMax"), Team_ExchangeOne,
                     Team_ExchangeAll);
    prepareUI->object()->isActiveInScene() ? prepareUI->enabled() : prepareUI->ReOpen();
}

// They would show through what covers the screen.
void ExpeditionSelector::ShowFigures(bool areShown) {
    if (prepareUI) prepareUI->SwtichSpine(areShown);
}

// -- Texts and buttons --

void ExpeditionSelector::SetMissionInfo(int id) {
    using namespace OptionalWidgets;
    const auto info = ExpeditionData::GetDataInfo(id);
    if (!info || !selectMissionData) return;
    if (selectMission) selectMission->Setup(info, selectMissionData.get(), {});
    if (missionInfoBtn) missionInfoBtn->url = info->url;
    Show(missionInfoBtn, !info->url.empty());
    Show(noSelectHint, false);
    Show(infoRoot, true);

    const bool isOpen = info->CanOpenExpedition();
    ShowButtons(isOpen, info->onlyRequireCard);
    const std::string obstacle = Obstacle(*info, isOpen);
    Write(cannotExpeditionHint, obstacle);
    Show(cannotExpeditionHint, !obstacle.empty());
}

void ExpeditionSelector::ShowButtons(bool isOpen, bool isFixed) {
    using namespace OptionalWidgets;
    const bool isStarted = selectMissionData->isStarted;
    const bool anyRecord = !ClientData::instance().myExpedition.empty();
    ShowAll(DontShowAfterGO, isOpen && isStarted);
    ShowAll(exchangeButtonList, isOpen && !isStarted && !isFixed);
    if (isOpen) Show(skipEventToggle, true);

    Show(goMissionBtn, !anyRecord || (isOpen && !isStarted));
    Enable(goMissionBtn, isOpen && !isStarted);
    Show(backMissionBtn, isOpen && isStarted && anyRecord);
    Enable(backMissionBtn, true);
    Show(receivedAndContinueBtn, isOpen && isStarted && anyRecord);
    Enable(receivedAndContinueBtn, isStarted && selectMissionData->accumulateCount > 0);
    Show(buttonRoot, isOpen);
}

std::string ExpeditionSelector::Obstacle(const ExpeditionInformation& info, bool isOpen) const {
    if (!isOpen) return Caption::Get("2_lobby_expedition_cannotExpedtionHint");
    if (info.onlyRequireCard && Errands::IsAnyAway(selectMissionData->assetIDs, info.id))
        return Caption::Get("2_lobby_expedition_cannotExpedtionCauseExcuteOtherMission");
    return "";
}
