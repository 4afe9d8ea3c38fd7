/*
 * Offers a quick run of an expedition for gems, within a daily limit, and shows what it brought.
 * Open fills the panel through Initialize before making it active, because enabled draws from
 * pointInfo, the count of uses and the price stored there. Buying sends one request at a time, and
 * its reply closes the panel, shows the rewards and calls the finish handler. A set pointInfo
 * marks the panel as ready: Close clears it, and the other entry points do nothing or close again
 * without it.
 */
#include "game/expedition/route/QuickIdleGamePanel.h"

#include <cmath>

#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "game/expedition/ExpeditionWidgets.h"
#include "game/expedition/SettledRewards.h"
#include "game/foundation/CoRoutineHub.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/rules/QuickGamePrice.h"
#include "game/lobby/tutorial/TutorialSystem.h"
#include "game/masterdata/config/ConfigIntData.h"
#include "game/masterdata/config/ConfigStringData.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/ExpeditionData.h"
#include "game/net/apidata/CashierData.h"
#include "game/net/apidata/EconomyReplies.h"
#include "game/shop/cashier/CashierButton.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/lists/BaseScrollView.h"
#include "game/ui/screens/Request.h"
#include "game/userdata/ClientData.h"

void QuickIdleGamePanel::Open(engine::Handler<> finishCB, int groupID, int expedID) {
    LobbyMode* lobby = LobbyMode::instance();
    // The result of Initialize decides whether the panel is active, so without point data it is
    // hidden.
    if (auto* panel = lobby ? lobby->OpenUIByConfig<QuickIdleGamePanel>("2_lobby_QuickIdleGame") : nullptr)
        panel->object()->setActive(
            panel->Initialize(DefPointType::sp_quickidlegame, std::move(finishCB), groupID, expedID));
}

bool QuickIdleGamePanel::Initialize(DefPointType type, engine::Handler<> finished, int group,
                                    int expeditionID) {
    // On failure the other members keep their old values, and only pointInfo is null.
    pointInfo = DefPointData::GetDataInfo(type);
    if (!pointInfo) return false;
    finishCB = std::move(finished);
    groupID = group;
    expedID = expeditionID;
    // The group is part of the key, so the uses are counted for each group separately. The same
    // count then goes into the price.
    const std::string playLogKey = pointInfo->GetPlayLogKey({groupID});
    recoverTimes = ClientData::instance().GetPlayLogCount(playLogKey);
    consumeValue = GetCurrentQuickGameConsumeValue(pointInfo, recoverTimes, playLogKey);
    return true;
}

void QuickIdleGamePanel::Close() {
    UIViewFlow::Close();
    // finishCB, groupID and expedID are kept on purpose of order: Explored closes the panel before
    // it calls the handler.
    recoverTimes = 0;
    pointInfo = nullptr;
    apiLockerState = false;
}

// -- Display --

void QuickIdleGamePanel::enabled() {
    UIViewFlow::enabled();
    if (!pointInfo) return Close();
    ShowOffer();
    ShowLimit(Route::DailyLimit::Of(*pointInfo, groupID));
    CoRoutineHub::GetInstance()->start(
        ExpeditionWidgets::ShowPredictedRewards(predictedStuff_ScrollView, expedID));
    ShowCashierButton();
}

void QuickIdleGamePanel::RefreshQuotes() {
    // finishCB is passed as a copy, which Initialize moves back into the member. Count and price
    // are read again, but the predicted rewards and the cashier buttons stay as they are.
    if (!pointInfo || !Initialize(DefPointType::sp_quickidlegame, finishCB, groupID, expedID)) return;
    ShowOffer();
    ShowLimit(Route::DailyLimit::Of(*pointInfo, groupID));
}

void QuickIdleGamePanel::ShowOffer() {
    using namespace OptionalWidgets;
    const auto expeditionInfo = ExpeditionData::GetDataInfo(expedID);
    const int minutes = ConfigIntData::GetConfig("expedition_quickExpedition_time");
    // The caption receives the whole hours and the total minutes, not the remainder: 150 minutes
    // are passed as 2 and 150.
    Write(titleLabel, engine::compose(Caption::Get("2_lobby_quickIdleGame_title"),
                                      expeditionInfo ? expeditionInfo->GetName() : "",
                                      std::floor(minutes / 60.0), minutes));
    const int gems = ClientData::instance().GetGemAmount(ItemData::Currency::GEM);
    Write(consumeLabel, std::to_string(consumeValue));
    // The gems before and after: 300 gems at a price of 50 give 300 and 250.
    Write(consumeChangeLabel,
          engine::compose(Caption::Get("2_lobby_quickIdleGame_change"), gems, gems - consumeValue));
}

void QuickIdleGamePanel::ShowLimit(const Route::DailyLimit& limit) {
    using namespace OptionalWidgets;
    Show(dailyTimesLabel, limit.base != Route::DailyLimit::UNLIMITED);
    // What is left comes first: with a total of 5 and 2 uses, the caption gets 3 and 5.
    Write(dailyTimesLabel, engine::compose(Caption::Get("2_lobby_quickIdleGame_consumeLimit"),
                                           limit.total - recoverTimes, limit.total));
    // Depends on the uses alone; the amount of gems plays no part here.
    Enable(yesBtn, limit.Allows(recoverTimes));

    const auto showSource = [](engine::Object* root, engine::Label* label, const char* caption, int uses) {
        Write(label, Caption::Get(caption, uses));
        Show(root, uses > 0);
    };
    showSource(timeHintRoot_base, timeHint_base, "2_lobby_quickIdleGame_time_base", limit.base);
    showSource(timeHintRoot_qualify, timeHint_quality, "2_lobby_quickIdleGame_time_quality",
               limit.byQualification);
    showSource(timeHintRoot_event, timeHint_event, "2_lobby_quickIdleGame_time_event", limit.byEvent);
    // Comes last, when it is settled which of the three rows are shown.
    if (timeHintGrid) timeHintGrid->layOut();
}

void QuickIdleGamePanel::ShowCashierButton() {
    if (!cashierButton_List) return;
    std::vector<int>& ids = cashierButton_List->cashierIDs;
    // The list outlives a closing, so without this each opening would add the same IDs again.
    ids.clear();
    for (const std::string& part :
         engine::split(ConfigStringData::GetConfig("2_lobby_QuickIdleGame_cashierIDs"), ","))
        if (const auto id = engine::parseInt(part); id && CashierData::GetInstance().GetProduct(*id))
            ids.push_back(*id);
    OptionalWidgets::Show(cashierButton_List, !ids.empty());
}

// -- Purchase --

void QuickIdleGamePanel::StartQuickIdleGame() {
    // Without pointInfo the exchange is not reached, so the lock is not taken. Once taken, it
    // holds off further taps until Finally or Close releases it.
    if (!pointInfo || std::exchange(apiLockerState, true)) return;
    std::vector<int> paramList = {groupID, expedID};
    if (TutorialSystem::InTutorial()) paramList.push_back(1);
    ServerAPI::RecoverPoint(
        pointInfo->key, paramList,
        Request(this, {.refused = "2_lobby_quickIdleGame_failed"})
            .WithoutLobbyDuties()
            .Finally([this] { apiLockerState = false; })
            .MergeAndRead<APIData::SettleExpeditionResult>({this, &QuickIdleGamePanel::Explored}));
}

// It closes first: a screen that leaves the stack takes the focus from those above it.
void QuickIdleGamePanel::Explored(const APIData::SettleExpeditionResult& reply) {
    Close();
    reply.finalRewards ? SettledRewards{reply.finalRewards}.ReceiveRewardEnd() : SettledRewards::SayEmpty();
    // Called with or without rewards, but not after a failed request, which does not reach this
    // method.
    finishCB();
}
