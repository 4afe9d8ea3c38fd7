// The total battle power of the player's cards, which the client works out and the server only stores.
#include "game/userdata/ClientData.h"

#include "game/foundation/EventNote.h"
#include "game/masterdata/cards/CardData.h"
#include "game/masterdata/language/Caption.h"
#include "game/net/ServerAPI.h"
#include "game/userdata/LookUp.h"
#include "game/userdata/ProcessUpdateUserData.h"

using EventNote::EventName;

namespace {

// Picked once, so that not every card has to walk through all the player's items.
std::vector<Item> itemsWithAbilities(const std::vector<Item>& items) {
    return LookUp::all(items, [](const Item& item) {
        Row<ItemInformation> info = ItemData::GetDataInfo(item.id);
        return info && (info->usage == ItemUsageType::Title || info->usage == ItemUsageType::AbilityItem);
    });
}

int totalBattlePower(const ClientData& data) {
    if (data.myCards.empty()) return 0;
    CardInformation::GetStatusInput input(nullptr, false, data.myProfile);
    input.items = itemsWithAbilities(data.myItems);
    int64_t total = 0;
    for (const std::shared_ptr<Card>& card : data.myCards) {
        Row<CardInformation> info = CardData::GetDataInfo(card->id);
        if (!info) continue;
        Card::EquipList worn = card->GetEquipList(true);
        input.card = card;
        input.equips = std::move(worn.equips);
        input.equips_info = std::move(worn.equips_info);
        AbilityStatus::ForInt status = AbilityStatus::ParseToInt(info->GetStatus_all(input));
        total += AbilityStatus::GetBP_Int(AbilityStatus::ParseForView(status));
    }
    return static_cast<int>(std::min<int64_t>(total, std::numeric_limits<int>::max()));
}

std::string failureText(int errorCode, const std::string& errorRes) {
    if (errorCode == ServerAPI::RESULT_EMPTY) return Caption::Get("error_resultEmpty");
    if (errorCode == ServerAPI::CONNECT) return Caption::Get("error_connect");
    return errorRes.empty() ? "" : "\n" + errorRes;
}

void showFailedReport(bool isFailed, int errorCode, const std::string& errorRes,
                      const ServerAPI::UserDataReply&) {
    if (!isFailed) return;
    // It may never have arrived: the next merge reports the total again.
    if (errorCode <= ServerAPI::CONNECT && errorCode >= ServerAPI::RESULT_UNREADABLE)
        ClientData::instance().localTotalCardBp = -1;
    std::string message = failureText(errorCode, errorRes);
    if (errorRes.find("60001") != std::string::npos)
        engine::logError("[TODO] " + message);  // the prefix that those who read the logs know it by
    else
        ServerAPI::ShowSystemMessage(message, nullptr);
}

void reportTotal(const EventNote::IEventData* eventData) {
    auto* change = dynamic_cast<const EventNote::UpdateLocalTotalCardBpEventData*>(eventData);
    const std::shared_ptr<UserInfo>& profile = ClientData::instance().myProfile;
    if (!change || !profile || profile->totalCardBp == change->newBp) return;
    ServerAPI::UpdateTotalCardBp(change->newBp, [](const ServerResponseObject& response) {
        ServerAPI::ProcessUpdateUserData(response, true, showFailedReport);
    });
}

}  // namespace

void ClientData::watchTotalCardBp() {
    EventNote::RegisterEvent(EventName::ProcessUpdateUserDataFinish,
                             [](const EventNote::IEventData*) { instance().CalculateTotalCardBp(); });
    EventNote::RegisterEvent(EventName::UpdateLocalTotalCardBp, reportTotal);
}

void ClientData::CalculateTotalCardBp() {
    int before = std::exchange(localTotalCardBp, totalBattlePower(*this));
    if (localTotalCardBp <= 0) return;
    if (localTotalCardBp != before)
        return EventNote::TriggerEvent(EventName::UpdateLocalTotalCardBp,
                                       EventNote::UpdateLocalTotalCardBpEventData(before, localTotalCardBp));
    // The total is reported already: a profile with another one left the server before the report came.
    if (myProfile) myProfile->totalCardBp = localTotalCardBp;
}
