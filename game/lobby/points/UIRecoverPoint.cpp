/*
 * Works out what a purchase of points gives and costs, shows it, and sends it to the server. Open
 * fills the fields through Initialize and activates the dialog only if that succeeds; enabled()
 * then writes the labels from these fields. While it is open, frame() watches for points that came
 * back by themselves, and RefreshQuotes runs the same calculation again with the stored arguments.
 * Close drops the row, which stops all of this until the next Initialize.
 */
#include "game/lobby/points/UIRecoverPoint.h"

#include "engine/base/Text.h"
#include "game/lobby/LobbyMode.h"
#include "game/lobby/points/PointRules.h"
#include "game/masterdata/language/Caption.h"
#include "game/masterdata/quests/BattleAreaData.h"
#include "game/masterdata/quests/BattleMapData.h"
#include "game/ui/cards/OptionalWidgets.h"
#include "game/ui/screens/Request.h"
#include "game/ui/screens/UIButton.h"
#include "game/userdata/ClientData.h"

using OptionalWidgets::Write;

namespace {

// Adds the shared start of the caption keys: "title" reads "2_lobby_recoverPoint_title".
template <class... Arguments>
std::string RecoveryText(const std::string& key, const Arguments&... arguments) {
    return engine::compose(Caption::Get("2_lobby_recoverPoint_" + key), arguments...);
}

}  // namespace

void UIRecoverPoint::Open(DefPointType type, engine::Handler<> recoverCB, int aID, int qID) {
    LobbyMode* lobby = LobbyMode::instance();
    auto* dialog = lobby ? lobby->OpenUIByConfig<UIRecoverPoint>("2_lobby_recoverPoint") : nullptr;
    if (dialog) dialog->object()->setActive(dialog->Initialize(type, std::move(recoverCB), aID, qID));
}

bool UIRecoverPoint::Initialize(DefPointType type, engine::Handler<> cb, int aID, int qID) {
    pointInfo = DefPointData::GetDataInfo(type);
    if (!pointInfo) return false;
    recoverCB = std::move(cb);
    areaID = aID;
    questID = qID;

    BattleMapData::Quest quest;
    // The ids that make up the key of the play log. They can differ from paramList, which goes to
    // the server.
    std::vector<int> counted;
    // The dialog may have been filled before, and the ids of an earlier quest must not go out with
    // this purchase.
    paramList.reset();
    if (aID != -1 && qID != -1) {
        quest = BattleMapData::GetDataInfo(aID, qID);
        if (!quest) return false;
        counted = {aID, qID};
        if (type == DefPointType::sp_battletimes) paramList = counted;
    }
    // For area 3 without a quest both lists are {3}. For area 3 and quest 7 the server gets {3},
    // while the play log is still looked up with {3, 7}.
    if (type == DefPointType::sp_battleareatimes && aID > 0) {
        paramList = std::vector{aID};
        if (!quest) counted = *paramList;
    }

    const auto area = type == DefPointType::sp_battleareatimes ? BattleAreaData::GetDataInfo(aID) : nullptr;
    point = area ? area->RestDailyTimes() : pointInfo->GetPointByInfo(quest.get());
    consume_times = pointInfo->GetRecoverPointByInfo(quest.get());
    // Here -1 means that the row names no amount, so a purchase gives as many tries as the area's
    // own limit.
    if (area && consume_times == -1) consume_times = area->GetPlayLogLimit();
    recoverTimes = ClientData::instance().GetPlayLogCount(pointInfo->GetPlayLogKey(counted));
    // Stays empty when the price curve has no step for this count. ShowPrice then writes "-" and
    // turns the button off.
    consumeValue = PointRules::PriceOf(*pointInfo, recoverTimes);
    return true;
}

void UIRecoverPoint::enabled() {
    if (!pointInfo) return Close();
    ShowPoints();
    ShowPrice();
}

// Action points come back while it is open.
void UIRecoverPoint::frame() {
    // Compares with the value on display, so the quotes are worked out again only when the points
    // have changed.
    if (pointInfo && pointInfo->isPoint && pointInfo->GetPointByInfo() != point) RefreshQuotes();
}

void UIRecoverPoint::ShowPoints() {
    const std::string name = pointInfo->GetName();
    Write(titleLabel, RecoveryText("title", name));
    Write(recoverTitleLabel, RecoveryText("point", name));
    Write(recoverLabel, std::to_string(consume_times));
    Write(recoverChangeTitleLabel, RecoveryText("pointChange", name));
    // With 20 points and a purchase of 60 this shows 20 and 80.
    Write(recoverChangeLabel, RecoveryText("change", point, point + consume_times));
}

void UIRecoverPoint::ShowPrice() {
    const int gems = ClientData::instance().GetGemAmount(ItemData::Currency::GEM);
    Write(consumeLabel, consumeValue ? std::to_string(*consumeValue) : "-");
    Write(consumeChangeLabel, RecoveryText("change", gems, gems - consumeValue.value_or(0)));

    const int limit = pointInfo->consume_limit;
    OptionalWidgets::Show(dailyTimesLabel, limit != -1);
    Write(dailyTimesLabel, RecoveryText("consumeLimit", limit - recoverTimes, limit));
    // Needs a price as well as a purchase left: with a limit of 3 the button goes off once
    // recoverTimes is 3.
    if (yesBtn) yesBtn->SetStateCustom(consumeValue && (limit == -1 || recoverTimes < limit));
}

void UIRecoverPoint::RefreshQuotes() {
    // recoverCB is passed as a copy, which Initialize moves back into the field. enabled() is
    // called by hand because the object is already active.
    if (pointInfo && Initialize(static_cast<DefPointType>(pointInfo->id), recoverCB, areaID, questID))
        enabled();
}

void UIRecoverPoint::RecoverPoint() {
    // Drops further taps while a purchase is under way.
    if (!pointInfo || std::exchange(apiLockerState, true)) return;
    ServerAPI::RecoverPoint(pointInfo->key, paramList,
                            Request(this, {.refused = "2_lobby_recoverPoint_failed"})
                                .Finally([this] { apiLockerState = false; })
                                .Merge([this](const ServerAPI::UserDataReply&) {
                                    Close();  // first, since the callback may ask for another purchase
                                    recoverCB();
                                }));
}

void UIRecoverPoint::Close() {
    object()->setActive(false);
    // With no row, frame() and RecoverPoint do nothing. recoverCB is left alone, since
    // RecoverPoint calls it right after closing.
    pointInfo = nullptr;
    point = recoverTimes = 0;
    apiLockerState = false;
}
