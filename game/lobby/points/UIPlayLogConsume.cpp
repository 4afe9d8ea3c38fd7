/*
 * Prices one more use of a counted action and sends the purchase to the server. Open gets the
 * dialog from the lobby, Setup stores the row and the parameters, and enabled() writes the texts
 * from them. The count of uses so far decides both the price and the uses left. After a successful
 * purchase the dialog closes and the caller's callback runs.
 */
#include "game/lobby/points/UIPlayLogConsume.h"

#include "engine/base/Text.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/points/PointRules.h"
#include "game/masterdata/language/Caption.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIButton.h"
#include "game/userdata/ClientData.h"

using OptionalWidgets::Write;

void UIPlayLogConsume::Open(DefPointType type, engine::Handler<> cb, std::vector<int> paramList) {
    LobbyMode* lobby = LobbyMode::instance();
    if (auto* dialog = lobby ? lobby->OpenUIByConfig<UIPlayLogConsume>("2_lobby_playLog") : nullptr)
        dialog->Setup(type, std::move(cb), std::move(paramList));
}

void UIPlayLogConsume::Setup(DefPointType type, engine::Handler<> cb, std::vector<int> params) {
    pointInfo = DefPointData::GetDataInfo(type);
    // Without a row the dialog isn't activated, and the null pointInfo makes RecoverPoint do
    // nothing.
    if (!pointInfo) return;
    recoverCB = std::move(cb);
    paramList = std::move(params);
    // Comes last, since enabled() reads the fields set above.
    object()->setActive(true);
}

void UIPlayLogConsume::enabled() {
    if (!pointInfo) return Close();
    Write(titleLabel, engine::compose(Caption::Get("2_lobby_playLog_title"), pointInfo->GetActionName(),
                                      pointInfo->GetName()));
    Write(yesLabel, pointInfo->GetActionName());
    // Read once for both parts, so that the price and the uses left rest on the same count.
    const int count = ClientData::instance().GetPlayLogCount(pointInfo->GetPlayLogKey(paramList));
    ShowPrice(count);
    ShowUsesLeft(count);
}

void UIPlayLogConsume::ShowPrice(int count) {
    // A free use overrides the price curve. At a price of 50 a player with 300 gems sees 300 and
    // 250, but 300 and 300 when the use is free.
    const bool isFree = PointRules::HasFreeUse(*pointInfo, paramList);
    const int cost = isFree ? 0 : PointRules::PriceOf(*pointInfo, count).value_or(0);
    const int gems = ClientData::instance().GetGemAmount(ItemData::Currency::GEM);
    Write(consumeLabel, std::to_string(cost));
    Write(consumeChangeLabel, engine::compose(Caption::Get("2_lobby_playLog_change"), gems, gems - cost));
    OptionalWidgets::Show(freeHintObject, cost < 1);
    OptionalWidgets::Show(freeHintLabel, cost < 1);
}

void UIPlayLogConsume::ShowUsesLeft(int count) {
    const int limit = PointRules::DailyLimitOf(*pointInfo, paramList);
    // A limit of -1 means none: the label is hidden and the button stays usable. With a limit of
    // 3, a count of 2 leaves 1 use, and a count of 3 leaves 0 and turns the button off.
    OptionalWidgets::Show(dailyTimesLabel, limit != -1);
    Write(dailyTimesLabel, engine::compose(Caption::Get("2_lobby_playLog_consumeLimit"),
                                           pointInfo->GetActionName(), limit - count, limit));
    if (yesBtn) yesBtn->SetStateCustom(limit == -1 || count < limit);
}

void UIPlayLogConsume::RecoverPoint() {
    // The exchange sets the lock and returns its old value, so a second tap during a request is
    // dropped. A missing row returns before the lock is touched.
    if (!pointInfo || std::exchange(apiLockerState, true)) return;
    const FailureDialog failure{.lost = "2_lobby_playLog_failed",
                                .refused = "2_lobby_playLog_failed",
                                .subject = pointInfo->GetActionName()};
    ServerAPI::RecoverPoint(pointInfo->key, paramList,
                            Request(this, failure)
                                .Finally([this] { apiLockerState = false; })
                                .Merge([this](const ServerAPI::UserDataReply&) {
                                    // Closing comes before the callback; otherwise a callback that
                                    // opens this dialog again would see it closed at once.
                                    Close();
                                    recoverCB();
                                }));
}

void UIPlayLogConsume::Close() {
    object()->setActive(false);
    apiLockerState = false;
}
